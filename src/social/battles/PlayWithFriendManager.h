// Challenges between friends: the one that was received, and the one being prepared or played.
#pragma once

#include "core/SceneComponent.h"
#include "engine/time/DateTime.h"

#include <optional>

namespace bowling {

/// Times are in seconds.
class PlayWithFriendManager : public OVSingleton<PlayWithFriendManager> {
public:
    struct OpponentInfo {
        std::string uid;
        int         pid = 0;
        std::string name, facebookId, countryCode;

        bool isFacebookLogin() const { return !facebookId.empty(); }
    };
    using Opponent = std::optional<OpponentInfo>;

    void Init() {}

    // ---- the player's own challenge
    void ReadyFriendBattle(OpponentInfo opponent, bool isFacebookOnlineBattle);
    /// It goes to the friend now, who has a while to answer.
    void            PlayFriendBattle(int stageId);
    void            CancelFriendBattle();
    bool            IsMyChallange() const { return m_isMyChallange; }
    const Opponent& CurrentOpponentInfo() const { return m_currentOpponentInfo; }
    int             CurrentStageID() const { return m_currentStageID; }
    float           FriendBattleWaitingRemainTime() const;

    // ---- one that has come
    void            PlayRecieveFriendBattle();  ///< accepts it
    void            RefuseRecieveFriendBattle();
    void            ClearRecieveFriendBattle();
    void            CancelFriendBattleFromRequester();  ///< the friend has thought better of it
    bool            IsRecieved() const;
    int             ReceiveStageID() const { return m_receiveStageID; }
    const Opponent& ReceiveOpponentInfo() const { return m_receiveOpponentInfo; }
    const Opponent& CancelOpponentInfo() const { return m_cancelOpponentInfo; }  ///< who has withdrawn his

    /// Was a friend picked who came online during the match?
    bool IsInGameFacebookFriend() const { return false; }

    /// A friend who wanted to play while the player was away; the last one alone is kept.
    struct Challenger {
        std::string UID;
        int         stageID = 0;
        DateTime    requestTime;
        int64_t     chip  = 0;
        int         level = 0;
    };
    Challenger OfflineChallenger;
    void       SetOfflineChallenger(const Challenger& challenger) { OfflineChallenger = challenger; }

private:
    Opponent m_currentOpponentInfo, m_receiveOpponentInfo, m_cancelOpponentInfo;
    int      m_currentStageID = 0, m_receiveStageID = 0;
    float    m_playFriendBattleWaitingEndTime = 0, m_receiveEndTime = 0;  // on the real clock
    bool     m_isMyChallange = false, m_isRecieved = false, m_isFacebookOnlineBattle = false;
};

}  // namespace bowling
