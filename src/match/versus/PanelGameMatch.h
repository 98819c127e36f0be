// Tells a busy player that a friend challenges him.
#pragma once

#include "ui/UIPopupPanel.h"

namespace engine {
class Label;
}

namespace bowling {

class ChallengerPicture;

/// A note without buttons: the answer has time until the game is over.
class PanelGameMatch final : public UIPopupPanel {
    void OnIn(bool isFirstCall) override;
    void Close() { Out(); }

    Ref<ChallengerPicture> texProfile;
    Ref<Label>             labelText;
    FIELDS(texProfile, labelText)
};

}  // namespace bowling
