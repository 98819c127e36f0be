/*
 * Holds the season as the server's answers and notices report it, and leads the player from the
 * main menu into the lobby and on into a game. Two static flags steer the way in: while bEndSeason
 * is set only a notice opens, and while bStartSeason is set the season is asked for first and the
 * lobby opens from the answer. The handlers store what they are told before they call the lobby,
 * because the panel reads its values back from here. Joining goes from request to answer to phase
 * change, and what the answer overwrites is kept for TakeBackEntry.
 */
#include "minigames/jackpot/JackpotKingUI.h"

#include "core/GameManager.h"
#include "core/PhaseManager.h"
#include "data/AccountManager.h"
#include "data/equipment/EquipmentManager.h"
#include "minigames/jackpot/PanelJackpotKingOld.h"
#include "minigames/jackpot/PanelJackpotResultAd.h"
#include "minigames/jackpot/PhaseMinigameJackpotKing.h"
#include "modes/stages/StageLoader.h"
#include "modes/stages/StageManager.h"
#include "net/game/OVNetwork.h"
#include "services/ABTestManager.h"
#include "shop/offers/HotDealManager.h"
#include "social/battles/PlayWithFriendManager.h"
#include "social/battles/PlayWithFriendsUI.h"
#include "startup/lobby/PhaseMainmenu.h"
#include "startup/profile/PanelMyInfo.h"
#include "ui/PanelBtnBack.h"
#include "ui/PopupUI.h"
#include "ui/PrefabManager.h"
#include "ui/UIPopupPanelManager.h"

