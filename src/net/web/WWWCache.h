// Downloads kept as files in the cache folder, one for each key. They stay until the cache is cleared.
#pragma once

#include "engine/objects/Action.h"
#include "engine/objects/Routine.h"

#include <optional>
#include <string>
#include <string_view>

namespace bowling {

using namespace engine;

/// Keys that differ only in case name the same file. A key that could not be the name of a file is never saved nor found.
class WWWCache {
public:
    using CacheCallback = Action<const std::string&>;

    const std::string& MakeStringCacheDirectoryPath();
    std::string        MakeStringCachePath(std::string_view fileName);
    /// The address by which a transfer reads the file.
    std::string MakeStringCacheWWWPath(std::string_view fileName) { return "file:///" + MakeStringCachePath(fileName); }
    void        MakeCacheDirectory();

    bool IsExistFile(std::string_view fileName);
    /// False if it cannot be written, or is there already and may not be replaced. What was there before stays whole.
    bool                       SaveCache(std::string_view fileName, std::string_view bytes, bool isOverlap);
    std::optional<std::string> LoadCache(std::string_view fileName);
    bool                       Remove(std::string_view fileName);
    /// Reads 512 bytes a frame. A missing file calls nobody.
    Routine LoadCacheAsync(std::string fileName, CacheCallback cacheCallback);
    void    ClearCacheFiles();

private:
    std::string m_cacheDirectoryPath;
};

}  // namespace bowling
