// What stands beside a stage on the older map of challenges, whose continue offer is PanelPopupSagaContinue.
#pragma once

#include "core/SceneComponent.h"

namespace engine {
class Picture;
class Texture;
}  // namespace engine

namespace bowling {

class PanelSagaStarSlot final : public SceneComponent {
public:
    /// One to three; below that nothing shows.
    void SetStarCount(int star_count);

private:
    std::vector<Ref<Object>> m_StarSlot;  // the pictures of one, two and three
    FIELDS(m_StarSlot)
};

/// The face of a friend who stands there.
class PanelSagaFriendInfo final : public SceneComponent {
public:
    void               SetProfile(const std::string& strFacebookUID);
    const std::string& FaceBookUID() const { return m_FacebookUID; }

private:
    void OnPicture(bool isThere, std::shared_ptr<Texture> picture);

    Ref<Picture> m_texPicture;
    std::string  m_FacebookUID;
    FIELDS(m_texPicture)
};

}  // namespace bowling
