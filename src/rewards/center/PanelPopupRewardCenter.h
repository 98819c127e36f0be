/*
 * Declares the reward center popup and the state it keeps between frames. The remembered values
 * are what the screen showed last. The update compares them with the account and redraws just what
 * differs.
 */
#pragma once

#include "ui/UIPopupPanel.h"

namespace engine {
class Button;
class ClipPlayer;
class Json;
class Label;
class Toggle;
}  // namespace engine

namespace bowling {

class RewardCenterInvitations;
class RewardVideoTile;

/// What is free: chips every few hours, rewards for films, and chips for invited friends.
class PanelPopupRewardCenter final : public UIPopupPanel {
public:
    // None is the state before a page is chosen; SelectTap with it would show the invitation page,
    // since it tests for GetFreeChips alone.
    enum class TapType { None, GetFreeChips, InviteFriends };
    // Choosing the page that is already open does nothing unless isForceUpdate is set.
    void SelectTap(TapType type, bool isForceUpdate = false);

private:
    void OnIn(bool isFirstCall) override;
    void OnOut() override;
    void OnUpdate() override;

    void Refresh();
    void ShowCollect(bool isDue);
    void OnCollected();
    // Also called directly, with an empty name, when the player is signed in already; the name is
    // not used.
    void OnMicroblog(const std::string& name);
    void OnPosted(const Json&);

    void OnGetFreeChips() { SelectTap(TapType::GetFreeChips); }
    void OnInviteFriends() { SelectTap(TapType::InviteFriends); }
    void OnCollect();
    void OnEarly();
    void OnTwitterLogin();
    void OnCashOfferwall();
    void OpenOffers(bool isAllowed);

    TapType m_tapType  = TapType::None;
    bool    m_isDue    = false;  // the chips can be collected
    // Starts at -1 so that a first value of 0 also counts as a change and sets the label.
    int     m_lastTime = -1;     // seconds until then, as they are shown
    bool    m_isNewDay = false;  // what is counted by the day begins anew

    Ref<Toggle>                  checkboxGetFreeChips, checkboxInviteFriends;
    Ref<ClipPlayer>              goFreeChips;
    Ref<Object>                  slotCollect, btnCollect, btnEarly, rewards, goOthers, btnTwitterLogin, btnCashOfferwall;
    Ref<RewardCenterInvitations> goInviteFriends;
    Ref<Label>                   labelCollect, labelTime, labelTwitterLogin, labelCash;
    Ref<RewardVideoTile>         slotWatchVideo, slotWatchVideoDiamond, slotWatchVideoSizeUp, slotWatchVideoGutter;
    FIELDS(checkboxGetFreeChips, checkboxInviteFriends, goFreeChips, slotCollect, btnCollect, btnEarly, rewards, goOthers,
           btnTwitterLogin, btnCashOfferwall, goInviteFriends, labelCollect, labelTime, labelTwitterLogin, labelCash,
           slotWatchVideo, slotWatchVideoDiamond, slotWatchVideoSizeUp, slotWatchVideoGutter)
    OPERATIONS(OnGetFreeChips, OnInviteFriends, OnCollect, OnEarly, OnTwitterLogin, OnCashOfferwall)
};

}  // namespace bowling
