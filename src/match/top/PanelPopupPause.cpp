/*
 * Registers the pause popup as a component; its behaviour is inline in the header.
 */
#include "match/top/PanelPopupPause.h"

namespace bowling {

COMPONENT(PanelPopupPause, UIPopupPanel)

}  // namespace bowling
