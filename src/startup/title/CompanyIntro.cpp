// The maker's marks before the title, for a build that shows any: it needs a phase of its own, and the game starts without one.
#include "core/PhaseManager.h"
#include "engine/widgets/Sprite.h"
#include "ui/UIPopupPanelManager.h"

namespace bowling {

NAMED_ENUM(CIType, Google)

/// Shows the marks one after the other, then waits until the start-up has got far enough.
class PanelCI final : public UIPopupPanel {
public:
    struct CIObject {
        CIType                   type = CIType::Google;
        std::shared_ptr<Texture> texture;
        float                    time = 0;  ///< in seconds
        FIELDS(type, texture, time)
    };

    void FinishedPhaseInitialize() { m_isFinishedPhaseInitialize = true; }

private:
    void OnIn(bool) override { Run(Intro({})); }

    Routine Intro(std::vector<CIType> types) {
        texCI->SetActive(!types.empty());
        for (const CIType type : types) {
            const auto mark = std::ranges::find(ciObjects, type, &CIObject::type);
            if (mark == ciObjects.end()) continue;
            goRights->SetActive(type == CIType::Google);
            texCI->texture = mark->texture;
            co_await Seconds(mark->time);
        }
        co_await Until([this] { return m_isFinishedPhaseInitialize; });
        PhaseManager::Instance()->ChangePhase(CommonDefine::Phase::Title);
    }

    Ref<Picture>          texCI;
    Ref<Object>           goRights;
    std::vector<CIObject> ciObjects;
    bool                  m_isFinishedPhaseInitialize = false;
    FIELDS(texCI, goRights, ciObjects)
    OPERATIONS(FinishedPhaseInitialize)
};
COMPONENT(PanelCI, UIPopupPanel)

class PhaseCI final : public PhaseBase {
    void OnInit() override {}
    void OnEnter() override {
        if (!panelCI->_activeSelf()) UIPopupPanelManager::Play(panelCI);
    }
    void OnLeave(CommonDefine::Phase) override {}

    Ref<PanelCI> panelCI;
    FIELDS(panelCI)
};
COMPONENT(PhaseCI, PhaseBase)

}  // namespace bowling
