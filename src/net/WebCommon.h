// What the web API's two sides agree on: versions, codes, keys and small conversions.
#pragma once

#include "engine/text/Localisation.h"
#include "engine/time/DateTime.h"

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

/// Why the web API refused. Only those that one of its sides tells apart.
enum class eWebErrorCode {
    Common_Successed                        = 1,
    Failed_Unknown                          = 2,
    Failed_HavePenalty                      = 3,  ///< banned
    Failed_NotExistsUser                    = 4,
    Failed_AlreadyOtherAccountFacebookIDUse = 45,  ///< the social id belongs to another account
    Failed_AlreadyOtherAccountAppleIDUse    = 46,
    Failed_AlreadyOtherFacebookIDUse        = 47,  ///< the account belongs to another social id
    Failed_AlreadyOtherAppleIDUse           = 48,
};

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

}  // namespace TimeUtility

}  // namespace bowling
