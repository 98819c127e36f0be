#include "social/gifts/PanelPopupSendReqChipList.h"

namespace bowling {

COMPONENT(PanelPopupSendReqChipList, UIPopupPanel)

}  // namespace bowling
