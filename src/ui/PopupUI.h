// Opens the popups of the game, one operation for each. What a popup needs to know is passed on, then it is shown on a new
// level.
#pragma once

#include "core/SceneComponent.h"
#include "core/define/Lobby.h"
#include "core/define/Rewards.h"
#include "core/define/Shop.h"
#include "protocol/Records.h"

#include <deque>
#include <functional>

namespace engine {
class Texture;
}

namespace bowling {

class BowlingPlayer;
struct CashShopInfo;
struct CRepurchaseBonusInfo;
struct RefillInfo;
struct WWWObject;

/// What the main event popup is about.
NAMED_ENUM(EPOPUP_TYPE, NewCashShop = 1, EventCashShop, BallShop, PinShop, LaneShop, EventFacebook, Normal, GroupEquipShop,
           EquipShop, OfferWall, NonPuShop, VIPShop)

class PopupUI final : public SceneComponent, public SceneSingleton<PopupUI> {
public:
    using VoidDelegate   = Action<>;
    using RewardCostType = CommonDefine::RewardCostType;

    // ---- notices
#define NOTICE(Operation, ...) static void Operation(const VoidDelegate& okDelegate = {});
#include "ui/PlainNotices.inc"
#undef NOTICE
    static void OpenServerMessage(std::string title, std::string message, const VoidDelegate& okDelegate = {});
    /// What the operator says to everybody: it comes again until it is read.
    static void OpenNews(std::string title, std::string message);
    /// Times in seconds since 1970.
    static void OpenServerMaintenance(const std::string& message, int startUtcTime, int endUtcTime,
                                      const VoidDelegate& okDelegate);
    static void OpenNoNetwork(const VoidDelegate& retryDelegate, const VoidDelegate& PlayOffLine);
    static void OpenPurchaseErrorGuide(const VoidDelegate& continueDelegate = {});
    static void OpenAddFriendRequest(const std::string& name, int pid);
    static void OpenAcceptFriendRequest(const std::string& username, const VoidDelegate& acceptDelegate,
                                        const VoidDelegate& declineDelegate);
    static void OpenFriendBusy(int errorCode, const VoidDelegate& retryDelegate, const VoidDelegate& cacelDelegate);
    static void OpenFriendBusy(int errorCode, const VoidDelegate& retryDelegate);
    static void OpenAlreadyHaveBall(const VoidDelegate& okDelegate, const VoidDelegate& cancelDelegate,
                                    const std::string& ballName);
    static void OpenCheckAgeMsg(std::string message, const VoidDelegate& okDelegate);
    /// For rooms that the server keeps closed.
    static void OpenComingSoon();
    static void OpenNotice(std::string title, std::string message, const VoidDelegate& okDelegate = {},
                           const VoidDelegate& cancelDelegate = {});
    static void OpenBanNotice(const std::string& message, const VoidDelegate& QnaDelegate, const VoidDelegate& cancelDelegate);
    static void ClosePopupFail();
    static bool IsPopupFail();

    // ---- popups
#define POPUP(Operation, ...) static void Operation();
#include "ui/PlainPopups.inc"
#undef POPUP
    static void OpenConfirmation(std::string strTitle, std::string strMsg, const VoidDelegate& pYesCallback,
                                 const VoidDelegate& pNoCallback = {});
    static void CloseConfirmation();
    static void OpenCongratulations(std::string strMsg, const VoidDelegate& OkDelegate = {});
    static void OpenGameGradeInfo();
    static void OpenCheckAge(const VoidDelegate& m_OkCallback);
    static void OpenUnlockCongratulations(CommonDefine::UnLockTypes type);
    static void OpenNewUpdatePopup(const VoidDelegate& next);
    static void OpenPopupWebDownload(int nPage);
    static void OpenCredits();
    static void OpenMyProfilePopup();
    static void OpenProfilePopup(BowlingPlayer* bowlingPlayer);
    static void CloseProfilePopup();

    static void OpenWebViewMoreGames() { OpenWebView(WebPage::MoreGames); }
    static void OpenWebViewMoreInfo() { OpenWebView(WebPage::MoreInfo); }
    static void OpenWebViewTermsAndConditions() { OpenWebView(WebPage::Terms); }
    bool        IsWebViewMoreGame() const { return m_webPage == WebPage::MoreGames; }
    bool        IsWebViewMoreInfo() const { return m_webPage == WebPage::MoreInfo; }
    bool        IsWebViewTermsAndConditions() const { return m_webPage == WebPage::Terms; }

    // ---- friends and gifts
    static void OpenGiftHeart(bool bSend);
    static void OpenGiftChip(bool bSend);
    static void OpenSendReqChip(bool bSend);
    static void OpenRewardBox(RewardType type, int i32ApplyItemID, int i32ApplyAmount, std::string strMsg);
    static void OpenChallengeAllClearRewardBox(RewardType type, int i32ApplyItemID, int i32ApplyAmount, std::string strMsg);
    static void OpenAlreadyInvitedFriendsList(const std::vector<std::string>& strNames);
    static void CloseAlreadyInvitedFriendsList();
    static void OpenSleepFriendPopup();
    /// Begins with that name, if there is one.
    static void OpenSearchNewPlayer(const std::string& name);

