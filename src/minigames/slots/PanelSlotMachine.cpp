/*
 * Leads the slot machine's screen through waiting and spinning. PlayReady opens the wait, in which
 * OnUpdate keeps bet, costs and free chance up to date. PlaySlot sets the drum turning and bars
 * touches, PlayFixed lands it on the outcome, and Present shows the win step by step before it
 * calls m_ended. m_isReady tells the two states apart, and only PlayReady lifts the bar again.
 */
#include "minigames/slots/PanelSlotMachine.h"

#include "core/CommonDefine.h"
#include "data/AccountManager.h"
#include "engine/clips/ClipPlayer.h"
#include "engine/widgets/Label.h"
#include "minigames/SpinButtons.h"
#include "minigames/StakeButton.h"
#include "minigames/menu/FreeSpin.h"
#include "minigames/slots/PanelSlotMachineBonus.h"
#include "minigames/slots/PanelSlotMachineHandle.h"
#include "minigames/slots/PanelSlotMachineTotalWinning.h"
#include "minigames/slots/SlotDrum.h"
#include "minigames/slots/SlotMachineInfoManager.h"
#include "startup/profile/PanelMyInfo.h"
#include "ui/Doors.h"

namespace bowling {

COMPONENT(PanelSlotMachine, UIPopupPanel)

using CommonDefine::SlotMachineTicketType;

void PanelSlotMachine::OnIn(bool) {
    // Makes the next OnUpdate in the waiting state take the bet for changed and draw it anew.
    m_shownBet = SlotMachineTicketType::Invalid;
    totalWinning->Stop();
    Prefabs().panelTopMenu()->SetSlotMachine(true);
}
void PanelSlotMachine::OnOut() { Prefabs().panelTopMenu()->SetSlotMachine(false); }

// ---- bets ----------------------------------------------------------------------------------------------------------

SlotMachineTicketType PanelSlotMachine::Bet() const {
    // A free spin goes before whatever stake is chosen; a machine without stake buttons falls back
    // to Ticket2.
    if (AccountManager::Instance()->CanPlayFreeSlotMachine) return SlotMachineTicketType::Free;
    return bets.empty() ? SlotMachineTicketType::Ticket2 : SlotMachineTicketType(StakeButton::ChosenOf(bets));
}

void PanelSlotMachine::OnUpdate() {
    if (!m_isReady) return;  // in a run the buttons tell what is left of it
    FreeSpin::Notice();      // its time may come while he plays
    if (Bet() != m_shownBet) drum->StopNow();  // the chip wheel has other prizes for a free one
    // Has to follow the drum's check: ShowBet sets m_shownBet, and after it the bet would no
    // longer look changed.
    if (Bet() != m_shownBet || AccountManager::Instance()->Ticket != m_shownTickets) ShowBet();
}

void PanelSlotMachine::ShowBet() {
    const SlotMachineInfoManager& table = *SlotMachineInfoManager::Instance();
    m_shownBet                          = Bet();
    m_shownTickets                      = AccountManager::Instance()->Ticket;
    const bool isFree                   = m_shownBet == SlotMachineTicketType::Free;
    const int  cost                     = table.GetTicketCount(m_shownBet);
    for (const auto& bet : bets) {
        // Each button tells the cost and best prize of its own stake, also while a free spin is
        // on; cost above belongs to the current bet.
        const auto type = SlotMachineTicketType(bet->Stake());
        bet->Show(std::to_string(table.GetTicketCount(type)), table.GetBestPrize(type));
    }
    Switch(freeChanceObject, isFree);
    Switch(spinOption, !isFree);
    if (handle) handle->ChangeTicketType(m_shownBet);
    // The second number is how many spins the tickets pay for: 8 tickets at a cost of 2 give 4.
    // The lower bound of 1 keeps a cost of 0 from dividing by zero.
    isFree ? buttons->ShowFree() : buttons->ShowCosts(cost, m_shownTickets / std::max(1, cost));
    labelMaxChips->SetText(CommonDefine::NumberToString(static_cast<float>(table.GetBestPrize(m_shownBet)), true, false));
}

void PanelSlotMachine::OnPayTable() { doors::Show(doors::Entry::panelSlotMachinePayTable); }

// ---- a spin --------------------------------------------------------------------------------------------------------

void PanelSlotMachine::PlayReady(const Action<int>& asked) {
    m_asked   = asked;
    m_isReady = true;
    StopAll();
    drum->StopNow();
    bonus->PlayReady();
    lights->Play("Rest");
    if (handle) handle->Control(Bind<&PanelSlotMachine::OnPulled>(this));
    buttons->Control(asked);
    // Called outright, since OnUpdate may see neither bet nor tickets changed while the buttons
    // still show what was left of the last run.
    ShowBet();
    PopupUI::CloseTouchDefence();
}

void PanelSlotMachine::PlaySlot(int spinsLeft) {
    m_isReady = false;
    StopAll();
    if (handle) handle->StopControl();
    bonus->PlayReady();
    lights->Play("Turn");
    drum->PlayLoop();
    // Counts the spin now starting as well: with 4 to come after it, the buttons show 5.
    buttons->ShowLeft(SlotMachineInfoManager::Instance()->GetTicketCount(Bet()), spinsLeft + 1);
    PopupUI::OpenTouchDefence(0);
}

void PanelSlotMachine::PlayFixed(const Outcome& outcome, const Action<>& ended) {
    m_ended = ended;
    drum->Stop(outcome.row, outcome.prize);
    // Present takes its own copy of the outcome, because it goes on after this call has returned.
    Run(Present(outcome));
}

static bool IsLarge(const PanelSlotMachine::Outcome& outcome) {
    using CommonDefine::SlotMachineResultType;
    // Whatever is not Normal counts as large.
    const auto result = SlotMachineInfoManager::Instance()->GetResultType(outcome.ticketCount, outcome.multiple);
    return result != SlotMachineResultType::Normal;
}

/// First the reels, then what they are multiplied by, then what that makes.
Routine PanelSlotMachine::Present(Outcome outcome) {
    // Stop only tells the drum where to land; it may go on turning for a while.
    co_await Until([this] { return !drum->IsTurning(); });
    bonus->PlayXSlot(outcome.ticketCount);
    // With the second after the result, the total starts 2.5 seconds after the drum has come to
    // rest.
    co_await Seconds(1.5f);
    bonus->PlayResult(outcome.multiple);
    lights->Play("Win");
    co_await Seconds(1);
    co_await totalWinning->Run(totalWinning->Play(outcome.prize, outcome.ticketCount, outcome.multiple));
    if (IsLarge(outcome)) {
        constexpr float Flight = 0.7f;
        totalWinning->Collect();
        co_await Seconds(Flight);  // the balance counts when the first chips are there
    }
    // Stays last: the one called may begin the next spin or the wait, and both call StopAll, which
    // ends what runs on this panel.
    m_ended();
}

}  // namespace bowling
