/*
 * Ties the data, equipment and score of one participant to the objects of the scene. Init hands
 * over the ball, pins and controller, and SetInfo then fills in the data and loads the ball model.
 * Play starts a throw: it takes or gives up control, shows the ball and sets pins and lane, and
 * the round and frame calls pass the result on to the score board. In quick fire everybody but the
 * own player uses the opponent's lane objects instead of the shared ones, which IsOnOpponentLane
 * decides.
 */
#include "simulation/score/BowlingPlayer.h"

#include "core/CommonDefine.h"
#include "core/GameManager.h"
#include "core/Utility.h"
#include "core/define/Modes.h"
#include "data/AccountInfoManager.h"
#include "data/AccountManager.h"
#include "data/equipment/EquipmentInfoManager.h"
#include "modes/obstacles/NewHurdleBase.h"
#include "modes/stages/BowlingStageObject.h"
#include "modes/stages/StageLoader.h"
#include "modes/stages/StageManager.h"
#include "modes/tournament/TournamentManager.h"
#include "simulation/BowlingGameSystem.h"
#include "simulation/ball/BowlingBall.h"
#include "simulation/ball/BowlingBallOpponent.h"
#include "simulation/paths/BowlingPinsOpponent.h"
#include "simulation/score/BowlingPlayerManager.h"
#include "simulation/throw/BowlingBallController.h"
#include "social/network/FacebookManager.h"
#include "ui/PrefabManager.h"

