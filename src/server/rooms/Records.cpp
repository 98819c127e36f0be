/*
 * Turns the values stored for a player into the records that clients receive. ActorInfoOf and
 * ActorExtraOf build the owner's view, the second with the help of the Add functions, and
 * ProfileOf builds what an opponent sees. They share the small readers for worn things, game
 * records and achievements, so both views agree. The player is only read here: counts that belong
 * to a day or a period are not reset when it ends, but are read as 0 once their day or end time no
 * longer fits the clock.
 */
#include "server/rooms/Records.h"

#include "core/CommonDefine.h"
#include "core/ShardConfigInfo.h"
#include "data/AccountInfoManager.h"
#include "data/AccountRewardManager.h"
#include "data/rankings/RankManager.h"
#include "data/shop/ShopInfoManager.h"
#include "net/web/WebCommon.h"

namespace bowling {

using CommonDefine::EquipTitleType;
using CommonDefine::InGameItem;

// Narrows to 32 bits, so it suits counts, levels and ids. Chips and cash can be larger and are
// read with Get instead.
static int Small(const Player& player, Value value, int id = 0) { return static_cast<int>(player.Get(value, id)); }

// The end is exclusive: in the very second of MemberUntil he is no longer a member.
// Promotions::IsOfUse tests the exact opposite, so the club is advertised from that second on.
bool IsClubMember(const Player& player) { return player.Get(Value::MemberUntil) > UnixNow(); }

int64_t NextFreeSpin(const Player& player) {
    // The setting is in minutes. It is widened before the multiplication, so that a long wait
    // cannot overflow an int.
    const int64_t wait = int64_t{ShardConfigInfo::Instance()->CanPlayFreeSlotMachineTime()} * 60;
    // A time in the past is returned as it is and means that a spin is free now. With a wait of
    // 14400 seconds, a stored time 20000 seconds ahead is told as 14400 ahead, and goes on being
    // told so until the stored one is nearer than that.
    return std::min(player.Get(Value::FreeSpinTime), UnixNow() + wait);
}

// Counts ticks from the Unix epoch, so a value of 0 becomes the start of 1970 and not an empty
// date.
DateTime TimeOf(int64_t seconds) {
    return DateTime(TimeUtility::UnixEpoch.Ticks() + seconds * TimeSpan::PerSecond, DateTime::Kind::Utc);
}

int WornOf(const Player& player, EquipTitleType type) { return Small(player, Value::Worn, static_cast<int>(type)); }

CEquipBallInfo BallOf(const Player& player) { return {WornOf(player, EquipTitleType::Ball)}; }
// The collection is that of the worn pins, so the id has to be read first; LaneOf does the same
// for lanes.
CEquipPinInfo  PinsOf(const Player& player) {
     const int id = WornOf(player, EquipTitleType::Pin);
     return {id, player.CollectionOf(Value::PinPieces, id), true};
}
CEquipLaneInfo LaneOf(const Player& player) {
    const int id = WornOf(player, EquipTitleType::Lane);
    return {id, player.CollectionOf(Value::LanePieces, id), true};
}
CEquipInteriorInfo AlleyOf(const Player& player) { return {WornOf(player, EquipTitleType::BowlingAlley)}; }

CActorInfo ActorInfoOf(const Player& player) {
    CActorInfo actor;
    actor.m_i32PID            = player.Pid();
    actor.m_i32ActorID        = player.ActorID();
    actor.m_strName           = player.Name();
    actor.m_strCountryCode    = player.Country();
    actor.m_i32Level          = Small(player, Value::Level);
    actor.m_i32Exp            = Small(player, Value::Exp);
    // Looks up the level just copied into the record, so this has to stay below the line that sets
    // it.
    actor.m_i32CurLevelMaxExp = AccountInfoManager::Instance()->GetLevelMaxExp(actor.m_i32Level);
    actor.m_i64Gold           = player.Get(Value::Cash);
    actor.m_i64Chip           = player.Get(Value::Chips);
    actor.m_i32Ticket         = Small(player, Value::Tickets);
    actor.m_i32EquipBallID    = WornOf(player, EquipTitleType::Ball);
    actor.m_i32EquipPinID     = WornOf(player, EquipTitleType::Pin);
    // Play time is kept in seconds and told in whole minutes, rounded down: 150 seconds are 2
    // minutes.
    actor.m_i32PlayTimeMin    = Small(player, Value::PlayTime) / 60;

    actor.m_dtRefreshJackpotKingPlayTime = TimeOf(player.Get(Value::JackpotTime));
    for (const auto& [stage, count] : player.Of(Value::TournamentTicket))
        actor.m_DicTournament2RoundTicketCnt[stage] = static_cast<int16_t>(count);
    return actor;
}

/// His games of 5, 7 or 10 frames.
static CActorInfo_FrameRecordInfo FrameRecordOf(const Player& player, eFrameType type) {
    // The number of frames is itself the id under which these values are stored, so the numbers of
    // eFrameType must stay as they are.
    const int frames = static_cast<int>(type), games = Small(player, Value::Games, frames);
    return {.eType             = type,
            .fAverage          = games ? static_cast<float>(player.Get(Value::Points, frames)) / static_cast<float>(games) : 0,
            .i32WonCount       = Small(player, Value::GamesWon, frames),
            .i32PlayCount      = games,
            .i32BestScore      = Small(player, Value::BestScore, frames),
            .i32PerfectGameCnt = Small(player, Value::PerfectGames, frames)};
}

static void AddInventory(const Player& player, CActorInfo_Extra& extra) {
    // One entry for a pin or lane design: its id, whether he owns it, whether he uses it, and
    // which pieces he has.
    const auto design = [&](bool isPin, int id) {
        const int worn = WornOf(player, isPin ? EquipTitleType::Pin : EquipTitleType::Lane);
        return CActorInfo_EquipItemInfo{id, player.Get(isPin ? Value::Pin : Value::Lane, id) > 0, id == worn,
                                        player.CollectionOf(isPin ? Value::PinPieces : Value::LanePieces, id)};
    };
    for (const auto& [id, count] : player.Of(Value::Ball))
        if (count) extra.listPCBallInvInfo.push_back({id, id == WornOf(player, EquipTitleType::Ball)});
    // Pins and lanes are listed by their pieces and not by ownership, so that a design he is still
    // collecting appears too, marked as not owned. Balls and alleys have no pieces and are listed
    // only with a count above or below 0.
    for (const auto& [id, pieces] : player.Of(Value::PinPieces)) extra.listPCPinInvInfo.push_back(design(true, id));
    for (const auto& [id, pieces] : player.Of(Value::LanePieces)) extra.listPCLaneInvInfo.push_back(design(false, id));
    for (const auto& [id, count] : player.Of(Value::Alley))
        if (count) extra.listPCInteriorInvInfo.push_back({id, id == WornOf(player, EquipTitleType::BowlingAlley)});
    // These three are listed even when he has none, and the total is the sum of just these
    // entries.
    for (const InGameItem item : {InGameItem::SizeUp, InGameItem::NoGutter, InGameItem::SplitBall}) {
        const int id = static_cast<int>(item);
        extra.listConsumeItemInfo.push_back({id, static_cast<int16_t>(player.Get(Value::Item, id))});
        extra.i16ItemTotalCnt = static_cast<int16_t>(extra.i16ItemTotalCnt + extra.listConsumeItemInfo.back().i16ItemCount);
    }
}

static void AddOptions(const Player& player, CActorInfo_Extra& extra) {
    const auto answer = [&](eActorOptionType type) { return player.Get(Value::Option, static_cast<int>(type)); };
    for (int type = 0; type < static_cast<int>(eActorOptionType::MaxCount); ++type) {
        // Until he has said something: friends and adverts yes, refusing challenges and being followed no.
        const bool isUsual = type > static_cast<int>(eActorOptionType::BLOCK_USER_MATCHING_ONLY_FRIEND) &&
                             type < static_cast<int>(eActorOptionType::VIEW_TARGETED_ADS);
        // 0 means that he has never answered, and only then does the usual answer count. Once he
        // has, OptionOn is told as True and another value as False.
        const int64_t said = player.Get(Value::Option, type);
        extra.dicActorOption.Add(static_cast<uint8_t>(type), (said ? said == OptionOn : isUsual) ? "True" : "False");
    }
    // These three flags tell whether he has answered the question at all, not what he said: a
    // refusal is stored as something other than 0 and sets them too.
    extra.bIsCheckedPrivacyPolicy = answer(eActorOptionType::VIEW_TARGETED_ADS) != 0;
    extra.IsCCPAPrivacyPolicy     = answer(eActorOptionType::CCPA_VIEW_TARGETED_ADS) != 0;
    extra.IsBasicPrivacyPolicy    = answer(eActorOptionType::BASIC_VIEW_TARGETED_ADS) != 0;
}

static void AddInvitations(const Player& player, CActorInfo_Extra& extra) {
    // A day is a count of whole days since the epoch, and Invited keeps that number for each
    // person. If today is 20000, someone invited on day 20000 adds to both counts, someone of day
    // 19999 only to the total.
    const int64_t today = UnixNow() / CommonDefine::DaytoSec;
    for (const auto& [person, day] : player.Of(Value::Invited)) {
        extra.listInvitedFbFriends.push_back(std::to_string(person));
        ++extra.i32InviteFriendsCnt;
        extra.i32DailyInviteFriendsCnt += day == today;
    }
}

static void AddPurchases(const Player& player, CActorInfo_Extra& extra) {
    const ShopInfoManager& shop = *ShopInfoManager::Instance();
    // Starts as true and is cleared by the first product with a purchase; the && below keeps a
    // later product without one from setting it again.
    extra.bIsNonPU              = true;
    for (const std::string& id : shop.GetStoreProductIds()) {
        const auto product = shop.GetCashShopInfoFromProductID(id);
        const int  count   = Small(player, Value::Purchase, product->id);
        // Products that he never bought are listed as well, with 0. The list of one-time purchases
        // takes only those that he has and cannot buy again.
        extra.listPaymentHistoryInfo.push_back({product->id, count});
        if (count && !product->isRepurchase) extra.listOneTimePurchaseInfo.push_back(product->id);
        extra.bIsNonPU = extra.bIsNonPU && !count;
    }
    const bool isMember            = IsClubMember(player);
    // The product id is -1 for who is not a member now, even if an old one is still stored.
    // MemberBonus holds the day number of the last bonus, so the last flag is true while today's
    // has not been taken.
    extra.VipMemberInfo            = {.IsVipFreeTrial         = player.Get(Value::MemberTrial) > 0,
                                      .IsVipMemberJoin        = isMember,
                                      .VipMemberJoinProductID = isMember ? Small(player, Value::Member) : -1,
                                      .IsVipDailyBonus        = player.Get(Value::MemberBonus) != UnixNow() / CommonDefine::DaytoSec};
    extra.dtRePurchaseBonusEndTime = TimeOf(player.Get(Value::BonusUntil));
}

// By UTC days, and never 0: exactly at midnight a whole day remains, one second before it 1.
int32_t SecondsToMidnight() { return static_cast<int32_t>(CommonDefine::DaytoSec - UnixNow() % CommonDefine::DaytoSec); }

int RewardCountOf(const Player& player, CommonDefine::RewardType reason) {
    const int id = static_cast<int>(reason);
    if (!AccountRewardManager::IsDaily(reason)) return Small(player, Value::Reward, id);
    // RewardToday is not cleared at midnight, so it counts only together with RewardDay. With 3
    // rewards noted for day 20000, the answer is 3 on that day and 0 on day 20001.
    return player.Get(Value::RewardDay, id) == UnixNow() / CommonDefine::DaytoSec ? Small(player, Value::RewardToday, id) : 0;
}

SequenceState SequenceOf(const Player& player, CommonDefine::PeriodicRewardType type) {
    const int  id      = static_cast<int>(type);
    // PeriodicTime is the moment until which the stored steps hold. After it they read as 0, and
    // the sequence starts from its beginning. The wait runs to midnight in either case.
    const bool isToday = player.Get(Value::PeriodicTime, id) > UnixNow();
    return {isToday ? Small(player, Value::PeriodicReward, id) : 0, SecondsToMidnight()};
}

CActorInfo_Extra ActorExtraOf(const Player& player) {
    const int64_t    now = UnixNow();
    CActorInfo_Extra extra;
    extra.i32Diamond                = Small(player, Value::Diamonds);
    extra.i32Stamina                = Small(player, Value::Hearts);
    extra.i64NextRecoveryRemainTime = player.SecondsToNextHeart();
    extra.i32PlayTimeMin            = Small(player, Value::PlayTime) / 60;
    // Told in milliseconds and never negative: 90 seconds left become 90000, a time already past
    // becomes 0. The result fits 32 bits up to about 24 days.
    extra.i32RemainCollectTime      = static_cast<int32_t>(std::max<int64_t>(0, player.Get(Value::CollectTime) - now) * 1000);
    extra.dtNextFreeSlotMachineTime = TimeOf(NextFreeSpin(player));
    extra.bCanPlayFreeSlotMachine   = NextFreeSpin(player) <= now;

    extra.i32StrikeCnt     = Small(player, Value::Strikes);
    extra.i32SpareCnt      = Small(player, Value::Spares);
    // The field is one byte. Without the limit a streak of 256 would wrap round to 0.
    extra.btStrikeStreak   = static_cast<uint8_t>(std::min(255, Small(player, Value::BestStrikes)));
    extra.i64TotalGainChip = player.Get(Value::ChipsWon);
    extra.i32WinStreak     = Small(player, Value::BestWinStreak);
    extra.i32ReBattleCnt   = Small(player, Value::Rematches);

    // MissionTime is when the missions are renewed. Once it has passed, the finished ones no
    // longer count, and the time left is taken to the next midnight instead: with days of 86400
    // seconds and now at 100000, that is 2 * 86400 - 100000 = 72800.
    const auto renewal  = player.Get(Value::MissionTime);
    extra.btCompleteCnt = static_cast<uint8_t>(renewal > now ? player.Get(Value::MissionsDone) : 0);
    extra.i32ResetRemainTime =
        static_cast<int32_t>((renewal > now ? renewal : (now / CommonDefine::DaytoSec + 1) * CommonDefine::DaytoSec) - now);

    constexpr int Cups             = static_cast<int>(eGameMode::Tournament);
    extra.i32TotalWinCnt           = Small(player, Value::Won, Cups);
    extra.i32TotalPlayCnt          = Small(player, Value::Played, Cups);
    // Losses are not stored but derived, so both counts above have to be filled first.
    extra.i32TotalLoseCnt          = extra.i32TotalPlayCnt - extra.i32TotalWinCnt;
    extra.c5FrameRecordInfo        = FrameRecordOf(player, eFrameType::eFrameType_5Frame);
    extra.c7FrameRecordInfo        = FrameRecordOf(player, eFrameType::eFrameType_7Frame);
    extra.c10FrameRecordInfo       = FrameRecordOf(player, eFrameType::eFrameType_10Frame);
    extra.listGameRecordForProfile = GameRecordsOf(player);

    // The client keeps some of its counts over a sign-out: they are told also when they are 0.
    for (int type = 0; type < static_cast<int>(eRewardType::eRewardType_Cnt); ++type)
        extra.listRewardInfo.push_back({eRewardType(type), RewardCountOf(player, CommonDefine::RewardType(type))});
    for (int type = 0; type < static_cast<int>(ePeriodicRewardType::ePeriodicRewardType_Cnt); ++type) {
        const SequenceState sequence = SequenceOf(player, CommonDefine::PeriodicRewardType(type));
        extra.listPeriodicRewardInfo.push_back({ePeriodicRewardType(type), static_cast<uint8_t>(sequence.steps)});
        extra.dicPeriodicRemainSec.Add(static_cast<uint8_t>(type), sequence.wait);
    }
    // Each of these four fills fields of its own, so their order does not matter.
    AddInvitations(player, extra);
    AddPurchases(player, extra);
    AddInventory(player, extra);
    AddOptions(player, extra);
    extra.listCompleteAchievementInfo = AchievementsOf(player);

    extra.i32BeginnerStagePlayCnt          = Small(player, Value::BeginnerGames);
    extra.i32TutorialChallengeStagePlayCnt = Small(player, Value::FirstChallenge);
    extra.bIsMathingPlayWin                = player.Get(Value::BeginnerWins) > 0;
    extra.eFirstPurchaseState              = FIRST_PURCHASE_STATE(player.Get(Value::FirstPurchase));
    return extra;
}

/// A game with a friend counts as any other of its kind: the clients count it so, too.
std::vector<CGameRecordForProfile> GameRecordsOf(const Player& player) {
    using enum eGameMode;
    // One record per listed mode, always in this order and also when nothing was played. The
    // record carries the mode of the first column.
    std::vector<CGameRecordForProfile> records;
    for (const auto& [mode, amongFriends] : {std::pair(NormalBattle, FriendBattle),
                                             {Tournament, None},
                                             {TrickShotBattle, TrickShotBattle_Friend},
                                             {PinExpansionBattle, PinExpansionBattle_Friend},
                                             {QuickFire, None}}) {
        // None marks a mode without a variant for friends. Its count is added like the others, so
        // the sums rely on nothing being stored under None.
        const auto count = [&, one = static_cast<int>(mode), other = static_cast<int>(amongFriends)](Value games) {
            return Small(player, games, one) + Small(player, games, other);
        };
        records.push_back({static_cast<uint8_t>(mode), count(Value::Played), count(Value::Won)});
    }
    return records;
}

std::vector<int32_t> AchievementsOf(const Player& player) {
    // The time comes first in the pair, so that sorting downwards puts the newest in front; for
    // equal times the higher id leads. Times 50, 90 and 50 for ids 3, 1 and 7 give 1, 7, 3. An
    // entry with time 0 is not achieved and is left out.
    std::vector<std::pair<int64_t, int32_t>> achieved;
    for (const auto& [id, time] : player.Of(Value::Achievement))
        if (time) achieved.emplace_back(time, id);
    std::ranges::sort(achieved, std::greater());
    std::vector<int32_t> ids;
    for (const auto& [time, id] : achieved) ids.push_back(id);
    return ids;
}

static CActorInfo_Opponent OpponentInfoOf(const Players& players, const Player& receiver, const Player& player) {
    CActorInfo_Opponent info;
    info.m_i32PID           = player.Pid();
    info.m_i32ActorID       = player.ActorID();
    // The only field that depends on who receives the record.
    info.m_strUID           = players.UIDFor(receiver, player);
    info.m_strFacebookUID   = player.GetAccount().social;
    info.m_bIsSwitchAccount = !info.m_strFacebookUID.empty();
    info.m_strNickName      = player.Name();
    info.m_strCountryCode   = player.Country();
    info.m_i32Level         = Small(player, Value::Level);
    info.m_i32Exp           = Small(player, Value::Exp);
    info.m_i64Chip          = player.Get(Value::Chips);
    for (const auto& [mode, games] : player.Of(Value::Played))
        if (mode != static_cast<int>(eGameMode::WeeklyChallenge))
            info.m_i32GameCount_Total += static_cast<int>(games);  // not alone
    for (const auto& [mode, games] : player.Of(Value::Won)) info.m_i32GameCount_Won += static_cast<int>(games);
    // Multiplies first, since dividing first would give 0 for nearly all. The rest is cut off: 2
    // won of 3 are 66. Without games it is 0.
    info.m_i32WinPercentage  = info.m_i32GameCount_Total ? 100 * info.m_i32GameCount_Won / info.m_i32GameCount_Total : 0;
    info.m_i32WinStreak      = Small(player, Value::BestWinStreak);
    info.m_i32LocalWinStreak = Small(player, Value::WinStreak);
    info.m_i64TotalGainChip  = player.Get(Value::ChipsWon);
    info.m_i32EquipPinID     = WornOf(player, EquipTitleType::Pin);
    info.m_i32MainLeagueID   = RankManager::Instance()->LeagueOfLevel(info.m_i32Level);
    return info;
}

Profile ProfileOf(const Players& players, const Player& receiver, const Player& player) {
    // The values are matched to the members of Profile by position, so a member added or moved
    // there has to be added or moved here.
    return {OpponentInfoOf(players, receiver, player),
            BallOf(player),
            PinsOf(player),
            LaneOf(player),
            AlleyOf(player),
            AchievementsOf(player),
            GameRecordsOf(player),
            IsClubMember(player)};
}

}  // namespace bowling
