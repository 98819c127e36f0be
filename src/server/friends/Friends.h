#pragma once

#include "protocol/ErrorCodes.h"
#include "server/friends/HouseDays.h"
#include "server/matches/Matches.h"

#include <set>

namespace bowling {

/// What somebody has to do with another one, from his side.
struct Bond {
    int         pid = 0;            ///< the other one
    std::string person, country;    ///< of the town, or a stranger of the house; empty for whom the network does not know
    int64_t     lastSeen  = 0;      ///< Unix seconds; who is there came then. 0: there is nobody with that number
    bool        isThrough = false;  ///< friends through the social network
    bool        hasAsked = false, asks = false;  ///< to be friends; the other one's request waits
    bool        isFriend  = false;
    bool        isBlocked = false, hasBlocked = false;  ///< the second: he is blocked by the other one
    int         wins = 0, losses = 0, draws = 0;
};

/// Who is whose friend. Connected players belong to the town, where everybody knows everybody; others find each other in the
/// game. All of it goes by numbers, for most friends are away, and the house's people are no players.
class Friends final : public Room {
public:
    Friends(House& house, Matches& matches);

    /// With everybody he has to do with; or only with the house's people.
    std::vector<Bond> BondsOf(int pid, bool isWithHouse = false);
    Bond              BondWith(int pid, int other);
    /// Who of them could get a gift from him: friends of whom neither has blocked the other.
    std::set<int> OpenTo(int pid, const Json& others);
    bool          AreFriends(int pid, int other) { return BondWith(pid, other).isFriend; }
    /// Who has him in his table, as a friend or with a request.
    std::vector<int> KnownBy(int pid);
    /// Sends somebody his table anew, if he is there.
    void TellTable(int pid);
    /// Is he a person of the town?
    bool IsConnected(int pid) const;

    /// One of the house's people wants to be friends too, or asks first.
    void Ask(const HousePerson& person, int pid);
    /// A battle between friends has ended; nobody has won a draw.
    void Count(int one, int other, int winner);
    /// He has connected: he and those whom he knows now get new tables.
    void OnConnected(const Player& player);

    /// That he has come or gone.
    void TellFriends(const Player& about, bool isThere);
    /// Does a request to be friends wait for him? Any thread.
    static bool IsAsked(Database& database, int pid);

    /// How one of the house's people stands beside a player.
    struct Standing {
        int     level = 1, stage = 0;  ///< the dearest hall that is open to him
        int64_t chips = 0;
    };
    static Standing StandingOf(const HousePerson& person, const Player& player);
    /// The moment at which one of the house's people answers a question from now; at most so many seconds.
    int64_t AnswerTime(int least, int most) const;

    /// How many of the week's challenges somebody has cleared.
    std::function<int(int pid)> ClearedBy = [](int) { return 0; };
    /// Where his friends stand on the week's map.
    void TellPlaces(const Player& player, const std::vector<Bond>& bonds) const;
    void TellPlaces(const Player& player) { TellPlaces(player, BondsOf(player.Pid())); }

    void Move() override;
    void OnSignIn(Player& player) override;
    void OnSignOut(Player& player) override;

    HouseDays days;

private:
    void OnTable(Player& player, const std::vector<std::string>&) { TellTable(player); }
    void OnOnline(Player& player);
    void OnAsk(Player& player, int32_t other);
    void OnAccept(Player& player, const WireUID& uid, int32_t);
    void OnRefuse(Player& player, const WireUID& uid, int32_t);
    void OnBlock(Player& player, const WireUID& uid);
    void OnUnBlock(Player& player, const WireUID& uid);

    COMMON_ERROR_CODE RefusalFor(int pid, int other);
    Bond              Read(const Json& row, int64_t now) const;
    /// What one side knows of the other one: a column of its row, and what it is set to.
    void Write(int pid, int other, const std::string& column, const std::string& value);
    void TellTable(const Player& player);
    void TellOnline(const Player& player, const std::vector<Bond>& bonds) const;
    /// To a friend, about a player who has come or gone.
    static void TellState(const Player& to, const Player& about, bool isThere);
    void        TellVisit(const HousePerson& person);

    Matches& matches;
    int64_t  looked     = UnixNow();  // everything until then has been told
    int64_t  nextAnswer = 0;          // of the house's people
};

}  // namespace bowling
