#include "data/ChangedAccountManager.h"

#include "data/AccountInfoManager.h"
#include "data/AccountManager.h"

namespace bowling {

void ChangedAccountManager::UpdateAccountManager() {
    const AccountManager& account = *AccountManager::Instance();
    m_last                        = m_now;
    m_now                         = {account.Level, account.Exp, account.Cash, account.Chip, account.Ticket, account.LadderPoint};
}

/// Counts the rest of the level that was finished, but no whole levels in between.
int ChangedAccountManager::ChangeExp() const {
    const int gained = m_now.exp - m_last.exp;
    return m_last.level < m_now.level ? AccountInfoManager::Instance()->GetLevelMaxExp(m_last.level) + gained : gained;
}

}  // namespace bowling
