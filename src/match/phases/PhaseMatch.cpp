/*
 * Drives a match as a circle of throws. PlayRound sets up the pins, PlayIntro shows them, and
 * NextRoundProcess hands out the ball, at once or after a delay. The end of the ball sets a
 * deadline, and when it has passed Step calls EndRound of the derived phase. Once the throw is
 * recorded, OnNotifyNextPlayer or PassTurn leads back to PlayRound. m_isRounding marks the span in
 * which events of the ball count, and every BeginMatch needs its LeaveMatch.
 */
#include "match/phases/PhaseMatch.h"

#include "core/GameManager.h"
#include "core/MainMenuBadgeManager.h"
#include "core/ShardConfigInfo.h"
#include "core/TimeHelper.h"
#include "engine/widgets/Screen.h"
#include "match/score/GameUIBase.h"
#include "match/score/GameUIScoreBase.h"
#include "modes/obstacles/HurdleManager.h"
#include "modes/obstacles/QuestionBoxManager.h"
#include "modes/stages/StageLoader.h"
#include "net/game/OVNetwork.h"
#include "simulation/BowlingDefine.h"
#include "simulation/BowlingGameSystem.h"
#include "simulation/ball/BowlingBall.h"
#include "simulation/lane/BowlingCamera.h"
#include "simulation/lane/BowlingRail.h"
#include "simulation/paths/BowlingNetworkObjects.h"
#include "simulation/paths/BowlingPlayRecorder.h"
#include "simulation/pins/BowlingPins.h"
#include "simulation/score/BowlingPlayerManager.h"
#include "simulation/throw/InputHelper.h"
#include "ui/PrefabManager.h"

