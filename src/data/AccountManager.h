// The account as the server reports it.
#pragma once

#include "core/CommonDefine.h"
#include "core/SceneComponent.h"

#include <map>

namespace engine {
class Texture;
}

namespace bowling {

class AccountManager : public OVSingleton<AccountManager> {
public:
    std::string              UID;         ///< the only proof of who the player is: nobody else may see it
    std::string              FacebookID;  ///< empty unless signed in to the social network
    std::string              Name, CountryCode;
    int                      Level = 1, Exp = 0;
    bool                     IsNationalPlayer = false;
    int                      PID = 0, ActorID = 0;  ///< the player's number, and that within a match
    std::shared_ptr<Texture> ProfileTexture;
    int64_t                  Chip = 0, Cash = 0;
    int                      Stamina = 0;

    int     PurchasePrice     = 0;      ///< what the player has spent so far, as the web API tells
    bool    IsSelectiveUpdate = false;  ///< a newer version may be had
    bool    IsDeliberate      = false;  ///< withdraws what is decided by chance
    bool    IsFacebookLogin   = false;
    int     InviteFriendCount = 0;
    int64_t LoginCash = 0, LoginChip = 0;  ///< gifts of the first day
    int     LoginTicket        = 0;
    int     SendFrameDelayTime = 0;  ///< seconds from one upload of recorded throws to the next

    bool IsNewInstaller        = false;  ///< plays on this device for the first time
    bool ClearBeginnerTutorial = false;
    bool IsBeginner() const { return IsNewInstaller && !ClearBeginnerTutorial; }
    int  ChallengeTutorialCount = 0;  ///< games on the challenges' first stage

    // ---- games begun, for tutorials
    int  AllGamePlayCount = 0, AllChallengePlayCount = 0, SingleJumpHurdleCount = 0;
    void PlayGame() {}
    void EndGame() {}
    void PlayTutorial() {}
    /// The hint at the first obstacle to jump over comes once.
    void OnSingleJumpHurdleCount() { SingleJumpHurdleCount = 1; }

    // ---- what helps in a match; rewinding is always there, for its price
    int  GetInGameItemCount(CommonDefine::InGameItem item) const;
    void AddInGameItemCount(CommonDefine::InGameItem item, int count) { m_inGameItems[item] += count; }

    /// Can free chips be collected now, and if not, in how many seconds?
    bool  IsInCollectTime() const { return RemainCollectTime() <= 0; }
    float RemainCollectTime() const { return 0; }

    /// Without one the default picture.
    void SetProfileTexture(const std::shared_ptr<Texture>& tex);
    /// An account for the game without a network, with all tables that it needs. The caller chooses mode and stage.
    void LoadOffline();
    /// Back to the title, which signs in anew.
    void Logout();

private:
    std::map<CommonDefine::InGameItem, int> m_inGameItems;
};

}  // namespace bowling
