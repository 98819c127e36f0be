/*
 * Checks which friend the player hears of on coming back, and when a challenge takes precedence or
 * keeps the notice away. Friends go straight into the friend manager, the alarm is asked for by
 * hand, and the text is read from the label it shows once some frames have run. The managers are
 * singletons, so TearDown empties the friend list and the waiting challenger before the next test.
 */
#include "core/PhaseManager.h"
#include "core/TimeHelper.h"
#include "core/define/Preferences.h"
#include "data/AccountManager.h"
#include "engine/storage/Preferences.h"
#include "engine/widgets/Label.h"
#include "match/versus/PanelGameMatch.h"
#include "modes/select/ChallengeUI.h"
#include "modes/stages/StageInfoManager.h"
#include "net/game/OVNetwork.h"
#include "protocol/FriendRecords.h"
#include "social/battles/PlayWithFriendManager.h"
#include "social/friends/FriendManager.h"
#include "ui/Stage.h"

namespace bowling {
namespace {

class FriendsAway : public ScreenTest {
protected:
    void SetUp() override {
        ScreenTest::SetUp();
        StageInfoManager::Instance()->Load();
        // Well above the 500 chips and level 3 of the challenges below, so the challenger is the
        // one who limits the choice of a hall.
        AccountManager::Instance()->Chip  = 100'000;
        AccountManager::Instance()->Level = 12;
    }
    void TearDown() override {
        FriendManager::Instance()->ClearFriend();
        PlayWithFriendManager::Instance()->OfflineChallenger = {};
        ScreenTest::TearDown();
    }
    /// Who was there so many minutes ago.
    static void Add(const std::string& uid, double minutes, bool isOnline = false) {
        // The login time counts back from the server's clock, not the machine's: 0.5 is a login
        // thirty seconds ago.
        FriendManager::Instance()->AddFriend(
            {.uid           = uid,
             .friendType    = CommonDefine::FriendType::FacebookFriend,
             .facebookId    = "fb" + uid,
             .isAccept      = true,
             .lastLoginTime = OVNetwork::Instance()->ServerTime() - TimeSpan::FromMinutes(minutes),
             .isOnline      = isOnline});
    }
    // Asks for one notice and returns its text. "nobody" means the alarm had no one to tell of,
    // "nothing" that it said yes but no label came up, so a failure shows which half went wrong.
    static std::string Heard() {
        if (!FriendManager::Instance()->OfflineFriendAlarm()) return "nobody";
        RunFor(0.5f);
        const Object* text = FindObject("labelText");
        return text ? text->Get<Label>()->Text() : "nothing";
    }
};

TEST_F(FriendsAway, AreToldOfOnceForEachVisit) {
    Add("Ann", 1);
    Add("Ben", 2);
    Add("Cem", 20);
    Add("Dora", 1, true);
    // Ben came two minutes ago and Ann one, so Ben is told of first. Cem's twenty minutes are too
    // long ago and Dora is still online, which leaves nobody for the third call.
    EXPECT_EQ(Heard(), "Ben was here a moment ago") << "the first who came";
    EXPECT_EQ(Heard(), "Ann was here a moment ago");
    EXPECT_EQ(Heard(), "nobody");
    RunFor(8);
    EXPECT_FALSE(FindObject("PanelFriendOnlineT")) << "it goes by itself";
    Add("Eva", 0.5);
    EXPECT_EQ(Heard(), "Eva was here a moment ago");
    PhaseManager::entered(CommonDefine::Phase::GameReady);
    EXPECT_FALSE(FindObject("PanelFriendOnlineT")) << "its button would lead into a match with a stranger";
}

TEST_F(FriendsAway, ChallengersComeFirstInAHallThatBothCanAfford) {
    Add("Ann", 1);
    Add("Ben", 600);
    // A reference into the manager: the stage looked up after the alarm is whatever stands there
    // by then, and it has to admit 500 chips at level 3.
    auto& challenge = PlayWithFriendManager::Instance()->OfflineChallenger;
    challenge       = {.UID = "Ben", .stageID = 4, .chip = 500, .level = 3};
    EXPECT_EQ(Heard(), "Ben wanted to play while you were away");
    const auto stage = StageInfoManager::Instance()->GetStageInfo(challenge.stageID);
    ASSERT_TRUE(stage);
    EXPECT_TRUE(stage->IsPlayPossible(500, 3)) << stage->id;
    FriendManager::Instance()->ChangeFriendOnlineState("Ann", true, 1000, 3);
    RunFrames(2);
    EXPECT_EQ(FindObject("labelText")->Get<Label>()->Text(), "Ben wanted to play while you were away") << "it stays";
}

TEST_F(FriendsAway, WhoIsPoorHearsOfTheChallengeToo) {
    Add("Ben", 600);
    AccountManager::Instance()->Chip                     = 0;
    PlayWithFriendManager::Instance()->OfflineChallenger = {.UID = "Ben", .stageID = 4, .chip = 500, .level = 3};
    EXPECT_EQ(Heard(), "Ben wanted to play while you were away");
}

TEST_F(FriendsAway, ComeBackWithoutDisturbingAChallenge) {
    PlayWithFriendManager::Instance()->NotifyReceiveFriendBattle(
        {.strOpponentNickName = "Ann", .i32StageID = 3, .i32RemainSec = 60});
    // The match panel is already up when Ben comes online, so his notice must not appear beside
    // it.
    Prefabs().panelGameMatch()->In();
    Add("Ben", 1);
    FriendManager::Instance()->ChangeFriendOnlineState("Ben", true, 1000, 3);
    RunFor(0.5f);
    EXPECT_TRUE(FindObject("PanelGameMatchT"));
    EXPECT_FALSE(FindObject("PanelFriendOnlineT"));
    PlayWithFriendManager::Instance()->ClearRecieveFriendBattle();
}

TEST_F(FriendsAway, AChallengeThatALostLineClosesLeavesRoomForTheNext) {
    PlayWithFriendManager::Instance()->NotifyReceiveFriendBattle(
        {.strOpponentNickName = "Ann", .i32StageID = 3, .i32RemainSec = 60});
    ChallengeUI::Open();
    RunFrames(2);
    EXPECT_TRUE(ChallengeUI::IsOpen());
    // Closes the panel without going through ChallengeUI, which must still notice that it is gone.
    UIPopupPanelManager::CloseAll();
    EXPECT_FALSE(ChallengeUI::IsOpen());
    PlayWithFriendManager::Instance()->ClearRecieveFriendBattle();
}

}  // namespace
}  // namespace bowling
