// The gifts that wait for the player.
#pragma once

#include "core/SceneComponent.h"
#include "protocol/FriendRecords.h"

#include <map>

namespace bowling {

class GiftBoxManager : public OVSingleton<GiftBoxManager> {
public:
    /// By friend: until when no other heart or chip can be sent to him, or asked of him.
    using History = std::map<std::string, DateTime>;

    void                UpdateGiftBoxInfo(const std::vector<CGiftBoxInfo>& gifts, const std::vector<CGiftBoxHistory>& sent,
                                          const std::vector<CGiftBoxHistory>& asked);
    void                AddGiftBox(const CGiftBoxInfo& gift);
    void                RemoveGiftBox(int64_t index);
    const CGiftBoxInfo* GetGiftBox(int64_t index) const;
    const auto&         Gifts() const { return m_gifts; }
    void                ChangeAccount() { *this = {}; }

    int GiftCount = 0;

    // ---- after a gift or a request went out
    History SendStamina, SendChip, ReqStamina, ReqChip;

private:
    std::map<int64_t, CGiftBoxInfo> m_gifts;
};

}  // namespace bowling
