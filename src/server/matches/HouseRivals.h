#pragma once

#include "server/matches/Rival.h"

namespace bowling {

/// The house's own people: those of res/people/people.txt who have a country.
class HouseRivals final : public Rivals {
public:
    HouseRivals();

    /// Somebody who has not played for a while.
    std::unique_ptr<Rival> For(const Player& player, const StageInfo& stage) override;

private:
    struct Person {
        int         id;  // in the social network, which has his picture
        std::string name, country;
    };
    Person  Next();
    Profile ProfileOf(const Person& person, const Player& guest, const StageInfo& stage);

    std::vector<Person> people;  // whoever has played last stands last
    int                 last = 0;
};

}  // namespace bowling
