/*
 * Shows the result of a won game and leads on from it. OnIn picks the challenge or the offline set
 * of parts by the rules of the game, and with them the buttons that can be reached.
 */
#include "modes/challenge/PanelPopupSingleClear.h"

#include "core/CommonDefine.h"
#include "core/GameManager.h"
#include "core/PhaseManager.h"
#include "core/ShardConfigInfo.h"
#include "data/AccountManager.h"
#include "engine/widgets/Label.h"
#include "modes/challenge/PanelSingleMap.h"
#include "modes/challenge/WeeklyChallengeScore.h"
#include "simulation/BowlingGameSystem.h"

namespace bowling {

COMPONENT(PanelPopupSingleClear, UIPopupPanel)

void PanelPopupSingleClear::OnIn(bool) {
    const GameManager& game        = *GameManager::Instance();
    const bool         isChallenge = !game.Rules().isOffline;
    for (const auto& part : {ObjSingleCenter, ObjSingleCongratulation, btnClose}) part->SetActive(isChallenge);
    for (const auto& part : {ObjOffLineCongratulation, btnRetry, btnConnect}) part->SetActive(!isChallenge);
    // With 10 challenges, the first shows only the right neighbour, the tenth only the left, and
    // the fifth both.
    m_ObjLeft->SetActive(game.CurChallengeID != 1);
    m_ObjRight->SetActive(game.CurChallengeID == 1 || game.CurChallengeID != ShardConfigInfo::Instance()->ChallengeTotalCount());
    m_LBStageNum->SetText(std::to_string(game.CurChallengeID));
    if (labelScore) labelScore->SetText(std::to_string(BowlingGameSystem::Instance()->LastMyScore()));
    if (labelClearScore)
        labelClearScore->SetText(std::to_string(WeeklyChallengeScore::Instance()->GetWeeklyChallengeScore(game.CurChallengeID)));
}

void PanelPopupSingleClear::OnUpdate() {
    // The back key counts only while the close button is shown, thus not after an offline game.
    if (btnClose->IsSelfActive() && IsBackPressed()) OnClose();
}

void PanelPopupSingleClear::OnClose() {
    // Set before m_back, so that whatever runs there already finds it true.
    PanelSingleMap::bClearGame = true;
    m_back();
}

void PanelPopupSingleClear::OnRetry() { PhaseManager::Instance()->ChangePhase(CommonDefine::Phase::OfflineGameReady); }
void PanelPopupSingleClear::OnConnect() { AccountManager::Instance()->Logout(); }

}  // namespace bowling
