/*
 * Makes PanelGameTopSingle a component that leaves the hooks of PanelGameTopBase empty.
 */
#include "match/PanelGameTopSingle.h"

namespace bowling {

COMPONENT(PanelGameTopSingle, PanelGameTopBase)

}  // namespace bowling
