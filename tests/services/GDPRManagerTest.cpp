/*
 * Checks when a click for an advert brings up the question about targeted adverts, and what is
 * left of the consent when the game quits. The rules and the option live in singletons, and what a
 * test sets there stays until something sets it again. The first test is one long sequence in
 * which the number of adverts already requested decides who is asked next, so its expectations
 * depend on their order.
 */
#include "services/GDPRManager.h"

#include "core/OptionManager.h"
#include "engine/objects/Life.h"
#include "startup/consent/PanelPrivacyPolicy.h"
#include "ui/Stage.h"

namespace bowling {
namespace {

class Consent : public ScreenTest {
public:
    void OnAnswer(bool isAllowed) { answer = isAllowed ? "yes" : "no"; }

protected:
    /// What happens to that many adverts in a row: yes, no, or a question, which is answered by the button.
    std::string Ask(int count, bool isInterstitial, std::string_view button) {
        std::string story;
        for (; count > 0; --count) {
            // Stays in the story if the callback does not come, so a click without an answer can't
            // pass for an earlier one.
            answer = "nothing";
            rules.ClickGetAd(Bind<&Consent::OnAnswer>(this), "video_ad", isInterstitial);
            const bool isAsked = FindObject("PanelPopupTargetedAd");
            if (isAsked) Press(button);
            story += (isAsked ? "?" : "") + answer + " ";
            // A question left open would be found again in the next round and be counted as a new
            // one.
            UIPopupPanelManager::CloseAll();
        }
        return story;
    }

    std::string  answer;
    GDPRManager& rules = *GDPRManager::Instance();
};

TEST_F(Consent, WhoRefusesAdvertsThatFitHimIsAskedAgainNowAndThen) {
    OptionManager::Instance()->SetTargetedAds(false, false);
    EXPECT_EQ(Ask(2, false, ""), "yes yes ") << "nobody has to consent";
    rules.IsGDPRTargetedAds = true;
    EXPECT_EQ(Ask(2, false, ""), "no no ");
    rules.ConsentTargetedVideoAdOfferWallAfterNo        = 1;
    rules.ConsentTargetedVideoAdOfferWallRemindInterval = 3;  // two were asked for already
    // Video adverts are counted on from the two refused above: these are numbers 3 to 6, and with
    // an interval of 3 the question comes at 3 and 6.
    EXPECT_EQ(Ask(4, false, "btnNoThanks"), "?yes yes yes ?yes ");
    rules.IncentiveTargetedAdAppearanceSession = rules.IncentiveTargetedAdAppearanceLimit = 2;
    // Interstitials have a count of their own: the question comes at the second and the fourth,
    // and the limit of 2 keeps it away from the sixth.
    EXPECT_EQ(Ask(6, true, "btnNoThanks"), "yes ?yes yes ?yes yes yes ");
    // These are video adverts 7 to 10, so the question falls on the ninth, and agreeing there
    // switches the option on.
    EXPECT_EQ(Ask(4, false, "btnYesIagree"), "yes yes ?yes yes ");
    EXPECT_TRUE(OptionManager::Instance()->IsTargetedAD());
}

TEST_F(Consent, AnAnswerOutlivesTheEndOfTheGame) {
    const auto screen = Prefabs().panelPrivacyPolicy();
    // With the panel closed before the quit the option stays true; with the panel still open it
    // must be false afterwards.
    for (const bool hasAnswered : {true, false}) {
        OptionManager::Instance()->SetTargetedAds(true, false);
        screen->SwitchPanel(2);
        screen->In();
        if (hasAnswered) screen->OutNow();
        Life::AppQuit();
        EXPECT_EQ(OptionManager::Instance()->IsTargetedAD(), hasAnswered);
    }
}

}  // namespace
}  // namespace bowling
