// What scripts can say about awards:
//
//     award 12                  as if the player had just achieved it
#include "engine/workshop/Script.h"
#include "rewards/awards/AchievementUI.h"
#include "startup/title/TitleTables.h"

namespace bowling {

static const engine::ScriptCommand award("award", [](const std::vector<std::string>& words) -> std::string {
    LoadTitleTables();
    const auto achievement = AchievementInfoManager::Instance()->GetAchievement(words.at(1));
    if (!achievement) return "there is no award " + words[1];
    return AchievementUI::Instance()->Play(achievement), "";
});

}  // namespace bowling
