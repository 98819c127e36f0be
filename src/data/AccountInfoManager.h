// What each level takes and gives, and the pictures of players and countries.
#pragma once

#include "core/SceneComponent.h"

#include <map>

namespace engine {
class Texture;
}

namespace bowling {

class AccountInfoManager : public OVSingleton<AccountInfoManager> {
public:
    using Picture = std::shared_ptr<Texture>;

    struct LevelInfo {
        int id = 0, level = 0;
        int maxExp           = 0;                                      ///< finishes the level
        int levelUpChipValue = 0, levelUpCash = 0, levelUpTicket = 0;  ///< for reaching it
        int bonusReward = 1;                                           ///< above 1: a bonus level

        int levelUpChip() const;
    };

    static constexpr const char* levelinfo_filename = "New_RefActorLevelInfo.xts";

    void Load();
    void LoadLevelInfo();
    void LoadDefaultProfile();

    /// 1 for levels that are not in the table, never 0.
    int GetLevelMaxExp(int level) const;
    int GetLevelRewardBonus(int level) const;
    /// There is no other one behind it.
    bool IsHighest(int level) const { return !m_dictLevelInfo.contains(level + 1); }
    /// The next bonus level above it; 0 if there is none.
    int GetNextBonusRewardLevel(int level) const;
    /// What reaching it has brought, together with the levels before it that were reached at once.
    void GetLevelUpReward(int level, int& chip, int& cash, int& ticket, int levels = 1) const;

    Picture DefaultProfileTexture, DefaultFacebookProfileTexture;  ///< of players without a picture

    /// Among the game's sprites.
    static std::string FlagPath(std::string_view countryPath);
    static Picture     LoadFaceTexture(const std::string& name);  ///< one of those that come with the game
    /// The flag of no country for an unknown one.
    static Picture LoadFlagTexture(std::string_view countryPath);

private:
    std::map<int, std::shared_ptr<LevelInfo>> m_dictLevelInfo;
};

}  // namespace bowling
