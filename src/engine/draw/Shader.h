// The programs of the graphics card, each compiled when it is first needed: that takes a while.
#pragma once

#include "engine/math/Maths.h"

#include <string_view>

namespace engine {

enum class Program { Unlit, Masked, Lit, Lane, Count };

/// What a material can name.
struct Shader {
    std::string_view name;
    Program          program;
    int              queue;  // lane, what mirrors in it, solid things, round ones with smooth outlines, transparent ones
    bool             isSolid;
    float            solidity = 1;  // 0: only adds light
};
constexpr int LaneQueue = 1000, MirrorQueue = 1500, SolidQueue = 2000, RoundQueue = 2500, ClearQueue = 3000;

const Shader* FindShader(std::string_view name);

/// Where the uniforms of a program are.
struct ProgramPlaces {
    unsigned handle   = 0;
    int      toScreen = -1, toEye = -1, color = -1, offset = -1, bend = -1, eye = -1, mirror = -1, fade = -1;
};
/// Ready to take its uniforms.
const ProgramPlaces& Use(Program program);

}  // namespace engine
