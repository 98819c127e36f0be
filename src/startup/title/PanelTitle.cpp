/*
 * Draws the title screen: a loading gauge that glides after the progress set from outside, and
 * signs for loading and connecting that follow the title's state. SetProgress only stores a
 * target, and OnUpdate moves the gauge towards it each frame. HasCaughtUp tells the caller when
 * the gauge has nearly arrived.
 */
#include "startup/title/PanelTitle.h"

#include "core/TimeHelper.h"
#include "core/UILocalizationManager.h"
#include "engine/clips/ClipPlayer.h"
#include "engine/time/WallClock.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Slider.h"
#include "net/web/WebCommon.h"

namespace bowling {

COMPONENT(PanelTitle, UIPopupPanel)

void PanelTitle::OnIn(bool) {
    const int month = WallClock::Now().Month();
    // December to February; the particle object is optional in the layout.
    if (goSnowParticle && (month == 12 || month <= 2)) goSnowParticle->SetActive(true);
    if (LabelTest) LabelTest->SetActive(false);
    labelVersion->SetText(LocalMgr::Get("Title_Version", std::string(ClientVersion::ClientVersionText),
                                        std::string(ClientVersion::app_bundleVersion)));
    inloopAnimationObject->Play(loopAnimation);
    gaugeLoading->SetValue(0);
    // No real percentage is -1, so the first OnUpdate writes the label even at 0.
    m_percent  = -1;
    m_progress = 0;
}

void PanelTitle::OnUpdate() {
    const float shown = gaugeLoading->Value();
    // Covers a share of the remaining way each frame: from 0.4 towards 0.8 at 0.02 seconds it
    // moves by a tenth of 0.4, to 0.44. The cap at 1 keeps a frame longer than 0.2 seconds from
    // overshooting, and the max keeps the gauge in place when the target falls behind it.
    gaugeLoading->SetValue(shown + (std::max(m_progress, shown) - shown) * std::min(1.f, 5 * TimeHelper::updateDeltaTime()));
    const int percent = static_cast<int>(100 * gaugeLoading->Value());
    if (std::exchange(m_percent, percent) != percent) labelLoading->SetText(LocalMgr::Get("Loading", percent));
}

// The glide comes ever closer without quite arriving, hence the margin of a hundredth.
bool PanelTitle::HasCaughtUp() const { return gaugeLoading->Value() > m_progress - 0.01f; }

void PanelTitle::OnOut() { inloopAnimationObject->Stop(); }

void PanelTitle::PlayState(TitleState state) {
    switch (state) {
        case TitleState::None:
        case TitleState::TitleIntro:
        case TitleState::Connected:
            loadingObject->SetActive(false);
            ConnectingObject->SetActive(false);
            // Ends PlayDots, which has no end of its own and runs on through the states after
            // Login.
            StopAll();
            break;
        case TitleState::Login:
            ConnectingObject->SetActive(true);
            Run(PlayDots());
            break;
        default: loadingObject->SetActive(true);
    }
}

Routine PanelTitle::PlayDots() {
    // Counts 1, 2, 3 and then 1 again, since 3 % 3 + 1 is 1.
    for (size_t count = 1;; count = count % 3 + 1) {
        LabelConnecting->SetText(std::string(count, '.'));
        co_await Seconds(0.5f);
    }
}

}  // namespace bowling
