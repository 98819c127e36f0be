/*
 * Turns achievements into banners and, for some of them, into later popups. Play queues an
 * achievement for a banner, and each Step notes those due a popup, then shows what the two flags
 * allow. A banner that starts moves its achievement to the started list, which is kept until all
 * banners are gone. Popups go one at a time through the current entry, which stays set until
 * ClosePopup.
 */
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

static const PhaseManager::Closer closer(1, [] {
    // Asks for an existing instance first, since both setters go through Instance(). It puts back
    // the starting rule: banners may come, popups wait.
    if (AchievementUI::Existing()) AchievementUI::CanShowBanner(true), AchievementUI::CanShowPopup(false);
});

void AchievementUI::Play(const Achievement& info) {
    // An achievement is dropped here without a banner if neither the shard nor the achievement
    // itself allows a reward.
    if (ShardConfigInfo::Instance()->CanRecvReward() || info->canRecvReward) m_qBannerAchievementInfo.push_back(info);
}

void AchievementUI::Step() {
    // Comes before ShowBanner, which may empty the started list that this reads.
    NoteResult();
    if (m_allowShowBanner) ShowBanner();
    if (m_allowShowPopup) ShowPopup();
}

void AchievementUI::ShowBanner() {
    if (PanelAchievement::IsPopup) return;
    if (m_qBannerAchievementInfo.empty()) {
        // Both are cleared together: with m_noted alone emptied, the started ones could be
        // congratulated on again. Afterwards the same id can be noted anew.
        m_qCurrentBannerAchievementInfo.clear();
        m_noted.clear();
        if (m_isPieceWon && Patience::IsBetweenMatches()) m_isPieceWon = false, Prefabs().panelGotapieceT()->Play();
        return;
    }
    // The banner of a won piece uses the same place, so the next award waits in its queue until
    // that one is gone.
    if (Prefabs().panelGotapieceT()->IsActive()) return;
    const Achievement info = m_qBannerAchievementInfo.front();
    m_qBannerAchievementInfo.pop_front();
    m_qCurrentBannerAchievementInfo.push_back(info);
    Prefabs().panelBannerAchievement()->Play(*info);
    AudioManager::Instance()->PlayAudioClip(clearAudioClip, AudioType::Effect);
}

/// Only what a result screen announces comes back as a popup, in the lobby: also if he leaves before its banner has come or gone.
void AchievementUI::NoteResult() {
    if (!PhaseManager::Instance()->IsInGamePhase(false, true, true)) return;
    // Covers started and waiting banners alike. The insert succeeds once per id, so an achievement
    // found again in the next step adds no second popup.
    for (const auto* queue : {&m_qCurrentBannerAchievementInfo, &m_qBannerAchievementInfo})
        for (const Achievement& info : *queue)
            if (info->isShowPopup && m_noted.insert(info->id).second) Congratulate(info);
}

void AchievementUI::ShowPopup() {
    // Patience is asked last, so a turn is requested only when a popup is waiting and no other is
    // current.
    if (m_currentPopupAchievementInfo || m_qPopupAchievementInfo.empty() || !Patience::Take(Patience::News)) return;
    m_currentPopupAchievementInfo = m_qPopupAchievementInfo.front();
    m_qPopupAchievementInfo.pop_front();
    UIPopupPanelManager::PlayPopup(Prefabs().panelPopupAchievement());
}

void AchievementUI::ChangeAccount() {
    // The current popup entry is not touched: it lasts until the popup closes itself.
    for (auto* queue : {&m_qBannerAchievementInfo, &m_qPopupAchievementInfo, &m_qCurrentBannerAchievementInfo}) queue->clear();
    m_noted.clear();
    m_isPieceWon = false;
}
static const AccountSwitch::AtChange change([] {
    if (AchievementUI* awards = AchievementUI::Existing()) awards->ChangeAccount();
});

void AchievementUI::OepnAchievementListUI() {
    UIPopupPanelManager::PlayPopup(Prefabs().panelPopupAchievementList());
    AchievementManager::Instance()->NotifyAchievement(CommonDefine::AchievementType::TouchAchievement);
}

}  // namespace bowling
