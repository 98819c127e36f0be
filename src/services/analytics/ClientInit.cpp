/*
 * Builds the JSON text that describes the game and its machine. Serialize gathers the facts from
 * the device, the input and the localisation, and the ZephynFill helpers, which keep no state,
 * turn the raw ones into words.
 */
#include "services/analytics/ClientInit.h"

#include "engine/formats/Json.h"
#include "engine/input/Input.h"
#include "engine/services/Device.h"
#include "engine/time/WallClock.h"
#include "net/web/WebCommon.h"
#include "services/native/PluginsUtils.h"

namespace bowling {

using namespace engine;

// Ends the module version, 1.0-linux, and goes to GetDeviceType, which tells phones from tablets
// only for ios and android and so answers Unknown (platform="linux").
static constexpr const char* Platform = "linux";

std::string ZephynFill::GetTimezoneOffset(TimeSpan offset) {
    char text[16];
    // The sign comes from the whole offset, as the hours alone would lose it: half an hour behind
    // gives GMT-00:30.
    std::snprintf(text, sizeof text, "GMT%c%02d:%02d", offset < TimeSpan() ? '-' : '+', std::abs(offset.Hours()),
                  std::abs(offset.Minutes()));
    return text;
}

std::string ZephynFill::GetDeviceType(std::string_view platform, const std::string& model, Vec2 pixels, float dpi) {
    constexpr float SmallestTablet = 7;  // inches
    const auto      unknown        = [](std::string what, std::string_view name) {
        return "Unknown (" + std::move(what) + "=\"" + std::string(name) + "\")";
    };
    const auto isA = [&](const char* name) { return model.find(name) != model.npos; };
    if (platform == "ios") return isA("iPhone") || isA("iPod") ? "Phone" : isA("iPad") ? "Tablet" : unknown("model", model);
    if (platform != "android") return unknown("platform", platform);
    // The diagonal in pixels over the dots per inch gives inches: 1080 by 1920 at 400 dpi is about
    // 5.5, a phone. Without a known dpi the answer is Tablet.
    return dpi > 0 && pixels.Length() / dpi < SmallestTablet ? "Phone" : "Tablet";
}

std::string ZephynFill::GetSystemLanguage(SystemLanguage language) {
    static constexpr std::string_view Codes =  // two letters each, in the order of SystemLanguage
        "afareubebgcazhcsdanlenetfofifrdeelhehuisiditjakolvltnoplptrorusrskslessvthtrukvizhzh--";
    const size_t place = static_cast<size_t>(language) * 2;
    return place < Codes.size() ? std::string(Codes.substr(place, 2)) : "??";
}

std::string ClientInit::Serialize() const {
    const Device::Facts machine = Service<Device>().GetFacts();
    const Vec2          screen  = Input::ScreenSize();
    const std::string   bundle  = PluginsUtils::GetApplicationId();
    Json                json;
    // Left out altogether while unknown, so that it can't be taken for a no.
    if (isTrackingEnabled) json.Set("advertising_tracking_enabled", *isTrackingEnabled);
    return json.Set("bundle_id", bundle)
        .Set("client_game_version", ClientVersion::target_Version)
        .Set("client_module_version", std::string("1.0-") + Platform)
        .Set("device_architecture", machine.processor)
        .Set("device_display_height", std::lround(screen.y))
        .Set("device_display_width", std::lround(screen.x))
        .Set("device_id", deviceId)
        .Set("device_language", ZephynFill::GetSystemLanguage(Localisation::OfSystem()))
        .Set("device_name", machine.model)
        .Set("device_nr_cores", machine.cores)
        .Set("device_ram", machine.memoryMegabytes)
        .Set("device_type", ZephynFill::GetDeviceType(Platform, machine.model, screen, Input::Dpi()))
        .Set("os_version", machine.system)
        .Set("timezone", ZephynFill::GetTimezoneOffset(WallClock::UtcOffset()))
        .Set("vendor_id", bundle)
        .Write();
}

}  // namespace bowling
