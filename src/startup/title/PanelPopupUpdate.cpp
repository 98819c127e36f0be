/*
 * Registers the forced update popup; its behaviour is in the header.
 */
#include "startup/title/PanelPopupUpdate.h"

namespace bowling {

COMPONENT(PanelPopupUpdate, UIPopupPanel)

}  // namespace bowling
