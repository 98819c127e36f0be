#include "core/SceneComponent.h"
#include "engine/clips/ClipPlayer.h"
#include "engine/templates/Scenes.h"
#include "engine/text/Localisation.h"

namespace bowling {

/// The first scene, while the game itself is loaded. In Korea it tells first for whom the game is suitable.
class TitleStart final : public SceneComponent {
    static constexpr float FadeAfter = 2, ShownFor = 3;

    void Start() override {
        const bool isNoticeDue = notice && Localisation::OfSystem() == SystemLanguage::Korean;
        Scenes::LoadInBackground("Main", !isNoticeDue);
        if (isNoticeDue) Run(ShowNotice());
    }
    Routine ShowNotice() {
        notice->SetActive(true);
        co_await Seconds(FadeAfter);
        notice->Play();
        co_await Seconds(ShownFor - FadeAfter);
        Scenes::Allow();
    }

    Ref<ClipPlayer> notice;
    FIELDS(OPTIONAL(notice))
};
COMPONENT(TitleStart, Component)

}  // namespace bowling
