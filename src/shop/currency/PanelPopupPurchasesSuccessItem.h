// Tells what a purchase at the store has brought.
#pragma once

#include "ui/UIPopupPanel.h"

namespace engine {
class Label;
class Picture;
class Sprite;
}  // namespace engine

namespace bowling {

struct CashShopInfo;
struct PackageItemInfo;

class PanelPopupPurchasesSuccessItem final : public UIPopupPanel {
public:
    void SetInfo(const std::shared_ptr<CashShopInfo>& info, bool bRestore);

private:
    void OnDisabled() override;
    void ShowGroup(const Ref<Object>& group);
    void SetItem(const CashShopInfo& info, const PackageItemInfo& item);
    void SetPackInfo(const CashShopInfo& info);
    void SetGroupInfo(const CashShopInfo& info);
    void SetEquipItem(const PackageItemInfo& item);

    Ref<Object>  m_goItem, m_goPackageItem, m_EquipItem;  // one of them is shown
    Ref<Label>   m_lbITitle, m_lbItemCount, m_lbPackageName, m_lbPackagekDecs, m_labelName;
    Ref<Sprite>  m_spItem;
    Ref<Picture> m_texIcon;

    int m_nBallID = -1;  // of a package; shown in the equipment shop afterwards

    FIELDS(m_goItem, m_goPackageItem, m_EquipItem, m_lbITitle, m_lbItemCount, m_lbPackageName, m_lbPackagekDecs, m_labelName,
           m_spItem, m_texIcon)
};

}  // namespace bowling
