#pragma once

#include "engine/services/StandIn.h"

namespace engine {

/// Functions of modules that a publisher may add to the game. They call back on any thread: go through Post.
class NativeModules {
public:
    virtual ~NativeModules() = default;
    static std::unique_ptr<NativeModules> MakeStandIn();  ///< there are none

    /// None if module or function is absent.
    virtual void* Find(const std::string& module, const std::string& function) = 0;
};

}  // namespace engine
