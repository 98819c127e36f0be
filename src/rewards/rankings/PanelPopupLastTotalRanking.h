#pragma once

#include "protocol/RankingRecords.h"
#include "ui/UIPopupPanel.h"

namespace engine {
class Label;
class Picture;
class Sprite;
}  // namespace engine

namespace bowling {

class PanelPopupTotalRankingSlot;
class RankingList;

/// How the last season of a ranking has ended: the player's own place, and the best fifty.
class PanelPopupLastTotalRanking final : public UIPopupPanel {
public:
    /// Before it is shown.
    void SetRankingType(RankingType type) { m_rankType = type; }

private:
    void    OnIn(bool isFirstCall) override;
    Routine UpdateRank();
    void    ShowMine();
    void    OnChallenge();

    RankingType m_rankType{};

    Ref<RankingList>                list;
    Ref<PanelPopupTotalRankingSlot> m_RankMySlot;
    Ref<Label>                      labelMark;
    Ref<Sprite>                     spriteMark;
    Ref<Picture>                    texMark;
    FIELDS(list, m_RankMySlot, labelMark, spriteMark, texMark)
};

}  // namespace bowling
