#include "server/rooms/Lobby.h"

#include "protocol/AllRecords.h"

namespace bowling {

Lobby::Lobby(House& house) : Room(house) {
    Serve(stub.RequestFriendsInfo, this, &Lobby::OnFriends);
    Serve(stub.GiftBoxInfoReq, this, &Lobby::OnGifts);
    Serve(stub.NotifyNorvaGroup, this, &Lobby::OnTrialGroups);
}

void Lobby::OnFriends(Player& player, const std::vector<std::string>&) { player.Tell(&GS2C::SendFriendsInfo, {}, {}); }
void Lobby::OnGifts(Player& player) { player.Tell(&GS2C::NotifyGiftBoxAck, true, {}, {}, {}); }

}  // namespace bowling
