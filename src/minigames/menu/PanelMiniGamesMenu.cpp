/*
 * Runs the arcade menu: which cards are shown, what they say and where they lead. OnIn sets the
 * cards up once and starts a routine that refreshes the changing parts every second until OnOut
 * stops it; a return to the app refreshes them at once. Times are measured against the server's
 * clock, and the counts of free games come from the account. The shared _eMiniGameMode can send
 * the player straight on to a game.
 */
#include "minigames/menu/PanelMiniGamesMenu.h"

#include "core/DownloadAssetManager.h"
#include "core/PhaseManager.h"
#include "core/ShardConfigInfo.h"
#include "data/AccountManager.h"
#include "engine/text/Localisation.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Layout.h"
#include "minigames/hilo/HighLowManager.h"
#include "minigames/jackpot/JackpotKingUI.h"
#include "minigames/menu/FreeSpin.h"
#include "minigames/menu/MiniGameCard.h"
#include "minigames/wheel/PanelRoulette.h"
#include "minigames/wheel/RouletteInfoManager.h"
#include "net/game/OVNetwork.h"
#include "services/ABTestManager.h"
#include "ui/Doors.h"
#include "ui/TimeLeft.h"

namespace bowling {

COMPONENT(PanelMiniGamesMenu, UIPopupPanel)

using CommonDefine::MiniGameMode;
using CommonDefine::Phase;
using doors::Entry;

// ---- coming and going ----------------------------------------------------------------------------------------------

void PanelMiniGamesMenu::Wake() {
    const bool isSpin = ABTestManager::Instance()->GetSlotToSpin();
    goSlot->SetActive(!isSpin);
    goSpin->SetActive(isSpin);
}

void PanelMiniGamesMenu::OnIn(bool) {
    ShowCards();
    // If the menu came in twice without going out, two clocks would run and only the later one
    // could be stopped.
    Stop(m_clock);
    m_clock = Run(KeepUpToDate());
    // Whoever comes from a jackpot game finds its lobby open again, provided that the pack is
    // there.
    if (_eMiniGameMode == MiniGameMode::JackpotKing) OnJackpotKing();
    if (_eMiniGameMode == MiniGameMode::MinigameRolltheBall) OnRolltheBall();
}

void PanelMiniGamesMenu::OnOut() { Stop(m_clock); }

/// Clocks have gone on meanwhile.
void PanelMiniGamesMenu::OnAppFocus() {
    // The app may come back while the menu is closed, and then there is nothing to refresh.
    if (IsActiveAndEnabled()) ShowGames();
}

/// Which games there are; the others close up.
void PanelMiniGamesMenu::ShowCards() {
    constexpr auto       HighestStake = static_cast<int>(CommonDefine::HiLoChipsType::Chips3);
    const ABTestManager& flags        = *ABTestManager::Instance();
    // The slot machine, the roulette and high-low all hang on this flag and vanish together.
    const bool           mayDraw      = !AccountManager::Instance()->IsDeliberate;
    const int            openedAt     = ShardConfigInfo::Instance()->BowlingRushOpenLevel();
    const bool           isOpen       = AccountManager::Instance()->Level >= openedAt;
    btnSlotmachine->SetActive(mayDraw);
    btnRoulette->SetActive(mayDraw);
    // Version 1 is the new layout and lower values are the older one; from 2 on the jackpot is not
    // offered at all.
    btnJackpotKing->SetActive(flags.GetJackpotKingNewVersion() < 2);
    // The rush and its locked twin never show together. If it opens at level 5, level 4 sees the
    // lock and level 5 the game; with the flag off neither is there.
    btnRolltheBall->SetActive(flags.GetBowlingRushEnable() && isOpen);
    m_btnRolltherBallLock->SetActive(flags.GetBowlingRushEnable() && !isOpen);
    // Comes after the switches above, because the grid can only close up around cards that are
    // already hidden.
    uiGrid->Get<Grid>()->Reposition();
    btnHighLow->SetActive(mayDraw);

    btnSlotmachine->ShowMark(EMAIN_MENU_ID::MiniGameSlotMachine);
    btnRoulette->ShowMark(EMAIN_MENU_ID::MiniGameRoulette);
    btnJackpotKing->ShowMark(EMAIN_MENU_ID::JackpotKing);
    btnRolltheBall->ShowMark(EMAIN_MENU_ID::BowlingRush);
    m_btnRolltherBallLock->ShowMark(EMAIN_MENU_ID::BowlingRush);
    m_btnRolltherBallLock->ShowState(Localisation::Get("PanelPopupSaga_LockLevel", openedAt));
    // The best chip prize of the ball roulette; it stays 0 if there is none.
    int32_t chips = 0;
    for (const CReward& prize : RouletteInfoManager::Instance()->GetRewardInfos(eRouletteType::Ball, RewardType::Chip))
        chips = std::max(chips, prize.Value);
    // Balls that can still be won are announced in place of the chips.
    btnRoulette->ShowState(PanelRoulette::WinnableBalls().empty()
                               ? Localisation::Get("UpTo", CommonDefine::NumberToString(int64_t{chips}))
                               : Localisation::Get("LuckyWheel_Balls"));
    // The most that high-low can pay: the highest stake carried through all its steps.
    const int64_t most = HighLowManager::Instance()->GetrewardChip(HighestStake, HighLowManager::Steps);
    labelHighLow->SetText(Localisation::Get("UpTo", CommonDefine::NumberToString(most)));
}

// ---- what can be played now ----------------------------------------------------------------------------------------

Routine PanelMiniGamesMenu::KeepUpToDate() {
    for (;;) {
        // Refreshes before the first wait, so the cards do not open with a second of old texts.
        ShowGames();
        co_await Seconds(1);
    }
}

void PanelMiniGamesMenu::ShowGames() {
    ShowSlotMachine();
    ShowJackpotKing();
    ShowRush();
}

void PanelMiniGamesMenu::ShowSlotMachine() {
    // Comes first, so that the line below already tells of a spin whose time has just come.
    FreeSpin::Notice();
    btnSlotmachine->ShowCount(AccountManager::Instance()->MinigamePlayPossibleCount());
    btnSlotmachine->ShowState(FreeSpin::Line());
}

void PanelMiniGamesMenu::ShowJackpotKing() {
    const TimeSpan left = JackpotKingUI::RefreshJackpotKingPlayTime - OVNetwork::Instance()->ServerTime();
    btnJackpotKing->ShowCount(AccountManager::Instance()->MinigameJackpotKingPossibleCount());
    // The order decides the text: once the refresh time has come the first one wins, whatever the
    // film flag says. Before that, an unset flag gives the second text, and a set one the time
    // that is left.
    if (left <= TimeSpan()) return btnJackpotKing->ShowState(Localisation::Get("PanelMinigameBadge_JackpotKing1"));
    if (!JackpotKingUI::bIsViewADForJackpotKing)
        return btnJackpotKing->ShowState(Localisation::Get("PanelMinigameBadge_JackpotKing2"));
    btnJackpotKing->ShowState(Localisation::Get("PanelMinigameBadge_JackpotKing0", TimeLeft::Clock(left)));
}

/// The chances come back by the clock alone: the server tells of them only when the lobby asks.
void PanelMiniGamesMenu::ShowRush() {
    const ShardConfigInfo& config = *ShardConfigInfo::Instance();
    const TimeSpan         left   = BowlingRushRefreshPlayTime - OVNetwork::Instance()->ServerTime();
    if (left <= TimeSpan()) {
        BowlingRushRemainPlayCnt   = config.BowlingRush_freechance_amount();
        BowlingRushRemainViewADCnt = config.BowlingRush_adentry_amount();
        // The new period starts now, not at the time that has passed. With a period of 60 minutes,
        // a refresh due at 12:00 but noticed at 12:30 puts the next one at 13:30.
        BowlingRushRefreshPlayTime =
            OVNetwork::Instance()->ServerTime() + TimeSpan::FromMinutes(config.BowlingRush_freechance_period());
    }
    const int count = AccountManager::Instance()->MinigameRushPossibleCount();
    btnRolltheBall->ShowCount(count);
    btnRolltheBall->ShowState(count ? Localisation::Get("BowlingRush_Entrance_Contents_Freechance")
                                    : Localisation::Get("BowlingRush_Entrance_Contents_Nochance", TimeLeft::Clock(left)));
}

// ---- the way in ----------------------------------------------------------------------------------------------------

void PanelMiniGamesMenu::OnSlotMachine() { PhaseManager::Instance()->ChangePhase(Phase::Minigame); }
void PanelMiniGamesMenu::OnRoulette() { PhaseManager::Instance()->ChangePhase(Phase::MinigameRullet); }
void PanelMiniGamesMenu::OnHighLow() { PhaseManager::Instance()->ChangePhase(Phase::MinigameHighLow); }

/// Are the packs there that the game plays in? If one is missing, the player can ask for it again.
bool PanelMiniGamesMenu::HasPacks(std::initializer_list<std::string_view> packs) {
    // Finds only the first missing pack. If both packs of the rush are missing, the notice is
    // about Hurdle; once that is there, the next try asks for Stage_BowlingRush.
    const auto missing =
        std::ranges::find_if(packs, [](std::string_view pack) { return !DownloadAssetManager::Instance()->IsAsset(pack); });
    if (missing == packs.end()) return true;
    // Kept in a member, because OnDownload runs only when the player answers the notice, and gets
    // no argument.
    m_missingPack = *missing;
    PopupUI::OpenNotice(Localisation::Get("PanelJackpotKing_StageDownload_Title"),
                        Localisation::Get("PanelJackpotKing_StageDownload_Msg"), Bind<&PanelMiniGamesMenu::OnDownload>(this));
    return false;
}
void PanelMiniGamesMenu::OnDownload() { DownloadAssetManager::Instance()->RefreshAssetLoad(m_missingPack); }

void PanelMiniGamesMenu::OnJackpotKing() {
    if (HasPacks({"Hurdle"})) JackpotKingUI::Instance()->OpenJackpotKing();
}

void PanelMiniGamesMenu::OnRolltheBall() {
    // HasPacks has already opened the notice when it returns false, so nothing more is to be said
    // here.
    if (!HasPacks({"Hurdle", "Stage_BowlingRush"})) return;
    UIPopupPanelManager::PlayPopup(doors::PanelOf(Entry::panelBowlingRush),
                                   {doors::PanelOf(Entry::panelTopMenu), doors::PanelOf(Entry::panelBtnBack)});
}

// The locked card leads nowhere; it names the level that opens the game, the same one that
// ShowCards compares with.
void PanelMiniGamesMenu::OnRolltheBallLock() {
    PopupUI::OpenNotice(Localisation::Get("PanelPopupFail_Notice"),
                        Localisation::Get("PanelPopupSaga_LockLevel", ShardConfigInfo::Instance()->BowlingRushOpenLevel()));
}

}  // namespace bowling
