// For the sources of Lane alone.
#pragma once

#include "core/ShardConfigInfo.h"
#include "server/matches/Lane.h"
#include "simulation/BowlingDefine.h"

#include <set>

namespace bowling {

constexpr double ViewLag = BowlingDefine::networkViewStartRate;  // who watches sees a throw so much later

/// One of the two at a lane.
struct Lane::Seat {
    int                    pid = 0;
    std::unique_ptr<Rival> rival;  // none: a person
    Bowler                 bowler;
    Bowler                 extra;          // one throw after a tie, on a rack of its own
    int                    extraPins = 0;  // that it felled
    int64_t                stake     = 0;
    bool                   isReady = false, wantsRematch = false;
    bool                   isRolling = false;
    int                    rewinds = 0, itemsUsed = 0, throws = 0;
    std::set<int>          usedItems;       // for this throw: one of each
    std::set<int>          pickedBoxes;     // by frame
    int                    goal       = 0;  // how far his mission has come
    bool                   hasCleared = false;
    double                 lastThrow  = 0;
    double                 seenAt     = 0;   // in quick fire: when the other one has seen his last throw
    double                 awaySince  = -1;  // below 0: he is here
    double                 awayFor    = 0;
};

template <class Message, class... Args>
void Lane::Tell(const Seat& seat, Message message, const Args&... args) {
    if (const Player* player = PlayerAt(seat)) player->Tell(message, args...);
}
template <class Message, class... Args>
void Lane::TellAll(Message message, const Args&... args) {
    for (const auto& seat : seats) Tell(*seat, message, args...);
}

}  // namespace bowling
