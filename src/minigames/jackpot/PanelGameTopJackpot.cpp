#include "minigames/jackpot/PanelGameTopJackpot.h"

namespace bowling {

COMPONENT(PanelGameTopJackpot, PanelGameTopBase)

}  // namespace bowling
