/*
 * Translates between the numbers and names of an enumeration by walking the list of members that
 * NAMED_ENUM stores as text. TakeMember takes names off its front, and the loops count along as
 * the compiler does.
 */
#include "engine/text/NamedEnum.h"

#include "engine/text/Words.h"

#include <charconv>

namespace engine {
namespace {

bool ReadNumber(std::string_view text, int& value) {
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    return error == std::errc() && end == text.data() + text.size() && !text.empty();
}

/// Takes off the first member of "None = -1, Left, Right"; `next` is the number it stands for.
std::string_view TakeMember(std::string_view& names, int& next) {
    // In "None = -1, Left, Right" None sets `next` to -1, and the loops' increment makes Left 0
    // and Right 1.
    std::string_view member = TakeWord(names, ',');
    if (const size_t equal = member.find('='); equal != member.npos) {
        ReadNumber(Trimmed(member.substr(equal + 1)), next);
        member = member.substr(0, equal);
    }
    return Trimmed(member);
}

}  // namespace

bool ReadEnum(std::string_view text, std::string_view names, int& value) {
    text = Trimmed(text);
    // Numbers are accepted without a look at the list; IsMember can check them.
    if (ReadNumber(text, value)) return true;
    for (int next = 0; !names.empty(); ++next)
        if (TakeMember(names, next) == text) return value = next, true;
    return false;
}

std::string_view FindEnumName(std::string_view names, int value) {
    for (int next = 0; !names.empty(); ++next)
        if (const std::string_view name = TakeMember(names, next); next == value) return name;
    return {};
}

}  // namespace engine
