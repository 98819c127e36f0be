/*
 * Keeps the texts of one language at a time and answers by key, and tells which language the
 * machine speaks. The table is read from the files when a text is first asked for, and dropped
 * when the language changes; listeners of OnChanged then ask again and cause the new one to be
 * read. The machine's language is separate from that: it comes from the environment or from a
 * value set by hand, and does not choose the table by itself.
 */
#include "engine/text/Localisation.h"

#include "engine/formats/KeyTexts.h"
#include "engine/log/Log.h"
#include "engine/templates/Resources.h"

#include <stdlib.h>

namespace engine::Localisation {

namespace {

using Table = std::map<std::string, std::string, std::less<>>;

/// What a language does not say reads as in English; Shared.txt holds what reads the same in all, and keys with the text of
/// another: `Key = @Other`.
Table Load(const std::string& language) {
    Table table;
    if (!Resources::FindFile("texts/" + language, {".txt"})) {
        LogWarning("there are no texts in ", language, "; the screens show their keys");
        return table;
    }
    // Later files overwrite earlier ones, so the language wins over English, and English over
    // Shared.
    for (const std::string& file : {std::string("Shared"), std::string("English"), language})
        for (auto& [key, text] : ReadKeyTexts(Resources::ReadText("texts/" + file + ".txt").value_or("")))
            table[key] = std::move(text);
    // Runs after all files are read, so that a reference from Shared or English finds the text of
    // the chosen language. One whose target does not exist keeps its at sign and name.
    for (auto& [key, text] : table)
        if (text.starts_with('@'))
            if (const auto other = table.find(std::string_view(text).substr(1)); other != table.end()) text = other->second;
    return table;
}

std::string          language = "English";
std::optional<Table> texts;  // of that language, once a text was asked for

// The reference holds until the next SetLanguage; Get hands out copies for that reason.
const Table& Texts() {
    if (!texts) texts = Load(language);
    return *texts;
}

// Goes before the environment once it is set.
std::optional<SystemLanguage> chosen;

/// From the locale's name, such as de_DE.UTF-8.
SystemLanguage FromLocale(std::string_view locale) {
    // In the order of SystemLanguage, because the place in this list is cast to the enumeration:
    // de is at 15, as German is. A new code must go in at the same place in both.
    static constexpr std::string_view Codes[] = {
        "af", "ar", "eu", "be", "bg", "ca", "zh", "cs", "da", "nl", "en", "et", "fo", "fi", "fr", "de", "el", "he", "hu", "is",
        "id", "it", "ja", "ko", "lv", "lt", "nb", "pl", "pt", "ro", "ru", "sr", "sk", "sl", "es", "sv", "th", "tr", "uk", "vi"};
    // The region tells the two Chinese scripts apart, so this must happen before it is cut off.
    // Other regions, and zh alone, give plain Chinese.
    if (locale.starts_with("zh_CN") || locale.starts_with("zh_SG")) return SystemLanguage::ChineseSimplified;
    if (locale.starts_with("zh_TW") || locale.starts_with("zh_HK")) return SystemLanguage::ChineseTraditional;
    // Cuts de_DE.UTF-8 to de, and C.UTF-8 to C.
    std::string_view code = locale.substr(0, locale.find_first_of("_.@"));
    if (code == "C" || code == "POSIX") return SystemLanguage::English;
    if (code == "no" || code == "nn") code = "nb";
    if (code == "hr" || code == "bs") code = "sr";
    const auto found = std::find(std::begin(Codes), std::end(Codes), code);
    return found == std::end(Codes) ? SystemLanguage::Unknown : static_cast<SystemLanguage>(found - std::begin(Codes));
}

}  // namespace

Event<> OnChanged;

const std::vector<std::string>& Languages() {
    // Each name is also the name of the file below texts/ and the key in Style, so the spelling
    // must agree in all three.
    static const std::vector<std::string> languages = {"English",  "French",  "Spanish", "Portuguese", "Italian", "Russian",
                                                       "Japanese", "Chinese", "Turkish", "German",     "Korean"};
    return languages;
}
const std::string& Language() { return language; }

const NumberStyle& Style() {
    constexpr const char*                                Space  = "\u00A0";  // at which no line breaks
    static const std::map<std::string_view, NumberStyle> styles = {
        {"English", {",", ".", "M/d/yyyy h:mm tt"}},   {"French", {Space, ",", "dd/MM/yyyy HH:mm"}},
        {"Spanish", {".", ",", "dd/MM/yyyy HH:mm"}},   {"Portuguese", {".", ",", "dd/MM/yyyy HH:mm"}},
        {"Italian", {".", ",", "dd/MM/yyyy HH:mm"}},   {"Russian", {Space, ",", "dd.MM.yyyy HH:mm"}},
        {"Japanese", {",", ".", "yyyy/MM/dd HH:mm"}},  {"Chinese", {",", ".", "yyyy/MM/dd HH:mm"}},
        {"Turkish", {".", ",", "dd.MM.yyyy HH:mm"}},   {"German", {".", ",", "dd.MM.yyyy HH:mm"}},
        {"Korean", {",", ".", "yyyy. MM. dd. HH:mm"}},
    };
    // For languages without an entry: comma, point, and dates as DateTime::ToText writes them.
    static const NumberStyle plain;
    const auto               found = styles.find(language);
    return found == styles.end() ? plain : found->second;
}

// The old table must be gone before the event is raised, or listeners would get texts of the
// former language. The event comes even if the name is the same.
void SetLanguage(std::string_view name) {
    language = name;
    texts.reset();
    OnChanged();
}

std::string Get(std::string_view key) {
    const auto found = Texts().find(key);
    return found == Texts().end() ? std::string(key) : found->second;
}
bool Has(std::string_view key) { return Texts().contains(key); }

// The first variable that is set and not empty decides, even if its language turns out to be
// Unknown. Without any, it is English.
SystemLanguage OfSystem() {
    if (chosen) return *chosen;
    for (const char* variable : {"LC_ALL", "LC_MESSAGES", "LANG"})
        if (const char* locale = getenv(variable); locale && *locale) return FromLocale(locale);
    return SystemLanguage::English;
}
// The parameter hides the variable of the same name: the language of the texts does not change.
void SetOfSystem(SystemLanguage language) { chosen = language; }

}  // namespace engine::Localisation
