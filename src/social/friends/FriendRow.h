// One friend in a list.
#pragma once

#include "protocol/Reward.h"
#include "social/friends/FriendManager.h"

namespace engine {
class Label;
class Picture;
}  // namespace engine

namespace bowling {

class ChallengerPicture;

/// His face and his name, and whatever the list says about him. It keeps up with the news about friends and gifts.
class FriendRow : public SceneComponent {
public:
    void Play(const std::string& uid);

protected:
    virtual void Show(const FriendInfo& info) { (void)info; }
    /// None if he is no friend any more.
    const FriendInfo* Info() const { return FriendManager::Instance()->GetFriendInfo(m_uid); }

private:
    void OnEnabled() override;
    void OnDisabled() override;
    void Refresh();
    void OnSent(const std::string& uid, RewardType what, bool isRequest);

    std::string            m_uid;
    Ref<ChallengerPicture> texPicture;
    Ref<Label>             lblUsername;
    Ref<Picture>           texFlag;
    FIELDS(texPicture, lblUsername, OPTIONAL(texFlag))
};

}  // namespace bowling
