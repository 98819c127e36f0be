/*
 * Turns values into text by small patterns and puts them into the marks of a longer text.
 * FormatList walks the text and hands each mark's pattern to FormatValue::Write, which picks a
 * writer by the kind of value. Numbers with a pattern become a Decimal, are rounded on their
 * digits and are then laid out as the pattern's Layout asks; dates are written letter run by
 * letter run. Separators and the date pattern come from the NumberStyle passed along, so no global
 * locale plays a part.
 */
#include "engine/text/Format.h"

#include <charconv>

namespace engine {

namespace {

/// A number as its decimal digits: 0.digits times ten to the power of point.
struct Decimal {
    // May hold trailing zeros, and is empty once Round has cut everything off; At reads what is
    // missing as zeros.
    std::string digits;
    // 1.005 is the digits 1005 with point 1, and 0.05 is the digit 5 with point -1.
    int         point      = 0;
    bool        isNegative = false;

    explicit Decimal(int64_t value) : isNegative(value < 0) {
        const auto magnitude = static_cast<uint64_t>(value);
        // Negating as unsigned also works for the smallest int64_t, whose magnitude has no signed
        // counterpart.
        digits               = std::to_string(isNegative ? 0 - magnitude : magnitude);
        point                = static_cast<int>(digits.size());
    }
    /// Only so many digits count as the type can keep, so that 1.005 rounds as it reads.
    Decimal(double value, int precision) : isNegative(value < 0) {
        // The text reads like 1.00500000000000e+00. The precision has to be at least 2, or there
        // would be no point to erase below.
        char       text[40];
        const auto end = std::to_chars(text, std::end(text), std::abs(value), std::chars_format::scientific, precision - 1).ptr;
        std::string_view written  = {text, static_cast<size_t>(end - text)};
        const size_t     exponent = written.find('e');
        digits                    = written.substr(0, exponent);
        digits.erase(1, 1);  // the point
        // std::from_chars takes a minus but no plus, so a plus is skipped together with the e.
        written.remove_prefix(exponent + (written[exponent + 1] == '+' ? 2 : 1));
        std::from_chars(written.data(), end, point);
        // Scientific form has one digit before the point, this form has none.
        ++point;
    }

