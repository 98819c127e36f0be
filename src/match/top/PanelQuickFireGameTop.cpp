/*
 * Runs the bar of a quick-fire match: two player panels, their scores and a clock. Starting a game
 * resets it all and hands two callbacks to PhaseQuickfire, through which scores and the start of
 * the clock arrive later. The clock then runs as a routine that works out the time left anew in
 * each frame until the simulation stops playing.
 */
#include "match/top/PanelQuickFireGameTop.h"

#include "engine/clips/ClipPlayer.h"
#include "engine/widgets/Label.h"
#include "match/phases/PhaseQuickfire.h"
#include "match/top/PanelGameTopPlayer.h"
#include "modes/stages/StageManager.h"
#include "net/game/OVNetwork.h"
#include "simulation/BowlingGameSystem.h"
#include "simulation/score/BowlingPlayerManager.h"

namespace bowling {

COMPONENT(PanelQuickFireTimer, Component)
COMPONENT(PanelQuickFireGameTop, PanelGameTopBase)

// ---- the clock -----------------------------------------------------------------------------------------------------

void PanelQuickFireTimer::Wake() { OrgColor = labelTimer->color; }

// Ends a count still running from an earlier game and undoes its warning, so that the clock stands
// at the full time in its original colour. Wake must have saved that colour before.
void PanelQuickFireTimer::Init() {
    StopAll();
    const auto& stage  = StageManager::Instance()->CurrentStageInfo();
    // The stage gives milliseconds: 60000 becomes 60 seconds. Without a stage the clock shows
    // zero.
    m_fPlayLimitPeriod = stage ? static_cast<float>(stage->timeLimit) * 0.001f : 0;
    m_nOldIndex        = -1;
    labelTimer->color  = OrgColor;
    m_AniWarning->Stop();
    m_AniWarning->Restore();
    Show(m_fPlayLimitPeriod);
}

void PanelQuickFireTimer::PlayGames() {
    SetActive(true);
    Run(CountDown());
}

void PanelQuickFireTimer::Show(float seconds) {
    char text[16];
    // Five characters with two decimals, padded with a zero: 9.5 reads 09.50, so the text keeps
    // its width below ten.
    std::snprintf(text, sizeof text, "%05.2f", static_cast<double>(seconds));
    labelTimer->SetText(text);
}

Routine PanelQuickFireTimer::CountDown() {
    // Eleven and not ten, because the seconds are cut to whole ones: 10.99 left is already spoken
    // as ten.
    constexpr float          Short = 11;
    const BowlingGameSystem& game  = *BowlingGameSystem::Instance();
    for (bool isWarned = false; game.IsPlaying(); co_await NextFrame()) {
        // Measured from the shared start time rather than summed up frame by frame, so slow frames
        // do not make the clock drift.
        const auto  passed = OVNetwork::Instance()->ServerTime() - game.dtQuickfireStartTime;
        const float left   = std::max(m_fPlayLimitPeriod - static_cast<float>(passed.TotalSeconds()), 0.f);
        Show(left);
        if (left >= Short) continue;
        // Colour and animation start once, in the first frame below the limit; the seconds are
        // still spoken in later ones.
        if (!std::exchange(isWarned, true)) {
            labelTimer->color = warningColor;
            m_AniWarning->Play();
        }
        SaySecond(static_cast<int>(left));
    }
    m_AniWarning->Stop();
    Show(0);
}

// Called in every frame of the last stretch, but speaks once per second. With 3.7 left it gets 3
// and plays clip 2; the following frames find the same index and return. Below one second the
// index is -1 and nothing sounds.
void PanelQuickFireTimer::SaySecond(int left) {
    const int index = left - 1;
    // The range is tested first, so an index without a clip is never stored as the last one
    // spoken.
    if (index < 0 || index >= static_cast<int>(TimeAudioClip.size()) || std::exchange(m_nOldIndex, index) == index) return;
    AudioManager::Instance()->PlayAudioClip(TimeAudioClip[static_cast<size_t>(index)], AudioType::Effect);
    AudioManager::Instance()->PlayAudioClip(TimeSignalAudioClip, AudioType::Effect);
}

// ---- the bar -------------------------------------------------------------------------------------------------------

void PanelQuickFireGameTop::OnPlayGame() {
    PhaseQuickfire::UpdateQuickfireScore = Bind<&PanelQuickFireGameTop::UpdateScore>(this);
    PhaseQuickfire::StartQuickfireTimer  = Bind<&PanelQuickFireGameTop::StartQuickfireTimer>(this);
    m_nMyScore = m_nRivalScore = 0;
    m_canUseItem               = {true, true, false, false};
    for (BowlingPlayer* player : BowlingPlayerManager::Instance()->AllPlayers())
        (player->IsMine() ? panelGameTopPlayerMy : panelGameTopPlayerRival)->Play(*player);
    panelGameTopPlayerMy->SetWinLight(false);
    panelGameTopPlayerRival->SetWinLight(false);
    HideItems();
    StopTutorial();
    m_PanelQuickFireTimer->Init();
    labelChip->SetText(PotText(BowlingGameSystem::Instance()->CurrentGameFinalWinChip));
}

void PanelQuickFireGameTop::OnStopGame() {
    panelGameTopPlayerMy->Stop();
    panelGameTopPlayerRival->Stop();
}

void PanelQuickFireGameTop::StopPlayer() {
    panelGameTopPlayerMy->StopPlayer();
    panelGameTopPlayerRival->StopPlayer();
}

void PanelQuickFireGameTop::UpdateScore(bool bIsMine, int nScore) {
    (bIsMine ? m_nMyScore : m_nRivalScore) = nScore;
    (bIsMine ? panelGameTopPlayerMy : panelGameTopPlayerRival)->UpdateScore(nScore);
    // With equal scores both lights are on; at the start OnPlayGame has put both out.
    panelGameTopPlayerMy->SetWinLight(m_nMyScore >= m_nRivalScore);
    panelGameTopPlayerRival->SetWinLight(m_nRivalScore >= m_nMyScore);
}

void PanelQuickFireGameTop::StartQuickfireTimer() {
    m_PanelQuickFireTimer->PlayGames();
    panelGameTopPlayerMy->StartQuickfireTime();
    panelGameTopPlayerRival->StartQuickfireTime();
}

}  // namespace bowling
