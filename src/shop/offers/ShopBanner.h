#pragma once

#include "core/SceneComponent.h"

namespace bowling {

struct WWWObject;

/// Stands on the picture of a package and fetches it from the web. What lies behind shows until it is there.
class ShopBanner final : public SceneComponent {
public:
    void Show(const std::string& address);

private:
    void OnDisabled() override;
    void OnLoaded(WWWObject& download);

    std::string m_address;  // while it is being fetched
};

}  // namespace bowling
