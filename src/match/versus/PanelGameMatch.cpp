#include "match/versus/PanelGameMatch.h"

namespace bowling {

COMPONENT(PanelGameMatch, UIPopupPanel)

}  // namespace bowling
