#pragma once

#include "engine/math/Maths.h"
#include "engine/text/Localisation.h"
#include "engine/time/DateTime.h"

namespace bowling {

/// What the statistics know of the game and the machine it runs on: an event of its own, once a run.
struct ClientInit {
    std::string         deviceId;  ///< the advertising id, as far as it may be used
    std::optional<bool> isTrackingEnabled;

    std::string Serialize() const;
};

namespace ZephynFill {
std::string GetTimezoneOffset(engine::TimeSpan offset);  ///< GMT+05:45
std::string GetDeviceType(std::string_view platform, const std::string& model, engine::Vec2 pixels, float dpi);
/// Two letters, as the whole world writes them.
std::string GetSystemLanguage(engine::SystemLanguage language);
}  // namespace ZephynFill

}  // namespace bowling
