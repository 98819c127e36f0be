// What leaving a match costs, and the ways on.
#pragma once

#include "ui/UIPopupPanel.h"

namespace engine {
class Label;
}

namespace bowling {

/// Whoever opens it says what leaving and keeping on mean. In games alone the ball waits meanwhile.
class PanelPopupPauseWarning final : public UIPopupPanel {
public:
    using LeaveGameDelegate = Action<>;
    using KeepGameDelegate  = Action<>;

    void SetLeaveGameDelegate(const LeaveGameDelegate& leaveGame) { m_leaveGameDelegate = leaveGame; }
    /// Of the bowling rush, however the popup is closed.
    void SetRestartGameDelegate(const KeepGameDelegate& keepGame) { m_keepGameDelegate = keepGame; }
    /// Did the player leave the match here? True once.
    static bool isLeaveGame() { return std::exchange(_isLeaveGame, false); }

private:
    void OnEnabled() override { _isLeaveGame = _isKeepGame = false; }
    void OnIn(bool isFirstCall) override;
    void OnOut() override;

    void OnLeaveGame();
    void OnRestartGame();
    void OnKeepGame();
    void OnPlayOffLineGame();
    void Keep();

    Ref<Object> objOffLine, objOnLine;
    Ref<Label>  labelTitle, labelMsg;
    bool        m_bPause = false;  // it stopped the ball

    LeaveGameDelegate  m_leaveGameDelegate;
    KeepGameDelegate   m_keepGameDelegate;
    inline static bool _isLeaveGame = false, _isKeepGame = false;

    FIELDS(objOffLine, objOnLine, labelTitle, labelMsg)
    OPERATIONS(OnLeaveGame, OnRestartGame, OnKeepGame, OnPlayOffLineGame)
};

}  // namespace bowling
