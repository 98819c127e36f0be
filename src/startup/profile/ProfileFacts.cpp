/*
 * Gathers what a profile shows into one plain ProfileFacts, so that the panels need not know where
 * it came from. OfMe reads the managers that hold the player's own account, statistics and
 * equipment; Of reads the BowlingPlayer known to the match, and only the awards come from a
 * manager. Both return a snapshot: later changes show only after the facts are gathered again. The
 * two sources count differently, which is why Of has to work out the one-on-one record itself.
 */
#include "startup/profile/ProfileFacts.h"

#include "core/Utility.h"
#include "data/AccountInfoManager.h"
#include "data/AccountManager.h"
#include "data/AccountStatisticsManager.h"
#include "data/SubscribeManager.h"
#include "data/awards/AchievementManager.h"
#include "data/equipment/EquipmentManager.h"
#include "data/rankings/RankManager.h"
#include "modes/challenge/WeeklyChallengeInfo.h"
#include "simulation/score/BowlingPlayer.h"

namespace bowling {

// Share of a level that is done, kept within 0 and 1: 50 of 200 gives 0.25, and 250 of 200 gives
// 1. A maximum of 0 is raised to 1, so there is no division by zero.
static float Share(int exp, int maxExp) { return Clamp01(static_cast<float>(exp) / static_cast<float>(std::max(maxExp, 1))); }

ProfileFacts ProfileFacts::OfMe() {
    const AccountManager&           account = *AccountManager::Instance();
    const AccountStatisticsManager& games   = *AccountStatisticsManager::Instance();
    const EquipmentManager&         gear    = *EquipmentManager::Instance();
    const AchievementManager&       awards  = *AchievementManager::Instance();
    constexpr int                   League  = 2;
    // May be null when the player has no place in the league ranking; the league then becomes 0,
    // which the panel shows as no rank.
    const auto                      place   = RankManager::Instance()->MyInfo(RankingType::League, League);

    ProfileFacts facts;
    facts.name         = Utility::ShownName(account.Name, account.GameID());
    facts.gameID       = account.GameID();
    facts.country      = account.CountryCode;
    facts.picture      = account.ProfileTexture;
    facts.level        = account.Level;
    facts.progress     = Share(account.Exp, account.MaxExp());
    facts.isVIP        = SubscribeManager::Instance()->Active;
    facts.league       = place ? place->i32MainLeagueID : 0;
    // Records are filled by position: won, played, percent.
    facts.oneOnOne     = {games.TotalWinCount, games.TotalPlayCount, games.WinPercent()};
    facts.tournament   = {games.TournamentWonCnt, games.TournamentPlayCnt, games.TournamentWinPercent()};
    facts.trickShot    = {games.TrickShotWonCnt, games.TrickShotPlayCnt, games.TrickShotWinPercent()};
    facts.pin100       = {games.Pin100WonCnt, games.Pin100PlayCnt, games.Pin100WinPercent()};
    facts.quickFire    = {games.QuickFireWonCnt, games.QuickFirePlayCnt, games.QuickFireWinPercent()};
    facts.totalWinning = games.TotalWinningChip;
    facts.winStreak    = games.MaxWinStreak;
    facts.strikes      = games.StrikeCount;
    facts.spares       = games.SpareCount;
    // The number of entries in the weekly challenge's state table, whatever each entry holds.
    facts.weeklyClears = static_cast<int>(WeeklyChallengeInfo::Instance()->DicWeeklyChallengeState().size());
    facts.ball         = gear.CurrentBallId();
    facts.pin          = gear.CurrentPinId();
    facts.lane         = gear.CurrentLaneId();
    facts.interior     = gear.CurrentInteriorID();
    facts.awards       = awards.ClearCount();
    facts.latestAwards = awards.GetLatestCompleteInfo();
    return facts;
}

ProfileFacts ProfileFacts::Of(const BowlingPlayer& player) {
    const AchievementManager& awards = *AchievementManager::Instance();
    // The player carries whole percentages; they are widened to the float that Record wants.
    const auto record = [](int won, int played, int percent) { return Record{won, played, static_cast<float>(percent)}; };
    // His counts hold all his games.
    const int duelsWon = player.WinCount - player.TotalTournamentWonCnt - player.TotalTrickShotWonCnt - player.Pin100WonCnt -
                         player.QuickFireWonCnt;
    // What is left after the other modes are taken out is one-on-one. Of 50 games with 10
    // tournament, 5 trick shot, 3 Pin100 and 2 quick fire games, 30 remain. A new mode counted in
    // PlayCount and WinCount must be subtracted in both sums, or it would pass for duels.
    const int duels = player.PlayCount - player.TotalTournamentPlayCnt - player.TotalTrickShotPlayCnt - player.Pin100PlayCnt -
                      player.QuickFirePlayCnt;

    ProfileFacts facts;
    facts.name       = Utility::ShownName(player.Name, player.UID);
    facts.gameID     = player.UID;
    facts.country    = player.CountryCode;
    // His own picture may not have arrived yet, so the default takes its place; the popup swaps it
    // later.
    facts.picture    = player.ProfileTexture() ? player.ProfileTexture() : AccountInfoManager::Instance()->DefaultProfileTexture;
    facts.level      = player.Level;
    facts.progress   = Share(player.Exp, player.MaxExp());
    facts.isVIP      = player.IsVIPMember;
    facts.league     = player.m_i32MainLeagueID;
    // No percentage comes with the duels, so it is worked out here: 15 won of 30 gives 50. Without
    // any duel it is 0 and nothing is divided.
    facts.oneOnOne   = {duelsWon, duels, duels > 0 ? 100 * static_cast<float>(duelsWon) / static_cast<float>(duels) : 0};
    facts.tournament = record(player.TotalTournamentWonCnt, player.TotalTournamentPlayCnt, player.TournamentWinPercent());
    facts.trickShot  = record(player.TotalTrickShotWonCnt, player.TotalTrickShotPlayCnt, player.TrickShotWinPercent());
    facts.pin100     = record(player.Pin100WonCnt, player.Pin100PlayCnt, player.Pin100WinPercent());
    facts.quickFire  = record(player.QuickFireWonCnt, player.QuickFirePlayCnt, player.QuickFireWinPercent());
    facts.totalWinning = player.TotalWinningChip;
    facts.winStreak    = player.MaxWinStreak;
    facts.ball         = player.BallId;
    facts.pin          = player.PinId;
    facts.lane         = player.LaneId;
    facts.interior     = player.InteriroID;
    // These two take no player: they are the opponent's awards as the achievement manager holds
    // them at this moment.
    facts.awards       = awards.OpponentClearCount();
    facts.latestAwards = awards.GetOpponentLatestCompleteInfo();
    return facts;
}

}  // namespace bowling
