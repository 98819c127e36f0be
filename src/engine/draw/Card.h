// What all who draw ask of the graphics card.
#pragma once

#include <cstddef>
#include <string_view>

namespace engine {

/// A shader in one or two parts.
struct ShaderText {
    std::string_view head, body = "";
};
/// What is wrong with them stands in the log.
unsigned LinkProgram(std::string_view name, const ShaderText& vertex, const ShaderText& fragment);

/// Once a frame: a while after the last program was linked, the compiler's tables give their memory back.
void RestCompiler();

/// The triangles of so many quads, of four corners each, for the vertex array at work.
void BindQuadIndexes(size_t quads);

}  // namespace engine
