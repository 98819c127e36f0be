#include "data/AccountManager.h"

#include "core/PhaseManager.h"
#include "core/ShardConfigInfo.h"
#include "data/AccountInfoManager.h"
#include "data/EquipmentManager.h"
#include "modes/challenge/WeeklyChallengeScore.h"
#include "modes/obstacles/HurdleInfoManager.h"
#include "modes/stages/StageInfoManager.h"
#include "net/web/OVApi.h"
#include "social/battles/PlayWithFriendManager.h"
#include "ui/UIPopupPanelManager.h"

namespace bowling {

void AccountManager::SetProfileTexture(const std::shared_ptr<Texture>& tex) {
    ProfileTexture = tex ? tex : AccountInfoManager::Instance()->DefaultProfileTexture;
}

int AccountManager::GetInGameItemCount(CommonDefine::InGameItem item) const {
    if (item == CommonDefine::InGameItem::Rewind) return 1;
    const auto found = m_inGameItems.find(item);
    return found == m_inGameItems.end() ? 0 : found->second;
}

void AccountManager::LoadOffline() {
    AccountInfoManager::Instance()->LoadDefaultProfile();
    WeeklyChallengeScore::Instance()->LoadOffLine();
    HurdleInfoManager::Instance()->LoadOffLine();
    StageInfoManager::Instance()->LoadOffLine();
    EquipmentInfoManager::Instance()->LoadOffLine();

    PID                           = 0;
    const ShardConfigInfo& config = *ShardConfigInfo::Instance();
    EquipmentManager&      mine   = *EquipmentManager::Instance();
    mine.ClearEquipment();  // what is held of another catalogue would stay in place of the new records
    mine.AddBall(config.DefalutBallID());
    mine.AddPin(config.DefalutPinID());
    mine.AddLane(config.DefalutLaneID());
    for (const int id : {config.DefalutPinID(), config.DefalutLaneID()}) mine.SetActiveCollectEquipment(id, true);
    SetProfileTexture(nullptr);
    mine.ChangeBall(config.DefalutBallID());
    mine.ChangePin(config.DefalutPinID());
    mine.ChangeLane(config.DefalutLaneID());
}

void AccountManager::Logout() {
    PID = 0, Level = 0, Chip = 0;
    LoginCash = LoginChip = LoginTicket = 0;
    FacebookID.clear();
    IsFacebookLogin = false;
    SetProfileTexture(nullptr);
    EquipmentManager::Instance()->ClearEquipment();
    PlayWithFriendManager::Instance()->CancelFriendBattle();
    PlayWithFriendManager::Instance()->ClearRecieveFriendBattle();
    UIPopupPanelManager::CloseAll();
    OVApi::Instance()->StopAll();
    PhaseManager::Instance()->ChangePhase(CommonDefine::Phase::Title);
}

}  // namespace bowling
