#include "core/SceneComponent.h"
#include "core/ShardConfigInfo.h"
#include "data/AccountManager.h"
#include "engine/widgets/Label.h"
#include "ui/TimeLeft.h"

namespace bowling {

/// Counts down to the next free chips, where there are any to be had.
class PanelBtnOptionBtnCollectIn final : public SceneComponent {
    void Step() override {
        const int left = static_cast<int>(AccountManager::Instance()->RemainCollectTime());
        if (left == std::exchange(m_lastTime, left)) return;
        labelTime->SetActive(left > 0 && ShardConfigInfo::Instance()->IsColletingOn());
        labelTime->SetText(TimeLeft::Clock(left));
    }

    Ref<Label> labelTime;
    int        m_lastTime = 0;

    FIELDS(labelTime)
};
COMPONENT(PanelBtnOptionBtnCollectIn, Component)

}  // namespace bowling
