/*
 * Decides which offer the lobby makes to a player who is logged in to the social network, and
 * remembers by kind what was offered today. Init restores the day and its counts, Open leads to
 * OpenOnce, which checks the conditions for the place, and Offer opens the popup and saves the
 * count. The day is compared again at each opening, so a game left running past midnight starts
 * with fresh counts.
 */
#include "social/friends/DailyPopupUI.h"

#include "core/ShardConfigInfo.h"
#include "core/Utility.h"
#include "data/AccountManager.h"
#include "engine/formats/Json.h"
#include "engine/storage/Preferences.h"
#include "social/friends/FriendManager.h"
#include "social/friends/InviteFriendManager.h"
#include "social/gifts/GiftBoxManager.h"
#include "ui/Patience.h"
#include "ui/PopupUI.h"

namespace bowling {

using CommonDefine::DailyLocation;

static constexpr const char *DayKey = "playerpref_HistoryDayCount", *CountsKey = "playerprefs_DayShowPossibleCount";
static constexpr int         MostInvitesADay = 19;

void DailyPopupUI::Init() {
    m_dictDayCount.clear();
    m_nHistoryDayCount = Preferences::Get(DayKey, 0);
    // Counts stored on another day no longer matter, so they are dropped before they are parsed.
    if (m_nHistoryDayCount != Utility::DayCount()) return BeginDay(Utility::DayCount());
    const auto counts = Json::Parse(Preferences::Get(CountsKey, ""));
    if (!counts) return;
    for (const Json& count : counts->Items()) m_dictDayCount[count["key"].To<int>()] = count["value"].To<int>();
}

// The new day is kept in memory alone; Offer writes it with the first count. A start before that
// finds the old day and begins again, which loses nothing.
void DailyPopupUI::BeginDay(int today) {
    m_dictDayCount.clear();
    m_nHistoryDayCount = today;
    Preferences::Set(CountsKey, std::string_view());
}

/// Is there a friend who can get a heart, or be asked for one?
static bool HasFriendForHearts() {
    const GiftBoxManager& gifts = *GiftBoxManager::Instance();
    return std::ranges::any_of(FriendManager::Instance()->FriendInfos(), [&](const FriendInfo& one) {
        return one.CanGetGifts() && (gifts.CanSend(RewardType::Stamina, one.uid) || gifts.CanReq(RewardType::Stamina, one.uid));
    });
}

void DailyPopupUI::OpenOnce(DailyLocation location) {
    if (!FacebookManager::Instance()->IsLoggedIn() || !Patience::Bears(Patience::Wish)) return;
    if (m_nHistoryDayCount != Utility::DayCount()) BeginDay(Utility::DayCount());
    const AccountManager& account   = *AccountManager::Instance();
    // The bound is inclusive: with 19 invitations sent today the player may still be asked, with
    // 20 no more.
    const bool            mayInvite = account.DailyInviteCnt <= MostInvitesADay && !InviteFriendManager::Invitable().empty();
    if (location == DailyLocation::MainMenu && account.ConnectCount >= 4 && account.GamePlayCount >= 3 && mayInvite)
        Offer(Kind::InviteFromMenu);
    if (location != DailyLocation::Challenge1 || account.ConnectCount < 2) return;

    const GiftBoxManager& gifts     = *GiftBoxManager::Instance();
    const int             most      = ShardConfigInfo::Instance()->DailyMaxSend();
    const bool            hasFriend = HasFriendForHearts();
    // One of the two counts below the daily limit is enough. If hearts were already offered today,
    // Offer returns false and nothing else opens, since the invitation below needs a player
    // without such a friend.
    if (hasFriend && (gifts.SendCount(RewardType::Stamina) < most || gifts.ReqCount(RewardType::Stamina) < most) &&
        Offer(Kind::SendHearts))
        return;
    if (!hasFriend && mayInvite) Offer(Kind::InviteFromChallenge);
}

bool DailyPopupUI::Offer(Kind kind) {
    int& count = m_dictDayCount[static_cast<int>(kind)];
    // One offer of each kind a day; a refusal here costs no patience.
    if (count > 0) return false;
    if (kind == Kind::SendHearts) PopupUI::OpenSendStaminaPopup();
    if (kind == Kind::InviteFromMenu) PopupUI::OpenInviteFriendFacebookReward();  // who comes to play is only asked
    if (kind == Kind::InviteFromChallenge) PopupUI::OpenInviteFriendFacebook(false);

    Patience::Spend(Patience::Wish);

    ++count;
    Json counts = Json::List();
    for (const auto& [which, times] : m_dictDayCount)
        if (times > 0) counts.Add(Json::Object{{"key", which}, {"value", times}});
    // Day and counts are written together, so that Init can tell which day the counts belong to.
    Preferences::Set(DayKey, m_nHistoryDayCount);
    Preferences::Set(CountsKey, counts.Write());
    return true;
}

}  // namespace bowling
