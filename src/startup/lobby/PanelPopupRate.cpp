#include "core/ShardConfigInfo.h"
#include "data/AccountRewardManager.h"
#include "engine/text/Localisation.h"
#include "engine/widgets/Label.h"
#include "net/game/OVNetwork.h"
#include "startup/OutsideLinks.h"
#include "ui/UIPopupPanel.h"

namespace bowling {

/// Sends players who have won a few times to the store, to say what they think of the game. The server thanks them.
class PanelPopupRate final : public UIPopupPanel {
    void OnIn(bool) override {
        const auto row   = AccountRewardManager::Instance()->GetRewardInfo(CommonDefine::RewardType::Rate);
        const bool pays  = ShardConfigInfo::Instance()->CanRecvReward();
        const int  chips = row && row->rewardCostType == CommonDefine::RewardCostType::Chip ? row->rewardCost : 0;
        for (const Ref<Object>& one : {goChip, goRateLabel}) one->SetActive(pays);
        goRateLabelNoReward->SetActive(!pays);
        if (pays) labelChip->SetText(Localisation::Get("Number", chips));
        m_isRating = false;
    }

    /// However it closes once he has been sent to the store: he is thanked.
    void OnOut() override {
        if (m_isRating) OVNetwork::Instance()->NotifyStoreRate();
    }

    void OnRate() {
        if (!std::exchange(m_isRating, true)) Run(Rate());
    }
    Routine Rate() {
        OpenStorePage();
        co_await Seconds(1);
        Out();
    }

    bool        m_isRating = false;
    Ref<Object> goChip, goRateLabel, goRateLabelNoReward;
    Ref<Label>  labelChip;
    FIELDS(goChip, goRateLabel, goRateLabelNoReward, labelChip)
    OPERATIONS(OnRate)
};
COMPONENT(PanelPopupRate, UIPopupPanel)

}  // namespace bowling
