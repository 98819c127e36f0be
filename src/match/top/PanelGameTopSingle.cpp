/*
 * Runs the top bar of a match in which one total score climbs towards a target. OnPlayGame fills
 * the player's card, fixes the target and clears old hints; OnPlayRound and OnUpdate bring in the
 * score, and OnRollBall takes the hints away. Label, slider and remembered score are written
 * together in SetScore, which is how OnUpdate can tell that the total has moved. The player's card
 * and the list of rewards are separate components, each filled by its own Play.
 */
#include "match/top/PanelGameTopSingle.h"

#include "core/GameManager.h"
#include "core/PhaseManager.h"
#include "core/ShardConfigInfo.h"
#include "core/UILocalizationManager.h"
#include "data/AccountInfoManager.h"
#include "data/AccountManager.h"
#include "data/SubscribeManager.h"
#include "data/rankings/RankManager.h"
#include "engine/clips/ClipPlayer.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Slider.h"
#include "engine/widgets/Sprite.h"
#include "modes/challenge/WeeklyChallengeScore.h"
#include "modes/challenge/WeeklyChallengeUI.h"
#include "protocol/Reward.h"
#include "services/ABTestManager.h"
#include "simulation/score/BowlingPlayerManager.h"
#include "ui/PopupUI.h"
#include "ui/UIUtility.h"

