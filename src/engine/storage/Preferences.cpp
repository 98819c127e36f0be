#include "engine/storage/Preferences.h"

#include "engine/storage/KeptTable.h"

namespace engine::Preferences {

static KeptTable& Table() {
    static KeptTable table("preferences.json");
    return table;
}

int32_t     Get(std::string_view key, int32_t fallback) { return Table().Get(key).To(fallback); }
std::string Get(std::string_view key, std::string_view fallback) {
    const Json& value = Table().Get(key);
    return value.IsText() ? value.Text() : std::string(fallback);
}
void Set(std::string_view key, int32_t value) { Table().Set(key, value); }
void Set(std::string_view key, std::string_view value) { Table().Set(key, value); }
void Erase(std::string_view key) { Table().Erase(key); }
void EraseAll() { Table().EraseAll(); }

}  // namespace engine::Preferences
