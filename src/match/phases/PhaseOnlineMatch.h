// A match that the game server follows.
#pragma once

#include "match/phases/PhaseMatch.h"

namespace bowling {

enum class eEffectSkillType;
template <class Key, class Value>
class Dictionary;

/// Reports the player's throws, lets items and skills work when the server has allowed them, and keeps the account's books.
/// What the server makes of a throw, the phases of the modes hear by themselves.
class PhaseOnlineMatch : public PhaseMatch {
public:
    void PlayItem(int itemId);
    void PlaySkill(eEffectSkillType eType);

protected:
    /// The first and the last thing that a phase does. Between them stand its own handlers, BeginMatch and LeaveMatch.
    void OpenMatch();
    void CloseMatch();

    /// The end of an own throw: the server learns what fell, and the recorder too.
    void         ReportThrow(bool isGutter);
    virtual void SendThrow(int pinFallCount, bool isGutter);

    virtual void UseItemAck(int nPID, bool bResult, int nItemID, int nRemainCnt);
    void         UseSkillAck(bool bResult, int i32UsePID, int i32EffectID);

    /// Measures how far away the players are, again and again. The loop rests while no answer comes.
    void UpdateUserPing();

private:
    void    OnUserPingAck(const Dictionary<int32_t, int32_t>& dicUserPing);
    Routine WaitAndTimeoutPing();
    Routine WaitAndUpdateUserPing();

    RoutineHandle m_ping;
};

}  // namespace bowling
