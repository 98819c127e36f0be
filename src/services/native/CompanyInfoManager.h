// The bridge to the publisher's pages.
#pragma once

#include "core/SceneComponent.h"
#include "services/native/osservices.h"

namespace bowling {

/// What a game can open. Without the module nothing happens.
class CompanyInfoImplementation {
public:
    // Virtual because the manager owns the implementation through a pointer to this base.
    virtual ~CompanyInfoImplementation() = default;
    virtual void DisplayCustomerSupportPage() {}
    virtual void DisplayMoreGamesPage() {}
    virtual void DisplayCorporateInfo() {}
    virtual void DisplayPrivacyPolicy() {}
    virtual void DisplayTermsAndConditions() {}
    // This and the bodies around it are empty rather than pure, so a derived class overrides only
    // what it can do and the rest may still be called.
    virtual void DisplayOneButtonCustomerSupportPage(const std::string& /*gameID*/) {}
    virtual void DisplayOneButtonPrivacyPolicy() {}
    virtual void DisplayOneButtonTermsAndConditions() {}
};
// Overrides nothing, so each call ends in the empty bodies of the base.
class FakeCompanyInfoImplementation final : public CompanyInfoImplementation {};

// Hands each page on to the module's C function of the same purpose and keeps no state of its own.
class CApiCompanyInfoImplementation final : public CompanyInfoImplementation {
public:
    // Loads the helper on construction, so that this has happened before a page can be asked for
    // through this object.
    CApiCompanyInfoImplementation() { os_connection_load_helper(); }
    void DisplayCustomerSupportPage() override { os_displayCustomerSupportPage(); }
    void DisplayMoreGamesPage() override { os_displayMoreGamesPage(); }
    void DisplayCorporateInfo() override { os_displayCorporateInfo(); }
    void DisplayPrivacyPolicy() override { os_displayPrivacyPolicy(); }
    void DisplayTermsAndConditions() override { os_displayTermsAndConditions(); }
    void DisplayOneButtonCustomerSupportPage(const std::string& gameID) override {
        // The pointer belongs to gameID and is good only as long as that string lives unchanged.
        os_displayOneButtonCustomerSupportPage(gameID.c_str());
    }
    void DisplayOneButtonPrivacyPolicy() override { os_displayOneButtonPrivacyPolicy(); }
    void DisplayOneButtonTermsAndConditions() override { os_displayOneButtonTermsAndConditions(); }
};

// The one place where the game asks for a page. It only forwards, so another implementation can be
// put in below without touching the callers.
class CompanyInfoManager : public OVSingleton<CompanyInfoManager> {
public:
    void DisplayCustomerSupportPage() { implementation->DisplayCustomerSupportPage(); }
    void DisplayMoreGamesPage() { implementation->DisplayMoreGamesPage(); }
    void DisplayCorporateInfo() { implementation->DisplayCorporateInfo(); }
    void DisplayPrivacyPolicy() { implementation->DisplayPrivacyPolicy(); }
    void DisplayTermsAndConditions() { implementation->DisplayTermsAndConditions(); }
    void DisplayOneButtonCustomerSupportPage(const std::string& id) { implementation->DisplayOneButtonCustomerSupportPage(id); }
    void DisplayOneButtonPrivacyPolicy() { implementation->DisplayOneButtonPrivacyPolicy(); }
    void DisplayOneButtonTermsAndConditions() { implementation->DisplayOneButtonTermsAndConditions(); }

private:
    // Set before the body of any constructor runs and const from then on, which is why the methods
    // above use it without a check for null.
    const std::unique_ptr<CompanyInfoImplementation> implementation = std::make_unique<CApiCompanyInfoImplementation>();
};

}  // namespace bowling
