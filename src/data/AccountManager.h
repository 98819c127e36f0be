// The account as the servers report it.
#pragma once

#include "core/Countdown.h"
#include "core/SceneComponent.h"
#include "core/define/Shop.h"
#include "data/AccountSwitch.h"
#include "data/PlayCounters.h"
#include "data/Shown.h"
#include "engine/time/DateTime.h"
#include "protocol/AccountRecords.h"

#include <map>

namespace engine {
class Texture;
}

namespace bowling {

/// Read by nearly every screen; `AccountManager::Changed` tells when to read again. It decides no balance: the servers do.
class AccountManager : public OVSingleton<AccountManager>, public AccountNews, public AccountSwitch, public PlayCounters {
public:
    // ---- who the player is
    int                             PID     = 0;        ///< names him in matches
    int                             ActorID = 0;        ///< and in tournaments
    int                             Token   = 0;        ///< opens the game session: for the game server alone
    Shown<std::string>              FacebookID, IOSID;  ///< empty unless linked
    Shown<std::string>              Name, CountryCode;
    Shown<std::shared_ptr<Texture>> ProfileTexture;
    bool                            IsFacebookProfileLoadComplete = false;
    /// The nine-digit id that players see and tell each other.
    std::string GameID() const;

    bool        IsLoggedIn = false, IsNewUser = false;
    bool        IsOfflineMode     = true;   ///< until the first sign-in
    bool        IsFacebookAccount = false;  ///< linked, though perhaps not signed in there now
    bool        IsAppleAccount    = false;  ///< that sign-in is done with, in whatever way
    bool        IsFacebookLogin() const { return !FacebookID->empty(); }
    bool        IsIOSLogin() const { return !IOSID->empty(); }
    void        AppleAccountCheck() { IsAppleAccount = true; }
    Shown<bool> IsNationalPlayer = false;
    void        SetNationalPlayer(bool isNationalPlayer) { IsNationalPlayer = isNationalPlayer; }
    void        SetCountryCode(std::string_view countryCode);
    /// Without one the default picture.
    void SetProfileTexture(const std::shared_ptr<Texture>& tex);
    void SetDefaultPID() { PID = 0; }

    // ---- what the web API says about the account
    bool        IsSelectiveUpdate    = false;  ///< a newer version may be had
    bool        IsDeliberate         = false;  ///< withdraws what is decided by chance
    bool        IsHideSlotMachine    = false;  ///< the badge leaves the free spin out
    bool        IsViewOfferForTapjoy = false, IsViewOfferForSuperSonic = false, IsViewOfferForFyber = false;
    bool        IsReTurn           = false;  ///< was away for long
    int         GMT                = 0;      ///< hours
    int         SendFrameDelayTime = 0;      ///< seconds from one upload of recorded throws to the next
    void        SetSendFrameDelayTime(int second) { SendFrameDelayTime = second; }
    Shown<bool> IsADFree = false;
    void        ADFree();
    DateTime    RegisterTime;  ///< by the local clock
    TimeSpan    LifeTime() const;

    // ---- balances and progress
    Shown<int64_t> Chip, Cash;
    Shown<int>     Diamond, Ticket, LadderPoint;
    Shown<int>     Stamina = -1;  ///< unknown yet
    Shown<int>     Level, Exp;
    int            MaxExp() const;                ///< finishes the level
    int64_t        LoginCash = 0, LoginChip = 0;  ///< gifts of the first day
    int            LoginTicket = 0;
    /// A change during play: it counts in the day's statistics, and in the match.
    void SetChip(int64_t chip);
    void SetCash(int64_t cash) { Cash = cash; }
    void SetDiamond(int diamond) { Diamond = diamond; }
    void SetTicket(int ticket) { Ticket = ticket; }
    void SetLadderPoint(int ladderPoint) { LadderPoint = ladderPoint; }
    void SetLevel(int level) { Level = level; }
    void SetExp(int exp) { Exp = exp; }
    /// The next heart comes after `remainTime` seconds.
    void SetStamina(int iStamina, int64_t remainTime);

