// Hearts and chips between friends.
#pragma once

#include "core/SceneComponent.h"
#include "protocol/FriendRecords.h"

namespace bowling {

struct FriendInfo;

/// Gives a friend a heart or some chips, or asks him for them: the social network brings him a message, then the game server
/// does it. Whoever is not signed in there signs in first, and the player can change his mind until the message is out.
class FriendGifts : public OVSingleton<FriendGifts> {
public:
    /// Raised when hearts or chips have gone out to that friend, or a request for some.
    inline static Event<const std::string&, RewardType, bool> Sent;

    void Send(const FriendInfo& to, RewardType what) { Start(to, what, false); }
    void Ask(const FriendInfo& whom, RewardType what) { Start(whom, what, true); }
    /// The same as he has sent. Then his gift is opened, also if that has failed.
    void SendBack(const FriendInfo& to, const CGiftBoxInfo& gift);

private:
    void    Start(const FriendInfo& other, RewardType what, bool isRequest);
    void    SendMessage();
    void    OnConnected(bool isSuccess);
    void    OnMessage(bool isSuccess);
    void    OnAnswer(bool isDone, const CGiftBoxHistory& history);
    Routine Conclude();
    void    End();

    std::string m_account;            // who began it: connecting can lead to another account
    std::string m_uid, m_facebookId;  // of the friend; empty: nothing is under way
    RewardType  m_what      = RewardType::None;
    bool        m_isRequest = false;
    int64_t     m_opened    = 0;  // the gift that waits for what goes back; 0: none
};

}  // namespace bowling
