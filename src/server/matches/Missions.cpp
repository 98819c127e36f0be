/*
 * Judges the small goal of a match and holds the tables of goals and their rewards. Both tables
 * are read when the one instance is first asked for, and stay unchanged after that. Draw picks the
 * number of a goal that IsWithin finds reachable, Find turns the number back into the goal, and
 * ProgressOf measures a game against it. No progress is stored here: it is counted anew from the
 * bowler's board at each call.
 */
#include "server/matches/Missions.h"

#include "core/Table.h"
#include "core/define/Rewards.h"
#include "engine/math/Random.h"
#include "server/rooms/Players.h"

namespace bowling {

/// As the table numbers them.
enum class Goal { Strikes = 1, Spares, Score, Pins, StrikesInARow, NoGutter };

int Mission::ProgressOf(const Bowler& bowler, bool isTheEnd) const {
    int strikes = 0, spares = 0, pins = 0, row = 0, bestRow = 0, gutters = 0;
    for (const auto& frame : bowler.Board().FrameInfos())
        for (const auto& round : frame.RoundInfos) {
            strikes += round.isStrike;
            spares += round.isSpare;
            gutters += round.isGutter || round.isTimeOut;  // nor does it count to let the time run out
            pins += round.pinFallCount;
            // The row runs on across frames and any other throw breaks it. The best one is kept
            // apart, so strike, strike, miss, strike still counts as 2.
            row     = round.isStrike ? row + 1 : 0;
            bestRow = std::max(bestRow, row);
        }
    const auto reached = [&] {
        switch (Goal(type)) {
            case Goal::Strikes: return strikes;
            case Goal::Spares: return spares;
            case Goal::Score: return bowler.Score();
            case Goal::Pins: return pins;
            case Goal::StrikesInARow: return bestRow;
            // All or nothing: a later throw could still spoil it, so it stays at 0 until the end
            // and then jumps to the whole target.
            case Goal::NoGutter: return isTheEnd && !gutters ? target : 0;
        }
        // A type that the enum does not know ends here and makes no progress.
        return 0;
    };
    // Five strikes for a target of 3 are told as 3, so reaching a goal means being equal to its
    // target.
    return std::min(target, reached());
}

// Estimates by frames: five of them allow a score up to 80, up to 45 pins and 2 strikes, as each
// strike is given two frames. Spares, clean games and unknown types pass at any length.
bool Mission::IsWithin(int frames) const {
    constexpr int ScoreOfFrame = 16, PinsOfFrame = 9, FramesOfStrike = 2;
    switch (Goal(type)) {
        case Goal::Score: return target <= ScoreOfFrame * frames;
        case Goal::Pins: return target <= PinsOfFrame * frames;
        case Goal::Strikes:
        case Goal::StrikesInARow: return target * FramesOfStrike <= frames;
        default: return true;
    }
}

const Missions& Missions::Instance() {
    static const Missions missions;
    return missions;
}

Missions::Missions() {
    missions = ReadTable<Mission>("New_RefMission.xts", &Mission::id,
                                  {{"ID", &Mission::id},
                                   {"MissionType", &Mission::type},
                                   {"Value", &Mission::target},
                                   {"IsWin", Flag(&Mission::mustWin, 1)},
                                   {"IsProgress", Flag(&Mission::isProgress, 1)}});
    struct Row {
        int                          sequence = 0;
        // The trial type copies the member before it, so it must stay declared after that one.
        CommonDefine::RewardCostType type = CommonDefine::RewardCostType::Invalid, trialType = type;
        int                          item = 0, amount = 0, trialItem = 0, trialAmount = 0;
    };
    for (const auto& row : ReadTable<Row>("New_RefMission_Reward.xts", {{"Sequence", &Row::sequence},
                                                                        {"RewardType", &Row::type},
                                                                        {"ItemID", &Row::item},
                                                                        {"Amount", &Row::amount},
                                                                        {"RewardType_TypeB", &Row::trialType},
                                                                        {"ItemID_TypeB", &Row::trialItem},
                                                                        {"Amount_TypeB", &Row::trialAmount}})) {
        // With emplace the first row of a sequence wins; a second one with the same number changes
        // nothing.
        rewards.emplace(row->sequence, RewardIn(row->type, row->item, row->amount));
        trialRewards.emplace(row->sequence, RewardIn(row->trialType, row->trialItem, row->trialAmount));
    }
}

// The plain pointer outlasts the call because the map goes on owning the goal.
const Mission* Missions::Find(int id) const { return FindRow(missions, id).get(); }

int Missions::Draw(int frames) const {
    std::vector<int> suited;
    for (const auto& [id, mission] : missions)
        if (mission->IsWithin(frames)) suited.push_back(id);
    // Nothing can be picked from an empty list, hence the 0.
    return suited.empty() ? 0 : Random::Pick(std::span(suited));
}

// An unknown place in the day gives an empty reward. The trial table does not fall back on the
// usual one.
CReward Missions::RewardOf(int sequence, bool isInTrial) const {
    const auto& table = isInTrial ? trialRewards : rewards;
    const auto  found = table.find(sequence);
    return found == table.end() ? CReward() : found->second;
}

}  // namespace bowling
