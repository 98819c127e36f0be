#include "rewards/rankings/PanelNationalSelected.h"

namespace bowling {

COMPONENT(PanelNationalSelected, UIPopupPanel)

}  // namespace bowling
