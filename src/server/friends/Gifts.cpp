#include "server/friends/Gifts.h"

namespace bowling {

void Gifts::Give(int pid, const CReward& reward, const std::string&) {
    if (Player* player = players.Find(pid)) player->Pay(reward);
}

}  // namespace bowling
