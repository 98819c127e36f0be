/*
 * Keeps the participants of a match and whose turn it is. m_listBowlingAllPlayer owns the players,
 * while m_listBowlingPlayPlayer points to those who take turns, and m_currentPlayer is an index
 * into the latter. SetPlayerInfo adds or updates a player, PlayGame picks who starts, and
 * NextPlayer passes the turn on. Messages about a single player look it up by PID and do nothing
 * if there is none.
 */
#include "simulation/score/BowlingPlayerManager.h"

#include "core/GameManager.h"
#include "core/ShardConfigInfo.h"
#include "protocol/AccountRecords.h"
#include "protocol/Enums.h"
#include "simulation/BowlingGameSystem.h"
#include "simulation/ball/BowlingBall.h"
#include "simulation/pins/BowlingPins.h"
#include "simulation/throw/BowlingBallController.h"
#include "ui/PrefabManager.h"

namespace bowling {

COMPONENT(BowlingPlayerManager, Component)

// ---- the roster ----------------------------------------------------------------------------------------------------

void BowlingPlayerManager::SetPlayerInfo(const PlayerInfo& info) {
    BowlingPlayer* player = GetPlayer(info.PID);
    const bool     isNew  = !player;
    if (isNew) {
        player      = m_listBowlingAllPlayer.emplace_back(std::make_unique<BowlingPlayer>()).get();
        player->PID = info.PID;
        // Has to come before SetInfo, which adds the ball model to the ball that Init hands over
        // here.
        RegisterPlayer(*player);
    }
    player->SetInfo(isNew, info);
}

void BowlingPlayerManager::SetPlayerInfo(PlayerInfo info, std::span<const CGameRecordForProfile> records) {
    struct Counts {
        eGameMode mode;
        int PlayerInfo::*played, PlayerInfo::*won;
    };
    // Pairs each mode with the two fields it fills, so that another mode needs only another row.
    constexpr Counts counts[] = {
        {eGameMode::Tournament, &PlayerInfo::TotalTournamentPlayCnt, &PlayerInfo::TotalTournamentWonCnt},
        {eGameMode::TrickShotBattle, &PlayerInfo::TotalTrickShotPlayCnt, &PlayerInfo::TotalTrickShotWonCnt},
        {eGameMode::PinExpansionBattle, &PlayerInfo::Pin100PlayCnt, &PlayerInfo::Pin100WonCnt},
        {eGameMode::QuickFire, &PlayerInfo::QuickFirePlayCnt, &PlayerInfo::QuickFireWonCnt}};
    for (const auto& [mode, played, won] : counts) {
        // Cleared first, so a mode without a record shows 0. A tournament record of 20 games and 9
        // wins sets TotalTournamentPlayCnt to 20 and TotalTournamentWonCnt to 9; if a mode has
        // several records, the last one counts.
        info.*played = info.*won = 0;
        for (const CGameRecordForProfile& record : records)
            if (static_cast<eGameMode>(record.btGameMode) == mode)
                info.*played = record.i32TotalPlayCnt, info.*won = record.i32TotalWinCnt;
    }
    SetPlayerInfo(info);
}

void BowlingPlayerManager::RegisterPlayer(BowlingPlayer& player) {
    PrefabManager& scene = *PrefabManager::Instance();
    player.Init(scene.bowlingBall(), scene.bowlingPins(), scene.bowlingBallController());
    m_listBowlingPlayPlayer.push_back(&player);
}

void BowlingPlayerManager::UnregisterPlayer(BowlingPlayer* player) {
    // Takes the player out of the turns only; the other list still owns it. With two players and
    // the turn at 0, removing the second leaves (0 + 1) % 1 = 0, the one who stays.
    std::erase(m_listBowlingPlayPlayer, player);
    NextPlayer();
}

void BowlingPlayerManager::Clear() {
    // Out destroys the ball models and so needs the players alive; the list that owns them is
    // cleared after the one that merely points to them.
    for (const auto& player : m_listBowlingAllPlayer) player->Out();
    m_listBowlingPlayPlayer.clear();
    m_listBowlingAllPlayer.clear();
    m_currentPlayer = 0;
}

void BowlingPlayerManager::OutPlayer() {
    for (BowlingPlayer* player : AllPlayers()) {
        if (player->IsMine()) continue;
        // The player can still be found by GetPlayer afterwards, with its score, until Clear.
        UnregisterPlayer(player);
        player->Out();
    }
}

// The list is a copy, but the pointers in it hold only until Clear.
std::vector<BowlingPlayer*> BowlingPlayerManager::AllPlayers() const {
    std::vector<BowlingPlayer*> players;
    for (const auto& player : m_listBowlingAllPlayer) players.push_back(player.get());
    return players;
}

// Gives the first match in the order of the list, or null if there is none.
template <class List, class Test>
static BowlingPlayer* FirstOf(const List& players, Test&& test) {
    const auto found = std::find_if(players.begin(), players.end(), [&](const auto& player) { return test(*player); });
    return found == players.end() ? nullptr : found->get();
}

BowlingPlayer* BowlingPlayerManager::GetPlayer(int pid) const {
    return FirstOf(m_listBowlingAllPlayer, [&](const BowlingPlayer& player) { return player.PID == pid; });
}
BowlingPlayer* BowlingPlayerManager::GetBowlingPlayer(int nActID) const {
    return FirstOf(m_listBowlingAllPlayer, [&](const BowlingPlayer& player) { return player.ActorID == nActID; });
}
// With several other players, false gives the one who was added first.
BowlingPlayer* BowlingPlayerManager::GetPlayerInfo(bool bMine) const {
    return FirstOf(m_listBowlingAllPlayer, [&](const BowlingPlayer& player) { return player.IsMine() == bMine; });
}
// Looks for another player who is not played by the computer; with nobody else in the list the
// answer is true.
bool BowlingPlayerManager::IsAllAutoPlayer() const {
    return !FirstOf(m_listBowlingAllPlayer, [](const BowlingPlayer& player) { return !player.IsMine() && !player.IsAutoPlayer; });
}

// ---- turns ---------------------------------------------------------------------------------------------------------

void BowlingPlayerManager::PlayGame(bool isMyFirst, int64_t entryChip) {
    for (int i = 0; i < PlayerCount(); ++i) {
        BowlingPlayer& player = *m_listBowlingPlayPlayer[static_cast<size_t>(i)];
        player.ResetGame(entryChip);
        // With the own player at 0 and isMyFirst false, the turn starts at 1. If several players
        // match, the last of them starts.
        if (player.IsMine() == isMyFirst) m_currentPlayer = i;
    }
}

void BowlingPlayerManager::EndGame(bool bQuickfire) {
    const BowlingGameSystem& game = *BowlingGameSystem::Instance();
    // Runs over all players, also those who no longer take turns. The others get the opposite view
    // of the result: they win when the own player has lost.
    for (const auto& player : m_listBowlingAllPlayer) player->EndGame(player->IsMine() ? game.IsLastWin() : game.IsLastLose());
    if (bQuickfire) return;  // both racks are still seen while the time is called
    // This also forgets the design of the pins, so SetPin has to name one again before the next
    // game.
    if (const auto pins = Prefabs().bowlingPins()) pins->UnloadPinAsset();
}

// An empty list must not reach the modulo, which would divide by zero.
void BowlingPlayerManager::NextPlayer() { m_currentPlayer = PlayerCount() ? (m_currentPlayer + 1) % PlayerCount() : 0; }

BowlingPlayer* BowlingPlayerManager::CurrentPlayer() {
    if (m_currentPlayer < PlayerCount()) return m_listBowlingPlayPlayer[static_cast<size_t>(m_currentPlayer)];
    const ShardConfigInfo& config = *ShardConfigInfo::Instance();
    m_DefaultPlayer.SetInfo(true,
                            {.BallId = config.DefalutBallID(), .PinId = config.DefalutPinID(), .LaneId = config.DefalutLaneID()});
    return &m_DefaultPlayer;
}

// ---- what the server tells -----------------------------------------------------------------------------------------

void BowlingPlayerManager::ReMatch(int pid, bool isAllin) {
    if (BowlingPlayer* player = GetPlayer(pid)) player->ReMatch(isAllin);
}
void BowlingPlayerManager::Chat(int pid) {
    if (BowlingPlayer* player = GetPlayer(pid)) player->Chat();
}
void BowlingPlayerManager::TimeOut(int pid) {
    // Only sets a mark, which the next EndRound or EndExtraRound of that player uses up.
    if (BowlingPlayer* player = GetPlayer(pid)) player->TimeOut();
}
void BowlingPlayerManager::ChangeChip(int pid, int64_t chip) {
    if (BowlingPlayer* player = GetPlayer(pid)) player->ChangeChip(chip);
}
void BowlingPlayerManager::ChangeBall(int pid, int ballID) {
    if (BowlingPlayer* player = GetPlayer(pid)) player->ChangeBall(ballID);
}
void BowlingPlayerManager::ChangePin(int pid, int pinId) {
    if (BowlingPlayer* player = GetPlayer(pid)) player->ChangePin(pinId);
}
void BowlingPlayerManager::ChangeLane(int pid, int laneId) {
    if (BowlingPlayer* player = GetPlayer(pid)) player->ChangeLane(laneId);
}
void BowlingPlayerManager::InitExtraScore() {
    // Reaches every player in the list, whoever has the turn.
    for (const auto& player : m_listBowlingAllPlayer) player->InitExtraScore();
}

}  // namespace bowling
