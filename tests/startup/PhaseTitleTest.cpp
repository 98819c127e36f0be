/*
 * Runs the title screen against a web server and a game server that live in the test itself, and
 * checks that each way of signing in ends in the lobby or in the right notice. The web server
 * tells the client of the game server's port, and both work on one account database in the scratch
 * folder. Tests change a server's mood, destroy it or swap its files, then log out to make the
 * title start over. The game server moves only while Wait runs its frames, so whatever needs its
 * answer has to be awaited there.
 */
#include "core/CommonDefine.h"
#include "startup/title/PhaseTitle.h"

#include "GameTest.h"
#include "core/Drav_Xts.h"
#include "core/OptionManager.h"
#include "core/PhaseManager.h"
#include "core/ResourceManager.h"
#include "core/ShardConfigInfo.h"
#include "data/AccountManager.h"
#include "engine/storage/Settings.h"
#include "engine/widgets/Widget.h"
#include "modes/challenge/WeeklyChallengeScore.h"
#include "net/web/WWWManager.h"
#include "server/rooms/GameServer.h"
#include "server/web/WebServer.h"
#include "services/GDPRManager.h"
#include "social/network/FacebookManager.h"
#include "ui/PopupUI.h"
#include "ui/UIPopupPanelManager.h"

#include <filesystem>
#include <future>

namespace bowling {
namespace {

using Mood = WebServer::Mood;

/// The title against servers of its own, which may be in any mood.
class Title : public GameTest {
protected:
    // The servers stand before the test body calls StartGame, so the title finds the overridden
    // address from the beginning.
    Title() { Open(); }
    // Puts back the static time limit that Wait shortens, for the tests that follow.
    ~Title() { WWWManager::_cfTimeOutMaxTime = 30; }

    // Starts both servers afresh on the same database file, so accounts survive a restart. The old
    // ones go first, in the reverse order of their making, because the servers hold the accounts
    // by reference and the accounts hold the database.
    void Open() {
        web      = nullptr;
        game     = nullptr;
        accounts = nullptr;
        database = std::make_unique<Database>(Files::DataFolder() + "/accounts.db");
        accounts = std::make_unique<Accounts>(*database);
        // Port 0 lets the system choose a free one. The web server needs the result, so the game
        // server has to be made before it.
        game     = std::make_unique<GameServer>(uint16_t{0}, *accounts);
        web      = std::make_unique<WebServer>(*accounts,
                                          WebServer::Param{.files = Files::DataFolder() + "/files", .gamePort = game->Port()});
        // Set at each opening, since a new web server may have a new address.
        Settings::Override("VersionCheckUrl", web->Address() + "VersionCheck.aspx");
    }
    // Runs frames until the condition holds or the limit of 15 is reached, and returns whether it
    // held. The short timeout is set again in each round, because loading the tables during a
    // sign-in would bring back the long one.
    bool Wait(const std::function<bool()>& condition) {
        return RunUntil(
            [&] {
                WWWManager::_cfTimeOutMaxTime = 1;  // the tables say 30
                // The server works on this thread. The null check serves tests that have destroyed
                // it, while isGameSilent leaves it in place but without any answer.
                if (game && !isGameSilent) game->FrameMove();
                return condition();
            },
            15);
    }
    // Waits for either phase that ends a sign-in. An advert on the way is counted and closed at
    // once, or it would block the lobby and be counted again in the next round.
    bool ComesToLobby() {
        return Wait([&] {
            const bool isAdvertDue = IsShown("PanelFacebookLoginAd");  // at some sign-ins it stands before the lobby
            adverts += isAdvertDue;
            if (isAdvertDue) FindObject("PanelFacebookLoginAd")->Get<UIPopupPanel>()->OutNow();
            const auto phase = PhaseManager::Instance()->CurrentPhase();
            return phase == CommonDefine::Phase::Mainmenu || phase == CommonDefine::Phase::GameReady;  // new players bowl first
        });
    }

