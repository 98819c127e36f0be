#pragma once

#include "protocol/RankingRecords.h"
#include "ui/UIPopupPanel.h"

namespace engine {
class Gauge;
class Label;
class Picture;
class Texture;
}  // namespace engine

namespace bowling {

/// Who stands at a place of the week's ranking, and the way to challenge him.
class PanelSingleRankFriendProfile final : public UIPopupPanel {
public:
    /// Before it is shown.
    void SetData(const CRankingUserData& data) { m_data = data; }

private:
    void OnIn(bool isFirstCall) override;
    void UpdateProfile();
    void UpdateRanking();
    void UpdateSeasonStats();
    void OnUserProfileTextureDelegate(bool isThere, std::shared_ptr<Texture> picture);
    void PlayGameMatch();

    CRankingUserData m_data;

    Ref<Picture> texFlag, texProfile;
    Ref<Gauge>   spriteExp;
    Ref<Object>  spriteGoldMedal, spriteSilverMedal, spriteBronzeMedal, btnGameMatch;
    Ref<Label>   labelLevel, labelGameId, labelRankNumber, labelNoRankNumber, labelPlayerStat;
    FIELDS(texFlag, texProfile, spriteExp, spriteGoldMedal, spriteSilverMedal, spriteBronzeMedal, btnGameMatch, labelLevel,
           labelGameId, labelRankNumber, labelNoRankNumber, labelPlayerStat)
    OPERATIONS(PlayGameMatch)
};

}  // namespace bowling
