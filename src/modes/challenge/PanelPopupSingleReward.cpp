/*
 * Shows one reward and holds the OK button back until the opening clip is over. SetInfo stores the
 * callback and fills the box; OnIn starts the clip and schedules EndAni for its length. EndAni
 * then offers the button or, in the tutorial, schedules the closing instead. OnOut runs the
 * callback, and OnDisabled drops a timer that is still pending.
 */
#include "modes/challenge/PanelPopupSingleReward.h"

#include "core/UILocalizationManager.h"
#include "core/define/Rewards.h"
#include "engine/clips/ClipPlayer.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "shop/equipment/EquipmentKind.h"
#include "ui/UIUtility.h"

namespace bowling {

COMPONENT(PanelSingleRewardBox, Component)
COMPONENT(PanelPopupSingleReward, UIPopupPanel)

void PanelSingleRewardBox::SetReward(RewardType eType, int64_t nValue, int nID) {
    using enum CommonDefine::RewardCostType;
    // Indexed by the number behind RewardType, so the order must follow that enum; a value past
    // the end falls back to Invalid.
    constexpr CommonDefine::RewardCostType Kinds[] = {Invalid, Chip, Ticket, Gold, Ball, ConsumeItem, Diamond, Stamina};
    const auto                             kind    = static_cast<size_t>(eType);
    m_LBCount->SetActive(nValue > 0);
    m_LBCount->SetText(LocalMgr::Get("PanelSingleRewardBox_Count", nValue));
    UIUtility::SetRewardImage(kind < std::size(Kinds) ? Kinds[kind] : Invalid, nID, m_SPItem, m_TextItem);
    using Title = EquipmentKind::Title;
    // Equipment takes its picture from its own icon. This comes after SetRewardImage so that the
    // icon has the last word.
    for (const auto& [type, title] : {std::pair(RewardType::Pin, Title::Pin), std::pair(RewardType::Lane, Title::Lane),
                                      std::pair(RewardType::Interior, Title::BowlingAlley)})
        if (type == eType && m_TextItem) m_TextItem->texture = EquipmentKind(title).IconOf(nID);
}

void PanelPopupSingleReward::SetInfo(const CReward& reward, const Action<>& ok, bool bTutorial) {
    m_OkDelegate = ok;
    m_bTutorial  = bTutorial;
    panelSingleRewardBox->SetInfo(reward);
}

void PanelPopupSingleReward::OnIn(bool) {
    btnOK->SetActive(false);
    m_AniReward->Play("Open");
    CallLater<&PanelPopupSingleReward::EndAni>(m_AniReward->Length("Open"));
}

void PanelPopupSingleReward::EndAni() {
    constexpr float TimeToSee = 2;
    AudioManager::Instance()->PlayAudioClip(ChipParticleSound, AudioType::Effect);
    if (m_bTutorial) return CallLater<&PanelPopupSingleReward::OutNow>(TimeToSee);
    btnOK->SetActive(true);
}

// The member is emptied before the call, so a second OnOut does not repeat the old callback.
void PanelPopupSingleReward::OnOut() { std::exchange(m_OkDelegate, {})(); }

void PanelPopupSingleReward::OnDisabled() {
    Cancel<&PanelPopupSingleReward::EndAni>();
    Cancel<&PanelPopupSingleReward::OutNow>();
}

}  // namespace bowling
