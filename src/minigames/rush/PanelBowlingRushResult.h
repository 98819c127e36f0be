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

/// Reports the run to the server. Once that has recorded it, the pins' points run into the score, and in their place stand the
/// chips that lay on the way.
class PanelBowlingRushResult final : public UIPopupPanel {
    void OnIn(bool isFirstCall) override;
    void OnUpdate() override;
    void EndBowlingRushGameAck(int i32ErrorCode, int i32TotalScore, int i32TotalChip);
    void PlayChipEffect();
    void OnOkBtn();
    void OnOk();

    static constexpr float pinAnimStartTime = 1.2f, pinAnimEndTime = 2.42f;

    Ref<Object>              BtnOK, pinScore, chips;
    std::vector<Ref<Object>> ObjBest;
    Ref<Label>               labelDistanceScore, labelPinScore, labelChips;
    Ref<Picture>             texMyBall;
    Ref<Particles>           parChips;
    Ref<ClipPlayer>          AniScore;
    AudioManager::Clip       m_AppearSound, m_ScoreRaiseSound, m_RewardSound;
    bool                     m_isBest = false;
    int                      m_chips  = 0;

    FIELDS(BtnOK, pinScore, chips, ObjBest, labelDistanceScore, labelPinScore, labelChips, texMyBall, parChips, AniScore,
           m_AppearSound, m_ScoreRaiseSound, m_RewardSound)
    OPERATIONS(OnOk)
};

}  // namespace bowling
