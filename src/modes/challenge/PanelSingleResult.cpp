/*
 * Fills two parts of the result screen each time they are enabled: the player's card, and his
 * score beside the best of the stage and the ranking total. Neither keeps values of its own, so
 * calling Play again simply reads the managers afresh.
 */
#include "modes/challenge/PanelSingleResult.h"

#include "core/UILocalizationManager.h"
#include "data/AccountInfoManager.h"
#include "data/rankings/RankManager.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "modes/stages/StageManager.h"
#include "simulation/BowlingGameSystem.h"
#include "simulation/score/BowlingPlayerManager.h"
#include "ui/PopupUI.h"

namespace bowling {

COMPONENT(PanelSingleResultMeProfile, PlayerCard)
COMPONENT(PanelSingleResultTotalScore, Component)

void PanelSingleResultMeProfile::Play() {
    BowlingPlayer* me = BowlingPlayerManager::Instance()->GetPlayerInfo(true);
    // Without a player the card keeps what it showed before.
    if (!me) return;
    ShowPlayer(*me);
    labelLevel->SetText(std::to_string(me->Level));
    texFlag->texture = AccountInfoManager::LoadFlagTexture(me->CountryCode);
}

void PanelSingleResultMeProfile::OnProfile() { PopupUI::OpenMyProfilePopup(); }

void PanelSingleResultTotalScore::Play() {
    const RankManager& ranks = *RankManager::Instance();
    const auto         mine  = ranks.MyInfo(RankingType::Single, static_cast<uint8_t>(ESCORE_TYPE::ClearStage));
    const auto&        stage = StageManager::Instance()->CurrentStageInfo();
    // Without a current stage the best counts as 0, which hides the daily label.
    const int          best  = stage ? ranks.GetSingleStageScore(mine.get(), stage->rankingStageType) : 0,
              score          = BowlingGameSystem::Instance()->LastMyScore();
    labelScore->SetText(LocalMgr::Get("Number", score));
    labelDailyScore->SetActive(best > 0);  // rankings keep none for a stage, and "0 / 1" would puzzle everybody
    labelDailyScore->SetText(std::to_string(best) + " / " + std::to_string(mine ? mine->Score : 0));
    // An equal score counts as well: against a best of 180, both 180 and 181 show the mark, 179
    // does not.
    newrecordObject->SetActive(score >= best);
}

}  // namespace bowling
