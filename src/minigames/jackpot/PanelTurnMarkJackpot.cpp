/*
 * Shows the mark for a frame with the player's picture and, from the second frame on, plays a
 * sound after a delay.
 */
#include "minigames/jackpot/PanelTurnMarkJackpot.h"

#include "core/UILocalizationManager.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"

namespace bowling {

COMPONENT(PanelTurnMarkJackpot, UIPopupPanel)

void PanelTurnMarkJackpot::Play(int frame, const std::shared_ptr<Texture>& profileTexture) {
    In();
    myProfile->texture = profileTexture;
    labelFrame->SetText(LocalMgr::Get("Frame", frame));
    // A sound still pending from an earlier call must not play for this frame.
    Cancel<&PanelTurnMarkJackpot::PlayTurnAudio>();
    if (frame > 1) CallLater<&PanelTurnMarkJackpot::PlayTurnAudio>(myTurnAudioDelay);
}

}  // namespace bowling
