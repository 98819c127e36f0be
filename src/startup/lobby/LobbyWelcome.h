// What comes up by itself when the lobby is entered.
#pragma once

#include "core/SceneComponent.h"

#include <deque>

namespace bowling {

/// At most one popup greets the player: the free spin, today's stamp, the VIP gift, what a cleared mission has earned, or the
/// main event. Awards, offers, the wish for a rating and whatever friends are for follow one by one, as long as he bears it.
/// The rest comes another time.
class LobbyWelcome : public Linked {
public:
    /// How often the lobby was entered in this run, this time included; and does he come to be led to some page?
    void Greet(int entryCount, bool isLed);
    /// In every frame there.
    void GoOn();

private:
    void callNextStep(bool);
    bool PlaysFreeSlotMachine() const;
    void GreetOnce();
    void Offer();
    void AskForRating();
    void AskForFriends();
    /// Does what may open a popup.
    void Try(void (LobbyWelcome::*step)());

    bool m_isGreeting        = false;
    bool m_isFirstEntry      = false;
    bool m_isLed             = false;
    int  m_lastRatePlayCount = 0;  // wins of the run for which he was last asked
    int  m_roomLevel         = 0;  // of the popup stack: what stands above the room has come up since

    std::deque<void (LobbyWelcome::*)()> m_waiting;
};

}  // namespace bowling
