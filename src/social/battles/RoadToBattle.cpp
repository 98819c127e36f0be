/*
 * Takes an opponent picked in a list and sets up the lobby for a battle with him. The opponent is
 * stored first, then the modes are set, and the lobby's state changes last.
 */
#include "social/battles/RoadToBattle.h"

#include "core/GameManager.h"
#include "core/PhaseManager.h"
#include "core/ShardConfigInfo.h"
#include "services/ABTestManager.h"
#include "startup/lobby/PhaseMainmenu.h"

namespace bowling {

void ChallengeFromList(PlayWithFriendManager::OpponentInfo opponent, CommonDefine::UIMode mode) {
    PlayWithFriendManager::Instance()->ReadyFriendBattle(std::move(opponent), false);
    GameManager& game = *GameManager::Instance();
    game.ChangeUIMode(mode);
    // Both the test group and the shard must allow trick shots; then the lobby shows its menu to
    // choose the kind of battle. If either is off, it goes straight to the stages.
    const bool choosesKind =
        ABTestManager::Instance()->GetTrickshotEnable() && ShardConfigInfo::Instance()->TrickShotFriendMatch();
    game.ChangeGameMode(choosesKind ? CommonDefine::GameMode::PlayWithFriendMenu : CommonDefine::GameMode::PlayWithFriends);
    PhaseMainmenu::SetState(choosesKind ? PhaseMainmenu::State::Menu : PhaseMainmenu::State::StageSelect);
}

bool CanChallengeFromList() { return PhaseManager::Instance()->CurrentPhase() == CommonDefine::Phase::Mainmenu; }

}  // namespace bowling
