/*
 * Keeps the level table as a map keyed by level, and cuts the pictures of players and countries
 * out of sprite sheets into textures of their own. The level queries only read the map, so they
 * give their fallback values until it has been loaded. Faces, flags and the default pictures all
 * pass through one helper, which shares a texture for as long as somebody holds it.
 */
#include "data/AccountInfoManager.h"

#include "core/ShardConfigInfo.h"
#include "core/Table.h"
#include "engine/canvas/Sprites.h"
#include "engine/draw/Texture.h"
#include "services/ABTestManager.h"

namespace bowling {

void AccountInfoManager::Load() {
    LoadLevelInfo();
    LoadDefaultProfile();
}

void AccountInfoManager::LoadLevelInfo() {
    using Level     = LevelInfo;
    m_dictLevelInfo = ReadTable<Level>(levelinfo_filename, &Level::level,
                                       {{"ID", &Level::id},
                                        {"Level", &Level::level},
                                        {"CurLevelMaxExp", &Level::maxExp},
                                        {"Reward_Chip", &Level::levelUpChipValue},
                                        {"Reward_Gold", &Level::levelUpCash},
                                        {"Reward_Ticket", &Level::levelUpTicket},
                                        {"Bonus_Check", &Level::bonusReward}});
}

/// Players' pictures and flags are textures, though ours lie in sheets.
static AccountInfoManager::Picture CutOut(const std::string& sprite) {
    // The cache holds weak pointers, so it keeps no texture alive: a picture is cut again once its
    // last holder has let go.
    static std::map<std::string, std::weak_ptr<Texture>> cut;
    auto                                                 texture = cut[sprite].lock();
    if (texture) return texture;
    const SpriteArt* art = SpriteArt::Find(sprite);
    if (!art) return nullptr;
    const Image& sheet = art->sheet->Decoded();
    Image        image{art->width, art->height, {}};
    for (int row = 0; row < art->height; ++row) {
        // Sheet pixels lie row by row. In a sheet 256 wide, row 2 of a sprite at x 10, y 4 starts
        // at (4 + 2) * 256 + 10 = 1546.
        const auto from = sheet.pixels.begin() + (art->y + row) * sheet.width + art->x;
        image.pixels.insert(image.pixels.end(), from, from + art->width);
    }
    cut[sprite] = texture = std::make_shared<Texture>(std::move(image));
    return texture;
}

void AccountInfoManager::LoadDefaultProfile() {
    DefaultProfileTexture         = CutOut("face-fox");
    DefaultFacebookProfileTexture = CutOut("face-boy");
}

int AccountInfoManager::GetLevelMaxExp(int level) const {
    const auto info = FindRow(m_dictLevelInfo, level);
    // The floor of 1 also covers a row whose own value is 0 or less.
    return info ? std::max(1, info->maxExp) : 1;
}
int AccountInfoManager::GetLevelRewardBonus(int level) const {
    const auto info = FindRow(m_dictLevelInfo, level);
    return info ? info->bonusReward : 1;
}
int AccountInfoManager::GetNextBonusRewardLevel(int level) const {
    // The increment comes before the lookup, so the given level itself is not considered: with
    // bonus levels 5 and 10, level 5 gives 10. The search ends at the first level without a row.
    while (const auto info = FindRow(m_dictLevelInfo, ++level))
        if (info->bonusReward > 1) return level;
    return 0;
}
void AccountInfoManager::GetLevelUpReward(int level, int& chip, int& cash, int& ticket, int levels) const {
    chip = cash = ticket = 0;
    // Level 7 with 3 levels adds up 5, 6 and 7. Levels without a row add nothing.
    for (int one = level - levels + 1; one <= level; ++one) {
        const auto info = FindRow(m_dictLevelInfo, one);
        if (!info) continue;
        chip += info->levelUpChip();
        cash += info->levelUpCash;
        ticket += info->levelUpTicket;
    }
}

/// Adjusted rewards are rounded to hundreds, but only upwards.
int AccountInfoManager::LevelInfo::levelUpChip() const {
    if (!ABTestManager::Instance()->GetRewardLevelup()) return levelUpChipValue;
    const int chips =
        static_cast<int>(static_cast<float>(levelUpChipValue) * ShardConfigInfo::Instance()->ABTest_LevelUp_RewardPercent());
    // 1260 becomes 1300, while 1234 stays 1234 because its remainder of 34 is below 50.
    return chips % 100 >= 50 ? chips - chips % 100 + 100 : chips;
}

std::string AccountInfoManager::FlagPath(std::string_view countryPath) {
    std::string path = "flag-";
    for (const char letter : countryPath) path += letter >= 'A' && letter <= 'Z' ? static_cast<char>(letter + 'a' - 'A') : letter;
    return path;
}
AccountInfoManager::Picture AccountInfoManager::LoadFaceTexture(const std::string& name) { return CutOut("face-" + name); }
AccountInfoManager::Picture AccountInfoManager::LoadFlagTexture(std::string_view countryPath) {
    const Picture flag = CutOut(FlagPath(countryPath));
    // The fallback goes through the same lookup, so the result is still null if that sprite is not
    // found either.
    return flag ? flag : CutOut(FlagPath("xx"));
}

}  // namespace bowling
