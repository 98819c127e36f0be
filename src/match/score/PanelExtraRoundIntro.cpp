#include "match/score/PanelExtraRoundIntro.h"

#include "core/UILocalizationManager.h"
#include "engine/widgets/Label.h"

namespace bowling {

COMPONENT(PanelExtraRoundIntro, UIPopupPanel)

void PanelExtraRoundIntro::Play(int nRound) {
    SetActive(true);
    labelRoundText->SetText(LocalMgr::Get("PanelExtraRoundIntro_Round", nRound));
    Out();  // it is seen on its way out
}

}  // namespace bowling
