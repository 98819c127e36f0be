/*
 * Opens the publisher's pages: the address is looked up in the settings at each call and given to
 * the device as a link. Customer support alone goes by mail instead.
 */
#include "engine/services/Device.h"
#include "engine/storage/Settings.h"
#include "services/native/osservices.h"
#include "startup/OutsideLinks.h"

/// In the browser; a page without an address stays closed.
static void Open(const char* setting) {
    if (const std::string address = engine::Settings::Text(setting); !address.empty())
        engine::Service<engine::Device>().OpenLink(address);
}

void os_displayCustomerSupportPage() { bowling::OpenSupportMail(); }
void os_displayMoreGamesPage() { Open("MoreGamesUrl"); }
void os_displayCorporateInfo() { Open("CorporateUrl"); }
void os_displayPrivacyPolicy() { Open("PrivacyUrl"); }
void os_displayTermsAndConditions() { Open("TermsUrl"); }
