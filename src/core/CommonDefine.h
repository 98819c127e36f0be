// What every part of the game shares: its enumerations, fixed numbers, resource paths, collider tags and stored keys.
// Each enumeration is stored and sent as a 32-bit number.
#pragma once

#include "engine/objects/Fields.h"

#include <string>

namespace engine {
class Sprite;
}

namespace bowling {

using namespace engine;

/// The store a build is made for.
NAMED_ENUM(eStoreType, eStoreType_Invalid = -1, eStoreType_Android, eStoreType_IOS, eStoreType_Tstore, eStoreType_NaverApp,
           eStoreType_Facebook, eStoreType_Amazon, eStoreType_Wasabii, eStoreType_KTolleh, eStoreType_Count)

namespace CommonDefine {

/// Phase numbers.
NAMED_ENUM(Phase, None = -1, Initialize, Title, Mainmenu, GameReady, Game, GameResult, SingleGameReady, SingleGame,
           SingleGameResult, Minigame, MinigameRullet, MinigameHighLow, MinigameRolltheBall, OfflineGame, OfflineGameReady,
           OfflineGameResult, MinigameJackpotKing, MinigameJackpotKingReady, MinigameJackpotKingResult, Tournament,
           TournamentReady, TournamentResult, OfflineGameMenu, SagaReady, SagaGame, SagaResult, OfflineSagaMap, Quickfire,
           QuickfireReady, IDFA, PrivacyPolicy, CCPAPrivacyPolicy, BasicPrivacyPolicy, SubscribeLogin)
/// Current game mode.
NAMED_ENUM(GameMode, Invalid = -1, OneOnOne, Tournament, Single, MiniGame, PlayWithFriends, OffLineGame, MinigameJackpotKing,
           MinigameRolltheBall, TrickShot, TrickShotPlayWithFriends, PlayWithFriendMenu, OfflineGameMenu, OfflineSagaMap,
           OfflineSaga, ChallengeGameMenu, ChallengeSagaMap, ChallengeSaga, Quickfire, QuickfireWithFriends)
/// UI mode.
NAMED_ENUM(UIMode, Invalid = -1, PlayWithFriends, Ranking_PlayWithFriends)
/// Kind of unlock.
NAMED_ENUM(UnLockTypes, Challenge, Saga)
/// Minigame hub entries.
NAMED_ENUM(MiniGameMode, None = -1, SlotMachine, Roulette, HighLow, JackpotKing, MinigameRolltheBall, MinigameRolltheBallLock,
           MaxNum)
/// Coarse network state.
NAMED_ENUM(NetworkState, Default, Lobby, Ready, Game, Result)
/// Player league grade.
NAMED_ENUM(UserGrade, Invalid = -1, Bronze, Silver, Gold, Platinum, GrandPlatinum, Diamond, RoyalDiamond, MaxNum)
/// Consumable in-game items.
NAMED_ENUM(InGameItem, None, SizeUp = 4, NoGutter, SplitBall, Rewind = 100, MaxNum)
/// Keys of the loaded stage objects.
NAMED_ENUM(StageObjectKeys, My, Rival, Shop, Max)
/// Achievement kinds.
NAMED_ENUM(AchievementType, Invalid = -1, Strike, Spare, StrikeStreak, Score, Win, WinStreak, Gutter, RemainGold, RemainChip,
           RemainTicket, TotalWinning, FallenPin, OwnedBall, UseCSItem, PlayAtStage1, PlayAtStage2, PlayAtStage3, PlayAtStage4,
           PlayAtStage5, PlayAtStage6, PlayAtStage7, LevelUp, Continuousattendance, PlayTime, SM_BigWin, SM_MegaWin,
           SwitchAccount, TouchProfile, TouchOpponentProfile, EnterShop, TouchAchievement, CollectChip, CollectChipBeforeCoolTime,
           TouchCredits, Defeat, Rematch, PlayWithFriend, PlayWithFriend_Win, PlayAtStage8, RemainChip_LessThen, PlayAtStage9,
           PlayAtStage10, RemainDiamond, PlayAtStage22, PlayAtStage51, PlayAtStage52, PlayAtStage53, PlayTournamentMatch,
           WinTournamentMatch)
/// Action of an offer button.
NAMED_ENUM(ButtonType, None, StoreMove, Purcahse)
/// Currency-shop product types.
NAMED_ENUM(ProductType, Cash, Chip, Ticket, InGameItem, Special, Refill, Diamond, Stamina, Ball = 9, Pin, Lane, GroupItem,
           DailyNonPUItem, SubscribeItem, RepurchaseChipBonus, RepurchaseDiamondBonus, Max, Etc = 99)
/// Contents of a package product.
NAMED_ENUM(PackageItemType, None = -1, Cash, Chip, Ticket, InGameItem, Ball, RefillChip, Diamond, Stamina, Pin = 10, Lane,
           Interior, Etc = 99)
/// Paid through the store.
NAMED_ENUM(ShopCostType, Store)
/// When a product is on sale.
NAMED_ENUM(ShopSalesPolicy, Always, LimitTime, BeginnerLimitTime, NonPULimit)
/// What a price is paid in (CashPurchase: real money through the store).
NAMED_ENUM(CostType, Cash, Chip, Ticket, ConsumeItem, Ball, Diamond, Stamina, CashPurchase)
/// Free-chip collection relative to its cool-down.
NAMED_ENUM(CollectType, INvalid = -1, After_CoolTime, Befor_CoolTime)
/// Parts of the account to refresh from the server.
NAMED_ENUM(ChangeActorData, Invalid = -1, Actor, Ball, ConsumeItem, Pin, Lane, Char, Interior)
/// Kind of stage.
NAMED_ENUM(StageType, Invalid = -1, Matching, WeeklyChallenge, JackpotKing, TrickShot, Single, Matching100, Quickfire)
/// Grade of a slot-machine win.
NAMED_ENUM(SlotMachineResultType, Normal, BigWin, MegaWin)
/// Slot-machine spin stake.
NAMED_ENUM(SlotMachineTicketType, Invalid = -1, Free, Ticket2, Ticket4, Ticket8)
/// Hi-lo stake.
NAMED_ENUM(HiLoChipsType, Invalid = -1, Chips1 = 1, Chips2, Chips3)
/// Hi-lo reward steps.
NAMED_ENUM(HiLoRewardChips, Invalid = -1, Step4 = 4, Step8 = 8, Step12 = 12, Step16 = 16)
/// One-off reward reasons.
NAMED_ENUM(RewardType, Invalid = -1, Rate, FacebookLogin, FacebookLikeIt, FacebookFeedMsg, InviteFriends_3, InviteFriends_5,
           InviteFriends_10, InviteFriends_20, InviteFriends_30, InviteFriends_40, TwitterLogin, Advertisement,
           Advertisement_CSItem, InviteQuiescenceFriends, Advertisement_Diamond, CrossPromotion_1, CrossPromotion_2,
           CrossPromotion_3, TwitterFeedMsg, FreePack_19, FreePack_20, FreePack_21, ProgressReward, MaxNum)
/// Periodic reward reasons.
NAMED_ENUM(PeriodicRewardType, Invalid = -1, TwitterFeed, FacebookFeed, VideoAD_Offer1, VideoAD_Offer2,
           ePeriodicRewardType_Progressive, MaxNum)
/// Kind of a reward or price (Gold is the cash currency).
NAMED_ENUM(RewardCostType, Invalid = -1, Gold, Chip, Ticket, ConsumeItem, Ball, Diamond, Stamina)
/// Source of a friend.
NAMED_ENUM(FriendType, Invalid = -1, InGameFriend, FacebookFriend)
/// Equipment shop tabs.
NAMED_ENUM(EquipTitleType, Ball, Pin, Lane, BowlingAlley, Country, VIP, Max)
/// Equipment shop sub-tabs.
NAMED_ENUM(EquipSubType, Standard, Premium, Special, Owned, Max)
/// Equipment tier.
NAMED_ENUM(EquipItemTier, Normal, Premium, Special)
/// Equipment group.
NAMED_ENUM(EquipGroupType, None, Country, BowlingAlley)
/// Shop badge.
NAMED_ENUM(BadgeType, None, New, Hot, Sale)
/// Special-offer conditions.
NAMED_ENUM(HotDealCondition, Invalid = -1, PlayCount, Level, PlayTime, LifeTime, Allin, NonBuyUser, BuyUser, StageSelect, LowChip,
           WinStreak, LoseStreak, EquipmentFullSet, PackageTimeRemainHour, UserLevel = 14, CheckCash, LoseStage, CheckChip,
           CheckTicket, TotalPurchase, PurchaseLast, ForceSuccess = 100)
/// Where a special offer may appear.
NAMED_ENUM(HotDealShowLocation, Invalid = -1, MainMenu, Result, StageSelect, SlotMachineEnd, RouletteEnd, BowlingRushEnd,
           JackpotKingEnd)
/// Where a daily popup is shown.
NAMED_ENUM(DailyLocation, Invalid = -1, MainMenu, Challenge1, Challenge2)
/// Question-box contents.
NAMED_ENUM(QuestionBoxType, Invalid = -1, Cash, Chip, Ticket, InGameItem, TiltReverse)
/// Gift contents.
NAMED_ENUM(GiftType, Invalid = -1, Gold, Chip, Ticket, ConsumeItem, Ball, Message, Diamond, Cnt)
/// Lobby jump targets of server notices.
NAMED_ENUM(NoticeMove, Invalid = -1, StageSelect_1on1, StageSelect_Single, WeeklyChallenge, SlotMachine, Roulette, HighLow,
           PlayWithFriends, RewardCenter, Shop, Shop_Special, Shop_Chip, Shop_Cash, Shop_Ticket, Shop_IngameItem, Shop_Ball,
           Shop_OpenMainShopBallSpecial, Shop_OpenMainShopPinSpecial, Shop_OpenMainShopLaneSpecial, Shop_BallSpecial,
           Shop_PinSpecial, Shop_LaneSpecial, MinigameJackpotKingUI, Tournament, StageSelect_TrickShot)
/// Bowler character animations.
NAMED_ENUM(CharacterAnimationType, Invalid = -1, Wait, Intro, Strike, Spare, ThrowReady, Shot, Win, Lose)
/// Bowler character sounds.
NAMED_ENUM(CharacterSoundType, Invalid = -1, Wait, Intro, Strike, Spare, ThrowReady, Shot, Win, Lose)
/// Classic obstacle kinds.
NAMED_ENUM(HurdleType, Invalid = -1, Jump, Triangle, Cylinder, GuideLine, Hammer, MetalDoor, Jump2, Chip, Pin, Coin, Diamond,
           Rock, TriangleRock, MaxNum)
/// Effects of the new obstacles.
NAMED_ENUM(eNewHurdleEffectType, None, WormHall, Dynamite, Magnet, Octopus, Cymbals, OilHall, KetchuoCooker, MayonnaiseHall,
           IceHall, Fan, Toad, TiltReverse, Switch, SpringTrap, Meat, Whirlwind, Fog, CloseWall, TwinDoor, Banana, TarHall, Cat,
           PizzaCooker, Coke, MaxCount)
/// Attendance calendar rewards.
NAMED_ENUM(AttendanceRewardType, Invalid = -1, Chip = 1, Ticket, Cash, NoGutter_SizeUp = 5, Diamond, Stamina)
/// Profile picture source.
NAMED_ENUM(ProfileTextureTypes, FacebookTexture, Default1, Default2, Default3, Default4, Default5, Default6, Default7, Default8,
           Default9, Max)
/// A/B grouping source.
NAMED_ENUM(ABTestType, eNone, eOmniata, eNorva)

// ---- fixed numbers

constexpr int64_t DaytoSec                      = 86400;         ///< seconds per day
constexpr int64_t HourtoSec                     = 3600;          ///< seconds per hour
constexpr int     cstDefaultChallengeID         = 1;             ///< weekly challenge of offline play
constexpr int     cstDefaultStage               = 18;            ///< stage of offline play
constexpr int     cstLeftCharID                 = 4001;          ///< character id of the left side
constexpr int     cstRightCharID                = 4002;          ///< character id of the right side
constexpr int     applicationFrameLate          = 50;            ///< target frame rate set at start-up
constexpr int     ratePopupStartPlayCount       = 3;             ///< play count at which the rate-the-app prompt starts
constexpr int     ratePopupDelayPlayCount       = 5;             ///< play count between rate-the-app prompts
constexpr int     facebookLoginAdDelayPlayCount = 10;            ///< play count between social sign-in prompts
constexpr int     NewHurdleIndexStart           = 2000;          ///< obstacle ids from this value up are new obstacles
constexpr Color   clrRed{205 / 255.f, 43 / 255.f, 43 / 255.f};   ///< marks of other players
constexpr Color   clrBlue{43 / 255.f, 90 / 255.f, 205 / 255.f};  ///< marks of the own player

// ---- keys of the preference store

constexpr const char* playerpref_PushFreeSlotMachineTime = "FreeSlotMachineTime";
constexpr const char* playerpref_CheckAdultUser          = "CheckAdultUser";
constexpr const char* playerpref_CheckAgeTime            = "CheckAgeTime";
constexpr const char* playerpref_NewInstaller            = "NewInstaller";
constexpr const char* playerpref_ConnectCount            = "ConnectCount";
constexpr const char* playerpref_AllGamePlayCount        = "AllGamePlayCount";
constexpr const char* playerpref_SingleJumpHurdle        = "SingleJumpHurdle";
constexpr const char* playerpref_DailyUrgentMessage      = "DailyUrgentMessage";
constexpr const char* playerpref_FBLike                  = "FBLike";
constexpr const char* playerpref_AllChallengePlayCount   = "AllChallengePlayCount";
constexpr const char* playerpref_TutorialWin             = "playerpref_TutorialWin";
constexpr const char* playerpref_offlineConnecterUID     = "playerpref_offlineConnecterUID";
constexpr const char* playerpref_offlineConnecterDate    = "playerpref_offlineConnecterDate";
constexpr const char* playerpref_lastPurchaseDate        = "playerpref_lastPurchaseDate";
constexpr const char* playerpref_IsReLoginTimeFB         = "playerpref_IsReLoginTimeFB";
constexpr const char* playerpref_Level                   = "playerpref_Level";
constexpr const char* playerpref_Heart                   = "playerpref_Heart";
constexpr const char* playerpref_SagaInviteFriend        = "playerpref_SagaInviteFriend";
constexpr const char* playerpref_OmniataChallengeSaga    = "playerpref_OmniataChallengeSaga";

// ---- resource paths; the OffLine ones stand in for asset packs that are missing

constexpr const char* cstDefaultBallIcon_Path            = "OffLine/Ball/DefaultBallIcon";
constexpr const char* cstDefaultBall_Path                = "OffLine/Ball/DefaultBall";
constexpr const char* cstDefaultBall_Path2               = "OffLine/Ball/DefaultBall2";
constexpr const char* cstDefaultPin_Path                 = "OffLine/Pin/DefaultPin";
constexpr const char* cstDefaultPinInfo_Path             = "OffLine/Pin/DefaultPin_info";
constexpr const char* cstDefaultPinFullIcon_Path         = "OffLine/Pin/DefaultPin_FullIcon";
constexpr const char* cstDefaultPinIcon_Path             = "OffLine/Pin/DefaultPin_Icon";
constexpr const char* cstDefaultLane_Path                = "OffLine/Lane/DefaultLane";
constexpr const char* cstDefaultLaneFullIcon_Path        = "OffLine/Lane/DefaultLane_FullIcon";
constexpr const char* cstDefaultLaneShopImage_Path       = "OffLine/Lane/DefaultLane_ShopImage";
constexpr const char* cstDefaultLaneIcon_Path            = "OffLine/Lane/DefaultLane_Icon";
constexpr const char* cstDefaultStage_Path               = "OffLine/Stage/DefaultStage";
constexpr const char* cstDefaultStageTutorialEmblem_Path = "OffLine/Stage/TutorialEmblem";
constexpr const char* cstDefaultStageEmblem_Path         = "OffLine/Stage/DefaultEmblem";
constexpr const char* cstDefaultStageBar_Path            = "OffLine/Stage/DefaultBar";
constexpr const char* cstDefaultStageSmallBar_Path       = "OffLine/Stage/DefaultSmallBar";
constexpr const char* cstDefaultHurdleSet_Path           = "OffLine/HurdleSet/";
constexpr const char* cstDefaultBowlingAlley_Path        = "OffLine/BowlingAlley_New/DefaultBowlingAlley";
constexpr const char* cstBowlingAlleyNoIcon_Path         = "OffLine/BowlingAlley_New/No_icon";
constexpr const char* cstStagePath                       = "Stage/";
constexpr const char* cstStageEmblemPath                 = "Stage/Emblem";
constexpr const char* cstStageBarPath                    = "Stage/Bar";
constexpr const char* cstStageSmallBarPath               = "Stage/SmallBar";
constexpr const char* cstStageBowlingRushPath            = "Stage/Stage_BowlingRush";
constexpr const char* cstXTS_Path                        = "Res/xts/";

// ---- tags that give lane objects their meaning

constexpr const char* tag_bottom         = "bottom";
constexpr const char* tag_ball           = "ball";
constexpr const char* tag_hurdle         = "hurdle";
constexpr const char* tag_pin            = "pin";
constexpr const char* tag_pinarea        = "pinarea";
constexpr const char* tag_pinaudioarea   = "pinaudioarea";
constexpr const char* tag_gutter         = "gutter";
constexpr const char* tag_addforcezone   = "addforcezone";
constexpr const char* tag_NewHurdle      = "NewHurdle";
constexpr const char* tag_NewHurdleReady = "NewHurdleReady";
constexpr const char* tag_jump           = "jump";

constexpr const char* strStarName           = "Challenge_Star";
constexpr const char* strEmptyStarName      = "Challenge_Star_BG";
constexpr const char* StageCaribbeanAssetID = "Stage_Caribbean";

constexpr const char* app_bundleid = "com.dravgames.orvento";
constexpr const char* store_url    = "market://details?id=com.dravgames.orvento";
/// Opens a letter to the support about this player's game; empty without an address in the settings.
std::string qna_url(std::string_view product, std::string_view userID, std::string_view version);

constexpr eStoreType  StoreType       = eStoreType::eStoreType_Android;
constexpr const char* StoreTypeString = "GooglePlay";

/// Does the comma-separated list hold this build's store type? Rows of tables apply to some platforms only.
bool IsValidOsType(std::string_view osType);
/// Badges have room for three digits.
constexpr int MaxBageView(int count) { return count > 999 ? 999 : count; }

/// A short text such as "12.5K", in the player's language.
std::string NumberToString(float number, bool floorUnderPoint, bool bBelowDecimalPoint);
std::string NumberToString(int64_t number);
/// 1st, 2nd, 3rd, 4th, ... in English.
std::string NumberToOrdinalString(int number);
std::string NumberToRankString(int number);
/// The nine-digit id that players see and tell each other.
std::string PIDToUID(int pid);

std::string_view GetBadgeName(BadgeType type);
/// The sprite of a currency; empty for items, balls and real money.
std::string_view CostIcon(CostType costType);
/// Shows the currency's icon at its natural size, or nothing where a price has none.
void SetCostIcon(CostType costType, Sprite* target);

}  // namespace CommonDefine
}  // namespace bowling
