// Who plays, and whose turn it is.
#pragma once

#include "simulation/score/BowlingPlayer.h"

#include <span>

namespace bowling {

struct CGameRecordForProfile;

/// The roster of the match. The phases pass the turn; it never decides itself who throws next.
class BowlingPlayerManager final : public SceneComponent, public SceneSingleton<BowlingPlayerManager> {
public:
    /// Registers the player of that PID, or updates it in place.
    void SetPlayerInfo(const PlayerInfo& info);
    /// The same with the counts of the modes from the server's records.
    void SetPlayerInfo(PlayerInfo info, std::span<const CGameRecordForProfile> records);
    void Clear();
    /// Everybody but me leaves.
    void OutPlayer();
    /// Takes no more turns, but is still listed among all players.
    void UnregisterPlayer(BowlingPlayer* player);

    // ---- turns
    void PlayGame(bool isMyFirst, int64_t entryChip);
    void PlayGame(int64_t entryChip) { PlayGame(true, entryChip); }
    void EndGame(bool bQuickfire);
    void NextPlayer();
    /// Never none: without a turn holder a stand-by player with the default equipment.
    BowlingPlayer* CurrentPlayer();
    int            CurrentPlayerIndex() const { return m_currentPlayer; }
    int            PlayerCount() const { return static_cast<int>(m_listBowlingPlayPlayer.size()); }

    /// In the order of their turns.
    std::vector<BowlingPlayer*> Players() const { return m_listBowlingPlayPlayer; }
    /// Also those who left.
    std::vector<BowlingPlayer*> AllPlayers() const;

    // ---- none if there is no such player
    BowlingPlayer* GetPlayer(int pid) const;
    BowlingPlayer* GetBowlingPlayer(int nActID) const;
    BowlingPlayer* GetPlayerInfo(bool bMine) const;
    bool           IsAllAutoPlayer() const;

    // ---- what the server tells of a player
    void ReMatch(int pid, bool isAllin);
    void Chat(int pid);
    void TimeOut(int pid);
    void ChangeChip(int pid, int64_t chip);
    void ChangeBall(int pid, int ballID);
    void ChangePin(int pid, int pinId);
    void ChangeLane(int pid, int laneId);
    void InitExtraScore();

private:
    void Wake() override { Register(this); }
    void RegisterPlayer(BowlingPlayer& player);

    std::vector<std::unique_ptr<BowlingPlayer>> m_listBowlingAllPlayer;
    std::vector<BowlingPlayer*>                 m_listBowlingPlayPlayer;
    int                                         m_currentPlayer = 0;
    BowlingPlayer                               m_DefaultPlayer;
};

}  // namespace bowling
