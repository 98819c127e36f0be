#include "engine/storage/Credentials.h"

#include "engine/storage/KeptTable.h"

namespace engine::Credentials {

static KeptTable& Table() {
    static KeptTable table("credentials.json");
    return table;
}

void        Put(std::string_view key, std::string_view secret) { Table().Set(key, secret); }
std::string Get(std::string_view key) { return Table().Get(key).Text(); }
void        Erase(std::string_view key) { Table().Erase(key); }
void        EraseAll() { Table().EraseAll(); }

}  // namespace engine::Credentials
