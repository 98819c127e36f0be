/*
 * Pages through the best scores of a world, country or friends ranking and shows the player's own
 * place, his reward and the time left. Play binds the list and picks the world tab; SelectTap
 * resets the page state and ends in Turn, which replaces the running UpdateRank routine.
 * UpdateRank requests one page, waits for the answer, lets ShowPage build the rows, and then
 * sleeps until the season number changes. The page number and m_isListContainsMe belong together
 * and are reset together.
 */
#include "rewards/rankings/PanelPopupLeagueRankSingle.h"

#include "data/AccountManager.h"
#include "data/rankings/RankManager.h"
#include "engine/text/Localisation.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "modes/challenge/PanelSingleRankFriendProfile.h"
#include "rewards/rankings/PanelPopupTotalRankingSlot.h"
#include "rewards/rankings/RankingList.h"
#include "ui/Doors.h"
#include "ui/TimeLeft.h"
#include "ui/UIUtility.h"

namespace bowling {

COMPONENT(PanelPopupLeagueRankSingle, Component)

constexpr auto BestScore = static_cast<RankManager::ScoreType>(ESCORE_TYPE::BestScore);
// 100 / 20 = 5, so the fifth page offers no way forward even when it is full.
constexpr int LastPage = PanelPopupLeagueRankSingle::RankingRequestMaxCount / PanelPopupLeagueRankSingle::RankingSlotCountPerPage;

void PanelPopupLeagueRankSingle::Play() {
    list->onPress     = Bind<&PanelPopupLeagueRankSingle::OnPress>(this);
    list->onTurn      = Bind<&PanelPopupLeagueRankSingle::Turn>(this);
    // Copied by value here, so the owner has to set onChallenge before it calls Play.
    list->onChallenge = onChallenge;
    m_tap             = TapType::None;
    SelectTap(TapType::Global);
    Run(CountDown());
}

void PanelPopupLeagueRankSingle::SelectTap(TapType tap) {
    // The exchange stores the new tab and compares the old one: a second press on the same tab
    // keeps the page and sends no request. Play sets None first to get past this.
    if (std::exchange(m_tap, tap) == tap) return;
    m_pageNumber       = 1;
    m_isListContainsMe = false;
    checkboxGlobal->SetOn(tap == TapType::Global);
    checkboxLocal->SetOn(tap == TapType::Local);
    checkboxFriends->SetOn(tap == TapType::Friends);
    m_rankType = tap == TapType::Local     ? RankingType::Country
                 : tap == TapType::Friends ? RankingType::Friend
                                           : RankingType::Global;
    Turn(0);
}

// A step of 0 loads the current page again, as a new tab needs. The old routine is stopped first;
// otherwise it would go on waiting beside the new one, and both would fill the same list.
void PanelPopupLeagueRankSingle::Turn(int by) {
    m_pageNumber += by;
    Stop(m_update);
    m_update = Run(UpdateRank());
}

/// From the first page when the week ends before the player's eyes.
Routine PanelPopupLeagueRankSingle::UpdateRank() {
    RankManager& ranks = *RankManager::Instance();
    for (;;) {
        // Page 2 gives last = 40 and a request for places 21 to 40, both included. The season is
        // read before the request, so a change during the wait for the answer is still noticed by
        // the second wait below.
        const int season = ranks.SeasonNumber(m_rankType), last = m_pageNumber * RankingSlotCountPerPage;
        list->Wait();
        UpdateReward();
        ranks.RequestRankingList(m_rankType, last - RankingSlotCountPerPage + 1, last);
        co_await Until([&ranks, this] { return ranks.IsRankingListUpdateComplete(m_rankType, BestScore); });
        ShowPage();
        co_await Until([&ranks, this, season] { return ranks.SeasonNumber(m_rankType) != season; });
        m_pageNumber       = 1;
        m_isListContainsMe = false;
    }
}

void PanelPopupLeagueRankSingle::ShowPage() {
    const RankManager& ranks = *RankManager::Instance();
    const int          me    = AccountManager::Instance()->PID;
    const auto*        known = ranks.GetRankingList(m_rankType, BestScore);
    const auto         all   = known ? std::span(*known) : std::span<const CRankingUserData>();
    const auto         mine  = std::ranges::find(all, me, &CRankingUserData::UserPID);
    const auto         own   = ranks.MyInfo(m_rankType, BestScore);
    const bool         isIn  = own && own->State == RankingState::Started;
    // The place in the received list comes first, then the one from MyInfo if its state is
    // Started; 0 stands for no place, and the slot shows it as a dash.
    ShowMine(mine != all.end() ? mine->Ranking : isIn ? own->Ranking : 0);

    // Clamped so that subspan stays within the list. With 30 known rows page 2 starts at 20 and
    // gets 10 rows, while page 3 starts at 30 and is empty.
    const size_t                  first = std::min(all.size(), static_cast<size_t>((m_pageNumber - 1) * RankingSlotCountPerPage));
    const auto                    page  = all.subspan(first, std::min<size_t>(all.size() - first, RankingSlotCountPerPage));
    std::vector<CRankingUserData> rows(page.begin(), page.end());
    // Or-ed, not assigned: once he was seen on an earlier page, turning on must not add him again
    // at the end.
    m_isListContainsMe |= std::ranges::find(rows, me, &CRankingUserData::UserPID) != rows.end();
    // A full page is taken as the sign that more may follow, so exactly 20 rows in all still lead
    // to an empty second page.
    const bool hasNext = m_pageNumber < LastPage && rows.size() == RankingSlotCountPerPage;
    // Where the list ends without having shown him, his own row is added below it, with his real
    // place; that page can then hold 21 rows.
    if (!hasNext && !m_isListContainsMe && isIn) rows.push_back(MyRow(own->TotalWin, own->Score, own->Ranking));
    list->Show(std::move(rows), m_rankType, m_pageNumber > 1, hasNext);
}

// The score comes from the Single ranking whichever tab is open; only the place belongs to the
// chosen one.
void PanelPopupLeagueRankSingle::ShowMine(int ranking) {
    const auto own = RankManager::Instance()->MyInfo(RankingType::Single, BestScore);
    m_RankMySlot->Play(MyRow(0, own ? own->Score : 0, ranking), m_rankType);
}

/// Only places in the world earn something.
void PanelPopupLeagueRankSingle::UpdateReward() {
    const RankManager&       ranks = *RankManager::Instance();
    const auto               own   = ranks.MyInfo(RankingType::Single, BestScore);
    const auto*              rows  = ranks.GetRankReward(RankingType::Single, 0);
    // Points into RankManager's own rows and is used only within this call. Without a place (0) no
    // row is tested, and if ranges overlap the last match wins.
    const RankingRewardInfo* found = nullptr;
    for (const RankingRewardInfo& row : rows ? std::span(*rows) : std::span<const RankingRewardInfo>())
        if (own && own->Ranking && UIUtility::IsConditionValueOk(own->Ranking, row.conditionValueMin, row.conditionValueMax))
            found = &row;
    const bool isWorld = m_rankType == RankingType::Global;
    goReward->SetActive(isWorld && found);
    labelNoReward->SetActive(isWorld && !found);
    // Without a matching row there is nothing to read below; goReward is already hidden by then.
    if (!found) return;
    spriteReward->SetSprite(found->rewardType == RewardType::Ticket ? "AchievementTicket"
                            : found->rewardType == RewardType::Cash ? "CashBig"
                            : found->rewardType == RewardType::Item ? "IconSizeUp"
                                                                    : "Chip");
    labelReward->SetText(Localisation::Get("Number", found->rewardValue));
}

Routine PanelPopupLeagueRankSingle::CountDown() {
    // The wait stands in the loop's step, so the first text appears at once and later ones every
    // five seconds.
    for (;; co_await Seconds(5)) {
        const TimeSpan left = RankManager::Instance()->CurrentSeasonTimeLeft(RankingType::Single);
        labelSeasonEndRemainTime->SetText(Localisation::Get("TimeLeft_Ends", TimeLeft::Words(left)));
    }
}

void PanelPopupLeagueRankSingle::OnPress(const CRankingUserData& info) {
    doors::Show(Prefabs().panelRankFriendProfile(), &PanelSingleRankFriendProfile::SetData, info);
}

}  // namespace bowling
