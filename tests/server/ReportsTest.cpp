/*
 * Checks what becomes of packages of events that a game sends: a wrong signature or shape is
 * refused, an event sent again is not kept twice, and a withdrawn account takes its rows along.
 */
#include "server/web/Reports.h"

#include "engine/formats/Base64.h"
#include "engine/formats/Cipher.h"
#include "engine/storage/Files.h"
#include "engine/storage/Settings.h"

#include <gtest/gtest.h>

namespace bowling {
namespace {

// The events go in as they stand, so that a case can hand over a wrong shape.
std::string Package(const std::string& player, const std::string& events) {
    return R"({"global_parameters":{"timestamp":9,"user_id":")" + player + R"(","session_id":"s"},"events":)" + events + "}";
}
std::string Sum(const std::string& body) {
    return engine::ToBase64(engine::HmacSha1(body, engine::Settings::Text("ZephynHmacKey")));
}

TEST(Reports, OnlyWhatPlayersOfThisServerDoIsKeptOnceAndGoesWithThem) {
    engine::Files::UseScratchFolders();
    Database      database(engine::Files::DataFolder() + "/accounts.db");
    Accounts      accounts(database);
    Reports       reports(accounts);
    const Account player = accounts.ByUid(accounts.Register().value()).value().value();
    const auto    take   = [&](const std::string& body) { return reports.Take(body, Sum(body)); };
    // Counts line ends, one for each row; an empty event name asks for rows of all events.
    const auto    rows   = [&](const char* event = "") {
        const std::string text = reports.Print(player.Alias(), event);
        return std::ranges::count(text, '\n');
    };
    const std::string two = R"({"share":[{"timestamp":1,"event_age":0,"context":"x"},{"timestamp":2,"event_age":0}]})";

    EXPECT_EQ(reports.Take(Package(player.Alias(), two), Sum("something else")), 400);
    for (const char* wrong : {"[]", R"({"share":[{"event_age":0}]})", R"({"DROP TABLE":[{"timestamp":1}]})"})
        EXPECT_EQ(take(Package(player.Alias(), wrong)), 400) << wrong;
    EXPECT_EQ(rows(), 0);
    // The second time is answered like the first but adds nothing: 2 shared events and the noted
    // push make the 3 below.
    for (int times = 0; times < 2; ++times) EXPECT_EQ(take(Package(player.Alias(), two)), 200);
    EXPECT_EQ(take(Package("000099999", two)), 200) << "nobody learns who is known";
    EXPECT_TRUE(reports.Note(player.Alias(), "push", Json().Set("pushId", "x")));
    EXPECT_EQ(rows(), 3);
    EXPECT_EQ(rows("push"), 1);
    // Asked for no player in particular, it still finds 3, so the package of the unknown one was
    // not kept.
    EXPECT_EQ(std::ranges::count(reports.Print("", ""), '\n'), 3);

    EXPECT_TRUE(accounts.Withdraw(player));
    EXPECT_EQ(take(Package(player.Alias(), two)), 200);
    EXPECT_EQ(reports.Print("", ""), "");
}

}  // namespace
}  // namespace bowling
