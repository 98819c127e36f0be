// Puts numbers, dates and texts into a text, the same on every machine.
#pragma once

#include "engine/time/DateTime.h"

#include <array>
#include <concepts>
#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

namespace engine {

/// How a language writes numbers and dates.
struct NumberStyle {
    std::string_view group = ",", point = ".";
    std::string_view date;  ///< the pattern of dates that name none; empty is that of DateTime::ToText
};

/// What can be put into a text.
class FormatValue {
public:
    FormatValue(std::integral auto value) : value(static_cast<int64_t>(value)) {}
    FormatValue(char value) : value(std::string(1, value)) {}
    FormatValue(float value) : value(value) {}
    FormatValue(double value) : value(value) {}
    FormatValue(const char* value) : value(std::string(value)) {}
    FormatValue(std::string_view value) : value(std::string(value)) {}
    FormatValue(std::string value) : value(std::move(value)) {}
    FormatValue(DateTime value) : value(value) {}

    std::string Write(std::string_view pattern, const NumberStyle& style = {}) const;

private:
    std::variant<int64_t, float, double, std::string, DateTime> value;
};

/// Replaces the marks {0}, {1:pattern} ... by the values. A mark without a value stays as it is, {{ stands for a brace.
///
///     0, 000, D3     at least so many digits: 5 reads 005       n0, #,##0   1,234 and 0
///     00.00          two decimals                               #,###       1,234; 0 reads as an empty text
///     0.##           at most two decimals                       none        floats with seven digits
///     th             the English 1st, 2nd, 3rd, 4th
///     yyyy MM dd HH (hh) mm ss tt    the parts of a date       MMM       the English Jan, Feb
std::string FormatList(std::string_view text, std::span<const FormatValue> values, const NumberStyle& style = {});

template <class... Values>
std::string Format(std::string_view text, const Values&... values) {
    return FormatList(text, std::array<FormatValue, sizeof...(values)>{FormatValue(values)...});
}

/// For a name or a text from outside that is put into a marked-up one: nothing in it counts as markup then.
std::string EscapeMarkup(std::string_view text);

}  // namespace engine
