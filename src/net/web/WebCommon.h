// What the web API's two sides agree on: versions, codes, keys and small conversions.
#pragma once

#include "engine/text/Localisation.h"
#include "engine/time/DateTime.h"
#include "protocol/Enums.h"

namespace bowling {

using namespace engine;

namespace ClientVersion {

constexpr const char* target_Version    = "1.50.18";
constexpr const char* app_bundleVersion = "v1.50.18";
constexpr int         webServerVersion  = 10019;
/// The data files that ship with the game, by the kind of server.
constexpr int ResRealVersion = 228, ResReviewVersion = 71, ResDevVersion = 0;

constexpr const char* ClientVersionText    = "10019.R";
constexpr const char* AppBundleVersionText = "v1.50.18.R";

}  // namespace ClientVersion

enum class eServerType : uint8_t { eServerType_Dev, eServerType_Real, eServerType_Review, eServerType_QA, eServerType_Count };
enum class eVersionCheckErrorCode { Invalid, Common_Successed, Failed_Unknow, Failed_LowClientVersion, Failed_ClosedServer };
enum class eUserType { Invalid = -1, New, Existing };
enum class EACCOUNT_SWITCH_TYPE : uint8_t { None, NewAccount, AlreadyAccount };

/// Why the web API refused. Having a penalty is to be banned; of the four about other ids, the first two say that the id
/// belongs to another account, the others that the account belongs to another id.
NAMED_ENUM(eWebErrorCode, Invalid, Common_Successed, Failed_Unknown, Failed_HavePenalty, Failed_NotExistsUser,
           Failed_NotExistsTargetUser, Failed_LowClientVersion, Failed_LowResourceVersion, Failed_HighResourceVersion,
           Failed_CreateGuestID, Failed_AlreayExistsUser, Failed_NotExistActorPCData, Failed_CannotCreateActorPC,
           Failed_NotExistActorRecordData, Failed_NotExistActorBallInvData, Failed_NotExistActorCSItemInvData,
           Failed_RegisterLoginToken, Falied_EmptyServerState, Falied_EmptyEnableGameServer, Failed_InvalidCashProductType = 21,
           Failed_InvalidProductBuyType, Failed_Shop_LackofCost, Failed_Shop_DuplicatePurchase, Failed_InvalidBallCostType,
           Failed_NotExistBallInMyInven, Failed_InvalidBallProperty, Failed_NotSwitchedUser, Failed_DuplicateFrameRecord,
           Failed_InvalidServiceCountry, Failed_InvalidPeriodRewardTime, Failed_AlreadyBuyProduct, Failed_NotPurchasePeriod,
           Failed_NotExistActorPinInvData, Failed_InvalidPinCostType, Failed_NotExistPinInMyInven,
           Failed_NotExistActorLaneInvData, Failed_NotExistLaneInMyInven, Failed_InvalidLaneCostType,
           Failed_NotExistActorInvenData, Failed_CannotCreateItem, Failed_NotExistItemInMyInven, Failed_DoNotHaveApplyStamina,
           Failed_TheEventIsOver, Failed_AlreadyOtherAccountFacebookIDUse, Failed_AlreadyOtherAccountAppleIDUse,
           Failed_AlreadyOtherFacebookIDUse, Failed_AlreadyOtherAppleIDUse, Failed_DormantUser, Count)

/// The JSON keys of requests and replies.
namespace OVPacketKey {

constexpr const char *MSG = "MSG", *Result = "Result", *ErrorCode = "ERR", *UID = "UID", *Name = "Name", *StoreType = "StoreType",
                     *LanguageCode = "languagecode", *AppID = "AppID", *ClientVersion = "clientversion",
                     *ClientBundleVersion = "clientbundleversion", *ResourceVersion = "resourceversion",
                     *ArrResourceVersion = "arrresourceversion", *ArrResourceFileURL = "arrresourcefileurl",
                     *ServerType = "servertype", *LoginServerURL = "loginserverurl", *ClosedServerText = "closedservertext",
                     *ClosedServerBeginUtcTime = "closedserverbeginutctime", *ClosedServerEndUtcTime = "closedserverendutctime";
constexpr const char *PID = "a02", *NickName = "a03", *FacebookUID = "a04", *IsADFree = "a05", *AppleID = "a06",
                     *IsAppleUser = "a07", *ActorLevel = "a10", *Chip = "a13", *LifeTime = "a41", *ProfileURL = "c01",
                     *UserType = "c02", *BanType = "c04", *Token = "c06", *ServerIP = "c10", *ServerPort = "c11",
                     *LocalTime = "g14", *GMT = "g15", *EMailAddress = "g35", *IsOverWriteBeforeAccount = "g36",
                     *IsViewOfferForSuperSonic = "g41", *IsViewOfferForFyber = "g42", *AccountSwitchType = "g44",
                     *IsReTurn = "g47";
/// Of an order at the store, and of its answer, which names the order and what the player has then.
constexpr const char *Order = "order", *ProductID = "ProductID", *IsBonusPromised = "isbonuspromised", *Has = "has",
                     *Bonus = "bonus", *BonusEndTime = "bonusendtime", *Membership = "membership", *IsTrial = "istrial",
                     *EndTime = "endtime", *IsOnOffer = "isonoffer";

// ---- what the reply to a sign-in says besides who one is
constexpr const char *IsSelectiveUpdate = "g26", *IsMonthlyLimitPayment = "g33", *TotalPayment = "g45", *PushReg = "g46",
                     *SendFramePathDelay = "c19", *IsViewOfferForTapjoy = "g96", *WinsInARow = "winsinarow";
/// The reward center: growing rewards for films, their page, and whether a film pays gems.
constexpr const char *RewardStepsOn = "h12", *RewardStepCount = "h11", *RewardListOn = "h09", *RewardDiamondOn = "h10";
/// The calendar, and each of its days.
constexpr const char *AttendanceBookInfo = "g27", *AttendanceDays = "g28", *RemainNextAttendanceTime = "g29",
                     *RemainExpireAttendanceTime = "g30", *RewardType = "d10", *ItemID = "d06", *ItemCount = "d07";
/// What the lobby advertises: the day's event, badges, and for how long something is on sale.
constexpr const char *MainEvent = "g20", *EventType = "g21", *EventID = "g22", *EventPicture = "g23", *EventButton = "g43",
                     *BadgeEntry = "g24", *BadgeKind = "g25", *RemainTime = "d23";
/// Which policy applies, and whether adverts may fit the player. After a No: which films still come, and when he is asked again.
constexpr const char *PolicyType = "h15", *PolicyPage = "h02", *IsGDPROn = "g99", *IsCCPA = "h14", *AsksForConsent = "h01",
                     *VideosAfterNo = "h03", *InterstitialsAfterNo = "h08", *AskEveryVideos = "h04", *AskEverySessions = "h05",
                     *AskMostSessions = "h06", *AskWhere = "h07";
/// When films may come between games: sign-ins before the first, most in one sign-in, games before it and between two. For
/// matches, the weekly challenge and trick shots.
constexpr const char* FilmPacing[][4] = {
    {"g16", "g17", "g18", "g19"}, {"g37", "g38", "g39", "g40"}, {"h16", "h17", "h18", "h19"}};
/// How soon a tilt is felt, and how the pins of challenges bounce. All in thousandths.
constexpr const char *TiltDelay = "g70", *TiltDelayTrickShot = "g71", *TiltDelayHundred = "g83", *TiltDelayJackpot = "g95",
                     *ChallengePinBounciness = "g97";
/// What ball and pins are made of: eleven keys in a row for each kind of match, from "g" and this number on.
constexpr int UsualPhysics = 48, TrickShotPhysics = 59, HundredPhysics = 72, JackpotPhysics = 84;

}  // namespace OVPacketKey

/// Two letters for the server; English for languages that it has no texts in.
inline std::string ConvertToLanguageCode(SystemLanguage language) {
    constexpr std::string_view codes = "AfArBaBeBuCaChCzDaDuEnEsFaFiFrGeGrHeHuIcInItJaKoLaLiNoEnEnRoRuSeEnEnSpSwThTuUkVi";
    const auto                 at    = static_cast<size_t>(language) * 2;
    return std::string(at < codes.size() ? codes.substr(at, 2) : "En");
}

namespace TimeUtility {

inline constexpr DateTime UnixEpoch{1970, 1, 1};

/// In UTC, but not marked so.
inline DateTime ToDateTime(double unixTimeStamp) { return UnixEpoch + TimeSpan::FromSeconds(unixTimeStamp); }
/// An unmarked time counts as local.
inline int32_t ToUtcTime(DateTime time) { return static_cast<int32_t>((time.ToUtc() - UnixEpoch).TotalSeconds()); }
/// When the next week begins, 00:00 UTC. Both in Unix seconds.
constexpr int64_t MondayAfter(int64_t now) {
    constexpr int64_t Day = 24 * 60 * 60, Week = 7 * Day, FirstMonday = 4 * Day;
    return now + Week - (now - FirstMonday) % Week;
}

}  // namespace TimeUtility

}  // namespace bowling
