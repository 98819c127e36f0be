// What a run of the bowling rush was worth.
#pragma once

#include "core/AudioManager.h"
#include "ui/UIPopupPanel.h"

namespace engine {
class Label;
class Particles;
class Picture;
}  // namespace engine

namespace bowling {

/// Reports the run to the server. Once that has recorded it, the pins' points run into the score.
class PanelBowlingRushResult final : public UIPopupPanel {
    void OnIn(bool isFirstCall) override;
    void OnUpdate() override;
    void EndBowlingRushGameAck(int i32ErrorCode, int i32TotalScore, int i32TotalChip);
    void PlayChipEffect();
    void OnOkBtn();
    void OnOk();

    static constexpr float pinAnimStartTime = 1.2f, pinAnimEndTime = 2.42f;

    Ref<Object>              BtnOK, pinScore;
    std::vector<Ref<Object>> ObjBest;
    Ref<Label>               labelDistanceScore, labelPinScore;
    Ref<Picture>             texMyBall;
    Ref<Particles>           parChips;
    Ref<ClipPlayer>          AniScore;
    AudioManager::Clip       m_AppearSound, m_ScoreRaiseSound, m_RewardSound;
    bool                     m_isBest = false;

    FIELDS(BtnOK, pinScore, ObjBest, labelDistanceScore, labelPinScore, texMyBall, parChips, AniScore, m_AppearSound,
           m_ScoreRaiseSound, m_RewardSound)
    OPERATIONS(OnOk)
};

}  // namespace bowling
