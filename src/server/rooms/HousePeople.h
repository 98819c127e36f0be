#pragma once

#include <string>
#include <vector>

namespace bowling {

/// One of those who play when nobody else comes, and fill the rankings.
struct HousePerson {
    int         id = 0;  ///< in the social network, which has his picture
    std::string name, country;
};

/// Those of res/people/people.txt who have a country.
const std::vector<HousePerson>& HousePeople();

}  // namespace bowling
