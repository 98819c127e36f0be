/*
 * Fills carousels with stage cards and turns a chosen card into a match. Coming in rebuilds
 * outdated cards, arranges them and asks the server for figures that have grown old. OnStageSelect
 * sets the mode and stage and raises a flag; OnUpdate sees the flag and changes the phase. The
 * subclasses differ in the stage types they list, and PanelStageSelect also narrows the strip to
 * one card for beginners.
 */
#include "modes/select/PanelStageSelect.h"

#include "core/GameManager.h"
#include "core/PhaseManager.h"
#include "core/TimeHelper.h"
#include "data/AccountManager.h"
#include "data/equipment/EquipmentManager.h"
#include "modes/select/StageCard.h"
#include "modes/stages/StageManager.h"
#include "net/game/OVNetwork.h"
#include "services/ABTestManager.h"
#include "social/friends/DailyPopupUI.h"

namespace bowling {

COMPONENT(PanelStageSelect, Carousel)
COMPONENT(PanelTrickShotStageSelect, Carousel)
COMPONENT(PanelQuickFireStageSelect, Carousel)

using CommonDefine::StageType;

StageCarousel::Types PanelStageSelect::StageTypes() const { return {StageType::Matching, StageType::Matching100}; }
StageCarousel::Types PanelTrickShotStageSelect::StageTypes() const { return {StageType::TrickShot}; }
StageCarousel::Types PanelQuickFireStageSelect::StageTypes() const { return {StageType::Quickfire}; }

bool PanelTrickShotStageSelect::IsListed(const StageInfo& stage) const {
    constexpr int Masters = 33;  // the third one, which is on trial
    return stage.id != Masters || ABTestManager::Instance()->GetTrickshotMacao();
}

// ---- coming in -----------------------------------------------------------------------------------------------------

void StageCarousel::OnIn(bool isFirstCall) {
    Carousel::OnIn(isFirstCall);
    // Rebuilding comes before Arrange, which can only choose among cards that exist.
    if (AreCardsOutdated()) MakeStageInfo();
    Arrange();  // what is wanted changes with the mode, the balance and the day
    StageUserCntReq();
    m_isChosen = false;

    constexpr float FriendsStayFresh = 300;  // seconds
    if (TimeHelper::realtimeSinceStartup() > OVNetwork::Instance()->LastNotifyOnlineFriendsTime() + FriendsStayFresh)
        OVNetwork::Instance()->RequestOnlineFriendStageInfo();
    DailyPopupUI::Open(CommonDefine::DailyLocation::MainMenu);
}

// Each card gets its stage right after it is added, since Arrange asks it questions that read the
// stage.
void StageCarousel::MakeStageInfo() {
    ClearCards();
    for (const StageType type : StageTypes())
        for (const auto& stage : StageInfoManager::Instance()->GetStageInfos(type))
            if (IsListed(*stage)) AddCard(stage->viewOrder)->Get<StageCard>()->Play(stage, this);
}

void StageCarousel::StageUserCntReq() {
    constexpr float CountsStayFresh = 600;  // seconds
    // The time starts at 0, so the first visit asks at once; after that, visits within 600 seconds
    // ask nothing.
    if (TimeHelper::time() < m_nextStageUserCntReqTime) return;
    OVNetwork::Instance()->StageUserCntReq();
    m_nextStageUserCntReqTime = TimeHelper::time() + CountsStayFresh;
}

// ---- the choice ----------------------------------------------------------------------------------------------------

void StageCarousel::OnStageSelect(const std::shared_ptr<StageInfo>& stage) {
    GameManager& game = *GameManager::Instance();
    game.ChangeGameMode(MatchOn(stage->stageType, game.IsWithFriendGame()));  // a beginner's is another one than his card's
    StageManager::Instance()->SetStageIndex(stage->id, CommonDefine::StageObjectKeys::My,
                                            EquipmentManager::Instance()->CurrentLaneId());
    m_isChosen = true;
}

void StageCarousel::OnUpdate() {
    Carousel::OnUpdate();
    // The flag is read only after this test, so a choice made during an animation waits for its
    // end. The mode set in OnStageSelect then decides which phase is next.
    if (IsInOrOutAnimationPlaying()) return;
    if (std::exchange(m_isChosen, false)) PhaseManager::Instance()->ChangePhase(GameManager::Instance()->Rules().ready);
}

// ---- beginners -----------------------------------------------------------------------------------------------------

void PanelStageSelect::OnIn(bool isFirstCall) {
    // The base call comes first because it makes and arranges the cards. ShowOnly then replaces
    // that layout with the first card in order, and the next visit's Arrange restores the rest.
    StageCarousel::OnIn(isFirstCall);
    m_bIsTutorial = GameManager::Instance()->CurrentGameMode() == CommonDefine::GameMode::OneOnOne &&
                    AccountManager::Instance()->IsBeginner() && !Cards().empty();
    panelMainMenuTutorial->SetActive(m_bIsTutorial);
    if (m_bIsTutorial) ShowOnly(*Cards().front().Get());
}

}  // namespace bowling
