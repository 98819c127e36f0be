/*
 * Checks the lookup of texts by language, the writing of numbers and dates, and the choice of
 * language from the machine's locale. A text is sought in the file of the language, then in the
 * English and shared ones, and its marks are filled afterwards. Language and listeners are shared
 * by the whole process.
 */
#include "engine/storage/Files.h"
#include "engine/templates/Resources.h"
#include "engine/text/Localisation.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {

struct Listener {
    int  changes = 0;
    void OnChanged() { ++changes; }
};

TEST(Localisation, SpeaksTheChosenLanguage) {
    Files::UseScratchFolders();
    const std::string resources = Resources::Folder();
    Resources::SetFolder(Files::DataFolder());
    // The doubled backslash puts a backslash and an n into the file, which Get turns into a line
    // break. The single \n ends the entry.
    Files::WriteAtomic(Files::DataFolder() + "/texts/German.txt", "Hello = Hallo {0},\\n{1:000}\n");
    Files::WriteAtomic(Files::DataFolder() + "/texts/English.txt", "Hello = Hello\nBye = Bye\n");
    Files::WriteAtomic(Files::DataFolder() + "/texts/Shared.txt", "Number = {0}\nHi = @Hello\n");
    Listener listener;
    Localisation::OnChanged += Bind<&Listener::OnChanged>(&listener);
    Localisation::SetLanguage("German");
    EXPECT_EQ(Localisation::Get("Hello", "Zoë", 7), "Hallo Zoë,\n007");
    // "@Hello" in the shared file points to another entry, which is looked up in the chosen
    // language.
    EXPECT_EQ(Localisation::Get("Hi", "Zoë", 7), "Hallo Zoë,\n007");
    EXPECT_EQ(Localisation::Get("Bye") + Localisation::Get("Number", 5), "Bye5");
    // An unknown key is returned as the text itself.
    EXPECT_EQ(Localisation::Get("Unknown"), "Unknown");
    Localisation::SetLanguage("Klingon");
    EXPECT_EQ(Localisation::Get("Hello"), "Hello");
    // A language without a file counts as a change too.
    EXPECT_EQ(listener.changes, 2);
    // The event holds a pointer to the local listener, so it has to be cleared before that goes.
    Localisation::OnChanged.Clear();
    Resources::SetFolder(resources);
}

TEST(Localisation, WritesNumbersAndDatesAsTheLanguageDoes) {
    const DateTime date(2026, 12, 3, 18, 5);
    for (const auto& [language, text] :
         std::vector<std::pair<const char*, std::string>>{{"English", "1,234.5 12/3/2026 6:05 PM"},
                                                          {"German", "1.234,5 03.12.2026 18:05"},
                                                          {"Russian", "1\u00A0234,5 03.12.2026 18:05"}}) {
        Localisation::SetLanguage(language);
        // The pattern is passed as a key. As no entry has that name, it becomes the text and is
        // filled in the manner of the language.
        EXPECT_EQ(Localisation::Get("{0:#,##0.0} {1}", 1234.5, date), text);
    }
    Localisation::SetLanguage("English");
}

TEST(Localisation, KnowsTheMachinesLanguage) {
    // The numeric values are fixed here. The part before the underscore decides, except for
    // Chinese, where the region does too: zh_CN, zh_TW and zh give three different numbers. An
    // unknown language gives 42.
    for (const auto& [locale, number] : std::vector<std::pair<const char*, int>>{{"ko_KR.UTF-8", 23},
                                                                                 {"en_US", 10},
                                                                                 {"C.UTF-8", 10},
                                                                                 {"de", 15},
                                                                                 {"zh_CN.UTF-8", 40},
                                                                                 {"zh_TW", 41},
                                                                                 {"zh", 6},
                                                                                 {"vi_VN", 39},
                                                                                 {"xx", 42}}) {
        // LC_ALL outranks LANG and the other LC_ variables, so the settings of the machine running
        // the test do not matter.
        setenv("LC_ALL", locale, 1);
        EXPECT_EQ(static_cast<int>(Localisation::OfSystem()), number) << locale;
    }
}

}  // namespace
