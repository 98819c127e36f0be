/*
 * Plays clips written as XML on a small object and checks the poses, fields and calls they bring
 * about while the engine's clock is moved on. The template is parsed, a copy of it is made, and
 * the copy's ClipPlayer changes the object, its child and the card. Play shows the first pose at
 * once, and the rest happens as frames run. The copies live in the engine, so it is reset after
 * each test.
 */
#include "engine/clips/ClipPlayer.h"
#include "engine/loop/Loop.h"
#include "engine/loop/Time.h"
#include "engine/templates/Template.h"

#include <gtest/gtest.h>

namespace engine {

/// A card whose looks and calls can be watched.
class ClipTestCard : public Component {
public:
    float       alpha = 1;
    Color       tint;
    std::string calls;
    // An event without a number arrives here as 0, which the looping clip shows as "half0".
    void        OnHalf(int number) { calls += "half" + std::to_string(number) + " "; }
    void        OnShown() {
               calls += "shown ";
               // This removes the object from within a call that its own player is making.
               if (destroysItself) Owner()->Destroy();
    }
    void OnStart() { calls += "start "; }
    bool destroysItself = false;
    // Clips reach the card by these names: set= looks among the fields and call= among the
    // operations.
    FIELDS(alpha, tint)
    OPERATIONS(OnHalf, OnShown, OnStart)
};
COMPONENT(ClipTestCard, Component)

namespace {

class ClipTest : public testing::Test {
protected:
    void SetUp() override {
        // A track with on= moves that child, one without it the object itself. The clip In has its
        // key times, 0, 0.2 and 0.4, chosen so that its middle falls on a frame.
        loaded = Template::Parse(R"(
            <object name="panel" class="ClipTestCard">
              <object name="back" pos="5 0"/>
              <clip name="In" length="0.4">
                <track on="back" set="scale" keys="0:0.8 0.2:1.05 0.4:1"/>
                <track on="back" set="move" keys="0:0,40 0.4:0,0" ease="Linear"/>
                <track set="alpha" keys="0:0 0.4:1" ease="Linear"/>
                <event at="0" call="OnStart"/> <event at="0.2" call="OnHalf" with="7"/> <event at="0.4" call="OnShown"/>
              </clip>
              <clip name="Pulse" wrap="Loop"><track set="tint" keys="0:#000000 0.1:#FFFFFF" ease="Linear"/><event at="0.1" call="OnHalf"/></clip>
              <clip name="Off"><track on="back" set="active" keys="0:yes 0.1:no" ease="Step"/></clip>
            </object>)",
                                 "clips.xml");
        // Parse collects faults instead of failing, so they must be looked at before the copy is
        // used.
        ASSERT_TRUE(loaded->Faults().empty());
        object = loaded->Copy();
        player = object->Get<ClipPlayer>();
        card   = object->Get<ClipTestCard>();
        back   = object->Child("back");
    }
    void TearDown() override { ResetEngine(); }

