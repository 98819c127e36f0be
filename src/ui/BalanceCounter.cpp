/*
 * Shows one balance of the account in a label and counts to the new amount when the account
 * changes. It listens to AccountManager::Changed only while enabled, and every count passes
 * through Count. There m_last moves to the target at once, so a change in mid-count is measured
 * from that target and not from the number on screen. Freezing leaves m_last alone, so thawing
 * makes up for all missed changes in one count.
 */
#include "ui/BalanceCounter.h"

#include "core/define/Shop.h"
#include "data/AccountManager.h"
#include "engine/clips/ClipPlayer.h"
#include "engine/widgets/Label.h"
#include "ui/UIUtility.h"

namespace bowling {

COMPONENT(BalanceCounter, Component)

/// Seconds from the old amount to the new one.
static constexpr float CountTime = 1.616f;

static int64_t AmountOf(Balance balance) {
    const AccountManager& account = *AccountManager::Instance();
    switch (balance) {
        case Balance::Chip: return account.Chip;
        case Balance::Cash: return account.Cash;
        case Balance::Diamond: return account.Diamond;
        case Balance::Ticket: return account.Ticket;
        case Balance::Heart: return std::max<int>(0, account.Stamina);  // below 0: not known yet
        case Balance::NoGutter: return account.GetInGameItemCount(CommonDefine::InGameItem::NoGutter);
        case Balance::SizeUp: return account.GetInGameItemCount(CommonDefine::InGameItem::SizeUp);
    }
    return 0;
}

void BalanceCounter::OnEnabled() {
    AccountManager::Changed += Bind<&BalanceCounter::OnAccountChanged>(this);
    // Whatever changed while it was disabled is taken over without a count.
    m_last = AmountOf(balance);
    amount->SetText(UIUtility::BalanceText(m_last));
}

void BalanceCounter::OnDisabled() { AccountManager::Changed -= Bind<&BalanceCounter::OnAccountChanged>(this); }

void BalanceCounter::Freeze(bool isFrozen) {
    // Only the step from frozen to unfrozen counts. If the object is inactive then, OnEnabled
    // reads the amount later.
    if (std::exchange(m_isFrozen, isFrozen) && !isFrozen && _activeSelf()) CountNow();
}

void BalanceCounter::OnAccountChanged() {
    if (!m_isFrozen) CountNow();
}

void BalanceCounter::CountNow() {
    const int64_t now = AmountOf(balance);
    if (now != m_last) Count(0, CountTime, m_last, now);
}

void BalanceCounter::Count(float startTime, float endTime, int64_t from, int64_t to) {
    m_last = to;
    if (from == to) return;
    m_isGrowing = to > from;
    Cancel<&BalanceCounter::Swell>();
    CallLater<&BalanceCounter::Swell>(startTime);
    // Two counts at once would both write to the same label.
    Stop(m_count);
    m_count = Run(UIUtility::ChipLabelAnim(amount, startTime, endTime, from, to));
}

void BalanceCounter::Swell() {
    if (ClipPlayer* const clips = _animation()) clips->Play(m_isGrowing ? "Up" : "Down");
}

}  // namespace bowling
