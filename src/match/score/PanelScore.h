// The score sheets of a finished match.
#pragma once

#include "match/versus/PlayerCard.h"
#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelExtraScoreFrame;
class PanelScoreFrame;

/// All frames of one player; in quick fire only the score.
class PanelScorePlayer final : public PlayerCard {
public:
    void Play(BowlingPlayer& player);
    /// With `isCounted` the score runs up from 0, then the callback follows.
    void PlayQuickFireScore(BowlingPlayer& player, bool isCounted, const Action<>& endCallback = {});

private:
    void Init(int maxFrame);

    Ref<Object>                       uiGrid;
    Ref<PanelScoreFrame>              originalScoreFrame1, originalScoreFrameLast;
    Ref<Label>                        labelScore;
    Ref<PanelExtraScoreFrame>         m_pPanelExtraScoreFrame;
    Ref<ClipPlayer>                   animQuickFireWin;
    std::vector<Ref<PanelScoreFrame>> m_vPanelScoreFrames;

    FIELDS(OPTIONAL(uiGrid), OPTIONAL(originalScoreFrame1), OPTIONAL(originalScoreFrameLast), OPTIONAL(labelScore),
           OPTIONAL(m_pPanelExtraScoreFrame), OPTIONAL(animQuickFireWin))
};

/// Both players.
class PanelScore final : public UIPopupPanel {
    void OnIn(bool isFirstCall) override;
    void OnOut() override;
    void PanelOut() { Out(); }
    void OnContinue();

    Ref<PanelScorePlayer> panelScorePlayerMy, panelScorePlayerRival;
    FIELDS(panelScorePlayerMy, panelScorePlayerRival)
    OPERATIONS(OnContinue)
};

}  // namespace bowling
