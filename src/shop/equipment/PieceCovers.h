#pragma once

#include "core/SceneComponent.h"

namespace bowling {

struct CollectEquipmentInfo;

/// Lies over the picture of pins or a lane: each piece that is still to be won has its cover.
class PieceCovers final : public SceneComponent {
public:
    void Show(const CollectEquipmentInfo& design);
    /// None where there is no such piece.
    Ref<Object> CoverOf(int slot) const;

private:
    Ref<Object>              cover;
    std::vector<Ref<Object>> covers;
    FIELDS(cover)
};

}  // namespace bowling
