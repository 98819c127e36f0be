/*
 * Samples the ball and pins of an own throw on a real clock and hands them to the recorder and, if
 * somebody watches, to PathLink. Control starts that clock and takes the first samples, and
 * PhysicsStep takes the later ones when they are due and something has moved. View switches to
 * showing the rival through PathReceiver. A change of the rival's stage sets a flag, from which
 * Step opens or closes the notice during a match.
 */
#include "simulation/paths/BowlingNetworkObjects.h"

#include "core/CommonDefine.h"
#include "core/GameManager.h"
#include "core/PhaseManager.h"
#include "core/Utility.h"
#include "engine/loop/Time.h"
#include "simulation/BowlingDefine.h"
#include "simulation/ball/BowlingBall.h"
#include "simulation/paths/BowlingPlayRecorder.h"
#include "ui/PrefabManager.h"
#include "ui/UIPopupPanel.h"

namespace bowling {

COMPONENT(BowlingNetworkObjects, PathReceiver)

constexpr float CheckAgain = 0.01f;  // after so long, if nothing has moved

static bool IsMatch() {
    using CommonDefine::Phase;
    const auto* phases = PhaseManager::Existing();
    const Phase phase  = phases ? phases->CurrentPhase() : Phase::None;
    return phase == Phase::Game || phase == Phase::Tournament || phase == Phase::Quickfire;
}

BowlingNetworkObject* BowlingNetworkObjects::Ball() const { return Prefabs().ballNetworkObject(); }

void BowlingNetworkObjects::Init(bool bIsNotify) {
    FindObjects();
    if (bIsNotify) Listen();
    PathLink::Instance().SetNotifyChangeStage = Bind<&BowlingNetworkObjects::OnNotifyChangeStage>(this);
    // The pin count is global and also sets the sample size of packed pin paths, so it has to be
    // right before any path is written or read.
    BowlingDefine::defaultPinCount            = GameManager::Instance()->Rules().pinCount;
}

void BowlingNetworkObjects::View() {
    m_isControl = false;
    PathReceiver::View();
}

// ---- an own throw --------------------------------------------------------------------------------------------------

void BowlingNetworkObjects::Control(bool isOnlyRecord) {
    FindObjects();
    m_isOnlyRecord = isOnlyRecord;
    m_isControl    = true;
    m_isView = m_isBallJump = false;
    m_controlStartTime      = Time::RealMicroseconds();
    m_binaryPath.reset();
    if (m_ball) m_ball->Control();
    for (BowlingNetworkObject* pin : pinNetworkObjects) pin->Control();
    // Forced, because the objects may stand just where the last throw left them, and each path
    // needs its starting point. Both calls rely on the clock set above, and the one for the ball
    // also on m_isControl.
    SendBallPath(true, -1, 0, 0);
    SendPinPath(true);
}

float BowlingNetworkObjects::CurrentUpdateTime() const {
    // Subtracted as whole microseconds and only then made a float, which keeps fine steps even
    // when the clock itself has grown large.
    return static_cast<float>(Time::RealMicroseconds() - m_controlStartTime) * 1e-6f;
}

void BowlingNetworkObjects::PhysicsStep() {
    if (!m_isControl || !m_ball || !IsMatch()) return;
    const auto* ball = m_ball->Owner()->Get<BowlingBall>();
    // Take-off and landing each force a sample at once, so the bend in the path is not lost
    // between two regular ones. The flag also selects the update rate at the end of SendBallPath.
    if (ball && ball->IsJump() != m_isBallJump) {
        m_isBallJump = ball->IsJump();
        SendBallPath(true, -1, 0, 0);
    }
    const float now = CurrentUpdateTime();
    if (m_nextBallUpdateTime <= now) SendBallPath(false, -1, 0, 0);
    if (m_nextPinUpdateTime <= now) SendPinPath(false);
}

void BowlingNetworkObjects::SendBallPath(bool isForced, int id, float effectvalue, float anitime) {
    if (!m_ball || !m_isControl) return;
    const float now      = CurrentUpdateTime();
    const Vec3  position = m_ball->_position();
    if (!isForced && Utility::V3Equal(position, m_lastBallPosition)) {
        // A ball at rest sends nothing but is looked at again after 0.01 seconds, so a new
        // movement need not wait for a full interval.
        m_nextBallUpdateTime = now + CheckAgain;
        return;
    }
    const Object& ball = *m_ball->Owner();
    if (!m_isOnlyRecord) {
        if (GameManager::Instance()->IsTrickShot())
            PathLink::Instance().SendTrickShotBallPath(now, ball, {id, anitime, effectvalue});
        else
            PathLink::Instance().NewSendBallPath(now, ball);
    }
    // The recorder gets each sample that is taken, also when nobody watches.
    BowlingPlayRecorder::Instance()->SendBallPath(now, ball);
    m_lastBallPosition = position;
    m_nextBallUpdateTime =
        now + (m_isBallJump ? BowlingDefine::networkUpdateRateJumpRealTime : BowlingDefine::networkUpdateRateRealTime);
}

bool BowlingNetworkObjects::HavePinsMoved() const {
    // Lists of different length count as moved, which covers the first call, when no positions are
    // stored yet. A missing pin counts as unmoved.
    return !std::equal(pinNetworkObjects.begin(), pinNetworkObjects.end(), m_lastPinPositions.begin(), m_lastPinPositions.end(),
                       [](const auto& pin, Vec3 last) { return !pin || Utility::V3Equal(pin->_position(), last); });
}

void BowlingNetworkObjects::SendPinPath(bool isForced) {
    const float now = CurrentUpdateTime();
    if (!isForced && !HavePinsMoved()) {
        m_nextPinUpdateTime = now + CheckAgain;
        return;
    }
    std::vector<Object*> active;
    m_lastPinPositions.clear();
    for (const BowlingNetworkObject* pin : pinNetworkObjects) {
        // A missing pin still gets an entry, as HavePinsMoved compares the two lists by position.
        // Inactive pins are remembered here too, though they are not sent.
        m_lastPinPositions.push_back(pin ? pin->_position() : Vec3());
        if (pin && pin->IsActive()) active.push_back(pin->Owner());
    }
    if (!m_isOnlyRecord && !active.empty()) PathLink::Instance().NewSendPinPath(now, active);
    BowlingPlayRecorder::Instance()->SendPinPath(now, active);
    m_nextPinUpdateTime = now + BowlingDefine::networkUpdateRateRealTime;
}

// ---- a rival who is away -------------------------------------------------------------------------------------------

void BowlingNetworkObjects::Step() {
    // The base class goes first, and the notice is then set from the state it leaves.
    PathReceiver::Step();
    if (IsMatch()) OpenNetworkDelay(m_isRivalOut && IsView());
}

void BowlingNetworkObjects::InitNetworkDelay() {
    m_isRivalOut = false;
    OpenNetworkDelay(false);
}

void BowlingNetworkObjects::OpenNetworkDelay(bool isActive) {
    // The panel is fetched when it is first to be shown; a request to close it before that does
    // nothing.
    if (isActive && !panelSleepFriend) panelSleepFriend = Prefabs().panelSleepFriend();
    // Step comes here at each step of a match, so the panel is touched only when its state
    // differs.
    if (panelSleepFriend && panelSleepFriend->Owner()->IsSelfActive() != isActive) panelSleepFriend->SetActive(isActive);
}

}  // namespace bowling
