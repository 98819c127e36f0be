// The bar at the foot of the main menu.
#pragma once

#include "ui/UIPopupPanel.h"

namespace engine {
class Label;
}

namespace bowling {

class PanelBtnOption final : public UIPopupPanel {
public:
    using BackDelegate = Action<>;

    /// Inside the menu's rooms the first button leads back.
    void PlayBackButton() { ShowBack(true); }
    void StopBackButton() { ShowBack(false); }
    // Replaces the earlier delegate. The button and the back key both end in OnBack, which runs
    // it.
    void SetBack(const BackDelegate& backDelegate) { m_backDelegate = backDelegate; }

private:
    void OnIn(bool isFirstCall) override;
    void OnUpdate() override;
    void ShowBack(bool isBack);
    void ShowGifts(int count);
    void ShowCollect(bool canCollect);

    // ---- of the buttons
    void OnBack() { m_backDelegate(); }
    void OnOption();
    void OnAchievement();
    void OnShop();
    void OnFreeChips();
    void OnInven();
    void OnGiftBox();

    Ref<Object>  btnOption, btnBack, GiftCountObject, goCollectCount, goQnACountBadge;
    Ref<Label>   labelGiftCount;
    // The count shown last; OnUpdate compares against it, so only ShowGifts may write it.
    int          m_nGiftCount     = 0;
    // The collect state passed to ShowCollect last, before the shard's switch is applied.
    bool         m_bIsLastCollect = false;
    BackDelegate m_backDelegate;

    // goQnACountBadge may be missing from the scene, which is why OnIn tests it first; the other
    // references are used without a test.
    FIELDS(btnOption, btnBack, GiftCountObject, goCollectCount, OPTIONAL(goQnACountBadge), labelGiftCount)
    OPERATIONS(OnBack, OnOption, OnAchievement, OnShop, OnFreeChips, OnInven, OnGiftBox)
};

}  // namespace bowling
