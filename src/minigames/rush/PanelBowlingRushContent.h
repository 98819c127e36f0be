// Somebody who has run in the bowling rush this week, or last.
#pragma once

#include "core/SceneComponent.h"
#include "protocol/RankingRecords.h"

namespace engine {
class Label;
class Picture;
class Sprite;
class Texture;
}  // namespace engine

namespace bowling {

class PanelBowlingRushContent final : public SceneComponent {
public:
    void initialize(const CRankingUserData& data, bool isMe);
    void initialize(const CRankingUserHistory& data);

private:
    void Show(int rank, std::string name, int level, int64_t score, std::string_view country);
    void ShowFace(bool isMe, const std::string& person);
    void OnUserProfileTextureDelegate(bool success, std::shared_ptr<Texture> texture);

    Ref<Sprite>  m_sprMedal;  // in place of the rank
    Ref<Label>   m_strRank, m_strName, m_strLv, m_strPoint;
    Ref<Picture> m_texFlag, m_texPortrait;

    FIELDS(OPTIONAL(m_sprMedal), m_strRank, m_strName, m_strLv, m_strPoint, m_texFlag, m_texPortrait)
};

}  // namespace bowling
