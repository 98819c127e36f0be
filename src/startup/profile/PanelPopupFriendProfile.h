// The profile of somebody else in the match.
#pragma once

#include "startup/profile/PanelProfile.h"

namespace engine {
class Sound;
}

namespace bowling {

class PanelPopupFriendProfile final : public PanelProfile {
public:
    void               SetPlayer(BowlingPlayer* bowlingPlayer);
    inline static bool IsPopup = false;  ///< while it is shown

private:
    void OnEnabled() override { IsPopup = true; }
    void OnDisabled() override { IsPopup = false; }
    void OnIn(bool isFirstCall) override;
    void OnUpdate() override;
    void OnAddFriend();

    Ref<BowlingPlayer>     m_player;  // may leave while the popup is open
    Ref<Object>            btnAddFriend;
    std::shared_ptr<Sound> openAudioClip;
    FIELDS(btnAddFriend, OPTIONAL(openAudioClip))
    OPERATIONS(OnAddFriend)
};

}  // namespace bowling
