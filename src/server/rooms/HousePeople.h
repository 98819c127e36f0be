#pragma once

#include <string>
#include <vector>

namespace bowling {

/// Somebody of res/people/people.txt.
struct HousePerson {
    int         id = 0;         ///< in the social network, which has his picture
    std::string name, country;  ///< his first name; without a country he has not got the game

    static constexpr int FirstPid = 989'990'001;  // no account comes so far

    /// His number, as players have theirs: in matches, rankings and among friends.
    int         Pid() const { return FirstPid + id; }
    std::string Alias() const;
    /// There everybody knows everybody, and each player who connects is one of them. All others are strangers.
    bool IsOfTown() const { return id < 2001; }
    /// He grows with his friends and his guests, as far as there are levels.
    int LevelBeside(int level) const;

    // ---- his games until now, by his level
    int GamesAt(int level) const { return level * (12 + id % 9); }
    int WinPercentage() const { return 40 + id % 21; }
    int WonAt(int level) const { return GamesAt(level) * WinPercentage() / 100; }
    int BestWinStreak() const { return 2 + id % 5; }
    int ExpAt(int level) const;
};

/// Those who have the game: they play when nobody else comes, fill the rankings, and make friends.
const std::vector<HousePerson>& HousePeople();
/// None if the number is somebody else's.
const HousePerson* HousePersonAt(int pid);
/// By the id in the social network.
const HousePerson* FindHousePerson(int id);

/// Everybody there, with and without the game.
const std::vector<HousePerson>& Town();
/// By the id in the social network; none for others.
const HousePerson* PersonOfTown(const std::string& id);

}  // namespace bowling
