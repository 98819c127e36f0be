#pragma once

#include "core/SceneComponent.h"
#include "services/RewardFilm.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace bowling {

/// A film and what it pays; a check once today's are through.
class RewardVideoTile final : public SceneComponent {
public:
    void Show();

private:
    void OnWatch();

    Film        film = Film::Chips;
    Ref<Sprite> icon;
    Ref<Label>  label, labelStep;
    Ref<Object> watch, done;
    FIELDS(film, icon, label, labelStep, watch, done)
    OPERATIONS(OnWatch)
};

}  // namespace bowling
