/*
 * Holds the player's account and takes it through its life. Login stores what the web API reported
 * and hands the player's id to the services that need it, LoadOffline builds an account from
 * default equipment, and Logout clears the values and returns to the title. In between, setters
 * take new balances and pass some of them on to statistics and the running match, while the
 * counting methods work out on request how many minigame plays are waiting. The id shown to
 * players is derived from PID, so PID has to be set before anything uses it.
 */
#include "data/AccountManager.h"

#include "core/CommonDefine.h"
#include "core/PhaseManager.h"
#include "core/ShardConfigInfo.h"
#include "core/Utility.h"
#include "core/define/Lobby.h"
#include "core/define/Minigames.h"
#include "data/AccountInfoManager.h"
#include "data/AccountStatisticsManager.h"
#include "data/AdManager.h"
#include "data/equipment/EquipmentManager.h"
#include "engine/storage/Preferences.h"
#include "engine/storage/Settings.h"
#include "engine/time/WallClock.h"
#include "minigames/hilo/HighLowManager.h"
#include "minigames/jackpot/JackpotKingUI.h"
#include "minigames/menu/PanelMiniGamesMenu.h"
#include "modes/challenge/WeeklyChallengeScore.h"
#include "modes/obstacles/HurdleInfoManager.h"
#include "modes/stages/StageInfoManager.h"
#include "net/game/OVNetwork.h"
#include "net/web/OVApi.h"
#include "services/ABTestManager.h"
#include "services/GDPRManager.h"
#include "services/GameZephyn.h"
#include "simulation/score/BowlingPlayerManager.h"
#include "social/push/GCMManager.h"
#include "ui/UIPopupPanelManager.h"

