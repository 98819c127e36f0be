/*
 * Fills the settings panel each time it opens and sends its buttons on to the managers and popups
 * that do the work. OnIn writes what stays fixed while the panel is open, such as version,
 * language and flag, and leaves the account part to UpdateAccount. That method also runs when
 * AccountManager reports a change, so a sign-in made from here shows at once. The panel keeps no
 * state of its own beyond its widgets.
 */
#include "core/Utility.h"
#include "data/AccountInfoManager.h"
#include "data/AccountManager.h"
#include "data/AccountRewardManager.h"
#include "engine/storage/Settings.h"
#include "engine/text/Localisation.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "net/web/WebCommon.h"
#include "services/GDPRManager.h"
#include "services/native/CompanyInfoManager.h"
#include "social/network/FacebookManager.h"
#include "social/network/IOSLoginManager.h"
#include "startup/OutsideLinks.h"
#include "startup/settings/PanelPopupLanguage.h"
#include "ui/PopupUI.h"
#include "ui/UIPopupPanel.h"

namespace bowling {

/// The settings: switches, language, accounts, and what one reads once a year.
class PanelSetting final : public UIPopupPanel {
    void OnIn(bool isFirstCall) override {
        // OnIn runs at each opening, so the handler is added at the first one alone; otherwise
        // every further opening would add one more call of UpdateAccount per change.
        if (isFirstCall) AccountManager::Changed += Bind<&PanelSetting::UpdateAccount>(this);
        goTargetAdvertisement->SetActive(GDPRManager::Instance()->IsGDPRTargetedAds);
        // Without a configured address there is no page to show, so the button goes.
        btnMoregame->SetActive(!Settings::Text("MoreGamesUrl").empty());
        m_btnGameGradeInfo->SetActive(AccountManager::Instance()->IsDeliberate);
        labelGameVersion->SetText(Localisation::Get("Settings_GameVersion", ClientVersion::AppBundleVersionText));
        labelLanguage->SetText(OwnNameOfLanguage(Localisation::Language()));
        texLanguage->texture = AccountInfoManager::LoadFlagTexture(FlagOfLanguage(Localisation::Language()));
        UpdateAccount();
    }

    void UpdateAccount() {
        // The handler stays registered while the panel is closed. A change in that time is skipped
        // here, and the call in OnIn catches up at the next opening.
        if (!_activeSelf()) return;
        const AccountManager& account    = *AccountManager::Instance();
        const bool            isSignedIn = account.IsFacebookLogin();
        const auto            gift       = CommonDefine::RewardType::FacebookLogin;
        const auto            row        = AccountRewardManager::Instance()->GetRewardInfo(gift);
        btnLogin->SetActive(!isSignedIn);
        goLoggedIn->SetActive(isSignedIn);
        // The promise of chips needs both: the player is not signed in, and the reward can still
        // be had.
        labelRewardChip->SetActive(!isSignedIn && AccountRewardManager::Instance()->IsRewardPossible(gift));
        labelLoginInfo->SetText(
            isSignedIn ? Localisation::Get("PopupMyProfile_FacebookID", Utility::ShownName(account.Name, account.GameID()))
                       : Localisation::Get("SigninMessage"));
        // There may be no row for this reward; the text then says 0. It is set even while the
        // label is hidden.
        labelRewardChip->SetText(Localisation::Get("FacebookLoginAd_Chip", row ? row->rewardCost : 0));
        btnIOSLogin->SetActive(IOSLoginManager::Instance()->isAppleLoginSupport());
        goIOSLoggedIn->SetActive(account.IsIOSLogin());
    }

    void OnLogin() {
        if (!AccountManager::Instance()->IsFacebookLogin()) FacebookManager::Instance()->Login({}, true);
    }
    void OnIOSLogin() {
        // Unlike the Facebook button, this one stays visible after a sign-in, since UpdateAccount
        // shows it wherever Apple's login is supported. A press by somebody already signed in must
        // therefore end here.
        if (!AccountManager::Instance()->IsIOSLogin()) IOSLoginManager::Instance()->ButtonPress();
    }
    void OnLanguage() { PopupUI::OpenLanguageChange(); }
    void OnMoregame() { CompanyInfoManager::Instance()->DisplayMoreGamesPage(); }
    void OnMoreInfo() { PopupUI::OpenWebViewMoreInfo(); }
    void OnTerms() { PopupUI::OpenWebViewTermsAndConditions(); }
    void OnCredit() { PopupUI::OpenCredits(); }
    void OnGameGradeInfo() { PopupUI::OpenGameGradeInfo(); }
    void OnSignout() { PopupUI::OpenSignOut(); }
    void OnQNA() { OpenSupportMail(); }

    Ref<Object>  goTargetAdvertisement, btnLogin, goLoggedIn, btnIOSLogin, goIOSLoggedIn, btnMoregame, m_btnGameGradeInfo;
    Ref<Label>   labelGameVersion, labelLanguage, labelLoginInfo, labelRewardChip;
    Ref<Picture> texLanguage;
    FIELDS(goTargetAdvertisement, btnLogin, goLoggedIn, btnIOSLogin, goIOSLoggedIn, btnMoregame, m_btnGameGradeInfo,
           labelLoginInfo, labelGameVersion, labelLanguage, labelRewardChip, texLanguage)
    OPERATIONS(OnLogin, OnIOSLogin, OnLanguage, OnMoregame, OnMoreInfo, OnTerms, OnCredit, OnGameGradeInfo, OnSignout, OnQNA)
};
COMPONENT(PanelSetting, UIPopupPanel)

}  // namespace bowling
