// Asks for adverts that fit the player, or whether he really wants to do without them.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

/// Page 1 asks whoever has refused once more; page 2 comes up when he switches them off.
class PanelPopupTargetedAd final : public UIPopupPanel {
public:
    /// Where the question comes from, for the statistics.
    void SetContext(std::string context) { m_context = std::move(context); }
    /// The answer is whether adverts may be shown. Switching them off on page 2 needs none.
    void SetPanelIndex(int index, const Action<bool>& callback);

private:
    void OnIn(bool isFirstCall) override;
    void OnUpdate() override;

    void Report(std::string_view step, std::string_view result) const;
    void OnNoThanks();
    void OnYes();
    void OnKeep();
    void OnRevoke();
    void OnPolicyLink();

    std::string  m_context;
    Action<bool> m_callback;
    Ref<Object>  goPanelMain1, goPanelMain2;
    FIELDS(goPanelMain1, goPanelMain2)
    OPERATIONS(OnNoThanks, OnYes, OnKeep, OnRevoke, OnPolicyLink)
};

}  // namespace bowling
