/*
 * Keeps byte strings as files in one folder and finds them again by key. Loading and removing go
 * through the same existence test, which first refuses keys that are no plain file name, and every
 * path is built in one place, so all agree on the spelling. File system errors count as "not
 * there" in that test instead of being thrown.
 */
#include "net/web/WWWCache.h"

#include "engine/storage/Files.h"

#include <filesystem>
#include <fstream>

namespace bowling {

namespace fs = std::filesystem;

const std::string& WWWCache::MakeStringCacheDirectoryPath() {
    if (m_cacheDirectoryPath.empty()) m_cacheDirectoryPath = Files::CacheFolder() + "/cache";
    return m_cacheDirectoryPath;
}

std::string WWWCache::MakeStringCachePath(std::string_view fileName) {
    std::string path = MakeStringCacheDirectoryPath() + '/';
    // Folds only A to Z, so "Face7.PNG" becomes "face7.png" and both spellings meet even where the
    // file system tells them apart.
    for (const char c : fileName) path += c >= 'A' && c <= 'Z' ? static_cast<char>(c + 'a' - 'A') : c;
    return path;
}

void WWWCache::MakeCacheDirectory() {
    std::error_code ignored;
    fs::create_directories(MakeStringCacheDirectoryPath(), ignored);
}

bool WWWCache::IsExistFile(std::string_view fileName) {
    std::error_code ignored;
    return Files::IsPlainName(fileName) && fs::is_regular_file(MakeStringCachePath(fileName), ignored);
}

bool WWWCache::SaveCache(std::string_view fileName, std::string_view bytes, bool isOverlap) {
    // The name is tested here too, because with isOverlap the existence test is skipped.
    if (!Files::IsPlainName(fileName) || (!isOverlap && IsExistFile(fileName))) return false;
    return Files::WriteAtomic(MakeStringCachePath(fileName), bytes);
}

std::optional<std::string> WWWCache::LoadCache(std::string_view fileName) {
    if (!IsExistFile(fileName)) return {};
    return Files::Read(MakeStringCachePath(fileName));
}

bool WWWCache::Remove(std::string_view fileName) {
    std::error_code ignored;
    return IsExistFile(fileName) && fs::remove(MakeStringCachePath(fileName), ignored);
}

// The key is taken by value, since the coroutine outlives the call that started it.
Routine WWWCache::LoadCacheAsync(std::string fileName, CacheCallback cacheCallback) {
    if (!IsExistFile(fileName)) co_return;
    constexpr size_t Piece = 512;
    std::ifstream    file(MakeStringCachePath(fileName), std::ios::binary);
    std::string      bytes;
    while (file) {
        const size_t before = bytes.size();
        bytes.resize(before + Piece);
        file.read(bytes.data() + before, Piece);
        bytes.resize(before + static_cast<size_t>(file.gcount()));
        if (bytes.size() == before) break;
        // A short read sets the fail state; clearing it leaves the end to be found by an empty
        // read. 1200 bytes come as 512, 512 and 176, then nothing.
        file.clear();
        co_await NextFrame();
    }
    cacheCallback(bytes);
}

void WWWCache::ClearCacheFiles() {
    std::error_code ignored;
    // If the folder cannot be opened, the iterator starts at its end and nothing happens.
    // Subfolders stay.
    for (const auto& entry : fs::directory_iterator(MakeStringCacheDirectoryPath(), ignored))
        if (!entry.is_directory(ignored)) fs::remove(entry.path(), ignored);
}

}  // namespace bowling
