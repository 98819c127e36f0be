/*
 * Declares PanelGotapieceT as a component with UIPopupPanel as its base.
 */
#include "shop/PanelGotapieceT.h"

namespace bowling {

COMPONENT(PanelGotapieceT, UIPopupPanel)

}  // namespace bowling
