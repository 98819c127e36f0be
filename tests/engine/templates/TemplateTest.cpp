/*
 * Checks that templates written in XML are bound to the fields of components by name, copied into
 * live objects, and that their faults are told with file and line. The components declared first
 * serve as material: FIELDS, OPERATIONS and COMPONENT make their members and classes known by
 * name. Parse and Load return a template whose Faults list what is wrong, and Copy makes the
 * objects.
 */
#include "engine/loop/Loop.h"
#include "engine/storage/Files.h"
#include "engine/templates/Resources.h"
#include "engine/templates/Template.h"

#include <gtest/gtest.h>

namespace engine {

// Counting goes on after a given value, so Up is 6. A template may give the name or the number.
NAMED_ENUM(TestSide, Left, Right = 5, Up)

struct TestRange {
    int         from = 0, to = 0;
    std::string clip;
    FIELDS(from, to, clip)
};

class TestLamp : public Component {
public:
    float          power = 0;
    Color          color;
    TestSide       side = TestSide::Left;
    Event<Object*> press;
    FIELDS(power, color, side, press)
};

class TestBase : public Component {
public:
    Ref<TestLamp>          lamp;
    std::vector<TestRange> range;
    FIELDS(lamp, range)
};

// The fields of TestBase are bound as well, though FIELDS here lists just the new ones. All
// references have to be found in the template, except for one marked OPTIONAL.
class TestRoom : public TestBase {
public:
    Ref<Object>                door;
    Ref<TestLamp>              spare;
    std::vector<Ref<TestLamp>> row;
    std::string                title;
    int                        presses = 0;
    // The sum tells whether the argument of the event arrived: 10 with an object, 1 with null.
    void                       Press(Object* object) { presses += object ? 10 : 1; }
    FIELDS(door, OPTIONAL(spare), row, title)
    OPERATIONS(Press)
};

COMPONENT(TestLamp, Component)
COMPONENT(TestBase, Component)
COMPONENT(TestRoom, TestBase)

namespace {

TEST(Template, BindsFieldsByNameAndCopiesThem) {
    // Each way of filling a field appears once: attributes for plain values, repeated elements for
    // a list of structs, named children for references, and names with a number, row0 and row1,
    // for a list of references. Two lamps bear the same name at different depths, and the one
    // directly below the room is to be taken.
    const auto room = Template::Parse(R"(
        <object name="room" class="TestRoom" title="Hall" tag="hall" pos="1 2">
          <range from="1" to="3" clip="hit"/> <range from="4" to="10" clip="crash"/>
          <object name="far"><testLamp name="lamp" power="1"/></object>
          <testLamp name="lamp" power="2" color="FF0000" side="Up" press="Press"/>
          <object name="door" active="no"/>
          <testLamp name="row0"/> <testLamp name="row1" side="5"/>
        </object>)",
                                      "room.xml");
    EXPECT_TRUE(room->Faults().empty());
    TestRoom* copy = room->Copy<TestRoom>();
    ASSERT_TRUE(copy && copy->lamp);
    EXPECT_EQ(copy->lamp->power, 2);  // the nearest level wins
    EXPECT_EQ(static_cast<int>(copy->lamp->side), 6);
    EXPECT_EQ(copy->lamp->color, Color::Hex(0xFF0000));
    // The reference has to lead to the lamp within this copy, not to one in the template.
    EXPECT_EQ(copy->lamp->Owner()->Parent(), copy->Owner());
    EXPECT_EQ(copy->row.size(), 2u);
    EXPECT_EQ(copy->range.size(), 2u);
    EXPECT_EQ(copy->range.back().clip, "crash");
    EXPECT_FALSE(copy->door->IsActive());
    EXPECT_EQ(copy->title, "Hall");
    // The attribute press="Press" tied the lamp's event to the method of the room above it.
    copy->lamp->press(copy->Owner());
    EXPECT_EQ(copy->presses, 10);
    ResetEngine();
}

TEST(Template, TellsWhatIsWrongAndWhere) {
    for (const auto& [xml, words] : std::vector<std::pair<const char*, const char*>>{
             {"<object>\n<object class='TestRoom'><object name='door'/></object></object>",
              "x.xml:2: TestRoom.lamp is not bound"},
             {"<object class='TestRoom'><object name='door'/><object name='lamp'/></object>", "not of that kind"},
             {"<object>\n<object class='TestRoon'/></object>", "x.xml:2: there is no component class TestRoon"},
             {"<object>\n\n<lamb/></object>", "x.xml:3: <lamb> is neither"},
             {"<testLamp power='strong'/>", "cannot take power=\"strong\""},
             {"<testLamp glow='1'/>", "cannot take glow"},
             {"<testLamp press='Nobody'/>", "cannot take press"},
             {"<testLamp style='none'/>", "no style none"},
             {"<object><use template='missing'/></object>", "there is no template missing"},
             {"<object class='TestRoom'><object name='door'/><object name='door'/><testLamp name='lamp'/></object>",
              "two objects"},
             {"<object>", "x.xml:1"}}) {
        const auto read = Template::Parse(xml, "x.xml");
        // This has to stop the test, because front() of an empty list is undefined.
        ASSERT_FALSE(read->Faults().empty()) << xml;
        EXPECT_NE(read->Faults().front().find(words), std::string::npos) << read->Faults().front();
    }
}

TEST(Template, TwoThatUseEachOtherComeToAnEnd) {
    Files::UseScratchFolders();
    Resources::Mount("Knot", Files::DataFolder());
    for (const auto& [name, other] : {std::pair("a", "b"), {"b", "a"}})
        Files::WriteAtomic(Files::DataFolder() + "/" + name + ".xml",
                           "<object><use template=\"Knot/" + std::string(other) + "\"/></object>");
    // The order matters. Loading a leads to b, which asks for a while that is still being loaded,
    // so the fault is noted at b and a stays without one. Loading b first would turn this round.
    EXPECT_TRUE(Template::Load("Knot/a")->Faults().empty());
    EXPECT_EQ(Template::Load("Knot/b")->Faults().at(0), "Knot/b.xml:1: Knot/a uses itself");
}

TEST(Resources, RefusesPathsThatLeaveTheFolder) {
    // "a/../../b" goes one folder down and two up, and so ends outside. Two dots within a name, as
    // in "a..b", do no harm.
    for (const char* path : {"../secret", "/etc/passwd", "a/../../b", "a\\b", ""})
        EXPECT_FALSE(Resources::IsSafePath(path)) << path;
    for (const char* path : {"flags/tr", "a..b", "New_RefBall.xts"}) EXPECT_TRUE(Resources::IsSafePath(path)) << path;
}

}  // namespace
}  // namespace engine
