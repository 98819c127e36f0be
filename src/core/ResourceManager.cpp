#include "core/ResourceManager.h"

#include "core/CommonDefine.h"
#include "core/Drav_Xts.h"
#include "engine/formats/TagReader.h"
#include "engine/storage/Files.h"
#include "engine/templates/Resources.h"
#include "engine/text/Trim.h"
#include "engine/text/Unicode.h"

#include <filesystem>

namespace bowling {

/// Is it a table from its first to its last byte? Half-written files and those of another word are not.
static bool IsWholeTable(std::string bytes) {
    const std::string_view text = Trimmed(Drav_Xts::Decrypt(bytes));
    if (!text.starts_with('<') || !text.ends_with('>') || !IsUtf8(text)) return false;
    TagReader                     reader(text);
    std::vector<std::string_view> open;
    bool                          hasElement = false;
    while (reader.Next()) {
        hasElement = true;
        if (reader.IsOpening()) {
            open.push_back(reader.Name());
        } else {
            if (open.empty() || open.back() != reader.Name()) return false;
            open.pop_back();
        }
    }
    return hasElement && open.empty();
}

std::optional<std::string> ResourceManager::GetCacheData(std::string_view filePath) {
    const std::string cached = Files::CacheFolder() + "/" + std::string(filePath);
    if (auto bytes = Files::IsPlainName(filePath) ? Files::Read(cached) : std::nullopt) {
        if (IsWholeTable(*bytes)) return bytes;
        LogWarning("the downloaded ", filePath, " is damaged; it is deleted and the built-in one serves");
        std::error_code ignored;
        std::filesystem::remove(cached, ignored);
    }
    return Resources::ReadText(CommonDefine::cstXTS_Path + std::string(filePath.substr(0, filePath.rfind('.'))));
}

}  // namespace bowling
