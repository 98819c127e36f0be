/*
 * Keeps the list of finished promotions in the preferences, decides whether a promotion is
 * available on Android, and sends events of the current account through OVApi. The constructor
 * loads the list; each save extends it in memory and rewrites the stored text as a whole.
 */
#include "net/web/CrossPromotionManager.h"

#include "core/Table.h"
#include "data/AccountManager.h"
#include "engine/storage/Preferences.h"
#include "net/web/OVApi.h"
#include "ui/PopupUI.h"

namespace bowling {

static constexpr const char* playerpref_alreadydonecrosspromotionlist = "adcpl";

void CrossPromotionManager::LoadLocalCPInfos() {
    m_listAlreadyDoneCP = SplitList(Preferences::Get(playerpref_alreadydonecrosspromotionlist, ""));
}

void CrossPromotionManager::SaveLocalCPInfo(const std::string& packageName) {
    m_listAlreadyDoneCP.push_back(packageName);
    std::string all;
    // Names are joined with commas for SplitList to part again, so "a" and "b" are stored as "a,b"
    // and no name may contain a comma.
    for (const std::string& name : m_listAlreadyDoneCP) all += (all.empty() ? "" : ",") + name;
    Preferences::Set(playerpref_alreadydonecrosspromotionlist, all);
}

bool CrossPromotionManager::IsAlreadyDoneLocalCP(const std::string& packageName) const {
    return std::find(m_listAlreadyDoneCP.begin(), m_listAlreadyDoneCP.end(), packageName) != m_listAlreadyDoneCP.end();
}

void CrossPromotionManager::SetPromotionInfo(const CPM_PromotionInfo& info) {
    m_promotionInfo   = info;
    const auto stores = SplitList(info.ClientToOpenStores);
    // Both spans count down to their moment. Begin -5 and end 20 is running, begin 3 is still to
    // come, and end -1 is over.
    if (std::find(stores.begin(), stores.end(), "android") != stores.end())
        m_isPromotionAvailable = info.BeginTimeSpan < 1 && info.EndTimeSpan >= 0;
}

void CrossPromotionManager::OpenBanner() {
    if (m_isPromotionAvailable) PopupUI::OpenPromotionBanner(m_promotionInfo.ClientToImageUrl, m_promotionInfo.ClientToUrl);
}

void CrossPromotionManager::SendPromotionEvent(CPM_EventType type) {
    const AccountManager* account = AccountManager::Instance();
    // The empty callback means that nothing here waits for the server's answer.
    OVApi::Instance()->PromotionEvent({type, account->FacebookID, static_cast<double>(account->Level)}, {});
}

}  // namespace bowling
