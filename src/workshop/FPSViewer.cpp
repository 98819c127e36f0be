#include "core/SceneComponent.h"
#include "engine/loop/Time.h"
#include "engine/text/Format.h"
#include "engine/widgets/Label.h"

namespace bowling {

/// On a label: the frames of each second, green when there are enough. `<label class="FPSViewer" style="caption"/>`
class FPSViewer final : public SceneComponent {
    void Step() override {
        ++frames;
        const float passed = Time::Real() - since;
        if (passed < frequency) return;
        const float fps = static_cast<float>(std::exchange(frames, 0)) / passed;
        since           = Time::Real();
        Label* label    = Owner()->Get<Label>();
        if (!label) return;
        label->SetText(Format("{0:0.0} FPS", fps));
        label->color = Color::Hex(fps >= 30 ? 0x2BBE77 : fps > 10 ? 0xDF2440 : 0xFFDE63);
    }

    float frequency = 0.5f, since = 0;
    int   frames = 0;
    FIELDS(frequency)
};
COMPONENT(FPSViewer, Component)

}  // namespace bowling
