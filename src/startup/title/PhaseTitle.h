// From the first picture to a signed-in player, or to a game without a network.
#pragma once

#include "core/PhaseBase.h"
#include "engine/formats/Json.h"
#include "engine/loop/Loop.h"

namespace bowling {

class PanelTitle;

NAMED_ENUM(TitleState, None = -1, TitleIntro, FacebookInit, VersionCheck, LoadResource, LoadScript, WebFacebookLogin,
           CheckUserType, Registration, Login, FacebookLogin, AppleLogin, GameServerLogin, Connected)

/// Goes from state to state. The title screen stays up until the last one, so the phase is left only when that and all
/// popups of the way are closed.
class PhaseTitle final : public PhaseBase {
public:
    using State = TitleState;

    /// Begins again with the first state.
    void  PlayTitle();
    State CurrentState() const { return m_currentState; }

    // ---- what the web API's refusals mean for the player: every other code is as good as no network
    void OnVersionCheckFailed(int code, const Json& reply);
    void OnSignInFailed(int code, const Json& reply);

private:
    struct StateData {
        State state;
        void (PhaseTitle::*enter)();
        void (PhaseTitle::*update)();
    };
    static const StateData m_stateData[];

    void OnInit() override {}
    void OnEnter() override;
    void OnLeave(CommonDefine::Phase phase) override;
    void Step() override;

    void NextState();
    void ChangeState(State state);
    void UpdateNextState();
    void Exit();

    // ---- the states
    void    ShowTitle();
    void    SignInToGames();
    void    CheckVersion();
    Routine LookForServer();
    void    Connect();

    // ---- when a step fails
    void Disconnect();
    void Retry();
    void PlayOffline();
    void AskSupport();
    void EndGame() { Quit(); }

    Ref<PanelTitle> panelTitle;
    bool            m_bStart = false, m_bNextState = false;
    bool            m_isNewUser    = false;  // plays a first match in place of the lobby
    State           m_currentState = State::None;

    FIELDS(panelTitle)
};

}  // namespace bowling
