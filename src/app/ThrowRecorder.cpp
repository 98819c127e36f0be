/*
 * Plays the game by itself and records frames of throws until each lane has its wanted mix of
 * results. RecordThrows forks one worker per hardware thread, and each worker runs its own game,
 * takes its share of the lanes and writes a part file. Within a worker, a Bowler chooses an aim,
 * Throw turns it into a swipe and a tilt of the device, and the Tape collects the paths of ball
 * and pins until the throw is counted. The parent waits for the workers, joins their parts and
 * writes one zip.
 */
#include "app/ThrowRecorder.h"

#include "app/Game.h"
#include "core/GameManager.h"
#include "core/PhaseManager.h"
#include "core/TimeHelper.h"
#include "core/define/Modes.h"
#include "data/AccountManager.h"
#include "engine/formats/Base64.h"
#include "engine/formats/Json.h"
#include "engine/formats/Zip.h"
#include "engine/input/Input.h"
#include "engine/loop/Loop.h"
#include "engine/math/Random.h"
#include "engine/storage/Files.h"
#include "modes/obstacles/HurdleManager.h"
#include "modes/stages/StageManager.h"
#include "simulation/BowlingDefine.h"
#include "simulation/BowlingGameSystem.h"
#include "simulation/ball/BowlingBall.h"
#include "simulation/paths/BowlingNetworkObjects.h"
#include "simulation/paths/BowlingPlayRecorder.h"
#include "simulation/paths/PathLink.h"
#include "simulation/pins/BowlingPins.h"
#include "simulation/pins/RackModel.h"
#include "simulation/throw/BowlingBallController.h"
#include "startup/title/TitleTables.h"
#include "ui/PrefabManager.h"
#include "ui/UIPopupPanelManager.h"

#include <sys/wait.h>
#include <unistd.h>
#include <fstream>
#include <thread>

namespace bowling {

namespace {

using CommonDefine::GameMode;
using CommonDefine::Phase;

bool IsPlaying() { return PhaseManager::Instance()->CurrentPhase() == Phase::OfflineGame; }

/// Keeps a throw as the rival's client would get it.
class Tape final : public PathLink {
public:
    Tape() {
        Use();
        BowlingGameSystem::Instance()->throwRecorded += Bind<&Tape::OnRecorded>(this);
    }

    // Has to run before each throw, since the same tape serves for all of them: it drops the old
    // samples, lowers isOver and sets the moment from which roundtime counts.
    void Start() {
        ball.clear(), pins.clear(), obstacles.clear(), standing.clear();
        isOver    = false;
        startTime = TimeHelper::time();
        Prefabs().bowlingNetworkObjects()->Control(false);
    }
    bool IsOver() const { return isOver; }
    int  Standing() const { return static_cast<int>(std::ranges::count(standing, true)); }
    /// Where the ball has come to the pins.
    float Arrival() const {
        // Looks for the first pair of samples that reaches the head pin's z, which the ball
        // approaches from larger values, and interpolates x between them. From 1 before the line
        // to 3 beyond it, the share is 1 / 4, so x lies a quarter of the way along.
        for (size_t i = 1; i < ball.size(); ++i) {
            const Vec3 from = ball[i - 1].places[0].position, to = ball[i].places[0].position;
            if (to.z <= Alley::HeadPinZ) return Lerp(from.x, to.x, Clamp01((Alley::HeadPinZ - from.z) / (to.z - from.z)));
        }
        // The 10 makes such a throw a distant choice when AimAtRest looks for the nearest arrival.
        return 10;  // never
    }

    Json Write() const {
        Json round;
        round.Set("ballpath", ToBase64(BowlingPlayRecorder::BallPathDataSerialize(ball)));
        round.Set("pinpath", ToBase64(BowlingPlayRecorder::PinPathDataSerialize(pins)));
        if (!obstacles.empty()) round.Set("obstacles", obstacles);
        round.Set("isgutter", isGutter).Set("roundtime", seconds);
        round.Set("pinstate", Json::List(standing.begin(), standing.end()));
        return round;
    }

private:
    static BowlingPlayRecorder::Placement PlaceOf(const Object& object) { return {object.Position(), object.Euler()}; }

