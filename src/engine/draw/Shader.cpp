/*
 * Turns the name of a shader into a program, a queue and a way of blending, and builds the
 * programs from the texts below. Each program is a common head followed by its own body, for
 * vertices and for fragments. Use compiles a program at its first call, remembers where its
 * uniforms are and leaves it active, so that the caller can set them at once; it needs a current
 * OpenGL context.
 */
#include "engine/draw/Shader.h"

#include "engine/draw/Card.h"

#include <GLES3/gl3.h>

namespace engine {

// Several names share the unlit program and differ at most in queue and blending. The last value
// of glow, 0, replaces the default solidity of 1.
constexpr Shader Shaders[] = {
    {"unlit", Program::Unlit, SolidQueue, true},    {"lit", Program::Lit, RoundQueue, true},
    {"lane", Program::Lane, LaneQueue, true},       {"transparent", Program::Unlit, ClearQueue, false},
    {"bent", Program::Unlit, SolidQueue, true},     {"particle", Program::Unlit, ClearQueue, false},
    {"glow", Program::Unlit, ClearQueue, false, 0},
};

// Null for an unknown name; else a pointer into the table above, which lasts as long as the
// process.
const Shader* FindShader(std::string_view name) {
    for (const Shader& shader : Shaders)
        if (shader.name == name) return &shader;
    return nullptr;
}

// ---- programs ------------------------------------------------------------------------------------------------------

constexpr std::string_view VertexHead   = R"(#version 300 es
uniform mat4 toScreen;
layout(location = 0) in vec3 position;
layout(location = 1) in vec3 normal;
layout(location = 2) in vec2 uv;
layout(location = 3) in vec4 tint;
out vec2 place;
)";
constexpr std::string_view FragmentHead = R"(#version 300 es
precision mediump float;
uniform sampler2D mainTex, subTex;
uniform vec4 color;
in vec2 place;
out vec4 seen;
)";

// The shift on the screen grows evenly with the distance, since w divides the square: at w 100 it
// is bend * 1 / 100, at w 200 bend * 4 / 200, twice as far.
constexpr std::string_view UnlitVertex    = R"(
uniform vec2 offset;
uniform vec2 bend;
out vec4 shade;
void main() {
    place = uv + offset;
    shade = tint;
    gl_Position = toScreen * vec4(position, 1.0);
    float far = gl_Position.w * 0.01;
    gl_Position.xy += bend * far * far;
})";
constexpr std::string_view UnlitFragment  = R"(
in vec4 shade;
void main() { seen = texture(mainTex, place, -0.5) * shade * color; })";
constexpr std::string_view MaskedFragment = R"(
in vec4 shade;
void main() { seen = texture(mainTex, place) * texture(subTex, place).a * shade * color; })";

// The studio is a picture of what a polished thing shows in each direction: the light it adds, and in its alpha how much
// light its own colour gets.
constexpr std::string_view LitVertex   = R"(
uniform mat3 toEye;
uniform vec3 eye;
uniform vec4 fade;  // what mirrors in the floor vanishes with its depth below it
uniform vec2 bend;
out vec2 facing;
out float alpha, ahead;
void main() {
    place = uv;
    ahead = dot(normal, normalize(eye - position));
    facing = (toEye * normal).xy * vec2(0.485, -0.485) + 0.5;
    gl_Position = toScreen * vec4(position, 1.0);
    float far = gl_Position.w * 0.01;
    gl_Position.xy += bend * far * far;
    alpha = dot(fade, vec4(position, 1.0));
})";
// An alpha of two thirds in the studio picture leaves the colour as it is, since 2/3 * 1.5 is 1.
// Coverage multiplies colour and alpha alike, so the result is premultiplied. The 0.0001 avoids a
// division by zero where rim does not change.
constexpr std::string_view LitFragment = R"(
in vec2 facing;
in float alpha, ahead;
void main() {
    vec4 light = texture(subTex, facing);
    float rim = ahead * ahead;  // grows evenly with the distance from the outline: the last pixel is half clear
    seen = vec4(texture(mainTex, place, -0.5).rgb * color.rgb * (light.a * 1.5) + light.rgb, 1.0) * (clamp(alpha, 0.0, 1.0) * min(rim / max(fwidth(rim), 0.0001), 1.0));
})";

// A ray from the eye's mirror image through the lane meets the wall where the wall is seen in the polish.
constexpr std::string_view LaneVertex   = R"(
uniform vec3 eye, mirror;
out vec3 wall;
out vec2 polish;
void main() {
    place = uv;
    gl_Position = toScreen * vec4(position, 1.0);
    float ahead = eye.z - position.z, toWall = eye.z - mirror.z;
    wall = vec3((eye.x * ahead + (position.x - eye.x) * toWall) / mirror.x + ahead * 0.5, ahead - eye.y * (toWall - ahead) / mirror.y, ahead);
    float steep = clamp(eye.y / length(eye - position), 0.0, 1.0);
    polish = vec2(0.05 + 0.38 * pow(1.0 - steep, 4.0), 1.0 + 0.09 * (position.z - mirror.z));
})";
// wall is divided here and not at the corners, because only its undivided parts change evenly
// across a triangle. polish.x runs from 0.05, seen from straight above, to 0.43 at a flat look,
// where the wood keeps 0.785 of its light.
constexpr std::string_view LaneFragment = R"(
in vec3 wall;
in vec2 polish;
void main() {
    vec3 wood = texture(subTex, place, -1.0).rgb * color.rgb;
    vec3 hall = texture(mainTex, wall.xy / wall.z, polish.y).rgb;
    seen = vec4(wood * (1.0 - 0.5 * polish.x) + hall * polish.x, 1.0);
})";

static unsigned Compile(Program program) {
    struct Source {
        std::string_view name, vertex, fragment;
    };
    // In the order of Program, whose value is the index: a new program needs its row at the same
    // position.
    constexpr Source Sources[] = {{"unlit", UnlitVertex, UnlitFragment},
                                  {"masked", UnlitVertex, MaskedFragment},
                                  {"lit", LitVertex, LitFragment},
                                  {"lane", LaneVertex, LaneFragment}};
    const Source&    source    = Sources[static_cast<size_t>(program)];
    return LinkProgram(source.name, {VertexHead, source.vertex}, {FragmentHead, source.fragment});
}

const ProgramPlaces& Use(Program program) {
    static ProgramPlaces programs[static_cast<size_t>(Program::Count)];
    ProgramPlaces&       places = programs[static_cast<size_t>(program)];
    if (places.handle) {
        glUseProgram(places.handle);
        return places;
    }
    places.handle = Compile(program);
    glUseProgram(places.handle);
    const auto find = [&](const char* name) { return glGetUniformLocation(places.handle, name); };
    // Samplers start at unit 0, which suits mainTex. A program keeps its uniforms, so once is
    // enough, but it must be in use here.
    glUniform1i(find("subTex"), 1);
    // In the order of the fields. A uniform that the program lacks gets -1, and OpenGL ignores
    // what is set there.
    places = {places.handle, find("toScreen"), find("toEye"),  find("color"), find("offset"),
              find("bend"),  find("eye"),      find("mirror"), find("fade")};
    return places;
}

}  // namespace engine
