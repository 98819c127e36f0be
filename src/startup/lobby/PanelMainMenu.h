// The lobby's menu: where all kinds of games begin.
#pragma once

#include "engine/time/DateTime.h"
#include "ui/UIPopupPanel.h"

namespace engine {
class Label;
}

namespace bowling {

class PanelMainMenuTutorial;
class ShopEventButton;

class PanelMainMenu final : public UIPopupPanel {
public:
    /// The timed offer, the free pack or "Connect": whichever has its turn at the menu's side.
    void SetCashShopEvent();
    /// While a battle with a friend is being set up, the menu asks for its kind.
    void PlayWithFriend();

private:
    void OnIn(bool isFirstCall) override;
    void OnDisabled() override;

    // ---- entries
    void OnOneOnOne();
    void OnTrickShot();
    void OnTournament();
    void OnWeeklyChallenge();
    void OnMiniGame();
    void OkCheckAge();
    void OnPlayWithFriends();
    void OnWithFriendClose();
    void OnFacebookLogin();
    void OnOffLine();
    void OnNewsfeed();

    // ---- what they tell
    void    SetMenuBadge();
    void    UpdateNewsfeedCountBage();
    void    ShowPrizes();
    void    ShowLogin();
    void    ShowLike();
    void    OnAccountChanged();
    void    OnOffersChanged();
    bool    FacebookView() const;
    void    ShowWhereToBegin();
    void    UnlockChallenge();
    void    InvokeUnlockChallenge();
    Routine CountOnlineFriends();
    void    PlayNewsfeed();
    bool    IsRequestInterstitialsAd() const;
    void    RequestBowlingRushGameInfoAck(bool bResult, const DateTime& dtRefreshPlayTime, int16_t i16RemainPlayCnt,
                                          int16_t i16RemainViewADCnt);

    Ref<Object> btnFacebookLogin, btnWeeklyChallenge, btnNewsfeed, goFreePack, m_BgWithFriends, friendFaces;
    Ref<Object> goLoginGift, goLike, m_FriendWifiImage, goUnlockChallenge, goOneOnOneBlink;
    Ref<Label>  labelRewardChip, m_labelFriendBattleMsg, labelNewsfeedCountBadge;
    Ref<Label>  labelVsBadge, labelChallengeBadge, labelTournamentBadge, labelMinigameBadge, labelWithFriendsBadge,
        m_labelTrickShotBadge;
    Ref<Object>                goPrize, goChallengeTime;
    Ref<Label>                 labelPrize;
    Ref<ClipPlayer>            AniUnlockChallenge;
    Ref<PanelMainMenuTutorial> panelMainMenuTutorial;
    Ref<ShopEventButton>       btnShopEvent;

    bool          m_FacebookView    = false;  // its turn has come
    int           m_lastAdPlayCount = 0;      // challenges played when the last film was asked for
    RoutineHandle m_friendCount;

    FIELDS(btnFacebookLogin, btnWeeklyChallenge, btnNewsfeed, goFreePack, m_BgWithFriends, friendFaces, goLoginGift, goLike,
           m_FriendWifiImage, goUnlockChallenge, goOneOnOneBlink, labelRewardChip, m_labelFriendBattleMsg,
           labelNewsfeedCountBadge, labelVsBadge, labelChallengeBadge, labelTournamentBadge, labelMinigameBadge,
           labelWithFriendsBadge, m_labelTrickShotBadge, goPrize, goChallengeTime, labelPrize, AniUnlockChallenge,
           panelMainMenuTutorial, btnShopEvent)
    OPERATIONS(OnOneOnOne, OnTrickShot, OnTournament, OnWeeklyChallenge, OnMiniGame, OnPlayWithFriends, OnWithFriendClose,
               OnFacebookLogin, OnOffLine, OnNewsfeed)
};

}  // namespace bowling
