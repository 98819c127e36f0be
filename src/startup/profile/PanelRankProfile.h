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

/// Who stands at a place of a ranking, and the way to challenge him. Each ranking adds its own figures.
class PanelRankProfile : public UIPopupPanel {
public:
    /// Before it is shown.
    void SetData(const CRankingUserData& data) { m_data = data; }

protected:
    void OnIn(bool isFirstCall) override;

    CRankingUserData m_data;

private:
    void OnPicture(bool isThere, std::shared_ptr<Texture> picture);
    void PlayGameMatch();

    Ref<Picture> texFlag, texProfile;
    Ref<Gauge>   spriteExp;
    Ref<Object>  btnGameMatch;
    Ref<Label>   labelLevel, labelGameId;
    FIELDS(texFlag, texProfile, spriteExp, btnGameMatch, labelLevel, labelGameId)
    OPERATIONS(PlayGameMatch)
};

}  // namespace bowling
