/*
 * Puts the alley into a known state before a match: old players and obstacles are cleared, then
 * the player is entered alone. Two smaller helpers close the popups that lie in the way of a match
 * and switch the second lane's pins and ball on or off.
 */
#include "match/phases/MatchSetup.h"

#include "modes/obstacles/HurdleManager.h"
#include "modes/obstacles/QuestionBoxManager.h"
#include "shop/frame/ShopManager.h"
#include "simulation/ball/BowlingBallOpponent.h"
#include "simulation/lane/BowlingRail.h"
#include "simulation/paths/BowlingPinsOpponent.h"
#include "simulation/score/BowlingPlayerManager.h"
#include "ui/PrefabManager.h"
#include "ui/UIPopupPanelManager.h"

namespace bowling {

void ReadyAlley(const PlayerInfo& me) {
    const auto     rail      = Prefabs().bowlingRail();
    HurdleManager& obstacles = *HurdleManager::Instance();
    BowlingPlayerManager::Instance()->Clear();
    if (const auto pins = Prefabs().bowlingPins()) pins->UnloadPinAsset();  // a match that was left has them as its mode wants
    obstacles.SetBowlingRail(rail);
    obstacles.ReadyGame();
    QuestionBoxManager::Instance()->ReadyGame();
    BowlingPlayerManager::Instance()->SetPlayerInfo(me);
    rail->ReadyGame();
    Prefabs().bowlingCaster();  // it has to be there when the game begins
}

void ClearWayToMatch() {
    // Nothing happens while the shop is busy. The ready phase calls this again on each step while
    // its bars are out and the lane is Ready, so a purchase only postpones the closing.
    if (UIPopupPanelManager::CurrentLevel() > 0 && !ShopManager::Instance()->IsProcessing()) UIPopupPanelManager::CloseAll();
}

void ShowRivalLane(bool isShown) {
    PrefabManager& scene = *PrefabManager::Instance();
    if (const auto pins = scene.bowlingPinsOpponent()) {
        // Needed on hiding only, and done before the pins themselves are switched off.
        if (!isShown) pins->SetActiveNetworkObject(false);
        pins->SetActive(isShown);
    }
    if (const auto ball = scene.bowlingBallOpponentCtr()) ball->SetActive(isShown);
}

}  // namespace bowling
