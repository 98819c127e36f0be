// Other apps on this device.
#pragma once

#include "engine/services/Device.h"

namespace bowling::AppUtility {

inline bool IsAppInstalled(const std::string& checkAppString) {
    return engine::Service<engine::Device>().IsInstalled(checkAppString);
}
/// Offers the text to the app, or to all that take one. False if it is not there.
inline bool ShareWhatsappText(const std::string& bundleId, const std::string& subject, const std::string& body) {
    return engine::Service<engine::Device>().ShareText(bundleId, subject, body);
}
inline bool WhatsAppOpenURL(const std::string& url) { return ShareWhatsappText("com.whatsapp", "", url); }

}  // namespace bowling::AppUtility
