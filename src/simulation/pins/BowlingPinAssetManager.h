// The models of the pin designs.
#pragma once

#include "core/SceneComponent.h"

namespace bowling {

/// Stands in a design's info file: the number of its model for each position; the last one holds for all that follow.
class BowlingPinAssetInfo final : public Component {
public:
    std::vector<int> pinAssetNumber;

private:
    FIELDS(pinAssetNumber)
};

/// Designs are read when they are first shown, and kept.
class BowlingPinAssetManager : public OVSingleton<BowlingPinAssetManager> {
public:
    /// A new copy of the design's model for that position (1 is the head pin). Designs that are not there look like the
    /// default one.
    Object* LoadPinAsset(const std::string& pinAssetId, int pinNumber, Object* parent) const;
};

}  // namespace bowling
