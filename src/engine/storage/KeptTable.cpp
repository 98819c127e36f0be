#include "engine/storage/KeptTable.h"

#include "engine/log/Log.h"
#include "engine/storage/Files.h"

#include <cstdio>

namespace engine {

Json& KeptTable::Current() {
    std::string now = Files::DataFolder() + "/" + fileName;
    if (now == path) return values;
    path            = std::move(now);
    values          = Json::Object();
    const auto text = Files::Read(path);
    isStored        = text || Files::IsMissing(path);
    if (!isStored) LogError(path, " cannot be read; it stays as it is, and nothing is stored this time");
    if (!text) return values;
    if (auto read = Json::Parse(*text); read && read->IsObject()) return values = std::move(*read);
    rename(path.c_str(), (path + ".broken").c_str());
    LogError(path, " cannot be read; it was put aside as .broken, and an empty one takes its place");
    return values;
}

void KeptTable::Save() {
    if (isStored) Files::WriteAtomic(path, values.Write(), Files::Care::SurvivesPowerCut);
}

void KeptTable::Set(std::string_view key, Json value) {
    if (Get(key) == value) return;
    values.Set(key, std::move(value));
    Save();
}
void KeptTable::Erase(std::string_view key) {
    if (!Current().Find(key)) return;
    values.Erase(key);
    Save();
}
void KeptTable::EraseAll() {
    Current() = Json::Object();
    Save();
}

}  // namespace engine
