// The one road to a film that pays.
#pragma once

#include "core/SceneComponent.h"
#include "engine/text/NamedEnum.h"

namespace bowling {

/// What the player wants it for.
NAMED_ENUM(Film, Chips, Gems, Step, SizeUp, NoGutter, JackpotKing, BowlingRush)
enum class FilmEnd { Watched, Skipped, NoFilm };  ///< NoFilm: not allowed, not ready, or it failed

/// Asks for consent, shows the film, and tells the server what it was for, so that the reward comes even if the screen has gone.
/// For the two games the caller then joins with it.
class RewardFilm : public OVSingleton<RewardFilm> {
public:
    /// `place` is the screen, for the popup that follows and for the statistics. One film at a time; a second call does nothing.
    void Show(Film film, const std::string& place, const Action<FilmEnd>& ended = {});

private:
    void OnConsent(bool isAllowed);
    void OnFailed(bool);
    void OnShown(const std::string& placement, bool isSkipped);
    void End(FilmEnd end);
    void AskReward() const;

    Film            film{};
    std::string     place;
    Action<FilmEnd> ended;
    bool            isOpen = false;
};

}  // namespace bowling
