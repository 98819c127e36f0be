#pragma once

#include <array>
#include <cstdint>

namespace bowling {

/// Where a reel stands, counted in symbols. The whole part and the rest are kept apart: so it lies exactly on a symbol however
/// long it has turned, and whatever the frames were.
class ReelMotion {
public:
    static constexpr int Symbols = 6;

    explicit ReelMotion(std::array<int, Symbols> order) : order(order) {}

    void Turn();
    /// Wherever it is, the next symbol lies on the pay line at once.
    void StopNow();
    /// It arrives after two thirds of the time, swings a little too far, and settles.
    void Land(int symbol, double seconds);
    /// True in the moment in which it comes to rest.
    bool Advance(double seconds);

    bool IsTurning() const { return isFree || isLanding; }
    /// The symbol so many places above the pay line, as far as the reel has come.
    int    SymbolAt(int row) const;
    double Rest() const { return rest; }  ///< how far it has gone beyond that, 0 to 1
    double Way() const { return static_cast<double>(whole) + rest; }
    double Passed() const { return passed; }  ///< symbols in the last frame

private:
    void MoveTo(int64_t newWhole, double newRest);

    std::array<int, Symbols> order;
    int64_t                  whole = 0;
    double                   rest = 0, passed = 0;
    bool                     isFree = false, isLanding = false;
    int64_t                  target   = 0;
    double                   distance = 0, duration = 0, elapsed = 0;
};

}  // namespace bowling
