/*
 * Fills a popup's list with the friends that a filter lets through, one row each. Show keeps the
 * filter and the text for an empty list, then Fill rebuilds the rows from the friend table. Rows
 * hold the uid, and OnRow hands it to the FriendRow.
 */
#include "social/friends/FriendList.h"

#include "engine/input/Input.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ScrollView.h"
#include "social/friends/FriendRow.h"

namespace bowling {

COMPONENT(FriendList, Component)

void FriendList::OnEnabled() { list->MoveTo({}); }

void FriendList::Show(Wanted isWanted, std::string nobodyKey) {
    m_isWanted  = isWanted;
    m_nobodyKey = std::move(nobodyKey);
    Fill();
}

void FriendList::Fill() {
    // An empty list is filled at once, as it has no row to lose.
    if (uiGrid->Count() && !Input::Touches().empty()) return CallLater<&FriendList::Fill>(0);  // a row may be pressed
    originalSlot->SetActive(false);
    // Read before the rows are removed, so that the rebuilt list can return to it.
    const Vec3 place = list->Owner()->LocalPosition();
    uiGrid->AllRemoveScrollContent();
    for (const FriendInfo& info : FriendManager::Instance()->FriendInfos())
        if (m_isWanted(info))
            uiGrid->AddScrollContent(
                std::make_shared<UIScrollContent>(UIScrollContent{0, info.uid, originalSlot, Bind<&FriendList::OnRow>(this)}));
    uiGrid->CalculateBounds();
    uiGrid->Refresh();
    labelNobody->SetActive(uiGrid->Count() == 0);
    labelNobody->SetKey(m_nobodyKey);
    if (place == Vec3()) return;  // what has just opened has no size yet
    list->MoveTo(place);
    list->Restrict();
}

void FriendList::OnRow(UIScrollContent& content, Object* row) { row->Get<FriendRow>()->Play(content.id); }

}  // namespace bowling
