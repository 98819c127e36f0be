/*
 * Plays the bowling rush by itself. Whenever the player object asks, the colliders of the active
 * lanes become a list of things near the ball; the player turns it into a lean, which is fed in as
 * the device's acceleration for the next frame. Distances count from the ball towards falling z,
 * and sideways places are world x with its sign turned, for obstacles and ball alike. A run has to
 * be under way or waiting for its swipe before it can be driven, so the rush command enters the
 * mode first where needed.
 */
#include "workshop/RushDriver.h"

#include "core/GameManager.h"
#include "core/PhaseManager.h"
#include "core/define/Lane.h"
#include "core/define/Modes.h"
#include "data/AccountManager.h"
#include "engine/clips/ClipPlayer.h"
#include "engine/input/Input.h"
#include "engine/loop/Loop.h"
#include "engine/loop/Time.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/text/Localisation.h"
#include "engine/widgets/Label.h"
#include "engine/workshop/Script.h"
#include "minigames/rush/MinigameRolltheBallLane.h"
#include "minigames/rush/MinigameRolltheBallLaneController.h"
#include "modes/obstacles/HurdleBase.h"
#include "net/game/OVNetwork.h"
#include "simulation/ball/BowlingBall.h"
#include "startup/title/TitleTables.h"
#include "ui/PrefabManager.h"

