#include "net/game/RankingTopic.h"

#include "net/game/Sending.h"

namespace bowling {

void RankingTopic::RequestRankingList(RankingType rankingType, int startIndex, int endIndex) {
    Send(&C2GS::RequestRankingList, rankingType, startIndex, endIndex);
}
void RankingTopic::RequestRankingReward() { Send(&C2GS::RequestRankingReward); }

void RankingTopic::Listen(OrventoGS2C::Stub&) {}

}  // namespace bowling
