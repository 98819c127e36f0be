#include "startup/consent/PanelPrivacyPolicy.h"

namespace bowling {

COMPONENT(PanelPrivacyPolicy, UIPopupPanel)

}  // namespace bowling
