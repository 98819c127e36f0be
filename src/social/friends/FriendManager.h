// The player's friends, as the game server tells them.
#pragma once

#include "core/SceneComponent.h"
#include "core/define/Player.h"
#include "engine/time/DateTime.h"

#include <map>
#include <set>

namespace bowling {

struct FriendInfo {
    std::string              UID;  ///< as the server names the friend to this player
    int                      PID        = 0;
    CommonDefine::FriendType friendType = CommonDefine::FriendType::InGameFriend;
    std::string              FacebookUID, CountryCode;
    bool                     IsAccept = false, IsBlock = false;
    DateTime                 LastLoginTime;
    int                      WinCount = 0, LoseCount = 0, DrawCount = 0;  ///< of the player against the friend
    bool                     IsOnline = false, IsShowOnline = true;
};

class FriendManager : public OVSingleton<FriendManager> {
public:
    // ---- the list; friends whom it lacks change nothing
    /// Asks the server for it.
    void              UpdateFriendInfo();
    void              UpdateFriendComplete() { m_isUpdating = false; }
    bool              IsUpdating() const { return m_isUpdating; }
    void              ClearFriend() { m_friends.clear(); }
    void              ChangeAccount() { *this = {}; }
    void              AddFriend(const FriendInfo& info) { m_friends.try_emplace(info.UID, info); }
    const FriendInfo* GetFriendInfo(const std::string& uid) const;
    /// By the number that a match shows.
    FriendInfo* GetFriendInfo(int pid);
    bool        IsFriend(int pid) { return GetFriendInfo(pid) != nullptr; }
    const auto& Friends() const { return m_friends; }

    void AcceptInviteFriend(const std::string& uid) { Set(uid, &FriendInfo::IsAccept, true); }
    void RefuseInviteFriend(const std::string& uid) { m_friends.erase(uid); }
    void BlockFriend(const std::string& uid) { Set(uid, &FriendInfo::IsBlock, true); }
    void UnBlockFriend(const std::string& uid) { Set(uid, &FriendInfo::IsBlock, false); }

    /// Whom the player has asked in this run: nobody is asked twice.
    void InvitedFriend(int pid) { m_invited.insert(pid); }
    bool IsInvited(int pid) const { return m_invited.contains(pid); }

    // ---- who is there
    int GetOnlineFriendCount() const {
        return static_cast<int>(
            std::count_if(m_friends.begin(), m_friends.end(), [](const auto& one) { return one.second.IsOnline; }));
    }
    void ChangeFriendOnlineState(const std::string& uid, bool isOnline) { Set(uid, &FriendInfo::IsOnline, isOnline); }
    /// The same, and the player hears of it.
    void ChangeFriendOnlineState(const std::string& uid, bool isOnline, int64_t chip, int level);
    void ChangeFriendOnlineOnOff(const std::string& uid, bool isShown) { Set(uid, &FriendInfo::IsShowOnline, isShown); }
    /// Tells who wanted to play while the player was away, or else who was there a moment ago; false if there was nobody.
    bool OfflineFriendAlarm();
    void ClearStageFriends() { m_stageFriends.clear(); }
    void AddStageFriend(int stageID, const std::string& uid) { m_stageFriends[stageID].push_back(uid); }
    /// Who plays there; none for nobody.
    const std::vector<std::string>* GetStageFriends(int stageID) const;

private:
    void              Set(const std::string& uid, bool FriendInfo::*mark, bool value);
    const FriendInfo* GetOfflineChallenger() const;
    const FriendInfo* GetOfflineConnecter() const;

    std::map<std::string, FriendInfo>       m_friends;
    std::set<int>                           m_invited;
    std::map<int, std::vector<std::string>> m_stageFriends;
    std::map<std::string, int>              m_onlineAlarms;  // in this run
    bool                                    m_isUpdating = false;
};

}  // namespace bowling
