// One match, from the moment in which two have found each other until both have gone. It knows neither sockets nor the clock on
// the wall: requests come as calls, time comes from the house, messages go to players.
#pragma once

#include "core/define/Modes.h"
#include "core/define/Shop.h"
#include "modes/stages/StageInfoManager.h"
#include "modes/tournament/TournamentStageInfo.h"
#include "server/matches/Rival.h"
#include "server/rooms/House.h"

namespace bowling {

/// A match of a cup costs nothing, names players by their actor ids, and a tie is broken by single throws.
struct CupMatch {
    std::shared_ptr<const TournamentStageInfo> stage;
    size_t                                     first = 0;  ///< who begins: the first of the players, or the other one
    /// The winner's number, 0 for a draw. Last of all: then everybody has got his experience.
    std::function<void(int winner)> OnEnd;
};

/// Where and how a lane plays.
struct LaneGame {
    std::shared_ptr<StageInfo> stage;
    bool                       isAmongFriends = false, isSingle = false;  ///< single: one player, for hearts
    int                        challengeID = 0, hearts = 1;               ///< of a single stage
    std::shared_ptr<CupMatch>  cup = nullptr;

    Dictionary<uint8_t, int32_t> layouts   = {};  ///< what stands on the lane in each frame, where the game itself says so
    int                          bonusRate = 0;   ///< a mega chance: until a rematch, so many times the usual stake; 0 for none

    eGameMode Mode() const;
    bool      IsQuickFire() const { return stage->stageType == CommonDefine::StageType::Quickfire; }
    bool      IsTrickShot() const { return stage->stageType == CommonDefine::StageType::TrickShot; }
    int       PinCount() const { return stage->stageType == CommonDefine::StageType::Matching100 ? 100 : 10; }
};

class Lane {
public:
    /// The players by their numbers; a rival comes in addition.
    Lane(House& house, LaneGame game, const std::vector<int>& pids, std::unique_ptr<Rival> rival = nullptr);
    ~Lane();

    /// What players have paid for a match that has no result goes back to them: of that lane, or of all that a killed server has
    /// left.
    static void GiveBackStakes(House& house, const Json& lane = {});

    // ---- what players do; whatever is out of turn or makes no sense is passed over. All in a step of the house
    void OnReady(Player& player);
    void OnStartRound(Player& player);
    void OnBallPath(Player& player, int16_t time, const CNewBowlingVector& place);
    void OnTrickShotBallPath(Player& player, int16_t time, const CNewBowlingVector& place, float hurdleTime,
                             const CCollisionObstacle& hit);
    void OnPinPath(Player& player, int16_t time, const std::vector<CBowlingVector>& pins);
    void OnScore(Player& player, const std::vector<bool>& standing, bool isGutter);
    /// The same with a code for each pin.
    void OnScore(Player& player, const std::vector<uint8_t>& codes, bool isGutter);
    void OnUseItem(Player& player, int item);
    void OnPickBox(Player& player, int box);
    void OnRewind(Player& player);
    void OnChat(Player& player, const std::string& key);
    void OnBackground(Player& player, uint8_t state);
    void OnWorn(Player& player, CommonDefine::EquipTitleType type);
    void OnRematch(Player& player);
    void OnLeave(Player& player);
    /// His connection is lost, or back.
    void OnAway(Player& player, bool isAway);
    /// Does what is due.
    void Move();
    /// Something has failed for good.
    void Abandon();

    /// When there is something to do next, by the clock of the house.
    double           NextDue() const;
    bool             IsOver() const { return state == State::Over; }
    bool             HasBegun() const { return state != State::Meeting; }
    bool             IsDuel() const { return state == State::Playing && !game.isSingle; }  ///< who leaves now has lost
    bool             Has(int pid) const;
    const LaneGame&  Game() const { return game; }
    std::vector<int> Pids() const;  ///< of its people

