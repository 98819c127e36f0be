#include "engine/templates/Resources.h"

#include "engine/storage/Files.h"

#include <filesystem>

namespace engine::Resources {

namespace fs = std::filesystem;

/// The program lies below the folder in which it was built.
static std::string FindRoot() {
    std::error_code ignored;
    for (fs::path place = fs::read_symlink("/proc/self/exe", ignored); place.has_relative_path();) {
        place = place.parent_path();
        if (fs::is_regular_file(place / "res/settings.txt", ignored)) return place / "res";
    }
    return fs::absolute("res", ignored);
}
static std::string& Root() {
    static std::string folder = FindRoot();
    return folder;
}
const std::string& Folder() { return Root(); }
void               SetFolder(std::string folder) { Root() = std::move(folder); }

static std::map<std::string, std::string> mounted;
void Mount(std::string prefix, std::string folder) { mounted.insert_or_assign(std::move(prefix) + "/", std::move(folder) + "/"); }

/// Where the file of that path would lie, without its extension.
static std::string Place(std::string_view path) {
    for (const auto& [prefix, folder] : mounted)
        if (path.starts_with(prefix)) return folder + std::string(path.substr(prefix.size()));
    return Root() + "/" + std::string(path);
}

static std::map<const void*, Loader>& Loaders() {
    static std::map<const void*, Loader> loaders;
    return loaders;
}
void SetLoader(const void* typeKey, Loader loader) { Loaders()[typeKey] = loader; }

std::shared_ptr<void> Load(const void* typeKey, std::string_view path) {
    static std::map<std::pair<const void*, std::string>, std::shared_ptr<void>, std::less<>> loaded;
    if (!IsSafePath(path)) return nullptr;
    const auto key = std::pair(typeKey, std::string(path));
    if (const auto found = loaded.find(key); found != loaded.end()) return found->second;
    const auto loader = Loaders().find(typeKey);
    if (loader == Loaders().end()) return nullptr;
    std::shared_ptr<void> resource = loader->second(key.second);
    if (resource) loaded.emplace(key, resource);
    return resource;
}

bool IsSafePath(std::string_view path) {
    if (path.empty() || path.front() == '/' || path.find('\\') != path.npos || path.find('\0') != path.npos) return false;
    for (size_t begin = 0; begin <= path.size();) {
        const size_t end = std::min(path.find('/', begin), path.size());
        if (path.substr(begin, end - begin) == "..") return false;
        begin = end + 1;
    }
    return true;
}

std::optional<std::string> FindFile(std::string_view path, std::initializer_list<const char*> extensions) {
    if (!IsSafePath(path)) return {};
    const std::string base = Place(path);
    std::error_code   ignored;
    for (const char* extension : extensions)
        if (fs::is_regular_file(base + extension, ignored)) return base + extension;
    if (fs::is_regular_file(base, ignored)) return base;
    return {};
}

std::optional<std::string> ReadText(std::string_view path) {
    const auto file = FindFile(path, {".xts", ".txt", ".xml"});
    return file ? Files::Read(*file) : std::nullopt;
}

std::vector<std::string> List(std::string_view below, std::string_view extension) {
    std::vector<std::string> paths;
    std::error_code          ignored;
    for (const auto& entry : fs::recursive_directory_iterator(Root() + "/" + std::string(below), ignored)) {
        if (entry.path().extension() != extension) continue;
        paths.push_back(fs::relative(entry.path(), Root()).replace_extension().generic_string());
    }
    std::sort(paths.begin(), paths.end());
    return paths;
}

}  // namespace engine::Resources
