// A short film that pays, offered after a match.
#pragma once

#include "core/SceneComponent.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace bowling {

namespace CommonDefine {
enum class PeriodicRewardType;
}

/// Pays a fixed reward or, where the reward center has its sequence of videos, the next step of that.
class ResultVideoButton final : public SceneComponent {
public:
    /// If there is something to be had.
    void Show();
    void Hide() { Owner()->SetActive(false); }

private:
    void OnEnabled() override;
    void OnDisabled() override;
    void OnWatch();
    void Request(bool isAllowed);
    void OnWatched(const std::string& placement, bool isSkipped);
    void OnPaid(CommonDefine::PeriodicRewardType) { Show(); }

    Ref<Label>  labelWatchVideo;
    Ref<Sprite> spritrWatchVideo;
    FIELDS(labelWatchVideo, spritrWatchVideo)
    OPERATIONS(OnWatch)
};

}  // namespace bowling
