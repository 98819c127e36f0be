/*
 * Passes the events of a match on to shared panels fetched from `Prefabs()`, and decides what
 * pausing and leaving do. A phase's `OnPlay` calls `Show` with three actions, which replace those
 * left on the popups by the phase before; `OnStop` takes bar and button out again and ends the
 * routines. Against somebody the way out leads from pause popup to warning to leaving, alone it
 * starts at the warning. The tournament changes the last step only.
 */
#include "match/score/GameUIBase.h"

#include "core/GameManager.h"
#include "core/ShardConfigInfo.h"
#include "core/define/Shop.h"
#include "data/AccountManager.h"
#include "engine/draw/Camera.h"
#include "engine/widgets/Screen.h"
#include "match/top/PanelBtn.h"
#include "match/top/PanelGameTopSingle.h"
#include "match/top/PanelPlayingTutorial.h"
#include "match/top/PanelPopupPause.h"
#include "match/top/PanelPopupPauseWarning.h"
#include "modes/challenge/PanelSingleIntro.h"
#include "modes/challenge/PanelSingleTutorialIntro.h"
#include "modes/challenge/WeeklyChallengeUI.h"
#include "modes/obstacles/HurdleInfoManager.h"
#include "modes/tournament/TournamentManager.h"
#include "net/game/OVNetwork.h"
#include "protocol/Enums.h"
#include "services/ABTestManager.h"
#include "simulation/score/BowlingPlayerManager.h"
#include "simulation/throw/InputHelper.h"
#include "ui/PrefabManager.h"
#include "ui/UIPopupPanelManager.h"

