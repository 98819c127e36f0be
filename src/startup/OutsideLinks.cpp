/*
 * Opens the store page or a support mail through the device's link service. The mail link carries
 * the player's game id and the client version; if it does not open, a notice shows the support
 * address instead.
 */
#include "startup/OutsideLinks.h"

#include "core/CommonDefine.h"
#include "data/AccountManager.h"
#include "engine/services/Device.h"
#include "engine/storage/Settings.h"
#include "engine/text/Localisation.h"
#include "net/web/WebCommon.h"
#include "ui/PopupUI.h"

namespace bowling {

void OpenStorePage() { Service<Device>().OpenLink(CommonDefine::store_url); }

void OpenSupportMail(const Action<>& read) {
    // A version text of 1.2 and a bundle version of 34 give "Version1.2(34)".
    const std::string version =
        std::string("Version") + ClientVersion::ClientVersionText + "(" + ClientVersion::app_bundleVersion + ")";
    if (!Service<Device>().OpenLink(CommonDefine::qna_url("Orvento", AccountManager::Instance()->GameID(), version)))
        PopupUI::OpenNotice(Localisation::Get("Support"), Localisation::Get("WebView_Closed", Settings::Text("SupportAddress")),
                            read);
}

}  // namespace bowling
