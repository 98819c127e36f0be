// The popups that the facade times itself: rewards in a row, what is shown once a day, and the main event.
#include "core/PhaseManager.h"
#include "core/Utility.h"
#include "core/define/Shop.h"
#include "data/AccountManager.h"
#include "data/rankings/RankManager.h"
#include "data/shop/ShopInfoManager.h"
#include "engine/math/Random.h"
#include "engine/storage/Preferences.h"
#include "net/web/WWWManager.h"
#include "rewards/events/PanelPopupCrossPromotion.h"
#include "ui/Doors.h"
#include "ui/Patience.h"
#include "ui/notices/PanelPopupFail.h"
#include "ui/notices/PanelPopupHooray.h"

namespace bowling {

using doors::Entry, doors::Show;

// ---- rewards, one after another ------------------------------------------------------------------------------------

void PopupUI::OpenAfterMatch(std::function<void()> open) {
    if (Patience::IsBetweenMatches()) return open();
    Instance()->m_waiting.push_back(std::move(open));
}

void PopupUI::OpenRewardPopup(RewardCostType type, int cost, int itemID) {
    Instance()->m_waiting.push_back(
        [=] { Show(Prefabs().panelPopupHooray(), &PanelPopupHooray::SetReward, type, cost, itemID); });
    Instance()->UpdateWaiting();
}

/// A slow line may bring it when he plays already, between the pages of a result, or when a friend waits for an answer.
void PopupUI::UpdateWaiting() {
    if (m_waiting.empty() || IsRewardShowing() || UIPopupPanelManager::HasQueue() || !Patience::IsBetweenMatches()) return;
    const auto open = std::move(m_waiting.front());
    m_waiting.pop_front();
    open();
}

/// Also while it waits for its turn on a level: else the next reward would take its place there. Congratulations come first, too:
/// whoever has invited friends gets both.
bool PopupUI::IsRewardShowing() {
    const auto isThere = [](Entry entry) {
        const UIPopupPanel* popup = doors::PanelOf(entry);
        return popup && (popup->_activeSelf() || UIPopupPanelManager::IsQueued(popup));
    };
    return isThere(Entry::panelPopupHooray) || isThere(Entry::panelPopupCongratulations) ||
           isThere(Entry::panelPopupPurchasesSuccessItem) || isThere(Entry::panelPopupGiftbox);
}

// ---- the operator's news -------------------------------------------------------------------------------------------

/// A question comes back after them. Any other notice would be lost: they wait for their turn.
void PopupUI::OpenNews(std::string title, std::string message) {
    auto& waiting = Instance()->m_news;
    waiting.push_back({std::move(title), std::move(message)});
    if (const auto notice = Prefabs().panelPopupFail(); waiting.size() == 1 && notice->IsAwaited() && Patience::IsBetweenThrows())
        Instance()->ShowNews();
}

void PopupUI::UpdateNews() {
    if (!m_news.empty() && !IsPopupFail() && Patience::IsBetweenThrows()) ShowNews();
}

void PopupUI::ShowNews() {
    const auto& [title, message] = m_news.front();
    Prefabs().panelPopupFail()->OpenNews(title, message, Bind<&PopupUI::OnNewsRead>(this));
}

// ---- once a day ----------------------------------------------------------------------------------------------------

constexpr const char*      PlayerPrefs_InviteFriendPopupShowDay   = "PlayerPrefs_InviteFriendPopupShowDay";
constexpr const char*      PlayerPrefs_ADFreePopupShowDay         = "PlayerPrefs_ADFreePopupShowDay";
constexpr const char*      PlayerPrefs_CrossPromotionPopupShowDay = "PlayerPrefs_CrossPromotionPopupShowDay";
constexpr std::string_view PlayerPrefs_ShowSeasonNumber           = "PlayerPrefs_ShowSeasonNumber_";

static bool WasShownToday(const char* key) { return Preferences::Get(key, 0) == Utility::DayCount(); }
static void MarkShownToday(const char* key) { Preferences::Set(key, Utility::DayCount()); }

static bool CanInvite() {
    constexpr int MostInvited = 39;
    return AccountManager::Instance()->IsFacebookLogin() && AccountManager::Instance()->InviteFriendCount <= MostInvited;
}

void PopupUI::OpenInviteFriendFacebookReward() {
    if (CanInvite() && !WasShownToday(PlayerPrefs_InviteFriendPopupShowDay)) Show(Entry::panelInviteFriendFacebookReward);
}

void PopupUI::OpenInviteFriendFacebook(bool bIsShowDay) {
    if (!CanInvite() || (bIsShowDay && WasShownToday(PlayerPrefs_InviteFriendPopupShowDay))) return;
    if (bIsShowDay) MarkShownToday(PlayerPrefs_InviteFriendPopupShowDay);
    Show(Entry::panelInviteFriendFacebook);
}

void PopupUI::OpenPromotionBanner(std::string imgUrl, std::string url) {
    if (WasShownToday(PlayerPrefs_CrossPromotionPopupShowDay) || !Patience::Take(Patience::Wish)) return;
    Show(Prefabs().panelPopupCrossPromotion(), &PanelPopupCrossPromotion::SetData, std::move(imgUrl), std::move(url));
    MarkShownToday(PlayerPrefs_CrossPromotionPopupShowDay);
}

void PopupUI::OpenADFree() {
    if (ShopInfoManager::Instance()->GetCashShopInfoFromProductID("com.dravgames.orvento.adfree"))
        Instance()->Run(Instance()->OfferADFree());
}

Routine PopupUI::OfferADFree() {
    if (WasShownToday(PlayerPrefs_ADFreePopupShowDay) || Random::Range(0, 2) == 1) co_return;
    const auto phase = PhaseManager::Instance()->CurrentPhase();
    co_await Seconds(1);
    // He plays again already, or has something better to read.
    if (PhaseManager::Instance()->CurrentPhase() != phase || UIPopupPanelManager::CurrentLevel() > 0 ||
        !Patience::Take(Patience::Wish))
        co_return;
    Show(Entry::panelPopupADFree);
    MarkShownToday(PlayerPrefs_ADFreePopupShowDay);
}

// ---- the main event ------------------------------------------------------------------------------------------------

/// Chips and tickets alone are not sold to accounts that keep away from chance.
static bool HoldsOnlyStakes(int packageID) {
    const auto items = ShopInfoManager::Instance()->GetPackageItemInfos(packageID);
    return !items.empty() && std::all_of(items.begin(), items.end(), [](const auto& item) {
        return item->packageItemType == CommonDefine::PackageItemType::Chip ||
               item->packageItemType == CommonDefine::PackageItemType::Ticket;
    });
}

void PopupUI::SetMainEventPopup(int eTYPE, int id, std::string url, CommonDefine::ButtonType buttonType, bool offerWall) {
    const auto type       = static_cast<EPOPUP_TYPE>(eTYPE);
    const bool isForMoney = type == EPOPUP_TYPE::NewCashShop || type == EPOPUP_TYPE::EventCashShop ||
                            type == EPOPUP_TYPE::NonPuShop || type == EPOPUP_TYPE::VIPShop;
    if (type == EPOPUP_TYPE::OfferWall && !offerWall) return;
    if (isForMoney && AccountManager::Instance()->IsDeliberate && HoldsOnlyStakes(id)) return;
    m_nMainEventCashShopID = id;
    m_ButtonType           = buttonType;
    m_eMainEventPopupType  = type;
    m_strMainEventUrl      = std::move(url);
    CanOpenMainEventPopup  = true;
    LoadMainEvenPopupTexture();
}

static const AccountSwitch::AtChange change([] {
    if (PopupUI* popups = PopupUI::Existing()) popups->ChangeAccount();
});

void PopupUI::LoadMainEvenPopupTexture() {
    m_MainEventPopupTexture           = nullptr;
    m_bIsLoadingMainEventPopupTexture = true;
    WWWManager::Instance()->LoadWWWAsync(
        DownLoadTypes::Texture, m_strMainEventUrl,
        {.isSaveFile = true, .onCallback = Bind<&PopupUI::LoadMainEvenPopupTextureCallback>(this)});
}

void PopupUI::LoadMainEvenPopupTextureCallback(WWWObject& wwwObject) {
    m_MainEventPopupTexture           = wwwObject.Texture();
    m_bIsLoadingMainEventPopupTexture = false;
}

// ---- seasons -------------------------------------------------------------------------------------------------------

/// Of the season in which this player last looked at the rankings.
static std::string SeasonKey(RankingType type) {
    return std::string(PlayerPrefs_ShowSeasonNumber) + NameOf(type) + std::to_string(AccountManager::Instance()->PID);
}

void PopupUI::ReadSeasons() {
    for (int i = 0; i < static_cast<int>(RankingType::Max); ++i) {
        const auto type = static_cast<RankingType>(i);
        if (const int season = RankManager::Instance()->SeasonNumber(type)) Preferences::Set(SeasonKey(type), season);
    }
}

/// Whoever sees his first season has none behind him.
int PopupUI::SeasonPopupCount() {
    int count = 0;
    for (int i = 0; i < static_cast<int>(RankingType::Max); ++i) {
        const auto type   = static_cast<RankingType>(i);
        const int  season = RankManager::Instance()->SeasonNumber(type), read = Preferences::Get(SeasonKey(type), 0);
        if (season && !read) Preferences::Set(SeasonKey(type), season);
        count += season && read && season != read;
    }
    return count;
}

}  // namespace bowling
