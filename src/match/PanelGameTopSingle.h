// Single-stage top bar.
#pragma once

#include "match/PanelGameTopBase.h"

namespace bowling {

class PanelGameTopSingle : public PanelGameTopBase {};

}  // namespace bowling
