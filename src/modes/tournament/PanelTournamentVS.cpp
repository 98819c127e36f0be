/*
 * Switches between a waiting screen with a looping sound and the bracket of the cup. PlayMatchList
 * opens the bracket and rebuilds it: the slots are reset, then filled from the matches that
 * TournamentManager holds. Later news comes in through UpdateMatchHistory and the two notices, and
 * goes to the slot that SlotOf finds for the match. Round, prize and champion are read from
 * TournamentManager at each call, so they must be up to date there first.
 */
#include "modes/tournament/PanelTournamentVS.h"

#include "core/UILocalizationManager.h"
#include "data/AccountManager.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "modes/tournament/TournamentManager.h"

namespace bowling {

COMPONENT(PanelTournamentVS, UIPopupPanel)

static TournamentManager& Cup() { return *TournamentManager::Instance(); }
static AudioManager&      Sounds() { return *AudioManager::Instance(); }

// The label's parent is switched, so whatever else hangs under it comes and goes with the text.
static void ShowResult(const Ref<Label>& label, bool isShown) { label->Owner()->Parent()->SetActive(isShown); }

// ---- while nobody knows who will play ------------------------------------------------------------------------------

void PanelTournamentVS::WaittingPlayer() {
    // The true makes it loop, so it sounds until StopWaittingPlayerAudio is called.
    Sounds().PlayAudioClip(m_WaittingPlayerAudioClip, true, AudioType::Effect);
    goWaittingPlayer->SetActive(true);
    goMatches->SetActive(false);
    ShowResult(labelRoundResult, false);
}

void PanelTournamentVS::StopWaittingPlayerAudio() { Sounds().StopAudioClip(m_WaittingPlayerAudioClip); }

// ---- the bracket ---------------------------------------------------------------------------------------------------

void PanelTournamentVS::PlayMatchList() {
    StopWaittingPlayerAudio();
    // Started before the slots are filled: each player who then appears asks for a sound, and
    // PlayAppearUserAudio stays quiet while this one plays.
    Sounds().PlayAudioClip(m_AppearAudioClip, AudioType::Effect);
    goWaittingPlayer->SetActive(false);
    goMatches->SetActive(true);
    ShowResult(labelRoundResult, false);
    UpdateChip();
    UpdateAllMatchHistory();
}

void PanelTournamentVS::UpdateChip() {
    const auto& stage = Cup().CurTournamentStageInfo;
    if (!stage) return;
    const bool isSecond = Cup().CurRound == 2;
    // A cup of one round shows nRound1_Prize. With two rounds, the second shows the champion's
    // prize and the first shows nRound1_EntryFee.
    const int  prize    = !stage->HasTwoRounds() ? stage->nRound1_Prize
                          : isSecond             ? stage->nRound2_ChampionPrize
                                                 : stage->nRound1_EntryFee;
    labelTotalChip->SetText(LocalMgr::Get("Number", prize));
    labelStageName->SetText(stage->strCodeName());
    UISpriteTrophyText->SetActive(stage->HasTwoRounds());
    UISpriteTrophyText->SetSprite(isSecond ? "TrophyText02" : "TrophyText01");
}

PanelTournamentVSGroupSlot* PanelTournamentVS::SlotOf(int matchID) const {
    // Match ids count from 1, so match 1 is in slot 0. An id of 0 becomes -1, which as size_t is
    // huge, fails the bounds check and gives null.
    const auto index = static_cast<size_t>(matchID - 1);
    return index < panelTournamentVSGroupSlot.size() ? panelTournamentVSGroupSlot[index].Get() : nullptr;
}

void PanelTournamentVS::UpdateAllMatchHistory() {
    // A match that is no longer in the list would otherwise keep its old players.
    for (const auto& slot : panelTournamentVSGroupSlot) slot->SetDefault();
    for (const auto& [id, match] : Cup().dicMatches()) UpdateMatchHistory(match);
}

/// Whoever has come into the final may have grown meanwhile.
void PanelTournamentVS::UpdateMatchHistory(const CTournamentMatchHistory& match) {
    PanelTournamentVSGroupSlot* const slot = SlotOf(match.i32MatchID);
    if (!slot) return;
    slot->UpdateMatchHistory(match);
    if (match.eMatchType != ETOURNAMENT_MATCH_TYPE::Final) return;
    // Each slot compares actor ids and takes only the level. If a player stood in the semi-final
    // at level 12 and enters the final at 13, his semi-final slot now shows 13 too.
    for (const CTournamentBaseEntry& entry : match.listMatchEntries)
        for (const auto& other : panelTournamentVSGroupSlot)
            if (other != slot) other->UpdateUserInfo(entry);
}

// Without a slot for the player's match the notice is dropped.
void PanelTournamentVS::OnNotifyReadyToStartTournamentMatch(int nRemainStartSec) {
    if (auto* slot = SlotOf(Cup().MyMatchID)) slot->StartGameCount(nRemainStartSec);
}

/// Whoever wins here, because his last rival has left, reads what he has won.
static std::string OwnVictory() {
    const auto& stage        = Cup().CurTournamentStageInfo;
    const bool  isFirstOfTwo = stage && stage->HasTwoRounds() && Cup().CurRound == 1;
    return LocalMgr::Get(isFirstOfTwo ? "PanelTournamentResult_Win_Round2-1_Final" : "PanelTournamentResult_Win_Round2-2_Final",
                         LocalMgr::Get("Number", Cup().i32ChampionPrize));
}

void PanelTournamentVS::OnNotifyResultTournament() {
    const EWIN_TYPE    how      = Cup().eWinType;
    const std::string& champion = Cup().cChampionBaseEntity.strUID;
    const bool         isMine   = Cup().cChampionBaseEntity.i32ActorID == AccountManager::Instance()->ActorID;
    ShowResult(labelRoundResult, true);
    // Draw and None are tested first, so the champion matters only when somebody has won.
    labelRoundResult->SetText(how == EWIN_TYPE::Draw   ? LocalMgr::Get("PanelTournamentVS_Result_Draw")
                              : how == EWIN_TYPE::None ? LocalMgr::Get("PanelTournamentVS_Result_Unearned")
                              : isMine                 ? OwnVictory()
                                                       : LocalMgr::Get("PanelTournamentVS_Result_Win", champion));
    // Slots are ordered from the final on, so match 1 is the final.
    SlotOf(1)->SetFinalRoundResult(champion);
}

void PanelTournamentVS::PlayAppearUserAudio() {
    if (Sounds().IsPlaying(m_AppearAudioClip) || Sounds().IsPlaying(m_AppearUserAudioClip)) return;
    Sounds().PlayAudioClip(m_AppearUserAudioClip, AudioType::Effect);
}

}  // namespace bowling