    // ---- shop
    static void OpenDiamondNeeded(int goalDiamond);
    static void OpenSaveYourChips(const std::shared_ptr<RefillInfo>& info);
    /// Only for a purchase that is completed and of which no popup has told yet.
    static void OpenPopupPurchasesSuccessItem(const std::shared_ptr<CashShopInfo>& info, bool bRestore);
    static void OpenPopupRePurchasesItem(const CRepurchaseBonusInfo* info);
    static void OpenSubscribeExpire();
    static void OpenSubscribeLogin(bool isWarning);
    static void OpenGotapieceT();
    static void OpenPopupTierInstantCollect(int id);
    static void OpenPopupTierUnLock(int id);
    static void OpenPopupTierGetCongratulations(int id);
    static void OpenPopupWatchVideo(RewardCostType rewardCostType, int cost, int itemID, std::string strAdPos);

    // ---- rankings and stages
    static void OpenLeagueRank();
    /// With the number of a PanelPopupLeagueRank::TapType.
    static void OpenLeagueRank(int tapType);
    static void CloseLeagueRank();
    static void OpenSeasonStarts() {}
    static void OpenSeasonEnds();
    static void OpenTotalRanking(int tap);
    static void ClosTotalRanking();
    static void OpenRankingInfo(RankingType rankType);
    static void OpenLastTotalRanking(RankingType rankType);
    static void OpenNationalSelected(int rank);
    static void OpenJackpotKingLastWeekResult();
    static void OpenRewardCenterList(const VoidDelegate& callback = {});
    static void OpenSingleRewardPopup(const CReward& pWeeklyRewardInfo, const VoidDelegate& _OkDelegate, bool _bTutorial);
    static void OpenSingleStagePlay(int nChallengeID, int nStageID, int nMissionID, int nScore);
    static void OpenSingleStageSuccess(int nScore);

    /// Swallows touches on a level of its own while an answer is awaited; with 0 seconds until it is closed.
    static void OpenTouchDefence(float fAutoDelayTime);
    static void CloseTouchDefence();

    // ---- rewards, one after another
    /// Opens a popup at once, or when the match is over: the server's answer may come so late that he bowls already.
    static void OpenAfterMatch(std::function<void()> open);
    static void OpenRewardPopup(RewardCostType rewardCostType, int cost, int itemID);

    // ---- at most once a day
    static void OpenInviteFriendFacebookReward();
    static void OpenInviteFriendFacebook(bool bIsShowDay);
    static void OpenPromotionBanner(std::string imgUrl, std::string url);
    static void OpenADFree();

    // ---- the main event, which the lobby shows once after the sign-in
    void SetMainEventPopup(int eTYPE, int id, std::string url, CommonDefine::ButtonType buttonType, bool offerWall);
    void LoadMainEvenPopupTexture();
    /// What was chosen for the last one, and what he has earned.
    void ChangeAccount() { CanOpenMainEventPopup = false, m_waiting.clear(); }
    bool CanOpenMainEventPopup = false;  ///< the popup switches it off when it comes in

    const std::shared_ptr<Texture>& MainPopupTexture() const { return m_MainEventPopupTexture; }
    bool                            IsLoadingMainPopupTexture() const { return m_bIsLoadingMainEventPopupTexture; }
    EPOPUP_TYPE                     eMainEvenPopupType() const { return m_eMainEventPopupType; }
    int                             MainEventCashShopID() const { return m_nMainEventCashShopID; }
    CommonDefine::ButtonType        ButtonType() const { return m_ButtonType; }

    /// How much the rankings have to tell: a badge shows on their buttons while it is above 0.
    static int  SeasonPopupCount();
    static void ReadSeasons();  ///< the player looks at the rankings: until the next season there is nothing to tell

private:
    struct News {
        std::string title, message;
    };
    enum class WebPage { None, MoreGames, MoreInfo, Terms };

    void        Wake() override { Register(this); }
    void        Step() override { UpdateWaiting(), UpdateNews(); }
    static void OpenWebView(WebPage page);
    void        LiftTouchDefence() { CloseTouchDefence(); }
    static bool IsRewardShowing();
    void        UpdateWaiting();
    void        UpdateNews();
    void        ShowNews();
    void        OnNewsRead() { m_news.pop_front(); }
    Routine     OfferADFree();
    void        LoadMainEvenPopupTextureCallback(WWWObject& wwwObject);

    std::deque<std::function<void()>> m_waiting;  // opens what is his, and came when he could not read it
    std::deque<News>                  m_news;     // not read yet
    WebPage                           m_webPage = WebPage::None;

    EPOPUP_TYPE              m_eMainEventPopupType  = EPOPUP_TYPE::Normal;
    int                      m_nMainEventCashShopID = 0;
    CommonDefine::ButtonType m_ButtonType           = CommonDefine::ButtonType::None;
    std::string              m_strMainEventUrl;
    std::shared_ptr<Texture> m_MainEventPopupTexture;
    bool                     m_bIsLoadingMainEventPopupTexture = false;
};

}  // namespace bowling
