// The friends in the social network, and when those who sleep were woken last.
#include "core/ShardConfigInfo.h"
#include "core/Utility.h"
#include "engine/formats/Json.h"
#include "engine/math/Random.h"
#include "engine/storage/Files.h"
#include "social/network/FacebookManager.h"

namespace bowling {

static std::string FeedDayFile() { return Files::CacheFolder() + "/FeedDayToFriend"; }

// A loaded list answers at once, until ForgetFriends takes the flag back. Only OnFriends calls
// `done`; the invitable friends come by a request of their own and may still be on their way then.
void FacebookManager::GetFriendList(const LoginCallback& done) {
    if (m_isFriendListLoaded) return done(true);
    m_getFriendListDelegate = done;
    SocialNetwork& network  = Service<SocialNetwork>();
    network.Get("/me/invitable_friends?limit=5000", Bind<&FacebookManager::OnInvitable>(this));
    network.Get("/me/friends?fields=installed,name,id&limit=5000", Bind<&FacebookManager::OnFriends>(this));
}

void FacebookManager::OnFriends(const SocialNetwork::Reply& reply) {
    m_appFriend.clear();
    // An error leaves the flag off and the list empty, so the next GetFriendList asks again. The
    // callback is called either way, because a sign-in waits for it.
    m_isFriendListLoaded = reply.error.empty();
    const Json answer    = Json::Parse(reply.text).value_or(Json());
    if (m_isFriendListLoaded)
        for (const Json& one : answer["data"].Items())
            if (one["installed"].To<bool>() && one["id"].IsText() && one["name"].IsText())
                m_appFriend.push_back({one["id"].Text(), one["name"].Text()});
    // The order differs from one loading to the next, so a position in the list says nothing about
    // a friend.
    Random::Shuffle(m_appFriend);
    m_getFriendListDelegate(m_isFriendListLoaded);
}

void FacebookManager::OnInvitable(const SocialNetwork::Reply& reply) {
    m_invitableFriend.clear();
    // An error only leaves this list empty. Nobody is told, as no step of the sign-in waits for
    // it.
    if (!reply.error.empty()) return;
    const Json answer = Json::Parse(reply.text).value_or(Json());
    for (const Json& one : answer["data"].Items()) {
        if (!one["id"].IsText() || !one["name"].IsText() || !one.Find("picture")) continue;
        const Json& picture = one["picture"]["data"];
        // Both fields have to be there. If one is missing, the friend counts as having the default
        // picture and gets an empty address.
        const bool  isKnown = picture.Find("is_silhouette") && picture.Find("url");
        m_invitableFriend.push_back({one["id"].Text(), one["name"].Text(), !isKnown || picture["is_silhouette"].To<bool>(),
                                     isKnown ? picture["url"].Text() : ""});
    }
}

void FacebookManager::ForgetFriends() {
    m_isFriendListLoaded = false;
    m_appFriend.clear();
    m_invitableFriend.clear();
}

const FacebookFriend* FacebookManager::GetAppFriendInfo(const std::string& facebookId) const {
    // The pointer leads into m_appFriend, so it holds only until the list is loaded or forgotten
    // again; don't keep it.
    const auto found = std::ranges::find(m_appFriend, facebookId, &FacebookFriend::facebookId);
    return found == m_appFriend.end() ? nullptr : &*found;
}

// ---- friends who sleep

void FacebookManager::LoadFeedDays() {
    // Cleared first, so a missing or unreadable file leaves an empty map, and then everybody may
    // be woken.
    m_dictFeedDayToFriend.clear();
    const Json days = Json::Parse(Files::Read(FeedDayFile()).value_or("")).value_or(Json());
    for (const auto& [id, day] : days.Members()) m_dictFeedDayToFriend[id] = day.To<int>();
}

bool FacebookManager::CanFeedToFriend(const std::string& facebookId) const {
    const auto last  = m_dictFeedDayToFriend.find(facebookId);
    const int  today = Utility::DayCount();
    // With a count of 7 and a last day of 100, day 106 gives no and day 107 gives yes. If the
    // clock now says 90, the difference is -10 and would block the friend until day 107; the last
    // test lets him through instead.
    return last == m_dictFeedDayToFriend.end() || today - last->second >= ShardConfigInfo::Instance()->FeedUserDayCount() ||
           last->second > today;  // the clock was ahead then
}

// Starts the wait anew from today. The whole map is written each time, so days that were loaded
// earlier are kept.
void FacebookManager::Save_FeedDayToFriend(const std::string& facebookId) {
    m_dictFeedDayToFriend[facebookId] = Utility::DayCount();
    Json days{Json::Object()};
    for (const auto& [id, day] : m_dictFeedDayToFriend) days.Set(id, day);
    Files::WriteAtomic(FeedDayFile(), days.Write());
}

}  // namespace bowling
