/*
 * Opens the popup first and then fills in the localized title and description; either label may be
 * missing from the layout.
 */
#include "minigames/rush/MinigameBowlingRushIntro.h"

#include "core/UILocalizationManager.h"
#include "engine/widgets/Label.h"

namespace bowling {

COMPONENT(MinigameBowlingRushIntro, UIPopupPanel)

void MinigameBowlingRushIntro::Play() {
    In();
    if (m_labelTitle) m_labelTitle->SetText(LocalMgr::Get("BowlingRush_Ingame_StartText_Title"));
    if (m_labelDesc) m_labelDesc->SetText(LocalMgr::Get("BowlingRush_Ingame_StartText_Desc"));
}

}  // namespace bowling
