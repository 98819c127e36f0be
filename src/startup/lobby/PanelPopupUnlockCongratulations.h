// Something new is open to the player.
#pragma once

#include "core/define/Lobby.h"
#include "ui/UIPopupPanel.h"

namespace engine {
class Label;
}

namespace bowling {

/// The first weekly challenge is played right away; the map of challenges is only announced.
class PanelPopupUnlockCongratulations final : public UIPopupPanel {
public:
    CommonDefine::UnLockTypes UnLockType = CommonDefine::UnLockTypes::Challenge;

private:
    void OnIn(bool isFirstCall) override;
    void OnPlay();

    Ref<Object> m_imageChallege, m_imageSaga;
    Ref<Label>  m_labelName;
    FIELDS(m_imageChallege, m_imageSaga, m_labelName)
    OPERATIONS(OnPlay)
};

}  // namespace bowling
