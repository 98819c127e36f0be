// A balance in a bar: it counts to the new amount whenever the account changes.
#pragma once

#include "core/SceneComponent.h"

namespace engine {
class Label;
}

namespace bowling {

NAMED_ENUM(Balance, Chip, Cash, Diamond, Ticket, Heart, NoGutter, SizeUp)

/// `<box class="BalanceCounter" balance="Chip" amount="labelChip" style="currency balance" icon.sprite="chip"
/// text.name="labelChip"/>`
class BalanceCounter final : public SceneComponent {
public:
    Balance balance = Balance::Chip;

    /// Keeps what it shows, until it is told to count or to follow the account again.
    void Freeze(bool isFrozen);
    void CountNow();
    /// Between two moments, in seconds from now.
    void Count(float startTime, float endTime, int64_t from, int64_t to);

private:
    void OnEnabled() override;
    void OnDisabled() override;
    void OnAccountChanged();
    void Swell();

    Ref<Label>    amount;
    RoutineHandle m_count;
    int64_t       m_last     = 0;
    bool          m_isFrozen = false, m_isGrowing = false;

    FIELDS(balance, amount)
};

}  // namespace bowling
