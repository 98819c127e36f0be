// Tells the player what has just been achieved: first a banner, later a popup.
#pragma once

#include "core/SceneComponent.h"
#include "data/awards/AchievementInfoManager.h"

#include <deque>
#include <set>

namespace engine {
class Sound;
}

namespace bowling {

/// Where only banners may come up, a phase has nothing to say: it begins so. What may not be shown waits.
class AchievementUI final : public SceneComponent, public SceneSingleton<AchievementUI> {
public:
    using Achievement = AchievementInfoManager::Achievement;

    static void CanShowBanner(bool show) { Instance()->m_allowShowBanner = show; }
    static void CanShowPopup(bool show) { Instance()->m_allowShowPopup = show; }

    void Play(const Achievement& info);
    /// What was won of a set has its banner in the same place. It comes after those of awards, once he plays no more.
    void PlayPiece() { m_isPieceWon = true; }
    /// The popup comes as soon as one may be shown.
    void Congratulate(const Achievement& info) { m_qPopupAchievementInfo.push_back(info); }
    bool HasPopups() const { return !m_qPopupAchievementInfo.empty(); }

    // ---- the popup
    const Achievement& CurrentPopupAchievementInfo() const { return m_currentPopupAchievementInfo; }
    void               ClosePopup() { m_currentPopupAchievementInfo = nullptr; }

    static void OepnAchievementListUI();
    /// What waits was achieved by somebody else.
    void ChangeAccount();

private:
    void Wake() override { Register(this); }
    void Step() override;
    void ShowBanner();
    void ShowPopup();
    void NoteResult();

    std::shared_ptr<Sound>  clearAudioClip;
    std::deque<Achievement> m_qBannerAchievementInfo, m_qPopupAchievementInfo;
    std::deque<Achievement> m_qCurrentBannerAchievementInfo;  // started since all banners were last gone
    std::set<std::string>   m_noted;                          // of the waiting and the started ones: a popup will follow
    Achievement             m_currentPopupAchievementInfo;
    bool                    m_allowShowBanner = false, m_allowShowPopup = false, m_isPieceWon = false;

    FIELDS(clearAudioClip)
};

}  // namespace bowling
