// Says that a heart or chips are on their way to a friend, or a request.
#pragma once

#include "ui/UIPopupPanel.h"

namespace engine {
class Label;
}

namespace bowling {

class PanelPopupStaminaNotice final : public UIPopupPanel {
public:
    bool SendHeart = false;  ///< tells of a gift that was sent, else of one that was asked for

private:
    void OnIn(bool isFirstCall) override;

    Ref<Object> m_ObjHeartGift, m_ObjHeartRequest;
    Ref<Label>  labelText;
    FIELDS(m_ObjHeartGift, m_ObjHeartRequest, labelText)
};

}  // namespace bowling
