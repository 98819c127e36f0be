/*
 * Covers the friend list from its sorting and wording to gifts, player search and invitations. The
 * plain tests feed tables of values to functions that need no screen, while those on the Friends
 * fixture drive the manager singletons and look for the panels that result. Since the singletons
 * outlive a test, what one changes is put back at its end or in TearDown. The invitation tests
 * need a logged-in network with a loaded friend list before they can pick their guests.
 */
#include "core/ShardConfigInfo.h"
#include "core/UILocalizationManager.h"
#include "data/AccountManager.h"
#include "engine/storage/Preferences.h"
#include "engine/widgets/Label.h"
#include "net/game/OVNetwork.h"
#include "social/friends/FriendManager.h"
#include "social/friends/FriendWords.h"
#include "social/friends/InviteFriendManager.h"
#include "social/friends/PanelPopupSearchNew.h"
#include "social/friends/PanelPopupSleepFriends.h"
#include "social/gifts/GiftBoxManager.h"
#include "social/gifts/GiftReward.h"
#include "ui/Stage.h"

namespace bowling {
namespace {

using Type = CommonDefine::FriendType;

TEST(FriendWords, WhoIsThereStandsOnTopAndWhoIsBlockedAtTheEnd) {
    const DateTime noon(2026, 12, 23, 12);
    const auto     seen = [&](double seconds) { return noon + TimeSpan::FromSeconds(seconds); };
    // In their order. Three who left half a second apart must not depend on whom they are compared with.
    const std::vector<FriendInfo> expected{
        {.name = "Online", .lastLoginTime = seen(-500), .isOnline = true},
        {.name = "Town", .friendType = Type::FacebookFriend, .lastLoginTime = seen(-900)},
        {.name = "late", .lastLoginTime = seen(9)},
        {.name = "Ann", .lastLoginTime = seen(0.1)},
        {.name = "ben", .lastLoginTime = seen(0.9)},
        {.name = "Cem", .lastLoginTime = seen(0.5)},
        {.name = "", .lastLoginTime = seen(0.5)},
        {.name = "000010007", .lastLoginTime = seen(0.5)},
        {.name = "Blocked", .isBlocked = true, .lastLoginTime = seen(99), .isOnline = true},
    };
    // Every pair is compared in both directions and each entry with itself, which must give false,
    // as std::sort demands of its comparison. Ann at 0.1, ben at 0.9 and Cem at 0.5 lie in the
    // same whole second, so their names decide, without regard to case: by bytes, "ben" would come
    // after "Cem". Blocked comes last although it is online and has the latest login.
    for (size_t a = 0; a < expected.size(); ++a)
        for (size_t b = 0; b < expected.size(); ++b)
            EXPECT_EQ(SortFriendList(expected[a], expected[b]), a < b) << expected[a].name << ", " << expected[b].name;
}

TEST(FriendWords, TheLongerAFriendIsAwayTheRougher) {
    // Values are cut down, not rounded: 0.99 hours are 59.4 minutes and give 59, and 1.5 hours
    // give 1. The 18 seconds of the first row are raised to one minute, so that "0 min" does not
    // appear. Hours are spelled out up to 12, after which the text turns vague.
    for (const auto& [hours, text] : std::vector<std::pair<double, std::string>>{{0.005, "1 min ago"},
                                                                                 {0.99, "59 min ago"},
                                                                                 {1.5, "1 h ago"},
                                                                                 {12, "12 h ago"},
                                                                                 {13, "Less than a day ago"},
                                                                                 {30, "A day ago"},
                                                                                 {72, "3 days ago"},
                                                                                 {24 * 8, "Over a week ago"},
                                                                                 {24 * 15, "Over two weeks ago"}})
        EXPECT_EQ(LastSeenText(TimeSpan::FromHours(hours)), text);
}

class Friends : public ScreenTest {
protected:
    // A reference to the shared singleton, not a copy: friends added in one test would still be
    // there in the next without the ChangeAccount in TearDown.
    FriendManager& friends = *FriendManager::Instance();

