// Offers more hearts than usual to those who have run out of them.
#pragma once

#include "shop/offers/OfferPopup.h"

namespace engine {
class Label;
}

namespace bowling {

class PanelPopupHeartOffer final : public OfferPopup {
public:
    /// Chooses the offer, each of the two at most once a day; the map of challenges then shows it while _isEnable is above 0.
    static bool       CheckHeardOffer();
    inline static int _isEnable = 0;

private:
    void OnIn(bool isFirstCall) override;
    void Buy() override;

    Ref<Label>               m_strPrevNum, m_strNextNum, m_strUpPercent;
    std::vector<Ref<Object>> m_sprBack;  // of the day's first offer and of its second
    FIELDS(m_sprBack, m_strPrevNum, m_strNextNum, m_strUpPercent)
};

}  // namespace bowling