namespace bowling {

COMPONENT(JackpotKingUI, Component)

using CommonDefine::GameMode;
using CommonDefine::Phase;

constexpr float LongestWait = 10;  // for an answer, in seconds

// Logout touches static flags alone, so it needs no instance of the component.
static const AccountSwitch::AtLogout logout(JackpotKingUI::Logout);

static OVNetwork& Server() { return *OVNetwork::Instance(); }

void JackpotKingUI::Start() {
    // These three are bound once, here; the other handlers travel with each request.
    Server().NotifyJackpotKingEntityRecordAck = Bind<&JackpotKingUI::OnEntityRecord>(this);
    Server().NotifyStartJackpotKingSeasonAck  = Bind<&JackpotKingUI::OnSeasonStart>(this);
    Server().NotifyEndJackpotKingSeasonAck    = Bind<&JackpotKingUI::OnSeasonEnd>(this);
}

// ---- the lobby -----------------------------------------------------------------------------------------------------

PanelJackpotKing* JackpotKingUI::Lobby() {
    // Both panels are handled through the base class, so callers need not know which one is used.
    // Any value but 1 gives the old one.
    if (ABTestManager::Instance()->GetJackpotKingNewVersion() == 1) return Prefabs().panelJackpotKing();
    return Prefabs().panelJackpotKingOld();
}

// A panel on its way out is still active but already counts as closed.
static bool IsShown(const UIPopupPanel* panel) { return panel && panel->_activeSelf() && !panel->IsLeaving(); }

/// In another mode it is not even asked: that would make it.
bool JackpotKingUI::IsOpen() {
    return GameManager::Instance()->CurrentGameMode() == GameMode::MinigameJackpotKing && IsShown(Lobby());
}

/// The room of the main menu that is open, with nothing above it; -1 elsewhere.
static int OpenRoom() {
    const auto* menu = dynamic_cast<PhaseMainmenu*>(PhaseManager::Instance()->GetPhaseBase(Phase::Mainmenu));
    // A menu that is missing, not entered or covered by a popup gives -1, which OnSeasonInfo takes
    // as a reason not to open the lobby.
    return menu && menu->IsEnter() && UIPopupPanelManager::CurrentLevel() == 0 ? static_cast<int>(menu->CurrentState()) : -1;
}

void JackpotKingUI::OpenJackpotKing() {
    if (bEndSeason) return PopupUI::OpenNoJackpot();
    if (bStartSeason)
        AskForSeason();
    else
        OpenJackpotKingUI();
    // Offers follow a game for a film once, and only during the wait for the next game for chips.
    // With a refresh time of 12:00, opening at 11:50 plays them; opening at 12:05 does not and
    // leaves the flag set.
    if (m_bEndAdsPlay && RefreshJackpotKingPlayTime > Server().ServerTime()) {
        HotDealManager::Instance()->Play(CommonDefine::HotDealShowLocation::JackpotKingEnd);
        m_bEndAdsPlay = false;
    }
}

/// It lies over the room from which it was opened.
void JackpotKingUI::OpenJackpotKingUI() {
    // IsOpen needs both this mode and the shown panel, so the server's notices reach the lobby
    // only after both steps.
    GameManager::Instance()->ChangeGameMode(GameMode::MinigameJackpotKing);
    Prefabs().panelBtnBack()->AddBackBtnClickDelegate(Bind<&JackpotKingUI::BackBtnClick>(this));
    UIPopupPanelManager::PlayPopup(Lobby(), {Prefabs().panelTopMenu(), Prefabs().panelBtnBack()});
    PhaseManager::Instance()->StopOutGameLastBGM();
    AudioManager::Instance()->PlayOutgameBGMClip(m_BgmAudioClip, true);
}

void JackpotKingUI::CloseJackpotKingUI() {
    // Must name the same method and object as the delegate added in OpenJackpotKingUI.
    Prefabs().panelBtnBack()->DeleteBackBtnClickDelegate(Bind<&JackpotKingUI::BackBtnClick>(this));
    PlayWithFriendManager::Instance()->CancelFriendBattle();
    PlayWithFriendsUI::CloseGameMatch();
    UIPopupPanelManager::CloseShown();
}

void JackpotKingUI::BackBtnClick() {
    CloseJackpotKingUI();
    PhaseManager::Instance()->PlayOutGameLastBGM();
    // From here on IsOpen is false whatever the panel does, so late notices only store their
    // values.
    GameManager::Instance()->ChangeGameMode(GameMode::MiniGame);
}

// ---- the season ----------------------------------------------------------------------------------------------------

bool JackpotKingUI::IsSeasonOn() const { return !bEndSeason && m_dtSeasonEndDate > Server().ServerTime(); }

void JackpotKingUI::AskForSeason() {
    m_askedIn = OpenRoom();
    UIPopupPanelManager::Instance()->SetInputDefenceBlackBack(true, LongestWait);
    Server().RequestJackpotKingSeasonInfoReq(Bind<&JackpotKingUI::OnSeasonInfo>(this));
}

/// A late answer does not open the lobby over whatever the player does by then.
void JackpotKingUI::OnSeasonInfo(const DateTime&, const DateTime& end, int64_t prize, const TopRanks& ranks,
                                 const CJackpotKingSeasonHistoryVer2& history, int16_t bestScore, int16_t games) {
    bStartSeason = bEndSeason = false;
    UIPopupPanelManager::Instance()->CloseTouchDefence();
    m_dtSeasonEndDate = end;
    m_i16MyBestScore  = bestScore;
    m_i16MyPlayCnt    = games;
    m_i64TotalPrize   = prize;
    m_cHistory        = history;
    // Comes after the score and count are stored, since an entry of mine in the list overrides
    // them.
    SetTopRankInfo(ranks);
    // An open lobby is refreshed; otherwise it opens only if the room is still the same. Asked in
    // room 2 and answered in room 3, the values are merely kept, and the next OpenJackpotKing
    // shows them at once because bStartSeason is now false.
    if (IsOpen()) {
        // Has to precede SetJackpotInfo, which shows the ranks only while the season timer that
        // this restarts is on.
        Lobby()->InitJackpotSeasonResetTime();
        Lobby()->CheckTopRanker(true);
        Lobby()->SetJackpotInfo(false);
    } else if (m_askedIn >= 0 && m_askedIn == OpenRoom())
        OpenJackpotKingUI();
}

/// Where I stand among them counts more than what was told of me before.
void JackpotKingUI::SetTopRankInfo(const TopRanks& ranks) {
    const std::string& me = AccountManager::Instance()->UID;
    m_DicTopRankInfo      = ranks;
    // Stays 0 for a player who is not in the list, while his score and count keep their earlier
    // values.
    m_i64MyRewardPrize    = 0;
    m_cTopRankInfo        = {};
    if (const auto* first = ranks.Find(1)) m_cTopRankInfo = *first;
    // Without a first place the record is a default one, so Contains decides first, whatever id
    // that record holds.
    m_bIsUserTopRanker = ranks.Contains(1) && m_cTopRankInfo.cTopRanker.strUID.text == me;
    for (const auto& [rank, entry] : ranks) {
        if (entry.cTopRanker.strUID.text != me) continue;
        m_i64MyRewardPrize = entry.i64RewardPrize;
        m_i16MyBestScore   = entry.i16BestScore;
        m_i16MyPlayCnt     = entry.i16PlayCnt;
    }
}

void JackpotKingUI::RequestJackpotKingTopRankingReq() {
    // Cleared before the request leaves, so that the lobby's wait cannot end on the previous
    // answer.
    m_bIsUpdateTopRankInfo = false;
    Server().RequestJackpotKingTopRankingReq(Bind<&JackpotKingUI::OnTopRanking>(this));
}

// Only stores: the lobby's own routine waits for the flag and redraws.
void JackpotKingUI::OnTopRanking(int64_t prize, const TopRanks& ranks) {
    m_i64TotalPrize        = prize;
    m_bIsUpdateTopRankInfo = true;
    SetTopRankInfo(ranks);
}

void JackpotKingUI::OnEntityRecord(int16_t bestScore, int16_t games) {
    m_i16MyBestScore = bestScore;
    m_i16MyPlayCnt   = games;
    if (!IsOpen()) return;
    Lobby()->CheckTopRanker(true);
    Lobby()->SetJackpotInfo(false);
}

void JackpotKingUI::OnSeasonStart() {
    bStartSeason = true;
    bEndSeason   = false;
    // With the lobby closed nothing is asked yet; bStartSeason makes the next opening do it.
    if (IsOpen()) AskForSeason();
}

void JackpotKingUI::OnSeasonEnd() {
    bStartSeason = false;
    // Set before the panel is told, because its clock asks IsSeasonOn, which must be false by
    // then.
    bEndSeason   = true;
    if (IsOpen()) Lobby()->InitJackpotInfo();
}

// ---- a game --------------------------------------------------------------------------------------------------------

void JackpotKingUI::JoinJackpotKingGameReq(CostType eType) {
    if (eType == CostType::ViewAD)
        UIPopupPanelManager::Instance()->SetInputDefenceBlackBack(true, LongestWait);
    else
        UIPopupPanelManager::Instance()->OpenTouchDefence(LongestWait);
    // The answer does not name the price, so OnJoined takes it from here.
    m_askedType = eType;
    Server().JoinJackpotKingGameReq(Bind<&JackpotKingUI::OnJoined>(this), eType);
}

/// Who is elsewhere by now stays there, and gets back what he has paid.
void JackpotKingUI::OnJoined(int, int stage, const Dictionary<uint8_t, int32_t>& presets, const DateTime& refreshTime) {
    // Lifted before the check below, so that a player who has gone elsewhere is not left blocked.
    UIPopupPanelManager::Instance()->CloseTouchDefence();
    // A game can be joined from the result panel too, so either panel counts as still waiting for
    // it.
    if (!IsOpen() && !IsShown(Prefabs().panelJackpotResultAd())) return Server().ReturnJackpotKingEntry();
    AudioManager::Instance()->StopOutgameBGM();

    PhaseMinigameJackpotKing::GameType = m_askedType;
    m_bEndAdsPlay                      = m_askedType == CostType::ViewAD;
    m_lastRefreshTime                  = std::exchange(RefreshJackpotKingPlayTime, refreshTime);
    // A game for chips sets this to false, which leaves the film on offer during the new wait; any
    // other price sets it to true.
    m_hadSeenFilm                      = std::exchange(bIsViewADForJackpotKing, m_askedType != CostType::Chip);
    m_presets                          = presets;

    // Compared while CurrentStageId still names the previous stage; the same stage keeps its
    // assets.
    if (stage != StageManager::Instance()->CurrentStageId()) StageLoader::Instance()->DestroyCurrentAsset();
    GameManager::Instance()->ChangeGameMode(GameMode::MinigameJackpotKing);
    StageManager::Instance()->SetStageIndex(stage, CommonDefine::StageObjectKeys::My,
                                            EquipmentManager::Instance()->CurrentLaneId());
    PhaseManager::Instance()->ChangePhase(Phase::MinigameJackpotKingReady);
}

// Undoes the two static values that OnJoined replaced, so it fits only the latest join. The
// presets and the game type stay until the next one overwrites them.
void JackpotKingUI::TakeBackEntry() {
    RefreshJackpotKingPlayTime = m_lastRefreshTime;
    bIsViewADForJackpotKing    = m_hadSeenFilm;
    m_bEndAdsPlay              = false;
}

}  // namespace bowling
