#include "core/SceneComponent.h"
#include "core/ShardConfigInfo.h"
#include "core/UILocalizationManager.h"
#include "data/AccountManager.h"
#include "engine/widgets/Label.h"

namespace bowling {

/// Counts down to the next free chips, where there are any to be had.
class PanelBtnOptionBtnCollectIn final : public SceneComponent {
    void Step() override {
        const int left = static_cast<int>(AccountManager::Instance()->RemainCollectTime());
        if (left == std::exchange(m_lastTime, left)) return;
        labelTime->SetActive(left > 0 && ShardConfigInfo::Instance()->IsColletingOn());
        labelTime->SetText(LocalMgr::Get("BtnOption_CollectIn_RemainTime", left / 3600, left / 60 % 60, left % 60));
    }

    Ref<Label> labelTime;
    int        m_lastTime = 0;

    FIELDS(labelTime)
};
COMPONENT(PanelBtnOptionBtnCollectIn, Component)

}  // namespace bowling
