#pragma once

#include "core/PhaseBase.h"
#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelMyInfo;

/// Slot machine and wheel: the player asks for one spin or a run of them, each of which the game server draws. While they last,
/// the bar must not tell how they end, and awards wait.
class SpinPhase : public PhaseBase {
protected:
    void OnInit() override {}
    void OnEnter() override;
    void OnLeave(CommonDefine::Phase) override;

    /// The next spin of the run, or the player's turn.
    void Ready();
    /// Spins that were asked for; as many of them follow as he can pay.
    void Ask(int spins);
    void Leave();

    virtual UIPopupPanel& Screen()     = 0;
    virtual int64_t       Affordable() = 0;
    virtual void          OpenShop()   = 0;  ///< for who cannot pay
    virtual void          PlayReady()  = 0;
    virtual void          Spin()       = 0;  ///< shows that it turns, and asks the game server
    virtual void          GoBack()     = 0;

    static PanelMyInfo& Bar();

    int m_remaining = 0;  // spins of the run that are still to start
};

}  // namespace bowling
