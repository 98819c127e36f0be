/*
 * Lays a grid of covers over a picture and takes away those whose pieces are won, or all of them
 * once the design is active.
 */
#include "shop/equipment/PieceCovers.h"

#include "data/equipment/EquipmentInfoManager.h"
#include "engine/widgets/Widget.h"

namespace bowling {

COMPONENT(PieceCovers, Component)

constexpr int Lines = 5;

void PieceCovers::Show(const CollectEquipmentInfo& design) {
    // Rounded up, so that five lines are enough: 12 pieces give (12 + 4) / 5 = 3 in a line and
    // fill four lines.
    const int  count = static_cast<int>(design.arrCollectPiece.size()), perLine = std::max(1, (count + Lines - 1) / Lines);
    const Vec2 room = Owner()->Get<Widget>()->Size(), cell(room.x / static_cast<float>(perLine), room.y / Lines);
    cover->SetActive(false);
    while (static_cast<int>(covers.size()) < count) covers.emplace_back(cover->Copy(Owner()));
    // Goes on past count to hide covers left from a larger design; the test of count comes first,
    // so IsCollectSlot is not asked about them.
    for (int slot = 0; slot < static_cast<int>(covers.size()); ++slot) {
        const auto  x = static_cast<float>(slot % perLine), y = static_cast<float>(slot / perLine);
        const auto& piece = covers[static_cast<size_t>(slot)];
        piece->SetLocalPosition({cell.x * (x + 0.5f) - room.x / 2, room.y / 2 - cell.y * (y + 0.5f), 0});
        piece->Get<Widget>()->SetSize(cell - Vec2(2, 2));
        piece->SetActive(slot < count && !design.isActive && !design.IsCollectSlot(slot));
    }
}

Ref<Object> PieceCovers::CoverOf(int slot) const {
    return slot >= 0 && slot < static_cast<int>(covers.size()) ? covers[static_cast<size_t>(slot)] : nullptr;
}

}  // namespace bowling
