// Cross-promotion banner and survey popup.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupCrossPromotion : public UIPopupPanel {
public:
    void SetData(std::string imgUrl, std::string url) { m_imgUrl = std::move(imgUrl), m_url = std::move(url); }

private:
    std::string m_imgUrl, m_url;
};

}  // namespace bowling
