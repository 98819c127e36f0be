/*
 * Makes PanelGotapieceT known as a component based on UIPopupPanel.
 */
#include "shop/equipment/PanelGotapieceT.h"

namespace bowling {

COMPONENT(PanelGotapieceT, UIPopupPanel)

}  // namespace bowling
