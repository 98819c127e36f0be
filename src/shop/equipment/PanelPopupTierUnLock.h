// Tier completion and unlock popups.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

struct CollectEquipmentInfo;

class PanelPopupTierUnLock : public UIPopupPanel {
public:
    // Copies the list but shares its entries, which live at least as long as the popup holds them;
    // a second call replaces both.
    void SetData(int id, const std::vector<std::shared_ptr<CollectEquipmentInfo>>& infos) { m_id = id, m_infos = infos; }

private:
    int                                                m_id = 0;
    std::vector<std::shared_ptr<CollectEquipmentInfo>> m_infos;
};

}  // namespace bowling
