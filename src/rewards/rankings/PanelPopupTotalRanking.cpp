/*
 * Runs one weekly ranking on screen: the list, the player's own slot, the reward slots and the
 * time left. Play stores the type and starts two routines. UpdateRank shows a waiting state,
 * requests the list, shows the result and begins again when the season or, for friends, their
 * number changes; CountDown refreshes the time. Most helpers read m_rankType rather than taking it
 * as an argument, so it has to be set before them. The reward slots must exist before a place can
 * be marked in them.
 */
#include "rewards/rankings/PanelPopupTotalRanking.h"

#include "data/AccountManager.h"
#include "data/rankings/RankManager.h"
#include "engine/text/Localisation.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "modes/challenge/PanelPopupChallengeRankingRewardSlot.h"
#include "modes/challenge/PanelSingleRankFriendProfile.h"
#include "rewards/rankings/PanelPopupRankFriendProfile.h"
#include "rewards/rankings/PanelPopupTotalRankingSlot.h"
#include "rewards/rankings/RankingList.h"
#include "rewards/rankings/RankingMark.h"
#include "services/GameZephyn.h"
#include "social/friends/FriendManager.h"
#include "social/friends/InviteFriendManager.h"
#include "social/network/FacebookManager.h"
#include "ui/Doors.h"
#include "ui/TimeLeft.h"

#include <set>

