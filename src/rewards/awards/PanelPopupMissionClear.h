#pragma once

#include "ui/UIPopupPanel.h"

namespace engine {
class Gauge;
class Label;
class Picture;
class Sprite;
}  // namespace engine

namespace bowling {

struct MissionRewardInfo;

/// What a mission of the day has earned, and where that stands among all of the day.
class PanelPopupMissionClear final : public UIPopupPanel {
private:
    void OnIn(bool isFirstCall) override;
    void AddSlot(const MissionRewardInfo& row, int count, bool isReached);

    std::vector<Ref<Object>> m_listRewardSlot;

    Ref<Gauge>   progress;
    Ref<Object>  graph, slot, start, end;  // the line, and where its first and its last step stand
    Ref<Sprite>  spriteReward;
    Ref<Picture> texBall;
    Ref<Label>   labelReward;
    FIELDS(progress, graph, slot, start, end, spriteReward, texBall, labelReward)
};

}  // namespace bowling
