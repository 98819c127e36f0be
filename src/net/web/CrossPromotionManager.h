// The operator's other games: what the player did here is reported to them, and what was done there is remembered here.
#pragma once

#include "core/SceneComponent.h"

namespace bowling {

enum class CPM_EventType { Regist, Login, LevelUp, Tutorial };

struct CPM_EventRequest {
    CPM_EventType EventType = CPM_EventType::Regist;
    std::string   UID;
    double        Value = 0;
};

struct CPM_PromotionInfo {
    std::string PromotionKey;
    int64_t     BeginTimeSpan = 0, EndTimeSpan = 0;  ///< how long until then
    std::string ClientToUrl, ClientToImageUrl;
    std::string ClientToOpenStores;  ///< "ios,android"
};

class CrossPromotionManager : public OVSingleton<CrossPromotionManager> {
public:
    /// Rewards for other games that were paid already, by package name.
    void LoadLocalCPInfos();
    void SaveLocalCPInfo(const std::string& packageName);
    bool IsAlreadyDoneLocalCP(const std::string& packageName) const;

    void SetPromotionInfo(const CPM_PromotionInfo& info);
    bool IsPromotionAvailable() const { return m_isPromotionAvailable; }
    /// Only if there is a promotion for this store.
    void OpenBanner();

    void SendPromotionEvent(CPM_EventType type);

private:
    friend OVSingleton;
    CrossPromotionManager() { LoadLocalCPInfos(); }

    std::vector<std::string> m_listAlreadyDoneCP;
    CPM_PromotionInfo        m_promotionInfo;
    bool                     m_isPromotionAvailable = false;
};

}  // namespace bowling
