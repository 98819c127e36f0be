// Says what there is to celebrate.
#pragma once

#include "ui/UIPopupPanel.h"

namespace engine {
class Label;
}

namespace bowling {

class PanelPopupCongratulations final : public UIPopupPanel {
public:
    using VoidDelegate = Action<>;

    /// The callback runs when it closes, whatever closes it.
    void Congratulations(std::string strMsg, const VoidDelegate& OkDelegate);

private:
    void OnOut() override { m_ok(); }

    Ref<Label>   m_LabelDesc;
    VoidDelegate m_ok;

    FIELDS(m_LabelDesc)
};

}  // namespace bowling
