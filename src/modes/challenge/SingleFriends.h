// Friends on the map of the weekly challenge.
#pragma once

#include "core/SceneComponent.h"
#include "protocol/TournamentRecords.h"

namespace engine {
class Picture;
class Texture;
}  // namespace engine

namespace bowling {

/// The face of one of them.
class PanelSingleFriendIfno final : public SceneComponent {
public:
    void SetProfile(const std::string& strFacebookUID);
    void SetBtnOnOff(bool bOn);

private:
    void OnUserProfileTextureDelegate(bool isSuccess, std::shared_ptr<Texture> picture);
    void OnHearts();

    Ref<Picture> texPicture;
    FIELDS(texPicture)
    OPERATIONS(OnHearts)
};

/// All who stand on one node. Of several a touch shows up to three; at most one such list is open.
class SingleFriends final : public SceneComponent {
public:
    void        SetFriend(const std::vector<CNetWeeklyChallengeFriendState>& friends);
    static void CloseFriendList();

private:
    void OnClickOpenFriendList();
    void SetOpen(bool isOpen);

    Ref<PanelSingleFriendIfno> m_tfOrgFriend;  ///< what the faces are made from
    std::vector<Ref<Object>>   m_tfFriendPos;

    std::vector<Ref<PanelSingleFriendIfno>> m_ListSingleFriendIfno;
    inline static Ref<SingleFriends>        m_OpenedSingleFriends;

    FIELDS(m_tfOrgFriend, m_tfFriendPos)
    OPERATIONS(OnClickOpenFriendList)
};

}  // namespace bowling
