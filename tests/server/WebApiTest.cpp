/*
 * Runs the client's own web calls against a server on this machine, with a database in a scratch
 * folder. A test sends a request through api, Wait runs the loop until the answers are in, and
 * OnReply leaves the latest one in success, code and reply. Since these fields are overwritten by
 * each answer, they have to be read before the next Wait. Open can be called again in the middle
 * of a test to play a restart on the same files. The last two tests talk to WebApi and Accounts
 * directly.
 */
#include "core/ShardConfigInfo.h"
#include "engine/loop/Loop.h"
#include "engine/storage/Credentials.h"
#include "engine/storage/Files.h"
#include "engine/storage/Settings.h"
#include "engine/time/Pace.h"
#include "net/web/OVApi.h"
#include "net/web/WWWManager.h"
#include "server/web/WebServer.h"
#include "simulation/pins/RackModel.h"

#include <gmock/gmock.h>

using namespace bowling;
using Mood = WebServer::Mood;

namespace {

/// The client's calls against a real server on this machine.
class WebApiTest : public testing::Test {
public:
    // Text that is no valid JSON becomes a null value, so a test can tell a missing answer with
    // IsNull.
    void OnReply(bool isSuccess, int errorCode, const std::string& text) {
        ++replies;
        success = isSuccess;
        code    = errorCode;
        reply   = Json::Parse(text).value_or(Json());
    }

protected:
    void SetUp() override {
        // Has to come before Open, which puts the database into the data folder.
        Files::UseScratchFolders();
        SetPace(1);
        Open();
    }
    void TearDown() override { ResetEngine(); }

    void Open() {
        // The old server goes first because it works on the accounts and the database that are
        // replaced next. The addresses are taken from the new server each time.
        server.reset();
        database = std::make_unique<Database>(Files::DataFolder() + "/accounts.db");
        accounts = std::make_unique<Accounts>(*database);
        server =
            std::make_unique<WebServer>(*accounts, WebServer::Param{.files = Files::DataFolder() + "/files", .gamePort = 32100});
        Settings::Override("VersionCheckUrl", server->Address() + "VersionCheck.aspx");
        api->SetBaseUrl(server->Address());
    }
    bool Wait(int count = 1) {
        // Counts from the answers already in when it is called, so requests are sent before it and
        // several can be awaited together.
        const int wanted = replies + count;
        return RunUntil([&] { return replies >= wanted; }, 5);
    }
    std::string NewAccount() {
        api->Registration(onReply);
        EXPECT_TRUE(Wait() && success);
        return reply["UID"].Text();
    }

    std::unique_ptr<Database>  database;
    std::unique_ptr<Accounts>  accounts;
    std::unique_ptr<WebServer> server;
    OVApi*                     api     = OVApi::Instance();
    OVApi::ResponseCallback    onReply = Bind<&WebApiTest::OnReply>(this);

