// A long list, or a part of one: entries in a grid, each made only when it comes near what the scroll view shows.
#pragma once

#include "core/SceneComponent.h"

namespace engine {
class ScrollView;
}

namespace bowling {

/// One entry: what it is copied from, and who fills the copy.
struct UIScrollContent {
    using OnInitContent = Action<UIScrollContent&, Object*>;

    int           nIndex = 0;  ///< free for the screen
    std::string   id;          ///< its own within the section; also the name of the copy
    Ref<Object>   prefab;
    OnInitContent onInitContent;
};

/// Rows first, or columns first.
NAMED_ENUM(Arrangement, Horizontal, Vertical)

/// Its upper left corner is its origin. After adding entries, call CalculateBounds and Refresh.
class UIScrollSection final : public SceneComponent {
public:
    using Content = std::shared_ptr<UIScrollContent>;

    void AddScrollContent(Content content) { AddScrollContent(std::move(content), Count()); }
    void AddScrollContent(Content content, int index);
    void RemoveScrollContent(std::string_view id);
    void RemoveScrollContent(int index);
    void AllRemoveScrollContent();

    int     Count() const { return static_cast<int>(m_entries.size()); }
    Content GetExistScrollContent(std::string_view id) const;
    bool    IsExistScrollContent(std::string_view id) const { return GetExistScrollContent(id) != nullptr; }
    /// The copy; none before the entry has come near.
    Object* RealContent(std::string_view id) const;

    /// The middle of an entry's slot.
    Vec3 GetContentPosition(int index) const;
    /// How much room all slots take.
    Vec2 Bounds() const { return m_bounds; }
    void CalculateBounds();
    /// Makes, shows and hides copies by where the view stands; while it moves, that happens by itself.
    void    Refresh();
    Object* MakeContent(int index);

    Arrangement arrangement  = Arrangement::Horizontal;
    int         maxLine      = 0;  ///< entries in a row or column; 0: all of them
    float       contentWidth = 200, contentHeight = 200;
    bool        automaticallyMakeBounds = true;  ///< copies are touched on their whole slot
    Action<>    onUpdateScrollSection;           ///< after an entry has come or gone

private:
    struct Entry {
        Content     content;
        Ref<Object> real;
    };

    void        Start() override;
    void        LateStep() override;
    ScrollView* View();
    friend class UIScrollBuilder;
    /// To so far behind the beginning of the view's content.
    void PlaceAlong(const ScrollView& view, float slot);
    int  IndexOf(std::string_view id) const;

    Ref<ScrollView>    scrollView;
    std::vector<Entry> m_entries;
    Vec2               m_bounds;
    Vec3               m_seen;  // where the view stood at the last refresh
    Vec2               m_room;  // and how much it showed then

    FIELDS(OPTIONAL(scrollView), arrangement, maxLine, contentWidth, contentHeight, automaticallyMakeBounds)
};

/// Lines up several sections in one scroll view.
class UIScrollBuilder final : public SceneComponent {
public:
    void AddScrollSection(UIScrollSection* section);
    void RemoveScrollSection(UIScrollSection* section);
    void Reposition();

private:
    void LateStep() override;

    std::vector<Ref<UIScrollSection>> listScrollSections;
    Vec2                              m_room;            // what the view showed when they were lined up
    int                               HeadSlotSize = 0;  // twice the room before the first one

    FIELDS(HeadSlotSize)
};

}  // namespace bowling
