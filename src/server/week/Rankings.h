#pragma once

#include "protocol/RankingRecords.h"
#include "server/rooms/Room.h"
#include "server/week/Regulars.h"

#include <optional>
#include <set>

namespace bowling {

class Challenges;
class Gifts;

/// Who stands where this week: in a group of the league of his level by the chips that he has won, among all who climb the map,
/// by won matches of cups, and by the best run of the bowling rush. All who have a place are kept sorted in memory; the table
/// behind it is read once. That and the prizes of a week take many turns with thousands of players: what somebody asks meanwhile
/// is answered when it is done.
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
    /// Fixes the places: what they earn comes over the next turns. Belongs into the step that ends the week.
    void CloseWeek();

    void   Move() override;
    double NextDue() const override { return HasWork() ? nextWork : nextLook; }
    void   OnSignIn(Player& player) override { Tell(player); }
    void   OnSignOut(Player& player) override { told.erase(player.Pid()); }
    void   OnChange(Player& player) override;
    void   OnUndone() override;

private:
    /// Who competes with each other.
    struct List {
        RankingType type = RankingType::League;
        int         part = 0, group = 0;  ///< the league and the group; for the map an ESCORE_TYPE

        auto operator<=>(const List&) const = default;
    };
    static const List None, BestScores, Cleared, Cups, Rush;

    /// What a client knows as one ranking. World, country and friends are the best scores, cut in three ways.
    struct View {
        RankingType type = RankingType::League;
        List        list;

        mutable std::set<int> circle = {};  ///< his friends' ranking: among whom, once somebody has asked for it

        uint8_t ScoreType() const { return static_cast<uint8_t>(type == RankingType::Single ? list.part : 0); }
        bool    IsCut() const { return type != list.type; }
    };
    using Placed = std::pair<Entrant, size_t>;  ///< somebody and his place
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
    void                 Forget(int nextWeek);
    void                 ReadSome();
    void                 ReadAll();
    std::vector<Entrant> PlayersAfter(int ofWeek, List list, const Entrant& last, size_t most) const;
    std::optional<List>  ListAfter(int ofWeek, List list) const;
    std::vector<Entrant> PeopleIn(List list);
    std::vector<Entrant> PeopleAt(List list, const Regulars::Week& ofWeek, int64_t time);
    List                 LeagueOf(const Player& player);
    int                  FillingGroup(int league);
    void                 Put(List list, const Entrant& who);
    void                 Add(const Player& player, List list, int64_t points);
    void                 ChangeLeague(const Player& player);

    // ---- what players hear
    std::vector<View> ViewsOf(const Player& player);
    /// The first place first, until `visit` returns false.
    void Walk(const Player& player, const View& view, const std::function<bool(const Entrant&, size_t place)>& visit);
    void TellPlaces(const Player& player);
    void TellSeason(const Player& player, RankingType type) const;
    void TellPlace(const Player& player, const View& view);
    std::vector<CRankingUserData> RowsOf(const Player& receiver, const std::vector<Placed>& whom, bool isLeague) const;
    void                          OnList(Player& player, RankingType type, int32_t first, int32_t last);

    // ---- the week before (RankingPrizes.cpp)
    static CReward      RewardFor(RankingType type, List list, size_t place);
    std::optional<List> ListToCloseAfter(int closed, List list) const;
    void                GivePrizes();
    void                Give(int closed, List list, const Entrant& who, size_t place);
    CRankingUserHistory HistoryOf(const View& view, const CRankingUserData& about) const;
    void                OnLastSeason(Player& player);
    std::set<int>       CircleOf(const Player& player) const;  ///< he and his friends

    // ---- what takes many turns
    static constexpr int Places = -1, LastSeason = -2;  ///< what players ask, besides the lists by their RankingType

    void AnswerLater(const Player& player, int what, std::function<void(Player&)> answer);
    void AnswerOne();
    bool HasWork() const { return !isRead || isGiving || !waiting.empty(); }
    void Work();

    const Challenges& challenges;
    Gifts&            gifts;

    int                           week      = 0;  // whose players stand here
    bool                          isRead    = false;
    List                          readList  = None;  // in it everybody is there up to this one
    Entrant                       readLast  = BeforeAll;
    int64_t                       changedIn = 0;  // the last step that has moved somebody
    std::map<List, Standing>      standings;
    std::unordered_map<int, List> groups;  // in which league players are, since their first win of the week

    std::map<int, int> connected;  // whom of the house a player is now: he stands there himself
    std::map<std::pair<int, List>, std::vector<Regulars::Way>> people;  // by the week, too

    bool                                                        isGiving = true;  // prizes of the week before; perhaps, at first
    double                                                      nextWork = 0;
    std::map<std::pair<int, int>, std::function<void(Player&)>> waiting;  // by player and question: each gets one answer

    double                                                     nextLook = 0;
    int                                                        part     = 0;  // of the players, who were looked at last
    std::map<int, std::map<std::pair<RankingType, int>, Told>> told;          // by player, ranking and score type
};

}  // namespace bowling
