// The slot machine, and the chip wheel that some players have in its place.
#pragma once

#include "core/define/Minigames.h"
#include "ui/UIPopupPanel.h"

namespace engine {
class Label;
}

namespace bowling {

class PanelSlotMachineBonus;
class PanelSlotMachineHandle;
class PanelSlotMachineTotalWinning;
class SlotDrum;
class SpinButtons;
class StakeButton;

class PanelSlotMachine final : public UIPopupPanel {
public:
    /// What the game server has drawn.
    struct Outcome {
        int row = 0, prize = 0, ticketCount = 0, multiple = 0;
    };

    /// Waits for the player, who asks for so many spins.
    void PlayReady(const Action<int>& asked);
    /// Turns until it is told what to show; so many spins of the run follow.
    void PlaySlot(int spinsLeft);
    void PlayFixed(const Outcome& outcome, const Action<>& ended);

    /// Of the next spin.
    CommonDefine::SlotMachineTicketType Bet() const;

private:
    void    OnIn(bool isFirstCall) override;
    void    OnOut() override;
    void    OnUpdate() override;
    void    ShowBet();
    Routine Present(Outcome outcome);
    void    OnPulled() {
           if (m_isReady) m_asked(1);
    }
    void OnPayTable();

    Ref<SlotDrum>                     drum;
    Ref<PanelSlotMachineBonus>        bonus;
    Ref<PanelSlotMachineTotalWinning> totalWinning;
    Ref<PanelSlotMachineHandle>       handle;
    Ref<SpinButtons>                  buttons;
    std::vector<Ref<StakeButton>>     bets;
    Ref<ClipPlayer>                   lights;  ///< has a clip for each state: Rest, Turn, Win
    Ref<Object>                       freeChanceObject, spinOption;
    Ref<Label>                        labelMaxChips;
    FIELDS(drum, bonus, totalWinning, OPTIONAL(handle), buttons, OPTIONAL(bets), lights, OPTIONAL(freeChanceObject),
           OPTIONAL(spinOption), labelMaxChips)
    OPERATIONS(OnPulled, OnPayTable)

    Action<int>                         m_asked;
    Action<>                            m_ended;
    CommonDefine::SlotMachineTicketType m_shownBet     = CommonDefine::SlotMachineTicketType::Invalid;
    int                                 m_shownTickets = 0;
    bool                                m_isReady      = false;  // it is the player's turn
};

}  // namespace bowling
