#include "social/gifts/PanelPopupGiftList.h"

namespace bowling {

COMPONENT(PanelPopupGiftList, UIPopupPanel)

}  // namespace bowling
