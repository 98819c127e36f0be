// The back button of the shop and the settings.
#pragma once

#include "ui/PanelBtnBack.h"

namespace bowling {

class PanelShopBackBtn final : public PanelBtnBack {};

}  // namespace bowling
