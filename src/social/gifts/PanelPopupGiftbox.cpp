/*
 * OnIn shows the message and reward that SetNewGiftBoxInfo stored and plays the sound, so that
 * call has to come before the popup opens.
 */
#include "social/gifts/PanelPopupGiftbox.h"

#include "core/UILocalizationManager.h"
#include "engine/widgets/Label.h"
#include "modes/challenge/PanelPopupSingleReward.h"

namespace bowling {

COMPONENT(PanelPopupGiftbox, UIPopupPanel)

void PanelPopupGiftbox::OnIn(bool) {
    // An empty message leaves the label as it is.
    if (!m_strMsg.empty()) labelMessage->SetText(LocalMgr::Get(m_strMsg));
    panelSingleRewardBox->SetInfo(m_reward);
    AudioManager::Instance()->PlayAudioClip(rewardAudioClip, AudioType::Effect);
}

}  // namespace bowling
