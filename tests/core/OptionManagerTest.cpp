/*
 * Checks what OptionManager starts with, what it keeps over a restart and how it reads options
 * that arrive as a number and a text. ResetEngine drops the manager, so the next Instance has to
 * read the preferences again.
 */
#include "core/OptionManager.h"

#include "core/CheckAge.h"
#include "engine/loop/Loop.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "engine/time/WallClock.h"
#include "services/GDPRManager.h"

#include <gtest/gtest.h>

namespace bowling {
namespace {

class Options : public testing::Test {
protected:
    Options() { Files::UseScratchFolders(); }
    ~Options() { ResetEngine(); }
};

TEST_F(Options, OutliveTheGame) {
    OptionManager* options = OptionManager::Instance();
    EXPECT_TRUE(options->IsIngameBGMOn() && options->IsVoiceOn() && options->IsFriendPush() && options->IsBlockChallenge());
    EXPECT_FALSE(options->IsTargetedAD() || options->IsVideoAD() || options->IsViewInterstitialAD());
    options->SetVoice(false);
    options->SetFriendPush(false, true);
    options->SetTargetedAds(true, false);
    // Voice is stored the other way round: 1 means switched off, so a missing entry read as 0
    // leaves it on.
    EXPECT_EQ(Preferences::Get("Voice", 0), 1);

    ResetEngine();  // the next start
    options = OptionManager::Instance();
    EXPECT_FALSE(options->IsVoiceOn() || options->IsFriendPush());
    EXPECT_TRUE(options->IsIngameBGMOn());
    EXPECT_FALSE(options->IsTargetedAD()) << "asked for anew";
}

TEST_F(Options, ComeFromTheServerAsTexts) {
    OptionManager* options = OptionManager::Instance();
    options->SetOption(3, "yes");
    EXPECT_TRUE(options->IsFriendPush());
    // FALSE in capitals switches the option off, whereas "yes" above left it on.
    options->SetOption(3, "FALSE");
    options->SetOption(2, "true");
    EXPECT_FALSE(options->IsFriendPush());
    EXPECT_TRUE(options->IsVideoAD());

    GDPRManager& rules = *GDPRManager::Instance();
    // Each round sets up one policy: 5 gives type 1, 6 gives type 2 with IsCCPA, 7 gives type 3.
    // Only the matching option says True, and the False of the two others must not undo it.
    for (const uint8_t answer : {5, 6, 7}) {  // Europe's policy, California's, and the one elsewhere
        rules.IsCCPA              = answer == 6;
        rules.m_PrivacyPolicyType = answer - 4;
        options->SetTargetedAds(false, false);
        for (const uint8_t option : {5, 6, 7}) options->SetOption(option, option == answer ? "True" : "False");
        EXPECT_TRUE(options->IsTargetedAD()) << int{answer};
    }
    // The manager is shared, so later tests should find it as it was.
    rules.IsCCPA              = false;
    rules.m_PrivacyPolicyType = 0;
}

}  // namespace
}  // namespace bowling
