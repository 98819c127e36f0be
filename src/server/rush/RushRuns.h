#pragma once

#include "protocol/Enums.h"
#include "protocol/ErrorCodes.h"
#include "server/rooms/Room.h"

namespace bowling {

/// Runs of the bowling rush: who may begin one, how he pays for it, and what it has brought. The player's game steers and counts;
/// what it claims is cut to what can be reached on that way and in that time.
class RushRuns final : public Room {
public:
    explicit RushRuns(House& house);

    /// He has run; the result goes out after this.
    std::function<void(Player&, int64_t score)> OnRun = [](Player&, int64_t) {};

    void OnSignIn(Player& player) override;
    void OnSignOut(Player& player) override;

private:
    using Cost = EMINI_GAME_COST_TYPE;
    struct Run {
        double began       = 0;  // by the house's clock
        bool   isContinued = false;
    };

    void OnInfo(Player& player);
    void OnJoin(Player& player, uint8_t costType);
    void OnContinue(Player& player);
    void OnEnd(Player& player, int32_t score, int32_t chips, int32_t distance, int32_t pins, int32_t obtained);

    void              Refill(Player& player) const;
    COMMON_ERROR_CODE Pay(Player& player, Cost cost);
    void              Close(int pid);
    void              GiveBack(const Json& pid = {});

    std::map<int, Run> runs;  // by player
};

}  // namespace bowling
