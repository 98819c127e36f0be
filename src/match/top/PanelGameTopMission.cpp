/*
 * Fills the strip with the current mission and its next reward, and hides it if either is missing.
 * Play also hands NotifyMissionProgress to the mission manager as its delegate, so that later
 * progress refreshes the description and the mark of completion.
 */
#include "match/top/PanelGameTopMission.h"

#include "data/awards/MissionManager.h"
#include "engine/text/Localisation.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "ui/UIUtility.h"

namespace bowling {

COMPONENT(PanelGameTopMission, Component)

void PanelGameTopMission::Play() {
    MissionManager& missions = *MissionManager::Instance();
    const auto&     mission  = missions.CurrentMissionInfo();
    const auto      reward   = missions.NextRewardInfo();
    SetActive(mission && reward);
    if (!mission || !reward) return;
    goWin->SetActive(mission->winFlag);
    UIUtility::SetRewardImage(reward->rewardType(), reward->itemId(), spriteReward, nullptr);
    labelAmount->SetText(Localisation::Get("NumberX", reward->amount()));
    missions.NotifyProgressDelegate = Bind<&PanelGameTopMission::NotifyMissionProgress>(this);
    // The first fill is done by hand, since Play itself sets neither the description nor the mark.
    NotifyMissionProgress();
}

void PanelGameTopMission::NotifyMissionProgress() {
    const auto& mission = MissionManager::Instance()->CurrentMissionInfo();
    // With no mission left, the last text simply stays.
    if (!mission) return;
    labelDescription->SetText(mission->GetDescriptionText());
    goClear->SetActive(mission->isClear && !mission->winFlag);  // what asks for a win too is open to the end
}

}  // namespace bowling
