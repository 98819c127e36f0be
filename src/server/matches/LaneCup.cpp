// What differs in a match of a cup.
#include "engine/math/Random.h"
#include "modes/obstacles/QuestionBoxManager.h"
#include "protocol/PathRecords.h"
#include "server/matches/LaneSeat.h"

namespace bowling {

using GS2C = OrventoGS2C::Proxy;

constexpr int    ExtraRounds = 3;
constexpr double ScreenTime  = 2;  // what a rival throws before the other one has left the bracket would not be seen

/// The extra throws do not count for the sheet.
Bowler& Lane::BowlerOf(Seat& seat) { return extraRound ? seat.extra : seat.bowler; }

// A person must still be known to the house when this is called.
int Lane::ActorIDOf(const Seat& seat) const {
    return seat.rival ? seat.rival->GetProfile().info.m_i32ActorID : house.players.Find(seat.pid)->ActorID();
}

// ---- the beginning -------------------------------------------------------------------------------------------------

void Lane::DrawCupBoxes() {
    const TournamentStageInfo& cup = *game.cup->stage;
    std::vector<int32_t>       fitting;
    // A chip box fits only up to a tenth of the first round's fee, rounded down: a fee of 1005
    // allows amounts up to 100. Other types always fit.
    for (const auto& [id, box] : QuestionBoxInfoManager::Instance()->Boxes())
        if (box->type != CommonDefine::QuestionBoxType::Chip || box->amount <= cup.nRound1_EntryFee / 10) fitting.push_back(id);
    // With nothing fitting no box is drawn, so the pick below never gets an empty list.
    int left = fitting.empty() ? 0 : cup.nMaxQuestionBoxCnt;
    for (int frame = 1; frame <= cup.nFrameCnt && left > 0; ++frame) {
        // The chance is in percent and is tried frame by frame from the first. Once the maximum is
        // reached the later frames stay empty: with a maximum of 2 and hits in frames 1 and 3,
        // nothing comes from frame 4 on.
        if (Random::Range(0, 100) >= cup.nQuestionBoxProb) continue;
        boxes.Add(static_cast<uint8_t>(frame), Random::Pick(std::span(fitting)));
        --left;
    }
}

/// At once: the bracket has counted down.
void Lane::StartCupMatch() {
    state       = State::Playing;
    playedSince = house.Now();
    // No clock runs against anybody until the first turn is opened.
    deadline    = 0;
    for (const auto& seat : seats) {
        const Player* player = PlayerAt(*seat);
        if (!player) continue;
        const Seat&   other  = OtherOf(*seat);
        const Player* person = PlayerAt(other);
        // Each person is shown the opponent: another person's profile as the house gives it, or a
        // rival's own. A seat without a player must therefore hold a rival.
        const Profile shown  = person ? ProfileOf(house.players, *player, *person) : other.rival->GetProfile();
        player->Tell(&GS2C::NotifyStartTournamentMatchVer2, shown.info, shown.ball, shown.pins, shown.lane,
                     static_cast<int>(shown.achievements.size()), shown.achievements, boxes, seat == seats[first] ? 1 : 2,
                     shown.records, shown.alley, shown.isVip);
    }
    LetRivalsTalk([](const Seat&) { return Rival::Moment::Hello; });
    Seat& beginner = *seats[first];
    // A person begins at once, a rival after the 2 s. The seat is held by pointer in the list, so
    // the captured reference stays good while the lane keeps its seats.
    After(beginner.rival ? ScreenTime : 0, [this, &beginner] { OpenTurn(beginner); });
}

// ---- throws --------------------------------------------------------------------------------------------------------

void Lane::TellCupThrow(const Seat& seat, const Bowler& bowler, int fallen, bool isGutter, const Seat* next) {
    // A 0 in place of the next thrower's id says that no throw follows.
    TellAll(&GS2C::NotifyResultTurnForTournament, ActorIDOf(seat), static_cast<uint8_t>(fallen), bowler.Standing(), isGutter,
            next ? ActorIDOf(*next) : 0);
}

// The same seat goes on until its frame has ended, then the other one takes over. The throw is
// told before the next turn opens or the match finishes, so both see it first.
void Lane::EndCupThrow(Seat& seat, int fallen, bool isGutter) {
    if (extraRound) return EndExtraThrow(seat, fallen, isGutter);
    Seat&      other    = OtherOf(seat);
    const bool isTheEnd = seat.bowler.HasEndedGame() && other.bowler.HasEndedGame();
    Seat&      next     = seat.bowler.HasEndedFrame() ? other : seat;
    TellCupThrow(seat, seat.bowler, fallen, isGutter, isTheEnd ? nullptr : &next);
    if (!isTheEnd) return OpenTurn(next);
    if (seat.bowler.Score() != other.bowler.Score())
        return FinishCupMatch(End::ShowDown, seat.bowler.Score() > other.bowler.Score() ? &seat : &other);
    // From here on BowlerOf gives the extra sheets and further throws go to EndExtraThrow, so this
    // has to be set before the turn opens.
    extraRound = 1;
    TellAll(&GS2C::NotifyStartDeathMatchForTournament, ActorIDOf(*seats[first]), ExtraRounds);
    OpenTurn(*seats[first]);
}

/// The first round that differs decides; after the last one it is a draw.
void Lane::EndExtraThrow(Seat& seat, int fallen, bool isGutter) {
    Seat&      other     = OtherOf(seat);
    // The seat that began the match also begins each extra round, so a throw by the other one
    // completes it.
    const bool isRoundUp = &seat != seats[first].get();
    seat.extraPins       = fallen;
    if (Player* player = PlayerAt(seat))
        player->Add(Value::Deed, static_cast<int>(CommonDefine::AchievementType::FallenPin), fallen);
    // Pins are compared only once both have thrown, because before that the other seat still holds
    // the number of the round before. 7 against 9 ends it in any round; 8 against 8 goes on, and
    // in the third round makes a draw.
    const bool isTheEnd = isRoundUp && (seat.extraPins != other.extraPins || extraRound == ExtraRounds);
    TellCupThrow(seat, seat.extra, fallen, isGutter, isTheEnd ? nullptr : &other);
    if (isTheEnd)
        return FinishCupMatch(End::ShowDown, seat.extraPins == other.extraPins  ? nullptr
                                             : seat.extraPins > other.extraPins ? &seat
                                                                                : &other);
    // Adds 1 after the second throw of a round and 0 after the first.
    extraRound += isRoundUp;
    OpenTurn(other);
}

// ---- the end -------------------------------------------------------------------------------------------------------

void Lane::FinishCupMatch(End end, Seat* winner) {
    // A lane that is over is left alone, so a late second call neither notes the match twice nor
    // reports another result to the cup.
    if (state == State::Over) return;
    for (const auto& seat : seats)
        if (Player* player = PlayerAt(*seat)) Note(*seat, *player, end, winner);
    Close();
    game.cup->OnEnd(winner ? winner->pid : 0);
}

}  // namespace bowling
