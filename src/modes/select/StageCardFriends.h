// Friends who play on a stage now. A touch on one challenges him there.
#pragma once

#include "core/SceneComponent.h"

namespace engine {
class Picture;
class Sound;
class Texture;
}  // namespace engine

namespace bowling {

struct FriendInfo;

class StageCardFriends final : public SceneComponent {
public:
    void Play(int stageID);
    void Stop() { SetActive(false); }

private:
    void OnEnabled() override;
    void OnDisabled() override;
    /// Who leaves the game has left the hall.
    void ShowPresent();

    Ref<Object>              uiGrid, originalSlot;
    std::vector<Ref<Object>> m_listSlot;
    FIELDS(uiGrid, originalSlot)
};

class StageCardFriend final : public SceneComponent {
public:
    void Play(const FriendInfo& info, int stageID);
    bool IsPresent() const;

private:
    void OnPicture(bool isThere, std::shared_ptr<Texture> picture);
    void OnFriend();

    Ref<Picture>           texProfile;
    std::shared_ptr<Sound> cannotJoinAudioClip;
    std::string            m_uid;
    int                    m_stageID = 0;
    FIELDS(texProfile, cannotJoinAudioClip)
    OPERATIONS(OnFriend)
};

}  // namespace bowling
