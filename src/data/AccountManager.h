// The account as the server reports it.
#pragma once

#include "core/SceneComponent.h"

namespace engine {
class Texture;
}

namespace bowling {

class AccountManager : public OVSingleton<AccountManager> {
public:
    int                      PID = 0;  ///< the player's number
    std::shared_ptr<Texture> ProfileTexture;

    bool    IsDeliberate      = false;  ///< withdraws what is decided by chance
    bool    IsFacebookLogin   = false;
    int     InviteFriendCount = 0;
    int64_t LoginCash = 0, LoginChip = 0;  ///< gifts of the first day
    int     LoginTicket = 0;

    /// Can free chips be collected now, and if not, in how many seconds?
    bool  IsInCollectTime() const { return RemainCollectTime() <= 0; }
    float RemainCollectTime() const { return 0; }
};

}  // namespace bowling
