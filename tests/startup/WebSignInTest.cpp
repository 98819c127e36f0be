/*
 * Checks how a web server's reply is taken over into the account, the physics, the attendance book
 * and the subscription. The fixture builds the smallest reply that is accepted, and each test adds
 * or spoils fields before applying it. A full sign-in has to come before ApplyNewDay, which
 * compares the reply with the day known so far. The data lives in singletons, so the destructor
 * resets the engine after each test.
 */
#include "core/define/Shop.h"
#include "startup/title/WebSignIn.h"

#include "data/AccountManager.h"
#include "data/AccountStatisticsManager.h"
#include "data/AttendanceManager.h"
#include "data/SubscribeManager.h"
#include "engine/loop/Loop.h"
#include "engine/storage/Files.h"

#include <gtest/gtest.h>

namespace bowling {
namespace {

class WebSignIn : public testing::Test {
protected:
    WebSignIn() {
        Files::UseScratchFolders();
        // These fields must be present as numbers. Since all are 1, the port read from the reply
        // is 1 as well.
        for (const char* key : {"g15", "c06", "a02", "a41", "c11", "g16", "g17", "g18", "g19", "g37",
                                "g38", "g39", "g40", "h16", "h17", "h18", "h19", "g41", "g42", "a05"})
            reply.Set(key, 1);
        reply.Set("a04", "").Set("c10", "127.0.0.1");
    }
    ~WebSignIn() { ResetEngine(); }

    Json            reply;
    AccountManager& account = *AccountManager::Instance();
};

TEST_F(WebSignIn, ChangesNothingUnlessTheReplyIsComplete) {
    account.PID          = 0;
    account.IsDeliberate = true;
    for (const auto& [key, wrong] : std::vector<std::pair<const char*, Json>>{
             {"a02", "7"}, {"a04", Json()}, {"c10", ""}, {"h19", Json()}, {"a05", Json::List()}}) {
        // Spoils a fresh copy each time, so the one key named in the message is the cause of the
        // refusal.
        Json broken = reply;
        broken.Set(key, wrong);
        EXPECT_FALSE(ApplyWebSignIn(broken, false)) << key;
    }
    EXPECT_EQ(account.PID, 0);
    // A complete reply turns this to false, so true proves that no refused reply was applied
    // halfway.
    EXPECT_TRUE(account.IsDeliberate);
    const auto server = ApplyWebSignIn(reply, false);
    ASSERT_TRUE(server);
    EXPECT_EQ(server->port, 1);
    EXPECT_EQ(account.Name->size(), 9u) << "the game id: the account id is a password";
    EXPECT_FALSE(account.IsDeliberate);
    // The reply has no g27, the part that brings the attendance book.
    EXPECT_FALSE(account.CanPlayAttendance);
}

TEST_F(WebSignIn, TunesThePhysicsAndKeepsWhatItDoesNotName) {
    const auto& sets = *AccountStatisticsManager::Instance();
    // Friction, mass and bounciness come in thousandths: 150 becomes 0.15, 250 becomes 0.25 and
    // 400 becomes 0.4.
    reply.Set("g48", 150).Set("g51", 7).Set("g82", 250).Set("g97", 400);
    ASSERT_TRUE(ApplyWebSignIn(reply, false));
    EXPECT_FLOAT_EQ(sets.physics.ball.dynamicFriction, 0.15f);
    EXPECT_EQ(sets.physics.ball.frictionCombine, CombineMode::Multiply);
    EXPECT_FLOAT_EQ(sets.physics100.pinMass, 0.25f);
    EXPECT_FLOAT_EQ(sets.PinBounciness_Challenge, 0.4f);
}

TEST_F(WebSignIn, BringsTheAttendanceBook) {
    reply.Set("g27", *Json::Parse(R"({"g28": 2, "g29": -1, "g30": 600,
        "ArrAttendanceReward": [{"g28": 1, "d10": 1, "d07": 500}, {"g28": 2, "d10": 5, "d06": 4, "d07": 2}]})"));
    ASSERT_TRUE(ApplyWebSignIn(reply, false));
    const AttendanceManager& book = *AttendanceManager::Instance();
    EXPECT_TRUE(account.CanPlayAttendance);
    EXPECT_EQ(book.GetRemainNextAttendanceTime(), -1);
    // Rewards are looked up by their g28 written as text. The second entry has 4 in d06, which is
    // SizeUp; there is no third, so the lookup comes back empty.
    EXPECT_EQ(book.GetRewardInfo("2")->itemId, CommonDefine::InGameItem::SizeUp);
    EXPECT_FALSE(book.GetRewardInfo("3"));
}

TEST_F(WebSignIn, BringsANewDayToWhoHasPlayedPastMidnight) {
    // Each question carries a token of its own, 100 plus the day, so 105 at the end shows that the
    // fifth day's reply was taken.
    const auto ask = [this](int day) {
        reply.Set("c06", 100 + day).Set("g27", Json().Set("g28", day).Set("g29", 3600));
        return ApplyNewDay(reply);
    };
    reply.Set("g27", Json().Set("g28", 4).Set("g29", 3600));
    ASSERT_TRUE(ApplyWebSignIn(reply, false));
    SubscribeManager& club    = *SubscribeManager::Instance();
    // All three are cleared after the sign-in, so a later true can only come from the new day.
    account.CanPlayAttendance = club.IsTodayReward = club.IsFirstSubscribeLogin = false;  // he has had all that
    EXPECT_FALSE(ask(4)) << "it was asked too early";
    EXPECT_FALSE(account.CanPlayAttendance || club.IsTodayReward);
    EXPECT_TRUE(ask(5));
    EXPECT_TRUE(account.CanPlayAttendance && club.IsTodayReward && club.IsFirstSubscribeLogin);
    EXPECT_EQ(account.Token, 105) << "the last one opens nothing any more";
}

}  // namespace
}  // namespace bowling
