// Tie-break panels and pause button.
#pragma once

#include "match/PanelScore3LineBase.h"

namespace bowling {

class PanelExtraScore : public PanelScore3LineBase {};

}  // namespace bowling
