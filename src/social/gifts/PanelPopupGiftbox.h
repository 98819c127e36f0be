// A gift with a word about it.
#pragma once

#include "core/AudioManager.h"
#include "social/gifts/GiftReward.h"
#include "ui/UIPopupPanel.h"

namespace engine {
class Label;
}

namespace bowling {

class PanelSingleRewardBox;

class PanelPopupGiftbox final : public UIPopupPanel {
public:
    /// The message may be the key of a text. Shown when it comes in.
    void SetNewGiftBoxInfo(RewardType type, int i32ApplyItemID, int i32ApplyAmount, std::string strMsg) {
        m_reward = GiftReward(type, i32ApplyItemID, i32ApplyAmount);
        m_strMsg = std::move(strMsg);
    }

private:
    void OnIn(bool isFirstCall) override;

    Ref<Label>                labelMessage;
    Ref<PanelSingleRewardBox> panelSingleRewardBox;
    AudioManager::Clip        rewardAudioClip;
    CReward                   m_reward;
    std::string               m_strMsg;

    FIELDS(labelMessage, panelSingleRewardBox, rewardAudioClip)
};

}  // namespace bowling
