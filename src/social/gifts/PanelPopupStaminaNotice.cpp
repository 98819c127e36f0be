/*
 * OnIn turns SendHeart into one of two pictures and the text that goes with it, so the flag has to
 * be set before the popup opens.
 */
#include "social/gifts/PanelPopupStaminaNotice.h"

#include "engine/widgets/Label.h"

namespace bowling {

COMPONENT(PanelPopupStaminaNotice, UIPopupPanel)

void PanelPopupStaminaNotice::OnIn(bool) {
    m_ObjHeartGift->SetActive(SendHeart);
    m_ObjHeartRequest->SetActive(!SendHeart);
    labelText->SetKey(SendHeart ? "GiftNotice_Sent" : "GiftNotice_Asked");
}

}  // namespace bowling
