/*
 * Fills the bar over a match between two players. The base drives it: PlayGame leads to
 * OnPlayGame, which sets up players, pot, pins and lessons, and each PlayRound leads to
 * OnPlayRound, which passes the turn on and moves the lessons and the mission forward. What stands
 * in the middle depends on the rules, until an extra round takes its place.
 */
#include "match/top/PanelGameTop.h"

#include "core/GameManager.h"
#include "data/awards/MissionManager.h"
#include "engine/text/Localisation.h"
#include "engine/widgets/Label.h"
#include "match/top/PanelGameTopMission.h"
#include "match/top/PanelGameTopPlayer.h"
#include "match/top/PanelGameTopTutorial.h"
#include "modes/tournament/TournamentManager.h"
#include "services/ABTestManager.h"
#include "simulation/BowlingGameSystem.h"
#include "simulation/score/BowlingPlayerManager.h"

namespace bowling {

COMPONENT(PanelGameTop, PanelGameTopBase)

static const GameRules& Rules() { return GameManager::Instance()->Rules(); }

// Whatever is neither Normal nor SemiFinal counts as the final.
static const char* RoundKey(ETOURNAMENT_MATCH_TYPE round) {
    switch (round) {
        case ETOURNAMENT_MATCH_TYPE::Normal: return "PanelGameTop_Quarter";
        case ETOURNAMENT_MATCH_TYPE::SemiFinal: return "PanelGameTop_Semi";
        default: return "PanelGameTop_Final";
    }
}

void PanelGameTop::OnPlayGame() {
    for (const auto& player : BowlingPlayerManager::Instance()->AllPlayers())
        (player->IsMine() ? panelGameTopPlayerMy : panelGameTopPlayerRival)->Play(*player);
    bonusChipEffectObject->SetActive(BowlingGameSystem::Instance()->HasCurrentGameBonus());
    // The item buttons start hidden; InitTutorial only notes which may be used, and PlayRound
    // shows them on my turn.
    HideItems();
    InitTutorial(ABTestManager::Instance()->GetTutorialNewVersion());
    SetTopUI();
    ShowPinInfo();
}

void PanelGameTop::SetTopUI() {
    const bool isCup = Rules().rival == Rival::Bracket;
    m_ObjChip->SetActive(!isCup);
    m_ObjRound->SetActive(isCup);
    // An extra round of the game before may have left it on.
    m_ObjExtraRound->SetActive(false);
    // The small goal needs a game outside a cup with exactly ten pins.
    if (MissionManager::IsForPlayer() && !isCup && Rules().pinCount == 10)
        panelGameTopMission->Play();
    else
        panelGameTopMission->SetActive(false);
    labelChip->SetText(PotText(BowlingGameSystem::Instance()->CurrentGameFinalWinChip));
    if (isCup) labelRound->SetKey(RoundKey(TournamentManager::Instance()->CurRoundType));
}

// A trick shot goes before the number of pins. Otherwise 10 pins show the first picture and 100
// the other; fewer than 10 show none.
void PanelGameTop::ShowPinInfo() {
    m_ObjTrickShotPinInfo->SetActive(Rules().isTrickShot);
    m_ObjPinInfo->SetActive(!Rules().isTrickShot && Rules().pinCount == 10);
    m_ObjPinInfo100->SetActive(!Rules().isTrickShot && Rules().pinCount > 10);
}

void PanelGameTop::OnPlayRound() {
    panelGameTopPlayerMy->ChangeTurn();
    panelGameTopPlayerRival->ChangeTurn();
    OnPlayRoundTutorial(BowlingPlayerManager::Instance()->CurrentPlayer()->CurrentFrame(),
                        ABTestManager::Instance()->GetTutorialNewVersion());
    if (Rules().rival != Rival::Bracket) panelGameTopMission->NotifyMissionProgress();
}

void PanelGameTop::OnPlayExtraRound() {
    const BowlingGameSystem& game = *BowlingGameSystem::Instance();
    // The extra round begins like any other, with items, turn and lessons; only then does the
    // middle of the bar change. In the first of three it reads 1/3.
    PlayRound();
    m_ObjChip->SetActive(false);
    m_ObjRound->SetActive(false);
    m_ObjExtraRound->SetActive(true);
    labelExtraRound->SetText(std::to_string(static_cast<int>(game.ExtraRoundCount)) + "/" +
                             std::to_string(game.MaxExtraRoundCount));
}

void PanelGameTop::OnStopGame() {
    panelGameTopPlayerMy->Stop();
    panelGameTopPlayerRival->Stop();
}
void PanelGameTop::StopPlayer() {
    panelGameTopPlayerMy->StopPlayer();
    panelGameTopPlayerRival->StopPlayer();
}

// The base ties its click handler to every button in this list and unties it by the same list, so
// the list must not change in between.
std::vector<Widget*> PanelGameTop::TutorialButtons() const {
    std::vector<Widget*> buttons = PanelGameTopBase::TutorialButtons();
    buttons.insert(buttons.end(), {panelGameTopPlayerMy->btnProfile, panelGameTopPlayerRival->btnProfile});
    return buttons;
}

// One handler serves all the buttons, so the clicked object has to tell which hint is done. The
// tutorial needs no check here, since InitTutorial ties the handler only when there is one.
void PanelGameTop::OnClickTutorial(Object* go) {
    PanelGameTopBase::OnClickTutorial(go);
    if (go == panelGameTopPlayerMy->btnProfile->Owner()) panelGameTopTutorial->OffTutorial(TutorialHint::MyProfile);
    if (go == panelGameTopPlayerRival->btnProfile->Owner()) panelGameTopTutorial->OffTutorial(TutorialHint::RivalProfile);
}

}  // namespace bowling
