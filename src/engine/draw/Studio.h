// Pictures that the renderer makes itself.
#pragma once

#include "engine/draw/Texture.h"

namespace engine::Studio {

Texture& White();
/// White in the middle, clear at the rim.
Texture& SoftDisc();
/// What a polished thing shows where its surface faces to the side, up or to the eye: added light, and in alpha how much light
/// its own colour gets, 1 being two thirds.
Texture& Light();

}  // namespace engine::Studio
