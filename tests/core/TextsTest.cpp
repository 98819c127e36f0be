/*
 * Checks the texts and tables of the game themselves, not the code that reads them. Translations
 * are held against English: their keys must exist there and their numbered marks must agree. Names
 * used by the other tables must be keys of the localisation table. Failures name the language or
 * table and the key, so the entry can be found.
 */
#include "core/Table.h"
#include "engine/formats/KeyTexts.h"
#include "engine/templates/Resources.h"
#include "engine/text/Localisation.h"

#include <gtest/gtest.h>

#include <regex>
#include <set>

namespace bowling {
namespace {

using namespace engine;

// A file that cannot be read gives an empty map, so the size check on English keeps the comparison
// from running against nothing.
std::map<std::string, std::string> Read(const std::string& file) {
    std::map<std::string, std::string> texts;
    for (const auto& [key, text] : ReadKeyTexts(Resources::ReadText("texts/" + file + ".txt").value_or("")))
        EXPECT_TRUE(texts.emplace(key, text).second) << file << " has " << key << " twice";
    return texts;
}

/// Which values a text has room for.
std::set<std::string> Marks(const std::string& text) {
    // The closing brace is left out of the pattern, so "{0}" and "{0:N0}" both yield "0". Order
    // and repeats vanish in the set, as a translation may move a value.
    static const std::regex mark(R"(\{(\d+))");
    std::set<std::string>   marks;
    for (std::sregex_iterator it(text.begin(), text.end(), mark), end; it != end; ++it) marks.insert((*it)[1]);
    return marks;
}

TEST(Texts, TranslationsHaveRoomForTheSameValues) {
    auto english = Read("English");
    ASSERT_GT(english.size(), 400u);
    for (const std::string& language : Localisation::Languages())
        for (const auto& [key, text] : Read(language)) {
            // Has to come before english[key], which would otherwise add an empty text for an
            // unknown key.
            ASSERT_TRUE(english.contains(key)) << language << " " << key;
            EXPECT_EQ(Marks(text), Marks(english[key])) << language << " " << key;
        }
    // A shared text such as "@Name" refers to the English key "Name", which must exist.
    for (const auto& [key, text] : Read("Shared")) EXPECT_TRUE(!text.starts_with('@') || english.contains(text.substr(1))) << key;
}

TEST(Texts, TheNamesInTheTablesCanBeReadInAllLanguages) {
    std::set<std::string> keys;
    struct Row {
        std::string                        key;
        std::map<std::string, std::string> languages;
    };
    std::vector<Column<Row>> columns{{"Key", &Row::key}};
    // The comma stores the cell and then returns true to report it as read.
    for (const std::string& language : Localisation::Languages())
        columns.emplace_back(language, [&](Row& row, std::string_view text) { return row.languages[language] = text, true; });
    for (const auto& row : ReadTable<Row>("New_RefDataLocalization.xts", columns)) {
        EXPECT_EQ(row->languages.size(), Localisation::Languages().size()) << row->key;
        for (const auto& [language, text] : row->languages)
            EXPECT_EQ(Marks(text), Marks(row->languages["English"])) << language << " " << row->key;
        EXPECT_TRUE(keys.insert(row->key).second) << row->key << " stands there twice";
    }
    // "Ball" becomes New_RefBall.xts. Only its Name column is read, into the field that held the
    // key above.
    for (const char* table : {"Ball", "Pin", "Lane", "Interior", "Stage"})
        for (const auto& row : ReadTable<Row>("New_Ref" + std::string(table) + ".xts", {{"Name", &Row::key}}))
            EXPECT_TRUE(keys.contains(row->key)) << table << " names " << row->key;
}

}  // namespace
}  // namespace bowling
