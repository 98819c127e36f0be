/*
 * Keeps the week's challenges, the player's results and the friends' positions for the screens to
 * read. Server lists are turned into maps by challenge ID, with cleared challenges moved on to the
 * node where somebody now stands. An announced update stays set until the next SetInfo, which
 * wipes the player's progress and tells the listeners it is over.
 */
#include "modes/challenge/WeeklyChallengeInfo.h"

#include "core/ShardConfigInfo.h"

namespace bowling {

COMPONENT(WeeklyChallengeInfo, Component)

template <class Map>
static auto* Find(const Map& map, int challenge) {
    const auto found = map.find(challenge);
    return found == map.end() ? nullptr : &found->second;
}

/// Where somebody stands who has cleared that challenge. Behind the last one there is nothing.
static int NodeAfter(int challenge) { return std::min(challenge + 1, ShardConfigInfo::Instance()->ChallengeTotalCount()); }

// ---- what the server tells -----------------------------------------------------------------------------------------

void WeeklyChallengeInfo::SetUpdateServer(bool IsUpdate) {
    m_bIsUpdateServer = IsUpdate;
    m_NotifyUpdateServer(IsUpdate);
}

void WeeklyChallengeInfo::SetInfo(std::vector<CNetWeeklyChallenge> list, int64_t nNextUpdateRemainTime) {
    m_fNextUpdateRemainTime   = Countdown(static_cast<double>(nNextUpdateRemainTime));
    m_listWeeklyChallengeInfo = std::move(list);
    // Without an announced update this is a refresh of the same week, and progress is kept. The
    // new list is already stored here, so listeners told of the end read the new week.
    if (!m_bIsUpdateServer) return;
    ClearProgress();
    SetUpdateServer(false);
}

void WeeklyChallengeInfo::SetState(const std::vector<CNetWeeklyChallengeState>& list) {
    if (list.empty()) return ClearProgress();
    // Clearing challenge 4 of 10 makes 5 the current one; clearing 10 leaves it at 10. This relies
    // on the list being in ascending order.
    m_nCurChallengeID = NodeAfter(list.back().i32ChallengeID);
    for (const auto& state : list) m_DicWeeklyChallengeState[state.i32ChallengeID] = state;
}

void WeeklyChallengeInfo::SetFriendState(const Friends& list) {
    m_DicWeeklyChallengeFriendState.clear();
    for (CNetWeeklyChallengeFriendState standing : list) {
        // An ID of 0 or less is no cleared challenge, so that friend is put on no node.
        if (standing.i32ChallengeID <= 0) continue;
        standing.i32ChallengeID = NodeAfter(standing.i32ChallengeID);
        m_DicWeeklyChallengeFriendState[standing.i32ChallengeID].push_back(std::move(standing));
    }
    FriendsMoved();
}

void WeeklyChallengeInfo::SetRewardState(int nChallengeID, bool bIsRecvReward) {
    const auto found = m_DicWeeklyChallengeState.find(nChallengeID);
    if (found != m_DicWeeklyChallengeState.end()) found->second.bIsRecvReward = bIsRecvReward;
}

// ---- what the screens ask ------------------------------------------------------------------------------------------

const CNetWeeklyChallengeState* WeeklyChallengeInfo::GetState(int nChallengeID) const {
    return Find(m_DicWeeklyChallengeState, nChallengeID);
}
const WeeklyChallengeInfo::Friends* WeeklyChallengeInfo::GetFriendState(int nChallengeID) const {
    return Find(m_DicWeeklyChallengeFriendState, nChallengeID);
}

bool WeeklyChallengeInfo::CheckClearLastStage() const {
    // Guards back(), which must not be called on an empty list.
    if (m_listWeeklyChallengeInfo.empty()) return false;
    const auto* last = GetState(m_listWeeklyChallengeInfo.back().i32ChallengeID);
    return last && last->bIsClear;
}

}  // namespace bowling
