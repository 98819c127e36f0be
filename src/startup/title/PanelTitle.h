// The screen of the title phase.
#pragma once

#include "startup/title/PhaseTitle.h"
#include "ui/UIPopupPanel.h"

namespace engine {
class Gauge;
class Label;
}  // namespace engine

namespace bowling {

class PanelTitle final : public UIPopupPanel {
public:
    void PlayState(TitleState state);
    /// The gauge follows, but never goes back.
    void SetProgress(float progress) { m_progress = progress; }
    bool HasCaughtUp() const;

private:
    void    OnIn(bool isFirstCall) override;
    void    OnUpdate() override;
    void    OnOut() override;
    Routine PlayDots();

    Ref<Object>     loadingObject, ConnectingObject, goSnowParticle;
    Ref<Label>      LabelTest, LabelConnecting, labelLoading, labelVersion;
    Ref<Gauge>      gaugeLoading;
    Ref<ClipPlayer> inloopAnimationObject;
    std::string     loopAnimation;
    float           m_progress = 0;
    int             m_percent  = -1;  // as the label says

    FIELDS(loadingObject, ConnectingObject, OPTIONAL(goSnowParticle), OPTIONAL(LabelTest), LabelConnecting, labelLoading,
           labelVersion, gaugeLoading, inloopAnimationObject, loopAnimation)
};

}  // namespace bowling