    std::shared_ptr<Template> loaded;
    Object *                  object = nullptr, *back = nullptr;
    ClipPlayer*               player = nullptr;
    ClipTestCard*             card   = nullptr;
};

TEST_F(ClipTest, MovesFieldsAndPosesAndCallsOnTheWay) {
    player->Play("In");
    EXPECT_FLOAT_EQ(back->LocalScale().x, 0.8f) << "the first pose at once";
    // Ten frames are 0.2 seconds, half of the clip: the linear tracks stand at 20 of 40 and at
    // 0.5, and the scale is on its middle key.
    RunFrames(10);
    EXPECT_NEAR(back->LocalScale().y, 1.05f, 1e-3f);
    EXPECT_NEAR(back->LocalPosition().y, 20, 0.01f);
    EXPECT_NEAR(card->alpha, 0.5f, 1e-3f);
    EXPECT_EQ(card->calls, "start half7 ");
    EXPECT_TRUE(player->IsPlaying("In"));
    RunFrames(10);
    EXPECT_FALSE(player->IsPlaying());
    EXPECT_EQ(card->calls, "start half7 shown ");
    // The move is added to the place the object has of its own, so it ends at 5 and not at 0.
    EXPECT_EQ(back->LocalPosition(), Vec3(5, 0, 0));
}

TEST_F(ClipTest, PlaysBackQueuesLoopsAndFades) {
    // Played back, the clip starts at its end and makes its calls in reverse, while the two queued
    // clips wait their turn.
    player->PlayBack("In");
    player->Queue("Off");
    player->Queue("Pulse");
    RunFor(0.2f);
    EXPECT_NEAR(card->alpha, 0.5f, 1e-3f);
    RunFor(0.2f);
    EXPECT_EQ(card->calls, "shown half7 start ");
    EXPECT_TRUE(player->IsPlaying("Off")) << "no frame between two clips";
    RunFor(0.1f);
    EXPECT_FALSE(back->IsActive());
    card->calls.clear();
    // The loop lasts 0.1 seconds, so 0.24 passes its end twice, with one call each time, and
    // stands at 0.04 of the third round: 0.04 / 0.1 = 0.4.
    RunFor(0.24f);
    EXPECT_EQ(card->calls, "half0 half0 ");
    EXPECT_NEAR(card->tint.r, 0.4f, 0.01f);
    EXPECT_EQ(player->Running()->name, "Pulse");

    // At speed 0 the clip still counts as playing but stays where it is.
    player->Find("Pulse")->speed = 0;
    RunFor(1);
    EXPECT_NEAR(card->tint.r, 0.4f, 0.01f);
    card->alpha = 1;
    // Unlike Play, a fade changes nothing at once. Both clips run for its 0.2 seconds, and then
    // the old one is dropped.
    player->CrossFade("In", 0.2f);
    EXPECT_EQ(card->alpha, 1);
    RunFor(0.1f);
    EXPECT_TRUE(player->IsPlaying("Pulse") && player->IsPlaying("In"));
    RunFor(0.1f);
    EXPECT_FALSE(player->IsPlaying("Pulse"));
}

TEST_F(ClipTest, FollowsTheLifeOfItsObject) {
    // An unknown name is no error: nothing plays, and its length is 0.
    player->Play("Nothing");
    EXPECT_FALSE(player->IsPlaying());
    EXPECT_EQ(player->Length("Nothing"), 0);
    player->Play("In");
    RunFor(0.2f);
    player->Stop();
    EXPECT_NEAR(card->alpha, 0.5f, 1e-3f) << "stopping leaves the pose";
    player->Play("In");
    // Switching the object off does what Stop does not: it puts back the values from before the
    // clip.
    object->SetActive(false);
    object->SetActive(true);
    EXPECT_FALSE(player->IsPlaying());
    EXPECT_EQ(card->alpha, 1) << "what is cut off is not found halfway the next time";
    // On an object that is off, Play is remembered and starts when the object is switched on.
    object->SetActive(false);
    player->Play("In");
    EXPECT_FALSE(player->IsPlaying());
    object->SetActive(true);
    EXPECT_TRUE(player->IsPlaying());
    // The last call of the clip destroys the object while the player is still at work on it, and
    // the player must survive that.
    card->destroysItself = true;
    RunFor(1);
    EXPECT_EQ(FindObject("panel"), nullptr);
}

TEST_F(ClipTest, GivesBackWhatItFoundUnlessOthersHaveChangedIt) {
    // A value other than the default, so that giving it back can be told from resetting it.
    card->tint.r = 0.25f;
    player->Play("Pulse");
    RunFor(0.05f);
    player->Play("In");
    RunFor(0.1f);
    player->Play("Off");
    RunFor(0.2f);
    EXPECT_FALSE(back->IsActive());
    // Moved by someone else after the clip In had moved it: Restore must leave this place alone,
    // though it undoes what all three clips did to the rest.
    back->SetLocalPosition({7, 7, 0});
    player->Restore();
    EXPECT_TRUE(back->IsActive());
    EXPECT_EQ(card->alpha, 1);
    EXPECT_EQ(card->tint.r, 0.25f);
    EXPECT_EQ(back->LocalScale(), Vec3(1, 1, 1));
    EXPECT_EQ(back->LocalPosition(), Vec3(7, 7, 0));
}

TEST_F(ClipTest, WidgetsMoveFromWhereTheyAreAnchored) {
    const auto screen = Template::Parse(R"(
        <panel><box name="all" size="640 960"><box name="corner" anchor="top-right" pos="-10 -10" size="50 50"/></box>
          <clip name="In"><track on="corner" set="move" keys="0:0,-40 0.2:0,0" ease="Linear"/></clip></panel>)",
                                        "screen.xml");
    Object*    panel  = screen->Copy();
    Object*    corner = panel->FindBelow("corner");
    panel->Get<ClipPlayer>()->Play("In");
    // The middle of the box is the origin, so its upper right corner is (320, 480). Less the
    // margin of 10 and half the widget's 50 that makes (285, 445), and the clip starts 40 lower,
    // at 405.
    EXPECT_EQ(corner->LocalPosition(), Vec3(285, 405));
    RunFor(0.1f);
    EXPECT_NEAR(corner->LocalPosition().y, 425, 0.01f);
    RunFor(0.3f);
    EXPECT_NEAR(corner->LocalPosition().y, 445, 0.01f);
}

TEST_F(ClipTest, FaultsAreNamed) {
    // Each text has one fault, and parsing still returns a template that carries it. The message
    // begins with the name given to Parse and the line, here "x:1".
    for (const auto& [clip, fault] : std::vector<std::pair<const char*, const char*>>{
             {R"(<clip name="a"><track set="alpha" keys="0:x"/></clip>)", "clip a: the keys of alpha cannot be read"},
             {R"(<clip name="a"><track set="alpha" keys="1:0 0:1"/></clip>)", "clip a: the keys of alpha are not in order"},
             {R"(<clip name="a"><event at="1"/></clip>)", "clip a: an event needs at= and call="},
             {R"(<clip name="a" file="clips/none"/>)", "there is no clip clips/none"}}) {
        const auto read = Template::Parse("<object>" + std::string(clip) + "</object>", "x");
        ASSERT_EQ(read->Faults().size(), 1u) << clip;
        EXPECT_EQ(read->Faults()[0], "x:1: " + std::string(fault));
    }
}

}  // namespace
}  // namespace engine
