/*
 * Drives one player's strip: score, chips, connection and the gauge of remaining time. Play fills
 * in what stays fixed and chooses the time rules, ChangeTurn starts or ends the gauge, and Step
 * refreshes the rest each frame. Two flags work together: m_isPlay lets Step update gauge and
 * chips at all, while m_isPlayTurnGauge says whether this player's time is running. In quick fire
 * Play starts the gauge itself, but it stands still until StartQuickfireTime.
 */
#include "match/top/PanelGameTopPlayer.h"

#include "core/GameManager.h"
#include "core/ShardConfigInfo.h"
#include "data/AccountInfoManager.h"
#include "data/AccountManager.h"
#include "data/AccountStatisticsManager.h"
#include "data/equipment/EffectManager.h"
#include "engine/clips/ClipPlayer.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Slider.h"
#include "engine/widgets/Sprite.h"
#include "match/chat/PanelChat.h"
#include "modes/stages/StageManager.h"
#include "simulation/BowlingDefine.h"
#include "simulation/BowlingGameSystem.h"
#include "simulation/score/BowlingPlayerManager.h"
#include "ui/PopupUI.h"
#include "ui/UIUtility.h"

namespace bowling {

COMPONENT(PanelGameTopPlayer, PlayerCard)

static bool IsQuickfire() { return GameManager::Instance()->Rules().isQuickfire; }

/// Of a quick-fire game, in seconds.
static float StageTime() {
    const auto& stage = StageManager::Instance()->CurrentStageInfo();
    // The limit is kept in milliseconds: 60000 gives 60 seconds. No stage gives 0, which the
    // callers have to allow for.
    return stage ? static_cast<float>(stage->timeLimit) * 0.001f : 0;
}

void PanelGameTopPlayer::Play(BowlingPlayer& player) {
    ShowPlayer(player);
    chat->SetPlayer(player.PID);
    // Values that chips and ping are not expected to have, so the first Step writes both.
    m_lastChip = m_lastPing = -1;
    Switch(m_spirteVip, player.IsVIPMember);
    if (labelLevel) labelLevel->SetText(std::to_string(player.Level));
    if (texFlag) texFlag->texture = AccountInfoManager::LoadFlagTexture(player.CountryCode);
    Switch(winStreak, player.CurrentWinStreak > 1);
    if (labelWinStreak) labelWinStreak->SetText(std::to_string(player.CurrentWinStreak));

    const auto skill = EffectManager::Instance()->GetInGameSkill(player.PID, eEffectSkillType::IncreaseTurnLimitTime);
    m_isPlay         = !IsQuickfire();
    if (IsQuickfire()) {
        m_fAddLimitTime = StageTime();
        // The gauge counts in shares, so the last 10 seconds become one: of 60 seconds about 0.17.
        // Without a limit the share is 0, which avoids dividing by it.
        turnGaugeNoTime = m_fAddLimitTime > 0 ? 10 / m_fAddLimitTime : 0;
        UpdateScore(0);
        PlayTurnGauge();
        // Step does not touch the gauge until the clock starts, so it is filled here.
        spriteTurnGauge->SetValue(1);
    } else {
        turnGaugeNoTime = 0.25f;
        m_fAddLimitTime = skill ? static_cast<float>(skill->nNumValue) : 0;
        // Only the beginner's own strip gets the longer turn; a rival's keeps the factor 1.
        m_fMultiplyTime = player.IsMine() && AccountManager::Instance()->IsBeginner()
                              ? static_cast<float>(ShardConfigInfo::Instance()->TutorialTurnTimeBonusRate())
                              : 1;
    }
}

void PanelGameTopPlayer::Stop() {
    m_isPlay = false;
    chat->Stop();
    Cancel<&PanelGameTopPlayer::SayHurryUp>();
}

void PanelGameTopPlayer::UpdateScore(int nScore) {
    if (labelScore) labelScore->SetText(std::to_string(nScore));
    if (ScoreAnimation) ScoreAnimation->Play();
}

// ---- turns ---------------------------------------------------------------------------------------------------------

void PanelGameTopPlayer::ChangeTurn() {
    const bool isHisTurn = m_bowlingPlayer == BowlingPlayerManager::Instance()->CurrentPlayer();
    if (isHisTurn)
        PlayTurnGauge();
    else
        StopPlayer();
    Switch(turnObject, isHisTurn);
    HurryUpBeginner();
}

void PanelGameTopPlayer::PlayTurnGauge() {
    m_isPlayTurnGauge    = true;
    // ShowTime compares with the previous value. Starting from full lets it notice the moment when
    // this turn runs short, even if the last one ended at nothing.
    m_lastTurnGauge      = 1;
    spriteTurnGauge->bar = "progress";
    if (turnAnimation) turnAnimation->Play(defaultTurnAnimation);
}
void PanelGameTopPlayer::StopPlayer() {
    // RemainTime now gives 0, so the gauge empties while Step goes on showing chips and ping.
    m_isPlayTurnGauge = false;
    Switch(turnObject, false);
}

/// In a beginner's first match the rival asks where his throw stays.
void PanelGameTopPlayer::HurryUpBeginner() {
    if (GameManager::Instance()->Rules().rival == Rival::Bracket) return;
    // A turn change makes the earlier reminder pointless, so it goes before a new one is
    // considered.
    Cancel<&PanelGameTopPlayer::SayHurryUp>();
    const ShardConfigInfo& config  = *ShardConfigInfo::Instance();
    const bool             isFirst = AccountStatisticsManager::Instance()->TotalPlayCount == 0 &&
                         StageManager::Instance()->CurrentStageId() == config.BeginnerStageID();
    if (!isFirst || !m_bowlingPlayer || m_bowlingPlayer->IsMine() || !BowlingPlayerManager::Instance()->CurrentPlayer()->IsMine())
        return;
    // Comes 10 seconds before the end in quick fire and 2 before it otherwise: a limit of 20
    // seconds gives a wait of 18. Limits too short for that get no reminder.
    const float wait = IsQuickfire() ? StageTime() - 10 : config.RoundLimitPeriod() - 2;
    if (wait > 0) CallLater<&PanelGameTopPlayer::SayHurryUp>(wait);
}
void PanelGameTopPlayer::SayHurryUp() { chat->Say("Game_Chat_29", BowlingDefine::defaultChatTime); }

// ---- every frame ---------------------------------------------------------------------------------------------------

/// The gauge is empty a little before the turn is over.
float PanelGameTopPlayer::RemainTime() const {
    constexpr float          Reserve = 0.1f;
    const BowlingGameSystem& game    = *BowlingGameSystem::Instance();
    if (!m_isPlayTurnGauge) return 0;
    // Taking the reserve off means that 0.1 left in the game already reads 0 here, and the short
    // look begins below 0.35 rather than 0.25.
    return IsQuickfire() ? game.RemainQuickFireRoundTime(m_fAddLimitTime)
                         : game.RemainRoundTime01(m_fAddLimitTime, m_fMultiplyTime) - Reserve;
}

void PanelGameTopPlayer::ShowTime(float left) {
    const bool wasShort = m_lastTurnGauge < turnGaugeNoTime, isShort = left < turnGaugeNoTime;
    spriteTurnGauge->SetValue(std::max(left, 0.f));
    m_lastTurnGauge = left;
    // Bar and clip change only on crossing the mark: from 0.26 to 0.24 they switch, from 0.24 to
    // 0.23 the running clip is left alone. When it is not his turn, the empty gauge must not start
    // the hurry clip.
    if (wasShort == isShort || !m_isPlayTurnGauge) return;
    spriteTurnGauge->bar = isShort ? "progressLow" : "progress";
    if (turnAnimation) turnAnimation->Play(isShort ? noTimeTurnAnimation : defaultTurnAnimation);
}

void PanelGameTopPlayer::Step() {
    PlayerCard::Step();
    // ShowPing uses the player without asking, so this check covers it too.
    if (!m_bowlingPlayer) return;
    if (m_isPlay) {
        ShowTime(RemainTime());
        // The exchange stores the new amount and returns the old one, so the text is built only
        // when the chips have changed.
        if (labelChip && std::exchange(m_lastChip, m_bowlingPlayer->Chip) != m_bowlingPlayer->Chip)
            labelChip->SetText(UIUtility::BalanceText(m_lastChip));
    }
    ShowPing();
}

void PanelGameTopPlayer::ShowPing() {
    const int ping = m_bowlingPlayer->Ping();
    if (std::exchange(m_lastPing, ping) == ping) return;
    // Up to 100 counts as good and from 700 on as fully bad; 400 lies halfway, at 0.5. The warning
    // sign comes at 500.
    const float badness = Clamp01(static_cast<float>(std::max(0, ping - 100)) / 600);
    if (spritePing) spritePing->color = Lerp(pingGoodColor, pingBadColor, badness);
    Switch(goBadMyWifi, ping > 499);
}

void PanelGameTopPlayer::OnProfile() { PopupUI::OpenProfilePopup(m_bowlingPlayer.Get()); }

}  // namespace bowling
