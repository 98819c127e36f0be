/*
 * Works out the free spin from the time that the account holds and the server's clock. Notice sets
 * the account's flag and never clears it; Line only reads the flag, so Notice has to run first for
 * the text to be up to date.
 */
#include "minigames/menu/FreeSpin.h"

#include "data/AccountManager.h"
#include "engine/text/Localisation.h"
#include "net/game/OVNetwork.h"
#include "services/ABTestManager.h"
#include "ui/TimeLeft.h"

namespace bowling::FreeSpin {

static TimeSpan Left() { return AccountManager::Instance()->RemainFreeSlotMachineTime - OVNetwork::Instance()->ServerTime(); }

void Notice() {
    if (Left() <= TimeSpan()) AccountManager::Instance()->CanPlayFreeSlotMachine = true;
}

std::string Line() {
    const std::string key =
        ABTestManager::Instance()->GetSlotToSpin() ? "PanelMinigameBadge_FreeSpin" : "PanelMinigameBadge_FreeSlotMachine";
    if (AccountManager::Instance()->CanPlayFreeSlotMachine) return Localisation::Get(key + "1");
    return Localisation::Get(key + "0", TimeLeft::Words(Left()));
}

}  // namespace bowling::FreeSpin
