// One participant of a match.
#pragma once

#include "core/SceneComponent.h"
#include "simulation/score/BowlingScoreBoard.h"

namespace engine {
class Texture;
}

namespace bowling {

class BowlingBall;
class BowlingBallController;
class BowlingPins;
class NewHurdleBase;

/// What the server tells of a participant.
struct PlayerInfo {
    std::string UID;
    int         PID = 0, ActorID = 0;  ///< the number of the account, and that within the match
    std::string Name, CountryCode;
    bool        IsAutoPlayer     = false;  ///< the computer throws
    bool        IsNationalPlayer = false, IsVIPMember = false, IsFacebookLogin = false;
    std::string FacebookId;
    int         Level = 0, Exp = 0;
    int64_t     Chip   = 0;
    int         BallId = 0, PinId = 0, LaneId = 0, InteriroID = 0;

    int     WinCount = 0, PlayCount = 0, CurrentWinStreak = 0, MaxWinStreak = 0;
    int64_t TotalWinningChip  = 0;
    uint8_t RankingTier       = 0;
    int     Ranking           = 0;
    int64_t RankScore         = 0;
    int     m_i32MainLeagueID = 0, m_i32SubLeagueID = 0;
    int     TotalTournamentPlayCnt = 0, TotalTournamentWonCnt = 0, TotalTrickShotPlayCnt = 0, TotalTrickShotWonCnt = 0;
    int     QuickFirePlayCnt = 0, QuickFireWonCnt = 0, Pin100PlayCnt = 0, Pin100WonCnt = 0;
};

/// Bowls with its own equipment on its own score board. The roster owns it; who keeps it longer than a call holds a Ref.
class BowlingPlayer final : public Linked, public PlayerInfo {
public:
    void Init(BowlingBall* ball, BowlingPins* pins, BowlingBallController* controller);
    /// A new one starts with no chips won in this room.
    void SetInfo(bool isNew, const PlayerInfo& info);

    // ---- equipment; outside its turn a player's things are stored only and show when it throws
    void ChangeBall(int ballEquipID);
    void UpdateBall();
    void ChangePin(int pinId);
    void ChangeLane(int laneId);
    void SetPin();
    void SetPlayerLane();

    // ---- a throw: this client throws for its own player and watches the others
    void Play();
    void PlayBall();
    void Control();
    void View();
    void Stop();
    void BallVisible(bool bOnOff);
    /// Steering works the other way round until the next frame.
    void TiltReverse();
    /// What an obstacle did to a ball that is watched.
    void HurdleEvent(NewHurdleBase* obstacle, float value, float time);

    // ---- the score
    void ResetGame(int64_t entryChip);
    void PlayFrame(int pinCount);
    void PlayExtraFrame(int pinCount);
    void InitExtraScore() { m_bowlingScoreBoard.InitExtraScore(); }
    void EndRound(int pinFallCount, bool isGutter);
    void EndExtraRound(int pinFallCount, bool isGutter);
    void RewindFrame(int frame) { m_bowlingScoreBoard.RewindFrame(frame); }
    void EndGame(bool isWin);

    BowlingScoreBoard&       ScoreBoard() { return m_bowlingScoreBoard; }
    const BowlingScoreBoard& ScoreBoard() const { return m_bowlingScoreBoard; }
    int                      CurrentFrame() const { return m_bowlingScoreBoard.CurrentFrame(); }
    int                      CurrentRound() const { return m_bowlingScoreBoard.CurrentRound(); }
    bool                     IsFrameComplete() const { return m_bowlingScoreBoard.IsFrameComplete(); }
    bool                     IsMaxFrame() const { return m_bowlingScoreBoard.IsMaxFrame(); }

    // ---- the room
    void Out();
    void Chat() { ++m_chatCount; }
    void ReMatch(bool isAllin) { m_isRematch = true, m_isAllin = isAllin; }
    /// Counts for the throw that is recorded next.
    void TimeOut() { m_lastRoundTimeOut = true; }
    void ChangeChip(int64_t chip);
    void SetPing(int ping) { m_ping = ping; }

    bool    IsMine() const;
    bool    IsOut() const { return m_isOut; }
    bool    IsRematch() const { return m_isRematch; }
    bool    IsAllin() const { return m_isAllin; }
    bool    IsControl() const { return m_isControl; }
    int     Ping() const { return m_ping; }  ///< milliseconds
    int     ChatCount() const { return m_chatCount; }
    int64_t RoomChip() const { return m_roomChip; }  ///< won or lost since it came into the room
    /// None until it has arrived.
    const std::shared_ptr<Texture>& ProfileTexture() const { return m_texProfile; }

    int MaxExp() const;
    int WinPercent() const { return Percent(WinCount, PlayCount); }
    int TournamentWinPercent() const { return Percent(TotalTournamentWonCnt, TotalTournamentPlayCnt); }
    int TrickShotWinPercent() const { return Percent(TotalTrickShotWonCnt, TotalTrickShotPlayCnt); }
    int Pin100WinPercent() const { return Percent(Pin100WonCnt, Pin100PlayCnt); }
    int QuickFireWinPercent() const { return Percent(QuickFireWonCnt, QuickFirePlayCnt); }

private:
    static int Percent(int won, int played);
    bool       IsOnOpponentLane() const;
    void       LoadProfileTexture();
    void       OnProfileTexture(bool success, std::shared_ptr<Texture> texture);

    Ref<BowlingBall>           m_bowlingBall;
    Ref<BowlingPins>           m_bowlingPins;
    Ref<BowlingBallController> m_bowlingBallController;
    Ref<Object>                m_bowlingBallAsset;  // the model of the ball BallId
    int                        m_nextBallEquipID = 0;
    BowlingScoreBoard          m_bowlingScoreBoard;
    std::shared_ptr<Texture>   m_texProfile;

    int64_t m_roomChip = 0;
    int     m_ping = 0, m_chatCount = 0;
    bool    m_isOut = false, m_isRematch = false, m_isAllin = false;
    bool    m_lastRoundTimeOut = false, m_isControl = false, m_isTiltReverse = false;
};

}  // namespace bowling
