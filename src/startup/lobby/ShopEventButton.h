// The lobby's advertisement for the timed offer that runs in the shop.
#pragma once

#include "core/SceneComponent.h"
#include "core/define/Shop.h"
#include "engine/time/DateTime.h"

namespace engine {
class Label;
}

namespace bowling {

/// Counts down to the offer's end, then asks the server what comes next.
class ShopEventButton final : public SceneComponent {
public:
    /// Takes the offer that the shop advertises now; without one the button hides.
    void Advertise();

private:
    void    Step() override;
    void    OnShopEvent();
    void    ShowTime(TimeSpan left);
    void    AskForOffers();
    void    CashShopEventInfoAck();
    Routine WaitForNextOffer(DateTime start);

    Ref<Label>                m_LabelShopEventTime, m_LabelShopEventType, m_LabelShopEventTitle;
    Ref<Sprite>               m_UiSpriteShopEvent;
    CommonDefine::ProductType m_CurrShopEventType  = CommonDefine::ProductType::Max;
    bool                      m_bIsUpdateEventTime = false;
    int                       m_shownSeconds       = -1;
    RoutineHandle             m_nextOffer;  // waits on the menu, as the hidden button cannot

    FIELDS(m_LabelShopEventTime, OPTIONAL(m_LabelShopEventType), OPTIONAL(m_LabelShopEventTitle), m_UiSpriteShopEvent)
    OPERATIONS(OnShopEvent)
};

}  // namespace bowling
