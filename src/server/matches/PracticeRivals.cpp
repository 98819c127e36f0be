/*
 * Invents opponents and their throws from random numbers, without simulating any physics. For
 * makes up a profile that suits the stage and the player, and gives the rival a skill that he
 * keeps. At each throw he first draws which pins fall; Record then paints ball and pin paths that
 * lead to this result. So the pins that are left decide the picture, never the other way round.
 */
#include "server/matches/PracticeRivals.h"

#include "core/ShardConfigInfo.h"
#include "engine/formats/Base64.h"
#include "engine/math/Random.h"
#include "modes/stages/StageInfoManager.h"
#include "simulation/paths/BowlingPlayRecorder.h"
#include "simulation/pins/RackModel.h"

namespace bowling {

constexpr int FirstNumber = 1'000'000'000;  // no account comes so far

namespace {

/// A picture of the throw for those who watch: he aims, the ball rolls, and what is to fall lies down behind its spot.
void Record(Rival::Throw& thrown, const std::vector<bool>& before) {
    // The head pin lies at a negative z, so the minus makes the rolling time positive. A throw is
    // 1.5 seconds of aiming, the roll, and 2 seconds for the pins.
    constexpr float           Aims = 1.5f, Speed = 17, Rolls = -Alley::HeadPinZ / Speed, Falls = 0.4f, Settles = 2, Sample = 0.2f;
    const float               side = Random::Range(-0.2f, 0.2f);
    BowlingPlayRecorder::Path ball, pins;
    for (float time = 0; time < Aims + Rolls + Settles; time += Sample) {
        // Stays 0 while he aims, so the ball waits at the line; 2.5 seconds into the recording it
        // has come 17 units.
        const float way = Speed * std::max(0.f, time - Aims);
        // Past the curtain the ball gets no more samples, while the pins go on: its path is the
        // shorter one.
        if (way < -Alley::CurtainZ) ball.push_back({.time = time, .places = {{{side, Alley::BallRadius, -way}, {}}}});
        auto& places = pins.emplace_back(BowlingPlayRecorder::PathData{.time = time}).places;
        for (size_t i = 0; i < before.size(); ++i) {
            const bool  isHit = before[i] && !thrown.standing[i];
            // Each pin starts 0.03 seconds after the one before it. The tenth starts 0.27 seconds
            // after the ball arrives and lies at 0.67, well before the recording ends.
            const float lies  = isHit ? std::clamp((time - Aims - Rolls - static_cast<float>(i) * 0.03f) / Falls, 0.f, 1.f) : 0;
            // Spots are numbered from 1, the vector from 0. Halfway through its fall a pin is
            // tipped by 45 degrees and has moved 0.4 back.
            places.push_back({PinSpot(static_cast<int>(i) + 1) + Vec3(0, 0.1f, -0.8f) * lies, {-90 * lies, 0, 0}});
        }
    }
    thrown.seconds  = static_cast<double>(Aims + Rolls + Settles);
    thrown.ballPath = engine::ToBase64(BowlingPlayRecorder::BallPathDataSerialize(ball));
    thrown.pinPath  = engine::ToBase64(BowlingPlayRecorder::PinPathDataSerialize(pins));
}

class PracticeRival final : public Rival {
public:
    PracticeRival(Profile profile, float skill) : profile(std::move(profile)), skill(skill) {}

    Profile GetProfile() const override { return profile; }
    Throw   NextThrow(const Bowler& self, const Bowler&, int) override {
        // The board may still show the old rack after a frame, or an empty one after a strike
        // within a frame that goes on. Both mean that he finds all pins standing.
        const bool isNewRack = self.HasEndedFrame() || std::ranges::count(self.Standing(), true) == 0;
        Throw      thrown{.standing = isNewRack ? std::vector<bool>(self.Standing().size(), true) : self.Standing()};
        // With a skill of 0.6 everything falls in 30 of 100 throws; otherwise each pin falls with
        // a chance of 0.6. This holds for second throws, too.
        const bool isStrike = Random::Range(0.f, 1.f) < skill / 2;  // good throws take all with them
        for (auto pin = thrown.standing.begin(); pin != thrown.standing.end(); ++pin)
            if (isStrike || Random::Range(0.f, 1.f) < skill) *pin = false;
        // The picture is made for ten pins. Other racks keep the default length and empty paths,
        // which are not sent.
        if (thrown.standing.size() == 10) Record(thrown, isNewRack ? std::vector<bool>(10, true) : self.Standing());
        return thrown;
    }

private:
    Profile profile;
    float   skill;  // the chance of a pin to fall
};

}  // namespace

std::unique_ptr<Rival> PracticeRivals::For(const Player& player, const StageInfo& stage) {
    constexpr std::pair<const char*, const char*> people[] = {{"Mia", "de"},  {"Jun", "kr"},   {"Noah", "us"}, {"Chloe", "fr"},
                                                              {"Luca", "it"}, {"Sofia", "es"}, {"Yuki", "jp"}, {"Deniz", "tr"}};
    // Relies on Range leaving out its upper bound: index 8 would lie behind the last entry.
    const auto& [name, country]   = people[static_cast<size_t>(Random::Range(0, static_cast<int>(std::size(people))))];
    const ShardConfigInfo& config = *ShardConfigInfo::Instance();
    Profile                profile;
    // Counting up gives each rival of this object his own number, the first being 1,000,000,001.
    profile.info.m_i32PID = profile.info.m_i32ActorID = FirstNumber + ++last;
    profile.info.m_strNickName                        = name;
    profile.info.m_strCountryCode                     = country;
    profile.info.m_btActorType                        = 1;
    // Near the player's level, but never below what the stage asks: a player of level 7 on a stage
    // for level 10 meets a rival of level 10. The next line lifts a 0 to 1, which a beginner's
    // level minus one could give.
    profile.info.m_i32Level  = std::max(stage.reqLevel, static_cast<int>(player.Get(Value::Level)) + Random::Range(-1, 2));
    profile.info.m_i32Level  = std::max(1, profile.info.m_i32Level);
    // At least five entry fees, so that he looks able to afford the stage.
    profile.info.m_i64Chip   = stage.entryChip * Random::Range(5, 50);
    profile.ball.m_i32BallID = config.DefalutBallID();
    profile.pins.m_i32ID     = config.DefalutPinID();
    profile.lane.m_i32ID     = config.DefalutLaneID();
    return std::make_unique<PracticeRival>(std::move(profile), Random::Range(0.5f, 0.75f));
}

}  // namespace bowling
