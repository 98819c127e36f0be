#pragma once

#include "server/rooms/Room.h"

namespace bowling {

/// Hears what no other room is there for yet. It opens first: a room that serves one of these requests itself takes it over.
class Lobby final : public Room {
public:
    explicit Lobby(House& house);

private:
    void OnTrialGroups(Player&, const Dictionary<int32_t, ENORVA_GROUP_TYPE>&) {}
};

}  // namespace bowling
