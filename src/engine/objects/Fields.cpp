/*
 * Parses text into values and keeps the tables through which component classes, their fields and
 * their operations are found by name. Two maps are shared state: theme colours and registered
 * classes. A class is registered first; creating its first component then runs the describe
 * functions, which reach FieldList::Put for each listed field. Until that has happened, lookups of
 * fields and operations in the class find nothing.
 */
#include "engine/objects/Fields.h"

#include "engine/log/Log.h"
#include "engine/objects/Object.h"
#include "engine/text/Words.h"

#include <charconv>
#include <unordered_map>

namespace engine {

// ---- values --------------------------------------------------------------------------------------------------------

template <class T>
static bool ReadNumber(std::string_view text, T& value) {
    text = Trimmed(text);
    // from_chars accepts a minus but no leading plus.
    if (text.starts_with('+')) text.remove_prefix(1);
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    // The number must fill the whole text, so "12px" fails although 12 was parsed.
    return error == std::errc() && end == text.data() + text.size();
}

/// As many numbers as there are places at most; how many were read, or -1 if something else stands there.
static int ReadNumbers(std::string_view text, std::span<float> values) {
    int count = 0;
    for (text = Trimmed(text); !text.empty(); text = Trimmed(text)) {
        const size_t end = std::min(text.find_first_of(" ,"), text.size());
        // Fails on one number too many as well, so "1 2 3" for two places gives -1, not 2.
        if (count == static_cast<int>(values.size()) || !ReadNumber(text.substr(0, end), values[static_cast<size_t>(count)]))
            return -1;
        // Drops one separator along with the number; the trim in the loop header takes further
        // spaces. "1, 2" therefore gives two numbers, while "1,,2" leaves an empty part and fails.
        text.remove_prefix(std::min(end + 1, text.size()));
        ++count;
    }
    return count;
}

bool ReadValue(std::string_view text, bool& value) {
    text  = Trimmed(text);
    value = text == "yes" || text == "true" || text == "1";
    return value || text == "no" || text == "false" || text == "0";
}
bool ReadValue(std::string_view text, int& value) { return ReadNumber(text, value); }
bool ReadValue(std::string_view text, int64_t& value) { return ReadNumber(text, value); }
bool ReadValue(std::string_view text, uint32_t& value) { return ReadNumber(text, value); }
bool ReadValue(std::string_view text, float& value) { return ReadNumber(text, value); }
// Takes the text as it stands, surrounding spaces included, and cannot fail.
bool ReadValue(std::string_view text, std::string& value) { return value = text, true; }
bool ReadValue(std::string_view text, Vec2& value) {
    std::array<float, 2> v{};
    const int            count = ReadNumbers(text, v);
    // A single number serves for both places: "3" becomes (3, 3).
    value                      = {v[0], count == 1 ? v[0] : v[1]};
    return count > 0;
}
bool ReadValue(std::string_view text, Vec3& value) {
    std::array<float, 3> v{value.x, value.y, value.z};  // "x y" leaves z
    const int            count = ReadNumbers(text, v);
    value                      = {v[0], v[1], v[2]};
    return count >= 2;
}
bool ReadValue(std::string_view text, Rect& value) {
    std::array<float, 4> v{};
    const int            count = ReadNumbers(text, v);
    value                      = {v[0], v[1], v[2], v[3]};
    return count == 4;
}

static std::unordered_map<std::string, Color>& NamedColors() {
    static std::unordered_map<std::string, Color> colors;
    return colors;
}
void SetNamedColor(std::string name, Color color) { NamedColors()[std::move(name)] = color; }

bool ReadValue(std::string_view text, Color& value) {
    text = Trimmed(text);
    // Names go first, so a theme colour whose name is also valid hex wins over the hex reading.
    if (const auto named = NamedColors().find(std::string(text)); named != NamedColors().end())
        return value = named->second, true;
    unsigned number         = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number, 16);
    if (error != std::errc() || end != text.data() + text.size() || (text.size() != 6 && text.size() != 8)) return false;
    // With eight digits the lowest byte is the alpha: FF800080 splits into FF8000 and 128 / 255,
    // about 0.5.
    value = text.size() == 6 ? Color::Hex(number) : Color::Hex(number >> 8, static_cast<float>(number & 255) / 255);
    return true;
}

