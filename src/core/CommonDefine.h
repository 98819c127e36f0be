// What every part of the game shares. What belongs to one room stands in core/define.
#pragma once

#include "engine/text/NamedEnum.h"

namespace engine {}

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
/// Coarse network state.
NAMED_ENUM(NetworkState, Default, Lobby, Ready, Game, Result)

constexpr int64_t DaytoSec             = 86400;  ///< seconds per day
constexpr int64_t HourtoSec            = 3600;   ///< seconds per hour
constexpr int     applicationFrameLate = 50;     ///< target frame rate set at start-up

constexpr eStoreType  StoreType       = eStoreType::eStoreType_Android;
constexpr const char* StoreTypeString = "GooglePlay";
constexpr const char* app_bundleid    = "com.dravgames.orvento";
constexpr const char* store_url       = "market://details?id=com.dravgames.orvento";
/// Opens a letter to the support about this player's game; empty without an address in the settings.
std::string qna_url(std::string_view product, std::string_view userID, std::string_view version);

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

}  // namespace CommonDefine
}  // namespace bowling
