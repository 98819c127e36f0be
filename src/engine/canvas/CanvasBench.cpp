/*
 * Times the processor's part of two jobs: drawing a full screen on the canvas, once still and once
 * sliding upward, and laying out a wrapped text. Loading the theme and laying out the screen's
 * texts come before the timed loop and do not count.
 */
#include <benchmark/benchmark.h>

#include "engine/canvas/Canvas.h"
#include "engine/templates/Template.h"

namespace engine {
namespace {

/// What the processor does for a screen of 200 shapes, sprites and texts, without sending it to the card.
void Screenful(benchmark::State& state, bool isMoving) {
    LoadTheme();
    Canvas                  canvas;
    const Shape*            shape  = Shape::Find("second");
    const SpriteArt*        sprite = SpriteArt::Find("chip");
    std::vector<TextLayout> texts(67);
    for (size_t i = 0; i < texts.size(); ++i)
        texts[i].Update({.text = "Player " + std::to_string(i * 997), .font = Font::Find("label")});
    float shift = 0;
    for (auto _ : state) {
        canvas.Begin(640, 960);
        // Rises by 0.3 each round and starts again at 0 once past 100, so successive rounds draw
        // in different places.
        if (isMoving) canvas.Push(Placing::At({0, shift = shift > 100 ? 0 : shift + 0.3f}));
        for (int i = 0; i < 67; ++i) {
            const Rect box{static_cast<float>(i % 4) * 150 - 300, static_cast<float>(i / 4) * 50 - 440, 140, 40};
            canvas.Draw(*shape, box);
            canvas.Draw(*sprite, {box.x, box.y, 40, 40});
            canvas.Draw(texts[static_cast<size_t>(i)], box, {.outline = 5, .drop = 3});
        }
    }
}
BENCHMARK_CAPTURE(Screenful, Still, false);
BENCHMARK_CAPTURE(Screenful, Moving, true);

void LayOut(benchmark::State& state) {
    LoadTheme();
    TextBlock  block{.font = Font::Find("body"), .width = 300, .sizing = Sizing::Wrap};
    TextLayout layout;
    for (auto _ : state) {
        // The sentence has 70 characters, so the rounds alternate between it and an empty text,
        // and each Update meets a changed block.
        block.text = block.text.size() == 70 ? "" : "Your daily free chips are ready in 12 minutes. Stay for one more game?";
        layout.Update(block);
    }
}
BENCHMARK(LayOut);

}  // namespace
}  // namespace engine
