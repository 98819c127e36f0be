// The top-level state of the game: knows every phase object of the scene and switches between them.
#pragma once

#include "core/CommonDefine.h"
#include "core/PhaseBase.h"

namespace engine {
class Sound;
}

namespace bowling {

class CheckAge;
class UIPopupPanel;

class PhaseManager final : public SceneComponent, public SceneSingleton<PhaseManager> {
public:
    /// Music and background of one phase.
    struct PhaseInfo {
        CommonDefine::Phase    phase = CommonDefine::Phase::None;
        std::shared_ptr<Sound> bgmAudioClip;
        Ref<UIPopupPanel>      backPanel;
        FIELDS(phase, bgmAudioClip, backPanel)
    };

    /// Closes a room's screens whenever the phase changes; lower numbers first. `static const PhaseManager::Closer closer(1, f);`
    struct Closer {
        Closer(int order, void (*close)());
    };

    static inline Event<CommonDefine::Phase> entered;            ///< not for one that went on to another at once
    static inline Event<bool>                backgroundChanged;  ///< a phase's background now hides the alley, or no longer does

    /// Registers and starts the phases if that has not happened: the first phase is entered before this returns.
    static PhaseManager* Instance();

    void ChangePhase(CommonDefine::Phase phase);

    CommonDefine::Phase CurrentPhase() const { return m_currentPhase; }
    CommonDefine::Phase LastPhase() const { return m_lastPhase; }
    int                 CurrentPhaseCount() const;
    PhaseBase*          GetPhaseBase(CommonDefine::Phase phase) const;
    void                RegisterPhase(CommonDefine::Phase phase, PhaseBase* phaseBase);

    bool        IsInGamePhase(bool exclude_result, bool exclude_ready, bool exclude_game) const;
    static bool IsInGamePhase(CommonDefine::Phase phase_type, bool exclude_result, bool exclude_ready, bool exclude_game);
    bool        isOfflineGamePhase() const;

    void StopOutGameLastBGM();
    /// In place of the music that a screen has had of its own. If it plays already it goes on.
    void PlayOutGameLastBGM();
    /// Silences the phase's music without stopping it.
    void BGMMute(bool isMute);

    CheckAge* _CheckAge();

private:
    void Wake() override { Register(this); }
    void Start() override { StartPhases(); }
    void StartPhases();
    void ApplyPhaseInfo(CommonDefine::Phase phase);
    void BeginBGM();

    std::vector<PhaseInfo>                                      phaseInfo;
    std::vector<std::pair<CommonDefine::Phase, Ref<PhaseBase>>> m_dictPhase;
    CommonDefine::Phase                                         m_currentPhase = CommonDefine::Phase::None;
    CommonDefine::Phase                                         m_lastPhase    = CommonDefine::Phase::None;
    Ref<UIPopupPanel>                                           m_lastPanelBackPanel;
    std::shared_ptr<Sound>                                      m_lastBGMClip;
    float                                                       m_lastMuteVolume = 0;
    bool                                                        m_isStart        = false;
    bool                                                        m_isLeaving      = false;  // until all screens are closed
    bool                                                        m_isMuted        = false;
    int m_changes = 0;  // tells whether a phase that was entered went on to another one

    FIELDS(phaseInfo)
};

}  // namespace bowling
