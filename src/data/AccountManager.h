// The account as the server reports it.
#pragma once

#include "core/SceneComponent.h"

namespace bowling {

class AccountManager : public OVSingleton<AccountManager> {
public:
    bool IsDeliberate = false;  ///< withdraws what is decided by chance
};

}  // namespace bowling
