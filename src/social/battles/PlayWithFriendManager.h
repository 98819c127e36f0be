// Challenges between friends: the one that was received, and the one being prepared or played.
#pragma once

#include "core/Countdown.h"
#include "core/SceneComponent.h"
#include "engine/time/DateTime.h"

#include <optional>

namespace bowling {

struct CUserMatchingInfo;
struct FriendInfo;
struct StageInfo;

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

    void Init();

    // ---- the player's own challenge
    void ReadyFriendBattle(OpponentInfo opponent, bool isFacebookOnlineBattle);
    /// It goes to the friend now, who has a while to answer.
    void PlayFriendBattle(int stageId);
    /// The friend has not come, and the player reads so.
    void            EndWaiting() { m_isWaiting = false; }
    void            CancelFriendBattle();
    bool            IsMyChallange() const { return m_isMyChallange; }
    const Opponent& CurrentOpponentInfo() const { return m_currentOpponentInfo; }
    int             CurrentStageID() const { return m_currentStageID; }
    float           FriendBattleWaitingRemainTime() const { return m_waiting.Seconds(); }

    // ---- one that has come
    void  NotifyReceiveFriendBattle(const CUserMatchingInfo& info);
    void  PlayRecieveFriendBattle();  ///< accepts it
    void  RefuseRecieveFriendBattle();
    void  ClearRecieveFriendBattle();
    void  CancelFriendBattleFromRequester();  ///< the friend has thought better of it
    bool  IsRecieved() const { return m_isRecieved && !m_receiving.IsOver(); }
    float RecieveRemainTime() const { return m_receiving.Seconds(); }
    int   ReceiveStageID() const { return m_receiveStageID; }
    int   ReceiveServerID() const { return m_receiveServerID; }
    bool  IsVip() const { return m_isVIP; }
    /// His game server, if the match takes place on another one.
    bool               IsChangeServer() const { return m_isChangeServer; }
    const std::string& ServerIP() const { return m_serverIP; }
    uint16_t           ServerPort() const { return m_port; }
    const Opponent&    ReceiveOpponentInfo() const { return m_receiveOpponentInfo; }
    const Opponent&    CancelOpponentInfo() const { return m_cancelOpponentInfo; }  ///< who has withdrawn his

    // ---- a friend who came online during the match, for the time after it
    /// Picks a stage that both can afford; false if there is none.
    bool InGameFacebookFriendBattleSetting(const FriendInfo* friendInfo, int64_t chip, int level);
    void InitializeFacebookFriend();
    bool IsInGameFacebookFriend() const { return m_InGameFacebookFriend.has_value(); }
    /// None without one.
    const Opponent&                   InGameFacebookFriend() const { return m_InGameFacebookFriend; }
    const std::shared_ptr<StageInfo>& IngameFacebookFriendStage() const { return m_IngameFacebookFriendStage; }
    /// The dearest stage for friends that he and the player can both enter; none if there is none.
    static std::shared_ptr<StageInfo> GetPossibleStage(int64_t chip, int level);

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
    Opponent                   m_currentOpponentInfo, m_receiveOpponentInfo, m_cancelOpponentInfo, m_InGameFacebookFriend;
    std::shared_ptr<StageInfo> m_IngameFacebookFriendStage;

    int         m_receiveServerID = 0;
    std::string m_serverIP;
    uint16_t    m_port  = 0;
    bool        m_isVIP = false, m_isChangeServer = false;
    int         m_currentStageID = 0, m_receiveStageID = 0;
    Countdown   m_waiting, m_receiving;  // for the friend's answer, and for the player's
    bool        m_isMyChallange = false, m_isWaiting = false, m_isRecieved = false, m_isFacebookOnlineBattle = false;
};

}  // namespace bowling
