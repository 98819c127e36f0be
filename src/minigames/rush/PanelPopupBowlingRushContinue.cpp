/*
 * Offers to go on for cash while the inherited clock runs down. With enough cash, OnPlay closes
 * the panel and calls the continue delegate; otherwise it opens the shop and holds the clock.
 */
#include "minigames/rush/PanelPopupBowlingRushContinue.h"

#include "core/ShardConfigInfo.h"
#include "core/TimeHelper.h"
#include "data/AccountManager.h"
#include "engine/widgets/Label.h"
#include "shop/frame/ShopUI.h"

namespace bowling {

COMPONENT(PanelPopupBowlingRushContinue, PanelRushClock)

static int Price() { return ShardConfigInfo::Instance()->BowlingRush_continue_currency_amount(); }

void PanelPopupBowlingRushContinue::OnIn(bool isFirstCall) {
    PanelRushClock::OnIn(isFirstCall);
    m_shopTime = 0;
    labelCash->SetText("-" + std::to_string(Price()));
}

/// While the shop lies over it the clock waits by itself.
void PanelPopupBowlingRushContinue::OnUpdate() {
    // Once the focus is lost the wait has done its work, and the base clock takes over.
    if (!IsFocus()) m_shopTime = 0;
    m_shopTime -= TimeHelper::updateDeltaTime();
    if (m_shopTime <= 0) PanelRushClock::OnUpdate();
}

void PanelPopupBowlingRushContinue::OnPlay() {
    if (AccountManager::Instance()->Cash < Price()) {
        constexpr float AnswerTakes = 10;
        // The clock is full again and stands still for up to ten seconds, until the shop appears.
        m_Time                      = Length;
        m_shopTime                  = AnswerTakes;
        return ShopUI::OpenCashShop();
    }
    OutNow();
    m_continuePlayDelegate();
}

}  // namespace bowling
