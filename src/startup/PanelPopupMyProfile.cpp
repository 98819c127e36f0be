/*
 * Ties PanelPopupMyProfile to UIPopupPanel through the COMPONENT macro, with no further code.
 */
#include "startup/PanelPopupMyProfile.h"

namespace bowling {

COMPONENT(PanelPopupMyProfile, UIPopupPanel)

}  // namespace bowling
