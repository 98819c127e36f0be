/*
 * Runs the endless lane: Set fills pools of things and lays the first piece, PhysicsStep slides
 * the pieces while the ball rolls, and NextLane lays the following one at the end of the current
 * one. Step lets the speed develop and keeps the distance of the current piece up to date. Things
 * are taken from the pools in turn, and the score adds finished pieces to the current one. Set
 * must come first, since it fills in the callbacks and the course.
 */
#include "minigames/rush/MinigameRolltheBallLaneController.h"

#include "core/ShardConfigInfo.h"
#include "core/TimeHelper.h"
#include "engine/math/Random.h"
#include "minigames/rush/MinigameRolltheBallCamera.h"
#include "minigames/rush/MinigameRolltheBallLane.h"
#include "modes/obstacles/HurdleSetManager.h"
#include "simulation/ball/BowlingBall.h"
#include "ui/MultiParticlSystem.h"
#include "ui/PrefabManager.h"

namespace bowling {

COMPONENT(MinigameRolltheBallLaneController, Component)

using CameraState = MinigameRolltheBallCamera::State;

static void Show(CameraState state) {
    if (const auto camera = Prefabs().minigameRolltheBallCamera()) camera->SetCameraState(state, true);
}

void MinigameRolltheBallLaneController::Set(const VoidDelegate& stopDelegate, const VoidDelegate& stopUiDelegate,
                                            const VoidDelegate& hurdleSpeedUpDelegate, const VoidDelegate& ballStartDelegate) {
    // Callbacks come first, then the counters, course and speed, and last the things and pieces,
    // since SetHurdle needs both a fresh course and filled pools.
    m_stopDelegate          = stopDelegate;
    m_stopUIDelegate        = stopUiDelegate;
    m_hurdleSpeedUpDelegate = hurdleSpeedUpDelegate;
    m_ballStartDelegate     = ballStartDelegate;

    m_bEnd     = false;
    m_distance = m_increaseDistance = m_getChips = m_getPins = 0;
    m_course                                                 = {};
    m_speed.Start();
    SetMoveSpeed();
    Switch(SpeedEffect, false);

    CreateHurdle();
    // Pieces left from an earlier run are cleared before piece 0 is laid, so it starts alone.
    for (const auto& lane : Lane) lane->End();
    m_currentLaneIndex = 0;
    Lane[0]->Play({0, 0, 1.5f});
    SetHurdle();
}

// ---- what lies on it -----------------------------------------------------------------------------------------------

/// All things that a run can show: none is made while the ball rolls.
void MinigameRolltheBallLaneController::CreateHurdle() {
    HurdleSetManager::Instance()->UnloadCurrentHurdleSet();
    m_dicHurdleObject.clear();
    for (const auto& [id, length] : {std::pair{1, 72},
                                     {2, 6},
                                     {3, 18},
                                     {4, 18},
                                     {5, 6},
                                     {6, 6},
                                     {7, 6},
                                     {8, 6},
                                     {9, 6},
                                     {10, 18},
                                     {11, 72},
                                     {12, 6},
                                     {13, 6},
                                     {201, 240},
                                     {202, 120},
                                     {203, 90}})
        LoadHurdle(id, length);
}

void MinigameRolltheBallLaneController::LoadHurdle(int hurdleId, int length) {
    Pool& pool = m_dicHurdleObject[hurdleId];
    for (int i = 0; i < length; ++i) {
        Object* thing = HurdleSetManager::Instance()->LoadMinigameRolltheBallHurdleSet(hurdleId, {});
        // A thing that cannot be loaded is left out, so a pool may hold fewer than length, or none
        // at all.
        if (!thing) continue;
        thing->SetActive(false);
        pool.things.push_back(thing);
    }
}

// The course gives a range of layouts, one of which is drawn for the current piece. For each place
// in it one of the allowed ids is picked, and an id without things leaves the place empty.
void MinigameRolltheBallLaneController::SetHurdle() {
    const auto [first, last] = m_course.Next();
    const auto& lane         = Lane[m_currentLaneIndex];
    lane->layout             = Random::Range(first, last + 1);
    for (const auto& [place, ids] : RolltheBallHurdleInfoManager::Instance()->GetHurdlePosition(lane->layout)) {
        const auto pool = m_dicHurdleObject.find(Random::Pick(std::span(ids)));
        if (pool == m_dicHurdleObject.end() || pool->second.things.empty()) continue;
        auto& [things, next] = pool->second;
        if (const Ref<Object>& thing = things[next]) lane->SetHurdle(thing, place);
        // Takes the things in a circle: in a pool of 6, after number 5 comes number 0 again. A
        // pool must be large enough that its oldest thing is out of use by then, or it is pulled
        // off a piece still in view.
        next = (next + 1) % things.size();
    }
}

// A piece reaches from its own z down to where the next begins. The near edge counts and the far
// edge does not, so a z on a seam belongs to one piece.
int MinigameRolltheBallLaneController::LayoutAt(float z) const {
    for (const auto& lane : Lane)
        if (lane->IsActive() && z <= lane->_position().z && z > lane->NextLanePosition().z) return lane->layout;
    return 0;
}

// ---- it comes ------------------------------------------------------------------------------------------------------

/// All pieces move in one go, so that no gap opens between them.
void MinigameRolltheBallLaneController::PhysicsStep() {
    if (const auto ball = Prefabs().bowlingBall(); ball && ball->IsRoll())
        for (const auto& lane : Lane)
            if (lane->IsActive()) lane->Move(MoveSpeed() * TimeHelper::fixedDeltaTime());
    // Asked even when the ball rests. The first piece lies at z 1.5, already past -50, so the
    // second is laid on the first physics step.
    if (Lane[m_currentLaneIndex]->IsNextDue()) NextLane();
}

void MinigameRolltheBallLaneController::NextLane() {
    // The finished piece goes into the total and the running part back to 0, or its metres would
    // count twice. Distance gives whole metres, so a fraction is dropped at each change.
    m_distance += Lane[m_currentLaneIndex]->Distance();
    m_increaseDistance = 0;
    // Read before the index moves on, while it still means the piece to be continued.
    const Vec3 place   = Lane[m_currentLaneIndex]->NextLanePosition();
    m_currentLaneIndex = (m_currentLaneIndex + 1) % Lane.size();
    Lane[m_currentLaneIndex]->End();
    Lane[m_currentLaneIndex]->Play(place);
    SetHurdle();
    SetMoveSpeed();
}

void MinigameRolltheBallLaneController::Step() {
    const auto ball = Prefabs().bowlingBall();
    if (!ball || !ball->IsRoll()) return;
    // Remembered before Advance, which may end the ride; the effect and the camera change just
    // once, in the frame where it ends.
    const bool wasRide = m_speed.IsRide();
    if (m_speed.Advance(TimeHelper::updateDeltaTime())) SetMoveSpeed();
    if (wasRide && !m_speed.IsRide()) {
        Switch(SpeedEffect, false);
        Show(CameraState::EndSpeed);
    }
    m_increaseDistance = Lane[m_currentLaneIndex]->Distance();
}

void MinigameRolltheBallLaneController::SetMoveSpeed() {
    // The lane keeps its own copy of the speed, so a change in m_speed reaches it only through
    // here.
    m_moveSpeedControl = m_speed.Now();
    if (const auto ball = Prefabs().bowlingBall()) ball->ChangeBallRotationSpeed(GetMoveSpeedRatio());
}

// ---- the ball ------------------------------------------------------------------------------------------------------

void MinigameRolltheBallLaneController::BallStart() {
    m_bEnd = false;
    if (const auto ball = Prefabs().bowlingBall()) ball->ChangeBallRotationSpeed(GetMoveSpeedRatio());
    m_ballStartDelegate();
}

void MinigameRolltheBallLaneController::SpeedUp() {
    // Ride comes before SetMoveSpeed, which copies the speed as it is at that moment.
    m_speed.Ride();
    SetMoveSpeed();
    Switch(SpeedEffect, true);
    Show(CameraState::AddSpeed);
    m_hurdleSpeedUpDelegate();
}

void MinigameRolltheBallLaneController::Stop() {
    // Slow is not followed by SetMoveSpeed, so the lane runs on at its old speed until Step or the
    // next piece copies the new one.
    m_speed.Slow();
    m_stopDelegate();
}

// ---- what is collected ---------------------------------------------------------------------------------------------

void MinigameRolltheBallLaneController::AddChips() { m_getChips += ShardConfigInfo::Instance()->BowlingRush_object_chip(); }

void MinigameRolltheBallLaneController::AddPins(Vec3 vPos) {
    m_getPins += ShardConfigInfo::Instance()->BowlingRush_object_score();
    // The points are counted already; only the effect is left out if there is none.
    if (!PinEffect) return;
    PinEffect->SetPosition(vPos + Vec3(0, 0.15f, 0));
    PinEffect->TurnPlay();
}

}  // namespace bowling
