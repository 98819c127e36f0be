#pragma once

#include "core/SceneComponent.h"

namespace engine {
class Gauge;
class Label;
class Picture;
class Sprite;
}  // namespace engine

namespace bowling {

struct AchievementInfo;
class AwardIcon;

/// What there is to achieve, how far it has come, and what it brings.
class PanelPopupAchievementSlot final : public SceneComponent {
public:
    void Play(const AchievementInfo& info);

private:
    void UpdateProgress(const AchievementInfo& info, bool isCleared);

    Ref<AwardIcon> texIcon;
    Ref<Picture>   texBall;
    Ref<Label>     title, text, count, amount;
    Ref<Gauge>     gauge;
    Ref<Sprite>    reward;
    Ref<Object>    progress, prize, done;
    FIELDS(texIcon, texBall, title, text, count, amount, gauge, reward, progress, prize, done)
};

}  // namespace bowling
