#pragma once

#include "core/SceneComponent.h"
#include "services/RewardFilm.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace bowling {

/// A film and what it pays; once today's are through, how long it takes until there are new ones.
class RewardVideoTile final : public SceneComponent {
public:
    void Show();

private:
    void    OnWatch();
    Routine CountDown();

    Film        film = Film::Chips;
    Ref<Sprite> icon;
    Ref<Label>  label, labelStep;
    Ref<Object> watch, done;
    FIELDS(film, icon, label, labelStep, watch, done)
    OPERATIONS(OnWatch)
};

}  // namespace bowling
