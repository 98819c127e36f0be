// The texts of the screens in the player's language. A table is a file res/texts/LANGUAGE.txt with lines
// `Key = Text`; what it does not say comes from English.txt, and from Shared.txt what needs no translation.
#pragma once

#include "engine/objects/Action.h"
#include "engine/text/Format.h"

namespace engine {

/// The machine's language, by the numbers that the servers know.
enum class SystemLanguage {
    Afrikaans,
    Arabic,
    Basque,
    Belarusian,
    Bulgarian,
    Catalan,
    Chinese,
    Czech,
    Danish,
    Dutch,
    English,
    Estonian,
    Faroese,
    Finnish,
    French,
    German,
    Greek,
    Hebrew,
    Hungarian,
    Icelandic,
    Indonesian,
    Italian,
    Japanese,
    Korean,
    Latvian,
    Lithuanian,
    Norwegian,
    Polish,
    Portuguese,
    Romanian,
    Russian,
    SerboCroatian,
    Slovak,
    Slovenian,
    Spanish,
    Swedish,
    Thai,
    Turkish,
    Ukrainian,
    Vietnamese,
    ChineseSimplified,
    ChineseTraditional,
    Unknown
};

namespace Localisation {

/// The names of the tables, in the order in which players choose.
const std::vector<std::string>& Languages();
/// English until another is set. A language without a table shows the keys.
const std::string& Language();
void               SetLanguage(std::string_view name);
/// How the present language writes numbers and dates.
const NumberStyle& Style();
/// Raised after each SetLanguage.
extern Event<> OnChanged;

/// The text of the key, or the key itself if there is none.
std::string Get(std::string_view key);
/// With values in it, written as the language does. Nothing in a name counts as markup.
template <class... Values>
requires(sizeof...(Values) > 0) std::string Get(std::string_view key, const Values&... values) {
    const auto plain = []<class Value>(const Value& value) -> FormatValue {
        if constexpr (std::is_convertible_v<const Value&, std::string_view>)
            return EscapeMarkup(value);
        else
            return value;
    };
    return FormatList(Get(key), std::array<FormatValue, sizeof...(values)>{plain(values)...}, Style());
}
bool Has(std::string_view key);

SystemLanguage OfSystem();
/// For tests and headless runs.
void SetOfSystem(SystemLanguage language);

}  // namespace Localisation
}  // namespace engine
