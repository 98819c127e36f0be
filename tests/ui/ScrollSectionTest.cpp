/*
 * Checks that a scroll section makes its rows only when they come near the view, and that it
 * places and measures them correctly. Contents are added first, then CalculateBounds runs, and
 * after two frames the tests look at which rows exist, which are active and where they stand. Most
 * lists are placed by a builder, but one stands without it. The grid test needs no view and
 * compares numbers alone.
 */
#include "Stage.h"
#include "engine/widgets/ScrollView.h"
#include "ui/UIScrollSection.h"

namespace bowling {
namespace {

/// A list of so many rows in a view that shows eight of them.
class LongLists : public ScreenTest {
protected:
    Ref<ScrollView>      view;
    Ref<UIScrollSection> section;

    // Each row is 600 by 100 in a box of 800. The bounds are calculated after the last row is
    // added and before the builder places the section; the frames after that let the rows appear.
    void Make(int rows) {
        view = Template::Parse(R"(
            <panel> <box size="600 800"> <scrollView name="list">
                <object name="builder" class="UIScrollBuilder"/>
                <object name="section" class="UIScrollSection" contentWidth="600" contentHeight="100" arrangement="Vertical"/>
            </scrollView> </box> </panel>)",
                               "long")
                   ->Copy()
                   ->FindBelow("list")
                   ->Get<ScrollView>();
        section               = view->Owner()->FindBelow("section")->Get<UIScrollSection>();
        static const auto row = Template::Parse(R"(<row style="listRow"/>)", "row");
        for (int i = 0; i < rows; ++i)
            section->AddScrollContent(
                std::make_shared<UIScrollContent>(UIScrollContent{i, "row" + std::to_string(i), row->Original(), {}}));
        section->CalculateBounds();
        auto* builder = view->Owner()->FindBelow("builder")->Get<UIScrollBuilder>();
        builder->AddScrollSection(section);
        builder->Reposition();
        RunFrames(2);
    }
    // Counts active rows only, since rows that have left the view stay as inactive children.
    int Shown() const {
        const auto rows = section->Owner()->Children();
        return static_cast<int>(std::count_if(rows.begin(), rows.end(), [](const Object* one) { return one->IsActive(); }));
    }
};

TEST_F(LongLists, MakeOnlyWhatComesNear) {
    Make(500);
    EXPECT_TRUE(section->RealContent("row0"));
    // Row 12 would begin 1200 below the top, well past the 800 in view, so it is not made yet.
    EXPECT_FALSE(section->RealContent("row12"));
    EXPECT_LE(Shown(), 11);
    // 30000 / 100 puts row 300 at the top, so row 304 is in view. Row 0 was made before and is now
    // inactive; row 100 was jumped over and never made.
    view->MoveTo({0, 30000, 0});
    RunFrames(2);
    EXPECT_TRUE(section->RealContent("row304")->IsActive());
    EXPECT_FALSE(section->RealContent("row0")->IsActive());
    EXPECT_FALSE(section->RealContent("row100"));
    // At most the eleven rows from the top and eleven more from here, not 500.
    EXPECT_LE(section->Owner()->Children().size(), 22u);

    section->RemoveScrollContent("row304");
    // Removing a name that is not in the list must change nothing, so the count falls by one only.
    section->RemoveScrollContent("nobody");
    section->Refresh();
    EXPECT_EQ(section->Count(), 499);
    // Row 305 moves up into place 304, whose middle lies at 304 × 100 + 50 below the top.
    EXPECT_FLOAT_EQ(section->RealContent("row305")->LocalPosition().y, -30450);
}

TEST_F(LongLists, ASectionAloneBeginsWhereItsViewDoes) {
    Object* root = Template::Parse(R"(
        <panel> <box size="600 800"> <scrollView>
            <object name="alone" class="UIScrollSection" contentWidth="600" contentHeight="100" arrangement="Vertical"/>
        </scrollView> </box> </panel>)",
                                   "alone")
                       ->Copy();
    auto*      alone = root->FindBelow("alone")->Get<UIScrollSection>();
    const auto row   = Template::Parse(R"(<row style="listRow"/>)", "row");
    for (int i = 0; i < 20; ++i)
        alone->AddScrollContent(
            std::make_shared<UIScrollContent>(UIScrollContent{i, "row" + std::to_string(i), row->Original(), {}}));
    alone->CalculateBounds();
    RunFrames(2);
    // Without a builder the section finds the upper left corner of the view itself: half of 600 to
    // the left and half of 800 up.
    EXPECT_EQ(alone->Owner()->LocalPosition(), Vec3(-300, 400, 0));
    EXPECT_TRUE(alone->RealContent("row7"));
    EXPECT_FALSE(alone->RealContent("row12"));
}

TEST_F(LongLists, FollowAViewThatGetsItsRoomLater) {
    Make(20);
    Widget* const frame = view->Owner()->GetAbove<Widget>();
    // The view grows from 800 to 1200 after the list was built. The section has to move up to the
    // new top at 600, and row 11, from 1100 to 1200, has to be made.
    frame->SetSize({600, 1200});
    RunFrames(3);
    EXPECT_EQ(section->Owner()->LocalPosition(), Vec3(-300, 600, 0));
    EXPECT_TRUE(section->RealContent("row11"));
}

TEST_F(LongLists, GridsCountFullLines) {
    struct Case {
        Arrangement arrangement;
        int         maxLine, rows;
        Vec2        extent;
    };
    Make(0);
    section->contentWidth = 10, section->contentHeight = 1;
    // Vertical with lines of three is three high even with two contents or none, as a line counts
    // in full. A maxLine of 0 does not wrap: four contents make 40 by 1.
    for (const auto& [arrangement, maxLine, rows, extent] : {Case{Arrangement::Horizontal, 3, 7, {30, 3}},
                                                             {Arrangement::Vertical, 3, 2, {10, 3}},
                                                             {Arrangement::Horizontal, 0, 0, {0, 0}},
                                                             {Arrangement::Horizontal, 0, 4, {40, 1}},
                                                             {Arrangement::Vertical, 3, 0, {0, 3}}}) {
        section->arrangement = arrangement, section->maxLine = maxLine;
        section->AllRemoveScrollContent();
        for (int i = 0; i < rows; ++i) section->AddScrollContent(std::make_shared<UIScrollContent>());
        section->CalculateBounds();
        EXPECT_EQ(section->Bounds(), extent) << maxLine << " " << rows;
        // Seven contents fill 3 by 3 places of 10 by 1. Number 4, counted from 0, is the middle
        // one, and its centre is 15 to the right and 1.5 down.
        if (rows == 7) { EXPECT_EQ(section->GetContentPosition(4), Vec3(15, -1.5f, 0)); }
    }
}

}  // namespace
}  // namespace bowling