    int  replies = 0, code = -1;
    bool success = false;
    Json reply;
};

TEST_F(WebApiTest, FromAFirstStartToASignInAndAgainLater) {
    // No server is expected at this address: the version check has to find its own through the
    // setting, and its answer then names the server for the calls that follow.
    api->SetBaseUrl("http://127.0.0.1:1/");
    api->VersionCheck(ClientVersion::webServerVersion, {{eServerType::eServerType_Real, 228}}, "", onReply);
    ASSERT_TRUE(Wait() && success);
    EXPECT_EQ(reply["resourceversion"].To<int>(), 228);
    // The client has version 228 already, so there is nothing to fetch and the list is absent.
    EXPECT_EQ(reply.Find("arrresourcefileurl"), nullptr);
    api->SetBaseUrl(reply["loginserverurl"].Text());

    const std::string uid = NewAccount();
    EXPECT_EQ(uid.size(), 32u);
    Open();  // as if it had been killed
    for (const auto& [id, type] : {std::pair(uid, 1), {std::string("stranger"), 0}}) {
        // c02 tells a known account from an unknown one, also after the restart. The -1 makes a
        // missing value differ from both.
        api->CheckUserType(id, onReply);
        ASSERT_TRUE(Wait() && success);
        EXPECT_EQ(reply["c02"].To(-1), type) << id;
    }
    api->Login(uid, onReply);
    ASSERT_TRUE(Wait() && success);
    EXPECT_EQ(reply["a02"].To<int>(), 1);
    EXPECT_EQ(reply["c10"].Text(), "127.0.0.1");
    EXPECT_EQ(reply["c11"].To<int>(), 32100);
    // The mass goes out times 1000 as a whole number and must match what the simulation itself
    // uses.
    EXPECT_EQ(reply["g58"].To<int>(), std::lround(PhysicsSet().pinMass * 1000));
    for (const char* key : {"c06", "a41", "g15", "g16", "g19", "g37", "g40", "h16", "h19"})
        EXPECT_TRUE(reply[key].IsWhole()) << key;
    // The default of true makes the check fail if the key is missing.
    EXPECT_FALSE(reply["g26"].To(true)) << "there is no newer version";
    Settings::Override("NewestVersion", "v99.0.0");
    api->Login(uid, onReply);
    ASSERT_TRUE(Wait() && success);
    EXPECT_TRUE(reply["g26"].To<bool>());
    Settings::Override("NewestVersion", "");

    api->DormantAccount(uid, 1, onReply);
    api->Login(uid, onReply);
    // Both requests are awaited together, so code belongs to the sign-in that came last, which is
    // refused with 4.
    ASSERT_TRUE(Wait(2));
    EXPECT_EQ(code, 4);
    api->DormantAccount(uid, 1, onReply);
    EXPECT_TRUE(Wait() && success) << "the first answer may have been lost";
}

TEST_F(WebApiTest, OffersNewerDataFiles) {
    // The client ends at 230 with two files, the balls of 229 and the pins of 230. Folder 99 is
    // too old, the draft has more than a number for its name, and 232 appears only after the
    // server has started.
    Files::WriteAtomic(Files::DataFolder() + "/files/patch/229/New_RefBall.xts", "balls");
    Files::WriteAtomic(Files::DataFolder() + "/files/patch/99/New_RefBall.xts", "old");
    Files::WriteAtomic(Files::DataFolder() + "/files/patch/230/New_RefPin.xts", "pins");
    Files::WriteAtomic(Files::DataFolder() + "/files/patch/231 draft/New_RefBall.xts", "unfinished");
    Open();
    Files::WriteAtomic(Files::DataFolder() + "/files/patch/232/New_RefBall.xts", "not what the server plays by");
    api->VersionCheck(ClientVersion::webServerVersion, {}, "", onReply);
    ASSERT_TRUE(Wait() && success);
    EXPECT_EQ(reply["resourceversion"].To<int>(), 230);
    ASSERT_EQ(reply["arrresourcefileurl"].Items().size(), 2u) << "a patch adds to the one before";
    const Transfer file({.address = reply["arrresourcefileurl"].Items()[0].Text()});
    ASSERT_TRUE(RunUntil([&] { return file.IsDone(); }, 5));
    EXPECT_EQ(file.Reply().bytes, "balls");

    api->VersionCheck(10018, {}, "", onReply);
    ASSERT_TRUE(Wait());
    EXPECT_EQ(code, 3);
}

TEST_F(WebApiTest, HasThePagesThatTablesAndTextsName) {
    const ShardConfigInfo& config = *ShardConfigInfo::Instance();
    // config refers to the same object, so it sees what Load brings.
    ShardConfigInfo::Instance()->Load();
    for (const std::string& address :
         {config.PrivacyPolicyURL(), config.TermsAndConditionsURL(), Localisation::Get("SNSFeed_PictureUrl")}) {
        const Transfer page({.address = server->Address() + WWWManager::MakePrivateKey(address)});
        ASSERT_TRUE(RunUntil([&] { return page.IsDone(); }, 5));
        EXPECT_EQ(page.Reply().error, "") << address;
    }
}

TEST_F(WebApiTest, ABadServerEndsInAFailureAndTheQueueMovesOn) {
    // Shortened so that a silent server is given up after 0.3 seconds, well within the 5 of Wait.
    // The value is static, so it is put back at the end.
    const float usual = std::exchange(WWWManager::_cfTimeOutMaxTime, 0.3f);
    for (const Mood mood : {Mood::Silent, Mood::Slow, Mood::Broken}) {
        server->SetMood(mood);
        api->CheckUserType("a", onReply);
        ASSERT_TRUE(Wait()) << static_cast<int>(mood);
        EXPECT_EQ(std::tuple(success, code, reply.IsNull()), std::tuple(false, 0, true));
        server->SetMood(Mood::Well);
        // A new account right after each failure shows that the failed request no longer blocks
        // the queue.
        NewAccount();
    }
    server->SetMood(Mood::Maintenance);
    api->VersionCheck(ClientVersion::webServerVersion, {}, "", onReply);
    ASSERT_TRUE(Wait());
    EXPECT_EQ(code, 4);
    EXPECT_GT(reply["closedserverendutctime"].To<int>(), 0);
    WWWManager::_cfTimeOutMaxTime = usual;
}

TEST_F(WebApiTest, NobodyHearsOfDroppedRequests) {
    server->SetMood(Mood::Silent);
    api->CheckUserType("a", onReply);
    api->CheckUserType("b", onReply);
    // Lets the first request get under way while the server stays silent, so StopAll has to drop a
    // running request as well.
    RunFor(0.1f);
    server->SetMood(Mood::Well);
    api->StopAll();
    NewAccount();
    // Gives a late answer time to arrive; the only one counted must be that of the registration.
    RunFor(0.3f);
    EXPECT_EQ(replies, 1);
}

TEST_F(WebApiTest, ASocialIdAloneProvesNothing) {
    constexpr auto    Person = "social/1001";
    const std::string alice = NewAccount(), other = NewAccount();
    const auto        ask = [&](const std::string& uid) {
        api->SwitchAccount(false, uid, "1001", "", onReply, EACCOUNT_SWITCH_TYPE::None, "");
        EXPECT_TRUE(Wait());
        return std::pair(code, reply["UID"].Text());
    };
    // The first call ties the social id to this account and leaves a secret on the machine, which
    // is read below.
    EXPECT_EQ(ask(alice), std::pair(1, alice));

    const std::string secret = Credentials::Get(Person);
    Credentials::Erase(Person);  // a stranger's machine
    // Without the secret the same id gets code 45 and no UID; with it, the call made for the other
    // account leads back to the first one.
    EXPECT_EQ(ask(other), std::pair(45, std::string()));
    EXPECT_EQ(reply["a13"].To<int>(), 10000);
    Credentials::Put(Person, secret);  // Alice on a new phone
    EXPECT_EQ(ask(other), std::pair(1, alice));

    api->LoginFacebook(alice, "1002", "", "", onReply);
    ASSERT_TRUE(Wait());
    EXPECT_EQ(code, 47);  // she is somebody already
}

TEST_F(WebApiTest, ABrokenStorageNeverMeansANewPlayer) {
    // The path treats the database file as if it were a folder, so nothing can be opened there.
    Database broken(Files::DataFolder() + "/accounts.db/no-folder.db");
    Accounts none(broken);
    WebApi   api(none, {});
    // Each page has to answer with a Result of false; a missing one counts as true here and fails
    // the check.
    for (const char* page : {"CheckUserType", "Registration", "NewLogin", "SwitchAccount"})
        EXPECT_FALSE(api.Answer(page, Json::Object{{"UID", "a"}, {"a04", "1"}}, {})["Result"].To(true)) << page;
}

TEST_F(WebApiTest, TokensHoldUntilTheNextSignInAndGuessingEndsThem) {
    const std::string uid   = *accounts->Register();
    // Declarations in one line are carried out from left to right, so token is the newer one and
    // has replaced first.
    const int32_t     first = *accounts->MakeToken(uid), token = *accounts->MakeToken(uid);
    EXPECT_FALSE(*accounts->ByToken(uid, first));
    // Nine correct checks do not wear the token out, but five wrong ones end it, even for who
    // knows the right number.
    for (int i = 0; i < 9; ++i) EXPECT_TRUE(*accounts->ByToken(uid, token));
    for (int i = 0; i < 5; ++i) EXPECT_FALSE(*accounts->ByToken(uid, token + 1 + i));
    EXPECT_FALSE(*accounts->ByToken(uid, token));

    const Account account = **accounts->ByUid(uid);
    // The alias is a number filled up with zeros to nine digits, and it leads back to the same
    // account.
    EXPECT_EQ(account.Alias(), "000010000");
    EXPECT_EQ((*accounts->ByAlias("000010000"))->uid, uid);
}

}  // namespace
