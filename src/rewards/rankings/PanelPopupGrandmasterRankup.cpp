/*
 * Sets the player's league place beside the earlier one and offers two buttons to share it. A
 * record from SetPrevious has to be given before the panel opens and serves for that opening only.
 * OnUpdate watches the buttons and closes the panel once either has gone.
 */
#include "rewards/rankings/PanelPopupGrandmasterRankup.h"

#include "core/CommonDefine.h"
#include "core/UILocalizationManager.h"
#include "data/rankings/RankManager.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "rewards/rankings/RankingMark.h"
#include "social/ShareButton.h"

namespace bowling {

COMPONENT(PanelPopupGrandmasterRankup, UIPopupPanel)

static std::string PlaceOf(const std::shared_ptr<CRankingInfo>& info) {
    // No record, or a ranking of 0 or less, reads as "-".
    return info && info->Ranking > 0 ? CommonDefine::NumberToRankString(info->Ranking) : "-";
}

void PanelPopupGrandmasterRankup::OnIn(bool) {
    constexpr RankManager::ScoreType ScoreType = 2;
    const RankManager&               ranks     = *RankManager::Instance();
    const auto                       mine      = ranks.MyInfo(RankingType::League, ScoreType);
    const std::string                place     = PlaceOf(mine);
    m_isShared                                 = false;
    labelRank->SetText(place);
    // Taking the record also empties the field, so the next opening falls back on MyPrevInfo
    // unless another is given.
    const auto before = std::exchange(m_prevInfo, nullptr);
    labelPrevRank->SetText(PlaceOf(before ? before : ranks.MyPrevInfo(RankingType::League, ScoreType)));
    ShowRankingMark(RankingType::League, mine ? mine->i32MainLeagueID : 0, labelMark, spriteMark, texMark);
    for (const Ref<ShareButton>& button : {btnFacebook, btnTwitter})
        button->Show(LocalMgr::Get("SNSFeed_Description_TopTierRankingUp", place), "SNSFeed_LinkName_TierUp");
}

/// A button that has done its work goes.
void PanelPopupGrandmasterRankup::OnUpdate() {
    const bool isOver = !btnFacebook->Owner()->IsActive() || !btnTwitter->Owner()->IsActive();
    // The button stays inactive in later updates; the flag makes sure that Out is called just
    // once.
    if (isOver && !std::exchange(m_isShared, true)) Out();
}

}  // namespace bowling
