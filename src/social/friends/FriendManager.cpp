#include "social/friends/FriendManager.h"

#include "net/game/OVNetwork.h"

namespace bowling {

void FriendManager::UpdateFriendInfo() {
    m_isUpdating = true;
    OVNetwork::Instance()->RequestFriendsInfo({});
}

const FriendInfo* FriendManager::GetFriendInfo(const std::string& uid) const {
    const auto found = m_friends.find(uid);
    return found == m_friends.end() ? nullptr : &found->second;
}

const std::vector<std::string>* FriendManager::GetStageFriends(int stageID) const {
    const auto found = m_stageFriends.find(stageID);
    return found == m_stageFriends.end() ? nullptr : &found->second;
}

void FriendManager::Set(const std::string& uid, bool FriendInfo::*mark, bool value) {
    if (const auto found = m_friends.find(uid); found != m_friends.end()) found->second.*mark = value;
}

FriendInfo* FriendManager::GetFriendInfo(int pid) {
    const auto found = std::find_if(m_friends.begin(), m_friends.end(), [&](const auto& one) { return one.second.PID == pid; });
    return found == m_friends.end() ? nullptr : &found->second;
}

}  // namespace bowling
