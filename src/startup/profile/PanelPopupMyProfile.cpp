/*
 * Shows the player's own figures, his last games and the buttons for signing in and for the games
 * service. OnIn draws everything; after that a change of the account leads to Refresh, and
 * OnUpdate looks for a change in the games service's sign-in. Both paths end in ShowGamesService,
 * which also records the state it has drawn. The last games are drawn by OnIn alone, so they stay
 * as they were until the next showing.
 */
#include "startup/profile/PanelPopupMyProfile.h"

#include "core/PhaseManager.h"
#include "data/AccountInfoManager.h"
#include "data/AccountManager.h"
#include "data/AccountRewardManager.h"
#include "data/AccountStatisticsManager.h"
#include "engine/text/Localisation.h"
#include "engine/widgets/Label.h"
#include "rewards/awards/AchievementUI.h"
#include "social/network/FacebookManager.h"
#include "social/network/GameCenterManager.h"
#include "social/network/IOSLoginManager.h"

namespace bowling {

COMPONENT(PanelPopupMyProfile, PanelProfile)

/// One of the last games: the rival's face, and how it ended for the player.
class LastGame final : public SceneComponent {
public:
    // The sign of isWin picks the one mark to show: 1 is a win, 0 a draw, -1 a loss. A default
    // picture goes in first, because the Facebook one comes through a callback.
    void Play(const AccountStatisticsManager::LatestGameInfo& game) {
        winObject->SetActive(game.isWin > 0);
        drawObject->SetActive(game.isWin == 0);
        loseObject->SetActive(game.isWin < 0);
        const AccountInfoManager& pictures = *AccountInfoManager::Instance();
        texProfile->texture = game.isFacebookLogin ? pictures.DefaultFacebookProfileTexture : pictures.DefaultProfileTexture;
        if (game.isFacebookLogin && !game.facebookId.empty())
            FacebookManager::Instance()->GetUserProfileTexture(game.facebookId, Bind<&LastGame::OnPicture>(this));
    }

private:
    void OnPicture(bool isThere, std::shared_ptr<Texture> picture) {
        // On failure the default set by Play stays in place.
        if (isThere) texProfile->texture = std::move(picture);
    }

    Ref<Picture> texProfile;
    Ref<Object>  winObject, drawObject, loseObject;
    FIELDS(texProfile, winObject, drawObject, loseObject)
};
COMPONENT(LastGame, Component)

void PanelPopupMyProfile::OnIn(bool isFirstCall) {
    // Bound on the first showing only; binding at every showing would make one change of the
    // account run Refresh several times.
    if (isFirstCall) AccountManager::Changed += Bind<&PanelPopupMyProfile::Refresh>(this);
    Refresh();
    ShowLastGames();
}

void PanelPopupMyProfile::Refresh() {
    // The binding outlasts a showing, so a change may arrive while the panel is closed. Nothing is
    // lost by leaving here, as OnIn refreshes again.
    if (!_activeSelf()) return;
    const ProfileFacts facts = ProfileFacts::OfMe();
    ShowFacts(facts);
    labelStrikes->SetText(Localisation::Get("Number", facts.strikes));
    labelSpares->SetText(Localisation::Get("Number", facts.spares));
    labelWeeklyClear->SetText(std::to_string(facts.weeklyClears));

    // In the middle of a match nobody changes his account. Where there is another way to sign in, the settings offer both.
    const bool isPlaying = PhaseManager::Instance()->IsInGamePhase(true, false, false);
    // Shown only if all three hold: not signed in with Facebook, no match going on, and no Apple
    // login on this device.
    btnLogin->SetActive(!AccountManager::Instance()->IsFacebookLogin() && !isPlaying &&
                        !IOSLoginManager::Instance()->isAppleLoginSupport());
    ShowGamesService();
    const auto gift = CommonDefine::RewardType::FacebookLogin;
    const auto row  = AccountRewardManager::Instance()->GetRewardInfo(gift);
    labelLoginChip->SetActive(AccountRewardManager::Instance()->IsRewardPossible(gift));
    // Without a row for this reward the label gets the number 0 instead of reading through null.
    labelLoginChip->SetText(CommonDefine::NumberToString(int64_t{row ? row->rewardCost : 0}));
}

/// The games service has screens of its own, and there one can sign out.
void PanelPopupMyProfile::OnUpdate() {
    const bool isIn = GameCenterManager::Instance()->IsLogin();
    // The field holds what was last drawn, and ShowGamesService updates it, so one sign-in or
    // sign-out is handled once and not at every update.
    if (isIn == m_bIsGpgLogin) return;
    if (!isIn) GameCenterManager::Instance()->OnGpgLogout();
    ShowGamesService();
}

/// Its two buttons take their room from the one for the game's own awards.
void PanelPopupMyProfile::ShowGamesService() {
    constexpr float Wide = 390, Narrow = 245;
    const bool      isThere = GameCenterManager::Instance()->IsSupported();
    btnLeaderboard->SetActive(isThere);
    btnGameAwards->SetActive(isThere);
    m_bIsGpgLogin = GameCenterManager::Instance()->IsLogin();
    m_bgLogin->SetActive(m_bIsGpgLogin);
    // The awards label may be 390 wide when it stands alone and 245 beside the two buttons.
    labelAwards->maxWidth = isThere ? Narrow : Wide;
}

void PanelPopupMyProfile::ShowLastGames() {
    // The copies of the last showing go first, or the list would grow each time the panel opens.
    for (const Ref<Object>& game : m_lastGames) game->Destroy();
    m_lastGames.clear();
    // The original is only a pattern: it stays hidden, and each copy is switched on by itself.
    originalObject->SetActive(false);
    for (const auto& game : AccountStatisticsManager::Instance()->LatestGameInfos()) {
        m_lastGames.emplace_back(originalObject->Copy(uiGrid));
        m_lastGames.back()->SetActive(true);
        m_lastGames.back()->Get<LastGame>()->Play(game);
    }
    labelNoGames->SetActive(m_lastGames.empty());
}

void PanelPopupMyProfile::OnLogin() { FacebookManager::Instance()->Login({}, true); }
void PanelPopupMyProfile::OnMore() { AchievementUI::OepnAchievementListUI(); }
void PanelPopupMyProfile::OnLeaderboard() { GameCenterManager::Instance()->OpenLeaderboardUI(); }
void PanelPopupMyProfile::OnGameAwards() { GameCenterManager::Instance()->OpenAchievementsUI(); }

}  // namespace bowling
