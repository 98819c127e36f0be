// A list of friends in a popup.
#pragma once

#include "ui/UIScrollSection.h"

namespace engine {
class Label;
class ScrollView;
}  // namespace engine

namespace bowling {

struct FriendInfo;

/// One row for each friend, made from the one in the template.
class FriendList final : public SceneComponent {
public:
    using Wanted = bool (*)(const FriendInfo& info);

    /// In the order of the friend table. A list that changes while it is looked at keeps its place; an empty one shows that text.
    void Show(Wanted isWanted, std::string nobodyKey);

private:
    void OnEnabled() override;
    void Fill();
    void OnRow(UIScrollContent& content, Object* row);

    Wanted               m_isWanted = nullptr;
    std::string          m_nobodyKey;
    Ref<ScrollView>      list;
    Ref<UIScrollSection> uiGrid;
    Ref<Object>          originalSlot;
    Ref<Label>           labelNobody;
    FIELDS(list, uiGrid, originalSlot, labelNobody)
};

}  // namespace bowling
