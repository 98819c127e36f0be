/*
 * Counts down from Length, then closes the panel and calls OnTimeOut, which derived panels
 * override.
 */
#include "minigames/rush/PanelRushClock.h"

#include "core/AudioManager.h"
#include "core/TimeHelper.h"
#include "engine/clips/ClipPlayer.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"

namespace bowling {

COMPONENT(PanelRushClock, UIPopupPanel)

void PanelRushClock::OnIn(bool) {
    m_Time  = Length;
    // Time above 0 rounds up to at least 1, so 0 makes the first Show write and tick.
    m_shown = 0;
    Show();
}

void PanelRushClock::OnUpdate() {
    // Being away or without focus refills the clock rather than merely stopping it.
    m_Time = m_isAway || !IsFocus() ? Length : m_Time - TimeHelper::updateDeltaTime();
    if (m_Time > 0) return Show();
    OutNow();
    OnTimeOut();
}

void PanelRushClock::Show() {
    spGauge->fillAmount = m_Time / Length;
    // Rounded up, so 2.1 seconds read as 3.
    const int seconds   = static_cast<int>(std::ceil(m_Time));
    if (std::exchange(m_shown, seconds) == seconds) return;
    labelTime->SetText(std::to_string(seconds));
    labelTime->Owner()->Get<ClipPlayer>()->Play();
    AudioManager::Instance()->PlayAudioClip(m_TickSound, AudioType::Effect);
}

}  // namespace bowling
