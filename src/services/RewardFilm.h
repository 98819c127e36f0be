// The one road to a film that pays.
#pragma once

#include "core/CommonDefine.h"
#include "core/SceneComponent.h"
#include "engine/text/NamedEnum.h"

namespace bowling {

/// What the player wants it for.
NAMED_ENUM(Film, Chips, Gems, Step, SizeUp, NoGutter, JackpotKing, BowlingRush)
NAMED_ENUM(FilmEnd, Watched, Skipped, NoFilm)  ///< NoFilm: not allowed, not ready, or it failed

/// Asks for consent, shows the film, and tells the server what it was for, so that the reward comes even if the screen has gone.
/// For the two games the caller then joins with it.
class RewardFilm : public OVSingleton<RewardFilm> {
public:
    /// `place` is the screen, for the popup that follows and for the statistics. One film at a time; a second call does nothing.
    void Show(Film film, const std::string& place, const Action<FilmEnd>& ended = {});
    /// Ends the one that runs: it must not pay the next account.
    void Logout();

private:
    enum class State { Free, Asking, Running };

    bool IsFree() const;
    void OnConsent(bool isAllowed);
    void OnShown(const std::string& placement, bool isSkipped);
    void OnFailed(bool);
    void End(FilmEnd end);
    void AskReward() const;

    State               state = State::Free;
    Film                film{};
    std::string         place;
    Action<FilmEnd>     ended;
    CommonDefine::Phase phase{};  // in which he wanted it
};

}  // namespace bowling
