/*
 * Opens and closes the friends screen, starts a challenge or its battle, and shows the two notices
 * that may come up elsewhere. The methods are static and keep no state here: what is open is read
 * from the panels each time, and the opponent lives in PlayWithFriendManager. Challenge stores the
 * opponent and leads into the lobby; PlayBattle follows once a stage is known and moves the game
 * into its next phase. The notices of a match and of a friend online share one place on the
 * screen, so each checks for the other.
 */
#include "social/battles/PlayWithFriendsUI.h"

#include "core/CommonDefine.h"
#include "core/GameManager.h"
#include "core/OptionManager.h"
#include "core/PhaseManager.h"
#include "core/define/Modes.h"
#include "data/equipment/EquipmentManager.h"
#include "match/versus/PanelGameMatch.h"
#include "modes/stages/StageManager.h"
#include "social/battles/RoadToBattle.h"
#include "startup/lobby/PhaseMainmenu.h"
#include "ui/PrefabManager.h"
#include "ui/UIPopupPanelManager.h"

namespace bowling {

COMPONENT(PlayWithFriendsUI, Component)

// ---- the screen ----------------------------------------------------------------------------------------------------

using Entry = PrefabManager::Entry;

static UIPopupPanel* PanelOf(Entry entry) { return dynamic_cast<UIPopupPanel*>(Prefabs().Get(entry)); }

// A screen that is on its way out counts as closed. OpenPlayWithFriends can therefore open it
// again during that time, and Close does not send it out twice.
bool PlayWithFriendsUI::IsOpen() {
    const UIPopupPanel* screen = PrefabManager::Existing() ? PanelOf(Entry::panelMain) : nullptr;
    return screen && screen->_activeSelf() && !screen->IsLeaving();
}

void PlayWithFriendsUI::OpenPlayWithFriends() {
    if (IsOpen()) return;
    UIPopupPanelManager::PlayPopup(PanelOf(Entry::panelMain), {PanelOf(Entry::panelPlayWithFriendsTop)});
}

void PlayWithFriendsUI::Close() {
    if (!IsOpen()) return;
    // Each panel is checked by itself, as IsOpen looks at the main one alone and the top may
    // already be inactive.
    for (const Entry entry : {Entry::panelPlayWithFriendsTop, Entry::panelMain})
        if (UIPopupPanel* panel = PanelOf(entry); panel->_activeSelf()) panel->Out();
}

void PlayWithFriendsUI::BackBtnClick() {
    CloseGameMatch();
    PlayWithFriendManager::Instance()->CancelFriendBattle();
    GameManager::Instance()->ChangeGameMode(CommonDefine::GameMode::Invalid);
    PhaseMainmenu::SetState(PhaseMainmenu::State::Menu);
    Close();
}

// ---- battles -------------------------------------------------------------------------------------------------------

void PlayWithFriendsUI::Challenge(const FriendInfo& info) {
    ChallengeFromList({info.uid, info.pid, info.name, info.facebookId, info.countryCode}, CommonDefine::UIMode::PlayWithFriends);
    Close();
}

void PlayWithFriendsUI::PlayBattle(const StageInfo& stage) {
    GameManager& game = *GameManager::Instance();
    game.ChangeUIMode(CommonDefine::UIMode::PlayWithFriends);
    game.ChangeGameMode(MatchOn(stage.stageType, true));
    StageManager::Instance()->SetStageIndex(stage.id, CommonDefine::StageObjectKeys::My,
                                            EquipmentManager::Instance()->CurrentLaneId());
    // The phase comes last: it is taken from the game's rules after the mode is set, and the stage
    // has been chosen by then.
    PhaseManager::Instance()->ChangePhase(game.Rules().ready);
}

void PlayWithFriendsUI::OpenGameMatch() {
    using enum CommonDefine::Phase;
    constexpr CommonDefine::Phase Busy[] = {Game,     GameResult,     SingleGame,      SingleGameResult,
                                            Minigame, MinigameRullet, MinigameHighLow, Quickfire};
    // Phases outside this list, such as Mainmenu, get no notice.
    if (std::ranges::find(Busy, PhaseManager::Instance()->CurrentPhase()) == std::end(Busy)) return;
    UIPopupPanelManager::PlayOver(*Prefabs().panelGameMatch());
    if (const auto news = Prefabs().panelFriendOnline(); news->IsActive()) news->Out();  // it stands there, too
}

void PlayWithFriendsUI::CloseGameMatch() {
    PrefabManager* screens = PrefabManager::Existing();
    if (!screens) return;
    if (const auto notice = screens->panelGameMatch(); notice && notice->IsActive()) notice->Out();
}

void PlayWithFriendsUI::OpenFriendOnline(const FriendInfo& info, int64_t chip, int level, PanelFriendOnline::AlarmType type) {
    if (Prefabs().panelGameMatch()->IsActive()) return;  // it stands there, too, and somebody waits for an answer
    using Alarm         = PanelFriendOnline::AlarmType;
    const bool isWanted = OptionManager::Instance()->IsFriendPush() && info.isAccept && !info.isBlocked &&
                          info.friendType == CommonDefine::FriendType::FacebookFriend;
    // Online needs a friend whose mark isOnLineOnOff is set. Both offline kinds need him to be
    // away now; Offline_Connecter needs the mark as well, while a challenger is told of without
    // it.
    const bool isTrue =
        type == Alarm::Online ? info.isOnLineOnOff : !info.isOnline && (type == Alarm::Offline_Challenger || info.isOnLineOnOff);
    const auto note = Prefabs().panelFriendOnline();
    // A note that already tells of a challenge is left standing, whatever the new one would say.
    if (isWanted && isTrue && !note->TellsOfChallenge()) note->Play(info, chip, level, type);
}

}  // namespace bowling
