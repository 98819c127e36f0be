// Somebody who shares the pool: one of this season's best, or of the last one's.
#pragma once

#include "core/SceneComponent.h"

namespace engine {
class Label;
class Picture;
class Texture;
class Widget;
}  // namespace engine

namespace bowling {

struct CJackpotKingEntityBaseInfo;

class PanelJackpotKingSlot final : public SceneComponent {
public:
    void PlaySlot(int rank, const CJackpotKingEntityBaseInfo& ranker, int score, int64_t prize);
    /// The player of this device, wherever he stands.
    void PlayMySlot(int score, int64_t prize);

private:
    void Show(bool isMine, const std::string& name, int level, const std::string& country, int score, int64_t prize);
    void OnUserProfileTextureDelegate(bool success, std::shared_ptr<Texture> picture);

    Ref<Widget>  m_ObjColor;  // the disc below the rank
    Ref<Label>   labelRank, labelName, labelPoint, labelRound, labelLevel;
    Ref<Picture> texPicture, texFlag;
    bool         m_isWaiting = false;  // for the picture of who is shown; one that comes later belongs to somebody before him

    FIELDS(m_ObjColor, OPTIONAL(labelRank), labelName, labelPoint, labelRound, labelLevel, texPicture, OPTIONAL(texFlag))
};

}  // namespace bowling
