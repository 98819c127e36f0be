/*
 * Holds the COMPONENT entry of PanelNationalSelected, an empty class over UIPopupPanel.
 */
#include "rewards/PanelNationalSelected.h"

namespace bowling {

COMPONENT(PanelNationalSelected, UIPopupPanel)

}  // namespace bowling
