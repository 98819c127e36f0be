/*
 * Shows how a match of the cup ended and decides where the player goes from there. Step waits for
 * the result panel to finish and then deals with new levels once, while LateStep counts the won
 * chips into the balance once. The back button and the panel's own timer both end in
 * ProcessNextRound, which offers the second round, returns to the bracket or goes to the main
 * menu. If the next match starts in the meantime, IsStartMatch overrules all of this. The last
 * game's outcome and the round type held by the manager drive nearly every choice.
 */
#include "match/phases/PhaseTournamentResult.h"

#include "core/PhaseManager.h"
#include "core/UILocalizationManager.h"
#include "data/AccountManager.h"
#include "data/ChangedAccountManager.h"
#include "data/awards/AchievementManager.h"
#include "engine/widgets/Label.h"
#include "match/phases/AfterGamePopups.h"
#include "match/phases/OwnPlayer.h"
#include "match/result/PanelCachChip.h"
#include "match/result/PanelTournamentResult.h"
#include "match/score/PanelTournamentScore.h"
#include "modes/select/PanelStageTop.h"
#include "modes/tournament/TournamentEntry.h"
#include "modes/tournament/TournamentManager.h"
#include "net/game/OVNetwork.h"
#include "shop/frame/ShopUI.h"
#include "shop/offers/HotDealManager.h"
#include "simulation/BowlingGameSystem.h"
#include "simulation/score/BowlingPlayerManager.h"
#include "ui/PanelBtnBack.h"
#include "ui/PopupUI.h"
#include "ui/PrefabManager.h"
#include "ui/UIPopupPanelManager.h"

