// A short film that pays, offered after a match.
#pragma once

#include "core/SceneComponent.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace bowling {

/// Pays a fixed reward or, where the reward center has its sequence of videos, the next step of that.
class ResultVideoButton final : public SceneComponent {
public:
    /// If there is something to be had.
    void Show();
    void Hide() { Owner()->SetActive(false); }

private:
    bool ShowReward();
    void OnEnabled() override;
    void OnDisabled() override;
    void OnWatch();

    Ref<Label>  labelWatchVideo;
    Ref<Sprite> spritrWatchVideo;
    FIELDS(labelWatchVideo, spritrWatchVideo)
    OPERATIONS(OnWatch)
};

}  // namespace bowling
