// A list of friends in a popup.
#pragma once

#include "ui/UIScrollSection.h"

namespace engine {
class ScrollView;
}

namespace bowling {

struct FriendInfo;

/// One row for each friend, made from the one in the template. Where nobody is left, something else stands in its place.
class FriendList final : public SceneComponent {
public:
    using Wanted = bool (*)(const FriendInfo& info);

    /// In the order of the friend table. A list that changes while it is looked at keeps its place.
    void Show(Wanted isWanted);

private:
    void OnRow(UIScrollContent& content, Object* row);

    Ref<ScrollView>      list;
    Ref<UIScrollSection> uiGrid;
    Ref<Object>          originalSlot, goNobody;
    FIELDS(list, uiGrid, originalSlot, goNobody)
};

}  // namespace bowling
