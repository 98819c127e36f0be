/*
 * Tests what players and the house's people do as friends: requests, blocks, who is seen online,
 * gifts, invitations, search and battles. Rooms joins the parts that work on one House, and the
 * handlers set in Enter keep what a client was sent last in tables, tallies, online, found and
 * caller. A typical test enters players, sends requests through Ask and then reads the answer with
 * Last or from those fields. Pass moves both clocks before the rooms act, so what is due later
 * shows up after it.
 */
#include "HouseTest.h"

#include "core/CommonDefine.h"
#include "engine/math/Random.h"
#include "engine/time/WallClock.h"
#include "net/web/WebCommon.h"
#include "server/friends/HouseFriends.h"
#include "server/friends/Invitations.h"
#include "server/friends/PlayerSearch.h"
#include "server/matches/HouseRivals.h"

namespace bowling {
namespace {

using testing::AllOf;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;

using testing::StartsWith;

// 1'800'230'400 is a multiple of 86400, so Noon is twelve o'clock UTC.
constexpr int64_t Noon = 1'800'230'400 + 12 * 3600, Hour = 3600, Day = 24 * Hour;
// Numbers of persons, not of players: Person turns one into the pid under which the house plays
// it.
constexpr int     Mia = 2001, Maya = 1002, Asleep = 1012;

WireUID Alias(int pid) { return {Account::AliasOf(pid)}; }
int     Person(int id) { return FindHousePerson(id)->Pid(); }

class FriendsTest : public HouseTest {
protected:
    ~FriendsTest() { engine::WallClock::FollowMachine(); }

    /// All rooms that have to do with friends. A second one is the server after a crash.
    struct Rooms {
        // Parts are built on parts before them, so the members are declared in the order in which
        // they need each other: hosts comes after friends, gifts and battles.
        explicit Rooms(House& house, Accounts& accounts)
            : matches(house, std::make_unique<HouseRivals>(house)),
              friends(house, matches),
              gifts(house, friends),
              battles(house, matches, friends),
              hosts(house, friends, gifts, battles),
              search(house, accounts),
              invitations(house, friends) {}
        void Move() { friends.Move(), gifts.Move(), battles.Move(); }

        Matches       matches;
        Friends       friends;
        Gifts         gifts;
        FriendBattles battles;
        HouseFriends  hosts;
        PlayerSearch  search;
        Invitations   invitations;
    };

    // The result lets isNoon call this while the members are being built.
    static bool SetTime(int64_t time) {
        engine::WallClock::Set(TimeUtility::ToDateTime(static_cast<double>(time)));
        return true;
    }
    // However long the time, the rooms act once, at its end.
    void Pass(int64_t seconds) {
        SetTime(UnixNow() + seconds);
        now += static_cast<double>(seconds);
        rooms.Move();
    }
    Player& Enter(int pid) {
        Player&     player     = SignIn(pid);
        TestClient& client     = *clients[pid];
        client.SendFriendsInfo = [this, pid](HostId, const RmiContext&, const auto& friends, const auto& battles) {
            tables[pid] = friends, tallies[pid] = battles;
            return true;
        };
        client.NotifyOnlineFriendsVer2 = [this, pid](HostId, const RmiContext&, const auto& friends) {
            online[pid] = friends;
            return true;
        };
        // Just the caller is kept; auto&&... takes the other arguments, whatever they are.
        client.NotifyAbsentMessageFriend = [this](HostId, const RmiContext&, const WireUID& uid, auto&&...) {
            caller = uid;
            return true;
        };
        client.NotifySearchPlayer = [this](HostId, const RmiContext&, const auto& players) {
            found = players;
            return true;
        };
        // The handlers are in place before the rooms learn of him, or what is sent at sign-in
        // would be missed.
        house.Do([&] { rooms.friends.OnSignIn(player), rooms.battles.OnSignIn(player), rooms.hosts.OnSignIn(player); });
        return player;
    }
    void Leave(int pid) {
        // Friends has to hear of it while he is still signed in, since he is looked up among the
        // players.
        house.Do([&] { rooms.friends.OnSignOut(*house.players.At(pid)); });
        house.players.SignOut(pid);
    }
    /// As one of the town.
    Player& Connect(int pid, int person) {
        Player& player = Enter(pid);
        // The link is made after the rooms' OnSignIn has run, so the sign-in itself knows nothing
        // of the person.
        accounts.Link(player.GetAccount().uid, Accounts::Network::Social, std::to_string(person));
        return player;
    }
    void Befriend(int one, int other) {
        // A request and its acceptance, each sent by its own side. Accepting names the asker by
        // both alias and pid.
        Ask(one).InviteInGameFriendReq(ServerHost, context, other);
        Ask(other).AcceptInviteInGameFriendReq(ServerHost, context, Alias(one), one);
    }
    /// What he has heard last with that name.
    std::string Last(int pid, const std::string& name) {
        // Takes away what he has heard, lines with other names included, so a second call sees
        // just what came since. The result is empty if no line fits. The bracket keeps out a
        // longer name with the same beginning.
        std::string last;
        for (const std::string& line : clients.at(pid)->Heard())
            if (line.starts_with(name + "(")) last = line;
        return last;
    }

