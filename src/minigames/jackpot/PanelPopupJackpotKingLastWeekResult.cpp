/*
 * Lists who shared the last season's pool, from the history that JackpotKingUI holds. Whenever it
 * comes in, it destroys the rows of the time before, sorts the winners by rank and copies the
 * template row once for each. The older layout does all this first and then adds two labels of its
 * own.
 */
#include "minigames/jackpot/PanelPopupJackpotKingLastWeekResult.h"

#include "core/UILocalizationManager.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ScrollView.h"
#include "minigames/jackpot/JackpotKingUI.h"
#include "minigames/jackpot/PanelJackpotKingSlot.h"

namespace bowling {

COMPONENT(PanelPopupJackpotKingLastWeekResult, UIPopupPanel)
COMPONENT(PanelPopupJackpotKingLastWeekResultOld, PanelPopupJackpotKingLastWeekResult)

void PanelPopupJackpotKingLastWeekResult::OnIn(bool) {
    const CJackpotKingSeasonHistoryVer2& last = JackpotKingUI::Instance()->cHistory();
    ObjOrgRankSlot->SetActive(false);
    // The exchange empties the member first, so no destroyed row stays in the list.
    for (const Ref<PanelJackpotKingSlot>& slot : std::exchange(m_listSlot, {})) slot->Owner()->Destroy();
    // A copy, so that sorting leaves the shared history as it is.
    auto rankers = last.listTopRankers;
    // Stable: winners with the same rank keep their order from the history.
    std::ranges::stable_sort(rankers, {}, &CJackpotKingTopRankerHistory::i32Rank);
    for (const CJackpotKingTopRankerHistory& ranker : rankers) MakeSlot(ranker);
    view->ResetPosition();
    Switch(empty, rankers.empty());
    m_labelLastChip->SetText(LocalMgr::Get("Number", last.i64TotalPrize));
}

void PanelPopupJackpotKingLastWeekResult::MakeSlot(const CJackpotKingTopRankerHistory& ranker) {
    auto* slot = ObjOrgRankSlot->Owner()->Copy(ObjOrgRankSlot->Owner()->Parent(), Vec3())->Get<PanelJackpotKingSlot>();
    // The template is hidden, so its copy has to be switched on.
    slot->SetActive(true);
    slot->PlaySlot(ranker.i32Rank, ranker.cTopRanker, ranker.i16BestScore, ranker.i64RewardPrize);
    m_listSlot.emplace_back(slot);
}

void PanelPopupJackpotKingLastWeekResultOld::OnIn(bool isFirstCall) {
    PanelPopupJackpotKingLastWeekResult::OnIn(isFirstCall);
    const auto& rankers = JackpotKingUI::Instance()->cHistory().listTopRankers;
    // With nobody in the history both labels show 0.
    m_labelLastRound->SetText(std::to_string(rankers.empty() ? 0 : rankers.front().i16PlayCnt));
    m_labelLastPoint->SetText(std::to_string(rankers.empty() ? 0 : rankers.front().i16BestScore));
}

}  // namespace bowling
