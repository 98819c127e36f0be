#include "rewards/awards/AchievementUI.h"

#include "core/AudioManager.h"
#include "core/PhaseManager.h"
#include "core/ShardConfigInfo.h"
#include "core/define/Player.h"
#include "data/awards/AchievementManager.h"
#include "rewards/awards/PanelAchievement.h"
#include "rewards/awards/PanelPopupAchievementList.h"
#include "rewards/awards/PanelPopupAchievementReward.h"
#include "ui/PrefabManager.h"
#include "ui/UIPopupPanelManager.h"

namespace bowling {

COMPONENT(AchievementUI, Component)

void AchievementUI::Play(const Achievement& info) {
    if (ShardConfigInfo::Instance()->CanRecvReward() || info->canRecvReward) m_qBannerAchievementInfo.push_back(info);
}

void AchievementUI::Step() {
    if (m_allowShowBanner) ShowBanner();
    if (m_allowShowPopup) ShowPopup();
}

void AchievementUI::ShowBanner() {
    if (PanelAchievement::IsPopup) return;
    if (!m_qBannerAchievementInfo.empty()) {
        const Achievement info = m_qBannerAchievementInfo.front();
        m_qBannerAchievementInfo.pop_front();
        m_qCurrentBannerAchievementInfo.push_back(info);
        Prefabs().panelBannerAchievement()->Play(*info);
        AudioManager::Instance()->PlayAudioClip(clearAudioClip, AudioType::Effect);
        return;
    }
    // Only what a result screen has announced comes back as a popup, in the lobby.
    const bool isResult = PhaseManager::Instance()->IsInGamePhase(false, true, true);
    for (const Achievement& info : m_qCurrentBannerAchievementInfo)
        if (isResult && info->isShowPopup) Congratulate(info);
    m_qCurrentBannerAchievementInfo.clear();
}

void AchievementUI::ShowPopup() {
    if (m_currentPopupAchievementInfo || m_qPopupAchievementInfo.empty()) return;
    m_currentPopupAchievementInfo = m_qPopupAchievementInfo.front();
    m_qPopupAchievementInfo.pop_front();
    UIPopupPanelManager::PlayPopup(Prefabs().panelPopupAchievement());
}

void AchievementUI::OepnAchievementListUI() {
    UIPopupPanelManager::PlayPopup(Prefabs().panelPopupAchievementList());
    AchievementManager::Instance()->NotifyAchievement(CommonDefine::AchievementType::TouchAchievement);
}

}  // namespace bowling
