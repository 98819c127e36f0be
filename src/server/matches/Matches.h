#pragma once

#include "core/define/Shop.h"
#include "engine/storage/Settings.h"
#include "protocol/ErrorCodes.h"
#include "server/matches/Lane.h"
#include "server/matches/Matching.h"
#include "server/rooms/Room.h"

namespace bowling {

/// Brings players together and hands their requests to their lanes.
class Matches final : public Room {
public:
    Matches(House& house, std::unique_ptr<Rivals> rivals);

    /// Begins a match between these players, who play nowhere else. In a step of the house.
    void Open(LaneGame game, const std::vector<int>& pids, std::unique_ptr<Rival> rival = nullptr);
    /// None if he plays nowhere.
    Lane* LaneOf(int pid) const;
    /// Who plays that now.
    std::vector<int> PlayersOf(eGameMode mode) const;
    /// Does he look for a match, or is about to begin one? During a match he hears of others.
    bool IsAboutToPlay(int pid) const;
    /// Also for the house's people, who have no lane of their own.
    bool Plays(int pid) const;
    /// He stops waiting and playing.
    void Leave(Player& player);

    void   Move() override;
    double NextDue() const override;
    void   OnSignOut(Player& player) override { Leave(player); }
    void   OnAway(Player& player, bool isAway) override;
    void   OnWorn(Player& player, CommonDefine::EquipTitleType type);

    /// Somebody for him to play against.
    std::unique_ptr<Rival> RivalFor(const Player& player, const StageInfo& stage) { return rivals->For(player, stage); }
    /// That one of the house's people.
    std::unique_ptr<Rival> FriendFor(int pid, const Player& player, const StageInfo& stage) {
        return rivals->Friend(pid, player, stage);
    }

    /// Adds who is elsewhere, by stage.
    std::function<void(Dictionary<int32_t, int32_t>&)> OnCount = [](auto&) {};
    /// Says what a single game is like, or why he may not play it.
    std::function<COMMON_ERROR_CODE(Player&, LaneGame&)> OnJoinSingle;
    /// A single stage has ended; the result follows.
    std::function<void(Player&, const LaneGame&, const Bowler&, bool isPlayedToTheEnd)> OnSingleEnd;
    /// As at a lane.
    std::function<void(const LaneGame&, int one, int other, int winner)> OnPairEnd;
    /// He has won against somebody, in that hall; the result follows.
    std::function<void(Player&, int stage)> OnWon;
    /// He goes elsewhere, wherever that is: what he does outside the matches ends, too.
    std::function<void(Player&)> OnLeave = [](Player&) {};

    /// Seconds until a rival steps in; on the beginners' stage he is quick.
    double patience = Settings::Number("RivalPatience"), beginnersPatience = 2;
    /// Of a hundred matches in the halls, so many are for more.
    int megaChances = Settings::Number("MegaChances");

private:
    /// The player's lane answers; without one nobody does.
    template <class... Args>
    void ToLane(Handler<void(Args...)>&                                                      request,
                std::type_identity_t<std::function<void(Lane&, Player&, Argument<Args>...)>> use);
    void BindGame();

    void OnJoin(Player& player, uint8_t type, int32_t stage, bool isNewJoin, bool isPrePaid, int32_t challenge);
    void OnCancelJoin(Player& player, int32_t) { Leave(player); }
    void OnLeaveLane(Player& player, int32_t) { Leave(player); }
    void OnRematch(Player& player, int32_t);
    void OnStageUsers(Player& player);
    void OnPing(Player& player, const std::vector<int32_t>& pids);
    /// A match of these two; a rival is none of them.
    LaneGame DrawGame(const std::shared_ptr<StageInfo>& stage, const std::vector<int>& pids) const;
    void     OnRecording(Player& player, const std::string& recording) { rivals->Learn(player, recording, false); }
    void     OnHundredPinsRecording(Player& player, const std::string& recording) { rivals->Learn(player, recording, true); }
    double   PatienceAt(int stage) const;
    void     SendRivals();

    std::unique_ptr<Rivals>            rivals;
    Matching                           matching;
    std::vector<std::unique_ptr<Lane>> lanes;
    std::map<int, Lane*>               laneOf;  // by player
};

}  // namespace bowling