    void SetUp() override {
        ScreenTest::SetUp();
        // Invitation limits come from this configuration; MaxDailyInviteCnt is read from it
        // further down.
        ShardConfigInfo::Instance()->Load();
    }
    void TearDown() override {
        friends.ChangeAccount();
        ScreenTest::TearDown();
    }
};

TEST_F(Friends, AreAnnouncedThreeTimesButTheirRowsAlwaysKnow) {
    friends.AddFriend({.uid = "Ann", .friendType = Type::FacebookFriend, .facebookId = "none", .isAccept = true});
    int announced = 0;
    for (int visit = 0; visit < 5; ++visit) {
        friends.ChangeFriendOnlineState("Ann", true, 1000, 3);
        RunFor(0.5f);
        // The comparison adds 1 for a visit with a panel and 0 without, so five visits may add up
        // to no more than three.
        announced += FindObject("PanelFriendOnlineT") != nullptr;
        EXPECT_TRUE(friends.GetFriendInfo("Ann")->isOnline);
        EXPECT_FALSE(PanelPopupSleepFriends::CanWake(*friends.GetFriendInfo("Ann"))) << "she is awake";
        UIPopupPanelManager::CloseAll();
        friends.ChangeFriendOnlineState("Ann", false, 1000, 3);
        RunFor(8);
        // Ann was added without a login time, so going offline must itself stamp her with the
        // server's time; eight seconds later that is still under a minute old.
        EXPECT_LT(OVNetwork::Instance()->ServerTime() - friends.GetFriendInfo("Ann")->lastLoginTime, TimeSpan::FromMinutes(1));
    }
    EXPECT_EQ(announced, 3);
}

TEST_F(Friends, KeepTheServersOrderAndTheirNames) {
    const auto fill = [this] {
        friends.ClearFriend();
        friends.AddFriend({.uid = "z", .facebookId = "1002", .isAccept = true});
        friends.AddFriend({.uid = "a", .isAccept = true, .isBlocked = true, .isOnline = true});
        // The uid "z" comes a second time, with other fields: it must update the row that exists,
        // not add a third or move it behind "a".
        friends.AddFriend({.uid = "z", .pid = 7});
    };
    fill();
    ASSERT_EQ(friends.FriendInfos().size(), 2u);
    EXPECT_EQ(friends.FriendInfos()[0].uid, "z");
    EXPECT_EQ(friends.GetOnlineFriendCount(), 0) << "blocked";
    // Without a name of its own, a friend goes by the uid.
    EXPECT_EQ(friends.GetFriendInfo("a")->name, "a");
    RunUntil([this] { return friends.GetFriendInfo("z")->isUpdatedName; }, 10);
    const std::string name = friends.GetFriendInfo("z")->name;
    fill();
    // No time runs between refilling the list and this check, so the name has to come from what
    // was remembered across ClearFriend.
    EXPECT_EQ(friends.GetFriendInfo("z")->name, name) << "nobody is asked about twice";
}

TEST(GiftBox, AFriendIsClosedUntilTheServersTimeHasCome) {
    GiftBoxManager& box = *GiftBoxManager::Instance();
    const DateTime  now = OVNetwork::Instance()->ServerTime();
    // The second list holds what was sent and the third what was asked for, each entry with a
    // friend, a kind and the time until which it is closed. Ben's time is exactly now, which
    // already counts as over.
    box.UpdateGiftBoxInfo({}, {{{"Ann"}, RewardType::Stamina, now + TimeSpan::FromHours(1)}, {{"Ben"}, RewardType::Chip, now}},
                          {{{"Ann"}, RewardType::Ticket, now + TimeSpan::FromHours(1)}});
    EXPECT_FALSE(box.CanSend(RewardType::Stamina, "Ann"));
    // Sending is closed per kind: Ann's stamina entry does not hold back chips.
    EXPECT_TRUE(box.CanSend(RewardType::Chip, "Ann"));
    EXPECT_TRUE(box.CanSend(RewardType::Chip, "Ben"));
    // Ann was asked for a ticket, yet it is chips that are closed, because tickets and chips share
    // one lock.
    EXPECT_FALSE(box.CanReq(RewardType::Chip, "Ann")) << "what is no heart counts as chips";
    EXPECT_TRUE(box.CanReq(RewardType::Stamina, "Ann"));
    EXPECT_EQ(box.SendCount(RewardType::Stamina), 1);
    EXPECT_EQ(box.SendCount(RewardType::Chip), 0) << "whose time is over no longer counts";
    box.ChangeAccount();
}

TEST(GiftBox, ThingsWithoutAKindAreToldByTheirNumbers) {
    // With RewardType::None the kind is worked out from the item number, and a number that fits no
    // kind, such as 800006 or 2500, stays None.
    for (const auto& [item, type] : std::vector<std::pair<int, RewardType>>{{800001, RewardType::Cash},
                                                                            {800002, RewardType::Chip},
                                                                            {800005, RewardType::Stamina},
                                                                            {800006, RewardType::None},
                                                                            {5, RewardType::Item},
                                                                            {1500, RewardType::Ball},
                                                                            {2500, RewardType::None}})
        EXPECT_EQ(GiftReward(RewardType::None, item, 1).Type, type) << item;
    // A kind that is given is kept, and the number is not consulted.
    EXPECT_EQ(GiftReward(RewardType::Pin, 2009, 1).Type, RewardType::Pin);
}

TEST(PlayerSearch, TakesAGameIdOrAtLeastTwoLetters) {
    // Text made of digits alone passes as a game id with nine digits, and is refused here with
    // one, eight or ten. As soon as a letter is in it, as in "7b", two characters are enough.
    // Characters are counted, not bytes: "민" takes three bytes in UTF-8 and is still too short.
    for (const auto& [text, isGood] : std::vector<std::pair<std::string, bool>>{{"000010007", true},
                                                                                {"00001000", false},
                                                                                {"0000100070", false},
                                                                                {"", false},
                                                                                {"7", false},
                                                                                {"a", false},
                                                                                {"ab", true},
                                                                                {"7b", true},
                                                                                {"민", false},
                                                                                {"민준", true}})
        EXPECT_EQ(PanelPopupSearchNew::CanSearch(text), isGood) << text;
}

TEST_F(Friends, WhoWasInvitedBeforeIsNamedAndNotOfferedAgain) {
    FacebookManager& network = *FacebookManager::Instance();
    // The stored login has to be in place before Init, which starts from it; the guests can be
    // read only once the friend list has loaded.
    Preferences::Set("SocialNetwork/player", "1002");
    Preferences::Set("SocialNetwork/isLoggedIn", 1);
    network.Init({});
    ASSERT_TRUE(RunUntil([&] { return network.IsFriendListLoaded(); }, 10));
    const auto guests = InviteFriendManager::Invitable();
    ASSERT_GE(guests.size(), 3u);
    AccountManager& account   = *AccountManager::Instance();
    account.InvitedFriendList = {guests[0].inviteToken};
    // Asks for a fresh list on each call and looks for the token, while guests keeps the list as
    // it was before any invitation.
    const auto isListed       = [&](size_t guest) {
        const auto list = InviteFriendManager::Invitable();
        return std::ranges::find(list, guests[guest].inviteToken, &FacebookInvitableFriend::inviteToken) != list.end();
    };
    EXPECT_FALSE(isListed(0));
    account.DailyInviteCnt = ShardConfigInfo::Instance()->MaxDailyInviteCnt() - 2;  // so the third one waits for tomorrow
    // With a limit of 20 the count would be 18, leaving room for two. The guest invited before
    // takes one of these places, otherwise guests[2] would fit in too and vanish from the list.
    InviteFriendManager::Instance()->Invite({guests[0].inviteToken, guests[1].inviteToken, guests[2].inviteToken});
    ASSERT_TRUE(RunUntil([] { return FindObject("labelNames") != nullptr; }, 10));
    // Only the guest who had been invited before is named, not the one invited just now.
    EXPECT_EQ(FindObject("labelNames")->Get<Label>()->Text(), guests[0].name);
    EXPECT_FALSE(isListed(1));
    EXPECT_TRUE(isListed(2));
    account.DailyInviteCnt = 0;
    account.ClearInvitedFriend();
    Service<SocialNetwork>().LogOut();
}

TEST_F(Friends, WhoeverHasInvitedACrowdIsThankedForAListAndNotForEachRow) {
    FacebookManager& network = *FacebookManager::Instance();
    Preferences::Set("SocialNetwork/player", "1002");
    Preferences::Set("SocialNetwork/isLoggedIn", 1);
    network.Init({});
    ASSERT_TRUE(RunUntil([&] { return network.IsFriendListLoaded(); }, 10));
    AccountManager::Instance()->InviteFriendCount = 20;
    InviteFriendManager& invitations              = *InviteFriendManager::Instance();
    // Invites whoever is first in the list, waits until the list has shrunk, then reports whether
    // a panel is open. The check inside is an EXPECT because an ASSERT returns without a value,
    // which a lambda returning bool does not allow.
    const auto           isThanked                = [](const auto& invite) {
        const auto guests = InviteFriendManager::Invitable();
        invite(guests.at(0).inviteToken);
        EXPECT_TRUE(RunUntil([&] { return InviteFriendManager::Invitable().size() < guests.size(); }, 10));
        RunFor(0.5f);
        return UIPopupPanelManager::CurrentLevel() > 0;
    };
    // The single invitation has to go first: isThanked closes nothing, so a panel left open by
    // Invite would be taken for thanks here.
    EXPECT_FALSE(isThanked([&](const std::string& token) { invitations.InviteOne(token); }));
    EXPECT_TRUE(isThanked([&](const std::string& token) { invitations.Invite({token}); }));
    AccountManager::Instance()->ClearInvitedFriend();
    Service<SocialNetwork>().LogOut();
}

}  // namespace
}  // namespace bowling
