/*
 * Keeps the rows of a ranking and gives the scroll section a light entry for each: an index, an id
 * and the object to copy. The section calls OnRow back with a row object, and the index leads to
 * the record in m_rows, so the entries must be rebuilt whenever the rows change, as Show does.
 */
#include "rewards/rankings/RankingList.h"

#include "engine/widgets/ScrollView.h"
#include "rewards/rankings/PanelPopupTotalRankingSlot.h"
#include "ui/UIScrollSection.h"

namespace bowling {

COMPONENT(RankingList, Component)

void RankingList::Wait() {
    // Show without rows hides the ball and says that nobody is there, so both are set the other
    // way afterwards.
    Show({}, m_type);
    m_ObjLoading->SetActive(true);
    labelNobody->SetActive(false);
}

void RankingList::Show(std::vector<CRankingUserData> rows, RankingType type, bool hasPrevious, bool hasNext) {
    m_rows = std::move(rows);
    m_type = type;
    m_ObjLoading->SetActive(false);
    labelNobody->SetActive(m_rows.empty());
    for (Object* const original : {ObjOrgRankSlot->Owner(), btnPrevious.Get(), btnNext.Get()}) original->SetActive(false);
    section->AllRemoveScrollContent();
    if (hasPrevious) Add(-1, "0000LFPrev", btnPrevious);
    for (int i = 0; i < static_cast<int>(m_rows.size()); ++i) Add(i, std::to_string(i), ObjOrgRankSlot->Owner());
    if (hasNext) Add(-1, "9999LFNext", btnNext);
    section->CalculateBounds();
    scrollView->StopMomentum();
    scrollView->MoveTo({});
    section->Refresh();
}

void RankingList::Add(int index, std::string id, Object* prefab) {
    section->AddScrollContent(
        std::make_shared<UIScrollContent>(UIScrollContent{index, std::move(id), prefab, Bind<&RankingList::OnRow>(this)}));
}

void RankingList::OnRow(UIScrollContent& content, Object* row) {
    // The page buttons carry -1: they have no record.
    if (content.nIndex < 0) return;
    auto* slot        = row->Get<PanelPopupTotalRankingSlot>();
    slot->onPress     = onPress;
    slot->onChallenge = onChallenge;
    slot->Play(m_rows[static_cast<size_t>(content.nIndex)], m_type);
}

}  // namespace bowling
