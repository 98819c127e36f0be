#pragma once

#include "protocol/PathRecords.h"
#include "server/matches/Bowler.h"
#include "server/rooms/Records.h"

#include <memory>

namespace bowling {

struct StageInfo;

/// A player whom the server plays, so that nobody waits in vain. `Lane` asks him for his throws.
class Rival {
public:
    struct Throw {
        std::vector<bool> standing;  ///< afterwards
        bool              isGutter = false;
        double            seconds  = 6;  ///< from the moment he has the ball until the pins lie still
        /// A recording that the other client replays; empty ones are not sent.
        std::string ballPath, pinPath;
        /// For each sample of the ball: the time in the obstacles' clips, and what one of them did.
        struct Obstacle {
            float              time = -1;
            CCollisionObstacle hit{-1, 0, 0};
        };
        std::vector<Obstacle> obstacles;
    };
    enum class Moment { Hello, TheirStrike, OwnStrike, Won, Lost, Farewell };  ///< the last: no rematch after that

    virtual ~Rival() = default;

    /// What others see of him. His number must be none of an account.
    virtual Profile GetProfile() const = 0;
    /// The next throw of a frame with this layout, which the standing pins tell from a first one.
    virtual Throw NextThrow(const Bowler& self, const Bowler& other, int preset) = 0;
    /// What he says then, as the key of a ready-made phrase; mostly nothing.
    virtual std::string Remark(Moment) { return {}; }
    /// A game has ended and moved his chips by so many. A rematch shows him again.
    virtual void EndGame(bool /*hasWon*/, int64_t /*chips*/) {}
    /// After so many.
    virtual bool WantsRematch(int rematches) const { return rematches < 2; }
};

/// Whom a player meets when nobody else comes.
class Rivals {
public:
    virtual ~Rivals() = default;

    virtual std::unique_ptr<Rival> For(const Player& player, const StageInfo& stage) = 0;
    /// The one with that number; none if it is nobody's.
    virtual std::unique_ptr<Rival> Friend(int /*pid*/, const Player&, const StageInfo&) { return nullptr; }
    /// A throw that a player's client has recorded and offers.
    virtual void Learn(const Player&, const std::string& /*recording*/, bool /*isHundredPins*/) {}
};

}  // namespace bowling
