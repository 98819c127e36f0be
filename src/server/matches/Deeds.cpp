/*
 * Adds a finished game to the counters that awards are measured by. The order of the returns
 * decides what counts: days, items, pins and gutters in all games, results when there was a rival,
 * and the hall only if the match was played to the end.
 */
#include "server/matches/Deeds.h"

#include "core/CommonDefine.h"
#include "data/awards/AchievementInfoManager.h"
#include "server/matches/Bowler.h"
#include "server/matches/Lane.h"

namespace bowling {

using Type = CommonDefine::AchievementType;

/// A day without a game breaks the row.
static void CountDay(Player& player) {
    constexpr int InARow = static_cast<int>(Type::Continuousattendance);
    const int64_t today = UnixNow() / CommonDefine::DaytoSec, last = player.Get(Value::LastGameDay);
    if (last == today) return;
    // Both are day numbers: with a last game on day 100 and a row of 4, a game on day 101 makes it
    // 5, and one on day 102 starts again at 1.
    player.Set(Value::Deed, InARow, last == today - 1 ? player.Get(Value::Deed, InARow) + 1 : 1);
    player.Set(Value::LastGameDay, today);
}

void CountDeeds(Player& player, const LaneGame& game, const Bowler& bowler, const Ending& ending) {
    const auto count = [&player](Type deed, int64_t times = 1) {
        // Zero is skipped, so a flag such as isWin can be passed as the number of times.
        if (times) player.Add(Value::Deed, static_cast<int>(deed), times);
    };
    CountDay(player);
    count(Type::UseCSItem, ending.itemsUsed);
    for (const auto& frame : bowler.Board().FrameInfos()) {
        count(Type::FallenPin, frame.TotalPinFallCount);
        count(Type::Gutter, std::ranges::count(frame.RoundInfos, true, &BowlingScoreBoard::RoundInfo::isGutter));
    }
    if (game.isSingle) return;
    if (!ending.isWin && !ending.isDraw) count(Type::Defeat);
    if (game.isAmongFriends) count(Type::PlayWithFriend), count(Type::PlayWithFriend_Win, ending.isWin);
    if (game.cup) count(Type::PlayTournamentMatch), count(Type::WinTournamentMatch, ending.isWin);
    const Type hall = AchievementInfoManager::DeedOfStage(game.stage->id);
    if (!ending.isPlayedToTheEnd) return;
    // The hall is counted before the first hall's deed is looked at. After a match in the first
    // hall that deed is therefore no longer zero, and the same match does not count twice.
    if (hall != Type::Invalid) count(hall);
    // The first hall is for beginners, and closed to who has left his match there: he shows it elsewhere that he can end one.
    if (!player.Get(Value::Deed, static_cast<int>(Type::PlayAtStage1))) count(Type::PlayAtStage1);
}

}  // namespace bowling
