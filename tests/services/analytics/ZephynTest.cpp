/*
 * Checks the body that the analytics client sends, its delivery through a failing network, and the
 * device facts it reports. For the delivery a real web server with a database runs beside the
 * client, and both are torn down and rebuilt at random while events are queued. The data file of
 * the client and the database survive that, so together they have to account for all events. At
 * the end the rows in the database are compared with the numbers that were queued.
 */
#include "services/analytics/Zephyn.h"

#include "engine/loop/Loop.h"
#include "engine/storage/Files.h"
#include "engine/storage/Settings.h"
#include "server/web/WebServer.h"
#include "services/analytics/ClientInit.h"

#include <gtest/gtest.h>

#include <random>

namespace bowling {
namespace {

using engine::Settings::Text;

TEST(Zephyn, WhatTheServiceReads) {
    const std::string about = R"({"global_parameters":{"timestamp":5,"user_id":"7","session_id":"s"},"events":{)";
    const auto        body  = [](std::vector<std::pair<const char*, const char*>> events) {
        // Times are divided by 10,000 and the rest is dropped: the sending time 59,999 gives
        // timestamp 5, and an event at 10,000 gives timestamp 1 and age 4. Further events follow
        // in steps of 10,000, that is, one second each.
        Zephyn::Package package;
        int64_t         time = 10'000;
        for (const auto& [type, json] : events) package.push_back({"7", "s", type, json, time}), time += 10'000;
        return Zephyn::BuildBody(package, 59'999);
    };
    EXPECT_EQ(body({{"share", R"({"a":1})"}}), about + R"("share":[{"timestamp":1,"event_age":4,"a":1}]}})");
    // Events are gathered by type, with share before tutorial though it was queued later, and keep
    // their order within a type. Text that is no JSON loses its fields, but the event itself is
    // still sent.
    EXPECT_EQ(body({{"tutorial", R"({"a":1})"}, {"share", "x{ }"}, {"tutorial", "{}"}}),
              about + R"("share":[{"timestamp":2,"event_age":3}],)"
                      R"("tutorial":[{"timestamp":1,"event_age":4,"a":1},{"timestamp":3,"event_age":2}]}})");
}

/// The service in all its moods, which also dies at any moment, and a client that does the same.
class Road : public testing::Test {
protected:
    // The scratch folders come first, since the paths of the database, of the server files and of
    // the client all begin with the data folder.
    Road() {
        Files::UseScratchFolders();
        SetFrameLength(0.1f);
        database = std::make_unique<Database>(Files::DataFolder() + "/accounts.db");
        accounts = std::make_unique<Accounts>(*database);
        OpenServer();
        BeginAnew();
    }
    void TearDown() override { ResetEngine(); }

    // A restarted server takes the port of the one before it, because the client holds on to the
    // address it was given. The old server has to be gone before the port can be used again.
    // Accounts and database live on outside it.
    void OpenServer() {
        const int port = server ? server->Port() : 0;
        server.reset();
        server = std::make_unique<WebServer>(*accounts, WebServer::Param{.port = port, .files = Files::DataFolder() + "/files"});
    }
    // The old client is destroyed before the new one opens the same file. User and session are not
    // carried over; the loop of the test sets them before each event it queues.
    void BeginAnew() {
        client.reset();
        client = std::make_unique<Zephyn>(
            Zephyn::Service{server->Address() + "analytics", Text("ZephynKey"), Text("ZephynHmacKey")}, Path());
    }
    // A frame counts as 0.1 seconds of game time but takes hardly any real time, so while a
    // request is under way a short real sleep lets the server get on with it.
    void GoOn(int frames) {
        for (; frames > 0; --frames) {
            RunFrames(1);
            client->Move();
            if (client->IsSending()) std::this_thread::sleep_for(std::chrono::microseconds(300));
        }
    }
    static std::string Path() { return Files::DataFolder() + "/Zephyn.data"; }

    // The order matters at destruction, which runs from the last to the first: the client goes
    // before the server, and the server before the accounts and the database it refers to.
    std::unique_ptr<Database>  database;
    std::unique_ptr<Accounts>  accounts;
    std::unique_ptr<WebServer> server;
    std::unique_ptr<Zephyn>    client;
};

TEST_F(Road, EachEventArrivesOnceWhateverDiesOnTheWay) {
    using Mood               = WebServer::Mood;
    constexpr int Events     = 1000;
    const auto    newAccount = [&] { return accounts->ByUid(accounts->Register().value()).value().value(); };
    const Account players[]  = {newAccount(), newAccount()};
    // The fixed seed makes the draws the same in each run.
    std::mt19937  chance(1);
    const auto    isHit = [&](int of) { return chance() % static_cast<unsigned>(of) == 0; };

    for (int i = 0; i < Events; ++i) {
        // Thirty events make a session, and the two players take turns: event 45 belongs to
        // session1 and the second player, event 65 to session2 and the first.
        const int who     = i / 30 % 2;
        client->userId    = players[who].Alias();
        client->sessionId = "session" + std::to_string(i / 30);
        ASSERT_TRUE(client->Queue(isHit(3) ? "share" : "ranking", R"({"number":)" + std::to_string(i) + "}"));
        if (isHit(4)) GoOn(static_cast<int>(chance() % 60));
        // About one event in fifteen changes the mood, half of the time to Well and otherwise to
        // one of the four bad ones.
        if (isHit(15))
            server->SetMood(isHit(2) ? Mood::Well
                                     : std::array{Mood::Silent, Mood::Broken, Mood::Slow, Mood::Maintenance}[chance() % 4]);
        if (isHit(25)) OpenServer();
        if (isHit(25)) BeginAnew();
        // Halfway a piece of a record is added to the file while no client has it open; the next
        // client must get past it without losing or repeating an event.
        if (i == Events / 2) {
            client.reset();
            Files::Append(Path(), "userId 0000100");  // it died while it wrote the next one
            BeginAnew();
        }
    }
    server->SetMood(Mood::Well);
    // An empty or absent file means that nothing waits to be sent. The limit of 200 rounds keeps a
    // client that gets stuck from hanging the test.
    for (int tries = 0; tries < 200 && Files::Read(Path()).value_or("") != ""; ++tries) GoOn(100);

    const auto rows = database->Query("SELECT pid, session, fields FROM reports").value();
    EXPECT_EQ(rows.size(), size_t{Events});
    // A thousand rows without a repeated number mean that no event was lost and none came twice;
    // the row count alone would not show a loss made up by a duplicate.
    std::set<int> seen;
    for (const Json& row : rows) {
        // The number inside the event is enough to work out again which player and session it was
        // queued for.
        const int number = Json::Parse(row["fields"].Text()).value()["number"].To<int>();
        EXPECT_TRUE(seen.insert(number).second) << number << " has come twice";
        EXPECT_EQ(row["pid"].To<int>(), players[number / 30 % 2].pid);
        EXPECT_EQ(row["session"].Text(), "session" + std::to_string(number / 30));
    }
}

TEST(ClientInit, DeviceAndTimeZoneAsTheServiceKnowsThem) {
    using namespace ZephynFill;
    // The sign stands once in front and hours and minutes follow without it: minus 570 minutes
    // become -09:30.
    for (const auto& [minutes, text] :
         {std::pair(0, "GMT+00:00"), {9 * 60, "GMT+09:00"}, {5 * 60 + 45, "GMT+05:45"}, {-9 * 60 - 30, "GMT-09:30"}})
        EXPECT_EQ(GetTimezoneOffset(TimeSpan(0, 0, minutes, 0)), text);
    // On Android the size in pixels does not decide alone: the same 1080 by 1920 is a phone with
    // 420 and a tablet with 0 as the last argument.
    EXPECT_EQ(GetDeviceType("android", "", {1080, 1920}, 420), "Phone");
    EXPECT_EQ(GetDeviceType("android", "", {1600, 2560}, 240), "Tablet");
    EXPECT_EQ(GetDeviceType("android", "", {1080, 1920}, 0), "Tablet");
    EXPECT_EQ(GetDeviceType("ios", "iPod touch", {}, 0), "Phone");
    EXPECT_EQ(GetDeviceType("ios", "iPad8,1", {}, 0), "Tablet");
    // The answer for an unknown device names what was not recognised, the model on iOS and
    // otherwise the platform.
    EXPECT_EQ(GetDeviceType("ios", "Watch", {}, 0), "Unknown (model=\"Watch\")");
    EXPECT_EQ(GetDeviceType("linux", "", {}, 0), "Unknown (platform=\"linux\")");
    // Joined into one text, the four codes are ko, vi, zh and two dashes for an unknown language.
    EXPECT_EQ(GetSystemLanguage(SystemLanguage::Korean) + GetSystemLanguage(SystemLanguage::Vietnamese) +
                  GetSystemLanguage(SystemLanguage::ChineseTraditional) + GetSystemLanguage(SystemLanguage::Unknown),
              "kovizh--");
}

}  // namespace
}  // namespace bowling
