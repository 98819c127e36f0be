/*
 * Keeps the player's own data on the screen current, with a card beside it for the chosen friend.
 * AccountManager::Changed leads to OnAccountChanged for name, level and pictures, while the
 * balances count in their own BalanceCounter buttons, which are frozen or hurried on from here.
 * UpdateVSFriend decides whether the card plays, and the card takes the friend from
 * PlayWithFriendManager.
 */
#include "startup/profile/PanelMyInfo.h"

#include "core/GameManager.h"
#include "core/Utility.h"
#include "data/AccountInfoManager.h"
#include "data/AccountManager.h"
#include "data/SubscribeManager.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Slider.h"
#include "engine/widgets/Sprite.h"
#include "shop/frame/ShopUI.h"
#include "social/battles/PlayWithFriendManager.h"
#include "social/network/FacebookManager.h"
#include "ui/BalanceCounter.h"
#include "ui/PopupUI.h"
#include "ui/UIUtility.h"

namespace bowling {

COMPONENT(PanelMyInfo, UIPopupPanel)
COMPONENT(PanelMyInfoVSFriend, Component)

void PanelMyInfo::OnIn(bool isFirstCall) {
    // On the first call only, or each opening would add one more handler.
    if (isFirstCall) AccountManager::Changed += Bind<&PanelMyInfo::OnAccountChanged>(this);
    StartUpdateMoney();
    OnAccountChanged();
}
void PanelMyInfo::OnFocus() { texProfile->texture = AccountManager::Instance()->ProfileTexture; }
// Brings the cash counter back, so the next opening does not start with tickets in its place.
void PanelMyInfo::OnDisabled() { SetSlotMachine(false); }

void PanelMyInfo::OnAccountChanged() {
    // The subscription goes on while the panel is hidden. Changes are skipped then, and OnIn
    // catches up by calling this itself.
    if (!_activeSelf()) return;
    const AccountManager& account = *AccountManager::Instance();
    labelName->SetText(Utility::ShownName(account.Name, account.GameID()));
    texProfile->texture = account.ProfileTexture;
    texFlag->texture    = AccountInfoManager::LoadFlagTexture(*account.CountryCode);
    labelLevel->SetText(std::to_string(account.Level));
    // Divided as floats, since whole numbers would give 0 until the level is full: 150 of 600
    // fills a quarter.
    spriteExp->SetValue(std::clamp(static_cast<float>(account.Exp) / static_cast<float>(account.MaxExp()), 0.f, 1.f));
    UpdateVIP();
}

void PanelMyInfo::UpdateVIP() { spriteVIP->SetActive(SubscribeManager::Instance()->Active); }

void PanelMyInfo::UpdateVSFriend() {
    if (!panelMyInfoVSFriend) return;
    const GameManager& game = *GameManager::Instance();
    const bool isWanted     = game.IsWithFriendGame() && game.CurrentGameMode() != CommonDefine::GameMode::PlayWithFriendMenu &&
                          PlayWithFriendManager::Instance()->CurrentOpponentInfo();
    isWanted ? panelMyInfoVSFriend->Play() : panelMyInfoVSFriend->Stop();
}

// ---- balances ------------------------------------------------------------------------------------------------------

void PanelMyInfo::FreezeMoney(bool isFrozen) {
    for (const Ref<BalanceCounter>& counter : {btnCash, btnChip, btnTicket})
        if (counter) counter->Freeze(isFrozen);
}
void PanelMyInfo::UpdateCashNow() { btnCash->CountNow(); }
void PanelMyInfo::UpdateChipNow() { btnChip->CountNow(); }
void PanelMyInfo::UpdateTicketNow() { btnTicket->CountNow(); }

void PanelMyInfo::SetSlotMachine(bool isActive) {
    // Without a ticket counter there is nothing to put in the place of cash, so cash stays.
    if (!btnTicket) return;
    btnCash->SetActive(!isActive);
    btnTicket->SetActive(isActive);
}

void PanelMyInfo::OnCash() { ShopUI::OpenCashShop(); }
void PanelMyInfo::OnChip() { ShopUI::OpenChipShop(); }
void PanelMyInfo::OnTicket() { ShopUI::OpenTicketShop(); }
void PanelMyInfo::OnProfile() { PopupUI::OpenMyProfilePopup(); }

// ---- the friend ----------------------------------------------------------------------------------------------------

void PanelMyInfoVSFriend::Play() {
    const auto& opponent = PlayWithFriendManager::Instance()->CurrentOpponentInfo();
    // Called again for the friend who is already shown, it does nothing, so the picture is not
    // reset and fetched anew.
    if (!opponent || (IsPlaying() && m_uid == opponent->uid)) return;
    m_uid = opponent->uid;
    SetActive(true);
    // Replaces the last friend's face until OnPicture brings the new one, and remains if there is
    // none.
    texProfile->texture = AccountInfoManager::Instance()->DefaultProfileTexture;
    UIUtility::SetUserName(labelName, UIUtility::SetLabelTextPossible(labelName, opponent->name, opponent->uid));
    FacebookManager::Instance()->GetUserProfileTexture(opponent->facebookId, Bind<&PanelMyInfoVSFriend::OnPicture>(this));
}
void PanelMyInfoVSFriend::OnPicture(bool isThere, std::shared_ptr<Texture> picture) {
    if (isThere) texProfile->texture = std::move(picture);
}

}  // namespace bowling
