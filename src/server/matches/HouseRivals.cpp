#include "server/matches/HouseRivals.h"

#include "data/equipment/EquipmentInfoManager.h"
#include "engine/formats/Base64.h"
#include "engine/formats/KeyTexts.h"
#include "engine/math/Random.h"
#include "engine/templates/Resources.h"
#include "modes/stages/StageInfoManager.h"
#include "simulation/paths/BowlingPlayRecorder.h"
#include "simulation/pins/RackModel.h"

namespace bowling {

constexpr int FirstNumber = 1'000'000'000;  // no account comes so far

namespace {

/// A picture of the throw for those who watch: he aims, the ball rolls, and what is to fall lies down behind its spot.
void Record(Rival::Throw& thrown, const std::vector<bool>& before) {
    constexpr float           Aims = 1.5f, Speed = 17, Rolls = -Alley::HeadPinZ / Speed, Falls = 0.4f, Settles = 2, Sample = 0.2f;
    const float               side = Random::Range(-0.2f, 0.2f);
    BowlingPlayRecorder::Path ball, pins;
    for (float time = 0; time < Aims + Rolls + Settles; time += Sample) {
        const float way = Speed * std::max(0.f, time - Aims);
        if (way < -Alley::CurtainZ) ball.push_back({.time = time, .places = {{{side, Alley::BallRadius, -way}, {}}}});
        auto& places = pins.emplace_back(BowlingPlayRecorder::PathData{.time = time}).places;
        for (size_t i = 0; i < before.size(); ++i) {
            const bool  isHit = before[i] && !thrown.standing[i];
            const float lies  = isHit ? std::clamp((time - Aims - Rolls - static_cast<float>(i) * 0.03f) / Falls, 0.f, 1.f) : 0;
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
        const bool isNewRack = self.HasEndedFrame() || std::ranges::count(self.Standing(), true) == 0;
        Throw      thrown{.standing = isNewRack ? std::vector<bool>(self.Standing().size(), true) : self.Standing()};
        const bool isStrike = Random::Range(0.f, 1.f) < skill / 2;  // good throws take all with them
        for (auto pin = thrown.standing.begin(); pin != thrown.standing.end(); ++pin)
            if (isStrike || Random::Range(0.f, 1.f) < skill) *pin = false;
        if (thrown.standing.size() == 10) Record(thrown, isNewRack ? std::vector<bool>(10, true) : self.Standing());
        return thrown;
    }

private:
    Profile profile;
    float   skill;  // the chance of a pin to fall
};

}  // namespace

// ---- who comes -----------------------------------------------------------------------------------------------------

HouseRivals::HouseRivals() {
    for (const auto& [id, text] : ReadKeyTexts(Resources::ReadText("people/people.txt").value_or("")))
        if (const size_t comma = text.find(", "); comma != text.npos)
            people.push_back({std::stoi(id), text.substr(0, comma), text.substr(comma + 2)});
    Random::Shuffle(people);
}

HouseRivals::Person HouseRivals::Next() {
    if (people.empty()) return {0, "Mia", "de"};
    const auto   next  = people.begin() + Random::Range(0, static_cast<int>(people.size() + 1) / 2);
    const Person found = *next;
    std::rotate(next, next + 1, people.end());
    return found;
}

/// Each has things of his own; he grows with his guests.
Profile HouseRivals::ProfileOf(const Person& person, const Player& guest, const StageInfo& stage) {
    const EquipmentInfoManager& shop = *EquipmentInfoManager::Instance();
    const auto                  own  = [&](const auto& things) {
        const auto home = std::ranges::find(things, person.country, [](const auto& one) { return one->codeName; });
        return home != things.end() && person.id % 2 ? (*home)->id : things[static_cast<size_t>(person.id) % things.size()]->id;
    };
    Profile              profile;
    CActorInfo_Opponent& info = profile.info;
    info.m_i32PID = info.m_i32ActorID = FirstNumber + ++last;
    info.m_btActorType                = 1;
    info.m_strNickName                = person.name;
    info.m_strCountryCode             = person.country;
    info.m_strFacebookUID             = std::to_string(person.id);
    info.m_bIsSwitchAccount           = true;  // he is known by it
    info.m_i32Level           = std::max({1, stage.reqLevel, static_cast<int>(guest.Get(Value::Level)) + person.id % 4 - 1});
    info.m_i64Chip            = stage.entryChip * Random::Range(5, 50);
    info.m_i32GameCount_Total = info.m_i32Level * (12 + person.id % 9);
    info.m_i32WinPercentage   = 40 + person.id % 21;
    info.m_i32GameCount_Won   = info.m_i32GameCount_Total * info.m_i32WinPercentage / 100;
    info.m_i32WinStreak       = 2 + person.id % 5;
    info.m_i32LocalWinStreak  = Random::Range(0, info.m_i32WinStreak);
    info.m_i64TotalGainChip   = info.m_i32GameCount_Won * stage.entryChip;

    profile.ball.m_i32BallID = own(shop.BallInfos());
    profile.pins.m_i32ID     = own(shop.CollectEquipmentInfos(CollectEquipmentInfo::Type::Pin));
    profile.lane.m_i32ID     = own(shop.CollectEquipmentInfos(CollectEquipmentInfo::Type::Lane));
    return profile;
}

std::unique_ptr<Rival> HouseRivals::For(const Player& player, const StageInfo& stage) {
    return std::make_unique<PracticeRival>(ProfileOf(Next(), player, stage), Random::Range(0.5f, 0.75f));
}

}  // namespace bowling