    void NewSendBallPath(float time, const Object& object) override {
        ball.push_back({.time = time, .places = {PlaceOf(object)}});
    }
    void SendTrickShotBallPath(float time, const Object& object, const CCollisionObstacle& event) override {
        // A touched obstacle also adds a ball sample at the same time, so the path has a point
        // exactly where the event happened.
        NewSendBallPath(time, object);
        obstacles.push_back(
            Json::List{HurdleManager::Instance()->GetHurdlePlayTime(), event.i32ObstacleID, event.fAniTime, event.fEffectValue});
    }
    void NewSendPinPath(float time, std::span<Object* const> objects) override {
        auto& sample = pins.emplace_back(BowlingPlayRecorder::PathData{.time = time});
        for (const Object* object : objects) sample.places.push_back(PlaceOf(*object));
    }

    // Takes the result when the game reports the throw as recorded. isOver ends the wait in Throw,
    // after which Standing and Write read the fields filled here.
    void OnRecorded() {
        standing = Prefabs().bowlingPins()->PinState();
        isGutter = BowlingGameSystem::Instance()->LastRoundPlayer()->ScoreBoard().CurrentFrameInfo()->RoundInfos.back().isGutter;
        seconds  = TimeHelper::time() - startTime;
        isOver   = true;
    }

    BowlingPlayRecorder::Path ball, pins;
    Json::List                obstacles;
    std::vector<bool>         standing;
    bool                      isGutter = false, isOver = false;
    float                     startTime = 0, seconds = 0;
};

bool Begin(GameMode mode, int stage, int layout) {
    GameManager::Instance()->ChangeGameMode(mode);
    StageManager::Instance()->SetStageIndex(stage);
    PhaseManager::Instance()->ChangePhase(Phase::OfflineGameReady);
    if (!RunUntil([] { return PhaseManager::Instance()->CurrentPhase() == Phase::OfflineGameReady; }, 5)) return false;
    // All ten frames get the same layout, so whichever frame of the game a recording comes from,
    // the lane's layout number holds for it.
    std::map<uint8_t, int> layouts;
    for (uint8_t frame = 1; frame <= 10; ++frame) layouts[frame] = layout;
    HurdleManager::Instance()->StartGame(layouts);
    return RunUntil(IsPlaying, 5);
}

bool CanThrow() {
    // The controller may be absent, so it is tested before its state is read.
    const auto arm = Prefabs().bowlingBallController();
    return BowlingGameSystem::Instance()->IsPlaying() && arm && arm->CurrentState() == BowlingBallController::State::Ready &&
           !UIPopupPanelManager::IsActiveInputDefence();
}

/// How the finger and the device move: design pixels, and g to the right.
struct Aim {
    float place = 0, drift = 0, tilt = 0;
};

/// A moment of aiming, then everything until the throw is counted.
bool Throw(Tape& tape, const Aim& aim) {
    if (!RunUntil(CanThrow, 20)) return false;
    BowlingNetworkObjects& paths = *Prefabs().bowlingNetworkObjects();
    const BowlingBall&     ball  = *Prefabs().bowlingBall();
    Input::SetAcceleration({0, -1, 0});
    tape.Start();
    // This pause comes after tape.Start, so the time spent aiming is part of the recorded
    // roundtime.
    RunFor(Random::Range(0.6f, 2.2f));
    const Vec2  middle = Input::ScreenSize() / 2;
    const float pixel  = Input::ScreenSize().y / 960;
    // The finger first moves 100 design pixels further from the middle while going sideways by
    // place, then sweeps back past the middle while adding drift. A design pixel is 1 / 960 of the
    // screen's height, so the gesture keeps its proportions at any resolution.
    const Vec2  way[]  = {middle + Vec2(0, -200) * pixel, middle + Vec2(aim.place, -300) * pixel,
                          middle + Vec2(aim.place + aim.drift, 40) * pixel};
    float       next   = 0;
    bool        isJump = false;
    const float start  = TimeHelper::time();
    Input::Swipe(way, 0.3f);
    return RunUntil(
        [&] {
            const float now = TimeHelper::time();
            // The swipe lasts 0.3 s, so the tilt sets in only once it is over and does not act
            // while the finger still aims.
            if (now > start + 0.34f) Input::SetAcceleration({aim.tilt, -1, 0});
            // Samples are due at the network rate, but a change between rolling and jumping is
            // sampled at once, so that the turning point is not lost between two ticks. As next
            // starts at 0, the first one is due immediately.
            if (tape.IsOver() || (now < next && ball.IsJump() == isJump)) return tape.IsOver();
            isJump = ball.IsJump();
            next   = now + (isJump ? BowlingDefine::networkUpdateRateJumpRealTime : BowlingDefine::networkUpdateRateRealTime);
            paths.SendBallPath(false, -1, 0, 0);
            paths.SendPinPath(false);
            return false;
        },
        30);
}

// ---- somebody who practises ----------------------------------------------------------------------------------------

/// What is to be recorded there: so many strikes, spares, frames in which half of the pins fall, and poor ones.
struct Lane {
    GameMode           mode;
    int                stage, layout;
    std::array<int, 4> wanted;
};

/// Remembers what his throws have brought, and does again what was good.
class Bowler {
public:
    Bowler(Tape& tape, const Lane& lane) : tape(tape), lane(lane) {}

