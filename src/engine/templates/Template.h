// Screens, slots, lane objects and scenes are XML files below res/: read once, kept as an original, copied at need.
#pragma once

#include "engine/objects/Object.h"
#include "engine/templates/Element.h"

namespace engine {

/// A file that was read. Fields of type std::shared_ptr<Template> are set by path.
class Template {
public:
    /// None if there is no such file; faults in it are logged with file and line.
    static std::shared_ptr<Template> Load(std::string_view path);
    /// From text, for tests and for what the game makes up itself.
    static std::shared_ptr<Template> Parse(std::string_view xml, std::string name);

    /// The original: inactive for good, never woken.
    Object*                         Original() const { return original; }
    const std::vector<std::string>& Faults() const { return faults; }

    Object* Copy(Object* parent = nullptr) const { return original ? original->Copy(parent) : nullptr; }
    template <class T>
    T* Copy(Object* parent = nullptr) const {
        Object* copy = Copy(parent);
        return copy ? copy->Get<T>() : nullptr;
    }

private:
    friend class TemplateReader;
    Ref<Object>              original;
    std::vector<std::string> faults;
};

/// Elements that are neither objects nor rows of a list field, such as <clip>: the module that knows them adds them to
/// the object they stand in. Returns what is wrong, or an empty text.
using ElementReader = std::string (*)(Element element, Object& object, TemplateScope& scope);
void OnTemplateElement(std::string name, ElementReader reader);

/// Loads every template below res/ and returns all faults.
std::vector<std::string> CheckTemplates();

/// The one file of colours, styles and shapes. Modules read their own elements of it.
void LoadTheme(std::string_view path = "theme");
void OnThemeElement(std::string name, void (*reader)(Element element));

}  // namespace engine
