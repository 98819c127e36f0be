// What comes up by itself when the lobby is entered.
#pragma once

#include "core/SceneComponent.h"
#include "ui/Patience.h"

#include <deque>

namespace bowling {

/// Awards that wait; the members' gift, today's stamp or what a cleared mission has earned; the main event, offers, the wish for
/// a rating and whatever friends are for: they come one by one, as long as he bears it. The rest comes another time.
class LobbyWelcome : public Linked {
public:
    /// How often the lobby was entered in this run, this time included; and does he come to see some page of it, which may be its
    /// menu in another language?
    void Greet(int entryCount, bool isLed);
    /// Another day has begun: its stamp comes up, and the gift for members.
    void GreetNewDay();
    /// In every frame there.
    void GoOn();

private:
    void callNextStep(bool);
    bool PlaysFreeSlotMachine() const;
    void GreetOnce();
    void Advertise();
    void Offer();
    void AskForRating();
    void AskForFriends();

    bool m_isGreeting        = false;
    bool m_isFirstEntry      = false;
    bool m_isLed             = false;
    int  m_lastRatePlayCount = 0;  // wins of the run for which he was last asked
    int  m_roomLevel         = 0;  // of the popup stack: what stands above the room has come up since

    struct Step {
        void (LobbyWelcome::*open)();
        Patience::Matter matter;
    };
    std::deque<Step> m_waiting;
};

}  // namespace bowling
