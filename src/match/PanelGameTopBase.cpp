#include "match/PanelGameTopBase.h"

namespace bowling {

COMPONENT(PanelGameTopBase, UIPopupPanel)

}  // namespace bowling