// ---- fields and classes --------------------------------------------------------------------------------------------

void FieldList::Put(const void* owner, std::string_view& names, const void* field, const FieldType* type, bool optional) {
    constexpr std::string_view Mark = "OPTIONAL(";
    const size_t               end  = std::min(names.find(','), names.size());
    std::string_view           name = Trimmed(names.substr(0, end));
    names.remove_prefix(std::min(end + 1, names.size()));
    // Strips the wrapper and its closing bracket: "OPTIONAL(btnNo)" has 15 characters, less 9 for
    // the mark and 1 for the bracket, which leaves the 5 of "btnNo".
    if (name.starts_with(Mark)) name = Trimmed(name.substr(Mark.size(), name.size() - Mark.size() - 1));
    // Measured on one sample, the distance holds for every instance of the class, which is how
    // Field::In finds the field again.
    const auto offset = static_cast<const char*>(field) - static_cast<const char*>(owner);
    fields.push_back({name, static_cast<size_t>(offset), optional, type});
}

Linked* FindForField(Object& object, const void* typeKey) {
    if (typeKey == &TypeKey<Object>) return &object;
    // The first match in component order wins, and a derived class matches its base's key.
    for (Component* component : object.Components())
        if (component->Class().Is(typeKey)) return component;
    return nullptr;
}

namespace detail {
// The void pointer must have been made from a Linked pointer, so it goes back to that type before
// the cast down.
Component* AsComponent(void* linked) { return static_cast<Component*>(static_cast<Linked*>(linked)); }
Linked*    AsLinked(Component* component) { return component; }
std::pair<Component*, const Operation*> FindOperation(std::string_view name, TemplateScope& scope) {
    Component* owner = scope.OwnerOf(name);
    return {owner, owner ? owner->Class().FindOperation(name) : nullptr};
}
}  // namespace detail

static std::unordered_map<std::string_view, const ClassInfo*>& ClassesByName() {
    // Local to the function so that it exists on first use: registrations are static objects in
    // various source files, whose order of initialisation is not fixed. Keys are views, so names
    // must outlive the map.
    static std::unordered_map<std::string_view, const ClassInfo*> classes;
    return classes;
}

bool ClassInfo::Is(const void* typeKey) const {
    for (const ClassInfo* info = this; info; info = info->base)
        if (info->key == typeKey) return true;
    // A chain can end before Component, as with a class that was never registered and so has no
    // base; it still counts as one.
    return typeKey == &TypeKey<Component>;
}

const Field* ClassInfo::FindField(std::string_view name) const {
    // A class's own fields stand before those of its bases, so its own field hides an inherited
    // one of the same name.
    for (const Field& field : fields)
        if (field.name == name) return &field;
    return nullptr;
}

const Operation* ClassInfo::FindOperation(std::string_view name) const {
    for (const Operation& operation : operations)
        if (operation.name == name) return &operation;
    return nullptr;
}

const ClassInfo* ClassInfo::Find(std::string_view name) {
    const auto found = ClassesByName().find(name);
    return found == ClassesByName().end() ? nullptr : found->second;
}

void ClassInfo::Register(ClassInfo& info) {
    // emplace leaves an existing entry alone: the first class keeps the name and the second is
    // only logged.
    if (!ClassesByName().emplace(info.name, &info).second) LogError("two component classes are called ", info.name);
}

Component* ClassInfo::Create(const ClassInfo& info) {
    // Needs a class with a create function, which abstract ones lack. The constructor runs before
    // info is set, so it cannot use Class().
    Component* component = info.create();
    component->info      = &info;
    // Describing needs a live instance to measure offsets on, hence after creation. It appends to
    // the lists, so a second run would enter everything twice.
    if (!info.described) {
        auto& mutableInfo     = const_cast<ClassInfo&>(info);
        mutableInfo.described = true;
        // Goes from the class up to its bases, and each level writes into this class's own lists,
        // so a lookup needs no walk up the chain.
        for (const ClassInfo* level = &info; level; level = level->base)
            if (level->describe) level->describe(*component, mutableInfo);
    }
    return component;
}

}  // namespace engine
