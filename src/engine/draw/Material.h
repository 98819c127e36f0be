// What a surface looks like.
#pragma once

#include "engine/draw/Texture.h"

#include <string_view>

namespace engine {

struct Shader;

/// Fields of type std::shared_ptr<Material> take a name from res/materials.xml:
///
///     <material name="ball" shader="lit" texture="art/balls/ball-0"/>
///
/// Shaders: `unlit`; `lit`; `transparent`; `glow`, which only adds light; `lane`, a polished surface with the picture
/// _SubTex in which the wall _MainTex mirrors; `bent`, which curves away from the eye by _QOffset; `particle`. Solid things with
/// alpha 0 are not seen, and neither is what lies behind them.
class Material {
public:
    Material();

    Color                    color;
    std::shared_ptr<Texture> mainTexture, subTexture, alphaTexture;
    Vec2                     offset;  ///< of the main texture, which repeats sideways
    Vec3 bend;    ///< all but `lane`: how far things are shifted 100 units ahead of the eye, and by the square of the way before
    Vec3 mirror;  ///< `lane`: width and height of the wall that mirrors in it, and its z
    int  queue      = 0;      ///< lower ones are drawn first; set by the shader
    bool isBackdrop = false;  ///< never seen smaller than its picture is: it needs no smaller copies

    /// An unknown name gives `unlit`, and one line in the log.
    void          SetShader(std::string_view name);
    const Shader& UsedShader() const { return *shader; }

    /// By the names that scenes use: _MainTex, _SubTex, _Alpha; _QOffset. False if there is no such slot.
    bool SetTexture(std::string_view slot, std::shared_ptr<Texture> texture);
    bool SetVector(std::string_view slot, Vec3 value);

private:
    const Shader* shader;
};

}  // namespace engine
