// The bar over a quick-fire match: both scores, and the clock between them.
#pragma once

#include "core/AudioManager.h"
#include "match/top/PanelGameTopBase.h"

namespace engine {
class Label;
}

namespace bowling {

class PanelGameTopPlayer;

/// What is left of the match, by the server's time. The last ten seconds are counted aloud.
class PanelQuickFireTimer final : public SceneComponent {
public:
    void Init();
    void PlayGames();

private:
    void    Wake() override;
    Routine CountDown();
    void    Show(float seconds);
    void    SaySecond(int left);

    std::vector<AudioManager::Clip> TimeAudioClip;  // the last second first
    AudioManager::Clip              TimeSignalAudioClip;
    Ref<ClipPlayer>                 m_AniWarning;
    Ref<Label>                      labelTimer;
    Color                           OrgColor, warningColor{1, 0.38f, 0.45f, 1};
    float                           m_fPlayLimitPeriod = 0;
    int                             m_nOldIndex        = -1;
    FIELDS(TimeAudioClip, TimeSignalAudioClip, m_AniWarning, labelTimer, warningColor)
};

class PanelQuickFireGameTop final : public PanelGameTopBase {
public:
    void StopPlayer() override;

private:
    void OnPlayGame() override;
    void OnStopGame() override;
    void UpdateScore(bool bIsMine, int nScore);
    void StartQuickfireTimer();

    Ref<PanelGameTopPlayer>  panelGameTopPlayerMy, panelGameTopPlayerRival;
    Ref<PanelQuickFireTimer> m_PanelQuickFireTimer;
    Ref<Label>               labelChip;
    int                      m_nMyScore = 0, m_nRivalScore = 0;
    FIELDS(panelGameTopPlayerMy, panelGameTopPlayerRival, m_PanelQuickFireTimer, labelChip)
};

}  // namespace bowling
