#include "social/battles/PlayWithFriendsUI.h"

#include "core/CommonDefine.h"
#include "core/GameManager.h"
#include "core/OptionManager.h"
#include "core/PhaseManager.h"
#include "core/define/Modes.h"
#include "data/equipment/EquipmentManager.h"
#include "match/versus/PanelGameMatch.h"
#include "modes/stages/StageManager.h"
#include "ui/PrefabManager.h"
#include "ui/UIPopupPanelManager.h"

namespace bowling {

COMPONENT(PlayWithFriendsUI, Component)

void PlayWithFriendsUI::OpenPlayWithFriends() {
    UIPopupPanelManager::PlayPopup(dynamic_cast<UIPopupPanel*>(Prefabs().Get(PrefabManager::Entry::panelMain)));
}

void PlayWithFriendsUI::PlayBattle(const StageInfo& stage) {
    using CommonDefine::GameMode;
    using CommonDefine::StageType;
    GameManager& game = *GameManager::Instance();
    game.ChangeUIMode(CommonDefine::UIMode::PlayWithFriends);
    game.ChangeGameMode(stage.stageType == StageType::TrickShot   ? GameMode::TrickShotPlayWithFriends
                        : stage.stageType == StageType::Quickfire ? GameMode::QuickfireWithFriends
                                                                  : GameMode::PlayWithFriends);
    StageManager::Instance()->SetStageIndex(stage.id, CommonDefine::StageObjectKeys::My,
                                            EquipmentManager::Instance()->CurrentLaneId());
    PhaseManager::Instance()->ChangePhase(game.Rules().ready);
}

void PlayWithFriendsUI::OpenGameMatch() {
    using enum CommonDefine::Phase;
    constexpr CommonDefine::Phase Busy[] = {Game,     GameResult,     SingleGame,      SingleGameResult,
                                            Minigame, MinigameRullet, MinigameHighLow, Quickfire};
    if (std::ranges::find(Busy, PhaseManager::Instance()->CurrentPhase()) == std::end(Busy)) return;
    Prefabs().panelGameMatch()->In();
    if (const auto news = Prefabs().panelFriendOnline(); news->IsActive()) news->Out();  // it stands there, too
}

void PlayWithFriendsUI::CloseGameMatch() {
    PrefabManager* screens = PrefabManager::Existing();
    if (!screens) return;
    if (const auto notice = screens->panelGameMatch(); notice && notice->IsActive()) notice->Out();
}

void PlayWithFriendsUI::OpenFriendOnline(const FriendInfo& info, int64_t chip, int level, PanelFriendOnline::AlarmType type) {
    using Alarm         = PanelFriendOnline::AlarmType;
    const bool isWanted = OptionManager::Instance()->IsFriendPush() && info.IsAccept && !info.IsBlock &&
                          info.friendType == CommonDefine::FriendType::FacebookFriend;
    const bool isTrue =
        type == Alarm::Online ? info.IsShowOnline : !info.IsOnline && (type == Alarm::Offline_Challenger || info.IsShowOnline);
    if (isWanted && isTrue) Prefabs().panelFriendOnline()->Play(info, chip, level, type);
    CloseGameMatch();
}

}  // namespace bowling
