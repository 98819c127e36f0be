#pragma once

#include "core/SceneComponent.h"
#include "engine/clips/ClipPlayer.h"

namespace engine {
class Label;
class Panel;
class Sound;
}  // namespace engine

namespace bowling {

/// One of the looks that a win can have, and how long it stays.
class SlotWin final : public SceneComponent {
public:
    /// Counts what the reels have paid, then what the multiple makes of it.
    Routine Count(int prize, int multiple);

private:
    void CountOn(int64_t from, int64_t to, float seconds);

    Ref<Label>             labelChip, labelBonus;
    float                  time = 2.3f;  ///< seconds
    std::shared_ptr<Sound> winAudioClip, chipUpAudioClip;
    FIELDS(labelChip, OPTIONAL(labelBonus), time, winAudioClip, chipUpAudioClip)
};

/// Shows what a spin has won: a small win in the machine's window, a large one over everything.
class PanelSlotMachineTotalWinning final : public SceneComponent {
public:
    /// The spin is over when it ends.
    Routine Play(int prize, int ticketCount, int multiple);
    void    Stop();
    /// Chips fly to the balance, which counts along.
    void Collect() { flight->Play(); }

private:
    Ref<SlotWin>    normalResult, freeResult, bigwinResult, megawinResult;
    Ref<ClipPlayer> flight;
    Ref<Panel>      over;  ///< lies over the bars, which are screens of their own
    FIELDS(normalResult, freeResult, bigwinResult, megawinResult, flight, over)
};

}  // namespace bowling