namespace bowling {

using CommonDefine::HurdleType;
using Kind = RushThing::Kind;

static constexpr float Radius = 0.23f, Side = 1.2f;

static auto Lane() { return Prefabs().minigameRolltheBallLaneController(); }
static auto Ball() { return Prefabs().bowlingBall(); }

/// How far to the side a door or a hammer will have moved in so many seconds.
static float Shift(const Object& hurdle, float seconds) {
    const auto*      clips = hurdle.GetBelow<ClipPlayer>();
    const ClipState* state = clips ? clips->Running() : nullptr;
    if (!state || state->clip->tracks.empty()) return 0;
    const Clip::Track& track = state->clip->tracks[0];
    // Time wraps at the clip's length, as in a loop. A "pos" track gives the sideways place
    // itself; any other is read as an angle in degrees on an arm 3 long, so a swing from 0 to 30
    // degrees shifts by 3 * 0.5 = 1.5.
    const auto         at    = [&](float time) {
        constexpr float Arm   = 3;
        const auto      value = track.At(std::fmod(time, state->Length()));
        return track.set == "pos" ? value[0] : Arm * std::sin(value[2] * DegToRad);
    };
    return at(state->time + seconds) - at(state->time);
}

/// What can be hit or taken of one obstacle, seen from the ball.
static void Add(std::vector<RushThing>& things, const Object& hurdle, Vec3 ball, float speed) {
    const auto* base = hurdle.Get<HurdleBase>();
    for (const Collider* part : hurdle.GetAllBelow<Collider>()) {
        const std::string& tag = part->Tag();
        // Plates are no obstacles; Look collects them separately for Jump.
        if (tag == CommonDefine::tag_jump) continue;
        const bool isPrize = part->kind == ColliderKind::Trigger,
                   isWedge = base && (base->hurdleType == HurdleType::Triangle || base->hurdleType == HurdleType::TriangleRock);
        const Bounds box   = part->GetBounds();
        // The ball rolls towards smaller z, so Max is the near face: with the ball at 10 and a box
        // from 4 to 6, it is 4 ahead and 2 deep. A part stays listed until its far face is more
        // than a radius behind.
        const float  ahead = ball.z - box.Max().z;
        if (ahead + 2 * box.extents.z < -Radius || ahead > 60) continue;
        // Solid parts are placed where they will be when the ball arrives: 12 ahead at speed 8
        // means 1.5 seconds from now. One already alongside counts as now.
        const float shift = isPrize ? 0 : Shift(hurdle, std::max(ahead, 0.f) / speed);
        // Turning the sign swaps the edges, so Max gives the lower one: x from -0.1 to 0.5 becomes
        // -0.5 to 0.1.
        things.push_back({ahead, 2 * box.extents.z, -box.Max().x - shift, -box.Min().x - shift,
                          isPrize   ? Kind::Prize
                          : isWedge ? Kind::Bump
                                    : Kind::Crash});
    }
}

/// Where plates throw the ball over a low wall, there is no way but over them. What it flies over is none of its business.
static void Jump(std::vector<RushThing>& things, const std::vector<Bounds>& plates, Vec3 ball, float speed) {
    constexpr float                                     Flight = 0.5f, Touch = 0.15f;  // the ball's edge is above the plate's
    // Largest z first, so the nearest row is handled first. The other way round, a near row would
    // erase the walls just added for a farther one within its flight.
    std::map<float, std::vector<float>, std::greater<>> rows;
    for (const Bounds& plate : plates) rows[plate.center.z].push_back(-plate.center.x);
    for (auto& [z, places] : rows) {
        const float ahead = ball.z - z - plates[0].extents.z;
        if (ahead < -2 * plates[0].extents.z) continue;
        // At speed 10 this drops what begins between 0.3 and 5 beyond the plate's near edge.
        // Prizes stay, as they can still be taken.
        std::erase_if(things, [&](const RushThing& one) {
            return one.ahead > ahead + 0.3f && one.ahead < ahead + Flight * speed && one.kind != Kind::Prize;
        });
        std::ranges::sort(places);
        float from = -Side - 1;
        for (const float place : places) {
            // Crash walls fill the row except at the plates. A plate at 0 with half width 0.4
            // leaves an opening from -0.32 to 0.32. Sorted places let each wall begin where the
            // last opening ended.
            things.push_back({ahead, 0.3f, from, place - plates[0].extents.x - Touch + Radius, Kind::Crash});
            from = place + plates[0].extents.x + Touch - Radius;
        }
        things.push_back({ahead, 0.3f, from, Side + 1, Kind::Crash});
    }
}

std::vector<RushThing> RushDriver::Look() {
    const auto             lane  = Lane();
    const Vec3             ball  = Ball()->_position();
    const float            speed = lane->MoveSpeed(), rising = Ball()->_rigidbody()->Velocity().y;
    std::vector<RushThing> things;
    std::vector<Bounds>    plates;
    for (const auto& piece : lane->Lanes()) {
        if (!piece->IsActive()) continue;
        for (const auto& hurdle : piece->Hurdles()) {
            if (!hurdle) continue;
            Add(things, *hurdle.Get(), ball, speed);
            for (const Collider* part : hurdle->GetAllBelow<Collider>())
                if (part->Tag() == CommonDefine::tag_jump && part->GetBounds().center.z < ball.z + 0.3f)
                    plates.push_back(part->GetBounds());
        }
    }
    if (!plates.empty()) Jump(things, plates, ball, speed);
    if (ball.y > 2 * Radius) {
        constexpr float Gravity = 29.4f;
        // Solves the fall for the time until the ball is back at twice its radius: 1 above that
        // and not rising, it takes sqrt(58.8) / 29.4, about 0.26 seconds. At speed 10, whatever
        // ends within 2.6 is flown over, prizes and plate walls included, so this has to follow
        // Jump.
        const float lands = (rising + std::sqrt(rising * rising + 2 * Gravity * std::max(ball.y - 2 * Radius, 0.f))) / Gravity;
        std::erase_if(things, [&](const RushThing& one) { return one.ahead + one.depth < lands * speed; });
    }
    return things;
}

void RushDriver::BeginRun() {
    using CommonDefine::Phase;
    RunUntil([] { return FindObject("PanelTitle") && PhaseManager::Instance()->CurrentPhase() > Phase::Initialize; }, 20);
    AccountManager& account = *AccountManager::Instance();
    GameManager::Instance()->ChangeGameMode(CommonDefine::GameMode::MinigameRolltheBall);
    // An account that is logged in already is kept. Otherwise tables and offline data are loaded
    // before the phase changes.
    if (!account.IsLoggedIn) {
        OVNetwork::Instance()->SetEnabled(false);  // or it would lead back to the title
        LoadTitleTables();
        account.LoadOffline();
    }
    PhaseManager::Instance()->ChangePhase(Phase::MinigameRolltheBall);
    RunFor(0.5f);
}

float RushDriver::Drive(float longest) {
    const Vec2  middle = Input::ScreenSize() / 2;
    // The swipe is laid out for a screen 960 high and scaled to the real one, so its 340 units
    // become 680 pixels at a height of 1920.
    const float pixel  = Input::ScreenSize().y / 960;
    if (!Ball()->IsStart()) Input::Swipe(middle + Vec2(0, -300) * pixel, middle + Vec2(0, 40) * pixel, 0.16f);
    if (!RunUntil([] { return Ball()->IsRoll(); }, 5)) return 0;

    const float begin  = Time::Now();
    float       time   = 0;
    int         layout = 0;
    for (; time < longest && Ball()->IsRoll() && !IsQuitting(); time = Time::Now() - begin) {
        RushSteering how{.push = 0.2f * Lane()->Speed().Steering()};
        // Place and speed get the same turned sign as the things in Look, or the player would
        // steer to the wrong side. Look is handed over as a function, so the player decides when
        // to call it.
        const float  lean = player.Lean(time, -Ball()->_position().x, -Ball()->_rigidbody()->Velocity().x, Lane()->MoveSpeed(),
                                        how, [] { return Look(); });
        Input::SetAcceleration({lean, -1, 0});
        RunFrames(1);
        const int now = Lane()->LayoutAt(Ball()->_position().z);
        // The layout just left is reported as passed, while the new one is kept for the next
        // change or the crash.
        if (now != layout) onLayout(std::exchange(layout, now), true);
    }
    // Only a ball that has stopped rolling reports a failed layout; running out of time or
    // quitting reports none.
    if (!Ball()->IsRoll()) onLayout(layout, false);
    // Levels the device, or the last lean would stay on after the drive.
    Input::SetAcceleration({0, -1, 0});
    return time;
}

/// `rush 30` lets the machine steer for so many seconds, or until the ball crashes. Anywhere else in the game it begins a run
/// first, of which no server knows.
static const ScriptCommand rush("rush", [](const std::vector<std::string>& words) -> std::string {
    if (PhaseManager::Instance()->CurrentPhase() != CommonDefine::Phase::MinigameRolltheBall) RushDriver::BeginRun();
    RushDriver driver({}, 1);
    return driver.Drive(std::stof(words.at(1))) > 0 ? "" : "the ball does not roll";
});

/// `ran PanelBowlingRushResult/labelDistanceScore` compares what that label says with how far the last run has come.
static const ScriptCommand ran("ran", [](const std::vector<std::string>& words) -> std::string {
    const std::string& path  = words.at(1);
    const size_t       slash = path.find('/');
    Object* const      above = FindObject(path.substr(0, slash));
    const Object*      label = above ? above->FindBelow(path.substr(slash + 1)) : nullptr;
    const std::string  shown = label ? label->Get<Label>()->Text() : "nothing";
    // The expected text goes through the "Number" format, because the comparison is between
    // strings, not values.
    const std::string  score = Localisation::Get("Number", Lane()->GetDistanceScore() + Lane()->GetPins());
    return shown == score ? "" : path + " says " + shown + " and not " + score;
});

}  // namespace bowling