    // Plays up to 300 throws on the lane and writes one line of JSON for each frame still wanted.
    // Running out of throws is no failure, so the lane may end with fewer frames than asked for;
    // false means that a game could not be started or a throw did not finish.
    bool Practise(std::ofstream& file) {
        constexpr int MostThrows = 300;
        Json::List    rounds;
        for (int i = 0; i < MostThrows && std::ranges::any_of(lane.wanted, [](int left) { return left > 0; }); ++i) {
            if (!IsPlaying()) {
                // A frame cut off by the end of a game cannot be completed in the next one, so its
                // rounds are dropped.
                rounds.clear();
                if (!Begin(lane.mode, lane.stage, lane.layout)) return false;
            }
            const bool isCareless = lane.wanted[Poor] > 0 && Random::Range(0, 3) == 0;
            const Aim  aim        = isCareless ? Anywhere() : rounds.empty() ? AimAtRack() : AimAtRest();
            if (!Throw(tape, aim)) return false;
            const int stands = tape.Standing();
            // Only the first throw of a frame is remembered, because it meets the full rack and
            // its count of standing pins can be compared with others.
            if (rounds.empty()) memory.push_back({aim, stands, tape.Arrival()});
            rounds.push_back(tape.Write());
            // Pins are left after the first throw, so the frame needs its second before it can be
            // judged.
            if (stands > 0 && rounds.size() < 2) continue;
            const bool isPoor = stands > static_cast<int>(Prefabs().bowlingPins()->Pins().size()) / 2;
            // With ten pins, 6 left after two throws is Poor and 5 is Good. With none left, the
            // number of rounds tells a spare from a strike.
            int&       wanted = lane.wanted[stands > 0 ? isPoor ? Poor : Good : rounds.size() > 1 ? Spare : Strike];
            // The counter drops even when the frame is not written. It may go below zero, which
            // the loop's test for values above zero treats as done.
            if (wanted-- > 0) file << Json().Set("layout", lane.layout).Set("rounds", std::exchange(rounds, {})).Write() << "\n";
            rounds.clear();
        }
        return true;
    }

private:
    enum Kind { Strike, Spare, Good, Poor };
    struct Memory {
        Aim   aim;
        int   stands;
        float arrival;
    };

    static Aim Near(Aim aim) {
        return {aim.place + Random::Range(-4.f, 4.f), aim.drift + Random::Range(-3.f, 3.f),
                aim.tilt + Random::Range(-0.02f, 0.02f)};
    }
    /// Most try the middle first; past some obstacles there is only a way along the edge.
    static Aim Anywhere() {
        // Width is 1, 2 or 3, so place reaches 100, 200 or 300 pixels to either side. The tilt
        // leans against the drift: a drift of 30 shifts its range by -0.12, to between -0.27 and
        // 0.03.
        const float width = static_cast<float>(Random::Range(1, 4)), drift = Random::Range(-30.f, 30.f) * width;
        return {Random::Range(-100.f, 100.f) * width, drift, Random::Range(-0.15f, 0.15f) - drift * 0.004f};
    }

