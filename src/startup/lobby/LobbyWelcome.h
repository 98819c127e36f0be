// What comes up by itself when the lobby is entered.
#pragma once

#include "core/SceneComponent.h"

namespace bowling {

/// At most one popup greets the player: the free spin, today's stamp, the VIP gift, what the last match's mission has earned, or
/// the main event. Offers and the wish for a rating follow behind it, and then whatever friends are for.
class LobbyWelcome : public Linked {
public:
    /// How often the lobby was entered in this run, this time included; and does he come to be led to some page?
    void Greet(int entryCount, bool isLed);

private:
    void callNextStep(bool);
    bool PlaysFreeSlotMachine() const;
    void GreetOnce() const;
    void AskForRating();

    bool m_isGreeting        = false;
    bool m_isFirstEntry      = false;
    bool m_isLed             = false;
    int  m_lastRatePlayCount = 0;  // wins of the run when he was last asked
};

}  // namespace bowling