namespace bowling {

COMPONENT(PanelGameTopSingle, PanelGameTopBase)
COMPONENT(PanelGameTopSinglePlayer, PlayerCard)
COMPONENT(PanelGameTopSingleReward, Component)

static BowlingPlayer& CurrentPlayer() { return *BowlingPlayerManager::Instance()->CurrentPlayer(); }
/// Without a network there are no items to be taught, and no other balls.
static bool IsTaught() {
    // OnPlayGame and OnPlayRound both ask this, so the hints of a round run only where
    // InitTutorial was called, as long as the answer stays the same during a match.
    return ABTestManager::Instance()->GetTutorialNewVersion() && !GameManager::Instance()->Rules().isOffline;
}

// ---- the player ----------------------------------------------------------------------------------------------------

void PanelGameTopSinglePlayer::Play(BowlingPlayer& player) {
    ShowPlayer(player);
    // Remembered for the whole match: Step and OnProfile go by this value and do not ask again.
    m_isOffline = PhaseManager::Instance()->isOfflineGamePhase();
    m_lastChip  = -1;
    if (labelLevel) labelLevel->SetText(std::to_string(player.Level));
    // Both numbers become floats before the division; whole numbers would give 0 until the level
    // is full. 50 of 200 fills a quarter.
    if (spriteExp) spriteExp->SetValue(Clamp01(static_cast<float>(player.Exp) / static_cast<float>(player.MaxExp())));
    if (texFlag) texFlag->texture = AccountInfoManager::LoadFlagTexture(player.CountryCode);
    if (texFlag) texFlag->SetActive(!m_isOffline);
    if (labelWinStreak) labelWinStreak->SetText(std::to_string(player.CurrentWinStreak));
    Switch(winStreak, player.CurrentWinStreak > 1);
    Switch(spriteVIP, SubscribeManager::Instance()->Active);
    Switch(m_Chip, !m_isOffline);
    Switch(m_imageOnline, !m_isOffline);
    Switch(m_imageOffline, m_isOffline);
}

void PanelGameTopSinglePlayer::Step() {
    PlayerCard::Step();
    // The text is rewritten only when the amount differs from the last one shown; the -1 set in
    // Play brings about the first writing. Offline the label is left alone.
    if (m_isOffline || !labelChip || !m_bowlingPlayer || m_bowlingPlayer->Chip == m_lastChip) return;
    m_lastChip = m_bowlingPlayer->Chip;
    labelChip->SetText(UIUtility::BalanceText(m_lastChip));
}

void PanelGameTopSinglePlayer::OnProfile() {
    if (!m_isOffline) PopupUI::OpenMyProfilePopup();
}

// ---- the rewards ---------------------------------------------------------------------------------------------------

void PanelGameTopSingleReward::Play() {
    const auto* rewards = RankManager::Instance()->GetRankReward(RankingType::Single, 0);
    // No list becomes an empty one, so Show then hides the labels and signs instead of leaving old
    // rewards standing.
    Show(rewards ? std::span(*rewards) : std::span<const RankingRewardInfo>());
}

void PanelGameTopSingleReward::Show(std::span<const RankingRewardInfo> rewards) {
    // The labels set the number of places. With 3 labels and 2 rewards the third place loses its
    // label and signs; rewards beyond the last label are not shown.
    for (size_t i = 0; i < labelAmount.size(); ++i) {
        const auto mark = [&](const std::vector<Ref<Object>>& signs, RewardType type) {
            // A list of signs may be shorter than the labels. Signs that do not fit the type are
            // switched off, so a place can be filled again with another kind of reward.
            if (i < signs.size()) Switch(signs[i], i < rewards.size() && rewards[i].rewardType == type);
        };
        mark(spriteChip, RewardType::Chip);
        mark(spriteCash, RewardType::Cash);
        mark(spriteTicket, RewardType::Ticket);
        mark(spriteItem, RewardType::Item);
        labelAmount[i]->SetActive(i < rewards.size());
        if (i < rewards.size()) labelAmount[i]->SetText(LocalMgr::Get("Number", rewards[i].rewardValue));
    }
}

// ---- the bar -------------------------------------------------------------------------------------------------------

int PanelGameTopSingle::ClearScore() {
    // The first steps have a target of their own from the configuration, whatever challenge is
    // set.
    if (WeeklyChallengeUI::IsFirstSteps()) return ShardConfigInfo::Instance()->TutorialChallengeClearScore();
    return WeeklyChallengeScore::Instance()->GetWeeklyChallengeScore(GameManager::Instance()->CurChallengeID);
}

void PanelGameTopSingle::OnPlayGame() {
    if (BowlingPlayer* me = BowlingPlayerManager::Instance()->GetPlayerInfo(true)) panelGameTopSinglePlayer->Play(*me);
    // Has to come before SetScore, which divides by it for the slider.
    m_fClearScore = static_cast<float>(ClearScore());
    m_LBClearScore->SetText(std::to_string(ClearScore()));
    SetScore(0);
    if (m_Animation) m_Animation->Play("SingleTopFrame1");
    // Borrowed as a reset: it puts the ring right and clears hints left from before. It therefore
    // has to come before InitTutorial, or it would stop the new hints.
    OnRollBall();
    bIsJumpHurdle = false;

    const bool isOffline = GameManager::Instance()->Rules().isOffline;
    Switch(btnRankPopup, !isOffline);
    // Only the large ball and the closed gutters can be offered here, and offline not even these.
    m_canUseItem = {!isOffline, !isOffline, false, false};
    HideItems();
    if (IsTaught()) InitTutorial(true);
    Switch(btnChangeBall, false);  // comes with the ball, after the flight over the lane
}

void PanelGameTopSingle::OnPlayRound() {
    SetScore(static_cast<float>(CurrentPlayer().ScoreBoard().TotalScore()));
    // The clip's name ends in the frame number, frame 3 playing "SingleTopFrame3", so each frame
    // that can be reached needs its clip.
    if (m_Animation) m_Animation->Play("SingleTopFrame" + std::to_string(CurrentPlayer().CurrentFrame()));
    if (IsTaught()) OnPlayRoundTutorial(CurrentPlayer().CurrentFrame(), true);
    PlayTutorial();
}

void PanelGameTopSingle::OnUpdate() {
    const auto score = static_cast<float>(CurrentPlayer().ScoreBoard().TotalScore());
    // Looks for a changed total between rounds as well, without rebuilding the text each time.
    // Comparing floats works because both sides are converted from the score in the same way.
    if (score != m_fCurTotalScore) SetScore(score);
}

void PanelGameTopSingle::SetScore(float nScore) {
    m_LBCurScore->SetText(std::to_string(static_cast<int>(nScore)));
    // 120 points towards 160 fill 0.75 of the slider. A target of 0 leaves it empty instead of
    // dividing by zero.
    if (m_ScoreSlider) m_ScoreSlider->SetValue(m_fClearScore > 0 ? nScore / m_fClearScore : 0);
    m_fCurTotalScore = nScore;
}

void PanelGameTopSingle::EndTurnTweenPosition() {
    ShowRing();
    // The last frame has a ring and a clip of its own; both follow IsMaxFrame and so have to
    // agree.
    m_AniThumb->Play(CurrentPlayer().IsMaxFrame() ? "TurnSingleTopLastTurn" : "TurnSingleTop");
}

void PanelGameTopSingle::ShowRing() {
    // The two conditions are opposites, so exactly one ring is on after this call.
    m_ObjClearRing->SetActive(!CurrentPlayer().IsMaxFrame());
    m_ObjLastClearRing->SetActive(CurrentPlayer().IsMaxFrame());
}

void PanelGameTopSingle::OnRank() { PopupUI::OpenLeagueRank(2); }

// ---- hints ---------------------------------------------------------------------------------------------------------

void PanelGameTopSingle::PlayTutorial() {
    AccountManager& account = *AccountManager::Instance();
    if (GameManager::Instance()->Rules().isOffline) {
        // Offline the hand is set anew each round: on in frame 1, off from frame 2.
        Switch(m_ObjTutorialHand, CurrentPlayer().CurrentFrame() == 1);
    } else if (bIsJumpHurdle && account.IsNewInstaller && account.SingleJumpHurdleCount < 1) {
        // The account is told as the hint appears, not when the player has jumped. The hint needs
        // a new installer, a count still below 1 and bIsJumpHurdle, which OnPlayGame resets.
        account.OnSingleJumpHurdleCount();
        Switch(m_ObjTutorialJumpMsg, true);
        Switch(m_ObjTutorialHand, true);
    }
}

void PanelGameTopSingle::OnRollBall() {
    ShowRing();  // who throws at once does not wait for the mark
    // Also called at the start of a game and where nothing is taught, so StopTutorial must cope
    // with hints that were not set up.
    StopTutorial();
    Switch(m_ObjTutorialJumpMsg, false);
}

}  // namespace bowling