    /// A single stage has ended; the result follows.
    std::function<void(Player&, const LaneGame&, const Bowler&, bool isPlayedToTheEnd)> OnSingleEnd;
    std::function<void(Player&, int stage)>                                             OnWon;
    /// A match of two has ended, outside cups: the numbers of both, and of the winner; 0 for a draw. The result follows.
    std::function<void(const LaneGame&, int one, int other, int winner)> OnPairEnd;

private:
    enum class State { Meeting, Playing, Result, Over };
    enum class End : uint8_t { ShowDown, Leave };
    struct Seat;

    // ---- who is here
    Seat*   SeatOf(const Player& player);
    Seat&   OtherOf(const Seat& seat);
    Player* PlayerAt(const Seat& seat);
    template <class Message, class... Args>
    void Tell(const Seat& seat, Message message, const Args&... args);
    template <class Message, class... Args>
    void TellAll(Message message, const Args&... args);
    /// At once, if it is no time at all.
    void After(double seconds, std::function<void()> what);

    // ---- before the game
    void    Meet();
    void    DrawLayouts();
    bool    HasBonus() const { return game.bonusRate > 0 && rematches == 0; }
    void    TellBonus(const Player& player, const Profile& shown);
    void    Start();
    bool    TakeStakes();
    int64_t FeeAfter(int rematches) const;
    bool    IsBeginner(const Seat& seat);
    bool    HasMoreTime(const Seat& seat);

    // ---- the game
    bool HasTurn(const Seat& seat) const;
    void OpenTurn(Seat& seat);
    void EndThrow(Seat& seat, int fallen, bool isGutter, double lag);
    void TellThrow(const Seat& to, const Seat& thrower, int fallen, const std::vector<bool>& standing, bool isGutter);
    void EndQuickFireThrow(Seat& seat, int fallen, bool isGutter);
    void WhenSeen(const Seat& seat, std::function<void()> show);
    void ShowLive(const Seat& seat, int16_t time, std::function<void(int16_t time)> show);
    void EndTurnByClock();
    void Leave(Seat& seat, bool hasWon);
    /// When the clock ends the present state or turn. It waits for who is away, and for a quick-fire ball that rolls, but not for
    /// ever.
    double TimeIsUp() const;

    // ---- players of the house, LaneRival.cpp
    void PlayRival(Seat& seat);
    void ShowSamples(const Seat& to, const Seat& thrower, const Rival::Throw& thrown, double start);
    void LetRivalsTalk(const std::function<Rival::Moment(const Seat&)>& momentFor);
    void LetRivalsGo();

    // ---- a match of a cup, LaneCup.cpp
    void    StartCupMatch();
    void    DrawCupBoxes();
    void    EndCupThrow(Seat& seat, int fallen, bool isGutter);
    void    EndExtraThrow(Seat& seat, int fallen, bool isGutter);
    void    FinishCupMatch(End end, Seat* winner);
    void    TellCupThrow(const Seat& seat, const Bowler& bowler, int fallen, bool isGutter, const Seat* next);
    Bowler& BowlerOf(Seat& seat);
    int     ActorIDOf(const Seat& seat) const;

    // ---- the end
    void    FinishByScore();
    void    Finish(End end, Seat* winner);
    int64_t ShareOf(const Seat& seat, const Seat* winner) const;
    void    Pay(Seat& seat, Player& player, End end, const Seat* winner);
    void    Note(Seat& seat, Player& player, End end, const Seat* winner);
    void    TellResult(End end, const Seat* winner);
    void    LookAtMission(Seat& seat, bool isTheEnd, bool isWin);
    void    Close();

    House&                                       house;
    LaneGame                                     game;
    std::vector<std::unique_ptr<Seat>>           seats;
    std::multimap<double, std::function<void()>> later;

    State   state     = State::Meeting;
    int64_t number    = 0;  // of this game: a rematch has another
    int     rematches = 0;
    int64_t fee       = 0;
    size_t  first = 0, turn = 0;   // seats
    bool    isTurnOpen   = false;  // its thrower has the pins before him
    double  deadline     = 0;      // of the present state or turn; 0 for none
    double  playedSince  = 0;
    uint8_t standingCode = 0, fallenCode = 1;
    int     extraRound = 0;  // from 1, after a tie in a cup
    int     mission    = 0;

    Dictionary<uint8_t, int32_t> layouts, boxes;  // by frame
};

}  // namespace bowling
