#pragma once

#include "core/SceneComponent.h"
#include "protocol/RankingRecords.h"

namespace engine {
class ScrollView;
}

namespace bowling {

class PanelPopupTotalRankingSlot;
struct UIScrollContent;
class UIScrollSection;

/// The rows of a ranking, made as they come into sight.
class RankingList final : public SceneComponent {
public:
    /// Empty, with the turning ball, until there is something to show.
    void Wait();
    void Show(std::vector<CRankingUserData> rows, RankingType type, bool hasPrevious = false, bool hasNext = false);

    Action<const CRankingUserData&> onPress;
    Action<>                        onChallenge;
    Action<int>                     onTurn;  ///< to the page before, -1, or the next one

private:
    void Add(int index, std::string id, Object* prefab);
    void OnRow(UIScrollContent& content, Object* row);
    void OnPrevious() { onTurn(-1); }
    void OnNext() { onTurn(1); }

    std::vector<CRankingUserData> m_rows;
    RankingType                   m_type{};

    Ref<ScrollView>                 scrollView;
    Ref<UIScrollSection>            section;
    Ref<PanelPopupTotalRankingSlot> ObjOrgRankSlot;
    Ref<Object>                     m_ObjLoading, labelNobody, btnPrevious, btnNext;
    FIELDS(scrollView, section, ObjOrgRankSlot, m_ObjLoading, labelNobody, btnPrevious, btnNext)
    OPERATIONS(OnPrevious, OnNext)
};

}  // namespace bowling
