// What client and game server tell each other about rankings.
#pragma once

#include "protocol/Records.h"

namespace bowling {

using namespace engine;

namespace OrventoGS2C {
class Stub;
}

class RankingTopic {
public:
    void RequestRankingList(RankingType rankingType, int startIndex, int endIndex);
    void RequestRankingReward();

protected:
    void Listen(OrventoGS2C::Stub& server);
};

}  // namespace bowling
