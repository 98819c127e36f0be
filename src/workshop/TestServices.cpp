// What developers press to see the publisher's services and the adverts. They stand in the scene Workshop.
#include "core/SceneComponent.h"
#include "data/AccountManager.h"
#include "data/AdManager.h"
#include "engine/http/Transfer.h"
#include "engine/storage/Settings.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "net/web/OVApi.h"
#include "services/NewsfeedController.h"
#include "services/native/CompanyInfoManager.h"
#include "services/native/RateManager.h"
#include "social/push/GCMManager.h"

namespace bowling {

// Shows the number of news and has a button for each page of the publisher. The operations only
// pass the press on to the managers, which keep all the state.
class TestOsServices final : public SceneComponent {
    void Step() override {
        // Asked anew at each step, so the numbers change by themselves once news arrive or are
        // read.
        const NewsfeedController& news = *NewsfeedController::Instance();
        labelNews->SetText(std::to_string(news.UnreadNews()) + " unread / " + std::to_string(news.TotalNews()) + " total");
    }
    void CompanyInfo() { CompanyInfoManager::Instance()->DisplayCorporateInfo(); }
    void MoreGames() { CompanyInfoManager::Instance()->DisplayMoreGamesPage(); }
    void Newsfeed() { NewsfeedController::Instance()->ShowBoard(); }
    // The manager still applies its own conditions, so a press need not bring anything up.
    void RateIt() { RateManager::Instance()->ShowPopupOnConditions(); }

    Ref<Label> labelNews;
    FIELDS(labelNews)
    OPERATIONS(CompanyInfo, MoreGames, Newsfeed, RateIt)
};
COMPONENT(TestOsServices, Component)

/// Films between games and the wall of offers; half a minute after its start it registers the player for notices.
class testAd final : public SceneComponent {
    void Start() override {
        constexpr float Later  = 30;
        // A switch for the whole program, and nothing here turns it off again when the scene is
        // left.
        AdManager::IsActivated = true;
        CallLater<&testAd::Register>(Later);
    }
    // Reads the player's id only when the delay is over, so it registers whoever is the player at
    // that time, not at the start.
    void Register() {
        GCMManager::Instance()->Setup(AccountManager::Instance()->GameID(),
                                      OVApi::Instance()->MakeURLFromBaseURL(Settings::Text("PushUrl")));
    }
    // One button for two steps. The first press only turns the caption to "Show interstitial"; the
    // second shows the film and turns it back to "Init interstitial".
    void Interstitial() {
        isReady = !isReady;
        btnMobPubInterstitial->SetText(isReady ? "Show interstitial" : "Init interstitial");
        if (!isReady) AdManager::Instance()->showInterstitialAd();
    }
    void Offerwall() { AdManager::Instance()->TapjoyOfferWall(true); }

    // Whether the next press shows the film. It is turned over before it is used, so the film
    // comes when it has just become false.
    bool        isReady = false;
    Ref<Button> btnMobPubInterstitial;
    FIELDS(btnMobPubInterstitial)
    OPERATIONS(Interstitial, Offerwall)
};
COMPONENT(testAd, Component)

/// Shows what the trial service answers for somebody whom it does not know.
class webReqTest final : public SceneComponent {
    void Test() { Run(Ask()); }

    // A routine, so that the game runs on while the answer is awaited. `query` lives in the
    // routine until its end, which keeps the reference in the waiting condition valid.
    Routine Ask() {
        const Transfer query({.address = OVApi::Instance()->MakeURLFromBaseURL(Settings::Text("NorvaUrl")) + "?userid=000000000",
                              .headers = {{"apikey", Settings::Text("NorvaKey")}},
                              .limit   = 10});
        co_await Until([&] { return query.IsDone(); });
        // The body and the error are put together, so the label shows something whichever of them
        // is filled.
        labelResult->SetText(query.Reply().bytes + query.Reply().error);
    }

    Ref<Label> labelResult;
    FIELDS(labelResult)
    OPERATIONS(Test)
};
COMPONENT(webReqTest, Component)

}  // namespace bowling
