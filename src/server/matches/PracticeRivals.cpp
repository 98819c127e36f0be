#include "server/matches/PracticeRivals.h"

#include "core/ShardConfigInfo.h"
#include "engine/math/Random.h"
#include "modes/stages/StageInfoManager.h"

namespace bowling {

constexpr int FirstNumber = 1'000'000'000;  // no account comes so far

namespace {

class PracticeRival final : public Rival {
public:
    PracticeRival(Profile profile, float skill) : profile(std::move(profile)), skill(skill) {}

    Profile GetProfile() const override { return profile; }
    Throw   NextThrow(const Bowler& self, const Bowler&, int) override {
        const bool isNewRack = self.HasEndedFrame() || std::ranges::count(self.Standing(), true) == 0;
        Throw      thrown{.standing = isNewRack ? std::vector<bool>(self.Standing().size(), true) : self.Standing()};
        const bool isStrike = Random::Range(0.f, 1.f) < skill / 2;  // good throws take all with them
        for (auto pin = thrown.standing.begin(); pin != thrown.standing.end(); ++pin)
            if (isStrike || Random::Range(0.f, 1.f) < skill) *pin = false;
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
    const auto& [name, country]   = people[static_cast<size_t>(Random::Range(0, static_cast<int>(std::size(people))))];
    const ShardConfigInfo& config = *ShardConfigInfo::Instance();
    Profile                profile;
    profile.info.m_i32PID = profile.info.m_i32ActorID = FirstNumber + ++last;
    profile.info.m_strNickName                        = name;
    profile.info.m_strCountryCode                     = country;
    profile.info.m_btActorType                        = 1;
    profile.info.m_i32Level  = std::max(stage.reqLevel, static_cast<int>(player.Get(Value::Level)) + Random::Range(-1, 2));
    profile.info.m_i32Level  = std::max(1, profile.info.m_i32Level);
    profile.info.m_i64Chip   = stage.entryChip * Random::Range(5, 50);
    profile.ball.m_i32BallID = config.DefalutBallID();
    profile.pins.m_i32ID     = config.DefalutPinID();
    profile.lane.m_i32ID     = config.DefalutLaneID();
    return std::make_unique<PracticeRival>(std::move(profile), Random::Range(0.5f, 0.75f));
}

}  // namespace bowling
