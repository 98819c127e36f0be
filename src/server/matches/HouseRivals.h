#pragma once

#include "server/matches/Recordings.h"
#include "server/rooms/House.h"
#include "server/rooms/HousePeople.h"

namespace bowling {

/// The house's own people. They throw as the game's recordings and the players have thrown.
class HouseRivals final : public Rivals {
public:
    explicit HouseRivals(House& house);

    /// Somebody who has not played for a while, as strong as the player.
    std::unique_ptr<Rival> For(const Player& player, const StageInfo& stage) override;
    std::unique_ptr<Rival> Friend(int pid, const Player& player, const StageInfo& stage) override;
    void                   Learn(const Player& player, const std::string& recording, bool isHundredPins) override;

    /// Friends come when they are challenged. As strangers they would play while the player's list shows that they are away.
    std::function<bool(int pid, int other)> AreFriends = [](int, int) { return false; };

private:
    const std::shared_ptr<Recordings>& Known();

    HousePerson            Next(const Player& player);
    Profile                ProfileOf(const HousePerson& person, const Player& guest, const StageInfo& stage);
    std::unique_ptr<Rival> Play(const HousePerson& person, const Player& player, const StageInfo& stage);

    House&                      house;
    std::vector<HousePerson>    people;  // whoever has played last stands last
    std::shared_ptr<Recordings> recordings;
};

}  // namespace bowling