namespace bowling {

AccountManager::AccountManager() { Load(); }

// ---- who the player is

std::string AccountManager::GameID() const { return CommonDefine::PIDToUID(PID); }

void AccountManager::SetCountryCode(std::string_view countryCode) {
    std::string code(countryCode);
    // Converts a copy and assigns it once, so CountryCode never holds a half-converted text. Only
    // the letters A to Z change: "KR" becomes "kr".
    for (char& letter : code)
        if (letter >= 'A' && letter <= 'Z') letter = static_cast<char>(letter + 'a' - 'A');
    CountryCode = code;
}

void AccountManager::SetProfileTexture(const std::shared_ptr<Texture>& tex) {
    ProfileTexture = tex ? tex : AccountInfoManager::Instance()->DefaultProfileTexture;
}

void AccountManager::ADFree() {
    IsADFree               = true;
    // This flag is static in AdManager and separate from the account's own, so both have to be
    // changed together, as Login does too.
    AdManager::IsActivated = false;
}

TimeSpan AccountManager::LifeTime() const { return WallClock::Now() - RegisterTime; }

// ---- balances and progress

int AccountManager::MaxExp() const { return AccountInfoManager::Instance()->GetLevelMaxExp(Level); }

void AccountManager::SetChip(int64_t chip) {
    const int64_t before = Chip;
    Chip                 = Utility::Measured(chip);
    // Reports the difference between stored values, not the argument, because Measured may have
    // altered it. If 800 passes unaltered, a balance of 500 counts as a change of +300. Assigning
    // Chip directly skips both this and the match.
    AccountStatisticsManager::Instance()->ChangeChip(Chip - before);
    BowlingPlayerManager::Instance()->ChangeChip(PID, Chip);
}

void AccountManager::SetStamina(int iStamina, int64_t remainTime) {
    // The countdown is set first, so that whoever reacts to the new Stamina already finds the time
    // that belongs to it.
    SetRemainStaminaChargeTime(static_cast<float>(remainTime));
    Stamina = iStamina;
}

int AccountManager::GetInGameItemCount(CommonDefine::InGameItem item) const {
    // Rewind is not kept in stock, so the answer is 1 whatever the map holds.
    if (item == CommonDefine::InGameItem::Rewind) return 1;
    const auto found = m_dictIngameItemCount.find(item);
    return found == m_dictIngameItemCount.end() ? 0 : found->second;
}
void AccountManager::SetInGameItemCount(CommonDefine::InGameItem item, int count) {
    m_dictIngameItemCount[item] = count;
    // The map is a plain container and not a Shown value, so its readers have to be told here.
    Changed();
}
void AccountManager::AddInGameItemCount(CommonDefine::InGameItem item, int count) {
    // The index operator creates a missing entry with 0, so the first addition starts from there.
    // A negative count takes items away.
    SetInGameItemCount(item, m_dictIngameItemCount[item] + count);
}

// ---- games that wait

int AccountManager::MinigameRushPossibleCount() const {
    return PanelMiniGamesMenu::BowlingRushRemainPlayCnt + PanelMiniGamesMenu::BowlingRushRemainViewADCnt;
}
int AccountManager::MinigameHighLowPossibleCount() const {
    const int fee = HighLowManager::Instance()->GetentryFee(static_cast<int>(CommonDefine::HiLoChipsType::Chips1));
    // The test keeps a fee of 0 out of the division. 2500 chips at a fee of 1000 give 2 games, and
    // the cap keeps the quotient of a 64-bit balance within the range of int.
    return fee > 0 ? static_cast<int>(std::min<int64_t>(Chip / fee, std::numeric_limits<int>::max())) : 0;
}
int AccountManager::MinigameJackpotKingPossibleCount() const {
    // Positive while the next free play is still ahead, negative once it is due. Ten minutes ahead
    // gives 1 if the video is still to be had, otherwise 0; ten minutes past gives 2 or 1.
    const TimeSpan left     = JackpotKingUI::RefreshJackpotKingPlayTime - OVNetwork::Instance()->ServerTime();
    const int      forVideo = JackpotKingUI::bIsViewADForJackpotKing || left == TimeSpan() ? 0 : 1;
    return forVideo + (left < TimeSpan() ? 1 : 0);
}

// ---- invitations and purchases

void AccountManager::AddInvitedFriend(const std::string& facebookID) {
    if (std::ranges::find(InvitedFriendList, facebookID) == InvitedFriendList.end()) InvitedFriendList.push_back(facebookID);
}

void AccountManager::AddInvitedFriend(const std::vector<std::string>& listFacebookID,
                                      std::vector<std::string>&       listOverlapFacebookID) {
    listOverlapFacebookID.clear();
    std::vector<std::string> fresh;
    for (const std::string& id : listFacebookID) {
        // Has to be tested before the id is added below, or each id would seem known. If a is
        // known, the list a, b, b gives b as fresh and a, b as overlap, since the second b meets
        // the first.
        const bool isKnown = std::ranges::find(InvitedFriendList, id) != InvitedFriendList.end();
        (isKnown ? listOverlapFacebookID : fresh).push_back(id);
        AddInvitedFriend(id);
    }
    // Sent even if no id is fresh, with an empty list.
    OVNetwork::Instance()->NotifyFacebookInviteFriends(fresh);
}

void AccountManager::ClearInvitedFriend() {
    InvitedFriendList.clear();
    // The count is a number of its own: adding friends to the list does not change it, so it needs
    // its own reset.
    InviteFriendCount = 0;
}

bool AccountManager::CanRecvFreePackReward() const {
    // The shard's setting and the purchase state must both allow it, and any state other than
    // these two gives false. HasFreePack narrows this to the state after the first purchase.
    return ShardConfigInfo::Instance()->CanRecvFreePackReward() &&
           (eFirstPurchaseState == FIRST_PURCHASE_STATE::BeforeFirstPurchase ||
            eFirstPurchaseState == FIRST_PURCHASE_STATE::AfterFirstPurchase);
}

// ---- the ways in and out

void AccountManager::Login(bool isNewUser, int token, int pid, bool isFacebookAccount, bool isADFree, DateTime registerTime,
                           bool canPlayAttendance, const std::string& serverURL) {
    GDPRManager::Instance()->ShowSessionCount = Preferences::Get("GDPR_SissionCnt", 0);
    IsLoggedIn                                = true;
    IsOfflineMode                             = false;
    IsNewUser                                 = isNewUser;
    IsFacebookAccount                         = isFacebookAccount;
    Token                                     = token;
    PID                                       = pid;
    IsADFree                                  = isADFree;
    RegisterTime                              = registerTime;
    CanPlayAttendance                         = canPlayAttendance;
    // GameID is computed from PID, so this line and the service calls below must follow the
    // assignment of PID.
    Name                                      = GameID();
    SetProfileTexture(nullptr);
    AdManager::Instance()->SetTapjoyOfferUserID(GameID());
    AdManager::IsActivated = !isADFree;
    ABTestManager::Instance()->Login(static_cast<CommonDefine::ABTestType>(ShardConfigInfo::Instance()->SelectABTest()));
    GameZephyn::Instance()->Login(GameID());
    GCMManager::Instance()->Setup(
        GameID(), OVApi::Instance()->MakeURLFromBaseURL(serverURL.empty() ? Settings::Text("PushUrl") : serverURL));
    CountSignIn(isNewUser, eFirstPurchaseState != FIRST_PURCHASE_STATE::None);
}

void AccountManager::LoadOffline() {
    // Comes before SetProfileTexture(nullptr) further down, which falls back to the picture loaded
    // here.
    AccountInfoManager::Instance()->LoadDefaultProfile();
    WeeklyChallengeScore::Instance()->LoadOffLine();
    HurdleInfoManager::Instance()->LoadOffLine();
    StageInfoManager::Instance()->LoadOffLine();
    EquipmentInfoManager::Instance()->LoadOffLine();

    PID                           = 0;
    const ShardConfigInfo& config = *ShardConfigInfo::Instance();
    EquipmentManager&      mine   = *EquipmentManager::Instance();
    mine.ClearEquipment();  // what is held of another catalogue would stay in place of the new records
    mine.AddBall(config.DefalutBallID());
    mine.AddPin(config.DefalutPinID());
    mine.AddLane(config.DefalutLaneID());
    for (const int id : {config.DefalutPinID(), config.DefalutLaneID()}) mine.SetActiveCollectEquipment(id, true);
    SetProfileTexture(nullptr);
    // Choosing comes after adding, so that ball, pin and lane are already held when they are put
    // to use.
    mine.ChangeBall(config.DefalutBallID());
    mine.ChangePin(config.DefalutPinID());
    mine.ChangeLane(config.DefalutLaneID());
}

void AccountManager::Logout() {
    IsLoggedIn = IsNewUser = IsOfflineMode = IsFacebookAccount = IsAppleAccount = false;
    CanPlayFreeSlotMachine = CanPlayAttendance = IsADFree = IsNationalPlayer = false;
    Token = PID = LoginTicket = 0;
    LoginCash = LoginChip = 0;
    // Assigned directly and not through SetChip, so that clearing the balance does not enter the
    // statistics as a loss or reach the match.
    Chip = Cash = 0;
    // Loops over addresses, because a list of the objects themselves would hold copies and leave
    // the members as they were.
    for (Shown<int>* value : {&Level, &Exp, &Diamond, &Ticket, &LadderPoint}) *value = 0;
    // -1 stands for a value not yet known, whereas 0 would mean that no hearts are left.
    Stamina = -1;
    for (Shown<std::string>* value : {&Name, &FacebookID, &IOSID, &CountryCode}) *value = "";
    m_nextCollectTime = m_nextContinueRewardTime = m_nextStaminaChargeTime = Countdown();
    StartRun();
    SetProfileTexture(nullptr);
    ClearInvitedFriend();

    ForgetAtLogout();
    // What the server still has to say concerns somebody who has gone.
    if (OVNetwork::Instance()->IsConnected()) OVNetwork::Instance()->Disconnect();
    UIPopupPanelManager::CloseAll();
    OVApi::Instance()->StopAll();
    // The phase changes last, when the account is cleared, the game server disconnected and the
    // popups closed, so the title starts without the old player's state.
    PhaseManager::Instance()->ChangePhase(CommonDefine::Phase::Title);
}

}  // namespace bowling
