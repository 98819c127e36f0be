/*
 * Keeps the table of friends and decides whose coming, visit or challenge the player is told of.
 * UpdateFriendInfo sends the request, AddFriend takes in the records, and UpdateFriendComplete
 * marks the end. Names that the social network's list lacks go through a queue, with one request
 * under way at a time: UpdateName starts it and OnName carries it on. Notes go out through
 * PlayWithFriendsUI, which has the last word on whether one appears. Pointers to a record last
 * only until the table changes.
 */
#include "social/friends/FriendManager.h"

#include "core/PhaseManager.h"
#include "core/ShardConfigInfo.h"
#include "core/Utility.h"
#include "core/define/Preferences.h"
#include "data/AccountManager.h"
#include "engine/storage/Preferences.h"
#include "modes/stages/StageInfoManager.h"
#include "net/game/OVNetwork.h"
#include "social/battles/PlayWithFriendManager.h"
#include "social/battles/PlayWithFriendsUI.h"
#include "social/friends/PanelFriendOnline.h"
#include "social/network/FacebookManager.h"

namespace bowling {

// A change of account resets the whole object: names, invitations and alarm counts go along with
// the friends.
static const AccountSwitch::AtChange change([] { FriendManager::Instance()->ChangeAccount(); });

// ---- the list ------------------------------------------------------------------------------------------------------

void FriendManager::UpdateFriendInfo() {
    m_isUpdateFriendComplete = false;
    m_isUpdatingFriendInfo   = true;
    std::vector<std::string> ids;
    // The player's own id is left out. Without a login the request still goes out, with no ids,
    // since friends can also come from the game itself.
    if (AccountManager::Instance()->IsFacebookLogin())
        for (const FacebookFriend& one : FacebookManager::Instance()->AppFriendList())
            if (one.facebookId != *AccountManager::Instance()->FacebookID) ids.push_back(one.facebookId);
    OVNetwork::Instance()->RequestFriendsInfo(ids);
}

void FriendManager::AddFriend(FriendInfo info) {
    // The first record for a uid stays, and a second one is ignored. The name is set on the stored
    // record, not on the argument.
    if (!GetFriendInfo(info.uid)) UpdateName(m_friendInfos.emplace_back(std::move(info)));
}

FriendInfo* FriendManager::Find(const std::string& uid) {
    const auto found = std::ranges::find(m_friendInfos, uid, &FriendInfo::uid);
    return found == m_friendInfos.end() ? nullptr : &*found;
}
const FriendInfo* FriendManager::GetFriendInfo(const std::string& uid) const {
    const auto found = std::ranges::find(m_friendInfos, uid, &FriendInfo::uid);
    return found == m_friendInfos.end() ? nullptr : &*found;
}
const FriendInfo* FriendManager::GetFriendInfo(int pid) const {
    const auto found = std::ranges::find(m_friendInfos, pid, &FriendInfo::pid);
    return found == m_friendInfos.end() ? nullptr : &*found;
}

const std::vector<std::string>& FriendManager::GetStageUser(int stageID) const {
    // Lives as long as the program, so a stage without friends can also be answered with a
    // reference.
    static const std::vector<std::string> nobody;
    const auto                            found = m_dictStageFriends.find(stageID);
    return found == m_dictStageFriends.end() ? nobody : found->second;
}

// An unknown uid is passed over in silence. Changed is not raised here, so that is left to the
// caller.
void FriendManager::Set(const std::string& uid, bool FriendInfo::*mark, bool value) {
    if (FriendInfo* info = Find(uid)) info->*mark = value;
}

int FriendManager::GetOnlineFriendCount() const {
    return static_cast<int>(std::ranges::count_if(
        m_friendInfos, [](const FriendInfo& one) { return one.isOnline && one.isAccept && !one.isBlocked; }));
}

int FriendManager::FBFriendCount() {
    if (!AccountManager::Instance()->IsFacebookLogin()) return 0;
    const std::string& mine = *AccountManager::Instance()->FacebookID;
    return static_cast<int>(std::ranges::count_if(FacebookManager::Instance()->AppFriendList(),
                                                  [&](const FacebookFriend& one) { return one.facebookId != mine; }));
}

// ---- names ---------------------------------------------------------------------------------------------------------

void FriendManager::UpdateName(FriendInfo& info) {
    // The network's current list comes first, then a name it told earlier. With neither, the
    // record gets by on its uid until OnName.
    const auto            known  = m_names.find(info.facebookId);
    const FacebookFriend* person = FacebookManager::Instance()->GetAppFriendInfo(info.facebookId);
    info.name          = Utility::ShownName(person ? person->name : known != m_names.end() ? known->second : "", info.uid);
    info.isUpdatedName = !info.isFacebookLogin() || person || known != m_names.end();
    // An id that is already waiting is not queued twice; its answer reaches every record that
    // bears it.
    if (info.isUpdatedName || std::ranges::find(m_nameless, info.facebookId) != m_nameless.end()) return;
    m_nameless.push_back(info.facebookId);
    // A length of 1 means that nothing was under way. With more, the pending answer leads to the
    // next request through OnName.
    if (m_nameless.size() == 1) AskName();
}

void FriendManager::AskName() {
    if (!m_nameless.empty()) FacebookManager::Instance()->GetUserName(m_nameless.front(), Bind<&FriendManager::OnName>(this));
}

void FriendManager::OnName(bool isKnown, const std::string& name) {
    if (m_nameless.empty()) return;  // another account is here meanwhile
    // Taken out before the pop, which destroys the entry, and needed below to find the records.
    const std::string id = std::move(m_nameless.front());
    m_nameless.pop_front();
    if (isKnown) m_names[id] = name;  // else the next table asks again: the network may only have been away
    for (FriendInfo& info : m_friendInfos) {
        if (info.facebookId != id) continue;
        if (isKnown) info.name = Utility::ShownName(name, info.uid);
        // Set after a failed request too: the record keeps the name it has, and nothing more is
        // awaited for it.
        info.isUpdatedName = true;
    }
    Changed();
    // The answered id has left the queue, so this asks for the next one, or ends the chain if none
    // waits.
    AskName();
}

// ---- who is heard of ----------------------------------------------------------------------------------------------

using AlarmType = PanelFriendOnline::AlarmType;

void FriendManager::ChangeFriendOnlineState(const std::string& uid, bool isOnline, int64_t chip, int level) {
    FriendInfo* info = Find(uid);
    // A repeated message changes nothing, so the time of the real change is kept and no second
    // note appears.
    if (!info || info->isOnline == isOnline) return;
    info->isOnline        = isOnline;
    info->lastLoginTime   = OVNetwork::Instance()->ServerTime();
    const auto& rival     = PlayWithFriendManager::Instance()->CurrentOpponentInfo();
    const auto  phase     = PhaseManager::Instance()->CurrentPhase();
    const bool  isPlaying = phase == CommonDefine::Phase::GameReady || phase == CommonDefine::Phase::Game;
    // The record is up to date by now, but during the match with this very friend neither a note
    // nor Changed follows.
    if (isPlaying && rival && rival->uid == uid) return;
    // The order matters: IsNewAlarm counts as it answers, so it is asked only when somebody comes,
    // not when he goes.
    if (isOnline && IsNewAlarm(uid)) PlayWithFriendsUI::OpenFriendOnline(*info, chip, level, AlarmType::Online);
    Changed();
}

/// Who comes and goes all the time is not announced each time.
bool FriendManager::IsNewAlarm(const std::string& uid) {
    int& alarms = m_dicFriondAlarm[uid];
    // The count is compared before it grows: with a limit of 3, counts 0 to 3 pass, and the fifth
    // coming is silent.
    if (alarms > ShardConfigInfo::Instance()->FriendOnlineAlarmLimit()) return false;
    ++alarms;
    return true;
}

/// Of others no note tells, and they must not take the place of one who is told of.
static bool IsToldOf(const FriendInfo& info) {
    return info.friendType == CommonDefine::FriendType::FacebookFriend && !info.isBlocked && !info.isOnline;
}

const FriendInfo* FriendManager::GetOfflineChallenger() const {
    // The challenger may have left the table since; then there is nobody to tell of.
    const FriendInfo* info = GetFriendInfo(PlayWithFriendManager::Instance()->OfflineChallenger.UID);
    return info && IsToldOf(*info) ? info : nullptr;
}

/// Nobody is told of twice for one visit.
const FriendInfo* FriendManager::GetOfflineConnecter() const {
    // With 30 minutes and a server time of 12:00, a friend last seen at 11:40 is considered and
    // one at 11:20 is not.
    const DateTime since =
        OVNetwork::Instance()->ServerTime() - TimeSpan::FromMinutes(ShardConfigInfo::Instance()->OfflineLogoutMin());
    const std::string lastUID   = Preferences::Get(CommonDefine::playerpref_offlineConnecterUID, "");
    int64_t           lastVisit = 0;
    ReadValue(Preferences::Get(CommonDefine::playerpref_offlineConnecterDate, ""), lastVisit);
    const FriendInfo* first = nullptr;
    for (const FriendInfo& info : m_friendInfos) {
        if (!IsToldOf(info) || info.lastLoginTime <= since) continue;
        // Once somebody has been told of, he and all visits up to that time are passed over; a
        // lastVisit of 0 leaves everybody in.
        if (lastVisit > 0 && (info.uid == lastUID || info.lastLoginTime.Ticks() <= lastVisit)) continue;
        // The oldest visit wins, so later ones keep their turn. Of 11:40 and 11:50 the first call
        // gives 11:40 and stores it, and the next can still give 11:50; the other way round, 11:40
        // would be lost.
        if (!first || info.lastLoginTime < first->lastLoginTime) first = &info;
    }
    if (!first) return nullptr;
    // Asking uses the visit up, although the method is const: a second call gives another friend
    // or none.
    Preferences::Set(CommonDefine::playerpref_offlineConnecterUID, first->uid);
    Preferences::Set(CommonDefine::playerpref_offlineConnecterDate, std::to_string(first->lastLoginTime.Ticks()));
    return first;
}

bool FriendManager::OfflineFriendAlarm() {
    // A challenge goes before a visit. If no stage suits it, the visitor below gets his turn.
    if (const FriendInfo* info = GetOfflineChallenger()) {
        const AccountManager& account   = *AccountManager::Instance();
        auto&                 challenge = PlayWithFriendManager::Instance()->OfflineChallenger;
        const auto            chosen    = StageInfoManager::Instance()->GetStageInfo(challenge.stageID);
        const auto            first     = StageInfoManager::Instance()->GetStageInfo(1);
        // The hall he chose counts only if both can enter it, each by his own chips and level;
        // otherwise the dearest one open to both is taken.
        const bool            isOpen    = chosen && chosen->IsPlayPossible(account.Chip, account.Level) &&
                            chosen->IsPlayPossible(challenge.chip, challenge.level);
        const auto other = isOpen ? chosen : PlayWithFriendManager::GetPossibleStage(challenge.chip, challenge.level);
        // Who cannot afford the smallest hall is shown the way to more chips.
        if (other || (first && !first->IsPlayPossible(account.Chip, account.Level))) {
            // The stage is replaced in the stored challenge before the note opens. Where no common
            // hall exists, the condition above guarantees that first is there.
            challenge.stageID = other ? other->id : first->id;
            // The zeros stand in for chips and level; the challenger's own remain in
            // OfflineChallenger.
            PlayWithFriendsUI::OpenFriendOnline(*info, 0, 0, AlarmType::Offline_Challenger);
            return true;
        }
    }
    const FriendInfo* visitor = GetOfflineConnecter();
    if (visitor) PlayWithFriendsUI::OpenFriendOnline(*visitor, 0, 0, AlarmType::Offline_Connecter);
    return visitor != nullptr;
}

}  // namespace bowling
