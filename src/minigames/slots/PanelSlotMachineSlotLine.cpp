/*
 * Draws one reel and hands its commands to a ReelMotion, which holds position and speed. Step()
 * moves it on by the frame's time, and Draw() reads how far it came in that step to choose between
 * a smeared strip and single symbols. Whether the reel belongs to a win is kept apart from the
 * motion and changes only how the single symbols look.
 */
#include "minigames/slots/PanelSlotMachineSlotLine.h"

#include "core/AudioManager.h"
#include "core/TimeHelper.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Paint.h"
#include "engine/draw/Texture.h"
#include "engine/math/Random.h"
#include "minigames/slots/SlotMachineInfoManager.h"

#include <numeric>

namespace bowling {

COMPONENT(PanelSlotMachineSlotLine, Widget)

constexpr int Count = ReelMotion::Symbols, Pitch = 113, Wide = 112;  // symbols, and design pixels from one to the next

static const SpriteArt* ArtOf(int symbol) {
    // Looked up on the first call and kept for later ones. Symbols count from 1, so symbol 1 is at
    // index 0; a symbol 0 would wrap round to a huge index.
    static const auto art = [] {
        std::array<const SpriteArt*, Count> all{};
        std::ranges::transform(SlotMachineInfoManager::spriteName, all.begin(), SpriteArt::Find);
        return all;
    }();
    return art[static_cast<size_t>(symbol) - 1];
}

std::array<int, Count> PanelSlotMachineSlotLine::MixedOrder() {
    std::array<int, Count> order;
    // Fills in 1 to Count before the shuffle, so each symbol is on the reel exactly once.
    std::iota(order.begin(), order.end(), 1);
    Random::Shuffle(order);
    return order;
}

// ---- motion --------------------------------------------------------------------------------------------------------

void PanelSlotMachineSlotLine::PlayLoop() {
    // Takes back the dimming and the pulse of the last result before the reel turns again.
    worth = Worth::Unknown;
    motion.Turn();
}
void PanelSlotMachineSlotLine::StopNow() { motion.StopNow(); }
void PanelSlotMachineSlotLine::Stop(int symbol, float seconds) { motion.Land(symbol, seconds); }
void PanelSlotMachineSlotLine::ShowWorth(bool isPaid) {
    worth   = isPaid ? Worth::Paid : Worth::Unpaid;
    worthAt = TimeHelper::time();
}

void PanelSlotMachineSlotLine::Step() {
    // Advance() answers whether the stop sound is due in this step.
    if (motion.Advance(TimeHelper::updateDeltaTime())) AudioManager::Instance()->PlayAudioClip(stopAudioClip, AudioType::Effect);
}

// ---- looks ---------------------------------------------------------------------------------------------------------

/// All symbols one below the other, each smeared over the way of one frame at full speed.
static std::shared_ptr<Texture> SmearedStrip() {
    // In whole numbers 113 * 3 / 2 is 169, the rows over which each pixel is averaged.
    constexpr int High = Count * Pitch, Way = Pitch * 3 / 2;
    Image         strip{Wide, High, std::vector<uint32_t>(static_cast<size_t>(Wide) * High)};
    const auto    at = [&](int x, int y) -> uint32_t& {
        // The row wraps round, so the window at the foot of the strip reads on from its top, and
        // two strips join without a seam.
        return strip.pixels[static_cast<size_t>(y % High) * Wide + static_cast<size_t>(x)];
    };
    for (int i = 0; i < Count; ++i) {
        // Copies a square of 112 from the painting, shifted by its top and left. As symbols are
        // 113 apart, one empty row stays between them.
        const Painting symbol = PaintSprite(*ArtOf(i + 1), Wide, Wide, false);
        for (int y = 0; y < Wide; ++y)
            for (int x = 0; x < Wide; ++x)
                at(x, i * Pitch + y) = symbol.pixels[static_cast<size_t>(y + symbol.top) * static_cast<size_t>(symbol.width) +
                                                     static_cast<size_t>(x + symbol.left)];
    }
    Image smeared = strip;
    for (int x = 0; x < Wide; ++x) {
        // A running sum for each channel: row 0 is the mean of rows 0 to 168, then row 0 leaves
        // and row 169 enters. That saves adding up 169 pixels for each row. It must read from the
        // strip and write to the copy, or means would go into later means.
        std::array<int, 4> sum{};
        const auto         add = [&](uint32_t pixel, int sign) {
            for (size_t channel = 0; channel < 4; ++channel) sum[channel] += sign * static_cast<int>(pixel >> 8 * channel & 255);
        };
        for (int y = 0; y < Way; ++y) add(at(x, y), 1);
        for (int y = 0; y < High; ++y) {
            uint32_t mean = 0;
            for (size_t channel = 0; channel < 4; ++channel) mean |= static_cast<uint32_t>(sum[channel] / Way) << 8 * channel;
            smeared.pixels[static_cast<size_t>(y) * Wide + static_cast<size_t>(x)] = mean;
            add(at(x, y), -1), add(at(x, y + Way), 1);
        }
    }
    return std::make_shared<Texture>(std::move(smeared));
}

void PanelSlotMachineSlotLine::Draw(Canvas& canvas) {
    Widget::Draw(canvas);
    constexpr double Slow = 0.4, Fast = 0.6;  // symbols a frame; in between one look fades into the other
    // A way of 0.4 symbols or less gives 0, 0.5 gives one half, and 0.6 or more gives 1. A step
    // backwards is negative and is drawn as single symbols.
    const auto       blur = static_cast<float>(std::clamp((motion.Passed() - Slow) / (Fast - Slow), 0., 1.));
    if (blur > 0) DrawStrip(canvas, blur);
    if (blur < 1) DrawSymbols(canvas, 1 - blur);
}

/// It runs at a third of the speed: one cannot tell, and it flickers half as much.
void PanelSlotMachineSlotLine::DrawStrip(Canvas& canvas, float alpha) const {
    // Built at the first fast frame and shared by the reels. Its symbols are in plain order, not
    // in the mixed order of this reel.
    static const std::shared_ptr<Texture> strip = SmearedStrip();
    constexpr float                       High  = Count * Pitch;
    const float                           gone  = static_cast<float>(std::fmod(motion.Way() / 3, Count)) * Pitch;
    // Two strips, one length apart: whatever part of the first has gone by, the second fills from
    // below.
    for (const float foot : {-High / 2 - gone, High / 2 - gone})
        canvas.Draw(strip, {-Wide / 2.f, foot, Wide, High}, {.color = {1, 1, 1, alpha}});
}

/// Up to twelve copies of each symbol along its way, each fainter than the one before.
void PanelSlotMachineSlotLine::DrawSymbols(Canvas& canvas, float alpha) const {
    constexpr int    Most  = 12;
    constexpr double Apart = 0.04;  // symbols
    const auto       way   = static_cast<float>(motion.Passed());
    // A way of 0.21 symbols gives 5 further copies; at rest there are none, and the one symbol
    // gets the full alpha.
    const int        more  = std::clamp(static_cast<int>(std::abs(way) / Apart), 0, Most - 1);
    const float      since = TimeHelper::time() - worthAt;
    // From the oldest to the newest, so the strongest copy lies on top.
    for (int copy = more; copy >= 0; --copy) {
        // Divided by more + 1, so the oldest copy stops short of where the last frame drew its
        // newest one.
        const float back = more ? way * static_cast<float>(copy) / static_cast<float>(more + 1) : 0;
        // With 5 further copies the newest gets 2.75 / 2.75 of the alpha and the oldest 1 / 2.75,
        // about 0.36.
        const float faint =
            more ? alpha / (1 + 0.35f * static_cast<float>(more)) * (1 + 0.35f * static_cast<float>(more - copy)) : alpha;
        for (int row = -2; row <= 2; ++row) {
            const float up     = (static_cast<float>(row) - static_cast<float>(motion.Rest()) + back) * Pitch;
            const bool  isPaid = row == 0 && worth == Worth::Paid;
            const float beat   = isPaid ? 1 + 0.12f * std::abs(std::sin(since * 6)) : 1;
            // Whatever is not paid fades to 0.3 within 0.175 seconds, and so do the rows above and
            // below a paid symbol.
            const float shown  = worth == Worth::Unknown || isPaid ? faint : faint * std::max(0.3f, 1 - since * 4);
            // Skips symbols that lie wholly beyond the upper or lower edge.
            if (std::abs(up) > Height() / 2 + Pitch / 2.f) continue;
            canvas.Push(Placing::At({0, up}, 0, {beat, beat}));
            canvas.Draw(*ArtOf(motion.SymbolAt(row)), {-Wide / 2.f, -Wide / 2.f, Wide, Wide}, {.color = {1, 1, 1, shown}});
            canvas.Pop();
        }
    }
}

}  // namespace bowling
