/*
 * Measures with Google Benchmark what one frame costs while a vertical list of 500 rows is
 * scrolled. Parsing the templates, filling the section and its first refresh happen before the
 * timed loop, so the loop holds just the swipe and the frame.
 */
#include "engine/input/Input.h"
#include "engine/loop/Loop.h"
#include "engine/templates/Template.h"
#include "ui/UIScrollSection.h"

#include <benchmark/benchmark.h>

namespace bowling {
namespace {

/// A frame of a list of 500 players while a finger scrolls through it.
void ScrollSectionOf500(benchmark::State& state) {
    LoadTheme();
    Object* list = Template::Parse(R"(
        <panel> <box size="600 800"> <scrollView>
          <object name="section" class="UIScrollSection" contentWidth="600" contentHeight="84" arrangement="Vertical"/>
        </scrollView> </box> </panel>)",
                                   "list")
                       ->Copy();
    const auto row     = Template::Parse(R"(
        <row style="listRow"> <sprite sprite="medal2" size="56"/> <box style="avatar" face.sprite="face-tom" flag.sprite="flag-de"/>
          <label style="label" fill="width" align="Left" text="Käthe-Marie"/> <label style="number" text="95,110"/>
          <button style="second inRow" text="VS"/> </row>)",
                                         "row");
    auto*      section = list->FindBelow("section")->Get<UIScrollSection>();
    for (int i = 0; i < 500; ++i)
        section->AddScrollContent(std::make_shared<UIScrollContent>(UIScrollContent{i, std::to_string(i), row->Original(), {}}));
    section->CalculateBounds();
    section->Refresh();
    for (auto _ : state) {
        // A new swipe begins once the last one has ended, so two never overlap.
        if (!Input::IsBusy()) Input::Swipe({300, 300}, {300, 800}, 0.2f);
        RunFrames(1);
    }
    // Copies are hidden, not destroyed, when they leave the view, so this counts the rows that
    // ever came near, not those in view at the end.
    state.counters["objects"] = static_cast<double>(section->Owner()->Children().size());
    list->Destroy();
}
BENCHMARK(ScrollSectionOf500);

}  // namespace
}  // namespace bowling
