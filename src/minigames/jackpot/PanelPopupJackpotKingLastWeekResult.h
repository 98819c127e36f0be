// Who has shared the last season's pool.
#pragma once

#include "ui/UIPopupPanel.h"

namespace engine {
class Label;
class ScrollView;
}  // namespace engine

namespace bowling {

class PanelJackpotKingSlot;
struct CJackpotKingTopRankerHistory;

class PanelPopupJackpotKingLastWeekResult : public UIPopupPanel {
protected:
    void OnIn(bool isFirstCall) override;

private:
    void MakeSlot(const CJackpotKingTopRankerHistory& ranker);

    Ref<Label>                             m_labelLastChip;
    Ref<ScrollView>                        view;
    Ref<PanelJackpotKingSlot>              ObjOrgRankSlot;  // the others are copies of it
    Ref<Object>                            empty;           // in their place, if there was nobody
    std::vector<Ref<PanelJackpotKingSlot>> m_listSlot;

    FIELDS(m_labelLastChip, view, ObjOrgRankSlot, OPTIONAL(empty))
};

/// The older layout also tells the best score, and how many games it took.
class PanelPopupJackpotKingLastWeekResultOld final : public PanelPopupJackpotKingLastWeekResult {
    void OnIn(bool isFirstCall) override;

    Ref<Label> m_labelLastRound, m_labelLastPoint;
    FIELDS(m_labelLastRound, m_labelLastPoint)
};

}  // namespace bowling
