#pragma once

#include "ui/UIPopupPanel.h"

namespace engine {
class Toggle;
}

namespace bowling {

class PanelPopupLeagueRankingRewardSlot;

/// All leagues with their levels and what their first place earns, and the rules.
class PanelPopupLeagueRankingInfo final : public UIPopupPanel {
public:
    void SelectTap(bool bLeague);

private:
    void OnIn(bool) override { SelectTap(true); }
    void SetLevel();
    void OnLeague() { SelectTap(true); }
    void OnRule() { SelectTap(false); }

    std::vector<Ref<Object>> m_listSlot;

    Ref<PanelPopupLeagueRankingRewardSlot> originalSlot;
    Ref<Object>                            goLeague, goRule;
    Ref<Toggle>                            checkboxLeague, checkboxRule;
    FIELDS(originalSlot, goLeague, goRule, checkboxLeague, checkboxRule)
    OPERATIONS(OnLeague, OnRule)
};

}  // namespace bowling