    // ---- what helps in a match; rewinding is always there, for its price
    int  GetInGameItemCount(CommonDefine::InGameItem item) const;
    void SetInGameItemCount(CommonDefine::InGameItem item, int count);
    void AddInGameItemCount(CommonDefine::InGameItem item, int count);

    // ---- what comes by the clock, in seconds
    void  SetRemainCollectTime(float time) { m_nextCollectTime = Countdown(time); }
    void  SetRemainContinueRewardTime(float time) { m_nextContinueRewardTime = Countdown(time); }
    void  SetRemainStaminaChargeTime(float time) { m_nextStaminaChargeTime = Countdown(time); }
    float RemainCollectTime() const { return m_nextCollectTime->Seconds(); }                ///< until free chips can be collected
    float RemainContinueRewardTime() const { return m_nextContinueRewardTime->Seconds(); }  ///< until the next video of the row
    float RemainStaminaChargeTime() const { return m_nextStaminaChargeTime->Seconds(); }
    bool  IsInCollectTime() const { return m_nextCollectTime->IsOver(); }
    bool  IsInContinueRewardTime() const { return m_nextContinueRewardTime->IsOver(); }

    // ---- minigames and attendance
    Shown<bool> CanPlayFreeSlotMachine = false;
    DateTime    RemainFreeSlotMachineTime;  ///< of the next free spin, by the server's clock
    bool        IsOpenedSlotMachine = false;
    void        OpenSlotMachine() { IsOpenedSlotMachine = true; }
    void        PlaySlotMachine() { CanPlayFreeSlotMachine = false; }
    Shown<bool> CanPlayAttendance = false;  ///< today's stamp was not shown yet
    // Games that wait, for badges.
    int MinigamePlayPossibleCount() const { return CanPlayFreeSlotMachine ? 1 : 0; }
    int MinigameRushPossibleCount() const;
    int MinigameRoulettePossibleCount() const { return 0; }
    int MinigameHighLowPossibleCount() const;
    int MinigameJackpotKingPossibleCount() const;

    // ---- invitations and purchases
    std::vector<std::string> InvitedFriendList;  ///< ids of the social network
    Shown<int>               InviteFriendCount, DailyInviteCnt;
    void                     SetInviteFriendCount(int inviteFriendCount) { InviteFriendCount = inviteFriendCount; }
    void                     AddInvitedFriend(const std::string& facebookID);
    /// Tells the game server whom it does not know yet, and the caller who was invited already.
    void AddInvitedFriend(const std::vector<std::string>& listFacebookID, std::vector<std::string>& listOverlapFacebookID);
    void ClearInvitedFriend();
    int  PurchasePrice                              = 0;  ///< spent so far, as the web API tells
    Shown<FIRST_PURCHASE_STATE> eFirstPurchaseState = FIRST_PURCHASE_STATE::None;
    bool                        IsFirstPurchase     = false;  ///< told by the server, not reported by the shop yet
    bool                        CanRecvFreePackReward() const;
    /// He has bought something, and the pack waits for him.
    bool HasFreePack() const {
        return CanRecvFreePackReward() && eFirstPurchaseState == FIRST_PURCHASE_STATE::AfterFirstPurchase;
    }

    // ---- the ways in and out
    /// The web API has let the player in. The game server then fills the rest. `serverURL`: where notices are registered, if not
    /// where the settings say.
    void Login(bool isNewUser, int token, int pid, bool isFacebookAccount, bool isADFree, DateTime registerTime,
               bool canPlayAttendance, const std::string& serverURL);
    /// An account for the game without a network, with all tables that it needs. The caller chooses mode and stage.
    void LoadOffline();
    /// Back to the title, which signs in anew.
    void Logout();

private:
    friend OVSingleton;
    AccountManager();

    std::map<CommonDefine::InGameItem, int> m_dictIngameItemCount;
    Shown<Countdown>                        m_nextCollectTime, m_nextContinueRewardTime, m_nextStaminaChargeTime;
};

}  // namespace bowling
