// Whole scenes by name: what was there is destroyed, but for the objects that are marked to survive.
#pragma once

#include "engine/objects/Object.h"

namespace engine::Scenes {

/// Takes effect at the beginning of the next frame: all Wakes, then all Starts, then the first steps.
void               Load(std::string name);
void               Reload();
const std::string& Current();
/// The object and all below it live through scene loads.
void Keep(Object& object);

/// Reads the scene while the present one goes on; it is entered when it is ready and that is allowed.
void  LoadInBackground(std::string name, bool allowed);
void  Allow();
float Progress();  ///< 0.9 when it only waits to be allowed, 1 when it is entered

}  // namespace engine::Scenes
