/*
 * Offers one more film and shows its reward as a sentence, a count and a picture. SetReward comes
 * first and stores the values. OnIn draws them, and OnWatch uses the kind and the place to ask for
 * the next film.
 */
#include "rewards/center/PanelPopupWatchVideo.h"

#include "core/UILocalizationManager.h"
#include "core/define/Shop.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "services/RewardFilm.h"
#include "ui/UIUtility.h"

namespace bowling {

COMPONENT(PanelPopupWatchVideo, UIPopupPanel)

using CommonDefine::RewardCostType;

void PanelPopupWatchVideo::SetReward(RewardCostType rewardCostType, int cost, int itemID, std::string strAdPos) {
    m_rewardCostType = rewardCostType;
    m_costValue      = cost;
    m_itemID         = itemID;
    m_strAdPos       = std::move(strAdPos);
}

static const char* TextFor(RewardCostType type, int item) {
    switch (type) {
        case RewardCostType::Gold: return "PanelPopupWatchVideo_Desc_Cash";
        case RewardCostType::Chip: return "PanelPopupWatchVideo_Desc";
        case RewardCostType::Ticket: return "PanelPopupWatchVideo_Desc_Ticket";
        case RewardCostType::Diamond: return "PanelPopupWatchVideo_Desc_Diamond";
        case RewardCostType::Stamina: return "PanelPopupWatchVideo_Desc_Stamina";
        // Items share one kind, so the item id picks the text; an item other than these two has
        // none.
        case RewardCostType::ConsumeItem:
            if (CommonDefine::InGameItem(item) == CommonDefine::InGameItem::NoGutter) return "PanelPopupWatchVideo_Desc_Nogutter";
            if (CommonDefine::InGameItem(item) == CommonDefine::InGameItem::SizeUp) return "PanelPopupWatchVideo_Desc_SizeUp";
            return nullptr;
        default: return nullptr;
    }
}

void PanelPopupWatchVideo::OnIn(bool) {
    // Without a text the description keeps what it had, while the count and the picture are still
    // set.
    if (const char* text = TextFor(m_rewardCostType, m_itemID))
        m_LBDesc->SetText(LocalMgr::Get(text, LocalMgr::Get("Number", m_costValue)));
    m_LBCount->SetText(LocalMgr::Get("PanelPopupWatchVideo_Count", m_costValue));
    UIUtility::SetRewardImage(m_rewardCostType, m_itemID, m_SPItem, texBall);
}

void PanelPopupWatchVideo::OnWatch() {
    const Film        film  = m_rewardCostType == RewardCostType::Diamond ? Film::Gems : Film::Chips;
    // Copied before the popup leaves, so that the film gets its place whatever becomes of the
    // member.
    const std::string place = m_strAdPos;
    OutNow();
    RewardFilm::Instance()->Show(film, place);
}

}  // namespace bowling
