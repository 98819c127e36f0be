/*
 * Shows either the mark to get ready or the one to go, and tells how long the first clip of AniGo
 * lasts.
 */
#include "match/score/PanelTurnMarkQuickFire.h"

#include "engine/clips/ClipPlayer.h"

namespace bowling {

COMPONENT(PanelTurnMarkQuickFire, UIPopupPanel)

void PanelTurnMarkQuickFire::SetStep(bool bGo) {
    goReady->SetActive(!bGo);
    goGo->SetActive(bGo);
}

float PanelTurnMarkQuickFire::GetGoAniLenth() const {
    const ClipState* clip = AniGo ? AniGo->At(0) : nullptr;
    return clip ? clip->Length() : 0;
}

}  // namespace bowling