namespace bowling {

using CommonDefine::GameMode;

using Utility::Measured;

void BowlingPlayer::Init(BowlingBall* ball, BowlingPins* pins, BowlingBallController* controller) {
    m_bowlingBall           = ball;
    m_bowlingPins           = pins;
    m_bowlingBallController = controller;
}

void BowlingPlayer::SetInfo(bool isNew, const PlayerInfo& info) {
    // BallId stands for the model that is loaded, so it must survive the copy. With ball 3 loaded
    // and 5 in the info, UpdateBall would otherwise find 5 equal to 5, return early and leave the
    // model of ball 3.
    const int loadedBall            = BallId;
    static_cast<PlayerInfo&>(*this) = info;
    BallId                          = loadedBall;
    Chip                            = Measured(Chip);
    TotalWinningChip                = Measured(TotalWinningChip);
    m_ping                          = 0;
    if (isNew) m_roomChip = 0;
    // Later infos keep a picture that is already there.
    if (!m_texProfile) LoadProfileTexture();
    m_nextBallEquipID = info.BallId;
    UpdateBall();
}

bool BowlingPlayer::IsMine() const { return PID == AccountManager::Instance()->PID; }
int  BowlingPlayer::MaxExp() const { return AccountInfoManager::Instance()->GetLevelMaxExp(Level); }

int BowlingPlayer::Percent(int won, int played) {
    // The fraction is cut off: 3 wins of 8 give 37. Nobody has a rate before the first game, so
    // zero games give 0 instead of a division by zero.
    return played ? static_cast<int>(static_cast<float>(won) / static_cast<float>(played) * 100) : 0;
}

void BowlingPlayer::LoadProfileTexture() {
    const AccountInfoManager& pictures = *AccountInfoManager::Instance();
    // The order matters: the own picture comes from the account whatever the login. Only a
    // Facebook login with an ID needs a request, whose answer goes to OnProfileTexture.
    if (IsMine())
        m_texProfile = AccountManager::Instance()->ProfileTexture;
    else if (!IsFacebookLogin)
        m_texProfile = pictures.DefaultProfileTexture;
    else if (FacebookId.empty())
        m_texProfile = pictures.DefaultFacebookProfileTexture;
    else
        FacebookManager::Instance()->GetUserProfileTexture(FacebookId, Bind<&BowlingPlayer::OnProfileTexture>(this));
}

void BowlingPlayer::OnProfileTexture(bool success, std::shared_ptr<Texture> texture) {
    m_texProfile = success ? texture : AccountInfoManager::Instance()->DefaultProfileTexture;
}

// ---- equipment -----------------------------------------------------------------------------------------------------

/// In quick fire everybody else bowls on a lane beside mine.
bool BowlingPlayer::IsOnOpponentLane() const { return GameManager::Instance()->IsQuickfire() && !IsMine(); }

void BowlingPlayer::ChangeBall(int ballEquipID) {
    m_nextBallEquipID = ballEquipID;
    // The new ID is stored in any case. Only for another player who is in control does the model
    // wait for the next UpdateBall.
    if (IsMine() || !m_isControl) UpdateBall();
}

void BowlingPlayer::UpdateBall() {
    if (m_bowlingBallAsset && BallId == m_nextBallEquipID) return;
    const auto info = EquipmentInfoManager::Instance()->GetBallInfo(m_nextBallEquipID);
    // An unknown ID leaves the old model and BallId as they were.
    if (!info) return;

    // The new model takes over whether the old one was shown, so a change in mid-throw does not
    // make the ball vanish. Without an old model it starts hidden.
    const bool wasShown = m_bowlingBallAsset && m_bowlingBallAsset->IsSelfActive();
    if (m_bowlingBallAsset) m_bowlingBallAsset->Destroy();
    if (IsOnOpponentLane()) {
        const auto lane    = Prefabs().bowlingBallOpponentCtr();
        m_bowlingBallAsset = lane ? lane->AddBallAsset(info->assetId) : nullptr;
    } else {
        m_bowlingBallAsset = m_bowlingBall ? m_bowlingBall->AddBallAsset(info->assetId) : nullptr;
    }
    if (m_bowlingBallAsset) m_bowlingBallAsset->SetActive(wasShown);
    // Set even if no model could be added; the missing model then keeps the test at the top from
    // returning early, and the next call tries again.
    BallId = m_nextBallEquipID;
    if (IsMine() && m_bowlingBallController) m_bowlingBallController->SetMyBallId(BallId);
}

void BowlingPlayer::SetPin() {
    BowlingPins* pins = m_bowlingPins;
    if (IsOnOpponentLane()) pins = Prefabs().bowlingPinsOpponent();
    if (pins) pins->SetPin(PinId);
}

void BowlingPlayer::SetPlayerLane() {
    const GameManager& game = *GameManager::Instance();
    // This mode takes neither pins nor lane from the player.
    if (game.IsRolltheBall()) return;
    SetPin();
    const auto stage = StageLoader::Instance()->GetStageObject(IsMine());
    if (!stage) return;
    game.IsQuickfire() ? stage->SetFireModeLaneId(LaneId, IsMine()) : stage->SetLaneId(LaneId);
}

/// Does a change show at once?
static bool IsOnLane(const BowlingPlayer* player) {
    // In quick fire each side has its own lane; otherwise the lane shows the equipment of whoever
    // has the turn, and a change by anyone else waits for Play.
    return GameManager::Instance()->IsQuickfire() || BowlingPlayerManager::Instance()->CurrentPlayer() == player;
}

void BowlingPlayer::ChangePin(int pinId) {
    PinId = pinId;
    if (IsOnLane(this)) SetPin();
}

void BowlingPlayer::ChangeLane(int laneId) {
    LaneId = laneId;
    if (IsOnLane(this)) SetPlayerLane();
}

// ---- a throw -------------------------------------------------------------------------------------------------------

void BowlingPlayer::Play() {
    PlayBall();
    SetPlayerLane();
}

void BowlingPlayer::PlayBall() {
    IsMine() ? Control() : View();
    UpdateBall();
    // Comes after UpdateBall, because a first model is added hidden.
    if (m_bowlingBallAsset) m_bowlingBallAsset->SetActive(true);
    const GameManager&game = *GameManager::Instance();
    if (m_bowlingBall && (game.IsTrickShot() || game.IsSingleMode())) m_bowlingBall->IsBallControll = IsMine();
}

void BowlingPlayer::Control() {
    m_isControl = true;
    // Hands over the reversal too, so that one set before control began still holds.
    if (m_bowlingBallController) m_bowlingBallController->Control(m_isTiltReverse);
}

void BowlingPlayer::View() {
    m_isControl = false;
    // In quick fire the controller belongs to the own throw, so watching another player must stop
    // only the opponent's lane.
    if (IsOnOpponentLane()) {
        if (const auto lane = Prefabs().bowlingBallOpponentCtr()) lane->Stop();
    } else if (m_bowlingBallController) {
        m_bowlingBallController->Stop();
    }
}

void BowlingPlayer::Stop() {
    View();
    if (m_bowlingBallAsset) m_bowlingBallAsset->SetActive(false);
}

void BowlingPlayer::BallVisible(bool bOnOff) {
    if (bOnOff) {
        // Showing the ball this way means watching it: control is given up, even for the own
        // player.
        View();
        UpdateBall();
    }
    if (m_bowlingBallAsset) m_bowlingBallAsset->SetActive(bOnOff);
}

void BowlingPlayer::TiltReverse() {
    m_isTiltReverse = true;
    if (m_bowlingBallController) m_bowlingBallController->TiltReverse();
}

void BowlingPlayer::HurdleEvent(NewHurdleBase* obstacle, float value, float time) {
    using Effect = CommonDefine::eNewHurdleEffectType;
    if (!obstacle || !m_bowlingBall) return;
    if (obstacle->EffectType == Effect::Switch) m_bowlingBall->SwitchEvent(obstacle, value, time);
    if (obstacle->EffectType == Effect::Meat || obstacle->EffectType == Effect::TwinDoor)
        m_bowlingBall->BallSizeEvent(obstacle, value, time);
}

void BowlingPlayer::Out() {
    // Stop still needs the model, so it comes before Destroy.
    Stop();
    if (m_bowlingBall) m_bowlingBall->DestroySubBall();
    if (m_bowlingBallAsset) m_bowlingBallAsset->Destroy();
    m_isOut = true;
}

// ---- the score -----------------------------------------------------------------------------------------------------

void BowlingPlayer::ResetGame(int64_t entryChip) {
    const GameManager& game       = *GameManager::Instance();
    const auto         tournament = TournamentManager::Instance()->CurTournamentStageInfo;
    m_bowlingScoreBoard           = BowlingScoreBoard(game.IsQuickfire());
    // A tournament stage sets the number of frames itself; without one the current stage does.
    m_bowlingScoreBoard.InitGame(game.IsTournament() && tournament ? tournament->nFrameCnt
                                                                   : StageManager::Instance()->CurrentStageMaxFrame());
    // Nobody stakes more than they have: with 300 chips and a measured entry of 500 the stake is
    // 300, m_roomChip falls by 300, and another player's Chip drops to 0.
    const int64_t stake = std::min(Chip, Measured(entryChip));
    m_roomChip -= stake;
    if (!IsMine()) Chip -= stake;  // mine is the account's business
    m_isRematch = m_isTiltReverse = false;
}

void BowlingPlayer::PlayFrame(int pinCount) {
    m_isTiltReverse = false;
    m_bowlingScoreBoard.PlayFrame(pinCount);
}

void BowlingPlayer::ChangeChip(int64_t chip) { Chip = Measured(chip); }

void BowlingPlayer::PlayExtraFrame(int pinCount) {
    m_isTiltReverse = false;
    m_bowlingScoreBoard.PlayExtraFrame(pinCount);
}

void BowlingPlayer::EndRound(int pinFallCount, bool isGutter) {
    // Reads the time-out mark and clears it in one go, so that a TimeOut counts for one throw
    // only. EndExtraRound shares the mark.
    m_bowlingScoreBoard.EndRound(pinFallCount, isGutter, std::exchange(m_lastRoundTimeOut, false));
}

void BowlingPlayer::EndExtraRound(int pinFallCount, bool isGutter) {
    m_bowlingScoreBoard.EndExtraRound(pinFallCount, isGutter, std::exchange(m_lastRoundTimeOut, false));
}

void BowlingPlayer::EndGame(bool isWin) {
    // The streak is raised before the maximum is compared: a win at streak 4 and maximum 4 makes
    // both 5. A loss sets the streak to 0 and leaves the maximum.
    CurrentWinStreak = isWin ? CurrentWinStreak + 1 : 0;
    MaxWinStreak     = std::max(MaxWinStreak, CurrentWinStreak);
    if (isWin) {
        const int64_t won = Measured(BowlingGameSystem::Instance()->CurrentGameFinalWinChip);
        // The stake was already taken off in ResetGame, so a stake of 300 and a win of 600 leave
        // 300 up. A loser needs no booking here.
        m_roomChip += won;
        TotalWinningChip += won;
    }
    m_bowlingScoreBoard.EndGame();
}

}  // namespace bowling
