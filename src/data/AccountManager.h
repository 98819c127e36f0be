// The account as the server reports it.
#pragma once

#include "core/SceneComponent.h"

namespace engine {
class Texture;
}

namespace bowling {

class AccountManager : public OVSingleton<AccountManager> {
public:
    std::string              UID;         ///< the only proof of who the player is: nobody else may see it
    std::string              FacebookID;  ///< empty unless signed in to the social network
    int                      Level = 1;
    int                      PID = 0;  ///< the player's number
    std::shared_ptr<Texture> ProfileTexture;
    int64_t                  Chip = 0;

    bool    IsDeliberate    = false;  ///< withdraws what is decided by chance
    bool    IsFacebookLogin = false;
    int     InviteFriendCount = 0;
    int64_t LoginCash = 0, LoginChip = 0;  ///< gifts of the first day
    int     LoginTicket       = 0;

    bool IsNewInstaller        = false;  ///< plays on this device for the first time
    bool ClearBeginnerTutorial = false;

    /// Can free chips be collected now, and if not, in how many seconds?
    bool  IsInCollectTime() const { return RemainCollectTime() <= 0; }
    float RemainCollectTime() const { return 0; }

    /// Without one the default picture.
    void SetProfileTexture(const std::shared_ptr<Texture>& tex);
    /// An account for the game without a network, with all tables that it needs. The caller chooses mode and stage.
    void LoadOffline();
};

}  // namespace bowling