namespace bowling {

COMPONENT(PanelPopupTotalRanking, Component)

constexpr auto AnyScore = static_cast<RankManager::ScoreType>(ESCORE_TYPE::ClearStage);  // only the week's map has several

// The type is stored before the routines start, because both read it. The former UpdateRank is
// stopped, while a former CountDown finds out by itself that the type has changed.
void PanelPopupTotalRanking::Play(RankingType type) {
    m_rankType = type;
    Stop(m_update);
    m_update = Run(UpdateRank());
    Run(CountDown());
}

/// Anew when the week ends before the player's eyes, or when he connects here and his friends come.
Routine PanelPopupTotalRanking::UpdateRank() {
    RankManager& ranks = *RankManager::Instance();
    for (;;) {
        // Read before the request, so that a week ending while the answer is awaited still leads
        // to another round.
        const int season = ranks.SeasonNumber(m_rankType);
        ShowWaiting();
        ranks.RequestRankingList(m_rankType, 1, RankManager::MaxNewSlotPageCount);
        co_await Until([&ranks, this] { return ranks.IsRankingListUpdateComplete(m_rankType, AnyScore); });
        ShowRanks();
        // The number of friends is captured once, after the list was shown, and compared with the
        // current one on each check. It matters only in the friends ranking.
        co_await Until([&ranks, this, season, friends = FriendManager::Instance()->FriendInfos().size()] {
            return ranks.SeasonNumber(m_rankType) != season ||
                   (m_rankType == RankingType::Friend && FriendManager::Instance()->FriendInfos().size() != friends);
        });
    }
}

void PanelPopupTotalRanking::ShowWaiting() {
    btnInvite->SetActive(m_rankType == RankingType::Friend);
    labelNobody->SetActive(false);
    // Bound again on each round, before the rows are shown, so the list uses the callback the
    // owner has set by then.
    list->onChallenge = onChallenge;
    list->onPress     = Bind<&PanelPopupTotalRanking::OnPress>(this);
    list->Wait();
    // Name and picture appear at once; place and score follow when the answer is there.
    m_RankMySlot->Play(MyRow(), m_rankType);
    SetMark();
    SetRewardSlots();
}

void PanelPopupTotalRanking::ShowRanks() {
    const RankManager& ranks = *RankManager::Instance();
    SetRewardSlots();  // he may be in another league than he thought
    if (const auto mine = ranks.MyInfo(m_rankType, AnyScore)) SetMyRank(mine->TotalWin, mine->Score, mine->Ranking);
    SetMark();
    std::vector<CRankingUserData> rows;
    // Starts with the player's own id, so he can't be added as one of his friends.
    std::set<int>                 listed = {AccountManager::Instance()->PID};
    if (const auto* known = ranks.GetRankingList(m_rankType, AnyScore)) rows = *known;
    for (const CRankingUserData& row : rows) {
        listed.insert(row.UserPID);
        // His row in the list comes later than MyInfo and so overrides what was set from it above.
        if (row.UserPID == AccountManager::Instance()->PID) SetMyRank(row.TotalWin, row.Score, row.Ranking);
    }
    // Friends without a place are appended after the ranked ones. insert().second is true only for
    // an id not yet listed: if 7 is already in the ranking, friend 7 is passed over, while 8 is
    // added once even if he appears twice.
    if (m_rankType == RankingType::Friend)
        for (const FriendInfo& info : FriendManager::Instance()->FriendInfos())
            if (info.isAccept && !info.isBlocked && listed.insert(info.pid).second) rows.push_back(RowOf(info));
    // Has to be decided before the next line, which moves the rows away.
    labelNobody->SetActive(m_rankType == RankingType::Friend && rows.empty());
    list->Show(std::move(rows), m_rankType);
}

// ---- the player's own place ----------------------------------------------------------------------------------------

void PanelPopupTotalRanking::SetMyRank(int totalWin, int64_t score, int ranking) {
    // MarkReward works on the slots that SetRewardSlots made, so that must have run for the same
    // ranking and league.
    m_RankMySlot->Play(MyRow(totalWin, score, ranking), m_rankType);
    MarkReward(ranking);
    GameZephyn::Instance()->EventRanking(ranking, NameOf(m_rankType));
}

// Gives 0 for every ranking other than League, and also while the player's league is unknown. The
// marks and the rewards are both looked up with this id.
int PanelPopupTotalRanking::League() const {
    const auto mine = RankManager::Instance()->MyInfo(RankingType::League, AnyScore);
    return m_rankType == RankingType::League && mine ? mine->i32MainLeagueID : 0;
}

void PanelPopupTotalRanking::SetMark() {
    // If no mark could be shown, the label tells instead how long the season still runs.
    if (ShowRankingMark(m_rankType, League(), labelMark, spriteMark, texMark)) return;
    labelMark->SetText(Localisation::Get("PanelPopupTotalRanking_NoLeagueMsg", SeasonLeft()));
}

// ---- what places earn ----------------------------------------------------------------------------------------------

static std::vector<RankingRewardInfo> RewardsOf(RankingType type, int league) {
    // Works on a copy, since erase_if would otherwise remove rows from RankManager's own table.
    const auto* known = RankManager::Instance()->GetRankReward(type, league);
    auto        rows  = known ? *known : std::vector<RankingRewardInfo>();
    std::erase_if(rows, [](const RankingRewardInfo& row) { return row.conditionValueMin < 1; });  // for taking part
    return rows;
}

void PanelPopupTotalRanking::SetRewardSlots() {
    for (const Ref<Object>& slot : m_listRewardSlot) slot->Destroy();
    m_listRewardSlot.clear();
    // Only the template is hidden; its copies go under rewards and are activated one by one.
    ObjOrgRewardSlot->Owner()->SetActive(false);
    for (const RankingRewardInfo& row : RewardsOf(m_rankType, League())) {
        Object* const slot = m_listRewardSlot.emplace_back(ObjOrgRewardSlot->Owner()->Copy(rewards));
        slot->SetActive(true);
        slot->Get<PanelPopupChallengeRankingRewardSlot>()->Play(row);
    }
    // Without any reward rows the whole block disappears instead of leaving an empty frame.
    rewards->SetActive(!m_listRewardSlot.empty());
}

// Row i belongs to slot i only because RewardsOf filters here just as it did for SetRewardSlots.
// The smaller size bounds the loop in case the table has changed since the slots were made.
void PanelPopupTotalRanking::MarkReward(int ranking) {
    const auto rows = RewardsOf(m_rankType, League());
    for (size_t i = 0; i < std::min(rows.size(), m_listRewardSlot.size()); ++i) {
        // Both ends count: place 10 lies within 4 to 10. Place 0 marks nothing, as RewardsOf keeps
        // only rows that start at 1 or higher.
        const bool isMine                         = rows[i].conditionValueMin <= ranking && ranking <= rows[i].conditionValueMax;
        m_listRewardSlot[i]->Get<Widget>()->shape = isMine ? "placeMine" : "well";
    }
}

// ---- the end of the week -------------------------------------------------------------------------------------------

std::string PanelPopupTotalRanking::SeasonLeft() const {
    return TimeLeft::Words(RankManager::Instance()->CurrentSeasonTimeLeft(m_rankType));
}

Routine PanelPopupTotalRanking::CountDown() {
    // The type is kept from the start, and the loop ends when Play has moved to another one by the
    // end of a pause. The text is shown first and then every five seconds.
    for (const RankingType type = m_rankType; type == m_rankType; co_await Seconds(5)) ShowTime();
}

void PanelPopupTotalRanking::ShowTime() { labelSeasonEndRemainTime->SetText(Localisation::Get("TimeLeft_Ends", SeasonLeft())); }

// ---- buttons -------------------------------------------------------------------------------------------------------

void PanelPopupTotalRanking::OnInfo() {
    // Leagues have a popup of their own with levels and rewards; the other rankings share one text
    // popup that is given the type.
    m_rankType == RankingType::League ? PopupUI::OpenLeagueRankingInfo() : PopupUI::OpenRankingInfo(m_rankType);
}
void PanelPopupTotalRanking::OnLastSeason() { PopupUI::OpenLastTotalRanking(m_rankType); }
/// World, country and friends are ranked by the week's map; of cups there is no more to tell.
void PanelPopupTotalRanking::OnPress(const CRankingUserData& who) {
    // Friends who were appended without a place do nothing when pressed.
    if (who.Ranking < 1 || m_rankType == RankingType::Tournament) return;
    m_rankType == RankingType::League
        ? doors::Show(Prefabs().panelPopupRankFriendProfile(), &PanelPopupRankFriendProfile::SetData, who)
        : doors::Show(Prefabs().panelRankFriendProfile(), &PanelSingleRankFriendProfile::SetData, who);
}
void PanelPopupTotalRanking::OnInvite() {
    // Inviting needs a Facebook login. Without one the button starts the login instead, and the
    // friends it brings make UpdateRank load the list anew.
    if (AccountManager::Instance()->IsFacebookLogin()) return InviteFriendManager::OpenInviteFriend();
    FacebookManager::Instance()->Login({}, true);
}

}  // namespace bowling
