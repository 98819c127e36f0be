#include "modes/select/PanelStageSelect.h"

#include "core/GameManager.h"
#include "core/PhaseManager.h"
#include "core/TimeHelper.h"
#include "data/AccountManager.h"
#include "data/equipment/EquipmentManager.h"
#include "engine/text/Localisation.h"
#include "modes/select/StageCard.h"
#include "modes/stages/StageManager.h"
#include "net/game/OVNetwork.h"
#include "services/ABTestManager.h"
#include "social/friends/DailyPopupUI.h"

namespace bowling {

COMPONENT(PanelStageSelect, Carousel)
COMPONENT(PanelTrickShotStageSelect, Carousel)
COMPONENT(PanelQuickFireStageSelect, Carousel)

using CommonDefine::Phase;
using CommonDefine::StageType;

StageCarouselRules PanelStageSelect::Rules() const { return {{StageType::Matching, StageType::Matching100}, Phase::GameReady}; }
StageCarouselRules PanelTrickShotStageSelect::Rules() const { return {{StageType::TrickShot}, Phase::GameReady}; }
StageCarouselRules PanelQuickFireStageSelect::Rules() const { return {{StageType::Quickfire}, Phase::QuickfireReady}; }

bool PanelTrickShotStageSelect::IsListed(const StageInfo& stage) const {
    constexpr int MacaoStage = 28;
    return stage.id != MacaoStage || ABTestManager::Instance()->GetTrickshotMacao();
}

// ---- coming in -----------------------------------------------------------------------------------------------------

void StageCarousel::OnIn(bool isFirstCall) {
    Carousel::OnIn(isFirstCall);
    const std::string language = Localisation::Language();
    if (std::exchange(m_lastLangage, language) != language) MakeStageInfo();
    Arrange();  // what is wanted changes with the mode, the balance and the day
    StageUserCntReq();
    m_selectStageInfo = nullptr;

    constexpr float FriendsStayFresh = 300;  // seconds
    if (TimeHelper::realtimeSinceStartup() > OVNetwork::Instance()->LastNotifyOnlineFriendsTime() + FriendsStayFresh)
        OVNetwork::Instance()->RequestOnlineFriendStageInfo();
    DailyPopupUI::Open(CommonDefine::DailyLocation::MainMenu);
}

void StageCarousel::MakeStageInfo() {
    ClearCards();
    for (const StageType type : Rules().types)
        for (const auto& stage : StageInfoManager::Instance()->GetStageInfos(type))
            if (IsListed(*stage)) AddCard(stage->viewOrder)->Get<StageCard>()->Play(stage, this);
}

void StageCarousel::StageUserCntReq() {
    constexpr float CountsStayFresh = 600;  // seconds
    if (TimeHelper::time() < m_nextStageUserCntReqTime) return;
    OVNetwork::Instance()->StageUserCntReq();
    m_nextStageUserCntReqTime = TimeHelper::time() + CountsStayFresh;
}

// ---- the choice ----------------------------------------------------------------------------------------------------

void StageCarousel::OnStageSelect(const std::shared_ptr<StageInfo>& stage) {
    StageManager::Instance()->SetStageIndex(stage->id, CommonDefine::StageObjectKeys::My,
                                            EquipmentManager::Instance()->CurrentLaneId());
    m_selectStageInfo = stage;
}

void StageCarousel::OnUpdate() {
    Carousel::OnUpdate();
    if (IsInOrOutAnimationPlaying()) return;
    if (const auto stage = std::exchange(m_selectStageInfo, nullptr))
        PhaseManager::Instance()->ChangePhase(stage->stageType == StageType::Single ? Phase::SingleGameReady : Rules().next);
}

// ---- beginners -----------------------------------------------------------------------------------------------------

void PanelStageSelect::OnIn(bool isFirstCall) {
    StageCarousel::OnIn(isFirstCall);
    m_bIsTutorial = GameManager::Instance()->CurrentGameMode() == CommonDefine::GameMode::OneOnOne &&
                    AccountManager::Instance()->IsBeginner() && !Cards().empty();
    panelMainMenuTutorial->SetActive(m_bIsTutorial);
    if (m_bIsTutorial) ShowOnly(*Cards().front().Get());
}

}  // namespace bowling
