/*
 * Shows the bonus rate of the match, plays the chip clip and, once that has run out, reports to
 * the server and goes. A flag set on coming in joins the two steps. The second component only
 * handles sound: it starts and stops it when told to.
 */
#include "match/versus/PanelMegaChance.h"

#include "engine/clips/ClipPlayer.h"
#include "engine/widgets/Label.h"
#include "net/game/OVNetwork.h"
#include "simulation/BowlingGameSystem.h"

namespace bowling {

COMPONENT(PanelMegaChance, UIPopupPanel)
COMPONENT(PanelMegaChanceAnimation, Component)

void PanelMegaChance::OnIn(bool) {
    labelBonusRate->SetText(std::to_string(BowlingGameSystem::Instance()->CurrentGameBonusRate()) + "x");
    animMegaChance->Play("MegaChanceChip");
    m_isPlaying = true;
}

void PanelMegaChance::OnUpdate() {
    if (!m_isPlaying || animMegaChance->IsPlaying()) return;
    // Cleared before the report, so that updates during the way out don't send it again.
    m_isPlaying = false;
    OVNetwork::Instance()->GameReadyActionComplete();
    Out();
}

void PanelMegaChanceAnimation::ChanceAnimationStart() {
    AudioManager::Instance()->PlayAudioClip(audioChanceAction, true, AudioType::Effect);
}
void PanelMegaChanceAnimation::ChanceAnimationEnd() {
    AudioManager::Instance()->StopAudioClip(audioChanceAction);
    AudioManager::Instance()->PlayAudioClip(audioEndAction, AudioType::Effect);
}
/// The match may be called off in the middle of it.
void PanelMegaChanceAnimation::OnDisabled() { AudioManager::Instance()->StopAudioClip(audioChanceAction); }

}  // namespace bowling
