#pragma once

namespace bowling {

class Bowler;
class Player;
struct LaneGame;

/// How a game has ended for one of its players.
struct Ending {
    int  itemsUsed = 0;
    bool isWin = false, isDraw = false, isPlayedToTheEnd = false;
};

/// Counts what only awards ask for.
void CountDeeds(Player& player, const LaneGame& game, const Bowler& bowler, const Ending& ending);

}  // namespace bowling
