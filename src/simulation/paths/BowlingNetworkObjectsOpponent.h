// The rival's throws in quick fire, where both players bowl at once.
#pragma once

#include "simulation/paths/PathReceiver.h"

namespace bowling {

/// Shows them on a lane of their own beside mine.
class BowlingNetworkObjectsOpponent final : public PathReceiver {
public:
    /// Before a match, after the same of my lane.
    void Init();
    void View() override;

private:
    BowlingNetworkObject* Ball() const override;
    Vec3                  Offset() const override { return vtOpponentPos; }
    void                  OnPinPath() override;

    Vec3 vtOpponentPos{-3.65f, 0, 0};
    bool m_bFirstPinPath = false;  // of a throw: the lane is being cleared for it

    FIELDS(vtOpponentPos)
};

}  // namespace bowling
