// How far the experience of a match has brought the player.
#pragma once

#include "core/SceneComponent.h"

namespace engine {
class Gauge;
class Label;
class Sound;
}  // namespace engine

namespace bowling {

class PanelResultLevel final : public SceneComponent {
public:
    void Play();

private:
    Routine Fill(float from, float to);

    Ref<Label>             labelAddExp, labelLevel, labelNextLevel;
    Ref<Gauge>             spriteExpGauge;
    std::shared_ptr<Sound> gaugeUpAudioClip;
    FIELDS(labelAddExp, labelLevel, labelNextLevel, spriteExpGauge, OPTIONAL(gaugeUpAudioClip))
};

}  // namespace bowling
