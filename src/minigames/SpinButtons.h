#pragma once

#include "core/SceneComponent.h"

namespace engine {
class Label;
}

namespace bowling {

/// Ask for one spin or for a run of them, and tell what that costs.
class SpinButtons final : public SceneComponent {
public:
    static constexpr int Most = 10;  ///< spins in a run

    /// Who is asked, and for how many spins.
    void Control(const Action<int>& asked) { m_asked = asked, m_isRun = false; }
    /// Nobody runs through spins of which the first is free.
    void ShowFree();
    /// `affordable`: so many spins he can pay for.
    void ShowCosts(int cost, int64_t affordable);
    /// In a run: what is still to come, with the spin that begins. A single one changes nothing.
    void ShowLeft(int cost, int spins);

private:
    void OnSpin() { m_asked(1); }
    void OnAutoSpin() { m_isRun = true, m_asked(Most); }
    void ShowRun(int cost, int spins);

    Ref<Object> btnAutoSpin, costObject;
    Ref<Label>  labelSpinCost, labelAutoSpinCost, labelAutoSpinBalloon;
    Action<int> m_asked;
    bool        m_isRun = false;
    FIELDS(btnAutoSpin, OPTIONAL(costObject), OPTIONAL(labelSpinCost), OPTIONAL(labelAutoSpinCost),
           OPTIONAL(labelAutoSpinBalloon))
    OPERATIONS(OnSpin, OnAutoSpin)
};

}  // namespace bowling
