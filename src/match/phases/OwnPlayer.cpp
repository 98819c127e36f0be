/*
 * Gathers what is known locally about the player into one PlayerInfo, returned by value. Account,
 * equipment, statistics and subscription are read at the moment of the call, and the league place
 * is added if there is one. The ready phase takes a new one each time it is entered or retried.
 */
#include "match/phases/OwnPlayer.h"

#include "data/AccountManager.h"
#include "data/AccountStatisticsManager.h"
#include "data/SubscribeManager.h"
#include "data/equipment/EquipmentManager.h"
#include "data/rankings/RankManager.h"

namespace bowling {

PlayerInfo OwnPlayer(RankingType ranking) {
    const AccountManager&           account = *AccountManager::Instance();
    const AccountStatisticsManager& games   = *AccountStatisticsManager::Instance();
    const EquipmentManager&         things  = *EquipmentManager::Instance();

    PlayerInfo me;
    me.UID              = account.GameID();  // labels show it
    me.PID              = account.PID;
    me.ActorID          = account.ActorID;
    me.Name             = account.Name;
    me.CountryCode      = account.CountryCode;
    me.Level            = account.Level;
    me.Exp              = account.Exp;
    me.Chip             = account.Chip;
    me.IsNationalPlayer = account.IsNationalPlayer;
    me.IsFacebookLogin  = account.IsFacebookLogin();
    me.FacebookId       = account.FacebookID;
    // Comes from the subscription, not from the account like the fields above.
    me.IsVIPMember      = SubscribeManager::Instance()->Active;

    // Equipment changed after this call does not reach a PlayerInfo already handed out; it shows
    // with the next call.
    me.BallId     = things.CurrentBallId();
    me.PinId      = things.CurrentPinId();
    me.LaneId     = things.CurrentLaneId();
    me.InteriroID = things.CurrentInteriorID();

    me.WinCount               = games.TotalWinCount;
    me.PlayCount              = games.TotalPlayCount;
    me.CurrentWinStreak       = games.CurrentWinStreak;
    me.MaxWinStreak           = games.MaxWinStreak;
    me.TotalWinningChip       = games.TotalWinningChip;
    me.TotalTournamentPlayCnt = games.TournamentPlayCnt;
    me.TotalTournamentWonCnt  = games.TournamentWonCnt;
    me.TotalTrickShotPlayCnt  = games.TrickShotPlayCnt;
    me.TotalTrickShotWonCnt   = games.TrickShotWonCnt;
    me.Pin100PlayCnt          = games.Pin100PlayCnt;
    me.Pin100WonCnt           = games.Pin100WonCnt;
    me.QuickFirePlayCnt       = games.QuickFirePlayCnt;
    me.QuickFireWonCnt        = games.QuickFireWonCnt;

    // Without an entry in this ranking the five fields below keep the defaults of PlayerInfo, so a
    // missing place is no error. The place is always looked up under ClearStage; only the ranking
    // is the caller's choice.
    if (const auto league = RankManager::Instance()->MyInfo(ranking, static_cast<uint8_t>(ESCORE_TYPE::ClearStage))) {
        me.RankingTier       = league->Tier;
        me.Ranking           = league->Ranking;
        me.RankScore         = league->Score;
        me.m_i32MainLeagueID = league->i32MainLeagueID;
        me.m_i32SubLeagueID  = league->i32SubLeagueID;
    }
    return me;
}

}  // namespace bowling
