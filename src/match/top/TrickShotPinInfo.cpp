/*
 * Shows the number of fallen pins, as the total less those not fallen: 10 and 7 give 3.
 */
#include "match/top/TrickShotPinInfo.h"

#include "engine/clips/ClipPlayer.h"
#include "engine/widgets/Label.h"
#include "simulation/pins/BowlingPins.h"
#include "ui/PrefabManager.h"

namespace bowling {

COMPONENT(TrickShotPinInfo, Component)

void TrickShotPinInfo::Step() {
    const auto pins = Prefabs().bowlingPins();
    if (!pins) return;
    const int fallen = pins->TotalCount() - pins->CurrentNoFallCount();
    if (fallen == m_Score) return;
    // A count of zero, as after a reset, is written without the animation; one already running is
    // not restarted.
    if (fallen > 0 && m_Animation && !m_Animation->IsPlaying()) m_Animation->Play();
    m_Score = fallen;
    m_LabelPoint->SetText(std::to_string(fallen));
}

}  // namespace bowling
