// What helps in a throw: one button for each item, and the balloon in which it is bought.
#pragma once

#include "core/SceneComponent.h"
#include "core/define/Shop.h"

namespace engine {
class Label;
class Widget;
}  // namespace engine

namespace bowling {

struct EffectInfo;
enum class eEffectSkillType;

/// Sells one use, or says why there is none now.
class PanelGameTopPopupBuying final : public SceneComponent {
public:
    using BuyDelegate = Action<>;

    void Open(const BuyDelegate& buyDelegate, bool bIsNotice);
    void Close() { SetActive(false); }
    bool IsOpen() const { return _activeSelf(); }

private:
    void OnBuy() { m_buyDelegate(); }

    CommonDefine::InGameItem itemType = CommonDefine::InGameItem::None;
    Ref<Object>              ObjMsg, btnBuy;
    Ref<Label>               labelItemName, labelItemValue, labelCash;
    BuyDelegate              m_buyDelegate;

    FIELDS(itemType, OPTIONAL(ObjMsg), btnBuy, labelItemName, labelItemValue, labelCash)
    OPERATIONS(OnBuy)
};

/// Offered on my turn: one use a throw, from what I own, from my equipment's skill, or for cash.
class PanelGameTopItemBtn final : public SceneComponent {
public:
    using Item = CommonDefine::InGameItem;

    void Play();  ///< my turn begins
    void RollBall();
    void Stop();
    // ---- the server has granted a use
    void PlayItem(Item item);
    void PlaySkill(eEffectSkillType eSkill);
    /// Who could not pay may have bought cash meanwhile.
    void OfferAgain();

    static int PriceOf(Item item);
    Widget*    UseFace() const { return btnUse; }

private:
    bool IsUseCashPossible() const;
    bool IsUsePossible() const;
    int  SkillCount() const;
    void ShowCount(int skillCount);
    void ShowUsed();
    void OnUse();
    void OnBuy();
    void UseItem(bool isPurchase);

    Item                         itemType        = Item::None;
    bool                         isInUseRollBall = false;  ///< still of use while the ball rolls
    Ref<Widget>                  btnUse;
    Ref<Object>                  btnDisable, countGroup;
    Ref<Label>                   labelCount;
    Ref<PanelGameTopPopupBuying> panelGameTopPopupBuying;
    std::shared_ptr<EffectInfo>  m_SkillInfo;
    bool                         m_bIsRollingBall = false, m_isUsed = false;  // in this throw

    FIELDS(itemType, isInUseRollBall, btnUse, btnDisable, countGroup, labelCount, panelGameTopPopupBuying)
    OPERATIONS(OnUse)
};

}  // namespace bowling
