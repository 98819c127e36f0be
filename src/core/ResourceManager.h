// The data files: the copies that ship with the game and the newer ones that servers hand out.
#pragma once

#include "core/SceneComponent.h"

#include <optional>

namespace bowling {

class ResourceManager : public OVSingleton<ResourceManager> {
public:
    /// The scrambled bytes of a data file: the downloaded copy, else the built-in one. A damaged download is deleted. To
    /// read a table, use ReadTable.
    std::optional<std::string> GetCacheData(std::string_view filePath);
};

}  // namespace bowling
