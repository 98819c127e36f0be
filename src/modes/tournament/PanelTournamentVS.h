// The bracket: who plays whom, who has won, and when it goes on.
#pragma once

#include "core/AudioManager.h"
#include "modes/tournament/PanelTournamentVSGroupSlot.h"
#include "ui/UIPopupPanel.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace bowling {

class PanelTournamentVS final : public UIPopupPanel {
public:
    // ---- while nobody knows who will play
    void WaittingPlayer();
    bool IsWaitting() const { return goWaittingPlayer->IsSelfActive(); }
    void StopWaittingPlayerAudio();

    // ---- the bracket
    void PlayMatchList();
    void UpdateMatchHistory(const CTournamentMatchHistory& match);
    /// The player's own match begins in so many seconds.
    void OnNotifyReadyToStartTournamentMatch(int nRemainStartSec);
    /// The cup has its champion, or none.
    void OnNotifyResultTournament();

    /// Somebody has found his place. Several at once make one sound.
    void PlayAppearUserAudio();

private:
    void                        UpdateChip();
    void                        UpdateAllMatchHistory();
    PanelTournamentVSGroupSlot* SlotOf(int matchID) const;

    AudioManager::Clip m_AppearUserAudioClip, m_AppearAudioClip, m_WaittingPlayerAudioClip;
    Ref<Label>         labelStageName, labelTotalChip, labelRoundResult;
    Ref<Sprite>        UISpriteTrophyText;  // which of two rounds it is
    Ref<Object>        goWaittingPlayer, goMatches;

    std::vector<Ref<PanelTournamentVSGroupSlot>> panelTournamentVSGroupSlot;  // by match, from the final on

    FIELDS(m_AppearUserAudioClip, m_AppearAudioClip, m_WaittingPlayerAudioClip, labelStageName, labelTotalChip, labelRoundResult,
           UISpriteTrophyText, goWaittingPlayer, goMatches, panelTournamentVSGroupSlot)
};

}  // namespace bowling
