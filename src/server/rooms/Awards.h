#pragma once

#include "data/awards/AchievementInfoManager.h"
#include "protocol/AccountRecords.h"
#include "server/rooms/Room.h"

namespace bowling {

/// Gives players what they have achieved. It follows from what is stored of them, so no room has to report anything; what nobody
/// else needs to know stands in Deed, by its AchievementType.
class Awards final : public Room {
public:
    explicit Awards(House& house);

    /// Marks and pays whatever his values have reached, and tells him last of all.
    void OnChange(Player& player) override;
    /// Counts how long everybody plays: as his client does, from the sign-in on, whatever he does here.
    void Move() override;

    /// What he has not achieved yet, and how far he is.
    std::vector<CAchievementInProgress> OpenOf(const Player& player) const;

private:
    using Achievement = AchievementInfoManager::Achievement;

    /// A client tells of what it alone can see.
    void OnTouch(Player& player, uint8_t type);

    static int64_t CountOf(const Player& player, CommonDefine::AchievementType type);
    static bool    Has(const Player& player, const AchievementInfo& award);

    const std::vector<Achievement> awards = AchievementInfoManager::Instance()->GetAchievement();
    const bool                     isOn;
    int64_t                        second = static_cast<int64_t>(house.Now());  // up to which it has counted
};

}  // namespace bowling
