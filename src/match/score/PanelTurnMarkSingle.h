// Opens each frame of a game alone: its number, the goal and the score so far, in the middle of the screen.
#pragma once

#include "core/SceneComponent.h"

namespace engine {
class Label;
class Tween;
}  // namespace engine

namespace bowling {

/// Then it flies into the top bar.
class PanelTurnMarkSingle final : public SceneComponent {
public:
    void Play(int frame);
    void OutNow();

private:
    void EndAni();
    void EndTweenPosition();

    Ref<Label> labelFrame, labelClearScore, labelCurScore, LastlabelClearScore, LastlabelCurScore;
    Ref<Tween> m_TweenTransform;

    FIELDS(labelFrame, labelClearScore, labelCurScore, LastlabelClearScore, LastlabelCurScore, m_TweenTransform)
    OPERATIONS(EndTweenPosition)
};

}  // namespace bowling
