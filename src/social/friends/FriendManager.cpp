#include "social/friends/FriendManager.h"

#include "core/PhaseManager.h"
#include "core/ShardConfigInfo.h"
#include "core/define/Preferences.h"
#include "data/AccountManager.h"
#include "engine/storage/Preferences.h"
#include "modes/stages/StageInfoManager.h"
#include "net/game/OVNetwork.h"
#include "social/battles/PlayWithFriendManager.h"
#include "social/battles/PlayWithFriendsUI.h"
#include "social/friends/PanelFriendOnline.h"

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

// ---- who is heard of ----------------------------------------------------------------------------------------------

using AlarmType = PanelFriendOnline::AlarmType;

void FriendManager::ChangeFriendOnlineState(const std::string& uid, bool isOnline, int64_t chip, int level) {
    const FriendInfo* info = GetFriendInfo(uid);
    if (!info || info->IsOnline == isOnline) return;
    ChangeFriendOnlineState(uid, isOnline);
    const auto& rival     = PlayWithFriendManager::Instance()->CurrentOpponentInfo();
    const auto  phase     = PhaseManager::Instance()->CurrentPhase();
    const bool  isPlaying = phase == CommonDefine::Phase::GameReady || phase == CommonDefine::Phase::Game;
    if (!isOnline || (isPlaying && rival && rival->uid == uid)) return;
    if (int& alarms = m_onlineAlarms[uid]; alarms <= ShardConfigInfo::Instance()->FriendOnlineAlarmLimit()) {
        ++alarms;
        PlayWithFriendsUI::OpenFriendOnline(*info, chip, level, AlarmType::Online);
    }
}

const FriendInfo* FriendManager::GetOfflineChallenger() const {
    const FriendInfo* info = GetFriendInfo(PlayWithFriendManager::Instance()->OfflineChallenger.UID);
    return info && !info->FacebookUID.empty() && !info->IsOnline ? info : nullptr;
}

/// Nobody is told of twice for one visit.
const FriendInfo* FriendManager::GetOfflineConnecter() const {
    const DateTime since =
        OVNetwork::Instance()->ServerTime() - TimeSpan::FromMinutes(ShardConfigInfo::Instance()->OfflineLogoutMin());
    const std::string lastUID   = Preferences::Get(CommonDefine::playerpref_offlineConnecterUID, "");
    int64_t           lastVisit = 0;
    ReadValue(Preferences::Get(CommonDefine::playerpref_offlineConnecterDate, ""), lastVisit);
    const FriendInfo* first = nullptr;
    for (const auto& [uid, info] : m_friends) {
        if (info.FacebookUID.empty() || info.IsOnline || info.LastLoginTime <= since) continue;
        if (lastVisit > 0 && (uid == lastUID || info.LastLoginTime.Ticks() <= lastVisit)) continue;
        if (!first || info.LastLoginTime < first->LastLoginTime) first = &info;
    }
    if (!first) return nullptr;
    Preferences::Set(CommonDefine::playerpref_offlineConnecterUID, first->UID);
    Preferences::Set(CommonDefine::playerpref_offlineConnecterDate, std::to_string(first->LastLoginTime.Ticks()));
    return first;
}

bool FriendManager::OfflineFriendAlarm() {
    if (const FriendInfo* info = GetOfflineChallenger()) {
        const AccountManager& account   = *AccountManager::Instance();
        auto&                 challenge = PlayWithFriendManager::Instance()->OfflineChallenger;
        const auto            chosen    = StageInfoManager::Instance()->GetStageInfo(challenge.stageID);
        const auto            first     = StageInfoManager::Instance()->GetStageInfo(1);
        const bool            isOpen    = chosen && chosen->IsPlayPossible(account.Chip, account.Level) &&
                            chosen->IsPlayPossible(challenge.chip, challenge.level);
        const auto other = isOpen ? chosen : PlayWithFriendManager::GetPossibleStage(challenge.chip, challenge.level);
        // Who cannot afford the smallest hall is shown the way to more chips.
        if (other || (first && !first->IsPlayPossible(account.Chip, account.Level))) {
            challenge.stageID = other ? other->id : first->id;
            PlayWithFriendsUI::OpenFriendOnline(*info, 0, 0, AlarmType::Offline_Challenger);
            return true;
        }
    }
    const FriendInfo* visitor = GetOfflineConnecter();
    if (visitor) PlayWithFriendsUI::OpenFriendOnline(*visitor, 0, 0, AlarmType::Offline_Connecter);
    return visitor != nullptr;
}

FriendInfo* FriendManager::GetFriendInfo(int pid) {
    const auto found = std::find_if(m_friends.begin(), m_friends.end(), [&](const auto& one) { return one.second.PID == pid; });
    return found == m_friends.end() ? nullptr : &found->second;
}

}  // namespace bowling
