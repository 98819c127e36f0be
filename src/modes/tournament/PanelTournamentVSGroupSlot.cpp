/*
 * Draws one match of the bracket: two players, a line of text and a countdown. UpdateMatchHistory
 * stores the match, points left and right at entries inside the stored copy, and redraws.
 * UpdateMatchInfo writes the waiting line and the players; UpdateMatchState then puts countdown,
 * play or outcome over it, so it has to come second. Between messages Step runs the countdown by
 * itself. A player's slot remembers whom it showed last, and from that tells a newcomer and saves
 * a second request for the same picture.
 */
#include "modes/tournament/PanelTournamentVSGroupSlot.h"

#include "core/TimeHelper.h"
#include "core/UILocalizationManager.h"
#include "data/AccountInfoManager.h"
#include "data/AccountManager.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "modes/tournament/PanelTournamentVS.h"
#include "modes/tournament/TournamentManager.h"
#include "social/network/FacebookManager.h"

namespace bowling {

COMPONENT(PanelTournamentVSSlot, Component)
COMPONENT(PanelTournamentVSGroupSlot, Component)

using State = ETOURNAMENT_MATCH_STATE;

static bool IsMe(const CTournamentBaseEntry& player) { return player.i32ActorID == AccountManager::Instance()->ActorID; }

// ---- a player ------------------------------------------------------------------------------------------------------

void PanelTournamentVSSlot::UpdatePlay(const CTournamentMatchHistory* match, const CTournamentBaseEntry* player) {
    // New means that the slot was empty before; one player replacing another makes no sound.
    const bool isNew = player && !m_bowlingPlayer;
    if (isNew)
        if (auto* bracket = Owner()->GetAbove<PanelTournamentVS>()) bracket->PlayAppearUserAudio();
    // Nobody is here, yet the match was won unearned: this is the place of the missing rival. Of
    // the three views set below, exactly one is active.
    const bool isAlone = !player && match && match->eWinType == EWIN_TYPE::UnearnedWin;
    goUnearnedWin->SetActive(isAlone);
    goOffRound->SetActive(!player && !isAlone);
    goOnRound->SetActive(player != nullptr);
    // Cleared on every update; SetResultMark sets it again if the match is over.
    goWinMark->SetActive(false);
    if (!player) {
        // Forgotten, so that the next arrival counts as new. SetDefault leads here as well, so
        // after a full rebuild the players appear anew and their pictures are requested again.
        m_bowlingPlayer.reset();
        return;
    }
    ShowPlayer(*player);
    // A player comes only from an entry of the stored match, so match is not null from here on.
    const auto& [how, winner, state] = std::tie(match->eWinType, match->i32WinnerActorID, match->eMatchState);
    const bool isDrawnFinal          = how == EWIN_TYPE::Draw && match->eMatchType == ETOURNAMENT_MATCH_TYPE::Final;
    // A drawn final marks both players as winners, while a draw in an earlier round fades both.
    const bool isWin = isDrawnFinal || ((how == EWIN_TYPE::Win || how == EWIN_TYPE::UnearnedWin) && winner == player->i32ActorID);
    // After GiveUp both fade, even if a winner is named, because the mark also needs State::End.
    if (state == State::End || state == State::GiveUp) SetResultMark(isWin && state == State::End);
}

void PanelTournamentVSSlot::ShowPlayer(const CTournamentBaseEntry& player) {
    // Must be compared before the next line overwrites the remembered player.
    const bool isKnown              = m_bowlingPlayer && m_bowlingPlayer->i32ActorID == player.i32ActorID;
    m_bowlingPlayer                 = player;
    m_BgRingColor->shape            = IsMe(player) ? "avatarMe" : "avatarRival";
    // Undoes the fade that a loser may have left on this slot.
    goOnRound->Get<Widget>()->alpha = 1;
    // "Ann Lee" becomes "Ann". Without a space, find gives npos and the whole name stays.
    labelInfo->SetText(player.strUID.substr(0, player.strUID.find(' ')));
    UpdateUserInfo(player.i32Level);
    if (!isKnown) ShowProfile(player);
}

void PanelTournamentVSSlot::ShowProfile(const CTournamentBaseEntry& player) {
    // Stands in until the picture arrives, and stays if the request fails.
    texProfile->texture = AccountInfoManager::Instance()->DefaultFacebookProfileTexture;
    FacebookManager::Instance()->GetUserProfileTexture(IsMe(player) ? "" : player.strFacebookUID,
                                                       Bind<&PanelTournamentVSSlot::GetUserProfileTexture>(this));
    // Comes after the request, so that it replaces the default, or a picture handed over during
    // the call.
    if (IsMe(player)) texProfile->texture = AccountManager::Instance()->ProfileTexture;
}

void PanelTournamentVSSlot::GetUserProfileTexture(bool isSuccess, std::shared_ptr<Texture> texture) {
    if (isSuccess) texProfile->texture = std::move(texture);
}

/// The loser fades.
void PanelTournamentVSSlot::SetResultMark(bool isWin) {
    goWinMark->SetActive(isWin);
    goOnRound->Get<Widget>()->alpha = isWin ? 1 : 0.4f;
}

void PanelTournamentVSSlot::UpdateUserInfo(int nLevel) { labelLevel->SetText(std::to_string(nLevel)); }

// ---- the match -----------------------------------------------------------------------------------------------------

void PanelTournamentVSGroupSlot::SetDefault() {
    m_bIsPlayerMatch = m_bIsPlayCount = false;
    // Both point into the stored match, so they must not outlive the reset below.
    m_pLeftPlayer = m_pRightPlayer = nullptr;
    m_pMatchHistory.reset();
    goBlink->SetActive(false);
    goVS->SetActive(false);
    Switch(goWay, false);
    UpdateMatchInfo();
}

void PanelTournamentVSGroupSlot::UpdateMatchHistory(const CTournamentMatchHistory& match) {
    goVS->SetActive(false);
    // Overwrites the entries that the old left and right pointed to; both are set anew before
    // anything reads them.
    m_pMatchHistory  = match;
    m_bIsPlayerMatch = match.i32MatchID == TournamentManager::Instance()->MyMatchID;

    const auto& players = m_pMatchHistory->listMatchEntries;
    m_pLeftPlayer = m_pRightPlayer = nullptr;
    // The lower seed stands on the left: seeds 5 and 2 give 2 left and 5 right, and equal seeds
    // keep the order of the list. A player who is alone goes by parity, even to the left and odd
    // to the right, so seed 3 waits on the right.
    if (players.size() >= 2) {
        const bool isInOrder = players[0].i32Seed <= players[1].i32Seed;
        m_pLeftPlayer        = &players[isInOrder ? 0 : 1];
        m_pRightPlayer       = &players[isInOrder ? 1 : 0];
    } else if (!players.empty()) {
        (players[0].i32Seed % 2 == 0 ? m_pLeftPlayer : m_pRightPlayer) = &players[0];
    }
    UpdateMatchInfo();
    UpdateMatchState();
}

void PanelTournamentVSGroupSlot::UpdateMatchInfo() {
    // Indexed by m_eRoundType, so the order has to follow that enum. The name of the round shows
    // only while both places are empty.
    constexpr const char* Rounds[] = {"PanelTournamentVSGroupSlot_Quarter", "PanelTournamentVSGroupSlot_Semi",
                                      "PanelTournamentVSGroupSlot_Final"};
    if (m_pLeftPlayer && m_pRightPlayer)
        SetLine(Line::Waits, LocalMgr::Get("PanelTournamentVSGroupSlot_Start", ""));
    else if (m_pLeftPlayer || m_pRightPlayer)
        SetLine(Line::Waits, LocalMgr::Get("PanelTournamentVSGroupSlot_Wait"));
    else
        SetLine(Line::Waits, LocalMgr::Get(Rounds[static_cast<size_t>(m_eRoundType)]));
    // The final keeps the plate it has, whoever plays in it.
    if (const auto plate = Owner()->Get<Widget>(); plate && m_eRoundType != ETOURNAMENT_MATCH_TYPE::Final) {
        const bool isMine = (m_pLeftPlayer && IsMe(*m_pLeftPlayer)) || (m_pRightPlayer && IsMe(*m_pRightPlayer));
        plate->shape      = isMine ? "plateMe" : "plateRival";
    }
    const CTournamentMatchHistory* match = m_pMatchHistory ? &*m_pMatchHistory : nullptr;
    m_panelTournamentVSSlot[0]->UpdatePlay(match, m_pLeftPlayer);
    m_panelTournamentVSSlot[1]->UpdatePlay(match, m_pRightPlayer);
}

void PanelTournamentVSGroupSlot::UpdateMatchState() {
    constexpr int OthersCountFrom = 3;
    const auto    state           = m_pMatchHistory->eMatchState;
    // UpdateMatchInfo has just written the waiting line over the running count. In these two
    // states the count is shown again and goes on; any other state ends it.
    if (m_bIsPlayCount) {
        if (state == State::CreateBattleLane || state == State::Start) return ShowCount();
        StopGameCount();
    }
    // The player's own match is left out, because its countdown comes with the seconds from
    // OnNotifyReadyToStartTournamentMatch.
    if (state == State::CreateBattleLane && !m_bIsPlayerMatch) StartGameCount(OthersCountFrom);
    if (state == State::Start && !m_bIsPlayerMatch) ShowPlaying();
    if (state != State::End) return;
    const int winner = m_pMatchHistory->i32WinnerActorID;
    // An id that fits neither player gives an empty name.
    ShowOutcome(m_pLeftPlayer && m_pLeftPlayer->i32ActorID == winner     ? m_pLeftPlayer->strUID
                : m_pRightPlayer && m_pRightPlayer->i32ActorID == winner ? m_pRightPlayer->strUID
                                                                         : "");
}

void PanelTournamentVSGroupSlot::ShowOutcome(const std::string& winner) {
    const EWIN_TYPE how   = m_pMatchHistory->eWinType;
    const bool      isWon = how == EWIN_TYPE::Win || how == EWIN_TYPE::UnearnedWin;
    // The way onward is lit only by a win, earned or not; a draw or no winner puts it out.
    Switch(goWay, isWon);
    SetLine(isWon ? Line::Ended : Line::Waits,
            how == EWIN_TYPE::Draw ? LocalMgr::Get("PanelTournamentVSGroupSlot_Draw")
            : isWon                ? LocalMgr::Get("PanelTournamentVSGroupSlot_Win", winner.substr(0, winner.find(' ')))
                                   : LocalMgr::Get("PanelTournamentVSGroupSlot_NoWinner"));
}

void PanelTournamentVSGroupSlot::SetFinalRoundResult(const std::string& winner) {
    // Only the name comes from the caller. Whether it was a win or a draw is still read from the
    // stored match, so without one nothing is shown.
    if (m_pMatchHistory) ShowOutcome(winner);
}

void PanelTournamentVSGroupSlot::UpdateUserInfo(const CTournamentBaseEntry& player) {
    for (const auto& slot : m_panelTournamentVSSlot)
        if (slot->GetActID() == player.i32ActorID) slot->UpdateUserInfo(player.i32Level);
}

void PanelTournamentVSGroupSlot::SetLine(Line kind, const std::string& text) {
    // Indexed by Line, so the order has to follow that enum.
    constexpr const char* Badges[] = {"badge", "badgeNew", "badgeOnline"};
    labelRound->shape              = Badges[static_cast<size_t>(kind)];
    labelRound->color              = kind == Line::Moves ? busyColor : quietColor;
    labelRound->SetText(text);
}

// ---- the countdown -------------------------------------------------------------------------------------------------

void PanelTournamentVSGroupSlot::StartGameCount(int nRemainStartSec) {
    m_bIsPlayCount    = true;
    // Cleared so that the first number stays for a full second, even if an earlier count was cut
    // short.
    m_fUpdatTime      = 0;
    m_nRemainStartSec = nRemainStartSec;
    goBlink->SetActive(true);
    ShowCount();
    // Several matches may count at once; only the player's own is heard.
    if (m_bIsPlayerMatch) AudioManager::Instance()->PlayAudioClip(m_CountAudioClip, AudioType::Effect);
}

void PanelTournamentVSGroupSlot::ShowCount() {
    SetLine(Line::Moves, LocalMgr::Get("PanelTournamentVSGroupSlot_Start", m_nRemainStartSec));
}

void PanelTournamentVSGroupSlot::Step() {
    if (m_bIsPlayCount) UpdateGameCount();
}

void PanelTournamentVSGroupSlot::UpdateGameCount() {
    m_fUpdatTime += TimeHelper::updateDeltaTime();
    if (m_fUpdatTime < 1) return;
    // Starts from zero and drops the remainder, so a single long frame takes off one second, not
    // several.
    m_fUpdatTime = 0;
    // From 3 the line shows 3, 2 and 1 for a second each, and the step to 0 goes to ShowPlaying. A
    // count that starts at 0 or below ends at its first tick.
    if (--m_nRemainStartSec > 0) {
        ShowCount();
        if (m_bIsPlayerMatch) AudioManager::Instance()->PlayAudioClip(m_CountAudioClip, AudioType::Effect);
        return;
    }
    // Once this is false, Step stops counting, and a later message no longer takes the counting
    // branch in UpdateMatchState.
    m_bIsPlayCount = false;
    ShowPlaying();
}

void PanelTournamentVSGroupSlot::ShowPlaying() {
    goBlink->SetActive(false);
    goVS->SetActive(true);
    SetLine(Line::Moves, LocalMgr::Get("PanelTournamentVSGroupSlot_View"));
}

void PanelTournamentVSGroupSlot::StopGameCount() {
    m_bIsPlayCount = false;
    goVS->SetActive(false);
    goBlink->SetActive(false);
    // Puts the waiting line back in place of the count; UpdateMatchState may then write the
    // outcome over it.
    UpdateMatchInfo();
    // Only the player's own match has started this clip, so the others must not cut it off.
    if (m_bIsPlayerMatch) AudioManager::Instance()->StopAudioClip(m_CountAudioClip);
}

}  // namespace bowling
