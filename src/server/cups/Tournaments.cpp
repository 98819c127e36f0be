/*
 * Sells entries to cups, passes what players do in a game on to their lanes, and pays the prizes
 * when a final ends. OnJoin checks the buyer, takes the fee and puts him into a cup that is still
 * filling; Move drives the cups later on, and they call back through OnOut and OnFinal. The table
 * fees remembers what an entrant has paid until it is lost, settled or given back. Whatever ends
 * an entry must therefore clear his row, and a new row may be written only after the earlier entry
 * is gone.
 */
#include "server/cups/Tournaments.h"

#include "protocol/ErrorCodes.h"
#include "protocol/PathRecords.h"

namespace bowling {

using enum COMMON_ERROR_CODE;

Tournaments::Tournaments(House& house, Matches& matches) : Room(house), matches(matches) {
    Serve(stub.JoinTournamentReq, this, &Tournaments::OnJoin);
    Serve(stub.NotifyLeaveTournament, this, &Tournaments::OnLeave);
    Serve(stub.NotifyThrowBallForTournament, this, &Tournaments::OnThrow);
    Serve(stub.NotifyThrowBallPathForTournament, this, &Tournaments::OnBallPath);
    Serve(stub.NotifyFallPinPathForTournament, this, &Tournaments::OnPinPath);
    Serve(stub.NotifyTurnScoreForTournament, this, &Tournaments::OnScore);
    // Two passes, since several cups may share a stage: the first sets its count to 0, the second
    // adds up. Two cups of one stage with 5 and 2 people give 7.
    matches.OnCount = [this](Dictionary<int32_t, int32_t>& users) {
        for (const auto& cup : cups) users[cup->GetStage()->nID] = 0;
        for (const auto& cup : cups) users[cup->GetStage()->nID] += cup->PeopleCount();
    };

    // What was paid for cups that a killed server has left open.
    house.database.Prepare("cups", {"CREATE TABLE fees (pid INTEGER PRIMARY KEY, chips INTEGER, cash INTEGER, ticket INTEGER)"});
    house.Do([&] {
        for (const Json& row : house.Query("SELECT pid FROM fees")) GiveBackFee(row["pid"].To<int>());
    });
}

// ---- coming and going ----------------------------------------------------------------------------------------------

Cup* Tournaments::CupOf(int pid) const {
    // A finished cup stays in the list until the end of Move. It is passed over here, so that its
    // people can join another one meanwhile.
    const auto found = std::ranges::find_if(cups, [&](const auto& cup) { return !cup->IsOver() && cup->Has(pid); });
    return found == cups.end() ? nullptr : found->get();
}

Cup& Tournaments::OpenCup(const Cup::Stage& stage, int round) {
    for (const auto& cup : cups)
        if (!cup->IsOver() && cup->IsOpen() && cup->GetStage()->nID == stage->nID && cup->Round() == round) return *cup;
    Cup& cup    = *cups.emplace_back(std::make_unique<Cup>(house, matches, stage, round));
    cup.OnOut   = [this](int pid) { ForgetFee(pid); };
    // The callback keeps a reference to the cup. The cup lives on the heap, so its address stays
    // the same when the vector grows.
    cup.OnFinal = [this, &cup](EWIN_TYPE how, int champion, int runnerUp) { return Pay(cup, how, champion, runnerUp); };
    return cup;
}

void Tournaments::OnJoin(Player& player, int32_t stageID, uint8_t round) {
    const auto refuse = [&](COMMON_ERROR_CODE code) { player.Tell(&GS2C::JoinTournamentAck, static_cast<int>(code)); };
    const auto stage  = TournamentStageInfoManager::Instance()->GetStageInfo(stageID);
    if (!stage || stage->nID != stageID || round < 1 || round > stage->nRoundCnt) return refuse(ERROR_TOURNAMENT_UNKNOWN);
    if (player.Get(Value::Level) < stage->nReqLevel) return refuse(ERROR_TOURNAMENT_CANT_JOIN_LOW_LEVEL);
    // A ticket stands in for the fee of the second round: its holder is turned away from the first
    // round, and his purse is not looked at for the second.
    const bool hasTicket = stage->HasTwoRounds() && player.Get(Value::TournamentTicket, stageID) > 0;
    if (round == 1 && hasTicket) return refuse(ERROR_TOURNAMENT_CANT_JOIN_BECAUSE_HAVE_A_2ROUND_TICKET);
    const int64_t purse = player.Get(round == 1 ? Value::Chips : Value::Cash);
    if (!hasTicket && !stage->IsPlayPossible(round, purse)) return refuse(ERROR_TOURNAMENT_NOT_ENOUGH_ENTRY_FEE);

    if (const Cup* cup = CupOf(player.Pid()); cup && !cup->HasThrown(player)) GiveBackFee(player.Pid());  // he has asked twice
    Leave(player);  // who buys the second round still stands in the bracket of the first
    // Must come after Leave, which deletes the fee row of this player; the other way round a later
    // refund would find nothing.
    TakeFee(player, *stage, round);
    refuse(ERROR_SUCCESS);
    OpenCup(stage, round).Join(player);
}

/// He may leave the match that was given or the whole cup. Who has been let in too late, when he was elsewhere already, gets
/// back what he has paid.
void Tournaments::OnLeave(Player& player, int32_t match, bool isForGood) {
    Cup* cup = CupOf(player.Pid());
    if (!cup) return;
    if (!isForGood) return cup->OnLeaveMatch(player, match);
    // GiveBackFee deletes the row itself, so Leave finds none to forget. For everybody else Leave
    // drops the fee without a refund.
    if (match < 0 && !cup->HasThrown(player)) GiveBackFee(player.Pid());
    Leave(player);
}

void Tournaments::Leave(Player& player) {
    if (Cup* cup = CupOf(player.Pid())) cup->OnLeave(player);
    matches.Leave(player);
    ForgetFee(player.Pid());
}

// ---- a game --------------------------------------------------------------------------------------------------------

void Tournaments::OnThrow(Player& player) {
    Lane* lane = matches.LaneOf(player.Pid());
    if (!lane) return;
    lane->OnStartRound(player);
    if (Cup* cup = CupOf(player.Pid())) cup->OnThrow(player);
}
void Tournaments::OnBallPath(Player& player, int16_t time, const CNewBowlingVector& place) {
    if (Lane* lane = matches.LaneOf(player.Pid())) lane->OnBallPath(player, time, place);
}
void Tournaments::OnPinPath(Player& player, int16_t time, const std::vector<CBowlingVector>& pins) {
    if (Lane* lane = matches.LaneOf(player.Pid())) lane->OnPinPath(player, time, pins);
}
void Tournaments::OnScore(Player& player, uint8_t, const std::vector<bool>& standing, bool isGutter) {
    if (Lane* lane = matches.LaneOf(player.Pid())) lane->OnScore(player, standing, isGutter);
}

// ---- money ---------------------------------------------------------------------------------------------------------

bool Tournaments::TakeFee(Player& player, const TournamentStageInfo& stage, int round) {
    const bool isTicket = round == 2 && player.Get(Value::TournamentTicket, stage.nID) > 0;
    const int  chips = round == 1 ? stage.nRound1_EntryFee : 0, cash = round == 2 && !isTicket ? stage.nRound2_EntryFee : 0;
    if (isTicket) player.Add(Value::TournamentTicket, stage.nID, -1);
    // One row for each player, in which at most one amount is not 0. A second round for 50 cash
    // gives (pid, 0, 50, 0); with a ticket it is (pid, 0, 0, stage), and the stage number tells
    // which ticket to return.
    house.Query("INSERT OR REPLACE INTO fees VALUES (?, ?, ?, ?)", {player.Pid(), chips, cash, isTicket ? stage.nID : 0});
    return player.Spend(Value::Chips, chips) && player.Spend(Value::Cash, cash);
}

void Tournaments::GiveBackFee(int pid) {
    const Json::List rows   = house.Query("SELECT * FROM fees WHERE pid = ?", {pid});
    // Without a row there is nothing to return. If the player is not found, the row stays where it
    // is.
    Player*          player = rows.empty() ? nullptr : players.Find(pid);
    if (!player) return;
    const auto paid = [&](const char* what) { return rows[0][what].To<int>(); };
    if (paid("chips")) player->Add(Value::Chips, paid("chips"));
    if (paid("cash")) player->Add(Value::Cash, paid("cash"));
    if (paid("ticket")) player->Add(Value::TournamentTicket, paid("ticket"), 1);
    ForgetFee(pid);
}

void Tournaments::ForgetFee(int pid) { house.Query("DELETE FROM fees WHERE pid = ?", {pid}); }

/// A draw shares both prizes. The champion of the first of two rounds may play the second one.
Cup::Prizes Tournaments::Pay(const Cup& cup, EWIN_TYPE how, int champion, int runnerUp) {
    const TournamentStageInfo& stage = *cup.GetStage();
    // In a cup of one round the runner-up gets his entry fee back, in the first of two rounds half
    // of it. With a prize of 700 and a fee of 100 that is 700 and 100, or 700 and 50; a draw in
    // the latter case gives 375 to each.
    Cup::Prizes                prizes{stage.nRound1_Prize, stage.nRound1_EntryFee};
    if (stage.HasTwoRounds()) prizes.runnerUp = stage.nRound1_EntryFee / 2;
    if (cup.Round() == 2) prizes = {stage.nRound2_ChampionPrize, stage.nRound2_RunnerupPrize};
    if (how == EWIN_TYPE::Draw) prizes.champion = prizes.runnerUp = (prizes.champion + prizes.runnerUp) / 2;
    if (how == EWIN_TYPE::UnearnedWin) prizes.runnerUp = 0;
    if (how == EWIN_TYPE::None) prizes = {};
    // A pid of 0 is nobody. The fee row goes even if the prize is 0, for the cup is settled for
    // him.
    const auto pay = [&](int pid, int chips) {
        if (!pid) return;
        Player& player = *players.Find(pid);
        player.Add(Value::Chips, chips);
        player.Add(Value::ChipsWon, chips);
        ForgetFee(pid);
    };
    pay(champion, prizes.champion);
    pay(runnerUp, prizes.runnerUp);
    // A drawn final gives neither of its two champions a ticket.
    const bool isTicket = stage.HasTwoRounds() && cup.Round() == 1 && how != EWIN_TYPE::Draw;
    if (champion && isTicket) players.Find(champion)->Add(Value::TournamentTicket, stage.nID, 1);
    return prizes;
}

// ---- time ----------------------------------------------------------------------------------------------------------

void Tournaments::Move() {
    for (size_t i = 0; i < cups.size(); ++i) {
        Cup& cup = *cups[i];
        // A cup that is over or not yet due is left alone. If its step comes back false, the cup
        // is dissolved: everybody gets his fee back and leaves, each in a step of his own.
        if (cup.IsOver() || cup.NextDue() > house.Now() || house.Do([&] { cup.Move(); })) continue;
        for (const int pid : cup.People()) house.Do([&] { GiveBackFee(pid), cup.OnLeave(*players.Find(pid)); });
    }
    // Only after the loop, because erasing within it would shift the indices and destroy a cup
    // still in use.
    std::erase_if(cups, [](const auto& cup) { return cup->IsOver(); });
}

double Tournaments::NextDue() const {
    // This is the longest wait it asks for, and the answer when there are no cups; a cup that is
    // due earlier shortens it.
    double due = house.Now() + 3600;
    for (const auto& cup : cups) due = std::min(due, cup->NextDue());
    return due;
}

}  // namespace bowling
