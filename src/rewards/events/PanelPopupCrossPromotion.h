#pragma once

#include "ui/UIPopupPanel.h"

namespace engine {
class Picture;
}

namespace bowling {

struct WWWObject;

/// A picture that leads to another game of the house.
class PanelPopupCrossPromotion final : public UIPopupPanel {
public:
    void SetData(std::string imgUrl, std::string url) { m_imgUrl = std::move(imgUrl), m_url = std::move(url); }

private:
    void OnIn(bool isFirstCall) override;
    void OnPicture(WWWObject& download);
    void OnBanner();

    std::string  m_imgUrl, m_url;
    Ref<Picture> texture;
    FIELDS(texture)
    OPERATIONS(OnBanner)
};

}  // namespace bowling
