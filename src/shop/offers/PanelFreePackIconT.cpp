#include "data/AccountManager.h"
#include "engine/widgets/Label.h"
#include "ui/PopupUI.h"
#include "ui/UIPopupPanel.h"

namespace bowling {

/// Tells in the lobby that a free pack can be earned, and then that it is there.
class PanelFreePackIconT final : public UIPopupPanel {
    void OnEnabled() override {
        AccountManager::Changed += Bind<&PanelFreePackIconT::Show>(this);
        Show();
    }
    void OnDisabled() override { AccountManager::Changed -= Bind<&PanelFreePackIconT::Show>(this); }

    void Show() {
        const AccountManager& account = *AccountManager::Instance();
        if (!account.CanRecvFreePackReward()) return OutNow();
        const bool isThere = account.eFirstPurchaseState == FIRST_PURCHASE_STATE::AfterFirstPurchase;
        goFreePackEff->SetActive(isThere);
        labelFreePack->SetKey(isThere ? "FisrtPurchaseReward_Main_Collect1" : "FisrtPurchaseReward_Main_Freepack1");
    }
    void OnOk() { PopupUI::OpenPopupFreePack(); }

    Ref<Label>  labelFreePack;
    Ref<Object> goFreePackEff;

    FIELDS(labelFreePack, goFreePackEff)
    OPERATIONS(OnOk)
};
COMPONENT(PanelFreePackIconT, UIPopupPanel)

}  // namespace bowling
