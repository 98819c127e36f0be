// The compact score boards that come and go during a match.
#pragma once

#include "match/versus/PlayerCard.h"
#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelScoreFrame;

class PanelScore3LineBase : public UIPopupPanel {
public:
    /// For the players of a new match.
    virtual void Init() = 0;
    /// It may go; with `isNow` it goes at once.
    void Stop(bool isNow);

protected:
    /// For two seconds, and until it may go. Boards that never call this stay until they are sent away.
    void Stay();

private:
    void OnUpdate() override;

    bool  m_isPlay      = false;
    float m_playEndTime = std::numeric_limits<float>::infinity();
};

/// One player's last frames and total.
class PanelScore3LinePlayer final : public PlayerCard {
public:
    void Init(BowlingPlayer& player);
    /// The window ends with this frame, but is always full.
    void Play(int currentFrame);

private:
    void UpdateTotalScore(int score);

    Ref<Object>          uiGrid;
    Ref<PanelScoreFrame> originalScoreFrame1, originalScoreFrameLast;
    Ref<Label>           labelTotalScore;
    Ref<ClipPlayer>      totalScoreAnimation;
    std::string          defAnimationName, upAnimationName;  // the total stays, or grows

    std::vector<Ref<PanelScoreFrame>> m_vPanelScoreFrames;
    Ref<PanelScoreFrame>              m_lastScoreFrame;
    int                               m_viewFrameCount = 0, m_lastTotalScore = 0;

    FIELDS(uiGrid, originalScoreFrame1, originalScoreFrameLast, labelTotalScore, OPTIONAL(totalScoreAnimation), defAnimationName,
           upAnimationName)
};

/// Both players, until the next turn has begun.
class PanelScore3Line final : public PanelScore3LineBase {
public:
    void Init() override;

private:
    void OnIn(bool isFirstCall) override;
    void OnTouched(bool isDown);

    Ref<PanelScore3LinePlayer> panelScorePlayerMy, panelScorePlayerRival;
    FIELDS(panelScorePlayerMy, panelScorePlayerRival)
    OPERATIONS(OnTouched)
};

}  // namespace bowling
