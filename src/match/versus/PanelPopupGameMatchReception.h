// After a match: a friend has asked for one, or one could ask a friend.
#pragma once

#include "ui/UIPopupPanel.h"

namespace engine {
class Label;
}

namespace bowling {

class ChallengerPicture;

class PanelPopupGameMatchReception final : public UIPopupPanel {
    void OnIn(bool isFirstCall) override;
    void OnUpdate() override;
    void OnOk();
    void OnClose();

    Ref<ChallengerPicture> texProfile;
    Ref<Label>             labelText;
    std::string            m_challenger;  // whom it tells of
    FIELDS(texProfile, labelText)
    OPERATIONS(OnOk, OnClose)
};

}  // namespace bowling
