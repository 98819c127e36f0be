#include "engine/formats/KeyTexts.h"
#include "engine/templates/Resources.h"
#include "engine/text/Localisation.h"

#include <gtest/gtest.h>

#include <regex>
#include <set>

namespace bowling {
namespace {

using namespace engine;

std::map<std::string, std::string> Read(const std::string& file) {
    std::map<std::string, std::string> texts;
    for (const auto& [key, text] : ReadKeyTexts(Resources::ReadText("texts/" + file + ".txt").value_or("")))
        EXPECT_TRUE(texts.emplace(key, text).second) << file << " has " << key << " twice";
    return texts;
}

/// Which values a text has room for.
std::set<std::string> Marks(const std::string& text) {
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
            ASSERT_TRUE(english.contains(key)) << language << " " << key;
            EXPECT_EQ(Marks(text), Marks(english[key])) << language << " " << key;
        }
    for (const auto& [key, text] : Read("Shared"))
        EXPECT_TRUE(!text.starts_with('@') || english.contains(text.substr(1))) << key;
}

}  // namespace
}  // namespace bowling
