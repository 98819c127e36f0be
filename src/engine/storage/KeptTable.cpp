#include "engine/storage/KeptTable.h"

#include "engine/log/Log.h"
#include "engine/storage/Files.h"

#include <cstdio>

namespace engine {

static std::optional<Json> ReadTable(const std::string& text) {
    auto table = Json::Parse(text);
    return table && table->IsObject() ? std::move(table) : std::nullopt;
}

Json& KeptTable::Current() {
    std::string now = Files::DataFolder() + "/" + fileName;
    if (now == path) return values;
    path            = std::move(now);
    values          = Json::Object();
    const auto text = Files::Read(path);
    isStored        = text || Files::IsMissing(path);
    if (!isStored) LogError(path, " cannot be read; it stays as it is, and nothing is stored this time");
    const std::string last = path + ".last";
    if (!isStored || (!text && Files::IsMissing(last))) return values;
    if (auto read = ReadTable(text.value_or(""))) {
        Files::WriteAtomic(last, *text);
        return values = std::move(*read);
    }
    if (text) rename(path.c_str(), (path + ".broken").c_str());
    LogError(path, text ? " cannot be read; it was put aside as .broken" : " is gone",
             ", and what it was at the last start takes its place");
    values = ReadTable(Files::Read(last).value_or("")).value_or(Json::Object());
    Save();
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
    remove((path + ".last").c_str());
    Save();
}

}  // namespace engine
