// The three reels, and how they come to rest: one after the other, the last one with bated breath.
#include "core/AudioManager.h"
#include "engine/clips/ClipPlayer.h"
#include "minigames/slots/PanelSlotMachineSlotLine.h"
#include "minigames/slots/SlotDeal.h"
#include "minigames/slots/SlotDrum.h"

namespace bowling {

COMPONENT(SlotDrum, Component)

class PanelSlotMachineSlotLines final : public SlotDrum {
    void PlayLoop() override {
        // Ends a landing that may still run, with its sounds and its clip, before the reels turn
        // again.
        StopNow();
        for (const auto& reel : reels) reel->PlayLoop();
        AudioManager::Instance()->PlayAudioClip(loopAudioClip, true, AudioType::Effect);
    }
    void StopNow() override {
        StopAll();
        EndWait();
        AudioManager::Instance()->StopAudioClip(loopAudioClip);
        AudioManager::Instance()->StopAudioClip(waitAudioClip);
        for (const auto& reel : reels) reel->StopNow();
    }
    void Stop(int row, int) override {
        m_isStopping = true;
        Run(Land(row));
    }
    // True from Stop() on, not from PlayLoop(): reels that turn without a result do not count.
    bool IsTurning() const override { return m_isStopping; }
    void OnDisabled() override { AudioManager::Instance()->StopAudioClip(loopAudioClip); }

    void EndWait() {
        // Stopping alone would leave things where the clip had moved them, so Restore() follows.
        _animation()->Stop();
        _animation()->Restore();
    }

    /// A symbol arrives after two thirds of its reel's time.
    Routine Land(int row) {
        // The reels take 1.5, 1.8 and 2.1 seconds. The second symbol is there after 1.8 * 2 / 3 =
        // 1.2 seconds, when it can be compared with the first.
        constexpr float First = 1.5f, Next = 0.3f, SecondArrives = (First + Next) * 2 / 3;
        const auto      symbols = SlotDeal::Deal(row);
        AudioManager::Instance()->StopAudioClip(loopAudioClip);
        AudioManager::Instance()->PlayAudioClip(stopAudioClip, AudioType::Effect);
        for (size_t i = 0; i < reels.size(); ++i) reels[i]->Stop(symbols[i], First + Next * static_cast<float>(i));

        co_await Seconds(SecondArrives);
        // Only two equal symbols leave something to hope for from the third, so otherwise there is
        // no wait clip.
        if (symbols[0] == symbols[1]) {
            _animation()->Play("Wait");
            AudioManager::Instance()->PlayAudioClip(waitAudioClip, AudioType::Effect);
        }
        // The last reel has the longest time, so the others are at rest as well.
        co_await Until([this] { return !reels.back()->IsTurning(); });
        EndWait();
        const auto counted = SlotDeal::Counted(row, symbols);
        // If no symbol counts, the reels stay as they are; otherwise all three would be dimmed.
        if (std::ranges::count(counted, true))
            for (size_t i = 0; i < reels.size(); ++i) reels[i]->ShowWorth(counted[i]);
        // Cleared last, so whoever asks IsTurning() sees the end when the win is already marked.
        m_isStopping = false;
    }

    std::vector<Ref<PanelSlotMachineSlotLine>> reels;
    std::shared_ptr<Sound>                     loopAudioClip, stopAudioClip, waitAudioClip;
    bool                                       m_isStopping = false;
    FIELDS(reels, loopAudioClip, stopAudioClip, waitAudioClip)
};
COMPONENT(PanelSlotMachineSlotLines, SlotDrum)

}  // namespace bowling
