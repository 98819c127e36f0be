/*
 * Fills the match roster from the records that come with the server's call to a match, and
 * prepares the halls that both players bring. Both forms of EnterPlayers take the same path: the
 * player's own alley and the effects first, then a rival left from an earlier search is dropped,
 * then the new rival is entered and the player himself last. The second form also brings the
 * rival's games, his alley and his VIP mark, and can load that alley.
 */
#include "net/game/MatchPlayers.h"

#include "core/GameManager.h"
#include "core/define/Modes.h"
#include "data/equipment/EffectManager.h"
#include "match/phases/OwnPlayer.h"
#include "modes/stages/StageLoader.h"
#include "modes/stages/StageManager.h"
#include "net/game/Sending.h"
#include "simulation/score/BowlingPlayerManager.h"

namespace bowling {

// Gathers the four records into one PlayerInfo. Tournament counts, alley and VIP mark are not
// among them, so each EnterPlayers adds what its own message brings.
static PlayerInfo InfoOf(const CActorInfo_Opponent& opponent, const CEquipBallInfo& ball, const CEquipPinInfo& pin,
                         const CEquipLaneInfo& lane) {
    PlayerInfo info;
    info.UID               = opponent.m_strUID.text;
    info.PID               = opponent.m_i32PID;
    info.ActorID           = opponent.m_i32ActorID;
    info.Name              = opponent.m_strNickName;
    info.CountryCode       = opponent.m_strCountryCode;
    // Only type 1 counts as an automatic player; 0, 2 or any other value does not.
    info.IsAutoPlayer      = opponent.m_btActorType == 1;
    info.IsNationalPlayer  = opponent.m_bNationalTeamMember;
    info.IsFacebookLogin   = opponent.m_bIsSwitchAccount;
    info.FacebookId        = opponent.m_strFacebookUID;
    info.Level             = opponent.m_i32Level;
    info.Exp               = opponent.m_i32Exp;
    info.Chip              = opponent.m_i64Chip;
    info.BallId            = ball.m_i32BallID;
    info.PinId             = pin.m_i32ID;
    info.LaneId            = lane.m_i32ID;
    info.WinCount          = opponent.m_i32GameCount_Won;
    info.PlayCount         = opponent.m_i32GameCount_Total;
    // The names cross here: the local streak is the current one, and the plain win streak is the
    // longest.
    info.CurrentWinStreak  = opponent.m_i32LocalWinStreak;
    info.MaxWinStreak      = opponent.m_i32WinStreak;
    info.TotalWinningChip  = opponent.m_i64TotalGainChip;
    info.RankingTier       = opponent.m_byteRankingTier;
    info.Ranking           = opponent.m_i32Ranking;
    info.RankScore         = opponent.m_i64Score;
    info.m_i32MainLeagueID = opponent.m_i32MainLeagueID;
    info.m_i32SubLeagueID  = opponent.m_i32SubLeagueID;
    return info;
}

/// A search that was given up can still have brought one.
static void ForgetOthersThan(int rivalPID) {
    BowlingPlayerManager& roster = *BowlingPlayerManager::Instance();
    const BowlingPlayer*  former = roster.GetPlayerInfo(false);
    // A rival who is already entered stays, as in a second match against him. If 7 is entered and
    // 9 comes, the roster is cleared; if 7 comes again, it is left alone.
    if (!former || former->PID == rivalPID) return;
    roster.Clear();
    roster.SetPlayerInfo(OwnPlayer());
}

/// He may have put on another one since the last match in this hall. The rival's follows: one may serve both.
static void LoadOwnAlley() {
    StageManager& stages = *StageManager::Instance();
    // The index is set to the stage that is current already: the call is made for the loading, not
    // for a change of stage. Tournaments are left out.
    if (!GameManager::Instance()->IsTournament()) stages.SetStageIndex(stages.CurrentStageId());
}

void EnterPlayers(const CActorInfo_Opponent& opponent, const CEquipBallInfo& ball, const CEquipPinInfo& pin,
                  const CEquipLaneInfo& lane, int tournaments, int tournamentsWon) {
    LoadOwnAlley();
    EffectManager::Instance()->Init();
    BowlingPlayerManager& roster = *BowlingPlayerManager::Instance();
    if (opponent.m_i32PID != OwnPID()) {
        ForgetOthersThan(opponent.m_i32PID);
        PlayerInfo info             = InfoOf(opponent, ball, pin, lane);
        info.TotalTournamentPlayCnt = tournaments;
        info.TotalTournamentWonCnt  = tournamentsWon;
        roster.SetPlayerInfo(info);
    }
    // Stands outside the condition, so the player is entered even when there is no opponent.
    roster.SetPlayerInfo(OwnPlayer());
}

void EnterPlayers(const CActorInfo_Opponent& opponent, const CEquipBallInfo& ball, const CEquipPinInfo& pin,
                  const CEquipLaneInfo& lane, const std::vector<CGameRecordForProfile>& games, const CEquipInteriorInfo& interior,
                  bool isVip, bool showsAlley) {
    LoadOwnAlley();
    EffectManager::Instance()->Init();
    BowlingPlayerManager& roster = *BowlingPlayerManager::Instance();
    if (opponent.m_i32PID != OwnPID()) {
        ForgetOthersThan(opponent.m_i32PID);
        PlayerInfo info  = InfoOf(opponent, ball, pin, lane);
        info.InteriroID  = interior.m_i32InteriorID;
        info.IsVIPMember = isVip;
        roster.SetPlayerInfo(info, games);
        // The last argument is true only outside tournaments and on a stage of type Matching100. A
        // tournament gives false whatever its stage, since the stage is then not asked.
        if (showsAlley)
            StageLoader::Instance()->SetStageRivalAssetID(
                interior.m_i32InteriorID, lane.m_i32ID,
                !GameManager::Instance()->IsTournament() &&
                    StageManager::Instance()->EqualStageType(CommonDefine::StageType::Matching100));
    }
    roster.SetPlayerInfo(OwnPlayer());
}

}  // namespace bowling
