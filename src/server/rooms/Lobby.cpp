/*
 * Puts an empty handler behind NotifyNorvaGroup, so its content changes nothing.
 */
#include "server/rooms/Lobby.h"

#include "protocol/AllRecords.h"

namespace bowling {

Lobby::Lobby(House& house) : Room(house) { Serve(stub.NotifyNorvaGroup, this, &Lobby::OnTrialGroups); }

}  // namespace bowling
