#include "data/AccountManager.h"
#include "engine/widgets/Label.h"
#include "ui/PopupUI.h"
#include "ui/UIPopupPanel.h"

namespace bowling {

/// Tells in the lobby that a free pack can be earned, and then that it is there. Else nothing of it is seen.
class PanelFreePackIconT final : public UIPopupPanel {
    void OnEnabled() override {
        AccountManager::Changed += Bind<&PanelFreePackIconT::Show>(this);
        Show();
    }
    void OnDisabled() override { AccountManager::Changed -= Bind<&PanelFreePackIconT::Show>(this); }

    void Show() {
        const AccountManager& account = *AccountManager::Instance();
        btnOk->SetActive(account.CanRecvFreePackReward());
        const bool isThere = account.eFirstPurchaseState == FIRST_PURCHASE_STATE::AfterFirstPurchase;
        goFreePackEff->SetActive(isThere);
        labelFreePack->SetKey(isThere ? "FisrtPurchaseReward_Main_Collect1" : "FisrtPurchaseReward_Main_Freepack1");
    }
    void OnOk() { PopupUI::OpenPopupFreePack(); }

    Ref<Label>  labelFreePack;
    Ref<Object> btnOk, goFreePackEff;

    FIELDS(labelFreePack, btnOk, goFreePackEff)
    OPERATIONS(OnOk)
};
COMPONENT(PanelFreePackIconT, UIPopupPanel)

}  // namespace bowling
