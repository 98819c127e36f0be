#pragma once

#include <array>
#include <cstdint>
#include <functional>
#include <limits>
#include <span>
#include <string_view>
#include <tuple>
#include <unordered_map>
#include <vector>

namespace bowling {

/// As rankings compare them.
using CountryCode = std::array<char, 2>;
constexpr CountryCode CountryOf(std::string_view code) {
    return code.size() == 2 ? CountryCode{code[0], code[1]} : CountryCode();
}

std::string TextOf(CountryCode country);

/// Somebody in a ranking.
struct Entrant {
    int     pid = 0, level = 1;
    int     wins  = 0;  ///< won matches, or cleared challenges
    int64_t score = 0;
    int64_t time  = 0;  ///< of his last point, in Unix seconds

    CountryCode country = {};

    /// Of two with the same score the one who had it first stands higher.
    bool IsBefore(const Entrant& other) const {
        return std::tuple(-score, time, pid) < std::tuple(-other.score, other.time, other.pid);
    }
};

/// Whoever comes next has the first place.
constexpr Entrant BeforeAll{.score = std::numeric_limits<int64_t>::max()};

/// The players of one ranking, the first place first, also while they climb. The house's people are no part of it: they come in
/// between them when somebody looks.
class Standing {
public:
    using People = std::span<const Entrant>;  ///< sorted, too

    /// Replaces his entry.
    void           Put(const Entrant& who);
    void           Remove(int pid);
    const Entrant* Find(int pid) const;
    size_t         Count() const { return sorted.size(); }

    /// Counted from 1; 0 if he is not in.
    size_t PlaceOf(int pid, People people) const;
    /// Everybody, the first place first, until `visit` returns false.
    void Walk(People people, const std::function<bool(const Entrant&)>& visit) const;

private:
    std::vector<Entrant>             sorted;
    std::unordered_map<int, Entrant> byPid;
};

}  // namespace bowling
