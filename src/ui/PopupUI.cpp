#include "ui/PopupUI.h"

#include "core/define/Player.h"
#include "core/define/Preferences.h"
#include "data/AccountManager.h"
#include "data/SubscribeManager.h"
#include "data/awards/AchievementManager.h"
#include "data/equipment/EquipmentInfoManager.h"
#include "data/rankings/RankManager.h"
#include "data/shop/ShopInfoManager.h"
#include "engine/storage/Preferences.h"
#include "modes/challenge/PanelPopupSingleReward.h"
#include "modes/challenge/PanelPopupSingleStagePlay.h"
#include "modes/challenge/PanelPopupSingleStageSuccess.h"
#include "rewards/center/PanelPopupRewardCenterList.h"
#include "rewards/center/PanelPopupWatchVideo.h"
#include "rewards/rankings/PanelNationalSelected.h"
#include "rewards/rankings/PanelPopupLastTotalRanking.h"
#include "rewards/rankings/PanelPopupLeagueRank.h"
#include "rewards/rankings/PanelPopupLeagueRankTotalWinning.h"
#include "rewards/rankings/PanelPopupRankingInfo.h"
#include "services/ABTestManager.h"
#include "shop/currency/PanelPopupPurchasesSuccessItem.h"
#include "shop/equipment/PanelGotapieceT.h"
#include "shop/equipment/PanelPopupTierGetCongratulations.h"
#include "shop/equipment/PanelPopupTierInstantCollect.h"
#include "shop/equipment/PanelPopupTierUnLock.h"
#include "shop/frame/ShopManager.h"
#include "shop/offers/PanelPopupDiamondNeeded.h"
#include "shop/offers/PanelPopupRepurchase.h"
#include "shop/offers/PanelPopupSaveYourChips.h"
#include "social/friends/PanelPopupAlreadyInvitedFriendsList.h"
#include "social/gifts/PanelPopupGiftList.h"
#include "social/gifts/PanelPopupGiftbox.h"
#include "social/gifts/PanelPopupSendReqChipList.h"
#include "social/gifts/PanelPopupStaminaNotice.h"
#include "startup/consent/PanelCheckAge.h"
#include "startup/lobby/PanelPopupUnlockCongratulations.h"
#include "startup/lobby/PanelPopupWebDownload.h"
#include "startup/profile/PanelPopupFriendProfile.h"
#include "startup/profile/PanelPopupMyProfile.h"
#include "startup/title/PanelPopupNewUpdate.h"
#include "ui/PanelPopupConfirmation.h"
#include "ui/PanelPopupCongratulations.h"
#include "ui/PanelPopupFail.h"
#include "ui/PrefabManager.h"
#include "ui/UIPopupPanelManager.h"

