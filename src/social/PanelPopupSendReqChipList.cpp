/*
 * Registers the chip request list popup, which adds nothing to UIPopupPanel.
 */
#include "social/PanelPopupSendReqChipList.h"

namespace bowling {

COMPONENT(PanelPopupSendReqChipList, UIPopupPanel)

}  // namespace bowling
