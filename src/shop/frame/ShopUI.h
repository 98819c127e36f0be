// The way into the shop, from anywhere, and back out page by page.
#pragma once

#include "core/SceneComponent.h"
#include "core/define/Shop.h"
#include "shop/frame/ShopOffers.h"
#include "shop/frame/ShopState.h"

namespace engine {
class Sound;
}

namespace bowling {

class UIPopupPanel;
struct CashShopInfo;
struct EquipGroupShopInfo;

/// `ShopUI::OpenChipShop()` for whoever lacks chips. A currency page comes up when the server has told its offers.
class ShopUI final : public ShopOffers, public SceneSingleton<ShopUI> {
public:
    using State = ShopState;
    using Clip  = std::shared_ptr<Sound>;

    // ---- pages
    static void OpenShop() { Instance()->Open(State::Main); }
    static void OpenCashShop() { Instance()->Open(State::Cash); }
    static void OpenChipShop() { Instance()->Open(State::Chip); }
    static void OpenPowerShop() { Instance()->Open(State::Power); }
    static void OpenTicketShop() { Instance()->Open(State::Ticket); }
    static void OpenStaminaShop() { Instance()->Open(State::Stamina); }
    static void OpenDiamondShop() { Instance()->Open(State::Diamond); }
    static void OpenSpecialShop() { Instance()->Open(State::Special); }
    /// Where the player gets more of what he lacks.
    static void OpenShopFor(CommonDefine::CostType type);
    static void OpenEquipmentShop(CommonDefine::EquipTitleType eOpenTapType, bool open_mainshop);
    /// The equipment shop on the row of that ball, pin set or lane.
    static void ShowProduct(CommonDefine::EquipTitleType kind, int id);
    /// The same for a country's things or an alley.
    static void ShowProduct(const EquipGroupShopInfo& group);
    /// The page on which the store's product is sold.
    static void ShowPageOf(const CashShopInfo& product);
    /// At once, whatever is on offer.
    static void OpenShop(State state) { Instance()->Push(state); }
    /// In place of the present page: the way back leads past it.
    static void ChangeTo(State state) { Instance()->Open(state, true); }

    static void Close() { Instance()->Back(); }  ///< one page back
    static void CloseAll();                      ///< and no page comes up that is still on its way
    static bool IsOpenShop() { return Existing() && !Existing()->m_llistState.empty(); }
    static bool IsOpenedShop();  ///< also while it is closing
    /// After each step back, until another one is set.
    static void SetCloseDelegate(const Action<>& closed) { Instance()->m_CloseDelegate = closed; }
    static void ShowTopBarFromType(std::string_view mode);

    // ---- waiting
    static void OpenPurchasingPopup(bool isRestoring = false);
    static void ClosePurchasingPopup();
    static bool IsOpenPurchasingPopup();
    static void OpenRefreshActorData();
    static void CloseRefreshActorData() { ClosePurchasingPopup(); }

    // ---- what has been bought or put on is heard
    static void PurchaseSuccess(const CashShopInfo& product);
    static void PurchaseSuccess(State thing);
    static void EquipBall();
    /// Shows a new ball in the equipment shop as soon as the popups above that level are gone.
    static void PurchaseSpecialBall(int itemID, int previousLevel);

private:
    void Wake() override { Register(this); }

    void                 Open(State state, bool replacesTop = false);
    void                 OpenAnswered();
    void                 OpenRequested();
    void                 Push(State state);
    void                 Back();
    void                 ShowFrame(State state);
    Routine              ShowPage(Ref<UIPopupPanel> page);
    void                 TakeTopOut();
    void                 TakeFrameOut();
    static UIPopupPanel* PageOf(State state);
    Routine              ShowSpecialBall(int itemID, int previousLevel);

    std::vector<State> m_llistState;                  // the last one is on top
    State              m_CurOpenState = State::None;  // asked for, while the offers are on their way
    State              m_replaced     = State::None;  // leaves the stack when that page comes up
    int                m_level        = 0;            // of the popups, on which the shop lies
    Action<>           m_CloseDelegate;
    RoutineHandle      m_nextPage, m_specialBall;

    Clip buyAudioClip, cashAudioClip, chipAudioClip, ticketAudioClip, inGameItemAudioClip, inGameItemSizeUpAudioClip,
        specialAudioClip, ballAudioClip, equipBallAudioClip;

    FIELDS(buyAudioClip, cashAudioClip, chipAudioClip, ticketAudioClip, inGameItemAudioClip, inGameItemSizeUpAudioClip,
           specialAudioClip, ballAudioClip, equipBallAudioClip)
};

}  // namespace bowling
