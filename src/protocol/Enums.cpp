#include "protocol/Enums.h"

#include <charconv>

namespace bowling {
namespace {

/// Runs through "None = -1, Single, Friend" and returns the name that stands for the number; empty if none does.
std::string_view FindMember(std::string_view members, int32_t number) {
    int32_t next = 0;
    while (!members.empty()) {
        std::string_view member = members.substr(0, members.find(','));
        members.remove_prefix(std::min(members.size(), member.size() + 2));
        std::string_view name = member.substr(0, member.find(' '));
        if (name.size() < member.size())
            std::from_chars(member.data() + member.rfind(' ') + 1, member.data() + member.size(), next);
        if (next++ == number) return name;
    }
    return {};
}

}  // namespace

bool IsMember(std::string_view members, int32_t number) { return !FindMember(members, number).empty(); }

std::string NameOfMember(std::string_view members, int32_t number) {
    std::string_view name = FindMember(members, number);
    return name.empty() ? std::to_string(number) : std::string(name);
}

}  // namespace bowling
