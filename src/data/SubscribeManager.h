// The VIP subscription.
#pragma once

#include "core/SceneComponent.h"
#include "data/Shown.h"

namespace bowling {

struct CashShopInfo;

/// One for the whole run: signing out leaves it, the next sign-in replaces it.
class SubscribeManager : public OVSingleton<SubscribeManager> {
public:
    Shown<bool> Active                  = false;  ///< the player is a VIP
    Shown<bool> IsTrial                 = false;  ///< the free trial is used up
    Shown<bool> IsTodayReward           = true;   ///< today's bonus is still to be claimed
    Shown<int>  SelectedItem            = 0;      ///< days of the player's subscription; 0 without one
    bool        RestoredIsSubscribeItem = false;  ///< the store has restored a subscription
    bool        IsFirstSubscribeLogin   = true;   ///< the daily popup was not shown today in this run
    bool        HasEnded                = false;  ///< and the player has not been told

    int                                  ProductID() const { return m_product_id; }
    const std::shared_ptr<CashShopInfo>& ProductInfo() const { return m_product_info; }
    /// The player's product in the shop. One that the shop lacks means none.
    void UpdateItem(int productID);
    void ChangeAccount() { RestoredIsSubscribeItem = HasEnded = false, IsFirstSubscribeLogin = true; }
    /// There is another gift, and the popup that brings it comes once more.
    void BeginDay() { IsTodayReward = IsFirstSubscribeLogin = true; }
    /// The server has taken the members' balls away.
    void End() { Active = false, SelectedItem = 0, HasEnded = true; }
    /// Thanks for a subscription, if there is one.
    void OpenPanelPopupVIPPurchased(bool is_val);

private:
    int                           m_product_id = 0;
    std::shared_ptr<CashShopInfo> m_product_info;
};

}  // namespace bowling
