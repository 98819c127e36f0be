/*
 * Leads the versus screen through a match's start, one call for each step. WaitPlayer shows the
 * player and a search, JoinPlayer puts the rival in its place, JoinPlayerComplete works out the
 * sums and stores them in BowlingGameSystem, and PlayGame reads them back to animate the prize.
 * LeaveGame ends it early. Each step before the end first makes sure that the screen has been
 * reset, whether or not it has come in yet.
 */
#include "match/versus/PanelVS.h"

#include "core/GameManager.h"
#include "engine/clips/ClipPlayer.h"
#include "engine/widgets/Label.h"
#include "match/versus/PanelVSPlayer.h"
#include "match/versus/PanelVSSearch.h"
#include "modes/stages/StageManager.h"
#include "simulation/BowlingGameSystem.h"
#include "simulation/score/BowlingPlayerManager.h"
#include "ui/UIPopupPanelManager.h"
#include "ui/UIUtility.h"

namespace bowling {

COMPONENT(PanelVS, UIPopupPanel)

/// The first one of that side; none if the server has sent nobody.
static BowlingPlayer* PlayerOf(bool isMine) {
    for (BowlingPlayer* player : BowlingPlayerManager::Instance()->Players())
        if (player->IsMine() == isMine) return player;
    return nullptr;
}

/// The phase may speak before the screen has come in, for another one is still on its way out.
void PanelVS::Init() {
    // Runs once a showing. If JoinPlayer comes before OnIn, it resets the screen and shows the
    // rival; OnIn then finds the flag set and doesn't hide him again.
    if (std::exchange(m_isInit, true)) return;
    for (const auto* effects : {&playGameEffects, &chipEffects})
        for (const Ref<Object>& effect : *effects) effect->SetActive(false);
    panelVSPlayerMy->SetActive(false);
    panelVSPlayerRival->SetActive(false);
    panelVSBettingPrice->SetActive(false);
    panelVSWorldMap->SetActive(false);
    panelVSWaitingResponse->SetActive(false);
}

void PanelVS::OnIn(bool) {
    Init();
    if (customInAnimationObject) customInAnimationObject->Play(customInAnimationName);
}

// The kind of game must not change between WaitPlayer and JoinPlayer, or the wrong search would be
// stopped.
PanelVSSearch& PanelVS::Search() const {
    return *(GameManager::Instance()->IsWithFriendGame() ? panelVSWaitingResponse : panelVSWorldMap).Get();
}

void PanelVS::WaitPlayer() {
    m_isInit = false;  // the search before this one may have ended before the screen had come in
    Init();
    if (BowlingPlayer* me = PlayerOf(true)) panelVSPlayerMy->Play(*me);
    Search().Play();
}

void PanelVS::JoinPlayer() {
    Init();
    if (BowlingPlayer* rival = PlayerOf(false)) panelVSPlayerRival->Play(*rival);
    Search().Stop();
}

void PanelVS::JoinPlayerComplete() {
    Init();
    const auto& stage = StageManager::Instance()->CurrentStageInfo();
    if (!stage) return;
    BowlingGameSystem& game    = *BowlingGameSystem::Instance();
    const auto         players = BowlingPlayerManager::Instance()->Players();
    int64_t            entry   = stage->entryChip;
    // A bonus raises the stake, but to no more than the poorest player has: with an entry of 1000,
    // a rate of 3 and chips of 2500 and 9000, each stakes 2500 and the pot is 5000.
    if (game.HasCurrentGameBonus()) {
        entry *= game.CurrentGameBonusRate();
        for (const BowlingPlayer* player : players) entry = std::min(entry, player->Chip);
    }
    const int64_t pot = entry * static_cast<int64_t>(players.size());
    game.SetCurrentGameChip(entry, pot, stage->FinalWinChip(pot));
    // Replaces the plain stage entry that the cards took in Play, so the cards must have been
    // filled before.
    panelVSPlayerMy->UpdateEntryChip(entry);
    panelVSPlayerRival->UpdateEntryChip(entry);
}

void PanelVS::PlayGame() {
    Init();
    const BowlingGameSystem& game = *BowlingGameSystem::Instance();
    panelVSBettingPrice->SetActive(true);
    Run(UIUtility::ChipLabelAnim(labelWinChip, 1.62f, 2.42f, 0, game.CurrentGameFinalWinChip));
    for (const Ref<Object>& effect : playGameEffects) effect->SetActive(true);
    panelVSPlayerMy->PayEntry();
    panelVSPlayerRival->PayEntry();
    // Finds the first limit that is not below the stake. With limits 100, 1000 and 5000, a stake
    // of 1000 takes the second effect, 1001 the third, and 6000 none.
    const auto   dearest = std::lower_bound(chipEffectValues.begin(), chipEffectValues.end(), game.CurrentGameEntryChip());
    const size_t effect  = static_cast<size_t>(dearest - chipEffectValues.begin());
    if (effect < std::min(chipEffects.size(), chipEffectValues.size())) chipEffects[effect]->SetActive(true);
    // The clip has to be chosen before Out, which starts the way out.
    SetOut(playGameAnimation);
    Out();
}

void PanelVS::LeaveGame() {
    UIPopupPanelManager::Unqueue(this);  // it may still wait for the popup before it, and nobody would close it then
    SetOut(leaveGameAnimation);
    Out();
}

}  // namespace bowling
