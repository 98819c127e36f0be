// Privacy-consent phases and privacy-policy screen.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPrivacyPolicy : public UIPopupPanel {};

}  // namespace bowling