namespace bowling {

COMPONENT(PhaseMatch, PhaseBase)

static const GameRules& Rules() { return GameManager::Instance()->Rules(); }

// ---- the match -----------------------------------------------------------------------------------------------------

void PhaseMatch::BeginMatch() {
    // The player has to be known before PlayRound, which reads him at once. The ball's events are
    // subscribed before it too, because without an intro the first throw begins inside that call.
    m_currentPlayer = BowlingPlayerManager::Instance()->CurrentPlayer();
    m_isRounding = m_isAllPlayed = false;
    Prefabs().bowlingBall()->rolls += Bind<&PhaseMatch::OnBallRolls>(this);
    Prefabs().bowlingBall()->ended += Bind<&PhaseMatch::OnBallEnded>(this);
    gameUI->Play();
    if (gameUIScore) gameUIScore->Play();
    PlayRound(true);
    StageLoader::Instance()->StagePlayerTurn(m_currentPlayer->IsMine());
    m_currentQuestionItemCount = 0;
    MainMenuBadgeManager::Instance()->Played(GameManager::Instance()->CurrentGameMode());
    AudioManager::Instance()->PlayIngameBGMClip(bgmAudioClip, true);
    if (m_ObjLoading) m_ObjLoading->SetActive(false);
}

// Undoes BeginMatch. The delayed calls go first, so that none of them hands out a ball or starts
// the music after the phase has been left.
void PhaseMatch::LeaveMatch() {
    Cancel<&PhaseMatch::ResumeMusic>();
    Cancel<&PhaseMatch::NextRoundProcess>();
    Prefabs().bowlingBall()->rolls -= Bind<&PhaseMatch::OnBallRolls>(this);
    Prefabs().bowlingBall()->ended -= Bind<&PhaseMatch::OnBallEnded>(this);
    if (m_currentPlayer) m_currentPlayer->Stop();  // nobody sees the end of a throw that is under way
    BowlingGameSystem::Instance()->LeaveGame();
    AudioManager::Instance()->StopIngameBGM();
    gameUI->Stop();
    if (gameUIScore) gameUIScore->Stop();
}

void PhaseMatch::OnAppPaused(bool paused) {
    if (paused && IsEnter()) gameUI->OnPausePopup();
}

// ---- preparing a throw ---------------------------------------------------------------------------------------------

void PhaseMatch::PlayRound(bool isResetFrame) {
    Cancel<&PhaseMatch::NextRoundProcess>();  // after a cut of the line several turns may arrive at once
    CallLater<&PhaseMatch::ResumeMusic>(BowlingDefine::strike_character_unVisibleTime);
    Prefabs().bowlingRail()->StopGutterDefence();
    // A new frame gets a fresh set of pins. A later throw of the same frame gets back only what
    // RecordThrow has kept: after 6 of 10 have fallen, the other 4 stand again.
    if (isResetFrame)
        OpenFrame();
    else
        Prefabs().bowlingPins()->SetPinState(m_nextPinStates);
    PlayIntro(isResetFrame);
}

void PhaseMatch::OpenFrame() {
    const GameRules&     rules     = Rules();
    HurdleManager&       obstacles = *HurdleManager::Instance();
    BowlingPlayRecorder& recorder  = *BowlingPlayRecorder::Instance();
    const bool           isMine    = m_currentPlayer->IsMine();
    if (rules.isTrickShot) {
        m_currentPlayer->PlayFrame(10);
        Prefabs().bowlingPins()->SetPinSet(0);
        if (isMine && rules.isRecorded) recorder.PlayFrame(0);
        obstacles.PlayFrameTrickShot(m_currentPlayer->CurrentFrame(), isMine);
    } else {
        // Tables come from a server: a frame that they lack is an ordinary one.
        const auto       known  = obstacles.GetHurdleInfo(m_currentPlayer->CurrentFrame() + 1);
        const HurdleInfo preset = known ? *known : HurdleInfo{.pinCount = 10};
        // The preset was looked up with CurrentFrame() + 1 because the frame begins only here:
        // coming from frame 3, it is the one for 4. Rules with 100 pins override its count; with
        // any other number in the rules the preset decides.
        m_currentPlayer->PlayFrame(rules.pinCount == 100 ? 100 : preset.pinCount);
        Prefabs().bowlingPins()->SetPinSet(preset.pinId);
        if (isMine && rules.isRecorded) recorder.PlayFrame(preset.hurdleId);
        if (rules.hasObstacles) obstacles.PlayFrame(m_currentPlayer->CurrentFrame(), m_bIsTutorial);
    }
    if (rules.hasObstacles) {
        QuestionBoxManager::Instance()->PlayFrame(m_currentPlayer->CurrentFrame(), isMine);
        gameUI->StopQuestionBox();
    }
    OnFrame();
}

void PhaseMatch::PlayIntro(bool isResetFrame) {
    constexpr float        SingleIntroTime = 4;
    const GameRules&       rules           = Rules();
    const FrameIntro       intro           = isResetFrame ? rules.intro : FrameIntro::None;
    const Ref<BowlingPins> pins            = Prefabs().bowlingPins();
    const bool             isMine          = m_currentPlayer->IsMine();
    pins->Reset(isResetFrame);
    // The layout is applied after Reset, and for each throw of the frame. The obstacles are set up
    // again only for a later throw, since OpenFrame has just placed them for a new one.
    if (rules.isTrickShot) {
        if (const auto layout = HurdleManager::Instance()->GetTrickShotInfo(m_currentPlayer->CurrentFrame()))
            pins->SetPinPos(layout.get(), Prefabs().bowlingRail());
        if (!isResetFrame) HurdleManager::Instance()->InitHurdle();
    }
    // The pause button stays off until NextRoundProcess turns it on again.
    if (intro != FrameIntro::None) {
        gameUI->SetActivePauseBtn(false);
        gameUI->StopPlayer();
        gameUI->ProcessedBall();  // an item for the ball would be lost: it is laid out anew afterwards
        m_currentPlayer->SetPin();
        intro == FrameIntro::Single ? Prefabs().bowlingCamera()->SingleIntro()
                                    : Prefabs().bowlingCamera()->TrickShotIntro(isMine);
    }
    BowlingGameSystem::Instance()->SetPinState(pins->PinState());
    if (isMine && rules.isRecorded) BowlingPlayRecorder::Instance()->PlayRound();
    if (const auto paths = Prefabs().bowlingNetworkObjects())
        isMine ? paths->Control(BowlingPlayerManager::Instance()->IsAllAutoPlayer()) : paths->View();
    m_currentPlayer->SetPlayerLane();
    AnnounceFrame();
    // Later throws of a frame have no intro and get the ball within this same call. The others
    // wait 4 seconds for the single intro, or as long as the configuration says for the trick
    // shot.
    if (intro == FrameIntro::None)
        NextRoundProcess();
    else
        CallLater<&PhaseMatch::NextRoundProcess>(
            intro == FrameIntro::Single ? SingleIntroTime : ShardConfigInfo::Instance()->TrickShotBonusPeriod());
}

void PhaseMatch::AnnounceFrame() {
    if (gameUIScore) gameUIScore->PlayRound();
}

// May come from a timer, hence the check that the phase is still entered. The old deadline is
// cleared and m_isRounding set before the player gets the ball, so its events find a throw under
// way.
void PhaseMatch::NextRoundProcess() {
    if (!IsEnter()) return;
    gameUI->SetActivePauseBtn(true);
    OnTurn();
    Prefabs().bowlingBall()->Reset(false);
    Prefabs().bowlingCamera()->StartRound(m_currentPlayer->IsMine());

    m_isPlayItem   = false;
    m_isRounding   = true;
    m_nPlayItemid  = 0;
    m_endRoundTime = 0;
    m_currentPlayer->PlayBall();
    Prefabs().bowlingRail()->PlayRound();
    AnnounceThrow();
}

void PhaseMatch::AnnounceThrow() {
    BowlingGameSystem::Instance()->PlayRound();
    gameUI->PlayRound();
    if (gameUIScore) gameUIScore->PlayStrikeUpdatePlayer();
}

// ---- the throw -----------------------------------------------------------------------------------------------------

void PhaseMatch::OnBallRolls() {
    if (!m_isRounding) return;
    gameUI->RollBall();
    if (gameUIScore) gameUIScore->RollBall();
    if (!m_currentPlayer->IsMine()) return;
    gameUI->PlayPlayingTutorial();
    if (Rules().announcesThrows) OVNetwork::Instance()->StartRound();
}

// Ends nothing yet: the pins get nextRoundTimeDelay to come to rest, and Step does the rest.
// Should the ball report its end again within the same throw, the deadline moves back.
void PhaseMatch::OnBallEnded() {
    if (!m_isRounding) return;
    m_endRoundTime = TimeHelper::time() + BowlingDefine::nextRoundTimeDelay;
    gameUI->ProcessedBall();
    if (gameUIScore) gameUIScore->ProcessedBall();
}

static bool IsLaneTouched() { return InputHelper::IsPressed() && !Screen::Hit(InputHelper::TouchPos().XY()).widget; }

void PhaseMatch::Step() {
    // Who plays alone and has seen enough of the lane gets the ball at a touch.
    if (Rules().intro == FrameIntro::Single && IsPending<&PhaseMatch::NextRoundProcess>() && IsLaneTouched()) {
        // Without the cancel the timer would begin the same throw a second time.
        Cancel<&PhaseMatch::NextRoundProcess>();
        NextRoundProcess();
    }
    if (m_endRoundTime > 0 && m_endRoundTime <= TimeHelper::time()) {
        m_endRoundTime = 0;  // first: the end of this throw may begin the next one
        EndRound();
        if (!IsEnter()) return;  // that was the last throw
    }
    if (Rules().announcesBoxes) UpdateQuestionBox();
}

// Works by comparing counts, so each new box is noticed once. If two arrive between two steps, say
// from 1 to 3, only the last is shown.
void PhaseMatch::UpdateQuestionBox() {
    const QuestionBoxManager& boxes = *QuestionBoxManager::Instance();
    if (boxes.CurrentGamePlayItemCount() <= m_currentQuestionItemCount) return;
    m_currentQuestionItemCount = boxes.CurrentGamePlayItemCount();
    gameUI->PlayQuestionBox(*boxes.GetCurrentGamePlayQuestionBoxInfos().back());
}

// The flag falls first: a late event of the ball can then no longer set a new deadline for a throw
// that is being counted.
bool PhaseMatch::StopThrow() {
    m_isRounding   = false;
    m_endRoundTime = 0;
    Prefabs().bowlingPins()->UpdatePins();
    if (gameUIScore) gameUIScore->StopAll();  // a pin that falls now counts no more
    const bool isGutter = Prefabs().bowlingBall()->IsResultGutter();
    Prefabs().bowlingRail()->StopGutterDefence();
    m_currentPlayer->Stop();
    return isGutter;
}

// Repeats part of StopThrow on purpose of order, since a throw can be recorded without it. It may
// even be decided during an intro; the pending call is cancelled so that no ball is handed out for
// it.
void PhaseMatch::RecordThrow(int pinFallCount, const std::vector<bool>& pinStates, bool isGutter) {
    Cancel<&PhaseMatch::NextRoundProcess>();
    m_isRounding   = false;
    m_endRoundTime = 0;
    m_currentPlayer->Stop();
    m_nextPinStates = pinStates;
    CountThrow(pinFallCount, isGutter);
}

void PhaseMatch::CountThrow(int pinFallCount, bool isGutter) {
    m_currentPlayer->EndRound(pinFallCount, isGutter);
    BowlingGameSystem::Instance()->SetLastRoundInfo(m_currentPlayer);
}

// ---- whose turn ----------------------------------------------------------------------------------------------------

void PhaseMatch::OnNotifyNextPlayer(int nTargetPID) {
    // Decided before PassTurn, which may replace m_currentPlayer. If player 7 has thrown once, his
    // frame is open and 7 is named again, both flags are false and the remaining pins stand. If
    // his frame is complete, or another player is named, the turn moves on and a new frame opens.
    const bool isResetFrame = m_currentPlayer->PID != nTargetPID || m_currentPlayer->IsFrameComplete();
    PassTurn(isResetFrame, isResetFrame);
}

void PhaseMatch::PassTurn(bool isNextPlayer, bool isResetFrame) {
    if (isNextPlayer) NextPlayer();
    PlayRound(isResetFrame);
}

void PhaseMatch::NextPlayer() {
    BowlingPlayerManager::Instance()->NextPlayer();
    m_currentPlayer = BowlingPlayerManager::Instance()->CurrentPlayer();
    StageLoader::Instance()->StagePlayerTurn(m_currentPlayer->IsMine());
}

/// A strike or spare has silenced it.
void PhaseMatch::ResumeMusic() {
    // The match may have ended while the delay ran; the music then stays silent.
    if (BowlingGameSystem::Instance()->IsPlaying()) AudioManager::Instance()->ResumeIngameBGM();
}

}  // namespace bowling