    /// As his client knows that one; none if he is not in the table.
    const CFriendInfo* InTable(int pid, int other) {
        const auto one = std::ranges::find(tables[pid], other, &CFriendInfo::m_i32PID);
        // Points into the kept table, so it holds until the next one is sent to him.
        return one == tables[pid].end() ? nullptr : &*one;
    }

    // Declared before rooms, so that the clock stands at noon when they are built.
    const bool isNoon = SetTime(Noon);
    Rooms      rooms{house, accounts};

    std::map<int, std::vector<CFriendInfo>>                    tables;
    std::map<int, Dictionary<WireUID, CFriendInfo_BattleData>> tallies;
    std::map<int, std::vector<CSendOnLineFriendInfo>>          online;
    std::vector<CSearchPlayerInfo>                             found;
    WireUID                                                    caller;  // who wanted to play while he was away
};

TEST_F(FriendsTest, TwoWhoBothWantItAreFriends) {
    for (const int pid : {1, 2, 3}) Enter(pid);
    const auto ask = [&](int pid, int other) {
        // The comma sends the request first and then gives the answer to it as the result.
        return Ask(pid).InviteInGameFriendReq(ServerHost, context, other), Last(pid, "InviteInGameFriendAck");
    };
    const auto accept = [&](int pid, int other) {
        return Ask(pid).AcceptInviteInGameFriendReq(ServerHost, context, Alias(other), other),
               Last(pid, "AcceptInviteInGameFriendAck");
    };
    const auto refuse = [&](int pid, int other) {
        return Ask(pid).RefuseInviteInGameFriendReq(ServerHost, context, Alias(other), other),
               Last(pid, "RefuseInviteInGameFriendAck");
    };
    const auto block = [&](int pid, int other) {
        return Ask(pid).BlockFriendReq(ServerHost, context, Alias(other)), Last(pid, "BlockFriendAck");
    };
    struct Case {
        const char* name;
        std::string heard;
        int         code;  // 1: it has worked
    };
    // Each builds on those before.
    const Case cases[] = {{"himself", ask(1, 1), 1801},
                          {"nobody", ask(1, 77), 1801},
                          {"nobody has asked", accept(2, 1), 1807},
                          {"asks", ask(1, 2), 1},
                          {"asks again", ask(1, 2), 1803},
                          {"accepts his own request", accept(1, 2), 1807},
                          {"refuses", refuse(2, 1), 1},
                          {"refuses again", refuse(2, 1), 1807},
                          {"asks anew", ask(1, 2), 1},
                          {"accepts", accept(2, 1), 1},
                          {"are friends", ask(2, 1), 1804},
                          {"a friend is blocked", block(2, 1), 1},
                          {"a stranger is not", block(2, 3), 1807},
                          {"asks", ask(3, 1), 1},
                          {"asks too", ask(1, 3), 1},
                          {"so they are friends", ask(1, 3), 1804}};
    // With the comma, code 1 does not match 1801 or another code that begins with 1.
    for (const Case& one : cases) EXPECT_THAT(one.heard, HasSubstr("nErrorCode=" + std::to_string(one.code) + ",")) << one.name;
    // A block leaves the friendship: 2 has blocked 1, and they still count as friends. 1 and 3
    // became friends because each asked the other, without an acceptance.
    EXPECT_TRUE(rooms.friends.AreFriends(1, 2) && rooms.friends.AreFriends(3, 1));
    EXPECT_FALSE(rooms.friends.AreFriends(2, 3));
}

TEST_F(FriendsTest, NobodyAsksWithoutEnd) {
    constexpr int Most = 200;
    for (const int pid : {1, 2, 3}) Enter(pid);
    house.Do([&] {
        // Pids 1001 to 1199 make 199 open requests, one below Most. The request to 2 is the 200th
        // and goes out, the one to 3 is one too many.
        for (int pid = 1001; pid < 1000 + Most; ++pid)
            house.Query("INSERT INTO bonds (pid, other, asked) VALUES (1, ?, 1)", {pid});
    });
    for (const int other : {2, 3}) Ask(1).InviteInGameFriendReq(ServerHost, context, other);
    EXPECT_NE(InTable(2, 1), nullptr);
    EXPECT_EQ(InTable(3, 1), nullptr) << "others would have to wait for his lists";
    // Brings the open requests that count back to 199, which leaves room for one.
    house.Do([&] { house.Query("UPDATE bonds SET isBlocked = 1 WHERE pid = 1 AND other = 1001"); });
    Ask(1).InviteInGameFriendReq(ServerHost, context, 3);
    EXPECT_NE(InTable(3, 1), nullptr) << "who is blocked takes nobody's place";
}

TEST_F(FriendsTest, EverybodyIsToldOnlyWhatConcernsHim) {
    Enter(1), Enter(2);
    Ask(1).InviteInGameFriendReq(ServerHost, context, 2);
    ASSERT_TRUE(InTable(2, 1));
    EXPECT_EQ(InTable(2, 1)->m_strUID, Alias(1));
    // 0 is a request that waits, 1 a friendship.
    EXPECT_EQ(InTable(2, 1)->m_btIsAccept, 0);
    EXPECT_TRUE(Friends::IsAsked(database, 2) && !Friends::IsAsked(database, 1));
    Ask(1).RequestFriendsInfo(ServerHost, context, {"1002"});
    EXPECT_FALSE(InTable(1, 2)) << "his own request";
    Ask(2).AcceptInviteInGameFriendReq(ServerHost, context, Alias(1), 1);
    ASSERT_TRUE(InTable(1, 2));
    EXPECT_EQ(InTable(1, 2)->m_btIsAccept, 1);
    EXPECT_FALSE(Friends::IsAsked(database, 2));
    EXPECT_EQ(online[1].size(), 1u);
    clients[1]->Heard();

    Leave(2);
    EXPECT_THAT(Last(1, "NotifyChangeFriendOnlineState"), HasSubstr("btType=0"));
    Enter(2);
    EXPECT_THAT(Last(1, "NotifyChangeFriendOnlineState"), HasSubstr("btType=1,i32Level=1,i64Chip=10000,bIsOnLineOnOff=True"));
    Ask(2).BlockFriendReq(ServerHost, context, Alias(1));
    EXPECT_THAT(Last(1, "NotifyChangeFriendOnlineState"), HasSubstr("btType=0")) << "for whom he has blocked he is away";
    // Leaving and coming back would each tell a friend something. The blocked one hears of
    // neither.
    Leave(2), Enter(2);
    EXPECT_EQ(Last(1, "NotifyChangeFriendOnlineState"), "");
    Ask(1).RequestOnlineFriendStageInfo(ServerHost, context);
    EXPECT_TRUE(online[1].empty());
    Leave(1);
    // Cleared so that player 1 can be found again only through a table sent after this point.
    tables[2].clear();
    Ask(2).UnBlockFriendReq(ServerHost, context, Alias(1));
    EXPECT_TRUE(InTable(2, 1)) << "or he would still be there for whoever had blocked him";
    EXPECT_TRUE(online[2].empty());
    Enter(1);

    // The last number is the winner. Each is told of the same game from his own side: a win of the
    // friend for 1, a win of his own for 2.
    house.Do([&] { rooms.friends.Count(1, 2, 2); });
    EXPECT_EQ(tallies[1][Alias(2)].m_i32FriendWinCnt, 1);
    EXPECT_EQ(tallies[2][Alias(1)].m_i32WinCnt, 1);
}

TEST_F(FriendsTest, WhoeverHidesIsNotSeenWhereHePlays) {
    constexpr int Hall = 1;
    Enter(1);
    Player& friendly = Enter(2);
    Befriend(1, 2);
    for (const int pid : {1, 2}) Ask(pid).JoinLaneReq(ServerHost, context, 0, Hall, true, false, 0);
    // When he hides, he stays in the list of online friends, but his stage is given as 0.
    for (const auto& [option, hall] : {std::pair(OptionOn, Hall), {OptionOff, 0}}) {
        house.Do([&] { friendly.Set(Value::Option, static_cast<int>(eActorOptionType::SHOW_ONLINE_STATUS), option); });
        Ask(1).RequestOnlineFriendStageInfo(ServerHost, context);
        ASSERT_EQ(online[1].size(), 1u);
        EXPECT_EQ(online[1][0].i32StageID, hall);
    }
    // Gives whoever is asked about three cleared challenges, so the next answer has a state to
    // report for the one friend.
    rooms.friends.ClearedBy = [](int) { return 3; };
    Ask(1).RequestOnlineFriendStageInfo(ServerHost, context);
    EXPECT_THAT(Last(1, "NotifyWeeklyChallengeFriendState"), HasSubstr("=[1]")) << "he has climbed meanwhile";
}

TEST_F(FriendsTest, TheTownKnowsEachOther) {
    Connect(1, 1001), Connect(2, Maya), Connect(3, 4711);
    // Connect made the link after the sign-in, so the rooms are told of it here.
    house.Do([&] { rooms.friends.OnConnected(*house.players.At(1)); });
    EXPECT_TRUE(rooms.friends.AreFriends(1, 2));
    EXPECT_FALSE(rooms.friends.AreFriends(1, 3)) << "nobody knows that person";
    EXPECT_TRUE(rooms.friends.AreFriends(1, Person(1005))) << "whom nobody else is, the house plays";
    // Player 2 is linked to Maya himself, so the house does not play that person as well.
    EXPECT_FALSE(rooms.friends.AreFriends(1, Person(Maya)));
    ASSERT_TRUE(InTable(2, 1)) << "he hears of it at once";
    EXPECT_EQ(InTable(2, 1)->m_strFacebookUID, "1001");
    EXPECT_EQ(tables[2].size(), 12u);
    EXPECT_FALSE(rooms.friends.AreFriends(1, Person(Mia)));
}

TEST_F(FriendsTest, WhatIsDueWhileTheServerIsOffHasHappenedAfterwards) {
    Connect(1, 1001);
    Ask(1).InviteInGameFriendReq(ServerHost, context, Person(Mia));
    Ask(1).GiftBoxPesterReq(ServerHost, context, Alias(Person(1005)), RewardType::Stamina);
    EXPECT_FALSE(rooms.friends.AreFriends(1, Person(Mia)));
    Pass(21);
    EXPECT_TRUE(rooms.friends.AreFriends(1, Person(Mia)));
    EXPECT_TRUE(InTable(1, Person(Mia)));

    // The old rooms are not moved after this, so they cannot be what brings the gift. New ones
    // over the same accounts find it, with a since that has come by now.
    SetTime(UnixNow() + Hour);
    House      next(accounts);
    Rooms      again(next, accounts);
    const auto gifts = next.Query("SELECT * FROM gifts WHERE pid = 1 AND since <= ?", {UnixNow()});
    ASSERT_EQ(gifts.size(), 1u);
    EXPECT_EQ(gifts[0]["other"].To<int>(), Person(1005));
}

TEST_F(FriendsTest, WhoMayGiveWhatToWhom) {
    constexpr RewardType Heart = RewardType::Stamina, Chips = RewardType::Chip;
    // Player 5 becomes a friend without a link, and player 2 blocks player 1. These are the two
    // cases in which friends cannot exchange gifts.
    Connect(1, 1001), Connect(2, 1002), Connect(3, 1003), Connect(4, 1004), Enter(5);
    Befriend(1, 5);
    Ask(2).BlockFriendReq(ServerHost, context, Alias(1));
    const auto send = [&](int pid, int other, RewardType type) {
        return Ask(pid).GiftBoxSendReq(ServerHost, context, Alias(other), type), Last(pid, "GiftBoxSendAck");
    };
    const auto beg = [&](int pid, int other, RewardType type) {
        return Ask(pid).GiftBoxPesterReq(ServerHost, context, Alias(other), type), Last(pid, "GiftBoxPesterAck");
    };
    const auto full = [&](int pid, int times) {
        for (int i = 0; i < times; ++i) house.Do([&] { rooms.gifts.Give(pid, {Chips, 0, 1}, "GiftText_House"); });
    };
    const auto busy = [&](int pid, int kind) {
        // Writes a full day of favours to other players straight into the table, with kind 0 for
        // gifts sent and 1 for requests, so the next one is too many.
        for (int i = 0; i < ShardConfigInfo::Instance()->DailyMaxSend(); ++i)
            database.Query("INSERT INTO favours VALUES (?, ?, ?, 7, ?)", {pid, 900 + i, kind, UnixNow() + Hour});
    };
    struct Case {
        const char* name;
        std::string heard;
        int         code;
    };
    // Built from top to bottom like a script: the first row gives the heart that makes the second
    // fail. Where a row needs more, the comma runs busy or full before the request. The limit
    // reached by busy is that of hearts, so chips still go out after it.
    const Case cases[] = {{"a heart", send(1, 3, Heart), 1},
                          {"another one", send(1, 3, Heart), 2403},
                          {"chips besides", send(1, 3, Chips), 1},
                          {"whoever has not connected", send(1, 5, Heart), 2402},
                          {"himself", send(1, 1, Heart), 2402},
                          {"whom he has blocked", send(2, 1, Heart), 2412},
                          {"who has blocked him", send(1, 2, Heart), 2413},
                          {"a ball", send(1, 4, RewardType::Ball), 2401},
                          {"asks", beg(1, 3, Heart), 1},
                          {"asks again", beg(1, 3, Heart), 2408},
                          {"asks whoever has not connected", beg(1, 5, Heart), 2407},
                          {"asks whom he has blocked", beg(2, 1, Heart), 2410},
                          {"asks who has blocked him", beg(1, 2, Heart), 2411},
                          {"too many today", (busy(3, 0), send(3, 4, Heart)), 2405},
                          {"but not of chips", send(3, 4, Chips), 1},
                          {"asks too many today", (busy(3, 1), beg(3, 4, Heart)), 2406},
                          {"a full box", (full(4, ShardConfigInfo::Instance()->GftBoxMaxCount()), send(1, 4, Heart)), 2401}};
    for (const Case& one : cases) EXPECT_THAT(one.heard, HasSubstr("i32ErrorCode=" + std::to_string(one.code) + ",")) << one.name;
    // The chips from player 3 and GftBoxMaxCount gifts from the house lie in the box, so it holds
    // more than players may fill it with.
    EXPECT_GT(house.Query("SELECT * FROM gifts WHERE pid = 4").size(), ShardConfigInfo::Instance()->GftBoxMaxCount())
        << "the house's gifts find room";
    // A day later the heart of the first row no longer bars another.
    Pass(Day);
    EXPECT_THAT(send(1, 3, Heart), HasSubstr("bResult=True"));
}

TEST_F(FriendsTest, AGiftIsTakenOnceAndARequestIsAnsweredByTakingIt) {
    Player& one = Connect(1, 1001);
    Player& two = Connect(2, 1002);
    // Gifts are numbered as they are stored: 1 is this heart, 2 the request for chips, 3 the chips
    // that answer it and 4 the heart that player 2 sends later.
    Ask(1).GiftBoxSendReq(ServerHost, context, Alias(2), RewardType::Stamina);
    Ask(1).GiftBoxPesterReq(ServerHost, context, Alias(2), RewardType::Chip);
    EXPECT_THAT(clients[2]->Heard(), Contains(StartsWith("NotifyInsertGift")));
    const auto take = [&](int64_t gift) { return Ask(2).GiftBoxRecvReq(ServerHost, context, gift), Last(2, "GiftBoxRecvAck"); };
    // A refused gift stays in the box, so gift 1 can still be taken once there is room for a
    // heart.
    EXPECT_THAT(take(1), HasSubstr("i32ErrorCode=2409")) << "his hearts are full";
    house.Do([&] { two.Set(Value::Hearts, 2); });
    EXPECT_THAT(take(1), HasSubstr("bResult=True"));
    EXPECT_THAT(take(1), HasSubstr("i32ErrorCode=2404"));
    // 2 hearts and the one gift make 3; the second try has added nothing.
    EXPECT_EQ(two.Get(Value::Hearts), 3);

    // Taking a request means granting it: player 1 then finds 300 chips as gift 3.
    Ask(2).GiftBoxRecvReq(ServerHost, context, 2);
    EXPECT_THAT(clients[2]->Heard(), Contains(StartsWith("NotifyGiftBoxAck")));
    Ask(1).GiftBoxRecvReq(ServerHost, context, 3);
    EXPECT_EQ(one.Get(Value::Chips), 10'300);
    Ask(2).GiftBoxSendReq(ServerHost, context, Alias(1), RewardType::Stamina);
    // His hearts are full, so gift 4 stays in the box until the eight days have passed.
    Ask(1).GiftBoxRecvReq(ServerHost, context, 4);
    Pass(8 * Day);
    // With room for a heart, the age of the gift is the reason left for the refusal.
    house.Do([&] { one.Set(Value::Hearts, 2); });
    Ask(1).GiftBoxRecvReq(ServerHost, context, 4);
    EXPECT_THAT(Last(1, "GiftBoxRecvAck"), HasSubstr("i32ErrorCode=2404")) << "it has expired";

    const auto box = [&] { return Ask(2).GiftBoxInfoReq(ServerHost, context), Last(2, "NotifyGiftBoxAck"); };
    Ask(1).GiftBoxPesterReq(ServerHost, context, Alias(2), RewardType::Chip);
    Ask(1).GiftBoxPesterReq(ServerHost, context, Alias(2), RewardType::Stamina);
    EXPECT_THAT(box(), HasSubstr("dicGiftBoxInfo=[2]"));
    // A gift that he sends by himself also settles the request for the same kind. The chips are
    // off the list, the heart is still asked for.
    Ask(2).GiftBoxSendReq(ServerHost, context, Alias(1), RewardType::Chip);
    EXPECT_THAT(Last(2, "NotifyGiftBoxAck"), HasSubstr("dicGiftBoxInfo=[1]")) << "he has what he asked for";
    Ask(2).BlockFriendReq(ServerHost, context, Alias(1));
    EXPECT_THAT(box(), HasSubstr("dicGiftBoxInfo=[0]")) << "whom he has blocked asks him for nothing any more";
}

TEST_F(FriendsTest, EitherBothKnowOfAGiftOrNeither) {
    Connect(1, 1001), Connect(2, 1002);
    for (const char* table : {"gifts", "favours"}) {
        // The trigger makes inserts into one of the two tables fail. Each table has its turn, so
        // whichever is written first, its row must be undone when the other one fails.
        database.Query(std::string("CREATE TRIGGER torn BEFORE INSERT ON ") + table + " BEGIN SELECT RAISE(ABORT, ''); END");
        Ask(1).GiftBoxSendReq(ServerHost, context, Alias(2), RewardType::Stamina);
        // Dropped at once, since the next turn uses the same name for the other table.
        database.Query("DROP TRIGGER torn");
        EXPECT_TRUE(database.Query("SELECT * FROM gifts")->empty() && database.Query("SELECT * FROM favours")->empty()) << table;
        EXPECT_EQ(Last(1, "GiftBoxSendAck") + Last(2, "NotifyInsertGift"), "");
    }
}

TEST_F(FriendsTest, FortyInvitationsTakeFourDays) {
    const Player& player = Connect(1, 1001);
    const auto    invite = [&](const std::vector<std::string>& people) {
        return Ask(1).NotifyFacebookInviteFriends(ServerHost, context, people), Last(1, "NotifyFacebookInviteFriendResult");
    };
    std::vector<std::string> all;
    // The 40 ids from 1014 to 1053. At ten a day they last four days.
    for (int id = 1014; id <= 1053; ++id) all.push_back(std::to_string(id));
    EXPECT_THAT(invite({"1002", "2001", "1014x", ""}), HasSubstr("bResult=False")) << "they have the game, or are nobody";
    EXPECT_THAT(invite({"1014", "1014"}), HasSubstr("i32RewardCnt=500,i32TotalInviteCnt=1,i32DailyInviteCnt=1"));
    EXPECT_THAT(invite({"1014"}), HasSubstr("bResult=False"));
    // Pass(Day) runs after each turn. On the first day 1014 is already invited, so nine more make
    // ten. Another try the same day raises the daily count to 11, but is neither paid nor added to
    // the total. On the fourth day nobody is left for such a try.
    for (int day = 1; day <= 4; ++day, Pass(Day)) {
        EXPECT_THAT(invite(all), HasSubstr("i32TotalInviteCnt=" + std::to_string(10 * day) + ",i32DailyInviteCnt=10"));
        if (day < 4) {
            EXPECT_THAT(invite(all),
                        HasSubstr("i32RewardCnt=0,i32TotalInviteCnt=" + std::to_string(10 * day) + ",i32DailyInviteCnt=11"));
        }
    }
    // 10'000 to begin with, 500 for each of the 40 people and 38'000 on top come to 68'000.
    EXPECT_EQ(player.Get(Value::Chips), 10'000 + 40 * 500 + 3'000 + 5'000 + 30'000);
    EXPECT_EQ(player.Get(Value::Cash), 20 + 20 + 50);

    // The chips that calling this person brings, 0 if the call does not count.
    const auto wake = [&](int person) {
        const int64_t before = player.Get(Value::Chips);
        Ask(1).NotifyFacebookInviteQuiescenceFriends(ServerHost, context, std::to_string(person));
        return player.Get(Value::Chips) - before;
    };
    EXPECT_EQ(wake(1005), 0) << "he is no sleeper";
    EXPECT_EQ(wake(Asleep), 1'000);
    EXPECT_TRUE(rooms.friends.days.IsThere(*FindHousePerson(Asleep), UnixNow())) << "he comes";
    EXPECT_EQ(wake(Asleep), 0);
    // One second more than 29 days, so less than 30 times 24 hours have to pass.
    Pass(29 * Day + 1);
    EXPECT_EQ(wake(Asleep), 1'000) << "woken late in the evening, and again on the morning of the thirtieth day";

    ShardConfigInfo::Instance()->SetValue("FacebookInviteReward_On_OSType", "");
    const Player& other = Connect(2, 1002);
    Ask(2).NotifyFacebookInviteFriends(ServerHost, context, {"1014", "1015", "1016"});
    EXPECT_THAT(Last(2, "NotifyFacebookInviteFriendResult"), HasSubstr("i32RewardCnt=0,i32TotalInviteCnt=3"));
    EXPECT_EQ(other.Get(Value::Chips), 10'000) << "nor for the third of them";
    // ShardConfigInfo is one instance for the process, so later tests would see the change.
    ShardConfigInfo::Instance()->SetValue("FacebookInviteReward_On_OSType", "0");
}

TEST_F(FriendsTest, PlayersAreFoundByNumberOrName) {
    Enter(1);
    const std::string uid = Enter(2).GetAccount().uid;
    accounts.SetName(uid, "\nÉlodie\n\n");
    const auto find = [&](const std::string& text) {
        Ask(1).ReqeuestSearchPlayer(ServerHost, context, text);
        std::vector<int> pids;
        for (const CSearchPlayerInfo& one : found) pids.push_back(one.i32PID);
        return pids;
    };
    // Player numbers begin at 10000 with pid 1, so 10001 is pid 2. People of the house have
    // 990000000 plus their id.
    EXPECT_THAT(find("000010001"), ElementsAre(2));
    EXPECT_EQ(found[0].strNickName, "Élodie") << "others see it on one line";
    // Case is ignored for É as well, not just for plain letters.
    EXPECT_THAT(find("éLO"), ElementsAre(2));
    EXPECT_THAT(find("mia"), ElementsAre(Person(Mia)));
    EXPECT_THAT(find("990002001"), ElementsAre(Person(Mia)));
    // A uid finds nobody, and % is no wildcard. An empty answer must still arrive, or found would
    // keep the person from the search before.
    for (const std::string& nobody : {uid, std::string("%"), std::string()}) EXPECT_TRUE(find(nobody).empty()) << nobody;
}

TEST_F(FriendsTest, WhoPlaysAloneHasFriends) {
    constexpr int Hall = 2;
    Connect(1, 1001);
    // Thirty matches against persons 2001 to 2030. With a request after each third, the fifteenth
    // brings the fifth, and the rest bring no more.
    for (int match = 1; match <= 30; ++match, Pass(20)) house.Do([&] { rooms.hosts.OnMatch(1, Person(2000 + match)); });
    std::vector<Bond> asking = rooms.friends.BondsOf(1);
    std::erase_if(asking, [](const Bond& one) { return !one.asks; });
    EXPECT_EQ(asking.size(), 5u) << "after every third match, until there are five";

    Player& refuser = Connect(3, 1003);
    // Stored before he leaves, since it must hold while he is away.
    house.Do([&] { refuser.Set(Value::Option, static_cast<int>(eActorOptionType::BLOCK_USER_MATCHING_ONLY_FRIEND), OptionOn); });
    Leave(1), Leave(3);
    Pass(Day);
    Enter(3);
    EXPECT_EQ(caller.text, "") << "he wants no challenges";
    // Find also reaches a player who is signed out, so he comes back with one heart.
    house.Do([&] { house.players.Find(1)->Set(Value::Hearts, 1); });
    Enter(1);
    const auto heard = clients[1]->Heard();
    EXPECT_EQ(std::ranges::count_if(heard, [](const auto& line) { return line.starts_with("NotifyInsertGift"); }), 3);

    // He answers the friend who wanted to play, and nobody else who has been away for a while.
    for (const Bond& bond : rooms.friends.BondsOf(1)) {
        const HousePerson* person = HousePersonAt(bond.pid);
        // Near is whoever is there now or was within the last hour. Such a friend may answer or
        // not, so he is left out unless he is the caller.
        const bool isNear = person && (rooms.friends.days.IsThere(*person, UnixNow()) || bond.lastSeen > UnixNow() - Hour);
        if (!person || !bond.isFriend || (Alias(bond.pid) != caller && isNear)) continue;
        Ask(1).JoinFriendBattleReq(ServerHost, context, Alias(bond.pid), bond.pid, Hall, true);
        EXPECT_THAT(Last(1, "JoinFriendBattleAck"), HasSubstr(Alias(bond.pid) == caller ? "nErrorCode=1," : "nErrorCode=1852"))
            << bond.pid;
    }
    // Keeps 1005 there for the next hour, so that he can answer.
    house.Do([&] { rooms.friends.days.Call(*FindHousePerson(1005), UnixNow() + Hour); });
    // The pid is 0 here: the alias is enough to name the friend.
    Ask(1).JoinFriendBattleReq(ServerHost, context, Alias(Person(1005)), 0, Hall, true);
    // The answer takes some seconds, so the lane is looked for after six of them.
    Pass(6);
    EXPECT_THAT(Last(1, "NotifyChangeFriendOnlineState"), HasSubstr("btType=1"));
    ASSERT_TRUE(rooms.matches.LaneOf(1));
    EXPECT_TRUE(rooms.matches.LaneOf(1)->Has(Person(1005)));
    Enter(2);
    Ask(2).JoinFriendBattleReq(ServerHost, context, Alias(Person(1005)), 0, Hall, true);
    EXPECT_THAT(Last(2, "JoinFriendBattleAck"), HasSubstr("nErrorCode=1854")) << "nobody plays twice at once";
}

TEST_F(FriendsTest, APlayerWhoWantedToPlayComesBeforeTheHousesPeople) {
    Connect(1, 1001), Connect(2, Maya);
    Leave(1);
    // In the test before, a day away brought a call from the house's people. Here player 2 asks as
    // well, and his call has to win.
    Pass(Day);
    Ask(2).JoinFriendBattleReq(ServerHost, context, Alias(1), 1, 1, true);
    Enter(1);
    EXPECT_EQ(caller, Alias(2));
}

TEST_F(FriendsTest, TheHousesPeopleAreThereSixHoursADay) {
    const HouseDays days(true);
    for (const HousePerson& person : HousePeople()) {
        int minutes = 0, visits = 0;
        // Looks at each minute of ten days, which makes 14'400 for one person.
        for (int64_t time = Noon; time < Noon + 10 * Day; time += 60) {
            const bool isThere = days.IsThere(person, time);
            minutes += isThere;
            // A visit is counted at its first minute: there now, but not a minute ago.
            visits += isThere && !days.IsThere(person, time - 60);
            ASSERT_LE(days.LastSeen(person, time), time);
        }
        if (days.IsAsleep(person)) {
            EXPECT_EQ(minutes, 0);
        } else {
            // Six hours a day over ten days are 3600 minutes, and a tenth of that either way is
            // allowed. Four visits a day make the 40.
            EXPECT_NEAR(minutes, 10 * 6 * 60, 6 * 60) << person.id;
            EXPECT_GE(visits, 4 * 10) << person.id;
        }
    }
}

TEST_F(FriendsTest, WhoOfTheHouseIsSentAwayComesAgainWithHisNextVisit) {
    HouseDays   days(true);
    const auto& person = *FindHousePerson(1005);
    int64_t     time   = Noon;
    while (!days.IsThere(person, time)) time += 60;
    // The second argument is the time until which he is there. The present moment therefore sends
    // him away, and ten seconds more bring him back in the last step.
    days.Call(person, time);
    EXPECT_FALSE(days.IsThere(person, time));
    // The search ends after a day at the latest, so the test fails instead of running on if he
    // stays away.
    int64_t next = time;
    while (next < time + Day && !days.IsThere(person, next)) next += 60;
    EXPECT_LT(next, time + Day);
    days.Call(person, time + 10);
    EXPECT_TRUE(days.IsThere(person, time));
}

}  // namespace
}  // namespace bowling
