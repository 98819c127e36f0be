/*
 * Answers a search with one list of at most 20 entries, in which accounts come before the house's
 * people. The text is trimmed and folded once and then taken either as a game id or as the
 * beginning of a name, which decides how both groups are searched.
 */
#include "server/friends/PlayerSearch.h"

#include "engine/text/Unicode.h"
#include "engine/text/Words.h"
#include "protocol/FriendRecords.h"

namespace bowling {

PlayerSearch::PlayerSearch(House& house, Accounts& accounts) : Room(house), accounts(accounts) {
    Serve(stub.ReqeuestSearchPlayer, this, &PlayerSearch::OnSearch);
}

void PlayerSearch::OnSearch(Player& player, const std::string& text) {
    constexpr size_t               Most   = 20;
    const std::string              sought = engine::FoldCase(engine::Trimmed(text));
    const auto                     number = Accounts::PidOfAlias(sought);
    // A text that reads as a game id is not tried as a name, and an empty one finds nobody;
    // without that test an empty text would be the beginning of every name.
    const auto                     named  = number || sought.empty() ? std::vector<Account>() : accounts.Named(sought, Most);
    const auto                     taken  = players.Townspeople();
    std::vector<CSearchPlayerInfo> found;
    const auto                     add = [&](const Account& one) {
        found.push_back({.strUID         = Players::UIDFor(player, one.pid),
                                             .i32PID         = one.pid,
                                             .strNickName    = one.ShownName(),
                                             .strFacebookUID = PersonOfTown(one.social) ? one.social : "",
                                             .strCountryCode = one.country});
    };
    if (const auto one = number ? accounts.ByPid(*number) : Accounts::Found(); one && *one) add(**one);
    for (const Account& one : named) add(one);
    for (const HousePerson& person : HousePeople()) {
        // The name is folded like the text, so "an" finds Anna but not Joanna. Townspeople whose
        // place a player has taken are left out below, because that player's account stands for
        // them.
        const bool fits = number ? person.Pid() == *number : !sought.empty() && engine::FoldCase(person.name).starts_with(sought);
        if (fits && found.size() < Most && !taken.contains(person.Pid()))
            found.push_back(
                {Players::UIDFor(player, person.Pid()), person.Pid(), person.name, std::to_string(person.id), person.country});
    }
    player.Tell(&GS2C::NotifySearchPlayer, found);
}

}  // namespace bowling
