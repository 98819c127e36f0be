/*
 * Runs particles made from small XML texts and checks when they count as playing. Make parses a
 * template and copies it, and the tests then let engine time pass or send cues.
 */
#include "engine/draw/Particles.h"
#include "engine/loop/Loop.h"
#include "engine/math/Random.h"
#include "engine/templates/Template.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

class ParticlesTest : public testing::Test {
protected:
    // This body runs before the members are destroyed, so the engine is reset while the template
    // still exists.
    ~ParticlesTest() override { ResetEngine(); }

    Particles* Make(const std::string& attributes) {
        kept = Template::Parse("<particles " + attributes + "/>", "burst");
        // The part after << is evaluated only when the check fails, so [0] is not reached with an
        // empty list.
        EXPECT_TRUE(kept->Faults().empty()) << kept->Faults()[0];
        return kept->Copy<Particles>();
    }
    std::shared_ptr<Template> kept;
};

TEST_F(ParticlesTest, PlayUntilTheLastHasVanished) {
    struct Case {
        const char* attributes;
        float       length;
    };
    // A burst leaves at the start, so its length is the life alone: 1. With a rate the last one
    // may leave at 1 and live 0.5 more: 1.5. At half speed a life of 0.5 takes 1.
    for (const auto& [attributes, length] : {Case{"burst='5' duration='0.1' life='1 1'", 1},
                                             {"rate='10' duration='1' life='0.5 0.5'", 1.5f},
                                             {"burst='5' duration='0' life='0.5 0.5' playSpeed='0.5'", 1}}) {
        Particles* particles = Make(attributes);
        RunFor(length - 0.1f);
        EXPECT_TRUE(particles->IsPlaying()) << attributes;
        RunFor(0.2f);
        EXPECT_FALSE(particles->IsPlaying()) << attributes;
    }
    Particles* endless = Make("burst='5' loop='yes'");
    RunFor(20);
    EXPECT_TRUE(endless->IsPlaying());
    endless->Stop();
    EXPECT_TRUE(endless->IsPlaying()) << "what flies goes on flying";
    endless->Clear();
    EXPECT_FALSE(endless->IsPlaying());
}

TEST_F(ParticlesTest, WaitForTheirCueAndLeaveTheGamesChanceAlone) {
    Random::Seed(7);
    const uint64_t first     = Random::Bits();
    Particles*     particles = Make("burst='5' autoPlay='no'");
    EXPECT_FALSE(particles->IsPlaying());
    // Seeding again puts the generator back to where first was drawn. The burst comes in between,
    // so equal bits show that it took nothing from the shared generator.
    Random::Seed(7);
    particles->Owner()->Send("Play");
    EXPECT_TRUE(particles->IsPlaying());
    EXPECT_EQ(Random::Bits(), first);
    particles->SetActive(false);
    particles->SetActive(true);
    EXPECT_FALSE(particles->IsPlaying()) << "hidden ones begin anew";
}

}  // namespace
}  // namespace engine
