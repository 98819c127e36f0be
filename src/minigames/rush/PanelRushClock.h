// Three seconds, seen over the lane of the bowling rush.
#pragma once

#include "ui/UIPopupPanel.h"

namespace engine {
class Label;
class Sound;
class Sprite;
}  // namespace engine

namespace bowling {

/// Begins anew whenever the player has been away, or something has lain over it.
class PanelRushClock : public UIPopupPanel {
protected:
    static constexpr float Length = 3;

    void OnIn(bool isFirstCall) override;
    void OnUpdate() override;

    virtual void OnTimeOut() = 0;

    float m_Time = Length;  // seconds left

private:
    void OnAppPaused(bool paused) override { m_isAway = paused; }
    void Show();

    Ref<Label>             labelTime;
    Ref<Sprite>            spGauge;
    std::shared_ptr<Sound> m_TickSound;
    int                    m_shown  = 0;
    bool                   m_isAway = false;

    FIELDS(labelTime, spGauge, m_TickSound)
};

}  // namespace bowling
