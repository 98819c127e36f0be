#include "server/rooms/Lobby.h"

#include "protocol/AllRecords.h"

namespace bowling {

Lobby::Lobby(House& house) : Room(house) {
    Serve(stub.RequestFriendsInfo, this, &Lobby::OnFriends);
    Serve(stub.CashShopEventInfoReq, this, &Lobby::OnShopEvents);
    Serve(stub.NotifyABTestType, this, &Lobby::OnTrials);
    Serve(stub.NotifyNorvaGroup, this, &Lobby::OnTrialGroups);
}

void Lobby::OnFriends(Player& player, const std::vector<std::string>&) { player.Tell(&GS2C::SendFriendsInfo, {}, {}); }
void Lobby::OnShopEvents(Player& player) { player.Tell(&GS2C::CashShopEventInfoAck, {}); }

}  // namespace bowling
