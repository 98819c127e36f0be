/*
 * Shows how a match ended, what the pot was and what a rematch costs, and follows who leaves or
 * wants to play again. OnIn resets the screen and starts the timed parts. OnUpdate waits for the
 * panel's animation, then checks the players in each update and, once for each showing, brings out
 * the back button, the chat and the offers. The rate of the next stake is worked out once in OnIn,
 * while the stake itself is shown anew with every change of the account.
 */
#include "match/result/PanelResult.h"

#include "core/GameManager.h"
#include "data/AccountManager.h"
#include "engine/text/Localisation.h"
#include "engine/widgets/Label.h"
#include "match/result/PanelCachChip.h"
#include "match/result/PanelResultLevel.h"
#include "match/result/PanelResultPlayer.h"
#include "match/result/ResultVideoButton.h"
#include "match/result/ShareWin.h"
#include "modes/stages/StageManager.h"
#include "net/game/OVNetwork.h"
#include "services/ABTestManager.h"
#include "simulation/BowlingGameSystem.h"
#include "simulation/score/BowlingPlayerManager.h"
#include "social/friends/FriendManager.h"
#include "ui/PanelBtnBack.h"
#include "ui/PopupUI.h"
#include "ui/PrefabManager.h"
#include "ui/UIUtility.h"

