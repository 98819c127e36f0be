#include "server/cups/CupRival.h"

#include "engine/math/Random.h"
#include "engine/storage/Settings.h"

namespace bowling {

using namespace engine;

constexpr float StrongerEachRound = 0.12f;  // of his throws he chooses from two
constexpr int   ExtraRounds       = 3;

Profile CupRival::GetProfile() const {
    Profile profile           = person->GetProfile();
    profile.info.m_i32ActorID = profile.info.m_i32PID + 700'000;  // as with people, so that every mix-up shows
    return profile;
}

/// The best one of some throws, or the worst one if a setting wants it so.
Rival::Throw CupRival::NextThrow(const Bowler& self, const Bowler& other, int preset) {
    const int  luck  = Settings::Number("CupRivalLuck");
    const bool isTwo = Random::Range(0.f, 1.f) < StrongerEachRound * static_cast<float>(round);
    const int  more  = std::max({luck, -luck, int{isTwo}});  // "luck ? std::abs(luck) : isTwo" is -20 for 20 with g++ 12 -O3
    Throw      best  = person->NextThrow(self, other, preset);
    for (int i = 0; i < more; ++i) {
        Throw      next     = person->NextThrow(self, other, preset);
        const auto standing = [](const Throw& one) { return std::ranges::count(one.standing, true); };
        if (luck < 0 ? standing(next) > standing(best) : standing(next) < standing(best)) best = std::move(next);
    }
    return best;
}

// ---- among themselves ----------------------------------------------------------------------------------------------

int CupRival::PlayGame(const Bowler& other, int frames) {
    Bowler board;
    board.Begin(frames, 10);
    while (!board.HasEndedGame()) {
        const Throw thrown = NextThrow(board, other, 0);
        board.Throw(thrown.standing, thrown.isGutter);
    }
    return board.Score();
}

int CupRival::ThrowOnce() {
    Bowler board, other;
    board.Begin(1, 10);
    other.Begin(1, 10);
    const Throw thrown = NextThrow(board, other, 0);
    return board.Throw(thrown.standing, thrown.isGutter);
}

/// There is no draw: nobody wants to see an empty place in the next round.
bool CupRival::Beats(CupRival left, CupRival right, int frames) {
    Bowler other;
    other.Begin(frames, 10);
    int lead = left.PlayGame(other, frames) - right.PlayGame(other, frames);
    for (int i = 0; i < ExtraRounds && lead == 0; ++i) lead = left.ThrowOnce() - right.ThrowOnce();
    return lead ? lead > 0 : Random::Range(0, 2) > 0;
}

}  // namespace bowling
