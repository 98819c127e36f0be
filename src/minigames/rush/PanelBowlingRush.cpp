/*
 * Shows the entry screen of the rush, with the week's ranking, its prizes and the way into a run.
 * While it is open, one routine renews the chances and the time left every second, and another
 * rebuilds the ranking whenever the season changes. A run is paid with chips, a video or cash, in
 * that order; each way leads through Join, and the server's answer takes the price off the local
 * figures before the phase changes. The chances are static members of the arcade panel, so both
 * screens share them.
 */
#include "minigames/rush/PanelBowlingRush.h"

#include "core/DownloadAssetManager.h"
#include "core/GameManager.h"
#include "core/PhaseManager.h"
#include "core/ShardConfigInfo.h"
#include "core/UILocalizationManager.h"
#include "core/define/Shop.h"
#include "data/AccountManager.h"
#include "data/rankings/RankManager.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Sprite.h"
#include "minigames/menu/PanelMiniGamesMenu.h"
#include "minigames/rush/PanelBowlingRushContent.h"
#include "minigames/rush/PanelBowlingRushInfo.h"
#include "minigames/rush/PanelBowlingRushLastWeekResult.h"
#include "net/game/OVNetwork.h"
#include "protocol/ErrorCodes.h"
#include "services/GameZephyn.h"
#include "services/RewardFilm.h"
#include "shop/frame/ShopUI.h"
#include "shop/offers/HotDealManager.h"
#include "ui/PanelBtnBack.h"
#include "ui/PopupUI.h"
#include "ui/PrefabManager.h"
#include "ui/TimeLeft.h"
#include "ui/UIPopupPanelManager.h"

