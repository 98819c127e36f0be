#pragma once

#include "ui/UIPopupPanel.h"

namespace engine {
class Gauge;
}  // namespace engine

namespace bowling {

struct MissionRewardInfo;

/// What missions of the day have earned, and where that stands among all of the day.
class PanelPopupMissionClear final : public UIPopupPanel {
private:
    void OnIn(bool isFirstCall) override;
    void ShowPrizes(const std::vector<std::shared_ptr<MissionRewardInfo>>& earned);
    void AddSlot(const MissionRewardInfo& row, int count, bool isReached);

    std::vector<Ref<Object>> m_listRewardSlot, m_prizes;

    Ref<Gauge>  progress;
    Ref<Object> graph, slot, start, end;  // the line, and where its first and its last step stand
    Ref<Object> prizes, prize;            // the second with `icon` or `ball`, and `amount`
    FIELDS(progress, graph, slot, start, end, prizes, prize)
};

}  // namespace bowling
