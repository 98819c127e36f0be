/*
 * Lays entries out in a grid and makes the copy of an entry when its slot first comes near the
 * visible part of the scroll view; from then on Refresh moves, shows or hides that copy until the
 * entry is removed. LateStep calls Refresh when the view has moved or changed its size since the
 * last one. A lone section places itself at the beginning of the content; below a UIScrollBuilder,
 * the builder places the sections one behind the other.
 */
#include "ui/UIScrollSection.h"

#include "engine/widgets/ScrollView.h"

namespace bowling {

COMPONENT(UIScrollSection, Component)
COMPONENT(UIScrollBuilder, Component)

// ---- entries -------------------------------------------------------------------------------------------------------

void UIScrollSection::AddScrollContent(Content content, int index) {
    if (!content) return;
    m_entries.insert(m_entries.begin() + std::clamp(index, 0, Count()), {std::move(content), {}});
    onUpdateScrollSection();
}

void UIScrollSection::RemoveScrollContent(std::string_view id) { RemoveScrollContent(IndexOf(id)); }

void UIScrollSection::RemoveScrollContent(int index) {
    if (index < 0 || index >= Count()) return;
    const auto entry = m_entries.begin() + index;
    if (entry->real) entry->real->Destroy();
    m_entries.erase(entry);
    // The copies behind the gap move up at the next Refresh, not here.
    CalculateBounds();
    onUpdateScrollSection();
}

void UIScrollSection::AllRemoveScrollContent() {
    for (const Entry& entry : std::exchange(m_entries, {}))
        if (entry.real) entry.real->Destroy();
    CalculateBounds();
}

int UIScrollSection::IndexOf(std::string_view id) const {
    const auto found =
        std::find_if(m_entries.begin(), m_entries.end(), [&](const Entry& entry) { return entry.content->id == id; });
    // An entry with an empty id cannot be found by it.
    return id.empty() || found == m_entries.end() ? -1 : static_cast<int>(found - m_entries.begin());
}
UIScrollSection::Content UIScrollSection::GetExistScrollContent(std::string_view id) const {
    const int index = IndexOf(id);
    return index < 0 ? nullptr : m_entries[static_cast<size_t>(index)].content;
}
Object* UIScrollSection::RealContent(std::string_view id) const {
    const int index = IndexOf(id);
    return index < 0 ? nullptr : m_entries[static_cast<size_t>(index)].real.Get();
}

// ---- places --------------------------------------------------------------------------------------------------------

Vec3 UIScrollSection::GetContentPosition(int index) const {
    if (index < 0 || index >= Count()) return {};
    // With maxLine 3, index 5 gives along 2 and across 1: at 200 by 200 its middle is (500, -300)
    // in a horizontal grid and, swapped, (300, -500) in a vertical one.
    int along = maxLine > 0 ? index % maxLine : index, across = maxLine > 0 ? index / maxLine : 0;
    if (arrangement == Arrangement::Vertical) std::swap(along, across);
    return {contentWidth * (static_cast<float>(along) + 0.5f), -contentHeight * (static_cast<float>(across) + 0.5f)};
}

void UIScrollSection::CalculateBounds() {
    // Begun lines count in full: 7 entries at maxLine 3 take (7 + 2) / 3 = 3 lines. Without
    // maxLine there is one line, or none when the section is empty.
    int along = maxLine > 0 ? maxLine : Count(), across = maxLine > 0 ? (Count() + maxLine - 1) / maxLine : std::min(Count(), 1);
    if (arrangement == Arrangement::Vertical) std::swap(along, across);
    m_bounds = {contentWidth * static_cast<float>(along), contentHeight * static_cast<float>(across)};
    if (!Owner()->Get<Widget>()) Owner()->Add<Widget>()->pivot = {0, 1};
    Owner()->Get<Widget>()->SetSize({std::floor(m_bounds.x), std::floor(m_bounds.y)});
}

// ---- copies --------------------------------------------------------------------------------------------------------

ScrollView* UIScrollSection::View() {
    if (!scrollView) scrollView = Owner()->GetAbove<ScrollView>();
    return scrollView;
}

void UIScrollSection::Start() { Refresh(); }
void UIScrollSection::LateStep() {
    const ScrollView* view = View();
    if (view && (view->Owner()->LocalPosition() != m_seen || view->BaseClipSize() != m_room)) Refresh();
}

void UIScrollSection::PlaceAlong(const ScrollView& view, float slot) {
    const Vec2 pivot = view.contentPivot, size = view.BaseClipSize();
    // The point that contentPivot names in the clip area and the same point of the content are
    // laid on each other. With pivot (0, 1) and a clip of 600 by 800 around (0, 0), the corner is
    // (-300, 400), and slot 100 in a vertical view lowers it to (-300, 300).
    const Vec2 begin  = view.BaseClipCenter() + Vec2(size.x * (pivot.x - 0.5f), size.y * (pivot.y - 0.5f));
    const Vec2 corner = begin + Vec2(-pivot.x * m_bounds.x, (1 - pivot.y) * m_bounds.y);
    SetLocalPosition(view.axis == Axis::Horizontal ? Vec3(corner.x + slot, corner.y) : Vec3(corner.x, corner.y - slot));
}

Object* UIScrollSection::MakeContent(int index) {
    if (index < 0 || index >= Count()) return nullptr;
    const Entry entry = m_entries[static_cast<size_t>(index)];  // whoever fills it may add further ones
    if (entry.real || !entry.content->prefab) return nullptr;
    Object* real = entry.content->prefab->Copy(Owner(), GetContentPosition(index));
    real->SetName(entry.content->id);
    real->SetLayer(Owner()->Layer(), true);
    if (automaticallyMakeBounds) real->Need<Widget>()->SetSize({contentWidth, contentHeight});
    // Stored before onInitContent runs, so that a Refresh from within finds the copy and makes no
    // second one.
    m_entries[static_cast<size_t>(index)].real = real;
    entry.content->onInitContent(*entry.content, real);
    return real;
}

void UIScrollSection::Refresh() {
    const ScrollView* view = View();
    if (!view) return;
    if (!Owner()->GetAbove<UIScrollBuilder>()) PlaceAlong(*view, 0);
    m_seen             = view->Owner()->LocalPosition();
    m_room             = view->BaseClipSize();
    const auto corners = view->WorldCorners();
    const Vec3 low = Owner()->ToLocal(corners[0]), high = Owner()->ToLocal(corners[2]);
    for (int i = 0; i < Count(); ++i) {
        const Vec3  place = GetContentPosition(i);
        // Nearness is judged by the right and lower edges, which leaves a spare slot to the left
        // and above. With slots 84 high and a view from 0 down to -800, the limit is -884: entry 9
        // with its foot at -840 is near, entry 10 at -924 is not.
        const float right = place.x + contentWidth / 2, foot = place.y - contentHeight / 2;
        const bool  isNear = right > low.x - contentWidth && right < high.x + contentWidth && foot > low.y - contentHeight &&
                            foot < high.y + contentHeight;
        // A Ref of its own, as a reference into m_entries would dangle when MakeContent lets the
        // list grow.
        Ref<Object> real = m_entries[static_cast<size_t>(i)].real;
        if (!real && isNear) real = MakeContent(i);  // whoever fills it may add entries
        if (!real) continue;
        real->SetLocalPosition(place);
        real->SetActive(isNear);
    }
}

// ---- several sections ----------------------------------------------------------------------------------------------

void UIScrollBuilder::AddScrollSection(UIScrollSection* section) {
    // It stays at the builder's origin until Reposition runs.
    section->Owner()->SetParent(Owner());
    section->SetLocalPosition({});
    section->Owner()->SetLocalScale({1, 1, 1});
    listScrollSections.push_back(section);
}

void UIScrollBuilder::RemoveScrollSection(UIScrollSection* section) {
    std::erase_if(listScrollSections, [&](const auto& one) { return one == section; });
    Reposition();
}

/// A view that takes the room which others leave it knows its size only after the first layout.
void UIScrollBuilder::LateStep() {
    if (const ScrollView* view = Owner()->GetAbove<ScrollView>(); view && view->BaseClipSize() != m_room) Reposition();
}

void UIScrollBuilder::Reposition() {
    const ScrollView* view = Owner()->GetAbove<ScrollView>();
    if (!view) return;
    m_room     = view->BaseClipSize();
    // With HeadSlotSize 40 and vertical sections 300 and 500 high, they begin at 20 and 320. The
    // sum uses Bounds, so CalculateBounds has to run on the sections first.
    float slot = static_cast<float>(HeadSlotSize) / 2;
    for (const Ref<UIScrollSection>& section : listScrollSections) {
        if (!section) continue;
        section->PlaceAlong(*view, slot);
        slot += view->axis == Axis::Horizontal ? section->Bounds().x : section->Bounds().y;
        section->Refresh();
    }
}

}  // namespace bowling
