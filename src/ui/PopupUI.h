// One operation for each popup: opens it, or closes it.
#pragma once

#include "core/SceneComponent.h"

namespace bowling {

class PopupUI final : public SceneComponent, public SceneSingleton<PopupUI> {
public:
    static void CloseProfilePopup() {}

private:
    void Wake() override { Register(this); }
};

}  // namespace bowling
