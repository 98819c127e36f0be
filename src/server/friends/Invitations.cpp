/*
 * Rewards a player for inviting townspeople who do not play yet, and for waking friends who have
 * been away for long. Both handlers check each person against what the player's own values
 * remember, Invited by day and Woken by second, then write the new mark and pay. The limit for a
 * day and the total for the rewards are both counted from the Invited marks, so these must stay in
 * place after the day is over.
 */
#include "server/friends/Invitations.h"

#include "core/CommonDefine.h"
#include "core/ShardConfigInfo.h"
#include "server/rooms/Thanks.h"

namespace bowling {

using Deed = CommonDefine::RewardType;

static const ShardConfigInfo& Config() { return *ShardConfigInfo::Instance(); }
static int64_t                Today() { return UnixNow() / CommonDefine::DaytoSec; }

Invitations::Invitations(House& house, Friends& friends) : Room(house), friends(friends) {
    Serve(stub.NotifyFacebookInviteFriends, this, &Invitations::OnInvite);
    Serve(stub.NotifyFacebookInviteQuiescenceFriends, this, &Invitations::OnWake);
}

void Invitations::OnInvite(Player& player, const std::vector<std::string>& people) {
    const int  most       = Config().MaxDailyInviteCnt();
    // Invited holds the day number for each person, so today's invitations are the entries that
    // equal today.
    const auto countToday = [&] {
        return static_cast<int>(
            std::ranges::count_if(player.Of(Value::Invited), [](const auto& one) { return one.second == Today(); }));
    };
    const bool isConnected = friends.IsConnected(player.Pid());  // not for each of a long list: it asks the storage
    const auto townspeople = players.Townspeople();
    const int  before      = countToday();
    bool       isTooMany   = false;
    for (const std::string& id : people) {
        const HousePerson* person = PersonOfTown(id);
        const bool         isNew  = person && person->country.empty() && !townspeople.contains(person->Pid());
        // A mark of whatever day rules a person out, so each one pays a player once. People who
        // are skipped do not use up the limit.
        if (!isNew || player.Get(Value::Invited, person->id) || !isConnected) continue;
        isTooMany = countToday() >= most;
        // Tested just before a new person would be marked, so a list without new people does not
        // report the limit as reached. With a limit of 5 and 3 invited today, a list of 4 new ones
        // marks 2 and stops at the third.
        if (isTooMany) break;
        player.Set(Value::Invited, person->id, Today());
    }
    const int today = countToday(), count = today - before, total = static_cast<int>(player.Of(Value::Invited).size());
    const int chips = count * Config().InviteRewardChip();
    player.Add(Value::Chips, chips);
    // One more than he may have is how his client knows that there are no more today.
    player.Tell(&GS2C::NotifyFacebookInviteFriendResult, count > 0 || isTooMany, RewardType::Chip, chips, total,
                count == 0 && isTooMany ? most + 1 : today);
    // Every step up to the total qualifies, not just the highest: a call that brings the total
    // from 2 to 12 passes 3, 5 and 10 in turn. Without a new invitation in this call none is
    // looked at.
    for (const auto& [step, deed] : {std::pair(3, Deed::InviteFriends_3),
                                     {5, Deed::InviteFriends_5},
                                     {10, Deed::InviteFriends_10},
                                     {20, Deed::InviteFriends_20},
                                     {30, Deed::InviteFriends_30},
                                     {40, Deed::InviteFriends_40}})
        if (count > 0 && total >= step && Config().IsRewardPossible(deed)) Thanks::Pay(player, deed);
}

void Invitations::OnWake(Player& player, const std::string& id) {
    const HousePerson* person = PersonOfTown(id);
    if (!person) return;
    constexpr int64_t Day         = CommonDefine::DaytoSec;
    const auto        townspeople = players.Townspeople();
    const auto        taken       = townspeople.find(person->Pid());
    // If a player has taken this person's place, the bond is looked up with that player's number
    // instead of the house's.
    const int         pid         = taken == townspeople.end() ? person->Pid() : taken->second;
    const Bond        bond        = friends.BondWith(player.Pid(), pid);
    // His client counts the dates of its own calendar: the last of the days need not be a whole one.
    const bool isAwake   = bond.lastSeen > UnixNow() - Config().SleepUserDayCount() * Day,
               isTooSoon = player.Get(Value::Woken, person->id) > UnixNow() - (Config().FeedUserDayCount() - 1) * Day;
    if (!bond.isThrough || isAwake || isTooSoon) return;
    // The mark is set whether or not a reward is possible at the moment, so the wait starts with
    // the call itself. With a FeedUserDayCount of 7 he can be called again after 6 full days.
    player.Set(Value::Woken, person->id, UnixNow());
    if (Config().IsRewardPossible(Deed::InviteQuiescenceFriends)) Thanks::Pay(player, Deed::InviteQuiescenceFriends);
    constexpr int64_t Visit = 20 * 60;
    // Keep adds a minute of its own, so if he would not be there at both ends of the 20 minutes,
    // he is called for 21. Without life of their own this does nothing.
    friends.days.Keep(*person, UnixNow(), UnixNow() + Visit);  // he has heard it
}

}  // namespace bowling
