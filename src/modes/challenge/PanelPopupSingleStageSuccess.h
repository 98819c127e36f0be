// A challenge is cleared: up to three stars for it.
#pragma once

#include "core/AudioManager.h"
#include "ui/UIPopupPanel.h"

namespace engine {
class Label;
}

namespace bowling {

/// However it is closed, the result of the game ends with it.
class PanelPopupSingleStageSuccess final : public UIPopupPanel {
public:
    void SetInfo(int nScore);
    void SetSingleGameResult(const Action<>& back) { m_back = back; }

private:
    void    OnUpdate() override;
    void    OnIn(bool isFirstCall) override;
    void    OnOut() override;
    void    OnDisabled() override;
    Routine PlayStarSound(int nCount);

    Ref<Label>               UILabelTitle, UILabelScore;
    std::vector<Ref<Object>> m_UISpriteStarSlot;
    std::vector<float>       m_fSoundTime;  // from star to star
    AudioManager::Clip       StarSound;
    Ref<ClipPlayer>          AniStar;
    Action<>                 m_back;
    int                      m_Score                = 0;
    bool                     m_bFirstClearLastStage = false;

    FIELDS(UILabelTitle, UILabelScore, m_UISpriteStarSlot, m_fSoundTime, StarSound, AniStar)
};

}  // namespace bowling
