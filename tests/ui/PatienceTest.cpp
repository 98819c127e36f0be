#include "ui/Patience.h"

#include "data/AccountStatisticsManager.h"

#include <gtest/gtest.h>

namespace bowling {
namespace {

using CommonDefine::Phase;
using Patience::Matter;

/// Signs in who has played so many matches. A word is what then wants to come up, after the sign-in and after each further match:
/// a level, news and wishes. Tells what does.
std::string Play(int played, const std::string& wanted) {
    int& matches = AccountStatisticsManager::Instance()->TotalPlayCount = played;
    Patience::Follow(Phase::Title);
    Patience::Follow(Phase::Mainmenu);
    std::string came;
    for (const char one : wanted) {
        const Matter matter = one == 'L' ? Matter::Level : one == 'n' ? Matter::News : Matter::Wish;
        if (one == ' ') {
            for (const Phase phase : {Phase::GameReady, Phase::Game}) Patience::Follow(phase);
            ++matches;
            for (const Phase phase : {Phase::GameResult, Phase::Mainmenu}) Patience::Follow(phase);
        } else if (!Patience::Bears(matter)) {
            continue;
        } else {
            Patience::Spend(matter);
        }
        came += one;
    }
    matches = 0;
    return came;
}

TEST(Patience, BearsOneThingAfterAMatchAndTwoAfterASignIn) {
    for (const auto& [played, wanted, came] : std::vector<std::tuple<int, std::string, std::string>>{
             {20, "nnw nnw Lnw nw", "nn n L n"},
             {20, "www w w w w", "ww  w  w"},  // not after two matches in a row; the last one before the sign-in counts
             {0, "w w w w w w w", "     w "},  // not before the fifth
             {0, " nw nw nw nw nw nw nw nw nw nw nw nw", " n    n    n  n n"},  // a newcomer's ten matches bring three
             {0, " Ln Ln n Ln Ln n n", " L L n L L  n"}})
        EXPECT_EQ(Play(played, wanted), came) << wanted;
}

}  // namespace
}  // namespace bowling
