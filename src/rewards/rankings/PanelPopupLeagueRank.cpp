/*
 * Switches one popup between the league view and the single-score view, with one of the two active
 * at a time. OnIn binds the challenge callback and then goes through SelectTap, which either
 * starts panelSingle or fills the league slot from what RankManager already holds. OnOut keeps the
 * current tab, so the next opening returns to it.
 */
#include "rewards/rankings/PanelPopupLeagueRank.h"

#include "data/rankings/RankManager.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "rewards/rankings/PanelPopupLeagueRankSingle.h"
#include "rewards/rankings/PanelPopupTotalRankingSlot.h"
#include "rewards/rankings/RankingMark.h"

namespace bowling {

COMPONENT(PanelPopupLeagueRank, UIPopupPanel)

void PanelPopupLeagueRank::OnIn(bool) {
    // Must be bound before SelectTap, because panelSingle copies onChallenge into its list as soon
    // as it plays.
    panelSingle->onChallenge = Bind<&PanelPopupLeagueRank::OnChallenge>(this);
    // Cleared so that SelectTap does not return early when the popup reopens on the tab it was
    // left on.
    m_tap                    = TapType::None;
    SelectTap(m_enterTap);
}

void PanelPopupLeagueRank::SelectTap(TapType tap) {
    if (std::exchange(m_tap, tap) == tap) return;
    const bool isSingle = tap == TapType::Single;
    checkboxTotalWinning->SetOn(!isSingle);
    checkboxSingle->SetOn(isSingle);
    goTotalWinning->SetActive(!isSingle);
    panelSingle->SetActive(isSingle);
    isSingle ? panelSingle->Play() : ShowLeague();
}

/// What is known of his league without asking.
void PanelPopupLeagueRank::ShowLeague() {
    const auto mine = RankManager::Instance()->MyInfo(RankingType::League, static_cast<uint8_t>(ESCORE_TYPE::ClearStage));
    leagueSlot->Play(mine ? MyRow(mine->TotalWin, mine->Score, mine->Ranking) : MyRow(), RankingType::League);
    ShowRankingMark(RankingType::League, mine ? mine->i32MainLeagueID : 0, labelMark, spriteMark, texMark);
}

}  // namespace bowling
