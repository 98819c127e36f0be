// Tells what was in a question box.
#pragma once

#include "core/SceneComponent.h"
#include "core/define/Modes.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace bowling {

struct QuestionBoxInfo;

/// Leaves by itself, but for reversed steering: that stays as long as it lasts.
class PanelGameTopBonus final : public SceneComponent {
public:
    void Play(const QuestionBoxInfo& info);
    void Stop();
    void StopNow() { SetActive(false); }

private:
    Routine HideAfter(const char* clip);

    Ref<Sprite>                   icon;
    Ref<Label>                    labelAmount;
    CommonDefine::QuestionBoxType m_type = CommonDefine::QuestionBoxType::Invalid;  // shown last

    FIELDS(icon, labelAmount)
};

}  // namespace bowling