    // Repeats one of the four throws that left the fewest pins, slightly varied. It tries
    // something new while fewer than 8 throws are remembered, when none has felled at least half
    // of the rack, and otherwise one time in three.
    Aim AimAtRack() const {
        std::vector<Memory> best = memory;
        std::ranges::sort(best, {}, &Memory::stands);
        const auto all = static_cast<int>(Prefabs().bowlingPins()->Pins().size());
        std::erase_if(best, [&](const Memory& one) { return one.stands > all / 2; });
        if (best.empty() || memory.size() < 8 || Random::Range(0, 3) == 0) return Anywhere();
        // The list's size serves as the upper bound of an index, which relies on the integer Range
        // leaving that bound out.
        return Near(best[static_cast<size_t>(Random::Range(0, std::min<int>(4, static_cast<int>(best.size()))))].aim);
    }
    // Aims at the mean x of the pins still active by varying the remembered throw that arrived
    // closest to it. For pins at 0.2 and 0.4 that is the arrival nearest 0.3. Memory cannot be
    // empty here, because Practise stores a frame's first throw before rounds gets its entry.
    Aim AimAtRest() const {
        float middle = 0, count = 0;
        for (const BowlingPin* pin : Prefabs().bowlingPins()->Pins())
            if (pin && pin->Owner()->IsActive()) middle += pin->Owner()->Position().x, ++count;
        middle /= std::max(count, 1.f);
        const auto best =
            std::ranges::min_element(memory, {}, [&](const Memory& one) { return std::fabs(one.arrival - middle); });
        return Near(best->aim);
    }

    Tape&               tape;
    Lane                lane;
    std::vector<Memory> memory;
};

std::string PartOf(const std::string& file, int part) { return file + "." + std::to_string(part); }

bool RecordPart(const std::vector<Lane>& lanes, const std::string& file, int part, int parts) {
    Files::UseScratchFolders();
    StartGame();
    RunUntil([] { return FindObject("PanelTitle") != nullptr; }, 10);
    AccountManager::Instance()->LoadOffline();
    LoadTitleTables();
    Tape          tape;
    std::ofstream out(PartOf(file, part));
    // Lanes are dealt out in turn: with 8 parts, part 1 takes lanes 1, 9, 17 and 25.
    for (size_t i = static_cast<size_t>(part); i < lanes.size(); i += static_cast<size_t>(parts)) {
        // Seeding by lane and not by part keeps a lane's random sequence independent of the number
        // of workers.
        Random::Seed(i + 1);
        if (!Bowler(tape, lanes[i]).Practise(out)) return false;
    }
    return true;
}

}  // namespace

bool RecordThrows(const std::string& file) {
    std::vector<Lane> lanes;
    // These eight lanes are equal and differ only in their seed. With the 16 obstacle layouts and
    // the last four lanes there are 28, asking for 168 + 208 + 40 = 416 frames.
    for (int i = 0; i < 8; ++i) lanes.push_back({GameMode::OneOnOne, 2, 0, {4, 6, 6, 5}});
    for (int layout = 1; layout <= 16; ++layout) lanes.push_back({GameMode::TrickShot, 31, layout, {3, 3, 4, 3}});
    for (int i = 0; i < 4; ++i) lanes.push_back({GameMode::OneOnOne, 9, 0, {1, 3, 6, 0}});

    const int          parts = static_cast<int>(std::max(std::thread::hardware_concurrency(), 1u));
    std::vector<pid_t> workers;
    for (int part = 0; part < parts; ++part) {
        workers.push_back(fork());
        // _exit skips the flushing of streams and the exit handlers inherited from the parent. The
        // part file is complete all the same, because its stream is closed when RecordPart
        // returns.
        if (workers.back() == 0) _exit(RecordPart(lanes, file, part, parts) ? 0 : 1);
    }
    bool        isWhole = true;
    std::string all;
    for (int part = 0; part < parts; ++part) {
        // Starting from 1 makes a wait that fails count as a failed part, since state then stays
        // unchanged.
        int state = 1;
        waitpid(workers[static_cast<size_t>(part)], &state, 0);
        isWhole = isWhole && state == 0;
        // Read only after the wait, when the worker has finished writing. The part file is removed
        // even if its worker failed.
        all += Files::Read(PartOf(file, part)).value_or("");
        std::remove(PartOf(file, part).c_str());
    }
    // The result file is written only if every worker succeeded, so a failed run leaves an earlier
    // one untouched.
    return isWhole && Files::WriteAtomic(file, ZipOne("throws.txt", all));
}

}  // namespace bowling
