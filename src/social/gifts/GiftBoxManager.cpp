#include "social/gifts/GiftBoxManager.h"

namespace bowling {

void GiftBoxManager::UpdateGiftBoxInfo(const std::vector<CGiftBoxInfo>& gifts, const std::vector<CGiftBoxHistory>& sent,
                                       const std::vector<CGiftBoxHistory>& asked) {
    m_gifts.clear();
    GiftCount = 0;
    for (const CGiftBoxInfo& gift : gifts) AddGiftBox(gift);
    const auto file = [](const std::vector<CGiftBoxHistory>& entries, History& hearts, History& chips) {
        hearts.clear();
        chips.clear();
        for (const CGiftBoxHistory& entry : entries)
            (entry.rewardType == RewardType::Stamina ? hearts : chips)[entry.strFriendUID.text] = entry.dtExpireDate;
    };
    file(sent, SendStamina, SendChip);
    file(asked, ReqStamina, ReqChip);
}

void GiftBoxManager::AddGiftBox(const CGiftBoxInfo& gift) {
    m_gifts[gift.i64GiftIdx] = gift;
    GiftCount                = static_cast<int>(m_gifts.size());
}
void GiftBoxManager::RemoveGiftBox(int64_t index) {
    m_gifts.erase(index);
    GiftCount = static_cast<int>(m_gifts.size());
}

const CGiftBoxInfo* GiftBoxManager::GetGiftBox(int64_t index) const {
    const auto found = m_gifts.find(index);
    return found == m_gifts.end() ? nullptr : &found->second;
}

}  // namespace bowling
