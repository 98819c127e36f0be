// How far the player and his friends have come in this week's challenges.
#pragma once

#include "core/Countdown.h"
#include "core/SceneComponent.h"
#include "protocol/TournamentRecords.h"

#include <map>

namespace bowling {

/// Holds what the game server tells. The challenges are the nodes of a map, which players clear one after another.
class WeeklyChallengeInfo final : public SceneComponent, public SceneSingleton<WeeklyChallengeInfo> {
public:
    using NotifyUpdateServer = Action<bool>;
    using Friends            = std::vector<CNetWeeklyChallengeFriendState>;

    /// The server is about to begin a new week: until that arrives, nothing can be played.
    void SetUpdateServer(bool IsUpdate);
    void AddNotifyUpdateServerDelegate(const NotifyUpdateServer& listener) { m_NotifyUpdateServer += listener; }
    void DeleteNotifyUpdateServerDelegate(const NotifyUpdateServer& listener) { m_NotifyUpdateServer -= listener; }

    /// The challenges of a week, and the seconds until the next one. Progress ends with the week if that was announced.
    void SetInfo(std::vector<CNetWeeklyChallenge> list, int64_t nNextUpdateRemainTime);
    /// In ascending order; the last one is the highest that is cleared.
    void SetState(const std::vector<CNetWeeklyChallengeState>& list);
    void SetFriendState(const Friends& list);
    void SetRewardState(int nChallengeID, bool bIsRecvReward);

    const std::vector<CNetWeeklyChallenge>&        listWeeklyChallengeInfo() const { return m_listWeeklyChallengeInfo; }
    const std::map<int, CNetWeeklyChallengeState>& DicWeeklyChallengeState() const { return m_DicWeeklyChallengeState; }
    /// None for what was never played.
    const CNetWeeklyChallengeState* GetState(int nChallengeID) const;
    /// Who stands on that node; none for nobody.
    const Friends* GetFriendState(int nChallengeID) const;

    Event<> FriendsMoved;  ///< they stand elsewhere now

    bool  bIsUpdateServer() const { return m_bIsUpdateServer; }
    int   CurChallengeID() const { return m_nCurChallengeID; }  ///< the next one to play
    float NextUpdateRemainTime() const { return m_fNextUpdateRemainTime.Seconds(); }
    /// Is the last challenge of the week cleared?
    bool CheckClearLastStage() const;

private:
    void Wake() override { Register(this); }
    void ClearProgress() { m_DicWeeklyChallengeState.clear(), m_nCurChallengeID = 1; }

    std::vector<CNetWeeklyChallenge>        m_listWeeklyChallengeInfo;
    std::map<int, CNetWeeklyChallengeState> m_DicWeeklyChallengeState;
    std::map<int, Friends>                  m_DicWeeklyChallengeFriendState;
    Event<bool>                             m_NotifyUpdateServer;
    bool                                    m_bIsUpdateServer = false;
    Countdown                               m_fNextUpdateRemainTime;
    int                                     m_nCurChallengeID = 1;
};

}  // namespace bowling
