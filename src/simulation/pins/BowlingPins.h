// The rack of a lane.
#pragma once

#include "simulation/pins/BowlingPin.h"

#include <optional>

namespace engine {
class Template;
}

namespace bowling {

class BowlingRail;
class PathReceiver;
struct TrickShotInfo;

/// One arrangement of pins, set up from the numbers of their spots.
class BowlingPinSet final : public SceneComponent {
public:
    /// In the order of the numbers.
    const std::vector<Ref<BowlingPin>>& bowlingPins();

private:
    std::shared_ptr<Template>    pin;
    std::vector<int>             spots;
    int                          count = 0;  // in place of spots: so many from the head pin on
    std::vector<Ref<BowlingPin>> m_pins;

    FIELDS(pin, spots, count)
};

/// Sets the pins of the chosen arrangement, counts what has fallen and clears it away.
class BowlingPins : public SceneComponent {
public:
    /// Each frame's preset names its arrangement.
    void SetPinSet(int pinSetID);
    /// All pins take on that design, in every arrangement.
    void SetPin(int pinId);
    /// Moves the pins to where the layout has them.
    void SetPinPos(const TrickShotInfo* trickshot_info, const BowlingRail* rail);
    void UnloadPinAsset();

    /// Before each throw: the whole rack if `resetRound`, or if nothing stands; else the pins that stand, on their spots.
    void Reset(bool resetRound);
    /// Counts what this throw has felled.
    void UpdatePins();
    int  FallCount() const { return m_iFallPinCount; }
    int  TotalCount() const { return static_cast<int>(m_bowlingPins.size()); }
    bool IsStrike() const { return m_iFallPinCount == TotalCount(); }

    // ---- as they are now
    int  CurrentNoFallCount() const;
    bool IsFallPins() const;
    /// True for each pin that stands; empty before there was a rack.
    std::vector<bool> PinState() const;
    void              SetPinState(const std::vector<bool>& standing);
    /// The same in the two codes of this match.
    std::vector<uint8_t> PinState2() const;
    void                 SetPinCodes(uint8_t standing, uint8_t fallen) { m_standingCode = standing, m_fallenCode = fallen; }

    void SetActiveNetworkObject(bool bActive);

    const std::vector<Ref<BowlingPin>>& Pins() const { return m_bowlingPins; }
    /// The way of its pins to the rival, or from there.
    Ref<PathReceiver> bowlingNetworkObjects;

private:
    std::vector<Ref<BowlingPinSet>> bowlingPinSet;
    std::vector<Ref<BowlingPin>>    m_bowlingPins;  // of the chosen arrangement
    std::optional<int>              m_pinId;        // their design; none until somebody bowls
    int                             m_iFallPinCount = 0;
    uint8_t                         m_standingCode = 1, m_fallenCode = 0;

    FIELDS(OPTIONAL(bowlingNetworkObjects), bowlingPinSet)
};

}  // namespace bowling
