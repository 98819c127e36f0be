/*
 * Lets the house's rivals throw into real score sheets and compares their averages with what the
 * player's stored values or the opponent's throws demand. Since throws are random, these tests fix
 * the seed, play many games and allow a margin. A rival is asked for with For, then gives one
 * throw at a time through NextThrow, which sees both score sheets; the test must enter that throw
 * before asking for the next. The last tests look at the rivals' identities and at which uploaded
 * frames are kept as recordings.
 */
#include "HouseTest.h"

#include "engine/formats/Base64.h"
#include "engine/math/Random.h"
#include "modes/stages/StageInfoManager.h"
#include "server/matches/HouseRivals.h"
#include "simulation/paths/BowlingPlayRecorder.h"

namespace bowling {
namespace {

class HouseRivalsTest : public HouseTest {
protected:
    /// On average, against a player whose frames bring so much. Few frames begin beside all pins.
    double Total(Player& player, const StageInfo& stage) {
        // A new rival is taken for each of the 60 games, so the mean is over many rivals and not
        // over one. The opponent's sheet stays empty.
        constexpr int Games = 60;
        int           sum = 0, missed = 0;
        for (int game = 0; game < Games; ++game) {
            const auto rival = rivals.For(player, stage);
            Bowler     self, other;
            self.Begin(stage.maxFrame, 10);
            other.Begin(stage.maxFrame, 10);
            while (!self.HasEndedGame()) {
                // Has to be read before the throw, which changes the answer. Throw stands left of
                // && for a reason too: the other way round, second throws would be skipped and the
                // frame would never end.
                const bool isFirst = self.BeginsFrame();
                const auto thrown  = rival->NextThrow(self, other, 0);
                missed += self.Throw(thrown.standing, thrown.isGutter) == 0 && isFirst;
            }
            sum += self.Score();
        }
        // At most one frame in five may begin with a miss: with five frames that is fewer than 60
        // of 300.
        EXPECT_LT(missed, Games * stage.maxFrame / 5);
        return static_cast<double>(sum) / Games;
    }

