/*
 * Keeps the foot of the shop in step with the page shown and with the account. SetShopText and
 * SetVisibleBottom first try the free pack's invitation when the page is Main; otherwise
 * ActiveShopText restores a base state, which SetShopText then adjusts for the page. While the
 * panel is enabled it also follows account changes and redoes a text that offers something free.
 */
#include "shop/frame/PanelPopupShopBack.h"

#include "data/AccountManager.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "ui/PopupUI.h"

namespace bowling {

COMPONENT(PanelPopupShopBack, UIPopupPanel)

void PanelPopupShopBack::OnIn(bool) { ActiveShopText(); }

void PanelPopupShopBack::OnEnabled() { AccountManager::Changed += Bind<&PanelPopupShopBack::FollowGifts>(this); }
void PanelPopupShopBack::OnDisabled() { AccountManager::Changed -= Bind<&PanelPopupShopBack::FollowGifts>(this); }

/// What is free is earned, and then collected, while the shop is open.
void PanelPopupShopBack::FollowGifts() {
    // Which of the two objects is showing stands for the page: the free pack belongs to Main, the
    // free chips to Chip. Going through SetShopText again takes the offer away once it no longer
    // holds.
    if (goFreePack && goFreePack->IsSelfActive()) SetShopText(ShopState::Main);
    if (btnGetFree->IsSelfActive()) SetShopText(ShopState::Chip);
}

void PanelPopupShopBack::ActiveShopText() {
    const AccountManager& account      = *AccountManager::Instance();
    const bool            isRestricted = account.IsDeliberate;
    if (!isRestricted) Switch(m_Bottom, true);
    Switch(m_goNoKRText, !isRestricted);
    Switch(m_Label, isRestricted && account.IsADFree);
    Switch(goFreePack, false);
    btnGetFree->SetActive(false);
}

bool PanelPopupShopBack::ActiveFreePackObj() {
    const AccountManager& account = *AccountManager::Instance();
    const bool            isThere = account.CanRecvFreePackReward();
    Switch(goFreePack, isThere);
    if (!isThere) return false;
    const bool isEarned = account.eFirstPurchaseState == FIRST_PURCHASE_STATE::AfterFirstPurchase;
    if (goFreePack) goFreePack->Get<Button>()->SetKey(isEarned ? "FisrtPurchaseReward_Main_Collect" : "ShopMain_FreePack");
    Switch(m_Bottom, true);
    Switch(m_goNoKRText, false);
    Switch(m_Label, false);
    btnGetFree->SetActive(false);
    return true;
}

void PanelPopupShopBack::SetShopText(ShopState state) {
    // Has to leave here, because ActiveShopText would switch the invitation off again.
    if (state == ShopState::Main && ActiveFreePackObj()) return;
    ActiveShopText();
    const bool isCurrency = state == ShopState::Cash || state == ShopState::Chip || state == ShopState::Power ||
                            state == ShopState::Ticket || state == ShopState::Diamond || state == ShopState::Stamina;
    // Who lacks chips for a match is led here, and need not pay.
    const bool hasFreeChips = state == ShopState::Chip && AccountManager::Instance()->IsInCollectTime();
    // Button and caption exclude each other: on Chip with a collection due the button shows and
    // the caption hides, on Cash it is the other way round.
    btnGetFree->SetActive(hasFreeChips);
    labelCaption->SetActive(isCurrency && !hasFreeChips);
    if (isCurrency) labelCaption->SetKey("ShopCaption_" + std::string(NameOf(state)));
}

void PanelPopupShopBack::SetVisibleBottom(bool visible, ShopState state) {
    if (state == ShopState::Main && ActiveFreePackObj()) return;
    Switch(m_Bottom, visible);
    ActiveShopText();
}

void PanelPopupShopBack::OpenFreePack() { PopupUI::OpenPopupFreePack(); }
void PanelPopupShopBack::OpenFreeChips() { PopupUI::OpenRewardCenter(); }

}  // namespace bowling
