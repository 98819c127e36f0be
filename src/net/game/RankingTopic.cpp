/*
 * Sends the requests for ranking lists and rewards, and passes what the server answers to the
 * RankManager without keeping any of it.
 */
#include "net/game/RankingTopic.h"

#include "data/rankings/RankManager.h"
#include "net/game/Sending.h"

namespace bowling {

void RankingTopic::RequestRankingList(RankingType rankingType, int startIndex, int endIndex) {
    Send(&C2GS::RequestRankingList, rankingType, startIndex, endIndex);
}
void RankingTopic::RequestRankingReward() { Send(&C2GS::RequestRankingReward); }

// ---- what the server says ------------------------------------------------------------------------------------------

void RankingTopic::Listen(OrventoGS2C::Stub& server) {
    // Fetched once and held by the handlers below, so the manager must outlive them.
    RankManager* const ranks = RankManager::Instance();
    server.NotifyRankingSeasonInfoAck.Bind(ranks, &RankManager::SetSeasonInfo);
    server.NotifyPlayerRankingInfoAck.Bind(ranks, &RankManager::SetMyInfo);
    // The message has the type before the result and SetRankingList wants them the other way
    // round.
    server.NotifyRankingList.Bind([=](RankingType type, RankingListResultType result, const std::vector<CRankingUserData>& list,
                                      uint8_t scoreType) { ranks->SetRankingList(result, type, list, scoreType); });
    server.NotifyPlayerRankingHistoryAck.Bind([=](const CRankingUserHistory& mine, const std::vector<CRankingUserHistory>& best) {
        ranks->OnHistory();
        ranks->SetMyHistoryInfo(mine);
        // The list's type is read from its first entry, which an empty list does not have.
        if (!best.empty()) ranks->SetLastRankingList(best.front().Type, best);
    });
}

}  // namespace bowling
