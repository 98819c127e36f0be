// Keys of the preference store.
#pragma once

namespace bowling::CommonDefine {

// The text on the right is what finds a stored value, so changing it loses what players have
// saved, while the constant can be renamed freely. The two differ here: the key lacks the "Push"
// of the name.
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
// From here down the key repeats the constant's whole name, prefix included, while the keys above
// go without it. Making them uniform would cut the link to values already stored.
constexpr const char* playerpref_TutorialWin             = "playerpref_TutorialWin";
constexpr const char* playerpref_offlineConnecterUID     = "playerpref_offlineConnecterUID";
constexpr const char* playerpref_offlineConnecterDate    = "playerpref_offlineConnecterDate";
constexpr const char* playerpref_lastPurchaseDate        = "playerpref_lastPurchaseDate";
constexpr const char* playerpref_IsReLoginTimeFB         = "playerpref_IsReLoginTimeFB";
constexpr const char* playerpref_Level                   = "playerpref_Level";
constexpr const char* playerpref_Heart                   = "playerpref_Heart";
constexpr const char* playerpref_SagaInviteFriend        = "playerpref_SagaInviteFriend";
constexpr const char* playerpref_OmniataChallengeSaga    = "playerpref_OmniataChallengeSaga";

}  // namespace bowling::CommonDefine