namespace bowling {

COMPONENT(PopupUI, Component)

using CommonDefine::AchievementType;
using Entry = PrefabManager::Entry;

static PrefabManager& Popups() { return *PrefabManager::Instance(); }

static UIPopupPanel* PanelOf(Entry entry) { return dynamic_cast<UIPopupPanel*>(Popups().Get(entry)); }
static void          Show(Entry entry) { UIPopupPanelManager::PlayPopup(PanelOf(entry)); }

/// Hands the popup its data and shows it on a new level. Nothing happens if its template is missing.
template <class Panel, class... Params, class... Data>
static void Show(const Ref<Panel>& popup, void (Panel::*take)(Params...), Data&&... data) {
    if (!popup) return;
    (popup.Get()->*take)(std::forward<Data>(data)...);
    UIPopupPanelManager::PlayPopup(popup);
}
/// The same for data that is a field.
template <class Panel, class Value>
static void Show(const Ref<Panel>& popup, Value Panel::*field, Value value) {
    if (!popup) return;
    popup.Get()->*field = value;
    UIPopupPanelManager::PlayPopup(popup);
}

static void CloseNow(Entry entry) {
    if (UIPopupPanel* panel = PanelOf(entry)) panel->OutNow();
}
static void Close(Entry entry) {
    if (UIPopupPanel* panel = PanelOf(entry)) panel->Out();
}

#define POPUP(Operation, entry) \
    void PopupUI::Operation() { Show(Entry::entry); }
#include "ui/PlainPopups.inc"
#undef POPUP

// ---- notices -------------------------------------------------------------------------------------------------------

/// Does it on the notice popup, if that can be made.
template <class... Params, class... Data>
static void Notice(void (PanelPopupFail::*open)(Params...), Data&&... data) {
    if (const Ref<PanelPopupFail> notice = Popups().panelPopupFail()) (notice.Get()->*open)(std::forward<Data>(data)...);
}

#define NOTICE(Operation, open, ...) \
    void PopupUI::Operation(const VoidDelegate& ok) { Notice(&PanelPopupFail::open, ok); }
#include "ui/PlainNotices.inc"
#undef NOTICE

void PopupUI::OpenServerMessage(std::string title, std::string message, const VoidDelegate& ok) {
    Notice(&PanelPopupFail::OpenServerMessage, std::move(title), std::move(message), ok);
}
void PopupUI::OpenServerMaintenance(const std::string& message, int startUtcTime, int endUtcTime, const VoidDelegate& ok) {
    Notice(&PanelPopupFail::OpenServerMaintenance, message, startUtcTime, endUtcTime, ok);
}
void PopupUI::OpenNoNetwork(const VoidDelegate& retry, const VoidDelegate& PlayOffLine) {
    Notice(&PanelPopupFail::OpenNoNetwork, retry, PlayOffLine);
}
void PopupUI::OpenPurchaseErrorGuide(const VoidDelegate& ok) { Notice(&PanelPopupFail::OpenPurchaseErrorGuide, ok); }
void PopupUI::OpenAddFriendRequest(const std::string& name, int pid) {
    Notice(&PanelPopupFail::OpenAddFriendRequest, name, pid, Instance()->m_delegateAddFriendRequest);
}
void PopupUI::SetAddFriendRequestDelegate(const VoidDelegate& done) { Instance()->m_delegateAddFriendRequest = done; }
void PopupUI::OpenAcceptFriendRequest(const std::string& username, const VoidDelegate& accept, const VoidDelegate& decline) {
    Notice(&PanelPopupFail::OpenAcceptFriendRequest, username, accept, decline);
}
void PopupUI::OpenFriendBusy(int errorCode, const VoidDelegate& retry, const VoidDelegate& cancel) {
    Notice(&PanelPopupFail::OpenFriendBusy, errorCode, retry, cancel, PanelPopupFail::ButtonState::RetryCancel);
}
void PopupUI::OpenFriendBusy(int errorCode, const VoidDelegate& retry) {
    Notice(&PanelPopupFail::OpenFriendBusy, errorCode, retry, nullptr, PanelPopupFail::ButtonState::OK);
}
void PopupUI::OpenAlreadyHaveBall(const VoidDelegate& ok, const VoidDelegate& cancel, const std::string& ballName) {
    Notice(&PanelPopupFail::OpenAlreadyHaveBall, ok, cancel, ballName);
}
void PopupUI::OpenCheckAgeMsg(std::string message, const VoidDelegate& ok) {
    Notice(&PanelPopupFail::OpenCheckAge, std::move(message), ok);
}
void PopupUI::OpenNotice(std::string title, std::string message, const VoidDelegate& ok, const VoidDelegate& cancel) {
    Notice(&PanelPopupFail::OpenNotice, std::move(title), std::move(message), ok, cancel);
}
void PopupUI::OpenBanNotice(const std::string& message, const VoidDelegate& qna, const VoidDelegate& cancel) {
    Notice(&PanelPopupFail::OpenBanNotice, message, qna, cancel);
}
void PopupUI::ClosePopupFail() { CloseNow(Entry::panelPopupFail); }
bool PopupUI::IsPopupFail() {
    const UIPopupPanel* notice = PanelOf(Entry::panelPopupFail);
    return notice && notice->_activeSelf();
}

// ---- popups --------------------------------------------------------------------------------------------------------

void PopupUI::OpenConfirmation(std::string title, std::string message, const VoidDelegate& yes, const VoidDelegate& no) {
    const Ref<PanelPopupConfirmation> popup = Popups().panelPopupConfirmation();
    if (!popup) return;
    popup->SetCallback(yes, no);
    Show(popup, &PanelPopupConfirmation::SetMsg, std::move(title), std::move(message));
}
void PopupUI::CloseConfirmation() { CloseNow(Entry::panelPopupConfirmation); }
void PopupUI::OpenCongratulations(std::string message, const VoidDelegate& ok) {
    Show(Popups().panelPopupCongratulations(), &PanelPopupCongratulations::Congratulations, std::move(message), ok);
}
void PopupUI::OpenGameGradeInfo() {
    if (AccountManager::Instance()->IsDeliberate) Show(Entry::panelPopupGameGreadeInfo);
}
void PopupUI::OpenCheckAge(const VoidDelegate& ok) {
    if (!AccountManager::Instance()->IsDeliberate) return Show(Popups().panelCheckAge(), &PanelCheckAge::SetOKCallback, ok);
    Preferences::Set(CommonDefine::playerpref_CheckAdultUser, 1);
    ok();
}
void PopupUI::OpenUnlockCongratulations(CommonDefine::UnLockTypes type) {
    Show(Popups().panelPopupUnlockCongratulations(), &PanelPopupUnlockCongratulations::UnLockType, type);
}
void PopupUI::OpenNewUpdatePopup(const VoidDelegate& next) {
    Show(Popups().panelPopupNewUpdate(), &PanelPopupNewUpdate::SetDelegate, next);
}
void PopupUI::OpenPopupWebDownload(int nPage) { Show(Popups().panelPopupWebDownload(), &PanelPopupWebDownload::SetPage, nPage); }
void PopupUI::OpenCredits() {
    Show(Entry::panelCredits);
    AchievementManager::Instance()->NotifyAchievement(AchievementType::TouchCredits);
}
void PopupUI::OpenMyProfilePopup() {
    Show(Entry::panelPopupMyProfile);
    AchievementManager::Instance()->NotifyAchievement(AchievementType::TouchProfile);
}
void PopupUI::OpenProfilePopup(BowlingPlayer* bowlingPlayer) {
    Show(Popups().panelPopupFriendProfile(), &PanelPopupFriendProfile::SetPlayer, bowlingPlayer);
    AchievementManager::Instance()->NotifyAchievement(AchievementType::TouchOpponentProfile);
}
void PopupUI::CloseProfilePopup() {
    if (PanelPopupMyProfile::IsPopup) Close(Entry::panelPopupMyProfile);
    if (PanelPopupFriendProfile::IsPopup) Close(Entry::panelPopupFriendProfile);
}
void PopupUI::OpenWebView(WebPage page) {
    Instance()->m_webPage = page;
    Show(Entry::panelPopupWebView);
}

// ---- friends and gifts

void PopupUI::OpenGiftHeart(bool bSend) { Show(Popups().panelPopupStaminaNotice(), &PanelPopupStaminaNotice::SendHeart, bSend); }
void PopupUI::OpenGiftChip(bool bSend) { Show(Popups().panelPopupChipNotice(), &PanelPopupStaminaNotice::SendHeart, bSend); }
void PopupUI::OpenSendReqChip(bool bSend) {
    Show(Popups().panelPopupSendReqChipList(), &PanelPopupSendReqChipList::IsSendPopup, bSend);
}
void PopupUI::RemoveGiftListSlot(int nIndex) {
    if (const Ref<PanelPopupGiftList> list = Popups().panelPopupGiftList()) list->RemoveSlot(nIndex);
}
void PopupUI::OpenRewardBox(RewardType type, int item, int amount, std::string message) {
    Show(Popups().panelPopupGiftbox(), &PanelPopupGiftbox::SetNewGiftBoxInfo, type, item, amount, std::move(message));
}
void PopupUI::OpenChallengeAllClearRewardBox(RewardType type, int item, int amount, std::string message) {
    Show(Popups().panelPopupWeeklyChallengeAllClear(), &PanelPopupGiftbox::SetNewGiftBoxInfo, type, item, amount,
         std::move(message));
}
void PopupUI::OpenAlreadyInvitedFriendsList(const std::vector<std::string>& names) {
    Show(Popups().panelPopupAlreadyInvitedFriendsList(), &PanelPopupAlreadyInvitedFriendsList::SetOverlapInviteUser, names);
}
void PopupUI::CloseAlreadyInvitedFriendsList() { CloseNow(Entry::panelPopupAlreadyInvitedFriendsList); }
void PopupUI::OpenSleepFriendPopup() {
    if (AccountManager::Instance()->IsFacebookLogin()) Show(Entry::panelPopupSleepFriends);
}

// ---- shop

void PopupUI::OpenDiamondNeeded(int goal) {
    Show(Popups().panelPopupDiamondNeeded(), &PanelPopupDiamondNeeded::SetGoalDiamond, goal);
}
void PopupUI::OpenSaveYourChips(const std::shared_ptr<RefillInfo>& info) {
    Show(Popups().panelPopupSaveYourChips(), &PanelPopupSaveYourChips::SetRefillInfo, info);
}
void PopupUI::OpenPopupPurchasesSuccessItem(const std::shared_ptr<CashShopInfo>& info, bool bRestore) {
    if (!info || std::exchange(ShopManager::Instance()->m_strPendingProductID, {}).empty()) return;
    if (info->productType == CommonDefine::ProductType::SubscribeItem)
        OpenSubscribePurchased();
    else
        Show(Popups().panelPopupPurchasesSuccessItem(), &PanelPopupPurchasesSuccessItem::SetInfo, info, bRestore);
}
void PopupUI::OpenPopupRePurchasesItem(const CRepurchaseBonusInfo* info) {
    const Ref<PanelPopupRepurchase> popup = info && info->i64BonusAmount > 0 ? Popups().panelPopupRepurchase() : nullptr;
    if (!popup) return;
    popup->SetInfo(*info);
    UIPopupPanelManager::Play(popup);
}
void PopupUI::OpenSubscribeExpire() {
    SubscribeManager::Instance()->UpdateItem(0);
    Show(Entry::panelPopupVIPEnd);
}
void PopupUI::OpenSubscribeLogin(bool isWarning) {
    Show(isWarning ? Entry::panelPopupVIPLoginWarning : Entry::panelPopupVIPLogin);
}
void PopupUI::OpenGotapieceT() {
    if (const Ref<PanelGotapieceT> banner = Popups().panelGotapieceT()) banner->Play();
}
void PopupUI::OpenPopupTierInstantCollect(int id) {
    Show(Popups().panelPopupTierInstantCollect(), &PanelPopupTierInstantCollect::SetData, id);
}
void PopupUI::OpenPopupTierUnLock(int id) {
    const auto unlocked = EquipmentInfoManager::Instance()->GetUnlockCollectEquipment(id);
    if (!unlocked.empty()) Show(Popups().panelPopupTierUnLock(), &PanelPopupTierUnLock::SetData, id, unlocked);
}
void PopupUI::OpenPopupTierGetCongratulations(int id) {
    Close(Entry::panelPopupTierInstantCollect);
    Show(Popups().panelPopupTierGetCongratulations(), &PanelPopupTierGetCongratulations::SetData, id);
}
void PopupUI::OpenPopupWatchVideo(RewardCostType type, int cost, int itemID, std::string strAdPos) {
    Show(Popups().panelPopupWatchVideo(), &PanelPopupWatchVideo::SetReward, type, cost, itemID, std::move(strAdPos));
}

// ---- rankings and stages

void PopupUI::OpenLeagueRank() {
    Show(Entry::panelLeagueRank);
    OpenSeasonEnds();
}
void PopupUI::OpenLeagueRank(int tapType) {
    if (const Ref<PanelPopupLeagueRank> popup = Popups().panelLeagueRank())
        popup->SetEnterTap(static_cast<PanelPopupLeagueRank::TapType>(tapType));
    OpenLeagueRank();
}
void PopupUI::CloseLeagueRank() { Close(Entry::panelLeagueRank); }
void PopupUI::OpenSeasonEnds() { RankManager::Instance()->ClearMyHistoryInfo(); }
void PopupUI::OpenTotalRanking(int tap) {
    Show(Popups().panelPopupLeagueRankTotalWinning(), &PanelPopupLeagueRankTotalWinning::SetTapType, tap);
}
void PopupUI::ClosTotalRanking() { Close(Entry::panelPopupLeagueRankTotalWinning); }
void PopupUI::OpenRankingInfo(RankingType type) { Show(Popups().panelPopupRankingInfo(), &PanelPopupRankingInfo::SetType, type); }
void PopupUI::OpenLastTotalRanking(RankingType type) {
    Show(Popups().panelPopupLastTotalRanking(), &PanelPopupLastTotalRanking::SetRankingType, type);
}
void PopupUI::OpenNationalSelected(int rank) { Show(Popups().panelNationalSelected(), &PanelNationalSelected::SetRank, rank); }
void PopupUI::OpenJackpotKingLastWeekResult() {
    Show(ABTestManager::Instance()->GetJackpotKingNewVersion() == 1 ? Entry::panelPopupJackpotKingLastWeekResult
                                                                    : Entry::panelPopupJackpotKingLastWeekResultOld);
}
void PopupUI::OpenRewardCenterList(const VoidDelegate& callback) {
    if (callback)
        Show(Popups().panelPopupRewardCenterList(), &PanelPopupRewardCenterList::OpenResultRewardAds, callback);
    else
        Show(Entry::panelPopupRewardCenterList);
}
void PopupUI::OpenSingleRewardPopup(const CReward& reward, const VoidDelegate& ok, bool bTutorial) {
    Show(Popups().panelPopupSingleReward(), &PanelPopupSingleReward::SetInfo, reward, ok, bTutorial);
}
void PopupUI::OpenSingleStagePlay(int nChallengeID, int nStageID, int nMissionID, int nScore) {
    Show(Popups().panelPopupSingleStagePlay(), &PanelPopupSingleStagePlay::SetInfo, nChallengeID, nStageID, nMissionID, nScore);
}
void PopupUI::OpenSingleStageSuccess(int nScore) {
    Show(Popups().panelPopupSingleStageSuccess(), &PanelPopupSingleStageSuccess::SetInfo, nScore);
}

// ---- touch defence -------------------------------------------------------------------------------------------------

void PopupUI::OpenTouchDefence(float fAutoDelayTime) {
    Show(Entry::panelTouchDefence);
    if (fAutoDelayTime <= 0) return;
    Instance()->Cancel<&PopupUI::LiftTouchDefence>();
    Instance()->CallLater<&PopupUI::LiftTouchDefence>(fAutoDelayTime);
}

void PopupUI::CloseTouchDefence() {
    Instance()->Cancel<&PopupUI::LiftTouchDefence>();
    CloseNow(Entry::panelTouchDefence);
}

}  // namespace bowling
