/*
 * Shows a carousel of tournament cards and passes the chosen stage and round to TournamentEntry.
 * Cards are rebuilt when the player or language has changed, then arranged on every visit. The
 * event panel skips the choice and starts stage 1 of the current mode.
 */
#include "modes/select/PanelTournamentStageSelect.h"

#include "core/CommonDefine.h"
#include "core/GameManager.h"
#include "core/PhaseManager.h"
#include "core/TimeHelper.h"
#include "modes/select/TournamentCard.h"
#include "modes/stages/StageManager.h"
#include "modes/tournament/TournamentEntry.h"
#include "net/game/OVNetwork.h"
#include "social/friends/DailyPopupUI.h"

namespace bowling {

COMPONENT(PanelTournamentStageSelect, Carousel)
COMPONENT(PanelEventStageSelect, UIPopupPanel)

void PanelTournamentStageSelect::OnIn(bool isFirstCall) {
    constexpr float CountsStayFresh = 600, FriendsStayFresh = 300;  // seconds
    Carousel::OnIn(isFirstCall);
    if (AreCardsOutdated()) MakeStageInfo();
    Arrange();
    OVNetwork& server = *OVNetwork::Instance();
    // Counts are asked for at most every 600 seconds by this panel, friends when their last list
    // is over 300 seconds old. The two use different clocks, so their times must not be mixed.
    if (TimeHelper::time() >= m_nextStageUserCntReqTime) {
        server.StageUserCntReq();
        m_nextStageUserCntReqTime = TimeHelper::time() + CountsStayFresh;
    }
    if (TimeHelper::realtimeSinceStartup() > server.LastNotifyOnlineFriendsTime() + FriendsStayFresh)
        server.RequestOnlineFriendStageInfo();
    DailyPopupUI::Open(CommonDefine::DailyLocation::MainMenu);
}

// Old cards go first, or the new ones would be sorted in among them.
void PanelTournamentStageSelect::MakeStageInfo() {
    ClearCards();
    for (const auto& stage : TournamentStageInfoManager::Instance()->GetStageInfos())
        AddCard(stage->nViewOrder)->Get<TournamentCard>()->Play(stage, this);
}

void PanelTournamentStageSelect::OnStageSelect(int nRound, const TournamentStageInfoManager::Row& stage) {
    // Touches during the in or out animation are dropped, not kept for later.
    if (!IsInOrOutAnimationPlaying()) TournamentEntry::Instance()->Join(this, stage, nRound);
}

// ---- events --------------------------------------------------------------------------------------------------------

void PanelEventStageSelect::OnSelectStage() {
    using CommonDefine::GameMode;
    // One on one and trick shots go directly to the ready phase, while a tournament must be joined
    // through TournamentEntry. Other modes do nothing.
    const GameMode mode = GameManager::Instance()->CurrentGameMode();
    if (mode == GameMode::OneOnOne || mode == GameMode::TrickShot) {
        StageManager::Instance()->SetStageIndex(1);
        PhaseManager::Instance()->ChangePhase(CommonDefine::Phase::GameReady);
    } else if (mode == GameMode::Tournament && !IsInOrOutAnimationPlaying()) {
        if (const auto stage = TournamentStageInfoManager::Instance()->GetStageInfo(1))
            TournamentEntry::Instance()->Join(this, stage, 1);
    }
}

}  // namespace bowling