namespace bowling {

COMPONENT(PanelResult, UIPopupPanel)

constexpr float ExperienceComes = 2.5f;  // seconds after the screen

static BowlingGameSystem& Game() { return *BowlingGameSystem::Instance(); }

void PanelResult::OnIn(bool isFirstCall) {
    // Subscribed only the first time; doing it on each showing would call ShowNextStake several
    // times for one change.
    if (isFirstCall) AccountManager::Changed += Bind<&PanelResult::ShowNextStake>(this);
    const int64_t pot = Game().IsLastDraw() ? Game().CurrentGameWinChip() : Game().CurrentGameFinalWinChip;
    // The pot runs down to 0 between the same two moments in which PanelCachChip's balance counts
    // up.
    Run(UIUtility::ChipLabelAnim(labelWinChip, PanelCachChip::chipAnimStartTime, PanelCachChip::chipAnimEndTime, pot, 0));
    // Has to come before ShowNextStake, which reads it. It is kept because NextRate may clear the
    // all-in flag, so a second call could give another answer.
    m_nextRate = NextRate();
    ShowNextStake();
    if (const auto& stage = StageManager::Instance()->CurrentStageInfo())
        labelNewRivalChip->SetText(Localisation::Get("Number", stage->entryChip));
    for (const auto& player : BowlingPlayerManager::Instance()->AllPlayers()) {
        (player->IsMine() ? panelResultPlayerMy : panelResultPlayerRival)->Play(*player);
        if (!player->IsMine()) m_rivalPlayer = player;
    }
    ShowChipFlight();
    // Both lists hold the PIDs already dealt with; a name left from the last match would keep that
    // player's leaving or rematch from being shown.
    m_listOutPlayers.clear();
    m_listRematchPlayer.clear();
    btnAddFriend->SetActive(false);
    UpdateChat(false);
    btnAds->Hide();
    btnFBShare->Hide();
    btnTWShare->Hide();
    panelResultLevel->SetActive(false);
    // A call still pending from an earlier showing would otherwise bring the experience in too
    // soon.
    Cancel<&PanelResult::OnPlayResultLevel>();
    CallLater<&PanelResult::OnPlayResultLevel>(ExperienceComes);
    if (const auto back = Prefabs().panelBtnBack()) back->ShowButton(false);
    // Tells OnUpdate to do its one-time part when the animation is over.
    m_bIsInAni = true;
}

void PanelResult::OnOut() { panelResultLevel->SetActive(false); }
void PanelResult::OnPlayResultLevel() { panelResultLevel->Play(); }

/// How many times dearer a rematch is.
int64_t PanelResult::NextRate() const {
    GameManager&  game  = *GameManager::Instance();
    const int64_t stake = Game().CurrentGameEntryChip();
    // Also guards the division below.
    if (stake <= 0) return 0;
    const bool wasAllIn = AccountManager::Instance()->Chip < 1 || game.IsAllInGame;
    // Whole-number division: a stake going from 1000 to 2000 gives 2, one going to 1500 gives 1,
    // and ShowNextStake shows a rate only above 1.
    if (!ABTestManager::Instance()->GetSafeCodeRematch9001() || !wasAllIn) return Game().NextGameEntryChip() / stake;
    // The flag counts for one result only, so it is used up here.
    game.IsAllInGame = false;
    return game.GetEntryChipRate();
}

/// Who has less than the stake plays a stranger for all that he has.
void PanelResult::ShowNextStake() {
    const int64_t stake = Game().NextGameEntryChip(), chips = AccountManager::Instance()->Chip;
    // With a stake of 5000, a player with 3200 chips sees 3200 and the all-in label. One with no
    // chips at all sees the full 5000, as there is nothing to put in.
    const bool    isAllIn = GameManager::Instance()->Rules().rival == Rival::Found && chips > 0 && chips < stake;
    labelRematchChip->SetText(Localisation::Get("Number", isAllIn ? chips : stake));
    goNextEntryChipRate->SetActive(isAllIn || m_nextRate > 1);
    labelNextEntryChipRate->SetText(isAllIn ? Localisation::Get("AllIn")
                                            : Localisation::Get("PanelResult_NextEntryChip", m_nextRate));
}

void PanelResult::ShowChipFlight() {
    // Picks the first value that covers the stake, so the values must rise. With 100, 500 and
    // 1000, a stake of 300 picks index 1; a stake of 2000 runs past the end, matches no index and
    // leaves all effects off.
    const auto dearEnough = std::find_if(chipEffectValues.begin(), chipEffectValues.end(),
                                         [](int value) { return value >= Game().CurrentGameEntryChip(); });
    const auto chosen     = static_cast<size_t>(dearEnough - chipEffectValues.begin());
    for (size_t i = 0; i < chipEffectValues.size(); ++i) {
        // Each side is ruled out only by its own defeat, so a draw shows the effect on both.
        chipEffectsMe[i]->SetActive(i == chosen && !Game().IsLastLose());
        chipEffectsRival[i]->SetActive(i == chosen && !Game().IsLastWin());
    }
}

void PanelResult::UpdateChat(bool active) {
    panelResultPlayerMy->SetActiveChat(active);
    panelResultPlayerRival->SetActiveChat(active);
}

// ---- who stays -----------------------------------------------------------------------------------------------------

void PanelResult::OnUpdate() {
    if (IsInOrOutAnimationPlaying()) return;
    CheckPlayers();
    // Reads and clears the flag in one go, so everything below runs a single time for each
    // showing.
    if (!std::exchange(m_bIsInAni, false)) return;
    panelResultPlayerMy->HideEffect();
    panelResultPlayerRival->HideEffect();
    if (const auto back = Prefabs().panelBtnBack()) back->ShowButton(true);
    UpdateChat(btnRematch->Owner()->IsSelfActive());
    ShowOffers();
}

/// A film for everybody; who has won may tell others.
void PanelResult::ShowOffers() {
    btnAds->Show();
    const auto& stage = StageManager::Instance()->CurrentStageInfo();
    if (!Game().IsLastWin() || !stage) return;
    ShareWin(stage->name(), {btnFBShare, btnTWShare});
}

void PanelResult::CheckPlayers() {
    // Tells whether a PID is met for the first time, and remembers it. IsOut and IsRematch can
    // stay true for many frames, but the cards should react once.
    const auto isNew = [](std::vector<int>& seen, int pid) {
        if (std::find(seen.begin(), seen.end(), pid) != seen.end()) return false;
        seen.push_back(pid);
        return true;
    };
    for (const auto& player : BowlingPlayerManager::Instance()->AllPlayers()) {
        const auto& card = player->IsMine() ? panelResultPlayerMy : panelResultPlayerRival;
        // The order matters: isNew adds the PID as a side effect, so it may be asked only when the
        // player really is out.
        if (player->IsOut() && isNew(m_listOutPlayers, player->PID)) {
            card->OutPlayer();
            btnAds->Show();  // there will be no next match
        }
        if (!player->IsRematch() || !isNew(m_listRematchPlayer, player->PID)) continue;
        card->ReMatch(player->IsAllin());
        if (player->IsMine() && ABTestManager::Instance()->GetSafeCodeRematch())
            btnAds->Hide();  // the next match would cut it off
    }
    // Asked anew each time, since the button depends on the rival leaving and on the state of the
    // friendship, both of which can change while the screen is up.
    btnAddFriend->SetActive(CanAddRival());  // his profile has that button too
}

/// Who has talked with him, or played him twice, may ask for more when he has left.
bool PanelResult::CanAddRival() const {
    if (!m_rivalPlayer || !m_rivalPlayer->IsOut()) return false;
    const auto& players   = BowlingPlayerManager::Instance()->AllPlayers();
    // Both sides must have written something; messages from one of them alone are not enough,
    // unless the last game was a rematch.
    const bool  allTalked = std::all_of(players.begin(), players.end(), [](const auto& one) { return one->ChatCount() > 0; });
    return (allTalked || Game().IsLastGameRematch()) && !m_rivalPlayer->IsAutoPlayer &&
           !FriendManager::Instance()->IsFriend(m_rivalPlayer->PID) && !FriendManager::Instance()->IsInvited(m_rivalPlayer->PID);
}

void PanelResult::OnAddFriend() {
    if (m_rivalPlayer) OVNetwork::Instance()->InviteInGameFriendReq(m_rivalPlayer->PID, m_rivalPlayer->Name);
}

}  // namespace bowling
