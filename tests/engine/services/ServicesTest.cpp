/*
 * Checks how rewarded videos, the social network, the store and the opening of links answer the
 * game. Apart from links, which answer at once, a listener is bound to the question and the answer
 * comes in a later frame, so the tests ask, run frames and then look at what the listener kept.
 * The mood set for a service decides whether it succeeds, fails or stays silent. The listener
 * belongs to the fixture, so it still exists while the teardown resets the engine.
 */
#include "engine/formats/Json.h"
#include "engine/loop/Loop.h"
#include "engine/services/Adverts.h"
#include "engine/services/Device.h"
#include "engine/services/Microblog.h"
#include "engine/services/SocialNetwork.h"
#include "engine/services/Store.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "engine/time/WallClock.h"

#include <gtest/gtest.h>

#include <set>

using namespace engine;

namespace {

/// Hears all answers and keeps the last.
struct Listener {
    int                         count = 0;
    Adverts::Result             film{};
    SocialNetwork::Reply        reply;
    SocialNetwork::RequestReply sent;
    int                         code = 0;

    void OnDone() { ++count; }
    void OnFilm(Adverts::Result result) { ++count, film = result; }
    void OnReply(const SocialNetwork::Reply& answer) { ++count, reply = answer; }
    void OnSent(const SocialNetwork::RequestReply& answer) { ++count, sent = answer; }
    void OnBought(bool, const std::string&, int result) { ++count, code = result; }
};

class ServicesTest : public testing::Test {
protected:
    void     SetUp() override { Files::UseScratchFolders(); }
    void     TearDown() override { ResetEngine(); }
    Listener listener;
};

TEST_F(ServicesTest, StandInsAnswerLaterAndAsTold) {
    Service<RewardedVideos>().Start("", true);
    struct Case {
        Mood            mood;
        float           delay;
        int             framesUntilAnswer;  // 0: never
        Adverts::Result result;
    };
    for (const auto& [mood, delay, frames, result] : {Case{Mood::Succeeds, 0, 1, Adverts::Result::Finished},
                                                      {Mood::Fails, 0, 1, Adverts::Result::Failed},
                                                      {Mood::Succeeds, 0.1f, 5, Adverts::Result::Finished},
                                                      {Mood::IsSilent, 0, 0, {}}}) {
        SetMood("RewardedVideos", mood, delay);
        // Clears count and result; the silent case compares the result with this default value.
        listener = {};
        // Also a question from posted work, at the very beginning of a frame, is answered in the next one.
        Post([&] { Service<RewardedVideos>().Show("", Bind<&Listener::OnFilm>(&listener)); });
        // Runs the posted question; the answer must not come in this same frame.
        RunFrames(1);
        EXPECT_EQ(listener.count, 0);
        // Stops one frame short of the answer: a delay of 0.1 s takes five frames of 0.02 s, so
        // four run here and the next brings it. The silent case gets 100 frames instead.
        RunFrames(frames ? frames - 1 : 100);
        EXPECT_EQ(listener.count, 0);
        RunFrames(1);
        EXPECT_EQ(listener.count, frames ? 1 : 0);
        EXPECT_EQ(listener.film, result);
    }
}

TEST_F(ServicesTest, TheSocialNetworkKnowsPeople) {
    SocialNetwork& network = Service<SocialNetwork>();
    const auto     ask     = [&](const std::string& query) {
        network.Get(query, Bind<&Listener::OnReply>(&listener));
        RunFrames(1);
        return Json::Parse(listener.reply.text).value_or(Json());
    };
    ask("/me/friends");
    EXPECT_NE(listener.reply.error, "");  // not before the player is logged in
    network.LogIn({"email"}, Bind<&Listener::OnDone>(&listener));
    // Logging in is answered in the next frame, too, and until then the player does not count as
    // logged in.
    EXPECT_FALSE(network.IsLoggedIn());
    RunFrames(1);
    ASSERT_TRUE(network.IsLoggedIn());

    const Json friends = ask("/me/friends?fields=installed,name,id&limit=5000")["data"];
    ASSERT_GT(friends.Items().size(), 3u);
    const std::string id = friends.Items()[0]["id"].Text();
    // Asked by ids, the network answers with an object keyed by id, not with a list.
    EXPECT_EQ(ask("/?ids=" + id)[id]["name"], friends.Items()[0]["name"]);
    EXPECT_NE(ask("/" + network.UserId() + "?fields=id,first_name,email")["first_name"].Text(), "");
    ask("/" + id + "/picture?g&width=128&height=128");
    // A PNG file begins with these bytes.
    EXPECT_TRUE(listener.reply.picture.starts_with("\x89PNG"));
    const Json guest = ask("/me/invitable_friends?limit=5000")["data"].Items().at(0);
    // Without its first eight characters the address is a path that Files can read.
    EXPECT_TRUE(Files::Read(guest["picture"]["data"]["url"].Text().substr(8)));

    network.Send({.text = "Come and play", .to = {id}}, Bind<&Listener::OnSent>(&listener));
    RunFrames(1);
    EXPECT_EQ(listener.sent.to, std::vector<std::string>{id});
}

TEST_F(ServicesTest, TheSocialNetworkHasOtherGuestsEachDayAndNobodyStaysWhomSomebodyElseIs) {
    SocialNetwork& network = Service<SocialNetwork>();
    const auto     logIn   = [&] {
        network.LogIn({"email"}, Bind<&Listener::OnDone>(&listener));
        RunFrames(1);
        return network.UserId();
    };
    std::set<std::string> players, guests;
    const std::string     first = logIn();
    Preferences::EraseAll();
    EXPECT_EQ(logIn(), first) << "lost preferences make nobody another person";
    // Logging out and giving up after each round lets the next login be somebody new, 13 times in
    // a row.
    for (int time = 0; time < 13; ++time, network.LogOut(), network.GiveUp()) players.insert(logIn());
    EXPECT_EQ(players.size(), 13u);
    logIn();
    for (int day = 1; day <= 5; ++day) {
        // The guests depend on the date: five days with ten each make 50 entries, of which 40 are
        // different people, so some come again.
        WallClock::Set(DateTime(2026, 5, day));
        network.Get("/me/invitable_friends?limit=5000", Bind<&Listener::OnReply>(&listener));
        RunFrames(1);
        const Json today = Json::Parse(listener.reply.text).value_or(Json())["data"];
        EXPECT_EQ(today.Items().size(), 10u);
        for (const Json& guest : today.Items()) guests.insert(guest["id"].Text());
    }
    WallClock::FollowMachine();
    EXPECT_EQ(guests.size(), 40u);
}

TEST_F(ServicesTest, TheStoreSellsOnlyWhatItHas) {
    Store& store = Service<Store>();
    store.SetProducts({"chips"});
    store.OnCompleted = Bind<&Listener::OnBought>(&listener);
    // Zero is the code of a completed purchase; a product not offered is answered as cancelled
    // even when the mood is to succeed.
    for (const auto& [product, mood, code] : {std::tuple("chips", Mood::Succeeds, 0),
                                              {"chips", Mood::Fails, Store::Cancelled},
                                              {"none", Mood::Succeeds, Store::Cancelled}}) {
        SetMood("Store", mood);
        store.Buy({.row = 7, .productId = product});
        RunFrames(1);
        EXPECT_EQ(listener.code, code);
        // The current purchase names the product asked for, whether or not it was sold.
        EXPECT_EQ(store.current.productId, product);
    }
    // Counts afresh, so that the one answer below is that of the restoring, which comes through
    // the same event as a purchase.
    listener.count = 0;
    SetMood("Store", Mood::Succeeds);
    store.Restore();
    RunFrames(1);
    EXPECT_EQ(listener.count, 1);
    EXPECT_TRUE(store.isRestoring);
}

TEST_F(ServicesTest, OnlyHarmlessLinksAreOpened) {
    // Web, mail and market addresses are opened; the file and script schemes, a bare path and
    // empty text below give false.
    for (const std::string address : {"https://example.com", "mailto:a@example.com", "market://details"})
        EXPECT_TRUE(Service<Device>().OpenLink(address));
    for (const std::string address : {"file:///etc/passwd", "javascript:x", "/bin/sh", ""})
        EXPECT_FALSE(Service<Device>().OpenLink(address));
}

}  // namespace
