// Names that stand for something of the theme or the art, looked up only when the name changes.
#pragma once

#include <string>
#include <string_view>

namespace engine {

struct Shape;
struct SpriteArt;
/// Is there a box or picture of that name? Templates ask it, to report what is misspelt.
bool IsKnown(std::string_view name, const Shape*);
bool IsKnown(std::string_view name, const SpriteArt*);

/// `sprite->image = "chip"`. T has a static `Find(name)`; an unknown or empty name is none.
template <class T>
class Named {
public:
    Named() = default;
    Named(std::string_view name) : name(name) {}
    Named(const char* name) : name(name) {}

    const std::string& Name() const { return name; }
    bool               IsEmpty() const { return name.empty(); }

    const T* Find() const {
        if (seen != name) {
            found = T::Find(name);
            seen  = name;
        }
        return found;
    }
    friend bool operator==(const Named& a, const Named& b) { return a.name == b.name; }

private:
    std::string         name;
    mutable std::string seen;
    mutable const T*    found = nullptr;
};
template <class T>
bool ReadValue(std::string_view text, Named<T>& named) {
    named = Named<T>(text);
    return text.empty() || IsKnown(text, static_cast<const T*>(nullptr));
}

}  // namespace engine
