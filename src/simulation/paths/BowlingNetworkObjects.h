// The way of ball and pins to the opponent and back.
#pragma once

#include "simulation/paths/PathReceiver.h"

namespace bowling {

class UIPopupPanel;

/// Samples this client's own throws, for the rival and for the recorder, and shows the rival's on the same lane.
class BowlingNetworkObjects final : public PathReceiver {
public:
    /// Before a match; `bIsNotify`: the rival's throws are shown here.
    void Init(bool bIsNotify);
    /// At the start of each own throw; `isOnlyRecord`: nobody watches.
    void Control(bool isOnlyRecord);
    void StopControl() { m_isControl = false; }
    /// At the start of each throw of the rival.
    void View() override;
    bool IsControl() const { return m_isControl; }

    /// Takes a sample if the ball has moved or `isForced`, with what an obstacle did to it; id -1 for none.
    void SendBallPath(bool isForced, int id, float effectvalue, float anitime);
    void SendPinPath(bool isForced);

    // ---- the notice that the rival's game is in the background
    void InitNetworkDelay();
    void OpenNetworkDelay(bool isActive);

private:
    void                  PhysicsStep() override;
    void                  Step() override;
    BowlingNetworkObject* Ball() const override;
    /// Seconds since the throw began.
    float CurrentUpdateTime() const;
    bool  HavePinsMoved() const;
    void  OnNotifyChangeStage(uint8_t btState) { m_isRivalOut = btState == 1; }

    int64_t           m_controlStartTime   = 0;                           // on the real clock, in microseconds
    float             m_nextBallUpdateTime = 0, m_nextPinUpdateTime = 0;  // seconds from there
    bool              m_isControl = false, m_isOnlyRecord = false, m_isBallJump = false, m_isRivalOut = false;
    Vec3              m_lastBallPosition;
    std::vector<Vec3> m_lastPinPositions;
    Ref<UIPopupPanel> panelSleepFriend;
};

}  // namespace bowling
