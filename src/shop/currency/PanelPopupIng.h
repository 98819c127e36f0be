// Asks for a moment's patience while a purchase is under way.
#pragma once

#include "core/Countdown.h"
#include "ui/UIPopupPanel.h"

namespace engine {
class Label;
}

namespace bowling {

class PanelPopupIng final : public UIPopupPanel {
public:
    inline static bool IsPopup = false;  ///< while it is shown

    void OpenPurchasing(bool bRestore) { Open(bRestore ? "PopupIng_RestorePurchasing" : "PopupIng_Purchasing"); }
    void OpenRefreshActorData() { Open("PopupIng_RefreshActorData"); }
    void OpenNetworkDelay() { Open("WaitForRival_From_Background"); }

private:
    void Open(const char* message);
    void OnUpdate() override;
    void OnEnabled() override { IsPopup = true; }
    void OnDisabled() override { IsPopup = false; }

    Ref<Label> labelMsg;
    Countdown  m_patience;

    FIELDS(labelMsg)
};

}  // namespace bowling
