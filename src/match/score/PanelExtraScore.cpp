/*
 * Fills the tie-break board anew each time it comes in: the round's number, then for each player
 * the card and the result of the extra throw.
 */
#include "match/score/PanelExtraScore.h"

#include "core/UILocalizationManager.h"
#include "engine/widgets/Label.h"
#include "simulation/BowlingGameSystem.h"
#include "simulation/score/BowlingPlayerManager.h"

namespace bowling {

COMPONENT(PanelExtraScore, PanelScore3LineBase)
COMPONENT(PanelExtraScorePlayer, PlayerCard)
COMPONENT(PanelExtraScoreFrame, Component)

void PanelExtraScoreFrame::Play(const BowlingScoreBoard* board) {
    SetActive(true);
    // The lower bound of 1 keeps a score of 0 from passing as a strike when the board's pin count
    // is 0. With 10 pins, 10 is a strike and 9 is shown as a number.
    const bool isStrike = board && board->ExtraScore() >= std::max(1, board->MaxPinCount());
    goStrikes->SetActive(isStrike);
    labelPinFallCounts->SetActive(board && !isStrike);
    if (board) labelPinFallCounts->SetText(std::to_string(board->ExtraScore()));
}

void PanelExtraScorePlayer::Play(BowlingPlayer& player) {
    SetActive(true);
    ShowPlayer(player);
    if (m_pPanelExtraScoreFrame) m_pPanelExtraScoreFrame->Play(&player.ScoreBoard());
}

/// The round of the throw before: the second throw of a round is shown when the next one opens.
void PanelExtraScore::OnIn(bool) {
    // A count of 2.5 gives 3 - 1 = 2, and 3.0 gives 2 as well.
    const int round = static_cast<int>(std::ceil(BowlingGameSystem::Instance()->ExtraRoundCount)) - 1;
    labelRound->SetText(LocalMgr::Get("PanelExtraScore_Round", round));
    for (BowlingPlayer* player : BowlingPlayerManager::Instance()->AllPlayers())
        (player->IsMine() ? panelScorePlayerMy : panelScorePlayerRival)->Play(*player);
    Stay();
}

}  // namespace bowling