namespace bowling {

COMPONENT(PanelBowlingRush, UIPopupPanel)
COMPONENT(RushPrize, Component)

using Hub  = PanelMiniGamesMenu;
using Cost = EMINI_GAME_COST_TYPE;

static const ShardConfigInfo& Config() { return *ShardConfigInfo::Instance(); }

void PanelBowlingRush::OnIn(bool) {
    m_strPlayCashNum->SetText(std::to_string(Config().BowlingRush_ntryfee_amount()));
    m_strPlayChipNum->SetText(LocalMgr::Get("Number", Config().BwolingRush_entryfee_amount()));
    SetWeekRankReward();
    // Filled in at once, as the clock waits a second before its first turn.
    SetStateInfo();
    // Opening again without a close in between must not leave two clocks or two ranking routines
    // at work.
    Stop(m_clock), Stop(m_ranking);
    m_clock   = Run(KeepUpToDate());
    m_ranking = Run(UpdateRank());
    Prefabs().panelBtnBack()->AddBackBtnClickDelegate(Bind<&PanelBowlingRush::BackBtnClick>(this));

    PhaseManager::Instance()->StopOutGameLastBGM();
    AudioManager::Instance()->PlayOutgameBGMClip(m_BgmAudioClip, true);
    // The flag is set when a run was joined for a video and is used up by this opening, whether or
    // not the deal is shown. With runs for chips left there is no deal.
    if (std::exchange(m_bEndAdsPlay, false) && Hub::BowlingRushRemainPlayCnt == 0)
        HotDealManager::Instance()->Play(CommonDefine::HotDealShowLocation::BowlingRushEnd);
}

void PanelBowlingRush::OnOut() {
    Stop(m_clock), Stop(m_ranking);
    // Must name the same method as in OnIn, so that the back button no longer reaches this panel.
    Prefabs().panelBtnBack()->DeleteBackBtnClickDelegate(Bind<&PanelBowlingRush::BackBtnClick>(this));
}

void PanelBowlingRush::BackBtnClick() {
    PhaseManager::Instance()->PlayOutGameLastBGM();
    UIPopupPanelManager::CloseShown();
}

// ---- chances and time ----------------------------------------------------------------------------------------------

Routine PanelBowlingRush::KeepUpToDate() {
    for (;;) {
        co_await Seconds(1);
        // Renewed before it is shown, so new chances appear in the same second.
        UpdateRestorePlayTime();
        SetStateInfo();
    }
}

// Works on server time, so the device's clock has no say. The counts are replaced, not added to,
// and the next renewal counts from now: with a period of 60 minutes, a deadline of 10:00 noticed
// at 12:30 gives one refill and a new deadline of 13:30.
void PanelBowlingRush::UpdateRestorePlayTime() {
    const DateTime now = OVNetwork::Instance()->ServerTime();
    if (Hub::BowlingRushRefreshPlayTime - now > TimeSpan()) return;
    Hub::BowlingRushRemainPlayCnt   = Config().BowlingRush_freechance_amount();
    Hub::BowlingRushRemainViewADCnt = Config().BowlingRush_adentry_amount();
    Hub::BowlingRushRefreshPlayTime = now + TimeSpan::FromMinutes(Config().BowlingRush_freechance_period());
}

void PanelBowlingRush::SetStateInfo() {
    const TimeSpan left = RankManager::Instance()->CurrentSeasonTimeLeft(RankingType::BowlingRush);
    m_strWeekResetTime->SetText(LocalMgr::Get("TimeLeft_Left", TimeLeft::Words(left)));

    // Picks which play button is shown: 0 for chips, 1 for a video, 2 for cash. With no runs for
    // chips and 2 videos left it is 1, the same order that OnPlay follows.
    const size_t face = Hub::BowlingRushRemainPlayCnt > 0 ? 0 : Hub::BowlingRushRemainViewADCnt > 0 ? 1 : 2;
    for (size_t i = 0; i < m_obPlay.size(); ++i) m_obPlay[i]->SetActive(i == face);
}

void PanelBowlingRush::SetWeekRankReward() {
    const auto icon = [](RewardType type) {
        return type == RewardType::Chip     ? "chip"
               : type == RewardType::Cash   ? "cash"
               : type == RewardType::Ticket ? "ticket"
                                            : "gem";
    };
    const auto* rewards = RankManager::Instance()->GetRankReward(RankingType::BowlingRush, 0);
    // Stops at the shorter of the two lists, and does nothing if there are no rewards; slots
    // beyond that stay as they were.
    for (size_t i = 0; rewards && i < std::min(rewards->size(), m_weekRankReward.size()); ++i) {
        const RankingRewardInfo& reward = (*rewards)[i];
        const RushPrize&         slot   = *m_weekRankReward[i].Get();
        const std::string first = std::to_string(reward.conditionValueMin), last = std::to_string(reward.conditionValueMax);
        // A range of one rank shows a single number: 1 to 1 becomes "1", 4 to 10 becomes "4-10".
        slot.m_strRank->SetText(first == last ? first : first + "-" + last);
        slot.m_icon->SetSprite(icon(reward.rewardType));
        slot.m_strRewardNum->SetText(LocalMgr::Get("Number", reward.rewardValue));
    }
}

// ---- the week's best -----------------------------------------------------------------------------------------------

static int Season() { return RankManager::Instance()->SeasonNumber(RankingType::BowlingRush); }

/// Anew when the week ends before the player's eyes.
Routine PanelBowlingRush::UpdateRank() {
    RankManager& ranks = *RankManager::Instance();
    for (;;) {
        m_ObjLoading->SetActive(true);
        // This row is the pattern that the others are copied from, so it stays hidden itself.
        m_obContent->SetActive(false);
        m_myInfo->SetActive(false);
        for (const auto& row : m_arrContents) row->Destroy();
        m_arrContents.clear();
        ranks.RequestRankingList(RankingType::BowlingRush, 1, 50);
        co_await NextFrame();
        // There is no time limit here: without an answer the loading sign stays until OnOut stops
        // the routine.
        co_await Until([&ranks] { return ranks.IsRankingListUpdateComplete(RankingType::BowlingRush, 0); });
        SetRankingSlotContent();
        m_ObjLoading->SetActive(false);
        co_await NextFrame();  // by then the rows have their places
        list->ResetPosition();
        // SetRankingSlotContent has just stored the present season in s_season, so this waits
        // until the number changes and the list is built anew.
        co_await Until([] { return Season() != s_season; });
    }
}

void PanelBowlingRush::SetRankingSlotContent() {
    const RankManager& ranks = *RankManager::Instance();
    // A best score belongs to its season, so it falls to 0 when the number changes, before the
    // server's score is merged in.
    if (const int season = Season(); std::exchange(s_season, season) != season) ObtainRushGameScore = 0;
    const auto mine = ranks.MyInfo(RankingType::BowlingRush, 0);
    if (mine) ObtainRushGameScore = std::max(ObtainRushGameScore, static_cast<int>(mine->Score));

    const auto* rows = ranks.GetRankingList(RankingType::BowlingRush, 0);
    // Without a list the player's own row stays hidden too, as UpdateRank left it.
    if (!rows) return;
    // Shown first with the rank from the player's own entry, or 0 without one; being found in the
    // list below replaces that rank.
    ShowMe(mine ? mine->Ranking : 0);
    // Each entry is a copy, so raising the player's score below does not alter the list that
    // RankManager keeps.
    for (CRankingUserData one : *rows) {
        const bool isMe = one.UserPID == AccountManager::Instance()->PID;
        if (isMe) {
            // The higher score wins: with 1200 known here and 900 in the list, both rows show
            // 1200, while the rank stays the one from the list.
            one.Score = ObtainRushGameScore = std::max(ObtainRushGameScore, static_cast<int>(one.Score));
            ShowMe(one.Ranking);
            GameZephyn::Instance()->EventRanking(one.Ranking, "BowlingRush");
        }
        Object* row = m_arrContents.emplace_back(m_obContent->Owner()->Copy(m_grid));
        row->SetActive(true);
        row->Get<PanelBowlingRushContent>()->initialize(one, isMe);
    }
}

// Takes the score from ObtainRushGameScore, so that has to be brought up to date before the call.
void PanelBowlingRush::ShowMe(int rank) {
    const AccountManager& account = *AccountManager::Instance();
    m_myInfo->SetActive(true);
    m_myInfo->initialize({.UserPID     = account.PID,
                          .UserUID     = {account.GameID()},
                          .CountryCode = account.CountryCode,
                          .Nick        = account.Name,
                          .Ranking     = rank,
                          .Score       = ObtainRushGameScore,
                          .Level       = static_cast<int16_t>(account.Level)},
                         true);
}

// ---- a run ---------------------------------------------------------------------------------------------------------

void PanelBowlingRush::OnInfo() { UIPopupPanelManager::PlayPopup(Prefabs().panelBowlingRushInfo()); }
void PanelBowlingRush::OnLastWeek() { UIPopupPanelManager::PlayPopup(Prefabs().panelBowlingRushLastWeekResult()); }

void PanelBowlingRush::OnPlay() {
    // A run cannot be laid out without the hurdle assets, so this is checked before anything is
    // paid.
    if (!DownloadAssetManager::Instance()->IsAsset(AssetBundleDefine::hurdle_assetid))
        return PopupUI::OpenNotice(LocalMgr::Get("PanelPopupFail_Notice"),
                                   LocalMgr::Get("ERROR_BOWLING_RUSH_NOT_FOUND_HURDLE_SET"));
    if (Hub::BowlingRushRemainPlayCnt > 0) {
        // Too few chips lead to the shop, even if videos are left: those come only after the runs
        // for chips are used up.
        if (AccountManager::Instance()->Chip < Config().BwolingRush_entryfee_amount()) return ShopUI::OpenChipShop();
        return Join(Cost::Chip);
    }
    if (Hub::BowlingRushRemainViewADCnt > 0)
        return RewardFilm::Instance()->Show(Film::BowlingRush, "bowling_rush", Bind<&PanelBowlingRush::OnFilmEnd>(this));
    AskForCash();
}

// A watched video joins even if the panel has closed meanwhile; the answer then deals with that.
// With no video to show, cash is offered instead, but only on an open panel. Any other end does
// nothing.
void PanelBowlingRush::OnFilmEnd(FilmEnd end) {
    if (end == FilmEnd::Watched) Join(Cost::ViewAD);
    if (end == FilmEnd::NoFilm && IsActive()) AskForCash();
}

void PanelBowlingRush::AskForCash() {
    PopupUI::OpenNotice(LocalMgr::Get("PanelPopupFail_Notice"),
                        LocalMgr::Get("BowlingRush_Ready_Enter_Chip_Confirm", Config().BowlingRush_ntryfee_amount()),
                        Bind<&PanelBowlingRush::onClickOKChipNotic>(this), Bind<&PanelBowlingRush::onClickCancelChipNotic>(this));
}

void PanelBowlingRush::onClickOKChipNotic() {
    // Checked on confirming, not on asking, so the balance is the one at that moment.
    if (AccountManager::Instance()->Cash < Config().BowlingRush_ntryfee_amount()) return ShopUI::OpenCashShop();
    Join(Cost::Cash);
}

void PanelBowlingRush::Join(Cost costType) {
    constexpr float LongestWait = 10;
    // Kept until the answer comes, which brings only an error code and does not say how the run
    // was paid.
    m_beginType                 = costType;
    // Holds off input so that a second tap sends no second request; the answer lifts it, or else
    // the time limit.
    UIPopupPanelManager::Instance()->SetInputDefenceBlackBack(true, LongestWait);
    // Set before the request goes out, so the answer finds its handler.
    OVNetwork::Instance()->JoinBowlingRushAck = Bind<&PanelBowlingRush::JoinBowlingRushGameAck>(this);
    OVNetwork::Instance()->JoinBowlingRushGameReq(costType);
}

void PanelBowlingRush::TellRefusal(int errorCode, const Action<>& read) {
    // The name of the error code serves as the key of its text.
    PopupUI::OpenNotice(LocalMgr::Get("PanelPopupFail_Notice"), LocalMgr::Get(std::string(NameOf(COMMON_ERROR_CODE(errorCode)))),
                        read);
}

/// Who has gone elsewhere meanwhile does not want that run any more: asking for one that nothing pays gives it back.
void PanelBowlingRush::JoinBowlingRushGameAck(int i32ErrorCode) {
    using enum COMMON_ERROR_CODE;
    // Comes before all the ways out below, so that input returns after a refusal as well.
    UIPopupPanelManager::Instance()->CloseTouchDefence();
    const auto error = static_cast<COMMON_ERROR_CODE>(i32ErrorCode);
    if (error != ERROR_SUCCESS) {
        m_beginType = Cost::None;
        // These refusals mean that the counts here differ from the server's, so they are fetched
        // again; the player is told in any case.
        if (error == ERROR_BOWLING_RUSH_NOT_ENOUGH_REMAIN_PLAY_CNT || error == ERROR_BOWLING_RUSH_CAN_PLAY_FREE_CHANCE ||
            error == ERROR_BOWLING_RUSH_NOT_ENOUGH_REMAIN_VIEW_AD_CNT)
            AskForChances();
        return TellRefusal(i32ErrorCode);
    }
    // Returns before the switch, so nothing is taken off the local figures for a run that is given
    // back.
    if (!IsActive() || IsLeaving()) return OVNetwork::Instance()->JoinBowlingRushGameReq(Cost::None);
    AccountManager& account = *AccountManager::Instance();
    // The exchange empties the field, so one payment is booked once. A chip run costs a chance and
    // the fee, a video only its chance, and cash leaves both counts alone.
    switch (std::exchange(m_beginType, Cost::None)) {
        case Cost::Chip:
            --Hub::BowlingRushRemainPlayCnt;
            account.Chip = account.Chip - Config().BwolingRush_entryfee_amount();
            break;
        case Cost::ViewAD:
            --Hub::BowlingRushRemainViewADCnt;
            m_bEndAdsPlay = true;
            break;
        case Cost::Cash: account.Cash = account.Cash - Config().BowlingRush_ntryfee_amount(); break;
        default: break;
    }
    // Last, so the new balances and counts are in place before the run begins.
    PhaseManager::Instance()->ChangePhase(CommonDefine::Phase::MinigameRolltheBall);
}

/// Both sides count differently.
void PanelBowlingRush::AskForChances() {
    OVNetwork::Instance()->RequestBowlingRushInfoAck = Bind<&PanelBowlingRush::OnChances>(this);
    OVNetwork::Instance()->RequestBowlingRushGameInfoReq();
}

void PanelBowlingRush::OnChances(bool isKnown, const DateTime& refresh, int16_t runs, int16_t films) {
    // Without a valid answer the old counts stay; otherwise the server's three values replace the
    // local ones and the button changes at once, not at the next tick.
    if (!isKnown) return;
    Hub::BowlingRushRefreshPlayTime = refresh;
    Hub::BowlingRushRemainPlayCnt   = runs;
    Hub::BowlingRushRemainViewADCnt = films;
    SetStateInfo();
}

}  // namespace bowling
