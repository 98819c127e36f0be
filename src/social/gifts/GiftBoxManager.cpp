/*
 * Keeps the player's gifts, and for each kind and friend the time until which sending or asking is
 * closed. The server's lists replace everything at once, and later calls change single entries;
 * both raise Changed so that screens can follow. Whether a friend is open is worked out on demand
 * against server time.
 */
#include "social/gifts/GiftBoxManager.h"

#include "data/AccountSwitch.h"
#include "net/game/OVNetwork.h"
#include "social/gifts/GiftRules.h"

namespace bowling {

static const AccountSwitch::AtChange change([] { GiftBoxManager::Instance()->ChangeAccount(); });

/// What friends do not give each other counts as chips.
static RewardType KindOf(RewardType what) { return GiftRulesOf(what) ? what : RewardType::Chip; }

// Replaces the whole state, so nothing old survives. Changed is static and keeps its handlers
// through the reset. If two entries share kind and friend, the later one counts.
void GiftBoxManager::UpdateGiftBoxInfo(const std::vector<CGiftBoxInfo>& gifts, const std::vector<CGiftBoxHistory>& sent,
                                       const std::vector<CGiftBoxHistory>& asked) {
    *this       = {};
    m_myGiftBox = gifts;
    for (const CGiftBoxHistory& entry : sent) m_sent[{KindOf(entry.rewardType), entry.strFriendUID.text}] = entry.dtExpireDate;
    for (const CGiftBoxHistory& entry : asked) m_asked[{KindOf(entry.rewardType), entry.strFriendUID.text}] = entry.dtExpireDate;
    Changed();
}

void GiftBoxManager::AddGiftBox(const CGiftBoxInfo& gift) {
    // A gift whose index is known is overwritten in its place, so it appears once and keeps its
    // position.
    const auto same = std::ranges::find(m_myGiftBox, gift.i64GiftIdx, &CGiftBoxInfo::i64GiftIdx);
    same == m_myGiftBox.end() ? m_myGiftBox.push_back(gift) : void(*same = gift);
    Changed();
}
void GiftBoxManager::RemoveGiftBox(int64_t index) {
    std::erase_if(m_myGiftBox, [index](const CGiftBoxInfo& gift) { return gift.i64GiftIdx == index; });
    Changed();
}
// The pointer leads into the vector: do not keep it across an add, removal or update.
const CGiftBoxInfo* GiftBoxManager::GetGiftBox(int64_t index) const {
    const auto found = std::ranges::find(m_myGiftBox, index, &CGiftBoxInfo::i64GiftIdx);
    return found == m_myGiftBox.end() ? nullptr : &*found;
}

void GiftBoxManager::SetSendTime(RewardType what, const std::string& uid, DateTime until) {
    m_sent[{KindOf(what), uid}] = until;
    Changed();
}
void GiftBoxManager::SetReqTime(RewardType what, const std::string& uid, DateTime until) {
    m_asked[{KindOf(what), uid}] = until;
    Changed();
}

bool GiftBoxManager::IsOpen(const History& history, RewardType what, const std::string& uid) {
    // No entry means open, and so does an end time equal to now.
    const auto closed = history.find({what, uid});
    return closed == history.end() || closed->second <= OVNetwork::Instance()->ServerTime();
}
// Entries that have run out stay in the map but are not counted: of three for hearts, one of them
// past, 2 remain.
int GiftBoxManager::ClosedCount(const History& history, RewardType what) {
    return static_cast<int>(std::ranges::count_if(history, [&](const auto& entry) {
        const auto& [kind, uid] = entry.first;
        return kind == what && !IsOpen(history, kind, uid);
    }));
}

}  // namespace bowling
