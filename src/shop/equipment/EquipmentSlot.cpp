/*
 * Draws one thing of the shop and carries out what is pressed on it. Play takes in the kind, row,
 * layout and tab. UpdateState works these and the account's state into m_look, and ShowPrice and
 * the button handlers read that same look, so a press acts on what was last drawn. While enabled,
 * the slot follows account changes and loaded packs. A row id of 0 means an empty slot, for which
 * neither state nor picture is drawn.
 */
#include "shop/equipment/EquipmentSlot.h"

#include "core/CheckAge.h"
#include "core/DownloadAssetManager.h"
#include "core/PhaseManager.h"
#include "data/AccountManager.h"
#include "data/equipment/EquipmentInfoManager.h"
#include "engine/draw/Texture.h"
#include "engine/templates/Template.h"
#include "engine/text/Localisation.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "minigames/wheel/PhaseMinigameRullet.h"
#include "shop/equipment/PanelShopEquipMent.h"
#include "shop/equipment/PieceCovers.h"
#include "shop/frame/ShopManager.h"
#include "shop/frame/ShopUI.h"
#include "ui/PopupUI.h"

namespace bowling {

COMPONENT(EquipmentSlot, Component)

using CommonDefine::BadgeType;
using CommonDefine::CostType;
using CommonDefine::Phase;
using Action = SlotLook::Action;

// Nothing is heard while the slot is disabled, so the state is drawn afresh here to catch up with
// the account. Before the first Play both calls return at once.
void EquipmentSlot::OnEnabled() {
    AccountManager::Changed += Bind<&EquipmentSlot::UpdateState>(this);
    DownloadAssetManager::PackLoaded += Bind<&EquipmentSlot::ShowPicture>(this);
    if (m_isStandIn) ShowPicture();  // its pack may have come while it was out of sight
    UpdateState();
}
void EquipmentSlot::OnDisabled() {
    AccountManager::Changed -= Bind<&EquipmentSlot::UpdateState>(this);
    DownloadAssetManager::PackLoaded -= Bind<&EquipmentSlot::ShowPicture>(this);
}

void EquipmentSlot::Play(EquipmentKind kind, const EquipmentRow& row, EquipmentLayout layout, CommonDefine::EquipSubType tab) {
    // Compared before the members are overwritten. The same thing played again, say to refresh its
    // state, keeps its picture and effect.
    const bool isOther = m_kind != kind || m_row.id != row.id;
    m_kind             = kind;
    m_row              = row;
    m_layout           = layout;
    m_tab              = tab;
    if (isOther) ShowPicture();
    m_labelName->SetText(kind.NameOf(row.id));
    UpdateState();
}

void EquipmentSlot::ShowPicture() {
    if (!m_row.id) return;
    // Noted on each drawing, so that OnEnabled knows whether to try again for a pack that loaded
    // while nobody listened.
    m_isStandIn            = !DownloadAssetManager::Instance()->IsAsset(m_kind.PackOf(m_row.id));
    // Only things other than balls, and only in the older layouts, show their whole icon.
    const bool isCollected = m_layout != EquipmentLayout::New && !m_kind.IsBall();
    m_texIcon->texture     = isCollected ? m_kind.WholeIconOf(m_row.id) : m_kind.IconOf(m_row.id);
    if (m_particleRoot) m_kind.ShowEffect(m_row.id, m_particleRoot);
}

void EquipmentSlot::UpdateState() {
    if (!m_row.id) return;
    // All the switches below, and ShowPrice at the end, read this look, so it has to be built
    // first.
    m_look = LookOf(m_row, m_kind, m_layout, SlotAccount::Of(m_kind, m_row.id), m_tab);
    Switch(m_inUse, m_look.isInUse);
    Switch(m_frameInUse, m_look.isInUse);
    Switch(m_btnSelect, m_look.action == Action::Use);
    Switch(m_btnSpin, m_look.action == Action::Spin);
    if (m_btnRemove) {
        // Must stay after the switch of m_inUse above, which it overrides: for an alley in use the
        // remove button takes the place of the mark, while m_frameInUse stays lit.
        m_btnRemove->SetActive(m_look.isInUse && m_kind.title == EquipmentKind::Title::BowlingAlley);
        if (m_btnRemove->IsSelfActive()) m_inUse->SetActive(false);
    }
    Switch(m_lockObject, m_look.isLocked);
    if (m_labelLockLevel) m_labelLockLevel->SetText(Localisation::Get("ShopBallSlot_LockLevel", m_row.buyLevel));
    Switch(m_BadgeNew, m_look.badge == BadgeType::New);
    Switch(m_BadgeHot, m_look.badge == BadgeType::Hot);
    Switch(m_BadgeSale, m_look.badge == BadgeType::Sale);
    Switch(m_spriteVIP, m_look.isForMembers);
    // Below 0 means that the thing is not collected at all, while 0 is a collection just begun.
    // With 40 collected, Buy as the action and no percent off, the text tells of the pieces; with
    // 20 percent off it is the usual description again.
    const bool isCollected = m_look.collected >= 0 && m_look.action == Action::Buy && !m_look.percent;
    if (m_labelDescription)
        m_labelDescription->SetText(isCollected ? m_kind.PiecesTextOf(m_row.id) : m_kind.DescriptionOf(m_row.id));
    if (m_covers) {
        // Looked up only for collected things. Without a design the covers are hidden and left as
        // they were.
        const auto design = m_look.collected >= 0 ? EquipmentInfoManager::Instance()->GetCollectEquipmentInfo(m_row.id) : nullptr;
        m_covers->SetActive(design != nullptr);
        if (design) m_covers->Show(*design);
    }
    ShowPrice();
}

void EquipmentSlot::ShowPrice() {
    const bool canBuy = m_look.action == Action::Buy || m_look.action == Action::Activate;
    // Without a price both are empty. The lock's label and sprite get them even when the buy
    // button is hidden.
    const auto text   = m_look.price ? m_look.price->Text() : "";
    const auto icon   = m_look.price ? CommonDefine::CostIcon(m_look.price->type) : "";
    if (m_labelLockPrice) m_labelLockPrice->SetText(text);
    if (m_spriteLockPrice) m_spriteLockPrice->SetSprite(icon);
    if (m_btnBuy) {
        m_btnBuy->SetActive(canBuy);
        m_btnBuy->SetText(text);
        m_btnBuy->SetIcon(icon);
    }
    // Passes over a label that the template lacks. The words are set even on a hidden one.
    const auto show = [](const Ref<Label>& label, bool isShown, const std::string& words) {
        if (!label) return;
        label->SetActive(isShown);
        label->SetText(words);
    };
    show(m_labelStruck, canBuy && m_look.struck, m_look.struck ? m_look.struck->Text() : "");
    // A percent of 20 gives a minus and the text for 20; a percent of 0 hides the label.
    show(m_labelSale, canBuy && m_look.percent, "-" + Localisation::Get("Percent", m_look.percent));
    // Shown from 0 on, and whether or not the thing can be bought now.
    show(m_labelCollect, m_look.collected >= 0, Localisation::Get("Percent", m_look.collected));
}

// ---- what is pressed -----------------------------------------------------------------------------------------------

void EquipmentSlot::OnBuy() {
    const Price& due = m_look.due;
    // Whoever cannot pay is led to where the missing currency is had, and nothing is bought.
    if (!m_look.canPay) {
        const bool isOlderDesign = m_layout != EquipmentLayout::New && !m_kind.IsBall();
        if (isOlderDesign && due.type == CostType::Diamond) return PopupUI::OpenDiamondNeeded(static_cast<int>(due.value));
        return ShopUI::OpenShopFor(due.type);
    }
    // Real money goes through ShopManager by product and returns here, so neither the purchasing
    // popup nor the kind's own Buy is reached.
    if (due.IsMoney()) return ShopManager::Instance()->Purchase(due.product);
    if (m_layout != EquipmentLayout::OlderPopup) ShopUI::OpenPurchasingPopup();
    // Where a popup over a match sells a ball, chips are what may be missing.
    m_kind.Buy(m_row.id, m_layout == EquipmentLayout::OlderPopup ? CostType::Chip : due.type, m_look.isDirect);
}

void EquipmentSlot::OnSelect() {
    m_kind.Use(m_row.id);
    // Only the popup of the older layout closes on a choice; elsewhere the slot stays and shows
    // its new state.
    if (m_layout != EquipmentLayout::OlderPopup) return;
    if (UIPopupPanel* const popup = Owner()->GetAbove<UIPopupPanel>()) popup->Out();
}

void EquipmentSlot::OnSpin() {
    // The new layout uses one slot for shop and match, so the flag that the panels write on
    // opening decides; the older layouts tell it by themselves.
    const bool isInShop = m_layout == EquipmentLayout::New ? PanelBallMain::_isShop : m_layout == EquipmentLayout::OlderShop;
    // True goes on at once. The same handler is also given to the check as its callback.
    if (isInShop && CheckAge::CheckAdultUser(Bind<&EquipmentSlot::OkCheckAge>(this))) OkCheckAge();
}

/// The wheel leads back here, except in the older layout.
void EquipmentSlot::OkCheckAge() {
    if (m_layout == EquipmentLayout::New) {
        // Has to be read before CloseAll below, since PanelShopEquipMent::OnOut clears the flag. 1
        // stands for that panel, 2 for anything else.
        PhaseMinigameRullet::m_IsOpenShop    = PanelShopEquipMent::_isShop ? 1 : 2;
        PhaseMinigameRullet::m_ShopTitleType = m_kind.title;
    }
    PhaseManager::Instance()->ChangePhase(Phase::MinigameRullet);
    ShopUI::CloseAll();
}

}  // namespace bowling
