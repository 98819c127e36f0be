#pragma once

#include "server/matches/Rival.h"

namespace bowling {

/// One of the house's people in a bracket. He stays there from match to match, and lends himself to each lane.
class CupRival final : public Rival {
public:
    /// Rounds count from 0. He gets a little stronger from one to the next.
    CupRival(std::shared_ptr<Rival> person, int round) : person(std::move(person)), round(round) {}

    Profile GetProfile() const override;
    Throw   NextThrow(const Bowler& self, const Bowler& other, int preset) override;

    /// A whole match between two of them: has the first one won?
    static bool Beats(CupRival left, CupRival right, int frames);

private:
    int PlayGame(const Bowler& other, int frames);
    int ThrowOnce();

    std::shared_ptr<Rival> person;
    int                    round;
};

}  // namespace bowling
