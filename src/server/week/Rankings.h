#pragma once

#include "protocol/RankingRecords.h"
#include "server/rooms/Room.h"
#include "server/week/Regulars.h"

namespace bowling {

class Challenges;

/// Who stands where this week: in the league of his level by the chips that he has won, and among all who climb the map by their
/// best scores and by how far they have come.
class Rankings final : public Room {
public:
    Rankings(House& house, const Challenges& challenges);

    /// His seasons and his places.
    void Tell(const Player& player);
    /// He has come on: only those places that are others than he has heard.
    void TellChanges(const Player& player);
    /// Fixes the places and pays for them. Belongs into the step that ends the week.
    void CloseWeek();

    void   Move() override;
    double NextDue() const override { return nextLook; }
    void   OnSignIn(Player& player) override { Tell(player); }
    void   OnSignOut(Player& player) override { told.erase(player.Pid()); }

private:
    struct List {
        RankingType type = RankingType::League;
        int         part = 0;  // the league, or for the map an ESCORE_TYPE

        auto operator<=>(const List&) const = default;
    };
    /// What a client has heard of a place.
    struct Told {
        List    list;
        size_t  place = 0;
        int64_t score = 0;

        bool operator==(const Told&) const = default;
    };
    using Standings = std::vector<Entrant>;  // the first place first
    static const List BestScores, Cleared;

    static List                LeagueOf(const Player& player);
    static std::array<List, 3> ListsOf(const Player& player) { return {LeagueOf(player), BestScores, Cleared}; }
    static CReward             RewardFor(List list, size_t place);

    Regulars::Week   Week() const;
    const Standings& StandingsOf(List list);
    Standings        Count(List list) const;
    void             TellSeason(const Player& player, RankingType type) const;
    void             TellPlaces(const Player& player);
    CRankingUserData RowOf(const Player& receiver, const Entrant& who, size_t place) const;

    void OnList(Player& player, RankingType type, int32_t first, int32_t last);
    void OnLastSeason(Player& player);

    const Challenges& challenges;
    const Regulars    regulars{};

    std::map<List, Standings>          known;  // since the last look
    double                             nextLook = 0;
    std::map<int, std::array<Told, 3>> told;  // by player, as ListsOf has them
};

}  // namespace bowling