namespace bowling {

COMPONENT(PhaseTournamentResult, PhaseBase)

using CommonDefine::Phase;

static TournamentManager& Cup() { return *TournamentManager::Instance(); }
static BowlingGameSystem& Game() { return *BowlingGameSystem::Instance(); }
static bool               WasFinal() { return Cup().ResultrRoundType == ETOURNAMENT_MATCH_TYPE::Final; }
// A drawn match before the final puts the player out just as a loss does; after a drawn final he
// does not count as out.
static bool               IsOut() { return Game().IsLastLose() || (Game().IsLastDraw() && !WasFinal()); }

// ---- what is shown -------------------------------------------------------------------------------------------------

void PhaseTournamentResult::OnEnter() {
    // The flags would otherwise still be set from the previous match, and neither the levels nor
    // the chips would be handled this time.
    m_isPlayCachChipAnim = m_isPopupCheck = false;
    Prefabs().panelBtnBack()->AddBackBtnClickDelegate(Bind<&PhaseTournamentResult::BackBtnClick>(this));
    Prefabs().panelTournamentResult()->SetAutoBackBtnClickDelegate(Bind<&PhaseTournamentResult::AutoBack>(this));
    BowlingPlayerManager::Instance()->SetPlayerInfo(OwnPlayer());
    PlayResult();
}

void PhaseTournamentResult::PlayResult() {
    const auto outcome = Game().IsLastWin()    ? Prefabs().panelWin()
                         : Game().IsLastLose() ? Prefabs().panelLose()
                                               : Prefabs().panelDraw();
    const auto top     = Prefabs().panelStageTop();
    const auto sheets  = Prefabs().panelTournamentScore();
    // The quarter-final text also stands for any round that is neither the final nor the
    // semi-final.
    sheets->labelRound->SetText(LocalMgr::Get(WasFinal() ? "PanelGameTop_Final"
                                              : Cup().ResultrRoundType == ETOURNAMENT_MATCH_TYPE::SemiFinal
                                                  ? "PanelGameTop_Semi"
                                                  : "PanelGameTop_Quarter"));
    if (const auto& stage = Cup().CurTournamentStageInfo) top->SetStageId(stage->nID);
    UIPopupPanelManager::Play(sheets, {outcome});  // the result waits until the sheets have been read
    UIPopupPanelManager::Play(Prefabs().panelTournamentResult(), {Prefabs().panelBtnBack(), top, Prefabs().panelCashChip()});
}

void PhaseTournamentResult::Step() {
    // Checked before the animations, so it cuts them short. The flag is left set on purpose:
    // PhaseTournamentReady finds it on entry and goes straight on into the match.
    if (Cup().IsStartMatch) return MovetoNextTournamentRound(true);  // the next match does not wait for him
    const auto result = Prefabs().panelTournamentResult();
    if (m_isPopupCheck || !result->IsStopAnimation() || result->IsCelebrating()) return;
    m_isPopupCheck = true;
    CheckLevelUp();
}

/// Between the rounds nothing comes in the way: who goes on hears of his new levels when the cup is over for him.
void PhaseTournamentResult::CheckLevelUp() {
    const int risen = ChangedAccountManager::Instance()->ChangeLevel();
    // Levels add up over the rounds. Two gained in a won quarter-final make NewLevels 2 and open
    // nothing; one more in a lost semi-final makes 3, which is handed to the popup while the sum
    // goes back to 0 for the next cup.
    Cup().NewLevels += risen;
    if (WasFinal() || IsOut()) return AfterGamePopups::OpenLevelUpOrBall(std::exchange(Cup().NewLevels, 0));
    if (risen > 0) AchievementManager::Instance()->LevelUp(AccountManager::Instance()->Level);
}

/// What was won is counted in.
void PhaseTournamentResult::UpdateCashChip() {
    const auto counter = Prefabs().panelCashChip();
    // The counter may come in some frames after the phase begins, so this tries again each frame
    // until it is active. The flag is then set even without a win, which ends the checking.
    if (m_isPlayCachChipAnim || !counter->IsActive()) return;
    m_isPlayCachChipAnim = true;
    const int64_t chip   = AccountManager::Instance()->Chip;
    if (Game().IsLastWin())
        counter->PlayChipAnim(PanelCachChip::chipAnimStartTime, PanelCachChip::chipAnimEndTime,
                              chip - ChangedAccountManager::Instance()->ChangeChip(), chip);
}

void PhaseTournamentResult::OnLeave(Phase) {
    Prefabs().panelBtnBack()->DeleteBackBtnClickDelegate(Bind<&PhaseTournamentResult::BackBtnClick>(this));
    using Entry = PrefabManager::Entry;
    for (const Entry entry : {Entry::panelBtnBack, Entry::panelStageTop, Entry::panelCashChip, Entry::panelTournamentScore,
                              Entry::panelTournamentResult, Entry::panelBallUnlocked, Entry::panelLevelUp})
        if (auto* panel = dynamic_cast<UIPopupPanel*>(Prefabs().Get(entry))) panel->OutNow();
    const auto& stage = Cup().CurTournamentStageInfo;
    // Remembers the stage of a loss for the hot deals, or -1 if no stage is known.
    // PhaseTournamentReady puts it back to -1 when it shows the bracket.
    if (Game().IsLastLose()) HotDealManager::Instance()->SetLoseStageID(stage ? stage->nID : -1);
}

// ---- what comes next -----------------------------------------------------------------------------------------------

void PhaseTournamentResult::AutoBack() {
    // A question still open is closed unanswered, and true keeps ProcessNextRound from asking it
    // again.
    PopupUI::CloseConfirmation();
    ProcessNextRound(true);
}

/// Whoever is out in the first of two rounds may buy his way into the second one. A drawn final is as good as won.
bool PhaseTournamentResult::IsSecondRoundOffered(bool bAuto) const {
    const auto& stage = Cup().CurTournamentStageInfo;
    // The stage is tested before it is used, as it may be unset. A draw in the semi-final of round
    // 1 brings the offer, a draw in the final does not.
    return !bAuto && IsOut() && stage && stage->HasTwoRounds() && Cup().CurRound == 1;
}

void PhaseTournamentResult::ProcessNextRound(bool bAuto) {
    // Nothing moves while the question is open; the two callbacks carry on from here.
    if (IsSecondRoundOffered(bAuto))
        return PopupUI::OpenConfirmation(LocalMgr::Get("PanelPopupConfirmation_Title2"),
                                         LocalMgr::Get("PanelPopupConfirmation_Msg2", Cup().GetSkipNextRoundCash()),
                                         Bind<&PhaseTournamentResult::OnClickYesSkipRound>(this),
                                         Bind<&PhaseTournamentResult::OnClickNoSkipRound>(this));
    // After a final no leave message is sent, and the way leads to the main menu instead of the
    // bracket.
    if (!WasFinal()) LeaveTournamentReq();
    MovetoNextTournamentRound(!WasFinal());
}

void PhaseTournamentResult::MovetoNextTournamentRound(bool isNextRound) {
    PhaseManager::Instance()->ChangePhase(isNextRound ? Phase::TournamentReady : Phase::Mainmenu);
}

/// He leaves the match and stays in the cup, to play on or to watch.
void PhaseTournamentResult::LeaveTournamentReq() {
    // Names the match just played by ResultMyMatchID, not MyMatchID, which PhaseTournamentReady
    // uses when he gives up the cup.
    OVNetwork::Instance()->NotifyLeaveTournament(TournamentManager::IdForServer(Cup().ResultMyMatchID), false);
}

void PhaseTournamentResult::OnClickYesSkipRound() {
    const auto& stage = Cup().CurTournamentStageInfo;
    // Without enough cash the shop opens and this phase stays as it is, so he can try again after
    // buying.
    if (!stage->IsPlayPossible(2, AccountManager::Instance()->Cash)) return ShopUI::OpenCashShop();
    TournamentEntry::Instance()->Join(Prefabs().panelTournamentResult(), stage, 2);
}

void PhaseTournamentResult::OnClickNoSkipRound() {
    LeaveTournamentReq();
    MovetoNextTournamentRound(true);
}

}  // namespace bowling
