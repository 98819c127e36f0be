#pragma once

#include "protocol/RankingRecords.h"
#include "server/rooms/Room.h"
#include "server/week/Regulars.h"

#include <set>

namespace bowling {

class Challenges;
struct Climb;
class Gifts;

/// Who stands where this week: in a group of the league of his level by the chips that he has won, among all who climb the map,
/// by won matches of cups, and by the best run of the bowling rush. All who have a place are kept sorted in memory; the table
/// behind it is read once.
class Rankings final : public Room {
public:
    Rankings(House& house, const Challenges& challenges, Gifts& gifts);

    /// By their numbers, players and the house's people.
    std::function<std::vector<int>(const Player&)> FriendsOf = [](const Player&) { return std::vector<int>(); };

    /// His seasons and all his places.
    void Tell(const Player& player);
    /// He has cleared one more challenge.
    void OnClimb(const Player& player);
    /// He has run in the bowling rush: his best run of the week counts.
    void OnRun(const Player& player, int64_t score);
    /// How many of the week's challenges; 0 for nobody. Players and the house's people.
    int ClearedBy(int pid);
    /// Fixes the places and gives what they earn. Belongs into the step that ends the week.
    void CloseWeek();
    /// The tables have changed behind its back: it reads them anew.
    void Forget() { isRead = false; }

    void   Move() override;
    double NextDue() const override { return nextLook; }
    void   OnSignIn(Player& player) override { Tell(player); }
    void   OnSignOut(Player& player) override { told.erase(player.Pid()); }
    void   OnChange(Player& player) override;
    void   OnUndone() override {
        if (changedIn == house.Step()) Forget();  // which takes a while
    }

private:
    /// Who competes with each other.
    struct List {
        RankingType type = RankingType::League;
        int         part = 0, group = 0;  ///< the league and the group; for the map an ESCORE_TYPE

        auto operator<=>(const List&) const = default;
    };
    static const List BestScores, Cleared, Cups, Rush;

    /// What a client knows as one ranking. World, country and friends are the best scores, cut in three ways.
    struct View {
        RankingType type = RankingType::League;
        List        list;

        uint8_t ScoreType() const { return static_cast<uint8_t>(type == RankingType::Single ? list.part : 0); }
        bool    IsCut() const { return type != list.type; }
    };
    /// What a client has heard of a place.
    struct Told {
        List    list;
        size_t  place = 0;
        int64_t score = 0;

        bool operator==(const Told&) const = default;
    };

    // ---- who is where
    Standing&            At(List list);
    Standing&            Change(List list) { return changedIn = house.Step(), At(list); }  // the same, to move somebody
    void                 Read();
    void                 PutClimb(const Climb& climb, int level, CountryCode country);
    std::vector<Entrant> PeopleIn(List list);
    List                 LeagueOf(const Player& player);
    int                  FillingGroup(int league);
    void                 Put(List list, const Entrant& who);
    void                 Add(const Player& player, List list, int64_t points);
    void                 ChangeLeague(const Player& player);

    // ---- what players hear
    std::vector<View> ViewsOf(const Player& player);
    /// The first place first, until `visit` returns false.
    void             Walk(const Player& player, const View& view, const std::function<bool(const Entrant&, size_t place)>& visit);
    void             TellSeason(const Player& player, RankingType type) const;
    void             TellPlace(const Player& player, const View& view);
    CRankingUserData RowOf(const Player& receiver, const Entrant& who, size_t place) const;
    void             AddGames(CRankingUserData& row) const;
    void             OnList(Player& player, RankingType type, int32_t first, int32_t last);

    // ---- the week before
    static CReward      RewardFor(RankingType type, List list, size_t place);
    void                Keep(List list);
    CRankingUserHistory HistoryOf(const Player& receiver, const View& view, const Json& row, size_t place) const;
    void                OnLastSeason(Player& player);
    std::set<int>       CircleOf(const Player& player) const;  ///< he and his friends

    const Challenges& challenges;
    Gifts&            gifts;

    bool                          isRead    = false;
    int64_t                       changedIn = 0;  // the last step that has moved somebody
    std::map<List, Standing>      standings;
    std::unordered_map<int, List> groups;  // in which league players are, since their first win of the week

    std::map<int, int>                         connected;  // whom of the house a player is now: he stands there himself
    int                                        peopleWeek = 0;
    std::map<List, std::vector<Regulars::Way>> people;  // of that week

    double                                                     nextLook = 0;
    int                                                        part     = 0;  // of the players, who were looked at last
    std::map<int, std::map<std::pair<RankingType, int>, Told>> told;          // by player, ranking and score type
};

}  // namespace bowling
