/*
 * Shows the lobby with its two clocks, the pool, the ranks and the button that starts a game, all
 * read from what JackpotKingUI has stored. OnUpdate drives the clocks, while the routine
 * UpdateJackpotInfo keeps asking for the ranking and redraws after an answer or a timeout.
 * UpdateSeasonTime sets m_bEnableSeasonJackpotTimer, and SetJackpotInfo hides the ranks while it
 * is off, so the clock has to be brought up to date first. The face that the button shows decides
 * how a game is paid for.
 */
#include "minigames/jackpot/PanelJackpotKing.h"

#include "core/DownloadAssetManager.h"
#include "core/ShardConfigInfo.h"
#include "core/TimeHelper.h"
#include "core/UILocalizationManager.h"
#include "data/AccountManager.h"
#include "engine/clips/ClipPlayer.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ScrollView.h"
#include "minigames/jackpot/JackpotKingUI.h"
#include "minigames/jackpot/PanelJackpotKingSlot.h"
#include "net/game/OVNetwork.h"
#include "services/GameZephyn.h"
#include "services/RewardFilm.h"
#include "shop/frame/ShopUI.h"
#include "ui/PopupUI.h"
#include "ui/TimeLeft.h"
#include "ui/UIUtility.h"

namespace bowling {

COMPONENT(PanelJackpotKing, UIPopupPanel)

static JackpotKingUI&         Season() { return *JackpotKingUI::Instance(); }
static const ShardConfigInfo& Config() { return *ShardConfigInfo::Instance(); }
static TimeSpan               Until(const DateTime& time) { return time - OVNetwork::Instance()->ServerTime(); }

// ---- what is shown -------------------------------------------------------------------------------------------------

void PanelJackpotKing::OnIn(bool isFirstCall) {
    InitJackpotSeasonResetTime();
    m_bIsUpdateTotalChip = true;
    // The label starts at the stored pool, so SetJackpotInfo below starts no count; the first one
    // comes when an answer brings another total.
    m_nOldTotalChip      = Season().TotalPrize();
    m_labelTotalChip->SetText(LocalMgr::Get("Number", m_nOldTotalChip));
    m_labelChip->SetText(LocalMgr::Get("Number", Config().JackpotKingEntryFee()));
    if (m_labelCash) m_labelCash->SetText(LocalMgr::Get("Number", Config().JackpotKingCash()));
    UpdateReplayTime();
    CheckTopRanker(isFirstCall);
    SetJackpotInfo(false);
    if (ranks) ranks->ResetPosition();
    // Set before the routine starts, which uses it up on its first pass to check the player's
    // place and report his rank once for each opening.
    m_bIsFirstUpdateJackpotInfo = true;
    Run(UpdateJackpotInfo(false));
}

void PanelJackpotKing::OnUpdate() {
    if (m_bEnableSeasonJackpotTimer) UpdateSeasonTime();
    UpdateReplayTime();
}

void PanelJackpotKing::InitJackpotSeasonResetTime() {
    m_bEnableSeasonJackpotTimer = true;
    // No real count of seconds is -1, so UpdateSeasonTime cannot return early and writes the label
    // even for 0.
    m_shownSeconds              = -1;
    UpdateSeasonTime();
}

void PanelJackpotKing::UpdateSeasonTime() {
    const TimeSpan left    = Season().IsSeasonOn() ? Until(Season().dtSeasonEndDate()) : TimeSpan();
    const int      seconds = std::max(0, static_cast<int>(left.TotalSeconds()));
    // The label is rewritten only when the whole second changes: 90.7 and 90.2 seconds both give
    // 90, and the next text comes at 89.
    if (std::exchange(m_shownSeconds, seconds) == seconds) return;
    m_bEnableSeasonJackpotTimer = left > TimeSpan();
    Switch(lights, m_bEnableSeasonJackpotTimer);
    Switch(over, !m_bEnableSeasonJackpotTimer);
    labelSeasonResetTime->SetText(LocalMgr::Get("TimeLeft_Left", TimeLeft::Words(left)));
}

void PanelJackpotKing::UpdateReplayTime() {
    const TimeSpan left    = Until(JackpotKingUI::RefreshJackpotKingPlayTime);
    // Exactly one of the three faces is on. With five minutes left and no film seen it is goAD,
    // after the film goNextChance, and once the wait is over goRePlay.
    const bool     isReady = left <= TimeSpan(), hasSeenFilm = JackpotKingUI::bIsViewADForJackpotKing;
    Switch(goRePlay, isReady);
    Switch(goAD, !isReady && !hasSeenFilm);
    Switch(goNextChance, !isReady && hasSeenFilm);
    Switch(m_goPlayBtnEffect, isReady);
    ShowReplayTime(left);
}

// The first place does not count without a game played, whatever the list says.
bool PanelJackpotKing::IsTopRanker() const { return Season().i16MyPlayCnt() > 0 && Season().bIsUserTopRanker(); }

void PanelJackpotKing::CheckTopRanker(bool isFirstCall) {
    // The place is stored on each call, so only the step from not first to first congratulates;
    // staying first does not repeat it.
    const bool isTop = IsTopRanker(), wasTop = std::exchange(m_bOldTopRank, isTop);
    if (!isFirstCall && isTop && !wasTop) PopupUI::OpenCongratulations(LocalMgr::Get("PanelJackpotKing_Congratulations"));
}

void PanelJackpotKing::SetJackpotInfo(bool bIsFirstUpdateJackpotInfo) {
    UpdateTotalChip(Season().TotalPrize());
    // Set before ShowRanks, which an override may use to put another title here.
    m_labelSlotTitle->SetText(LocalMgr::Get("PanelJackpotKing_SlotTitle1"));
    if (!m_bEnableSeasonJackpotTimer) return HideRanks();
    ShowRanks();
    if (!bIsFirstUpdateJackpotInfo) return;
    for (const auto& [rank, entry] : Season().DicTopRankInfo())
        if (entry.cTopRanker.strUID.text == AccountManager::Instance()->UID)
            GameZephyn::Instance()->EventRanking(rank, "JackpotKing");
}

/// The first ten that the server names, in the order of their ranks.
void PanelJackpotKing::ShowRanks() {
    std::map<uint8_t, const CJackpotKingTopRankInfoVer2*> ranks;
    // The limit applies in the order in which the dictionary yields its entries, and the map sorts
    // only those taken. If it yields 3, 1, 2 for two slots, ranks 3 and 1 are taken and shown as
    // 1, 3.
    for (const auto& [rank, entry] : Season().DicTopRankInfo())
        if (ranks.size() < m_pRankSlots.size()) ranks.emplace(rank, &entry);
    // All slots go dark first, so that those beyond the end of a shorter list do not keep old
    // entries.
    HideRanks();
    size_t place = 0;
    for (const auto& [rank, entry] : ranks) {
        const Ref<PanelJackpotKingSlot>& slot = m_pRankSlots[place++];
        slot->SetActive(true);
        slot->PlaySlot(rank, entry->cTopRanker, entry->i16BestScore, entry->i64RewardPrize);
    }
    const bool hasPlayed = Season().i16MyPlayCnt() > 0;
    m_MyRankSlot->SetActive(true);
    m_MyRankSlot->PlayMySlot(hasPlayed ? Season().i16MyBestScore() : 0, hasPlayed ? Season().MyRewardPrize() : 0);
}

void PanelJackpotKing::HideRanks() {
    for (const Ref<PanelJackpotKingSlot>& slot : m_pRankSlots) slot->SetActive(false);
    m_MyRankSlot->SetActive(false);
}

void PanelJackpotKing::UpdateTotalChip(int64_t value) {
    constexpr float Start = 1.42f, End = 2.1f;
    // A total that arrives during a count is passed over, not queued. If 1300 comes while the
    // label counts from 1000 to 1200, the next redraw after the count's end still sees a
    // difference and counts from 1200 to 1300.
    if (value == m_nOldTotalChip || !m_bIsUpdateTotalChip) return;
    m_bIsUpdateTotalChip = false;
    if (drop) drop->Play();
    // The exchange hands over the old total as the start of the count and stores the new one as
    // shown.
    Run(UIUtility::ChipLabelAnim(m_labelTotalChip, Start, End, std::exchange(m_nOldTotalChip, value), value, true,
                                 Bind<&PanelJackpotKing::EndTotalChip>(this)));
}

void PanelJackpotKing::InitJackpotInfo() {
    StopAll();
    InitJackpotSeasonResetTime();
    // StopAll also ends a running count, whose EndTotalChip then never comes, so the label is
    // released by hand; otherwise no later total would be shown.
    m_bIsUpdateTotalChip = true;
    // Forgotten with the season, so that an old first place does not carry over.
    m_bOldTopRank        = false;
    m_nOldTotalChip      = 0;
    m_labelTotalChip->SetText(LocalMgr::Get("Number", 0));
    HideRanks();
    Run(UpdateJackpotInfo(true));
}

/// An answer may be lost with the line.
Routine PanelJackpotKing::UpdateJackpotInfo(bool isDelayed) {
    constexpr float Pause = 10, LongestWait = 30;
    if (isDelayed) co_await Seconds(Pause);
    for (;;) {
        Season().RequestJackpotKingTopRankingReq();
        const float end = TimeHelper::time() + LongestWait;
        // Ends with the answer or after 30 seconds, and either way the stored values are drawn. An
        // answer after 2 seconds puts the next request 12 seconds after this one, a lost answer
        // about 40.
        co_await engine::Until([end] { return Season().bIsUpdateTopRankInfo() || TimeHelper::time() > end; });
        const bool isFirst = std::exchange(m_bIsFirstUpdateJackpotInfo, false);
        if (isFirst) CheckTopRanker(false);
        SetJackpotInfo(isFirst);
        co_await Seconds(Pause);
    }
}

// ---- a game --------------------------------------------------------------------------------------------------------

void PanelJackpotKing::OnPlay() {
    const AccountManager& account = *AccountManager::Instance();
    // MayPlay has already told the player the reason.
    if (!MayPlay()) return;
    // The visible face decides, not the clock, so the player pays in the way the button offered.
    if (goAD->IsSelfActive())
        return RewardFilm::Instance()->Show(Film::JackpotKing, "jackpot-king", Bind<&PanelJackpotKing::OnFilmEnd>(this));
    const bool isForChips = goRePlay->IsSelfActive();
    // Having exactly the price is enough. If it is short, the shop for the missing currency opens
    // and no request is sent.
    if (isForChips ? account.Chip >= Config().JackpotKingEntryFee() : account.Cash >= Config().JackpotKingCash())
        return Join(isForChips ? CostType::Chip : CostType::Cash);
    isForChips ? ShopUI::OpenChipShop() : ShopUI::OpenCashShop();
    AudioManager::Instance()->PlayAudioClip(cannotJoinAudioClip, AudioType::Effect);
}

/// Asked before a film, too, which would be watched for nothing.
bool PanelJackpotKing::MayPlay() const {
    if (!DownloadAssetManager::Instance()->IsAsset("Stage_JackpotKing"))
        return PopupUI::OpenNotice(LocalMgr::Get("PanelJackpotKing_StageDownload_Title"),
                                   LocalMgr::Get("PanelJackpotKing_StageDownload_Msg")),
               false;
    if (!Season().IsSeasonOn()) return PopupUI::OpenNoJackpot(), false;
    return true;
}

void PanelJackpotKing::OnFilmEnd(FilmEnd end) {
    // Any other end of the film starts no game and costs nothing here.
    if (end == FilmEnd::Watched) Join(CostType::ViewAD);
}

void PanelJackpotKing::Join(CostType type) { Season().JoinJackpotKingGameReq(type); }

void PanelJackpotKing::OnInfo() { PopupUI::OpenJackpoKingInfo(); }
void PanelJackpotKing::OnLastWeekResult() { PopupUI::OpenJackpotKingLastWeekResult(); }

}  // namespace bowling
