/*
 * Keeps the lobby's button bar in step with the gift box and the collect state. Entering resets
 * the gift badge and asks the server for the gift box; after that each update polls the managers
 * and touches the badges only when a value differs from the one remembered. The button handlers
 * hand over to other screens.
 */
#include "startup/lobby/PanelBtnOption.h"

#include "core/OptionManager.h"
#include "core/ShardConfigInfo.h"
#include "core/define/Shop.h"
#include "data/AccountManager.h"
#include "engine/widgets/Label.h"
#include "net/game/OVNetwork.h"
#include "rewards/awards/AchievementUI.h"
#include "shop/frame/ShopUI.h"
#include "social/gifts/GiftBoxManager.h"
#include "ui/PopupUI.h"

namespace bowling {

COMPONENT(PanelBtnOption, UIPopupPanel)

void PanelBtnOption::OnIn(bool) {
    // Clears the badge and the remembered count together, so the next OnUpdate shows whatever
    // GiftBoxManager holds unless that is zero.
    ShowGifts(0);
    OVNetwork::Instance()->GiftBoxInfoReq(false, false);
    ShowCollect(AccountManager::Instance()->IsInCollectTime());
    if (goQnACountBadge) goQnACountBadge->SetActive(false);
}

void PanelBtnOption::OnUpdate() {
    // The back key counts only while the back button is showing.
    if (btnBack->IsSelfActive() && IsBackPressed()) OnBack();
    if (const int gifts = GiftBoxManager::Instance()->GiftCount(); gifts != m_nGiftCount) ShowGifts(gifts);
    if (const bool canCollect = AccountManager::Instance()->IsInCollectTime(); canCollect != m_bIsLastCollect)
        ShowCollect(canCollect);
}

void PanelBtnOption::ShowBack(bool isBack) {
    btnOption->SetActive(!isBack);
    btnBack->SetActive(isBack);
}

void PanelBtnOption::ShowGifts(int count) {
    m_nGiftCount = count;
    GiftCountObject->SetActive(count > 0);
    labelGiftCount->SetText(std::to_string(count));
}

void PanelBtnOption::ShowCollect(bool canCollect) {
    // Remembers the account's answer, not whether the badge is visible. With collecting switched
    // off the two differ, and comparing visibility would redraw on every update.
    m_bIsLastCollect = canCollect;
    goCollectCount->SetActive(canCollect && ShardConfigInfo::Instance()->IsColletingOn());
}

void PanelBtnOption::OnOption() { OptionManager::Instance()->OpenUI(); }
void PanelBtnOption::OnAchievement() { AchievementUI::OepnAchievementListUI(); }
void PanelBtnOption::OnShop() { ShopUI::Instance()->OpenShop(); }
void PanelBtnOption::OnFreeChips() { PopupUI::OpenRewardCenter(); }
void PanelBtnOption::OnInven() { ShopUI::Instance()->OpenEquipmentShop(CommonDefine::EquipTitleType::Ball, false); }
void PanelBtnOption::OnGiftBox() { OVNetwork::Instance()->GiftBoxInfoReq(true, true); }

}  // namespace bowling
