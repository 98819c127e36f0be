/*
 * Keeps the materials of the theme by name and hands them out through Resources. The first request
 * reads the list if it is still empty; elements then arrive in ReadMaterial, which notes the paths
 * of pictures without loading them. The loader fills in the pictures when a material is first
 * asked for, and returns the one shared object each time.
 */
#include "engine/draw/Material.h"

#include "engine/draw/Shader.h"
#include "engine/log/Log.h"
#include "engine/templates/Resources.h"
#include "engine/templates/Template.h"

namespace engine {

Material::Material() { SetShader("unlit"); }

void Material::SetShader(std::string_view name) {
    // An unknown name falls back to `unlit`, which has to exist, as the queue is read from the
    // shader right after.
    shader = FindShader(name);
    if (!shader) {
        LogWarning("there is no shader ", name, "; the surface stays unlit");
        shader = FindShader("unlit");
    }
    queue = shader->queue;
}

// The texture is moved only if the slot is known.
bool Material::SetTexture(std::string_view slot, std::shared_ptr<Texture> texture) {
    auto* place = slot == "_MainTex"  ? &mainTexture
                  : slot == "_SubTex" ? &subTexture
                  : slot == "_Alpha"  ? &alphaTexture
                                      : nullptr;
    if (place) *place = std::move(texture);
    return place != nullptr;
}

bool Material::SetVector(std::string_view slot, Vec3 value) {
    if (slot != "_QOffset") return false;
    bend = value;
    return true;
}

// ---- the list of materials -----------------------------------------------------------------------------------------

/// Its pictures are loaded when it is first asked for: there are more halls and balls in the list than anybody sees in a game.
struct Listed {
    std::shared_ptr<Material>                                                 material;
    std::vector<std::pair<std::shared_ptr<Texture> Material::*, std::string>> pictures;
};
// Made at first use, so it does not depend on the order in which static objects of other files are
// set up.
static std::map<std::string, Listed, std::less<>>& Named() {
    static std::map<std::string, Listed, std::less<>> materials;
    return materials;
}

static void ReadMaterial(Element element) {
    Listed listed{std::make_shared<Material>(), {}};
    auto&  material = *listed.material;
    for (const auto& [attribute, place] : {std::pair{"texture", &Material::mainTexture},
                                           {"subTexture", &Material::subTexture},
                                           {"alphaTexture", &Material::alphaTexture}})
        if (element.Has(attribute)) listed.pictures.emplace_back(place, element.Get(attribute));
    // Comes before the values below, because it sets the queue too and would overwrite the one
    // given in the element.
    material.SetShader(element.Get("shader", "unlit"));
    // The first value that cannot be read ends the chain: those after it keep their defaults, and
    // the material is listed all the same.
    if (!element.Read("color", material.color) || !element.Read("offset", material.offset) ||
        !element.Read("bend", material.bend) || !element.Read("mirror", material.mirror) ||
        !element.Read("queue", material.queue) || !element.Read("backdrop", material.isBackdrop))
        LogError("material ", element.Get("name"), " has a value that cannot be read");
    // A later element of the same name replaces the earlier one in the list; whoever holds the
    // earlier material keeps it.
    Named()[std::string(element.Get("name"))] = std::move(listed);
}

// The value is not used: setting it up is what registers the reader and the loader when the
// program starts.
[[maybe_unused]] static const bool registered = [] {
    OnThemeElement("material", ReadMaterial);
    Resources::SetLoader<Material>([](const std::string& name) -> std::shared_ptr<void> {
        if (Named().empty()) LoadTheme("materials");
        const auto found = Named().find(name);
        if (found == Named().end()) return nullptr;
        Listed& listed = found->second;
        // The exchange empties the list, so a second request loads nothing again. A picture that
        // is missing leaves its slot null, and the material is still returned.
        for (const auto& [place, path] : std::exchange(listed.pictures, {})) {
            (*listed.material).*place = Resources::Load<Texture>(path);
            if (!((*listed.material).*place)) LogError("material ", name, ": there is no picture ", path);
        }
        return listed.material;
    });
    return true;
}();

}  // namespace engine
