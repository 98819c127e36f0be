#include "social/gifts/PanelPopupGiftbox.h"

namespace bowling {

COMPONENT(PanelPopupGiftbox, UIPopupPanel)

}  // namespace bowling
