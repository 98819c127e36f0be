/*
 * Plays a clip over the screen and switches the lobby's state halfway through it. OnIn remembers
 * the target and schedules Move and Hide from the clip's length: for 2 seconds, at 1 and 2. Calls
 * left from an earlier flight are cancelled first, or they would cut the new one short.
 */
#include "startup/lobby/PanelPopupEmblem.h"

#include "core/AudioManager.h"
#include "core/GameManager.h"
#include "engine/clips/ClipPlayer.h"

namespace bowling {

COMPONENT(PanelPopupEmblem, Component)

using State = PhaseMainmenu::State;

void PanelPopupEmblem::OnIn(State state) {
    AudioManager::Instance()->PlayAudioClip(ShowAudioClip, AudioType::Effect);
    m_MoveState = state;
    SetActive(true);
    const char* clip = state == State::Menu ? "EmblemBack" : "Emblem";
    m_AniEmblem->Stop();
    m_AniEmblem->Play(clip);
    Cancel<&PanelPopupEmblem::Move>();
    Cancel<&PanelPopupEmblem::Hide>();
    CallLater<&PanelPopupEmblem::Move>(m_AniEmblem->Length(clip) / 2);
    CallLater<&PanelPopupEmblem::Hide>(m_AniEmblem->Length(clip));
}

/// The emblem covers the middle now.
void PanelPopupEmblem::Move() {
    if (m_MoveState == State::StageSelect) GameManager::Instance()->ChangeGameMode(CommonDefine::GameMode::OneOnOne);
    if (m_MoveState == State::StageSelect || m_MoveState == State::Menu) PhaseMainmenu::SetState(m_MoveState);
}

}  // namespace bowling
