#include "core/Table.h"

#include "core/Drav_Xts.h"
#include "core/ResourceManager.h"
#include "engine/formats/TagReader.h"
#include "engine/log/Log.h"

namespace bowling {

std::vector<std::string> SplitList(std::string_view text) {
    std::vector<std::string> items;
    while (!text.empty()) {
        const size_t end = std::min(text.find(','), text.size());
        if (end > 0) items.emplace_back(text.substr(0, end));
        text.remove_prefix(std::min(end + 1, text.size()));
    }
    return items;
}

void ReadRows(std::string_view fileName, std::span<const std::string_view> columns, const std::function<void()>& addRow,
              const std::function<bool(size_t, std::string_view)>& setCell) {
    auto stored = ResourceManager::Instance()->GetCacheData(fileName);
    if (!stored) return LogError("there is no table ", fileName, "; it counts as empty");
    std::string& text = *stored;
    if (!text.starts_with('<')) Drav_Xts::Decrypt(text);  // a built-in table may be left plain
    TagReader reader(text);
    for (int row = 1; reader.Next("Node"); ++row) {
        addRow();
        while (reader.NextIn("Node"))
            for (size_t column = 0; column < columns.size(); ++column)
                if (reader.Name() == columns[column] && !setCell(column, reader.Text()) && !reader.Text().empty())
                    LogWarning(fileName, " row ", row, ": ", columns[column], " cannot be \"", reader.Text(),
                               "\"; its default stays");
    }
}

}  // namespace bowling
