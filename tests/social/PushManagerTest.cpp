/*
 * Checks which reminders wait while the game is away. Pausing sets them and coming back clears
 * them, while the sign-in, the language and the push option decide which are set, if any. The
 * steps share one set of managers, so each builds on the values that earlier ones left, and their
 * order matters.
 */
#include "social/push/PushManager.h"

#include "../GameTest.h"
#include "core/OptionManager.h"
#include "core/ShardConfigInfo.h"
#include "core/UILocalizationManager.h"
#include "data/AccountManager.h"
#include "engine/objects/Life.h"
#include "engine/services/Notices.h"
#include "net/game/OVNetwork.h"
#include "rewards/center/RewardCenterManager.h"

namespace bowling {
namespace {

/// The seconds of all reminders that wait, as long as their ids count up from 0.
std::vector<int> Waiting() {
    // An id that differs from its position would reveal a gap or a second set.
    std::vector<int> seconds;
    for (const auto& one : Service<Notices>().Waiting()) {
        EXPECT_EQ(one.id, static_cast<int>(seconds.size()));
        EXPECT_EQ(one.title, "Pin Parade");
        EXPECT_FALSE(one.text.empty());
        seconds.push_back(one.seconds);
    }
    return seconds;
}

TEST_F(GameTest, WhoeverPutsTheGameAwayIsRemindedOnceAndOnlyOfWhatWaits) {
    constexpr int          Hour     = 3600;
    const std::vector<int> absences = {24 * Hour,  48 * Hour,  72 * Hour,  96 * Hour, 120 * Hour,
                                       144 * Hour, 165 * Hour, 336 * Hour, 504 * Hour};
    // Takes the list by value, appends the nine absences and, after the comma, returns the result.
    const auto with = [&](std::vector<int> ready) { return ready.insert(ready.end(), absences.begin(), absences.end()), ready; };

    ShardConfigInfo::Instance()->Load();
    UILocalizationManager::Instance()->OnLocalize("English");
    const ShardConfigInfo& config = *ShardConfigInfo::Instance();
    AccountManager&        me     = *AccountManager::Instance();
    PushManager::Instance();
    me.SetRemainCollectTime(59.9f);
    me.SetStamina(config.MaxStamina() - 1, 30);
    me.SetRemainContinueRewardTime(45.5f);
    RewardCenterManager::Instance()->ContinuouslyRewardOn = true;

    Input::PauseApp(true);
    EXPECT_EQ(Waiting(), std::vector<int>()) << "nobody is signed in";
    Input::PauseApp(false);
    PushManager::OnOffEnableLocalPush(true);
    Input::PauseApp(true);
    // Fractions are cut, not rounded: 45.5 gives 45 and 59.9 gives 59. Stamina lacks one point,
    // which is due in 30 seconds.
    EXPECT_EQ(Waiting(), with({30, 45, 59}));
    Life::AppQuit();
    EXPECT_EQ(Waiting(), with({30, 45, 59})) << "quitting makes no second set";
    Input::PauseApp(false);
    EXPECT_EQ(Waiting(), std::vector<int>());

    me.SetStamina(config.MaxStamina() - 3, 30);
    RewardCenterManager::Instance()->ContinuouslyRewardOn = false;
    UILocalizationManager::Instance()->OnLocalize("Korean");
    Input::PauseApp(true);
    // Three points are missing: the first comes in 30 seconds, the other two take a full recovery
    // time each, counted in minutes. In Korean the reminders of long absence are left out.
    EXPECT_EQ(Waiting(), (std::vector{59, 30 + static_cast<int>(2 * 60 * config.StaminaRecoveryTime())}));
    Input::PauseApp(false);
    OptionManager::Instance()->SetPush(false);
    Input::PauseApp(true);
    Life::AppQuit();
    EXPECT_EQ(Waiting(), std::vector<int>());
    // Set through a static function, so it is switched off again for the tests that follow.
    PushManager::OnOffEnableLocalPush(false);
}

}  // namespace
}  // namespace bowling
