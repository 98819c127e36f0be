// The game's emblem flies over the screen while the lobby changes its room behind it.
#pragma once

#include "startup/lobby/PhaseMainmenu.h"

namespace engine {
class ClipPlayer;
class Sound;
}  // namespace engine

namespace bowling {

/// `emblem->OnIn(PhaseMainmenu::State::StageSelect)`; for the way back to the menu it flies the other way.
class PanelPopupEmblem final : public SceneComponent {
public:
    void OnIn(PhaseMainmenu::State state);

private:
    void Move();
    void Hide() { SetActive(false); }

    Ref<ClipPlayer>        m_AniEmblem;
    std::shared_ptr<Sound> ShowAudioClip;
    PhaseMainmenu::State   m_MoveState = PhaseMainmenu::State::None;
    FIELDS(m_AniEmblem, ShowAudioClip)
};

}  // namespace bowling
