// The player's own profile.
#pragma once

#include "startup/profile/PanelProfile.h"

namespace bowling {

// Adds to the shared profile what is known of the player alone: strikes, spares, weekly clears,
// last games and sign-in. The handlers named under OPERATIONS are the buttons' entry points, and
// IsPopup follows OnEnabled and OnDisabled.
class PanelPopupMyProfile final : public PanelProfile {
public:
    inline static bool IsPopup = false;  ///< while it is shown

private:
    void OnEnabled() override { IsPopup = true; }
    void OnDisabled() override { IsPopup = false; }
    void OnIn(bool isFirstCall) override;
    void OnUpdate() override;
    void Refresh();
    void ShowGamesService();
    void ShowLastGames();
    void OnLogin();
    void OnMore();
    void OnLeaderboard();
    void OnGameAwards();

    Ref<Label>               labelStrikes, labelSpares, labelWeeklyClear, labelLoginChip;
    Ref<Object>              btnLogin, btnLeaderboard, btnGameAwards, m_bgLogin;
    Ref<Object>              uiGrid, originalObject, labelNoGames;  // the last games
    // Copies of originalObject, owned by this panel: ShowLastGames destroys them all before it
    // makes new ones.
    std::vector<Ref<Object>> m_lastGames;
    // Written by ShowGamesService and compared with the live state in OnUpdate.
    bool                     m_bIsGpgLogin = false;  // signed in to the games service, as shown
    FIELDS(labelStrikes, labelSpares, labelWeeklyClear, labelLoginChip, btnLogin, btnLeaderboard, btnGameAwards, m_bgLogin,
           uiGrid, originalObject, labelNoGames)
    OPERATIONS(OnLogin, OnMore, OnLeaderboard, OnGameAwards)
};

}  // namespace bowling