    /// Halves go away from zero.
    void Round(int decimals) {
        // The number of digits that stay. It is 0 for 0.5 without decimals, where the first digit
        // still decides, and negative for 0.004 without decimals, which can only become zero.
        const int kept = point + decimals;
        if (kept >= static_cast<int>(digits.size())) return;
        const bool isUp = kept >= 0 && digits[static_cast<size_t>(kept)] >= '5';
        digits.resize(static_cast<size_t>(std::max(kept, 0)));
        if (!isUp) return;
        // Nines turn to zeros and carry to the left. 9.99 at one decimal keeps 99, which becomes
        // 00.
        size_t last = digits.size();
        while (last > 0 && digits[last - 1] == '9') digits[--last] = '0';
        if (last > 0) {
            ++digits[last - 1];
        } else {
            // The carry ran past the first digit: 00 becomes 100 and the point moves from 1 to 2,
            // so 9.99 reads 10.0.
            digits.insert(digits.begin(), '1');
            ++point;
        }
    }
    // Places before the first digit and behind the last are zeros; WriteNumber pads on both sides
    // with this.
    char At(int place) const {
        return place >= 0 && place < static_cast<int>(digits.size()) ? digits[static_cast<size_t>(place)] : '0';
    }
};

/// How a number is to look.
struct Layout {
    // wholeDigits is the least number of digits before the point; 0 lets a zero there vanish.
    int              wholeDigits = 0, leastDecimals = 0, mostDecimals = 0;
    bool             isGrouped = false;
    std::string_view before, after;
};

/// D3 and n0, else a picture of the number such as #,##0.00.
Layout ReadLayout(std::string_view pattern) {
    Layout     layout;
    // Setting this bit makes a capital letter small. The pattern must not be empty; both callers
    // of WriteNumber see to that.
    const char kind  = static_cast<char>(pattern.front() | 32);
    // Stays -1 if no number follows the letter: a bare n or f then means two decimals, a bare d
    // one digit.
    int        count = -1;
    const auto read  = std::from_chars(pattern.data() + 1, pattern.data() + pattern.size(), count);
    // The number must reach the end of the pattern, otherwise it is read as a picture.
    if ((kind == 'd' || kind == 'n' || kind == 'f') && read.ptr == pattern.data() + pattern.size()) {
        count              = std::min(count, 99);
        layout.wholeDigits = kind == 'd' ? std::max(count, 1) : 1;
        layout.isGrouped   = kind == 'n';
        if (kind != 'd') layout.leastDecimals = layout.mostDecimals = count < 0 ? 2 : count;
        return layout;
    }
    // What stands before the first and behind the last placeholder is copied around the number,
    // such as a currency sign or a unit.
    const size_t first = std::min(pattern.find_first_of("0#"), pattern.size());
    const size_t end   = pattern.find_last_of("0#") + 1;  // 0 if there is none
    layout.before      = pattern.substr(0, first);
    if (end) layout.after = pattern.substr(end);
    bool isDecimal = false;
    for (size_t i = first; i < end; ++i) {
        const char c = pattern[i];
        if (c == '.')
            isDecimal = true;
        else if (c == ',')
            layout.isGrouped = true;
        else if (isDecimal) {
            ++layout.mostDecimals;
            // A 0 also makes the places before it fixed: 0.0# has one to two decimals, 0.#0 has
            // exactly two.
            if (c == '0') layout.leastDecimals = layout.mostDecimals;
        } else if (c == '0' || layout.wholeDigits)
            ++layout.wholeDigits;
    }
    return layout;
}

// Rounding comes first, since it can add a whole digit or leave nothing but zeros. The number is
// taken by value because Round changes it.
std::string WriteNumber(Decimal number, std::string_view pattern, const NumberStyle& style) {
    const Layout layout = ReadLayout(pattern);
    number.Round(layout.mostDecimals);
    std::string text;
    // A value of zero needs no whole digits of its own, so #,### leaves it empty while #,##0
    // writes 0.
    const int whole = std::max(number.digits.find_first_not_of('0') == std::string::npos ? 0 : number.point, layout.wholeDigits);
    for (int left = whole; left > 0; --left) {
        text += number.At(number.point - left);
        // `left` still counts the digit just written: in 1234 the separator follows the 1, where
        // left is 4.
        if (layout.isGrouped && left > 1 && left % 3 == 1) text += style.group;
    }
    std::string decimals;
    for (int i = 0; i < layout.mostDecimals; ++i) decimals += number.At(number.point + i);
    while (static_cast<int>(decimals.size()) > layout.leastDecimals && decimals.back() == '0') decimals.pop_back();
    if (!decimals.empty()) text.append(style.point).append(decimals);
    // Judged by the digits written, so that -0.004 with 0.00 reads 0.00 and not -0.00.
    const bool isZero = text.find_first_of("123456789") == text.npos;
    // The minus goes in front of the pattern's own prefix.
    return std::string(number.isNegative && !isZero ? "-" : "").append(layout.before).append(text).append(layout.after);
}

std::string WriteOrdinal(int64_t number) {
    static constexpr const char* Endings[] = {"th", "st", "nd", "rd"};
    // Both are made positive so that negative numbers find their ending too. A tens digit of 1
    // keeps 11, 12 and 13, and also 111, at th.
    const int64_t                last = std::abs(number % 10), tens = std::abs(number / 10 % 10);
    return std::to_string(number) + Endings[last <= 3 && tens != 1 ? last : 0];
}

std::string WriteFraction(double value, int precision, std::string_view pattern, const NumberStyle& style) {
    // These two come before any pattern, since Decimal needs digits and an exponent to read.
    if (std::isnan(value)) return "NaN";
    if (std::isinf(value)) return value < 0 ? "-Infinity" : "Infinity";
    if (!pattern.empty()) return WriteNumber(Decimal(value, precision), pattern, style);
    char       text[40];
    // A negative zero loses its sign here. The general form drops trailing zeros and changes to an
    // exponent for very large or small values.
    const auto end = std::to_chars(text, std::end(text), value == 0 ? 0 : value, std::chars_format::general, precision).ptr;
    std::replace(text, end, 'e', 'E');
    return {text, end};
}

std::string WriteDate(const DateTime& date, std::string_view pattern) {
    std::string text;
    while (!pattern.empty()) {
        const char   letter = pattern.front();
        // A run of one letter is one part of the date, and its length is the least number of
        // digits.
        const size_t length = std::min(pattern.find_first_not_of(letter), pattern.size());
        // Hours 0 and 12 both read 12, and 13 reads 1.
        const int    hour12 = (date.Hour() + 11) % 12 + 1;
        const int    part   = letter == 'y'   ? (length > 2 ? date.Year() : date.Year() % 100)
                              : letter == 'M' ? date.Month()
                              : letter == 'd' ? date.Day()
                              : letter == 'H' ? date.Hour()
                              : letter == 'h' ? hour12
                              : letter == 'm' ? date.Minute()
                              : letter == 's' ? date.Second()
                                              : -1;
        // Comes before the numbers, because a month has a part of its own that would be written as
        // digits.
        if (letter == 'M' && length == 3) {
            static constexpr std::string_view Months = "JanFebMarAprMayJunJulAugSepOctNovDec";
            text += Months.substr(static_cast<size_t>(date.Month() - 1) * 3, 3);
        } else if (part >= 0) {
            const std::string digits = std::to_string(part);
            // Pads but never cuts: 5 reads 05 with MM, and 12 stays whole with M.
            text.append(length - std::min(digits.size(), length), '0').append(digits);
        } else if (letter == 't') {
            text += std::string_view(date.Hour() < 12 ? "AM" : "PM").substr(0, length);
        } else {
            // Other characters, such as slashes, colons and blanks, are copied as they stand.
            text += pattern.substr(0, length);
        }
        pattern.remove_prefix(length);
    }
    return text;
}

}  // namespace

// Texts ignore the pattern. A date without one takes that of the style, and whole numbers alone
// know the ordinal pattern th.
std::string FormatValue::Write(std::string_view pattern, const NumberStyle& style) const {
    if (const auto* text = std::get_if<std::string>(&value)) return *text;
    if (const auto* date = std::get_if<DateTime>(&value)) {
        if (pattern.empty()) pattern = style.date;
        return pattern.empty() ? date->ToText() : WriteDate(*date, pattern);
    }
    // Seven digits for a float hide the noise of widening it: 0.1f reads 0.1.
    if (const auto* single = std::get_if<float>(&value)) return WriteFraction(static_cast<double>(*single), 7, pattern, style);
    if (const auto* fraction = std::get_if<double>(&value)) return WriteFraction(*fraction, 15, pattern, style);
    const int64_t whole = std::get<int64_t>(value);
    if (pattern == "th") return WriteOrdinal(whole);
    return pattern.empty() ? std::to_string(whole) : WriteNumber(Decimal(whole), pattern, style);
}

// Values are appended to the result and not read again, so braces inside a value are never taken
// for marks.
std::string FormatList(std::string_view text, std::span<const FormatValue> values, const NumberStyle& style) {
    std::string result;
    result.reserve(text.size() + 16);
    while (!text.empty()) {
        const size_t plain = std::min(text.find_first_of("{}"), text.size());
        result += text.substr(0, plain);
        text.remove_prefix(plain);
        if (text.empty()) break;
        if (text.starts_with("{{") || text.starts_with("}}")) {
            result += text.front();
            text.remove_prefix(2);
            continue;
        }
        const size_t end   = text.find('}');
        // An index out of range by default: if no number can be read, the brace is kept as text.
        size_t       index = values.size();
        const char*  after = text.data();
        if (text.front() == '{' && end != text.npos) after = std::from_chars(text.data() + 1, text.data() + end, index).ptr;
        const auto number = static_cast<size_t>(after - text.data());
        // In {1:0.00} the number ends at place 2, where the colon stands, and the pattern runs
        // from place 3 to the closing brace.
        if (index < values.size() && (number == end || text[number] == ':')) {
            result += values[index].Write(number == end ? "" : text.substr(number + 1, end - number - 1), style);
            text.remove_prefix(end + 1);
        } else {
            // Only the brace is copied; the search goes on right behind it, so a valid mark
            // further on is still filled.
            result += text.front();
            text.remove_prefix(1);
        }
    }
    return result;
}

// The joiner makes the tag unknown to Markup::Take in the text layout, which then shows the
// bracket as a letter. A bracket at the end of the text cannot open a tag with what follows it
// either.
std::string EscapeMarkup(std::string_view text) {
    constexpr std::string_view WordJoiner = "\u2060";  // not seen, and no tag begins with it
    std::string                escaped;
    for (const char c : text) {
        escaped += c;
        if (c == '[') escaped += WordJoiner;
    }
    return escaped;
}

}  // namespace engine