    // house belongs to the base class, so it is built before the rivals and outlives them.
    HouseRivals rivals{house};
};

TEST_F(HouseRivalsTest, TheyAreAsStrongAsThePlayerAndLetBeginnersWin) {
    Random::Seed(3);
    Player&          player = SignIn(1);
    const StageInfo& stage  = *StageInfoManager::Instance()->GetStageInfo(3);  // five frames
    for (const int average : {40, 60, 80, 150}) {
        SCOPED_TRACE(average);
        // One game is too few to judge by, and the rival then aims at 70 percent. With an average
        // of 80 this means 56 after one game and 80 after ten, each give or take 16.
        for (const int games : {1, 10}) {
            house.Do([&] {
                player.Set(Value::Played, 0, games);
                player.Set(Value::Games, 5, games);
                player.Set(Value::Points, 5, games * average);
            });
            EXPECT_NEAR(Total(player, stage), games < 3 ? average * 0.7 : average, average * 0.2);
        }
    }
}

TEST_F(HouseRivalsTest, TrickShotsAreNoMeasureForAFreeLane) {
    Random::Seed(3);
    // Both kinds together bring 20 * (60 + 20) = 1600 points in 40 games, an average of 40. The
    // frames of the Matching stage alone bring 1200 points in 100 frames, 12 each or 60 in five
    // frames. A rival near 60 has therefore used the frames and not the games.
    constexpr int Free = 60, PastObstacles = 20, Games = 20;  // of each
    Player&       player = SignIn(1);
    house.Do([&] {
        player.Set(Value::Played, 0, 2 * Games);
        player.Set(Value::Games, 5, 2 * Games);
        player.Set(Value::Points, 5, Games * (Free + PastObstacles));
        player.Set(Value::Frames, static_cast<int>(CommonDefine::StageType::Matching), Games * 5);
        player.Set(Value::FramePoints, static_cast<int>(CommonDefine::StageType::Matching), Games * Free);
    });
    EXPECT_NEAR(Total(player, *StageInfoManager::Instance()->GetStageInfo(3)), Free, Free * 0.15);
}

TEST_F(HouseRivalsTest, AfterATieTheyThrowAsTheOtherOneDoes) {
    Random::Seed(3);
    constexpr int Throws = 200;
    Player&       player = SignIn(1);
    house.Do([&] { player.Set(Value::Played, 0, 10); });
    // Fills five frames of the opponent with the same two throws and returns the mean of the
    // rival's first throw in a game of one frame.
    const auto brings = [&](int first, int second) {
        Bowler other;
        other.Begin(5, 10);
        for (int i = 0; i < 10; ++i) {
            std::vector<bool> standing(10, false);
            // Even throws leave 10 - first pins, odd ones take second more away: with 5 and 2,
            // five pins stand and then three.
            std::fill_n(standing.begin(), 10 - first - i % 2 * second, true);
            other.Throw(standing, false);
        }
        int fallen = 0;
        for (int i = 0; i < Throws; ++i) {
            Bowler extra;
            extra.Begin(1, 10);
            const auto thrown = rivals.For(player, StageInfo())->NextThrow(extra, other, 0);
            fallen += extra.Throw(thrown.standing, thrown.isGutter);
        }
        return static_cast<double>(fallen) / Throws;
    };
    EXPECT_NEAR(brings(5, 2), 5, 1);
    EXPECT_NEAR(brings(9, 1), 9, 1);
}

TEST_F(HouseRivalsTest, InQuickFireTheyStrikeAndStayClose) {
    Random::Seed(3);
    constexpr int Games = 40, Throws = 9;
    Player&       player = SignIn(1);
    house.Do([&] { player.Set(Value::Played, 0, 10); });
    // The opponent throws first in each round, so the rival already sees that result. Over 40
    // games of nine throws the sums must stay within 3 of the opponent's, for example 69 to 75
    // when he brings 8 each time.
    for (const int pins : {5, 8, 9}) {
        SCOPED_TRACE(pins);
        int strikes = 0, sum = 0;
        for (int game = 0; game < Games; ++game) {
            const auto rival = rivals.For(player, *StageInfoManager::Instance()->GetStageInfo(51));
            Bowler     self, other;
            for (Bowler* one : {&self, &other}) one->Begin(10, 10, true);
            for (int i = 0; i < Throws; ++i) {
                std::vector<bool> standing(10, false);
                std::fill_n(standing.begin(), 10 - pins, true);
                other.Throw(standing, false);
                strikes += self.Throw(rival->NextThrow(self, other, 0).standing, false) == 10;
            }
            sum += self.Score();
        }
        const double share = static_cast<double>(strikes) / (Games * Throws);
        // Only 8 pins have an expected share of strikes: between 10 and 40 percent of the 360
        // throws. For 5 and 9 the first half of the condition is already true.
        EXPECT_TRUE(pins != 8 || std::abs(share - 0.25) < 0.15) << share;
        EXPECT_NEAR(static_cast<double>(sum) / Games, pins * Throws, 3);
    }
}

TEST_F(HouseRivalsTest, ThreeInARowAreThreePeople) {
    std::set<std::string> names, faces;
    std::set<int>         balls;
    for (int i = 0; i < 3; ++i) {
        const Profile profile = rivals.For(SignIn(1), *StageInfoManager::Instance()->GetStageInfo(1))->GetProfile();
        names.insert(profile.info.m_strNickName);
        faces.insert(profile.info.m_strFacebookUID);
        balls.insert(profile.ball.m_i32BallID);
        EXPECT_EQ(profile.info.m_i32MainLeagueID, 1) << "that of a beginner, as everybody has one";
    }
    // Each set can hold three at most, so 9 is reached only if no name, face or ball came twice.
    EXPECT_EQ(names.size() + faces.size() + balls.size(), 9u);
}

TEST_F(HouseRivalsTest, TheyLearnOnlyWhatCanBeShownAgain) {
    // A frame of their own, as a client would upload it.
    Player&          player = SignIn(1);
    const StageInfo& stage  = *StageInfoManager::Instance()->GetStageInfo(3);
    Bowler           self;
    self.Begin(5, 10);
    Json::List rounds;
    // The rival's own throws serve as the upload, so paths, seconds and pins fit together before
    // anything is spoilt. The frame may have one round or two.
    while (!self.HasEndedFrame()) {
        const auto thrown = rivals.For(player, stage)->NextThrow(self, self, 0);
        self.Throw(thrown.standing, thrown.isGutter);
        rounds.push_back(Json()
                             .Set("ballpath", thrown.ballPath)
                             .Set("pinpath", thrown.pinPath)
                             .Set("roundtime", thrown.seconds)
                             .Set("pinstate", Json::List(thrown.standing.begin(), thrown.standing.end())));
    }
    using Recorder = BowlingPlayRecorder;
    // Cut to four places per sample, the path looks like one recorded with four pins on the lane,
    // which does not fit a throw at ten.
    auto fourPins  = *Recorder::PinPathDataDeserialize(false, *Recorder::DecodePath(rounds[0]["pinpath"].Text()));
    for (auto& sample : fourPins) sample.places.resize(4);
    struct Case {
        const char* name;
        const char* field;
        Json        value;
        int         learnt;
    };
    const Json::List nine(9, true);
    // Each case changes one field of the first round and leaves the rest as recorded, so a refusal
    // can only come from that field. The first case shows that the frame itself is accepted, as a
    // single row.
    const Case       cases[] = {{"as it is", "ballid", 1, 1},
                                {"a larger ball", "isuseitem", true, 0},
                                {"nine pins", "pinstate", nine, 0},
                                {"the path of a second throw", "pinpath", ToBase64(Recorder::PinPathDataSerialize(fourPins)), 0},
                                {"no ball", "ballpath", "", 0},
                                {"no archive", "pinpath", "AAAA", 0},
                                {"an hour", "roundtime", 3600, 0},
                                {"a bonus throw", "isbonusgame", true, 0}};
    for (const Case& one : cases) {
        Json round = rounds[0];
        round.Set(one.field, one.value);
        Json::List changed = rounds;
        changed[0]         = round;
        const Json frame   = Json().Set("presetid", 0).Set("rounds", changed);
        house.Do([&] {
            rivals.Learn(player, Json().Set("frames", Json::List{frame}).Write(), false);
            EXPECT_EQ(static_cast<int>(house.Query("SELECT * FROM recordings").size()), one.learnt) << one.name;
            // Emptied for the next case, whose count would otherwise include this row.
            house.Query("DELETE FROM recordings");
        });
    }
    Recordings   all;
    const auto   count = [&] { return all.Of(0, std::vector<bool>(10, true)).size(); };
    const size_t first = count();
    const Json   frame = Json().Set("presetid", 0).Set("rounds", rounds);
    // Learn has to accept all 1100 frames although not all are kept: between 500 and 1000 more
    // than at first may remain.
    for (int i = 0; i < 1100; ++i) ASSERT_TRUE(all.Learn(frame, 10));
    EXPECT_LE(count(), first + 1000) << "a busy day must not fill the memory";
    EXPECT_GE(count(), first + 500);
    // No result is compared here; it is enough that unreadable text, a frame that is a number and
    // a round without fields do no harm.
    for (const char* nonsense : {"", "[]", "{\"frames\":[1]}", "{\"frames\":[{\"rounds\":[{}]}]}"})
        house.Do([&] { rivals.Learn(player, nonsense, true); });
}

}  // namespace
}  // namespace bowling
