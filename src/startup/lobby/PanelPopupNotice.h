// A picture from the operator with one button.
#pragma once

#include "core/define/Lobby.h"
#include "core/define/Rewards.h"
#include "ui/UIPopupPanel.h"

namespace engine {
class Picture;
class Texture;
}  // namespace engine

namespace bowling {

/// Leads to a place in the lobby, or to another game, which pays once it is installed. Whoever has such a picture sets it and
/// opens the popup.
class PanelPopupNotice final : public UIPopupPanel {
public:
    enum class eType { Notice, CrossPromotion };

    void SetTexture(const std::shared_ptr<Texture>& tex, CommonDefine::NoticeMove noticeMove);
    void SetTexture(const std::shared_ptr<Texture>& tex, std::string goUrl, std::string packageName,
                    CommonDefine::RewardType rewardType);

    static bool IsPopup() { return m_bIsPopup; }

private:
    void OnEnabled() override;
    void OnDisabled() override;
    void OnAppFocus() override;
    void OnGo();
    void NotifyPayReward(CommonDefine::RewardType, CommonDefine::RewardCostType, int itemId, int count);

    static bool m_bIsPopup;

    eType                    m_type       = eType::Notice;
    CommonDefine::NoticeMove m_noticeMove = CommonDefine::NoticeMove::Invalid;
    std::string              m_goUrl, m_packageName;
    CommonDefine::RewardType m_rewardType = CommonDefine::RewardType::Invalid;
    Ref<Picture>             texNotice;
    FIELDS(texNotice)
    OPERATIONS(OnGo)
};

}  // namespace bowling
