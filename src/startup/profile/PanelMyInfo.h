// The bar along the top of the lobby: who the player is, his level and his balances.
#pragma once

#include "ui/UIPopupPanel.h"

namespace engine {
class Gauge;
class Label;
class Picture;
class Texture;
}  // namespace engine

namespace bowling {

class BalanceCounter;
class PanelMyInfoVSFriend;

class PanelMyInfo : public UIPopupPanel {
public:
    // ---- while a minigame spins, the bar must not tell how it ends
    void StopUpdateMoney() { FreezeMoney(true); }
    void StartUpdateMoney() { FreezeMoney(false); }
    void UpdateCashNow();
    void UpdateChipNow();
    void UpdateTicketNow();
    /// Tickets take the place of cash.
    void SetSlotMachine(bool isActive);
    void UpdateVIP();

protected:
    void OnIn(bool isFirstCall) override;

private:
    void OnUpdate() override { UpdateVSFriend(); }
    void OnFocus() override;
    void OnDisabled() override;
    void OnAccountChanged();
    void FreezeMoney(bool isFrozen);
    void UpdateVSFriend();
    void OnCash();
    void OnChip();
    void OnTicket();
    void OnProfile();

    Ref<Label>               labelName, labelLevel;
    Ref<Picture>             texProfile, texFlag;
    Ref<Gauge>               spriteExp;
    Ref<Object>              spriteVIP;
    Ref<BalanceCounter>      btnCash, btnChip, btnTicket;
    Ref<PanelMyInfoVSFriend> panelMyInfoVSFriend;

    FIELDS(labelName, labelLevel, texProfile, texFlag, spriteExp, spriteVIP, btnCash, btnChip, OPTIONAL(btnTicket),
           OPTIONAL(panelMyInfoVSFriend))
    OPERATIONS(OnCash, OnChip, OnTicket, OnProfile)
};

/// Whom the player is about to challenge.
class PanelMyInfoVSFriend final : public SceneComponent {
public:
    void Play();
    void Stop() { SetActive(false); }
    bool IsPlaying() const { return _activeSelf(); }

private:
    void OnPicture(bool isThere, std::shared_ptr<Texture> picture);

    std::string  m_uid;  // who is shown: another friend may take his place
    Ref<Picture> texProfile;
    Ref<Label>   labelName;
    FIELDS(texProfile, labelName)
};

}  // namespace bowling
