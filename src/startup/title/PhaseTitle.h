// From the first picture to a signed-in player, or to a game without a network.
#pragma once

#include "core/CommonDefine.h"
#include "core/PhaseBase.h"
#include "core/TimeHelper.h"
#include "engine/formats/Json.h"
#include "engine/loop/Loop.h"
#include "startup/OutsideLinks.h"
#include "startup/title/WebSignIn.h"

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

    /// How much of the way is done, 0 to 1. Files and tables take most of the time.
    float Progress() const;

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

    void  NextState();
    void  ChangeState(State state);
    void  UpdateNextState();
    float StateTime() const { return TimeHelper::realtimeSinceStartup() - m_stateTime; }
    void  Exit();

    // ---- the states
    void    ShowTitle();
    void    SignInToGames();
    void    StartSocialNetwork();
    void    WaitForSocialNetwork();
    void    OnSocialNetwork();
    void    CheckVersion();
    void    OnVersion(bool isSuccess, int code, const std::string& text);
    void    WaitForPatch();
    void    LoadPacks();
    void    BeginTables();
    Routine LoadTables();
    void    CheckUserType();
    void    OnLostAccount(bool isSuccess, int code, const std::string& text);
    void    OnUserType(bool isSuccess, int code, const std::string& text);
    void    Registration();
    void    OnRegistered(bool isSuccess, int code, const std::string& text);
    void    Login();
    void    OnLogin(bool isSuccess, int code, const std::string& text);
    void    LinkSocialNetwork();
    void    OnLinked(bool isSuccess, int code, const std::string& text);
    void    WaitForLink();
    void    LinkApple();
    void    WaitForApple();
    void    ConnectToServer();
    void    WaitForServer();
    void    Connect();

    // ---- when a step fails
    void OnVersionCheckFailed(int code, const Json& reply);
    void OnSignInFailed(int code, const Json& reply);
    void Disconnect();
    void Retry();
    void PlayOffline();
    void AskSupport() { OpenSupportMail(Bind<&PhaseTitle::EndGame>(this)); }
    void EndGame() { Quit(); }

    Ref<PanelTitle>   panelTitle;
    State             m_currentState = State::None;
    float             m_stateTime    = 0;  // real time at which it began
    bool              m_bStart = false, m_bNextState = false;
    bool              m_isVersionCheckResponse = false, m_isPatchNeeded = false;
    bool              m_isReset           = false;  // the built-in data files were gone back to
    size_t            m_iTables           = 0;      // that are loaded
    bool              m_isCheckedUserType = false, m_isRegistered = false;
    bool              m_isNewUser = false;  // plays a first match in place of the lobby
    GameServerAddress m_server;

    FIELDS(panelTitle)
};

}  // namespace bowling
