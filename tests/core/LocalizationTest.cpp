/*
 * Checks how the language is chosen, kept and announced, and how texts are looked up in it.
 * UILocalizationManager settles the language when it is first created, so the tests prepare the
 * system language and the preferences before asking for its instance. ResetEngine plays the
 * restart: it drops the manager but leaves the preferences. Texts come from a table written into
 * the cache.
 */
#include "core/DesignDataLocalization.h"
#include "core/Drav_Xts.h"
#include "core/UILocalizationManager.h"
#include "engine/loop/Loop.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "engine/templates/Template.h"
#include "engine/text/Font.h"

#include <gtest/gtest.h>

namespace bowling {
namespace {

struct Listener : Component {
    // Notes the language at the moment of the call, which shows that it has already changed when
    // listeners are told.
    void        OnLocalizeEnd() { heard = Localisation::Language(); }
    std::string heard;
    OPERATIONS(OnLocalizeEnd)
};
COMPONENT(Listener, Component)

class Languages : public testing::Test {
protected:
    Languages() {
        Files::UseScratchFolders();
        LoadTheme();
    }
    ~Languages() { ResetEngine(); }

    // The order matters: the manager must be gone, no earlier choice may be stored, and the system
    // language must be set before Instance makes its decision.
    static std::string FirstStart(SystemLanguage system) {
        ResetEngine();
        Preferences::EraseAll();
        Localisation::SetOfSystem(system);
        UILocalizationManager::Instance();
        return Localisation::Language();
    }
};

TEST_F(Languages, FollowTheMachineAtTheFirstStartAndThePlayerAfterwards) {
    EXPECT_EQ(FirstStart(SystemLanguage::Polish), "English");
    EXPECT_EQ(FirstStart(SystemLanguage::ChineseSimplified), "English");
    EXPECT_EQ(FirstStart(SystemLanguage::German), "German");

    auto*      listener = Object::Create("Screen")->Add<Listener>();
    const auto old      = Font::Find("title")->File();
    UILocalizationManager::Instance()->OnLocalize("Korean");
    EXPECT_EQ(listener->heard, "Korean");
    EXPECT_NE(Font::Find("title")->File(), old);
    EXPECT_TRUE(Font::Find("title")->File()->Has(U'한'));

    ResetEngine();  // the next start
    // Sets a different language on purpose, so that Korean can only come back from the stored
    // choice.
    Localisation::SetLanguage("English");
    UILocalizationManager::Instance();
    EXPECT_EQ(Localisation::Language(), "Korean");

    UILocalizationManager::Instance()->OnLocalize("Klingon");  // no table: the keys are shown, in the fonts of before
    EXPECT_EQ(LocalMgr::Get("Rank1"), "Rank1");
    EXPECT_TRUE(Font::Find("title")->File()->Has(U'한'));
}

TEST_F(Languages, ReadTheTextsOfTheTables) {
    DesignDataLocalization texts;
    EXPECT_EQ(texts.Get("A"), "A");
    // The table holds a backslash and an n, which must come out as a line break.
    std::string table = "<T><Node><Key>A</Key><English>two\\nlines</English><German>zwei</German></Node></T>";
    Files::WriteAtomic(Files::CacheFolder() + "/New_RefDataLocalization.xts", Drav_Xts::Decrypt(table));
    texts.Load();
    // Korean is a known language without a text in this row, so the result is empty; for an
    // unknown language the key itself is returned.
    for (const auto& [language, text] :
         {std::pair("English", "two\nlines"), {"German", "zwei"}, {"Korean", ""}, {"Klingon", "A"}}) {
        Localisation::SetLanguage(language);
        EXPECT_EQ(texts.Get("A"), text) << language;
        EXPECT_EQ(texts.GetEnglish("A"), "two\nlines");
        EXPECT_EQ(texts.Get("B"), "B");
    }
}

}  // namespace
}  // namespace bowling