    int                         adverts      = 0;
    bool                        isGameSilent = false;
    // Members are destroyed from the last to the first, so both servers go before the accounts,
    // and the accounts before the database.
    std::unique_ptr<Database>   database;
    std::unique_ptr<Accounts>   accounts;
    std::unique_ptr<GameServer> game;
    std::unique_ptr<WebServer>  web;
};

TEST_F(Title, EveryMisfortuneHasItsNoticeAndAWayBack) {
    StartGame();
    ASSERT_TRUE(ComesToLobby());
    const std::string uid = AccountManager::Instance()->UID;
    ASSERT_EQ(uid.size(), 32u);
    // The order runs on a second thread while this one keeps the server's frames going. The
    // player's id is copied here, before that thread starts, so it does not read the account
    // manager.
    const auto played = std::async(std::launch::async, [&, player = AccountManager::Instance()->GameID()] {
        return game->AtCounter().orders["give"]({{"player", player}, {"played", "1:5"}});
    });
    // Asks the future without waiting for it, as blocking here would stop the very frames that the
    // order may need.
    ASSERT_TRUE(Wait([&] { return played.wait_for(std::chrono::seconds(0)) == std::future_status::ready; }));
    for (const auto& [mood, shown] : {std::pair(Mood::Silent, "btnPlayOffline"),
                                      {Mood::Slow, "btnPlayOffline"},
                                      {Mood::Broken, "btnPlayOffline"},
                                      {Mood::Maintenance, "objServerMaintenance"},
                                      {Mood::Outdated, "PanelPopupUpdate"},
                                      {Mood::Confused, "btnPlayOffline"}}) {
        web->SetMood(mood);
        AccountManager::Instance()->Logout();
        EXPECT_TRUE(Wait([&, name = shown] { return IsShown(name); })) << shown << " " << static_cast<int>(mood);
        web->SetMood(Mood::Well);
        AccountManager::Instance()->Logout();  // as Retry does
        EXPECT_TRUE(ComesToLobby()) << static_cast<int>(mood);
        EXPECT_EQ(AccountManager::Instance()->UID, uid);
    }

    // The first start and the six recoveries above make seven sign-ins. The third follows
    // Mood::Slow, the seventh Mood::Confused.
    EXPECT_EQ(adverts, 2) << "at the third and the seventh sign-in";

    // The web server is well here, but the game server gets no more frames, so the sign-in sticks
    // at its last part. After that the web server goes too.
    isGameSilent = true;
    AccountManager::Instance()->Logout();
    EXPECT_TRUE(Wait([] { return IsShown("btnPlayOffline"); }));
    web = nullptr;
    AccountManager::Instance()->Logout();
    EXPECT_TRUE(Wait([] { return IsShown("btnPlayOffline"); }));
}

TEST_F(Title, AServerThatDiesOnTheWayEndsInTheNoticeToo) {
    ShardConfigInfo::Instance()->SetValue("NetworkUnhappyTime", "1");  // so long it tries to come back
    StartGame();
    ASSERT_TRUE(ComesToLobby());
    const std::string uid = AccountManager::Instance()->UID;
    for (const TitleState state :
         {TitleState::VersionCheck, TitleState::CheckUserType, TitleState::Login, TitleState::GameServerLogin}) {
        AccountManager::Instance()->Logout();
        // Wait stops in the very round in which the title reaches this state, so the servers
        // vanish while that step is under way.
        EXPECT_TRUE(Wait([&] { return FindFirst<PhaseTitle>()->CurrentState() == state; })) << static_cast<int>(state);
        web  = nullptr;
        game = nullptr;
        EXPECT_TRUE(Wait([] { return IsShown("btnPlayOffline"); })) << static_cast<int>(state);
        // The new servers read the same database file, which is why the player must come back with
        // the same UID.
        Open();
        AccountManager::Instance()->Logout();  // as Retry does
        EXPECT_TRUE(ComesToLobby());
        EXPECT_EQ(AccountManager::Instance()->UID, uid);
    }
    web  = nullptr;  // and in the lobby
    game = nullptr;
    EXPECT_TRUE(Wait([] { return IsShown("btnPlayOffline"); }));
    // The configuration is a singleton and would carry the short time into other tests.
    ShardConfigInfo::Instance()->SetValue("NetworkUnhappyTime", "60");
}

TEST_F(Title, WhoeverRegisteredAndGotNoFurtherIsStillNew) {
    StartGame();
    // The account exists on the server, but nobody has played with it. The client must treat its
    // owner as new and lead him to bowling first; only the second sign-in ends in the main menu.
    AccountManager::Instance()->SetUID(accounts->Register().value());  // then the line broke, or he closed the game
    ASSERT_TRUE(ComesToLobby());
    EXPECT_TRUE(AccountManager::Instance()->IsNewInstaller);
    EXPECT_EQ(PhaseManager::Instance()->CurrentPhase(), CommonDefine::Phase::GameReady);
    AccountManager::Instance()->Logout();
    ASSERT_TRUE(ComesToLobby());
    EXPECT_EQ(PhaseManager::Instance()->CurrentPhase(), CommonDefine::Phase::Mainmenu);
}

TEST_F(Title, WhoCameWhileTheServersBooksWereLostGetsHisGameBack) {
    StartGame();
    ASSERT_TRUE(ComesToLobby());
    const std::string uid = AccountManager::Instance()->UID, books = Files::DataFolder() + "/accounts.db";
    const auto        open = [&](const std::string& from, const std::string& to) {
        // All four are released before the rename, so that nothing holds the database file open
        // while it moves. Open then finds the file that was put there, or starts an empty one.
        web = nullptr, game = nullptr, accounts = nullptr, database = nullptr;
        std::filesystem::rename(from, to);
        Open();
        AccountManager::Instance()->Logout();
        return ComesToLobby();
    };
    ASSERT_TRUE(open(books, books + ".aside"));
    EXPECT_NE(AccountManager::Instance()->UID, uid);
    // The rename replaces the database that was made in the meantime. The client has a second UID
    // by now, yet must return to the first one.
    ASSERT_TRUE(open(books + ".aside", books));
    EXPECT_EQ(AccountManager::Instance()->UID, uid);
    EXPECT_FALSE(AccountManager::Instance()->IsNewInstaller);
}

TEST_F(Title, NewerDataFilesCountAtOnce) {
    std::string table  = "<T><Node><ID>1</ID><ClearScore>77</ClearScore></Node></T>";
    std::string config = "<T><Node><ConfigName>FriendQuiescenceDay</ConfigName><Value>33</Value></Node></T>";
    // Loads the old values beforehand, so the test fails if the sign-in does not replace what is
    // already in memory.
    ShardConfigInfo::Instance()->Load();  // for an earlier server
    // The plain text is passed through Decrypt to get the form in which the game reads its tables.
    // The folder name 999 is the version expected below.
    Files::WriteAtomic(Files::DataFolder() + "/files/patch/999/New_RefWCClearScore.xts", Drav_Xts::Decrypt(table));
    Files::WriteAtomic(Files::DataFolder() + "/files/patch/999/New_RefShardConfig.xts", Drav_Xts::Decrypt(config));
    // The servers from the constructor started before these files existed, so they are opened
    // again.
    Open();
    StartGame();
    ASSERT_TRUE(ComesToLobby());
    EXPECT_EQ(ResourceManager::Instance()->ResourceRealVersion(), 999);
    EXPECT_EQ(WeeklyChallengeScore::Instance()->GetWeeklyChallengeScore(1), 77);
    EXPECT_EQ(ShardConfigInfo::Instance()->SleepUserDayCount(), 33);
    ShardConfigInfo::Instance()->SetValue("FriendQuiescenceDay", "15");
    ResourceManager::Instance()->ResetVersion();  // lives longer than this test
}

TEST_F(Title, APersonFindsHisAccountAgain) {
    StartGame();
    ASSERT_TRUE(ComesToLobby());
    AccountManager&  account = *AccountManager::Instance();
    FacebookManager& network = *FacebookManager::Instance();
    // Both are copies, as account refers to the singleton whose values change below.
    const auto       uid     = account.UID;
    const auto       name    = *account.Name;

    web->SetMood(Mood::Broken);
    network.Login({}, true);
    EXPECT_TRUE(Wait([&] { return network.IsLoggedIn(); }));
    // Gives a failed answer time to do harm, since the checks below are about things that must not
    // happen.
    RunFor(1);
    EXPECT_FALSE(account.IsFacebookLogin());
    EXPECT_EQ(*account.Name, name);

    web->SetMood(Mood::Well);
    network.Login({}, true);
    ASSERT_TRUE(Wait([&] { return account.IsFacebookProfileLoadComplete && !network.IsFacebookCheck(); }));
    EXPECT_TRUE(account.IsFacebookLogin());
    EXPECT_EQ(*account.Name, network.FacebookName());
    EXPECT_NE(*account.Name, name);

    // Without a UID only the network login can lead back to the account. After CancelLogin that
    // way is closed too, and the same steps produce a new guest.
    account.SetUID("");  // as on another device
    account.Logout();
    EXPECT_TRUE(ComesToLobby());
    EXPECT_EQ(account.UID, uid);
    EXPECT_TRUE(account.IsFacebookLogin());
    network.CancelLogin();

    account.SetUID("");
    account.Logout();
    ASSERT_TRUE(ComesToLobby());
    const auto guest = account.UID;
    network.Login({}, true);
    ASSERT_TRUE(Wait([] { return IsShown("labelNoticeMsg"); })) << "the person has a game: would he go over to it?";
    account.Logout();
    EXPECT_TRUE(ComesToLobby());
    EXPECT_EQ(account.UID, guest) << "he has not said yes, and would never find back";
}

TEST_F(Title, EachPolicyAsksOnce) {
    StartGame();
    ASSERT_TRUE(ComesToLobby());
    struct Policy {
        const char *type, *page;
        int         option;  // by which the server remembers the answer
        void (*answer)();
    };
    for (const Policy& policy : {Policy{"1", "panelVersion2", 5, [] { Press("btnYesIagree"); }},
                                 {"2", "panelVersion3", 6, [] { Input::PressBack(); }},
                                 {"3", "panelVersion3", 7, [] { Press("btnNoThankYou3"); }}}) {
        Settings::Override("PrivacyPolicyType", policy.type);
        // An earlier answer leaves this true, so it is cleared for the question to come up again.
        GDPRManager::Instance()->IsGDPRTargetedAds = false;
        AccountManager::Instance()->Logout();
        ASSERT_TRUE(Wait([&] { return IsShown(policy.page); })) << policy.type;
        RunFor(0.5f);
        policy.answer();
        ASSERT_TRUE(ComesToLobby()) << policy.type;
        // Only the first policy is answered with yes. Going back counts as a no, just like the
        // button in the third.
        EXPECT_EQ(OptionManager::Instance()->IsTargetedAD(), policy.option == 5);
        EXPECT_TRUE(GDPRManager::Instance()->IsGDPRTargetedAds) << "the settings let him change his mind: " << policy.type;
        const auto isKept = [&](int answer) {
            return !database
                        ->Query("SELECT * FROM holdings WHERE name = 'Option' AND id = ? AND number = ?", {policy.option, answer})
                        ->empty();
        };
        // The answer has to travel to the server and into its database, so the row is awaited
        // rather than read once.
        ASSERT_TRUE(Wait([&] { return isKept(policy.option == 5 ? OptionOn : OptionOff); }));
        OptionManager::Instance()->SetTargetedAds(true, true);  // in the settings
        ASSERT_TRUE(Wait([&] { return isKept(OptionOn); }));
        AccountManager::Instance()->Logout();
        // ComesToLobby closes adverts but answers no policy, so a repeated question would keep it
        // from the lobby.
        EXPECT_TRUE(ComesToLobby()) << "asked again: " << policy.type;
        EXPECT_TRUE(OptionManager::Instance()->IsTargetedAD()) << "his consent is forgotten: " << policy.type;
    }
    Settings::Override("PrivacyPolicyType", "0");
    GDPRManager::Instance()->m_PrivacyPolicyType = 0;  // lives longer than this test
}

TEST_F(Title, ABannedPlayerGetsNoFurther) {
    StartGame();
    ASSERT_TRUE(ComesToLobby());
    const auto given = std::async(std::launch::async, [&, id = AccountManager::Instance()->GameID()] {
        return game->AtCounter().orders.at("give")({{"player", id}, {"ban", "2"}});
    });
    // The notice has to get through although touches are blocked for much longer than the test
    // waits.
    UIPopupPanelManager::Instance()->OpenTouchDefence(100);  // for an answer that will not come
    ASSERT_TRUE(Wait([] { return IsShown("objDisconnected"); }));
    PopupUI::OpenFriendBusy(0, {});  // whoever waited for a friend hears this too
    EXPECT_TRUE(Wait([] { return IsShown("objDisconnected"); })) << "or he would stay in a lobby without a server";
    Press("btnOkCenter");
    EXPECT_TRUE(Wait([] { return IsShown("btnBanQnA"); }));
    // The title rests here and does not try to sign in again.
    EXPECT_EQ(FindFirst<PhaseTitle>()->CurrentState(), TitleState::None);
}

}  // namespace
}  // namespace bowling
