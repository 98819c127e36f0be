#pragma once

#include "server/matches/Recordings.h"

namespace bowling {

/// Shows recorded throws, chosen so that he comes to about the total that he aims at.
class HouseRival final : public Rival {
public:
    struct Skill {
        double frame       = 0;  ///< what a frame is to bring, as a share of its pins; 0: what it brings the other player
        double handicap    = 1;  ///< a factor on that
        bool   isQuickFire = false;
    };
    HouseRival(Profile profile, Skill skill, int frames, std::shared_ptr<const Recordings> recordings);

    Profile     GetProfile() const override { return profile; }
    Throw       NextThrow(const Bowler& self, const Bowler& other, int preset) override;
    std::string Remark(Moment moment) override;
    void        EndGame(bool hasWon, int64_t chips) override;

private:
    double Wanted(const Bowler& self, const Bowler& other, double span, bool isTrickShot) const;
    double SpanOf(int preset, const std::vector<bool>& whole) const;

    Profile                           profile;
    Skill                             skill;
    int                               frames;
    std::shared_ptr<const Recordings> recordings;
    double                            wanted  = 0;  // of the present frame, in pins
    int                               remarks = 0;
    bool                              isKnown = false;  // they have said hello
};

}  // namespace bowling
