// The gifts that wait for the player, and what he has given to his friends or asked of them.
#pragma once

#include "core/SceneComponent.h"
#include "protocol/FriendRecords.h"

#include <map>

namespace bowling {

class GiftBoxManager : public OVSingleton<GiftBoxManager> {
public:
    /// Raised when anything here is new.
    inline static Event<> Changed;

    // ---- the box; gifts keep the order in which they came
    void                UpdateGiftBoxInfo(const std::vector<CGiftBoxInfo>& gifts, const std::vector<CGiftBoxHistory>& sent,
                                          const std::vector<CGiftBoxHistory>& asked);
    void                AddGiftBox(const CGiftBoxInfo& gift);
    void                RemoveGiftBox(int64_t index);
    const CGiftBoxInfo* GetGiftBox(int64_t index) const;
    const auto&         MyGiftBox() const { return m_myGiftBox; }
    int                 GiftCount() const { return static_cast<int>(m_myGiftBox.size()); }
    void                ChangeAccount() { *this = {}; }

    // ---- a friend to whom something went out is closed for a while, and the same when he was asked
    bool CanSend(RewardType what, const std::string& uid) const { return IsOpen(m_sent, what, uid); }
    bool CanReq(RewardType what, const std::string& uid) const { return IsOpen(m_asked, what, uid); }
    void SetSendTime(RewardType what, const std::string& uid, DateTime until);
    void SetReqTime(RewardType what, const std::string& uid, DateTime until);
    int  SendCount(RewardType what) const { return ClosedCount(m_sent, what); }
    int  ReqCount(RewardType what) const { return ClosedCount(m_asked, what); }

private:
    /// By kind and friend: until when he is closed.
    using History = std::map<std::pair<RewardType, std::string>, DateTime>;

    static bool IsOpen(const History& history, RewardType what, const std::string& uid);
    static int  ClosedCount(const History& history, RewardType what);

    std::vector<CGiftBoxInfo> m_myGiftBox;
    History                   m_sent, m_asked;
};

}  // namespace bowling
