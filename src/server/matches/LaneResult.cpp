// How a game ends: who has won, what everybody gets, and whether there is another one.
#include "core/CommonDefine.h"
#include "engine/math/Random.h"
#include "protocol/ErrorCodes.h"
#include "protocol/RankingRecords.h"
#include "server/matches/Deeds.h"
#include "server/matches/LaneSeat.h"
#include "server/matches/Missions.h"
#include "server/matches/Prices.h"

namespace bowling {

using GS2C = OrventoGS2C::Proxy;
using enum COMMON_ERROR_CODE;

constexpr int ExpOfFrame = 20, ExpOfWin = 20, FramesOfQuickFire = 5;

static const ShardConfigInfo& Config() { return *ShardConfigInfo::Instance(); }

/// The first mission of a day brings the first reward, the next one the next.
static void PayMission(Player& player) {
    // MissionTime is the moment at which the count runs out. Then the count restarts and the limit
    // moves to the next whole multiple of DaytoSec in Unix time: two and a half days after the
    // epoch the division gives 2, so the new limit is 3 days.
    if (player.Get(Value::MissionTime) <= UnixNow()) {
        player.Set(Value::MissionsDone, 0);
        player.Set(Value::MissionTime, (UnixNow() / CommonDefine::DaytoSec + 1) * CommonDefine::DaytoSec);
    }
    player.Add(Value::MissionsDone, 1);
    player.Pay(Missions::Instance().RewardOf(static_cast<int>(player.Get(Value::MissionsDone)),
                                             player.Sees(EABTEST_TYPE::MissionReward)));
}

void Lane::FinishByScore() {
    const int a = seats.front()->bowler.Score(), b = seats.back()->bowler.Score();
    Finish(End::ShowDown, a == b ? nullptr : a > b ? seats.front().get() : seats.back().get());
}

void Lane::Finish(End end, Seat* winner) {
    // Set before anything else, because LetRivalsTalk below chooses its delay by this state and
    // remembers it, to drop the phrase if the state has changed by then.
    state = State::Result;
    later.clear();
    isTurnOpen = false;
    deadline   = house.Now() + house.patience * Config().RebattleWaittingPeriod();
    for (const auto& seat : seats)
        if (Player* player = PlayerAt(*seat)) {
            // Some goals can only be judged now that the end and the winner are known, so this
            // comes before hasCleared is read. A goal cleared earlier in the game is paid here
            // too.
            LookAtMission(*seat, end == End::ShowDown, winner == seat.get());
            if (seat->hasCleared) PayMission(*player);
            if (!game.isSingle) Pay(*seat, *player, end, winner);
            Note(*seat, *player, end, winner);
        } else if (seat->rival) {
            // The rival hears his net result: minus his stake for a defeat, 0 after a draw. If
            // FinalWinChip left 180 of a pot of 200, a winner who had staked 100 would hear 80.
            seat->rival->EndGame(winner == seat.get(), ShareOf(*seat, winner) - seat->stake);
        }
    // Everything is settled by now. Rows left here would be found by GiveBackStakes, which would
    // hand out the same stakes a second time.
    house.Query("DELETE FROM stakes WHERE lane = ?", {number});
    if (Player* player = game.isSingle ? PlayerAt(*seats[0]) : nullptr; player && OnSingleEnd)
        OnSingleEnd(*player, game, seats[0]->bowler, end == End::ShowDown);
    if (!game.isSingle && OnPairEnd) OnPairEnd(game, seats.front()->pid, seats.back()->pid, winner ? winner->pid : 0);
    TellResult(end, winner);
    if (end == End::ShowDown)
        LetRivalsTalk([&](const Seat& one) {
            if (!one.rival->WantsRematch(rematches)) return Rival::Moment::Farewell;
            return winner == &one ? Rival::Moment::Won : Rival::Moment::Lost;
        });
    LetRivalsGo();
    if (game.isSingle) Close();
}

/// Of the pot. After a draw everybody has his stake back.
int64_t Lane::ShareOf(const Seat& seat, const Seat* winner) const {
    if (!winner) return seat.stake;
    return winner == &seat ? game.stage->FinalWinChip(fee * static_cast<int64_t>(seats.size())) : 0;
}

/// In one sum, so that his balance moves once. What his things add is for every win, but for a defeat only if he has stayed.
void Lane::Pay(Seat& seat, Player& player, End end, const Seat* winner) {
    const int64_t share   = ShareOf(seat, winner);
    const bool    isExtra = winner && (winner == &seat || end == End::ShowDown);
    player.Add(Value::Chips, share + (isExtra ? BenefitOf(player, winner == &seat, game.stage->id, fee) : 0));
    if (winner == &seat) {
        // Counts the whole share, but not what BenefitOf has added to it.
        player.Add(Value::ChipsWon, share);
        if (OnWon) OnWon(player, game.stage->id);
    }
}

/// The client counts the missions that it hears to be complete, and a goal without steps as soon as it hears of it.
void Lane::LookAtMission(Seat& seat, bool isTheEnd, bool isWin) {
    const Mission* goal   = Missions::Instance().Find(mission);
    Player*        player = PlayerAt(seat);
    if (!goal || !player || seat.hasCleared) return;
    const int progress = goal->ProgressOf(seat.bowler, isTheEnd);
    // With mustWin, reaching the target is not enough: at a target of 3 and a progress of 3 the
    // goal stays open until a call comes with isWin.
    seat.hasCleared    = progress >= goal->target && (!goal->mustWin || isWin);
    // An open goal is worth a message only if it shows progress and the number has moved. If
    // seat.goal is 2, another 2 stays silent and a 3 is told.
    if (!seat.hasCleared && (!goal->isProgress || progress == seat.goal)) return;
    seat.goal = progress;
    player->Tell(&GS2C::NotifyMissionProgress, mission, progress, seat.hasCleared);
}

void Lane::Note(Seat& seat, Player& player, End end, const Seat* winner) {
    const BowlingScoreBoard& board  = seat.bowler.Board();
    const int                frames = game.stage->maxFrame, mode = static_cast<int>(game.Mode()), score = seat.bowler.Score();
    const bool               isWin = winner == &seat && !game.isSingle;
    // Taking itemsUsed and leaving 0 lets the next game at this lane count afresh.
    CountDeeds(player, game, seat.bowler,
               {.itemsUsed        = std::exchange(seat.itemsUsed, 0),
                .isWin            = isWin,
                .isDraw           = !winner,
                .isPlayedToTheEnd = end == End::ShowDown});
    player.Add(Value::Played, mode, 1);
    if (isWin) player.Add(Value::Won, mode, 1);
    // A draw ends the streak like a defeat, while single games leave it alone. The best streak is
    // compared afterwards, so that this win is already in it.
    if (!game.isSingle) player.Set(Value::WinStreak, isWin ? player.Get(Value::WinStreak) + 1 : 0);
    player.Set(Value::BestWinStreak, std::max(player.Get(Value::BestWinStreak), player.Get(Value::WinStreak)));
    if (rematches > 0) player.Add(Value::Rematches, 1);
    if (game.stage->id == Config().BeginnerStageID()) {
        player.Add(Value::BeginnerGames, 1);
        if (isWin) player.Add(Value::BeginnerWins, 1);
    }

    // The run of strikes goes on from frame to frame but starts at 0 with each game. Two strikes,
    // a miss and a strike count 1, 2, 0, 1, so the best run offered is 2.
    int strikes = 0, playedFrames = 0;
    for (const auto& frame : board.FrameInfos()) {
        playedFrames += frame.IsFrameComplete;
        for (const auto& round : frame.RoundInfos) {
            strikes = round.isStrike ? strikes + 1 : 0;
            player.Add(Value::Strikes, round.isStrike);
            player.Add(Value::Spares, round.isSpare);
            player.Set(Value::BestStrikes, std::max<int64_t>(player.Get(Value::BestStrikes), strikes));
        }
    }
    // Scores are comparable only between whole games of ten pins, so these values are kept for
    // such games alone, and most of them separately by the number of frames.
    if (end == End::ShowDown && !game.IsQuickFire() && game.PinCount() == 10) {
        player.Add(Value::Games, frames, 1);
        player.Add(Value::GamesWon, frames, isWin);
        player.Add(Value::Points, frames, score);
        player.Set(Value::BestScore, frames, std::max<int64_t>(player.Get(Value::BestScore, frames), score));
        player.Add(Value::PerfectGames, frames, board.IsPerfectGame());
        player.Add(Value::Frames, static_cast<int>(game.stage->stageType), frames);
        player.Add(Value::FramePoints, static_cast<int>(game.stage->stageType), score);
    }
    // Each throw of quick fire is a frame. Whoever leaves after the first has played no whole game.
    const int counted = game.IsQuickFire() ? std::min(playedFrames, FramesOfQuickFire) : playedFrames;
    // Ten frames and a win give 10 * 20 + 20 = 220. At a rate of 15 the next line adds 220 * 15 /
    // 100 = 33, which makes 253.
    const int exp     = counted * ExpOfFrame + isWin * ExpOfWin;
    player.AddExp(exp + exp * ExpRateOf(player, game.stage->id) / 100);
}

void Lane::TellResult(End end, const Seat* winner) {
    const int64_t next = FeeAfter(rematches + 1);
    const auto    kind = static_cast<uint8_t>(end);
    const int     pid  = winner ? winner->pid : 0;
    if (game.IsQuickFire()) {
        const Seat& best = winner ? *winner : *seats.front();
        const Seat& last = OtherOf(best);
        return TellAll(&GS2C::NotifyQuickFireGameResult, kind, pid, best.bowler.Score(), last.pid, last.bowler.Score(), next);
    }
    for (const auto& seat : seats) {
        const Player* player = PlayerAt(*seat);
        if (!player) continue;
        const int  mode   = static_cast<int>(game.Mode());
        // Finish has called Note for each player by now, so these totals include the game just
        // played.
        const auto played = static_cast<int32_t>(player->Get(Value::Played, mode)),
                   won    = static_cast<int32_t>(player->Get(Value::Won, mode));
        player->Tell(
            &GS2C::NotifyGameResult, kind, pid, next, static_cast<uint8_t>(mode),
            CPCWeeklyChallengeStatistics_CS{.i32StageID = game.stage->id},
            CPCFriendBattleStatistics_CS{.i32StageID = game.stage->id},
            CPCNormalBattleStatistics_CS{.i32TotalPlayCnt = played, .i32TotalWinCnt = won, .i32StageID = game.stage->id});
    }
}

void Lane::OnRematch(Player& player) {
    Seat*      seat   = SeatOf(player);
    const auto refuse = [&](COMMON_ERROR_CODE code) {
        player.Tell(&GS2C::ReBattleAck, player.Pid(), false, static_cast<int>(code), false);
    };
    if (!seat || state != State::Result) return refuse(ERROR_REBATTLE_IS_NOT_REBATTLE_TIME);
    // Whoever has at least one chip may go on, even with less than the next fee. Someone with
    // nothing is refused, unless the lane costs nothing to begin with.
    if (player.Get(Value::Chips) <= 0 && FeeAfter(0) > 0) return refuse(ERROR_JOIN_LANE_NOT_ENOUGH_ENTRY_FEE);
    // A second request changes nothing. Otherwise it would run agree again and could raise
    // rematches twice for one game.
    if (std::exchange(seat->wantsRematch, true)) return;
    const auto agree = [this](Seat& who, bool isAllIn) {
        TellAll(&GS2C::ReBattleAck, who.pid, true, static_cast<int>(ERROR_SUCCESS), isAllIn);
        // Only the second of the two to agree gets past this line and starts the next game.
        if (!seats.front()->wantsRematch || !seats.back()->wantsRematch) return;
        ++rematches;
        first = 1 - first;
        Meet();
    };
    // True if the next fee would take all he has: with 500 chips and a fee of 500 it is, with 501
    // chips it is not.
    agree(*seat, player.Get(Value::Chips) <= FeeAfter(rematches + 1));
    Seat& other = OtherOf(*seat);
    // The state is asked once more because agree may just have called Meet.
    if (other.rival && state == State::Result && other.rival->WantsRematch(rematches))
        After(Random::Range(1.f, 2.5f), [agree, &other] {
            other.wantsRematch = true;
            agree(other, false);
        });
}

// ---- money ---------------------------------------------------------------------------------------------------------

void Lane::GiveBackStakes(House& house, const Json& lane) {
    // In SQL nothing equals NULL, so the second condition is what makes a null lane stand for all
    // lanes.
    for (const Json& row : house.Query("SELECT * FROM stakes WHERE lane = ?1 OR ?1 IS NULL", {lane})) {
        Player* player = house.players.Find(row["pid"].To<int>());
        if (!player) continue;
        player->Add(Value::Chips, row["chips"].To<int64_t>());
        player->Add(Value::Hearts, row["hearts"].To<int64_t>());
    }
    house.Query("DELETE FROM stakes WHERE lane = ?1 OR ?1 IS NULL", {lane});
}

}  // namespace bowling
