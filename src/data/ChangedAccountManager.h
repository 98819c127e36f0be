// What a game has changed.
#pragma once

#include "core/SceneComponent.h"

namespace bowling {

/// Compares the account after a game with the one before it.
class ChangedAccountManager : public OVSingleton<ChangedAccountManager> {
public:
    /// At begin and end of each game.
    void UpdateAccountManager();

    int     ChangeLevel() const { return m_now.level - m_last.level; }
    int     ChangeExp() const;
    int64_t ChangeCash() const { return m_now.cash - m_last.cash; }
    int64_t ChangeChip() const { return m_now.chip - m_last.chip; }
    int     ChangeTicket() const { return m_now.ticket - m_last.ticket; }
    int     ChangeLadderPoint() const { return m_now.ladderPoint - m_last.ladderPoint; }

    int NewLevels = 1;  ///< of which the player hears at once; a cup can bring several

private:
    friend OVSingleton;
    ChangedAccountManager() { UpdateAccountManager(); }

    struct Balances {
        int     level = 0, exp = 0;
        int64_t cash = 0, chip = 0;
        int     ticket = 0, ladderPoint = 0;
    };
    Balances m_now, m_last;
};

}  // namespace bowling
