/*
 * Makes PanelGameMatch a component on UIPopupPanel and adds no behaviour here.
 */
#include "match/PanelGameMatch.h"

namespace bowling {

COMPONENT(PanelGameMatch, UIPopupPanel)

}  // namespace bowling