namespace bowling {

COMPONENT(GameUIBase, Component)
COMPONENT(GameUI, GameUIBase)
COMPONENT(TournamentUI, GameUI)
COMPONENT(SingleGameUI, GameUIBase)

using CommonDefine::InGameItem;

// ---- what all have in common ---------------------------------------------------------------------------------------

void GameUIBase::Step() {
    // With a popup level open the key asks for no pause here, so one press does not open the pause
    // popup on top of another.
    if (InputHelper::IsPressedBackButton() && UIPopupPanelManager::CurrentLevel() == 0) OnPausePopup();
}

void GameUIBase::Show(const Action<>& pause, const Action<>& leaveFromPause, const Action<>& leave) {
    const auto top = Prefabs().panelGameTop();
    const auto btn = Prefabs().panelBtn();
    // A bar still running from an earlier phase is stopped first, and started again only when the
    // delegates are set and the panels are shown.
    top->StopGame();
    Prefabs().panelPopupPause()->SetLeaveGameDelegate(leaveFromPause);
    Prefabs().panelPopupPauseWarning()->SetLeaveGameDelegate(leave);
    // `SetActivePauseBtn(false)` may have hidden the button during the phase before.
    btn->SetActive(true);
    btn->SetPauseBtnClickDelegate(pause);
    UIPopupPanelManager::Play(top, {btn});
    top->PlayGame();
}

void GameUIBase::Hide() {
    Prefabs().panelGameTop()->StopGame();
    Prefabs().panelGameTop()->Out();
    Prefabs().panelBtn()->Out();
}

void GameUIBase::PlayRound() { Prefabs().panelGameTop()->PlayRound(); }
void GameUIBase::RollBall() { Prefabs().panelGameTop()->RollBall(); }
void GameUIBase::ProcessedBall() { Prefabs().panelGameTop()->ProcessedBall(); }
void GameUIBase::StopPlayer() { Prefabs().panelGameTop()->StopPlayer(); }
void GameUIBase::PlayExtraRound() { Prefabs().panelGameTop()->OnPlayExtraRound(); }
void GameUIBase::PlayQuestionBox(const QuestionBoxInfo& info) { Prefabs().panelGameTop()->PlayQuestionBoxItem(info); }
void GameUIBase::StopQuestionBox() { Prefabs().panelGameTop()->StopQuestionBoxItem(); }
void GameUIBase::SetActivePauseBtn(bool bActive) { Prefabs().panelBtn()->SetActive(bActive); }

void GameUIBase::PlayItem(int itemId) {
    const auto item = static_cast<InGameItem>(itemId);
    // Size and gutter items share one clip and rewinding has its own; other items are silent. The
    // panel hears of every item, with the id as it came.
    if (item == InGameItem::SizeUp || item == InGameItem::NoGutter)
        AudioManager::Instance()->PlayAudioClip(sizeUpAudioClip, AudioType::Effect);
    else if (item == InGameItem::Rewind)
        AudioManager::Instance()->PlayAudioClip(rewindAudioClip, AudioType::Effect);
    Prefabs().panelGameTop()->PlayItem(itemId);
}

void GameUIBase::PlaySkill(eEffectSkillType eType) {
    using enum eEffectSkillType;
    // The same two clips as in `PlayItem`, but chosen from another enum: a new effect that is both
    // item and skill has to be added in both places.
    if (eType == IncreaseBallSize || eType == NoGutter || eType == SplitBall)
        AudioManager::Instance()->PlayAudioClip(sizeUpAudioClip, AudioType::Effect);
    else if (eType == PlayRewind)
        AudioManager::Instance()->PlayAudioClip(rewindAudioClip, AudioType::Effect);
    Prefabs().panelGameTop()->PlaySkill(eType);
}

void GameUIBase::PlayPlayingTutorial() {
    const BowlingPlayer& player = *BowlingPlayerManager::Instance()->CurrentPlayer();
    // Offline the hint comes in frame 1 whoever is throwing, and the account is not told of it.
    // The conditions below hold for online games only.
    if (GameManager::Instance()->Rules().isOffline) {
        if (player.CurrentFrame() == 1) Prefabs().panelPlayingTutorial()->Play();
        return;
    }
    AccountManager& account = *AccountManager::Instance();
    if (!player.IsMine() || !account.IsNewInstaller) return;
    // With the new tutorial version challenge games do not count. Of 8 games with 4 challenges
    // among them, 4 remain and the hint still comes; without that version it is 8, above the limit
    // of 5, and it does not.
    const int games =
        account.AllGamePlayCount - (ABTestManager::Instance()->GetTutorialNewVersion() ? account.AllChallengePlayCount : 0);
    if (games > 5 || player.CurrentFrame() > 3) return;
    Prefabs().panelPlayingTutorial()->Play();
    // Tells the account only when the hint was really shown, after every condition has passed.
    account.PlayTutorial();
}

// ---- against somebody ----------------------------------------------------------------------------------------------

void GameUI::OnPlay() {
    // The last action is bound to a virtual method, so in a tournament it reaches the override in
    // `TournamentUI` without an `OnPlay` of its own.
    Show(Bind<&GameUI::OnClickPause>(this), Bind<&GameUI::OnClickLeaveGamePausePopup>(this),
         Bind<&GameUI::OnClickLeaveGameWarningPopup>(this));
    Run(UpdateRivalTurn());
}

void GameUI::OnStop() {
    Hide();
    Prefabs().panelRivalTurn()->OutNow();
    // `UpdateRivalTurn` has no end of its own; this is what stops it.
    StopAll();
}

void GameUI::OnClickPause() {
    // While the warning is up, the button or the game being put aside must not bring the pause
    // popup back over it.
    if (!Prefabs().panelPopupPauseWarning()->IsActive()) UIPopupPanelManager::PlayPopup(Prefabs().panelPopupPause());
}
void GameUI::OnClickLeaveGamePausePopup() { UIPopupPanelManager::PlayPopup(Prefabs().panelPopupPauseWarning()); }
void GameUI::OnClickLeaveGameWarningPopup() { OVNetwork::Instance()->LeaveLane(); }

/// Whoever touches the lane in the rival's turn is told whose turn it is.
Routine GameUI::UpdateRivalTurn() {
    for (;;) {
        // Has to stay at the top of the loop: every `continue` below comes back here and waits a
        // frame. At the bottom it would be skipped, and the loop would spin without giving way.
        co_await NextFrame();
        if (!InputHelper::IsPressed() || BowlingPlayerManager::Instance()->CurrentPlayer()->IsMine()) continue;
        const Vec3 touch = InputHelper::TouchPos();
        // A touch that hits something of the UI, such as the pause button, belongs to that and
        // brings no mark.
        if (Pick(*Prefabs().UICamera().Get(), {touch.x, touch.y})) continue;
        const auto mark = Prefabs().panelRivalTurn();
        // The mark lies in the UI's world, so the touch point is converted by the same camera that
        // did the picking.
        mark->SetPosition(Prefabs().UICamera()->ToWorld({touch.x, touch.y}, 0));
        mark->In();
    }
}

void TournamentUI::OnClickLeaveGameWarningPopup() {
    // The match is reported to the server under the id made by `IdForServer`, not the local one,
    // and `LeaveLane` is not called here.
    const int match = TournamentManager::Instance()->MyMatchID;
    OVNetwork::Instance()->NotifyLeaveTournament(TournamentManager::IdForServer(match), false);
}

// ---- alone ---------------------------------------------------------------------------------------------------------

void SingleGameUI::OnPlay() {
    // One action serves both the pause button and the pause popup's way out, so either leads to
    // the warning.
    const Action<> warn = Bind<&SingleGameUI::OnPausePopup>(this);
    Show(warn, warn, Bind<&SingleGameUI::OnClickLeaveGameWarningPopup>(this));
}

void SingleGameUI::OnStop() {
    Hide();
    Prefabs().panelSingleIntro()->OutNow();
    StopAll();
}

void SingleGameUI::OnPausePopup() {
    const auto pause = Prefabs().panelPopupPauseWarning();
    if (!pause->IsActive()) UIPopupPanelManager::PlayPopup(pause);  // minimising asks for it too
}
void SingleGameUI::OnClickLeaveGameWarningPopup() { OVNetwork::Instance()->LeaveLane(); }

void SingleGameUI::OnPlayIntro() {
    if (WeeklyChallengeUI::IsFirstSteps())
        Prefabs().panelSingleTutorialIntro()->Play();
    else
        Prefabs().panelSingleIntro()->Play();
}

void SingleGameUI::CheckSingleHurdle(int nhurdleId) {
    const AccountManager& account = *AccountManager::Instance();
    // One hurdle jumped is enough: from then on the obstacles are not even looked up.
    if (!account.IsNewInstaller || account.SingleJumpHurdleCount >= 1) return;
    // Null if there are no places for this id; then the hint stays as it is. The flag is only
    // raised here, never lowered, so a frame without such a hurdle does not take it back.
    const auto* places = WeeklyChallengePos::Instance()->GetWeeklyChallengePos(nhurdleId);
    if (places && std::any_of(places->begin(), places->end(), [](const WeeklyChallengePosInfo& place) {
            return ShardConfigInfo::Instance()->IsJumpHurdle(std::to_string(place.nObstaclePresetID));
        }))
        Prefabs().panelSingleGameTop()->bIsJumpHurdle = true;
}

}  // namespace bowling
