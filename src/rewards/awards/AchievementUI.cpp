#include "rewards/awards/AchievementUI.h"

#include "core/AudioManager.h"
#include "core/PhaseManager.h"
#include "core/ShardConfigInfo.h"
#include "core/define/Player.h"
#include "data/AccountSwitch.h"
#include "data/awards/AchievementManager.h"
#include "rewards/awards/PanelAchievement.h"
#include "rewards/awards/PanelPopupAchievementList.h"
#include "rewards/awards/PanelPopupAchievementReward.h"
#include "shop/equipment/TierPopups.h"
#include "ui/Patience.h"
#include "ui/PrefabManager.h"
#include "ui/UIPopupPanelManager.h"

namespace bowling {

COMPONENT(AchievementUI, Component)

void AchievementUI::Play(const Achievement& info) {
    if (ShardConfigInfo::Instance()->CanRecvReward() || info->canRecvReward) m_qBannerAchievementInfo.push_back(info);
}

void AchievementUI::Step() {
    NoteResult();
    if (m_allowShowBanner) ShowBanner();
    if (m_allowShowPopup) ShowPopup();
}

void AchievementUI::ShowBanner() {
    if (PanelAchievement::IsPopup || Prefabs().panelGotapieceT()->IsActive()) return;  // they have the same place
    if (!m_qBannerAchievementInfo.empty()) {
        const Achievement info = m_qBannerAchievementInfo.front();
        m_qBannerAchievementInfo.pop_front();
        m_qCurrentBannerAchievementInfo.push_back(info);
        Prefabs().panelBannerAchievement()->Play(*info);
        AudioManager::Instance()->PlayAudioClip(clearAudioClip, AudioType::Effect);
        return;
    }
    m_qCurrentBannerAchievementInfo.clear();
    m_noted.clear();
}

/// Only what a result screen announces comes back as a popup, in the lobby: also if he leaves before its banner has come or gone.
void AchievementUI::NoteResult() {
    if (!PhaseManager::Instance()->IsInGamePhase(false, true, true)) return;
    for (const auto* queue : {&m_qCurrentBannerAchievementInfo, &m_qBannerAchievementInfo})
        for (const Achievement& info : *queue)
            if (info->isShowPopup && m_noted.insert(info->id).second) Congratulate(info);
}

void AchievementUI::ShowPopup() {
    if (m_currentPopupAchievementInfo || m_qPopupAchievementInfo.empty() || !Patience::Bears(Patience::News)) return;
    m_currentPopupAchievementInfo = m_qPopupAchievementInfo.front();
    m_qPopupAchievementInfo.pop_front();
    UIPopupPanelManager::PlayPopup(Prefabs().panelPopupAchievement());
    Patience::Spend(Patience::News);
}

void AchievementUI::ChangeAccount() {
    for (auto* queue : {&m_qBannerAchievementInfo, &m_qPopupAchievementInfo, &m_qCurrentBannerAchievementInfo}) queue->clear();
    m_noted.clear();
}
static const AccountSwitch::AtChange change([] {
    if (AchievementUI* awards = AchievementUI::Existing()) awards->ChangeAccount();
});

void AchievementUI::OepnAchievementListUI() {
    UIPopupPanelManager::PlayPopup(Prefabs().panelPopupAchievementList());
    AchievementManager::Instance()->NotifyAchievement(CommonDefine::AchievementType::TouchAchievement);
}

}  // namespace bowling
