#include "startup/OutsideLinks.h"

#include "core/CommonDefine.h"
#include "data/AccountManager.h"
#include "engine/services/Device.h"
#include "net/web/WebCommon.h"

namespace bowling {

void OpenStorePage() { Service<Device>().OpenLink(CommonDefine::store_url); }

void OpenSupportMail() {
    const std::string version =
        std::string("Version") + ClientVersion::ClientVersionText + "(" + ClientVersion::app_bundleVersion + ")";
    Service<Device>().OpenLink(CommonDefine::qna_url("Orvento", AccountManager::Instance()->GameID(), version));
}

}  // namespace bowling
