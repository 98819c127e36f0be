#include "startup/profile/PanelPopupMyProfile.h"

namespace bowling {

COMPONENT(PanelPopupMyProfile, UIPopupPanel)

}  // namespace bowling
