/*
 * Registers the new search popup as a component based on UIPopupPanel.
 */
#include "social/PanelPopupSearchNew.h"

namespace bowling {

COMPONENT(PanelPopupSearchNew, UIPopupPanel)

}  // namespace bowling
