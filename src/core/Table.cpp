/*
 * Reads a table row by row into functions that the caller supplies, after fetching its bytes from
 * ResourceManager and unscrambling them if needed. Cells that cannot be read are logged and
 * counted, and reading goes on, so one bad cell does not cost the rest of the table. A missing
 * table yields no rows.
 */
#include "core/Table.h"

#include "core/Drav_Xts.h"
#include "core/ResourceManager.h"
#include "engine/formats/TagReader.h"
#include "engine/log/Log.h"

#include <atomic>

namespace bowling {

std::vector<std::string> SplitList(std::string_view text) {
    std::vector<std::string> items;
    while (!text.empty()) {
        // Without a further comma the item runs to the end of the text. For "a,,b" the cuts fall
        // at 1, 0 and 1, and the 0 is the dropped empty entry.
        const size_t end = std::min(text.find(','), text.size());
        if (end > 0) items.emplace_back(text.substr(0, end));
        text.remove_prefix(std::min(end + 1, text.size()));
    }
    return items;
}

static std::atomic<int> faults = 0;

int TableFaultsSoFar() { return faults; }

void NoteTableFault(std::string_view fileName, const std::string& fault) {
    ++faults;
    LogWarning(SourceOf(fileName), fault);
}

// New_RefStage.xts becomes Stage.txt.
std::string SourceOf(std::string_view fileName) {
    constexpr std::string_view Beginning = "New_Ref";
    if (fileName.starts_with(Beginning)) fileName.remove_prefix(Beginning.size());
    return std::string(fileName.substr(0, fileName.rfind('.'))) + ".txt";
}

void ReadRows(std::string_view fileName, std::span<const std::string_view> columns, const std::function<void()>& addRow,
              const std::function<bool(size_t, std::string_view)>& setCell) {
    auto stored = ResourceManager::Instance()->GetCacheData(fileName);
    if (!stored) return LogError("there is no table ", fileName, "; it counts as empty");
    std::string& text = *stored;
    if (!text.starts_with('<')) Drav_Xts::Decrypt(text);  // a built-in table may be left plain
    TagReader  reader(text);
    const auto line = [&] {  // each row stands where it does in the file that the build has made the table of
        // Counts the newlines before the reader's position and adds 1: after two of them the line
        // is 3.
        const std::string_view read(text.data(), text.size() - reader.Rest().size());
        return std::to_string(std::ranges::count(read, '\n') + 1);
    };
    while (reader.Next("Node")) {
        addRow();
        for (size_t column = 0; column < columns.size(); ++column)
            if (columns[column] == LineColumn) setCell(column, line());
        // Cells are matched by name, so their order within a row is free and names that the caller
        // did not ask for are skipped.
        while (reader.NextIn("Node"))
            for (size_t column = 0; column < columns.size(); ++column)
                if (reader.Name() == columns[column] && !setCell(column, reader.Text()) && !reader.Text().empty())
                    NoteTableFault(fileName, ":" + line() + ": " + std::string(columns[column]) + " cannot be \"" +
                                                 std::string(reader.Text()) + "\"; its default stays");
    }
}

}  // namespace bowling
