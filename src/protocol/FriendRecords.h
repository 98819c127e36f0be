// Friends, invitations to a friend battle, and the gift box.
#pragma once

#include <string>

#include "engine/time/DateTime.h"
#include "protocol/Reward.h"
#include "protocol/WireUID.h"

namespace bowling {

using engine::DateTime;

NAMED_ENUM(eFriendType, eFriendType_Invalid = -1, eFriendType_InGameFriend, eFriendType_FacebookFriend)

struct CFriendInfo {
    WireUID     m_strUID;
    int32_t     m_i32PID = 0;
    std::string m_strFacebookUID;
    eFriendType m_eFriendType = eFriendType::eFriendType_InGameFriend;
    std::string m_strCountryCode;
    uint8_t     m_btIsAccept = 0, m_btIsBlocked = 0;  ///< 1: yes
    DateTime    m_LastLoginTime;
};

/// The games between the player and one friend.
struct CFriendInfo_BattleData {
    WireUID m_strUID;
    int32_t m_i32PID    = 0;
    int32_t m_i32WinCnt = 0, m_i32FriendWinCnt = 0, m_i32DrawCnt = 0;
};

struct CSearchPlayerInfo {
    WireUID     strUID;
    int32_t     i32PID = 0;
    std::string strNickName, strFacebookUID, strCountryCode;
};

struct CSendOnLineFriendInfo {
    WireUID strFriendUID;
    int32_t i32StageID     = 0;  ///< where the friend is
    bool    bIsOnLineOnOff = false;
};

/// A friend invites the player to a match.
struct CUserMatchingInfo {
    WireUID     strOpponentUID;
    int32_t     i32OpponentPID = 0;
    std::string strOpponentNickName, strOpponentFBUID, strOpponentCountryCode;
    int32_t     i32StageID      = 0;
    int32_t     i32RemainSec    = 0;      ///< to answer in
    bool        bIsChangeServer = false;  ///< the match is on another game server, the one below
    int32_t     i32ServerID     = 0;
    std::string strServerIP;
    int32_t     nPort               = 0;
    bool        IsOpponentVipMember = false;
};

/// A gift to open, or a friend's request for one.
struct CGiftBoxInfo {
    int64_t     i64GiftIdx = 0;
    WireUID     strSenderUID;
    bool        bIsPester  = false;  ///< a request
    RewardType  rewardType = RewardType::None;
    int32_t     i32ItemID = 0, i32ItemCnt = 0;
    std::string strMessage;
    bool        bCanExpired = false;
    DateTime    dtExpireDate;
};

/// What the player last sent to a friend or asked of one, and until when that cannot be done again.
struct CGiftBoxHistory {
    WireUID    strFriendUID;
    RewardType rewardType = RewardType::None;
    DateTime   dtExpireDate;
};

}  // namespace bowling
