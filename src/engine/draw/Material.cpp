#include "engine/draw/Material.h"

#include "engine/draw/Shader.h"
#include "engine/log/Log.h"
#include "engine/templates/Resources.h"
#include "engine/templates/Template.h"

namespace engine {

Material::Material() { SetShader("unlit"); }

void Material::SetShader(std::string_view name) {
    shader = FindShader(name);
    if (!shader) {
        LogWarning("there is no shader ", name, "; the surface stays unlit");
        shader = FindShader("unlit");
    }
    queue = shader->queue;
}

bool Material::SetTexture(std::string_view slot, std::shared_ptr<Texture> texture) {
    auto* place = slot == "_MainTex" ? &mainTexture : slot == "_SubTex" ? &subTexture : slot == "_Alpha" ? &alphaTexture : nullptr;
    if (place) *place = std::move(texture);
    return place != nullptr;
}

bool Material::SetVector(std::string_view slot, Vec3 value) {
    if (slot != "_QOffset") return false;
    bend = value;
    return true;
}

// ---- the list of materials -----------------------------------------------------------------------------------------

static std::map<std::string, std::shared_ptr<Material>, std::less<>>& Named() {
    static std::map<std::string, std::shared_ptr<Material>, std::less<>> materials;
    return materials;
}

static void ReadMaterial(Element element) {
    auto       material = std::make_shared<Material>();
    const auto texture  = [&](const char* attribute) {
        if (!element.Has(attribute)) return std::shared_ptr<Texture>();
        auto found = Resources::Load<Texture>(element.Get(attribute));
        if (!found) LogError("material ", element.Get("name"), ": there is no picture ", element.Get(attribute));
        return found;
    };
    material->SetShader(element.Get("shader", "unlit"));
    material->mainTexture  = texture("texture");
    material->subTexture   = texture("subTexture");
    material->alphaTexture = texture("alphaTexture");
    if (!element.Read("color", material->color) || !element.Read("offset", material->offset) || !element.Read("bend", material->bend) ||
        !element.Read("mirror", material->mirror) || !element.Read("queue", material->queue))
        LogError("material ", element.Get("name"), " has a value that cannot be read");
    Named()[std::string(element.Get("name"))] = std::move(material);
}

[[maybe_unused]] static const bool registered = [] {
    OnThemeElement("material", ReadMaterial);
    Resources::SetLoader<Material>([](const std::string& name) -> std::shared_ptr<void> {
        if (Named().empty()) LoadTheme("materials");
        const auto found = Named().find(name);
        return found == Named().end() ? nullptr : found->second;
    });
    return true;
}();

}  // namespace engine
