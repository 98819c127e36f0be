#pragma once

#include "core/define/Shop.h"
#include "protocol/ErrorCodes.h"
#include "server/rooms/Room.h"

namespace bowling {

/// Puts on what players own, and keeps their options.
class Wardrobe final : public Room {
public:
    explicit Wardrobe(House& house);

    /// He uses another ball, pin set or lane now: whoever plays against him should see it.
    std::function<void(Player&, CommonDefine::EquipTitleType)> OnWorn;
    /// He wants his friends to see him, or not any more.
    std::function<void(const Player&)> OnShown = [](const Player&) {};

private:
    void OnChangeBall(Player& player, int32_t pid, int32_t ball);
    void OnChangePins(Player& player, int32_t pid, int32_t pins);
    void OnChangeLane(Player& player, int32_t pid, int32_t lane);
    void OnChangeAlley(Player& player, int32_t alley, bool isRelease);
    void OnChangeGroup(Player& player, int32_t package);
    void OnRefresh(Player& player, const std::vector<uint8_t>& what);
    void OnOption(Player& player, uint8_t option, const std::string& text);

    COMMON_ERROR_CODE Wear(Player& player, CommonDefine::EquipTitleType type, int thing, COMMON_ERROR_CODE notHis);
};

}  // namespace bowling
