// The player's friends, as the game server tells them.
#pragma once

#include "core/SceneComponent.h"
#include "core/define/Player.h"
#include "engine/time/DateTime.h"

#include <deque>
#include <map>
#include <set>

namespace bowling {

struct FriendInfo {
    std::string              uid;  ///< as the server names the friend to this player
    int                      pid = 0;
    std::string              name;  ///< the uid for whom the social network does not know
    CommonDefine::FriendType friendType = CommonDefine::FriendType::InGameFriend;
    std::string              facebookId, countryCode;
    bool                     isAccept = false, isBlocked = false;            ///< not accepted: he asks to be a friend
    DateTime                 lastLoginTime;                                  ///< when he came, or went
    int                      i32WinCnt = 0, i32LoseCnt = 0, i32DrawCnt = 0;  ///< of the player against the friend
    bool                     isOnline = false, isOnLineOnOff = true;         ///< there now; the player may be told of it
    bool                     isUpdatedName = false;                          ///< until then the name may still change

    bool isFacebookLogin() const { return !facebookId.empty(); }
    /// Hearts and chips go to friends in the social network alone.
    bool CanGetGifts() const { return isAccept && !isBlocked && isFacebookLogin(); }
};

/// A new table replaces all records: whoever shows a friend keeps his uid.
class FriendManager : public OVSingleton<FriendManager> {
public:
    /// Raised when somebody has come into the list or left it, and when anything else about a friend is new.
    inline static Event<> ListChanged, Changed;

    // ---- the list, in the server's order; friends whom it lacks change nothing
    /// Asks the server for it.
    void UpdateFriendInfo();
    void UpdateFriendComplete() { m_isUpdateFriendComplete = true, m_isUpdatingFriendInfo = false; }
    /// The answer is here, or still under way.
    bool              IsUpdateFriendComplete() const { return m_isUpdateFriendComplete; }
    bool              IsUpdatingFriendInfo() const { return m_isUpdatingFriendInfo; }
    void              ClearFriend() { m_friendInfos.clear(); }
    void              ChangeAccount() { *this = {}; }
    void              AddFriend(FriendInfo info);
    const auto&       FriendInfos() const { return m_friendInfos; }
    const FriendInfo* GetFriendInfo(const std::string& uid) const;
    /// By the number that a match shows.
    const FriendInfo* GetFriendInfo(int pid) const;
    /// Who only asks can still be asked: then both want it.
    bool IsFriend(int pid) const {
        const FriendInfo* info = GetFriendInfo(pid);
        return info && info->isAccept;
    }

    void AcceptInviteFriend(const std::string& uid) { Set(uid, &FriendInfo::isAccept, true); }
    void RefuseInviteFriend(const std::string& uid) {
        std::erase_if(m_friendInfos, [&](auto& one) { return one.uid == uid; });
    }
    void BlockFriend(const std::string& uid) { Set(uid, &FriendInfo::isBlocked, true); }
    void UnBlockFriend(const std::string& uid) { Set(uid, &FriendInfo::isBlocked, false); }

    /// Whom the player has asked in this run: nobody is asked twice.
    void InvitedFriend(int pid) {
        m_listInvitedPID.insert(pid);
        Changed();
    }
    bool IsInvited(int pid) const { return m_listInvitedPID.contains(pid); }
    /// Those in the social network who have the game.
    static int FBFriendCount();

    // ---- who is there
    int  GetOnlineFriendCount() const;
    void ChangeFriendOnlineState(const std::string& uid, bool isOnline) { Set(uid, &FriendInfo::isOnline, isOnline); }
    /// The same, and the player hears of it.
    void ChangeFriendOnlineState(const std::string& uid, bool isOnline, int64_t chip, int level);
    void ChangeFriendOnlineOnOff(const std::string& uid, bool isShown) { Set(uid, &FriendInfo::isOnLineOnOff, isShown); }
    /// Tells who wanted to play while the player was away, or else who was there a moment ago; false if there was nobody.
    bool OfflineFriendAlarm();
    void ClearStageFriends() { m_dictStageFriends.clear(); }
    void AddStageFriend(int stageID, const std::string& uid) { m_dictStageFriends[stageID].push_back(uid); }
    /// Who plays there.
    const std::vector<std::string>& GetStageUser(int stageID) const;

private:
    FriendInfo*       Find(const std::string& uid);
    void              Set(const std::string& uid, bool FriendInfo::*mark, bool value);
    bool              IsNewAlarm(const std::string& uid);
    const FriendInfo* GetOfflineChallenger() const;
    const FriendInfo* GetOfflineConnecter() const;

    void UpdateName(FriendInfo& info);
    void AskName();
    void OnName(bool isKnown, const std::string& name);

    std::vector<FriendInfo>                 m_friendInfos;
    std::map<std::string, std::string>      m_names;     // that the social network has told, by its ids
    std::deque<std::string>                 m_nameless;  // of whom it is asked, one after another
    std::set<int>                           m_listInvitedPID;
    std::map<int, std::vector<std::string>> m_dictStageFriends;
    std::map<std::string, int>              m_dicFriondAlarm;  // how often each was announced in this run
    bool                                    m_isUpdateFriendComplete = false, m_isUpdatingFriendInfo = false;
};

}  // namespace bowling
