#pragma once

#include "engine/log/Log.h"
#include "engine/storage/Settings.h"

namespace bowling {

/// What the publisher's modules tell of their work. Nobody listens unless the setting LogServices says so.
class Logger {
public:
    template <class... Parts>
    static void Log(const Parts&... parts) {
        static const bool isHeard = engine::Settings::Number("LogServices") != 0;
        if (isHeard) engine::LogInfo(parts...);
    }
};

}  // namespace bowling
