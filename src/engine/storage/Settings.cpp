#include "engine/storage/Settings.h"

#include "engine/formats/Cipher.h"
#include "engine/formats/KeyTexts.h"
#include "engine/log/Log.h"
#include "engine/objects/Fields.h"
#include "engine/storage/Files.h"
#include "engine/templates/Resources.h"
#include "engine/text/Words.h"

#include <mutex>

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>
#include <filesystem>

namespace engine::Settings {

namespace {

using Table = std::map<std::string, std::string, std::less<>>;

std::string RandomText(size_t length, std::string_view characters) {
    std::string text = RandomBytes(length);
    for (char& c : text) c = characters[static_cast<uint8_t>(c) % characters.size()];
    return text;
}

/// The secret that a default like "random digits 16" asks for; none if it is an ordinary value.
std::optional<std::string> MakeSecret(std::string_view wish) {
    for (const auto& [kind, characters] : {std::pair("random digits ", "0123456789"),
                                           {"random letters ", "abcdefghijklmnopqrstuvwxyz"},
                                           {"random hex ", "0123456789abcdef"}}) {
        int length = 0;
        if (wish.starts_with(kind) && ReadValue(wish.substr(strlen(kind)), length) && length > 0 && length <= 1024)
            return RandomText(static_cast<size_t>(length), characters);
    }
    return {};
}

/// A file that was cut off ends in the middle of a secret, which the other side would refuse: it goes, and a new one is made.
void DropTornEnd(std::string& ownLines, const Table& defaults) {
    if (ownLines.ends_with('\n')) return;
    const size_t last = ownLines.rfind('\n') + 1;
    for (const auto& [key, text] : ReadKeyTexts(ownLines.substr(last))) {
        const auto wish  = defaults.find(key);
        const auto whole = wish == defaults.end() ? std::nullopt : MakeSecret(wish->second);
        if (whole && text.size() < whole->size()) ownLines.erase(last);
    }
}

/// Keeps other processes out while it lives: game and servers start together and must agree on the secrets.
class FolderLock {
public:
    explicit FolderLock(const std::string& folder) {
        std::error_code ignored;
        std::filesystem::create_directories(folder, ignored);
        file = open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
        if (file >= 0) flock(file, LOCK_EX);
    }
    ~FolderLock() {
        if (file >= 0) close(file);
    }
    FolderLock(const FolderLock&) = delete;

private:
    int file;
};

/// Whoever mistypes a setting hears of it: one that nobody knows, or a text where a number belongs.
bool MakesSense(const Table& table, const std::string& key, const std::string& text, const std::string& place) {
    const auto known  = table.find(key);
    int        number = 0;
    if (known == table.end()) return LogWarning(place, ": there is no setting ", key), false;
    if (text.empty() || !ReadValue(known->second, number) || ReadValue(text, number)) return true;
    LogWarning(place, ": ", key, " needs a number and not \"", text, "\"; it stays ", known->second);
    return false;
}

/// "CupPeople: 2", say.
void WarnOfLinesThatSetNothing(std::string_view lines, const std::string& path) {
    for (std::string_view left = lines; !left.empty();) {
        const size_t           end  = std::min(left.find('\n'), left.size());
        const std::string_view line = Trimmed(left.substr(0, end));
        left.remove_prefix(std::min(end + 1, left.size()));
        if (!line.empty() && !line.starts_with('#') && line.find('=') == line.npos)
            LogWarning(path, ": \"", line, "\" sets nothing; a setting is written as KEY = VALUE");
    }
}

Table Load(bool& isUsable) {
    Table table;
    for (auto& [key, text] : ReadKeyTexts(Resources::ReadText("settings.txt").value_or(""))) table[key] = std::move(text);

    const FolderLock  lock(Files::SharedFolder());
    const std::string path     = Files::SharedFolder() + "/settings.txt";
    const auto        stored   = Files::Read(path);
    std::string       ownLines = stored.value_or("");
    isUsable                   = stored || Files::IsMissing(path);
    if (!isUsable) LogError(path, " cannot be read; it stays as it is");
    DropTornEnd(ownLines, table);
    WarnOfLinesThatSetNothing(ownLines, path);
    for (auto& [key, text] : ReadKeyTexts(ownLines))
        if (MakesSense(table, key, text, path)) table[key] = std::move(text);

    const size_t before = ownLines.size();
    for (auto& [key, text] : table) {
        auto secret = MakeSecret(text);
        if (!secret) continue;
        text = std::move(*secret);
        if (!ownLines.empty() && !ownLines.ends_with('\n')) ownLines += '\n';
        ownLines += key + " = " + text + "\n";
    }
    if (!isUsable || ownLines.size() == before) return table;
    isUsable = Files::WriteAtomic(path, ownLines, Files::Care::SurvivesPowerCut);
    if (isUsable)
        LogInfo("missing secrets were made and stored in ", path);
    else
        LogError("new secrets cannot be stored in ", path);
    return table;
}

std::mutex  guard;
Table       values, overridden;
std::string loadedFrom;  // the folder of the values
bool        isUsable = true;

void LoadOnce() {
    if (loadedFrom == Files::SharedFolder()) return;
    loadedFrom = Files::SharedFolder();
    values     = Load(isUsable);
    std::erase_if(overridden, [](const auto& one) { return !MakesSense(values, one.first, one.second, "the command line"); });
}

}  // namespace

std::string Text(std::string_view key) {
    const std::lock_guard lock(guard);
    if (const auto found = overridden.find(key); found != overridden.end()) return found->second;
    LoadOnce();
    const auto found = values.find(key);
    return found == values.end() ? std::string() : found->second;
}

int Number(std::string_view key) {
    int value = 0;
    return ReadValue(Text(key), value) ? value : 0;
}

bool AreUsable() {
    const std::lock_guard lock(guard);
    LoadOnce();
    return isUsable;
}

void Override(std::string_view key, std::string_view value) {
    const std::lock_guard lock(guard);
    overridden.insert_or_assign(std::string(key), value);
}

}  // namespace engine::Settings
