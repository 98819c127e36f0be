// The slot machine as a phase: what the player asks of it, and what the game server answers.
#include "core/AudioManager.h"
#include "core/GameManager.h"
#include "core/PhaseManager.h"
#include "data/AccountManager.h"
#include "data/awards/AchievementManager.h"
#include "engine/text/Localisation.h"
#include "match/phases/AfterGamePopups.h"
#include "minigames/SpinPhase.h"
#include "minigames/slots/PanelPopupTotalWinning.h"
#include "minigames/slots/PanelSlotMachine.h"
#include "minigames/slots/SlotMachineInfoManager.h"
#include "net/game/OVNetwork.h"
#include "protocol/ErrorCodes.h"
#include "shop/frame/ShopUI.h"
#include "startup/lobby/PhaseMainmenu.h"
#include "startup/profile/PanelMyInfo.h"
#include "ui/Doors.h"

namespace bowling {

using CommonDefine::SlotMachineResultType;
using CommonDefine::SlotMachineTicketType;

// Leads a run through its spins. OnAsked() passes the player's wish to Ask(), Spin() sets the
// reels turning and sends the bet, PlaySlotMachineAck() takes the answer and has it shown, and
// OnResultEnd() closes the spin and calls Ready() for what comes next.
class PhaseMinigame final : public SpinPhase {
    static AccountManager&         Account() { return *AccountManager::Instance(); }
    static SlotMachineInfoManager& Table() { return *SlotMachineInfoManager::Instance(); }
    static PanelSlotMachine&       Machine() { return *Prefabs().panelSlotMachine(); }

    void OnEnter() override {
        Account().OpenSlotMachine();
        // Stays bound when the phase is left, so an answer can still come in afterwards;
        // PlaySlotMachineAck() checks for that.
        OVNetwork::Instance()->PlaySlotMachineAck = Bind<&PhaseMinigame::PlaySlotMachineAck>(this);
        SpinPhase::OnEnter();
    }
    void OnLeave(CommonDefine::Phase next) override {
        // Leaving while a free spin is being shown uses it up here, since OnResultEnd() may not
        // come any more.
        EndFreeSpin();
        SpinPhase::OnLeave(next);
    }

    // ---- a run

    UIPopupPanel& Screen() override { return Machine(); }
    int64_t       Affordable() override {
        const int cost = Table().GetTicketCount(Machine().Bet());
        // 17 tickets at a cost of 8 allow 2 spins. A bet without cost allows one, which also
        // avoids a division by zero.
        return cost > 0 ? Account().Ticket / cost : 1;
    }
    void OpenShop() override {
        AudioManager::Instance()->PlayAudioClip(needTicketAudioClip, AudioType::Effect);
        ShopUI::OpenTicketShop();
    }
    void PlayReady() override { Machine().PlayReady(Bind<&PhaseMinigame::OnAsked>(this)); }
    void OnAsked(int spins) {
        // Count() compares with this, so a big win from the run before must not outrank the spins
        // of the new one.
        Table().LastResultType = SlotMachineResultType::Normal;
        Ask(spins);
    }
    void Spin() override {
        // Read before the machine starts to turn, so the request carries the bet that stood when
        // the spin began.
        const SlotMachineTicketType bet = Machine().Bet();
        // The reels turn before the answer is there and go on until PlayFixed() tells them where
        // to land.
        Machine().PlaySlot(m_remaining);
        OVNetwork::Instance()->PlaySlotMachineReq(bet);
    }

    // ---- what the game server has drawn

    void PlaySlotMachineAck(bool isDone, int error, SlotMachineTicketType bet, int row, int prize, int multiple,
                            const DateTime& nextFreeSpin) {
        // This and the free spin flag are set before the check for the phase, because they hold
        // for the account even if the player has left.
        Account().RemainFreeSlotMachineTime = nextFreeSpin;
        m_isFreeSpin                        = isDone && bet == SlotMachineTicketType::Free;
        // No win will be shown, so the free spin is used up at once.
        if (!IsEnter()) return EndFreeSpin();  // a friend's challenge has led him away
        Bar().UpdateTicketNow();
        const bool isTooEarly = error == static_cast<int>(COMMON_ERROR_CODE::ERROR_MINI_GAME_CANNOT_PLAY_FREE_MINI_GAME);
        // The account took the free spin for ready but the server did not. The account is
        // corrected first, then the notice leads out of the machine instead of to another spin.
        if (!isDone && isTooEarly && Account().CanPlayFreeSlotMachine) {
            Account().CanPlayFreeSlotMachine = false;
            return PopupUI::OpenNotice(Localisation::Get("PanelPopupFail_Notice"),
                                       Localisation::Get("PanelPopupFail_ErrorFreeSlotMachineMsg"),
                                       Bind<&PhaseMinigame::OnTooEarly>(this));
        }
        // After other failures nothing is shown or counted, and the machine goes on to Ready().
        if (!isDone) return Ready();
        const int tickets = Table().GetTicketCount(bet);
        // Widened before the multiplication, so that a large win does not overflow an int.
        Count(Table().GetResultType(tickets, multiple), int64_t{prize} * multiple);
        Machine().PlayFixed({row, prize, tickets, multiple}, Bind<&PhaseMinigame::OnResultEnd>(this));
    }

    /// The run is remembered by its best spin.
    void Count(SlotMachineResultType result, int64_t chips) {
        if (result == SlotMachineResultType::BigWin) AchievementManager::Instance()->SM_BigWin();
        if (result == SlotMachineResultType::MegaWin) AchievementManager::Instance()->SM_MegaWin();
        // An equal grade passes, so a normal spin is stored after the reset in OnAsked() too;
        // among equals the latest one stays.
        if (result < Table().LastResultType) return;
        Table().LastResultType   = result;
        Table().LastTotalWinning = chips;
    }

    /// The account has it until its win was shown, or until he leaves before that.
    void EndFreeSpin() {
        // Clears the flag as it reads it, so OnResultEnd() followed by OnLeave() uses up one free
        // spin, not two.
        if (std::exchange(m_isFreeSpin, false)) Account().PlaySlotMachine();
    }

    void OnResultEnd() {
        // Kept because EndFreeSpin() clears the flag, and the deals below depend on it.
        const bool wasFree = m_isFreeSpin;
        EndFreeSpin();
        const bool isLarge = Table().LastResultType != SlotMachineResultType::Normal;
        // The order matters, as OpenOnce() opens a popup: it is asked only after the last spin of
        // a run with a large win. The deals come when the run is over, that popup did not open and
        // the spin was not free.
        if (!m_remaining && !(isLarge && PanelPopupTotalWinning::OpenOnce()) && !wasFree)
            AfterGamePopups::OpenHotDeals(CommonDefine::HotDealShowLocation::SlotMachineEnd);
        Ready();
    }

    // ---- the way out

    void OnTooEarly() {
        // The notice is closed before the phase changes, so it does not stay over the main menu.
        PopupUI::ClosePopupFail();
        GoBack();
    }
    void GoBack() override {
        // The state is set before the change of phase, so the main menu finds it when it is
        // entered.
        PhaseMainmenu::SetState(PhaseMainmenu::State::Menu);
        GameManager::Instance()->ChangeGameMode(CommonDefine::GameMode::Invalid);
        PhaseManager::Instance()->ChangePhase(CommonDefine::Phase::Mainmenu);
    }

    bool                   m_isFreeSpin = false;  // the last one that was drawn
    std::shared_ptr<Sound> needTicketAudioClip;
    FIELDS(needTicketAudioClip)
};
COMPONENT(PhaseMinigame, SpinPhase)

}  // namespace bowling
