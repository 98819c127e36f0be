/*
 * Holds the texts by language and then by key, filled by Load from a table with one column for the
 * keys and one for each language. All lookups end in the private Get, which falls back to the key,
 * so before Load each text reads as its own key.
 */
#include "core/DesignDataLocalization.h"

#include "core/Table.h"
#include "engine/text/Localisation.h"

namespace bowling {

/// In the table a line break is written as \n.
static std::string WithLineBreaks(std::string_view text) {
    std::string broken(text);
    // The step of one goes past the line break just put in.
    for (size_t at = 0; (at = broken.find("\\n", at)) != broken.npos; ++at) broken.replace(at, 2, "\n");
    return broken;
}

void DesignDataLocalization::Load() {
    using Row = std::map<std::string_view, std::string>;
    std::vector<Column<Row>> columns;
    const auto               add = [&](std::string_view name) {
        // Rows are keyed by views of the column names, so those strings have to outlive the rows.
        columns.emplace_back(name, [name](Row& row, std::string_view text) { return row[name] = WithLineBreaks(text), true; });
    };
    add("Key");
    for (const std::string& language : Localisation::Languages()) add(language);

    m_dictDataLocalization.clear();
    const auto rows = ReadTable<Row>("New_RefDataLocalization.xts", columns);
    // The key is copied, since each language needs it again; the text is moved, as it is used
    // once.
    for (const std::string& language : Localisation::Languages())
        for (const auto& row : rows) m_dictDataLocalization[language][(*row)["Key"]] = std::move((*row)[language]);
}

std::string DesignDataLocalization::Get(std::string_view key) const { return Get(Localisation::Language(), key); }
std::string DesignDataLocalization::GetEnglish(std::string_view key) const { return Get("English", key); }

std::string DesignDataLocalization::Get(std::string_view language, std::string_view key) const {
    const auto texts = m_dictDataLocalization.find(language);
    if (texts == m_dictDataLocalization.end()) return std::string(key);
    const auto text = texts->second.find(key);
    return text == texts->second.end() ? std::string(key) : text->second;
}

}  // namespace bowling
