// A reel of the slot machine.
#pragma once

#include "engine/widgets/Widget.h"
#include "minigames/slots/ReelMotion.h"

namespace engine {
class Sound;
class Texture;
}  // namespace engine

namespace bowling {

using namespace engine;

/// Draws itself. Fast, it is a strip whose symbols run into each other; slow, each symbol with the way that it has come since the
/// last frame. Single symbols that pass at that speed would jump.
class PanelSlotMachineSlotLine final : public Widget {
public:
    void PlayLoop();
    void StopNow();
    void Stop(int symbol, float seconds);
    bool IsTurning() const { return motion.IsTurning(); }
    int  Symbol() const { return motion.SymbolAt(0); }  ///< on the pay line
    /// It stands still and belongs to what is paid, or not.
    void ShowWorth(bool isPaid);

private:
    enum class Worth { Unknown, Paid, Unpaid };

    void OnEnabled() override {
        Widget::OnEnabled();
        worth = Worth::Unknown;  // a win is not shown again to who comes back
    }
    void Step() override;
    void Draw(Canvas& canvas) override;
    void DrawStrip(Canvas& canvas, float alpha) const;
    void DrawSymbols(Canvas& canvas, float alpha) const;

    ReelMotion             motion{MixedOrder()};
    Worth                  worth   = Worth::Unknown;
    float                  worthAt = 0;
    std::shared_ptr<Sound> stopAudioClip;
    FIELDS(stopAudioClip)

    static std::array<int, ReelMotion::Symbols> MixedOrder();
};

}  // namespace bowling
