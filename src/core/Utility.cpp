/*
 * Small stateless helpers that convert between the forms in which the game, its servers and its
 * preferences hold things. The hexadecimal readers all go through ToUInt, and the date functions
 * lean on the wall clock and TimeUtility. Bad input mostly yields a neutral result, such as null,
 * 0 or an empty span, in place of an error.
 */
#include "core/Utility.h"

#include "engine/formats/EscapeUrl.h"
#include "engine/templates/Template.h"
#include "engine/text/Font.h"
#include "engine/text/Format.h"
#include "engine/time/WallClock.h"
#include "net/web/WebCommon.h"

#include <charconv>

namespace bowling::Utility {

void SetParentSaveChildLocalTranform(Object* parent, Object* child) { child->SetParent(parent, KeepPose::Local); }

Object* InstantiatePanel(std::string_view path, Object* parent, Vec3 pos) {
    const auto prefab = Template::Load(path);
    if (!prefab || !prefab->Original()) return nullptr;
    Object* copy = prefab->Original()->Copy(parent, pos);
    copy->SetLocalScale({1, 1, 1});
    return copy;
}

Object* InstantiateGameObject(const Object* prefab, Object* parent, Vec3 vtPos) {
    if (!prefab) return nullptr;
    Object* copy = prefab->Copy(parent, vtPos);
    copy->SetLocalScale({1, 1, 1});
    copy->SetActive(true);
    return copy;
}

// Negative numbers come out as their 32-bit pattern: -1 gives "ffffffff", which ToInt turns back
// into -1.
std::string ToHexString(int intValue) { return ToHexString(static_cast<unsigned>(intValue)); }
std::string ToHexString(unsigned uintValue) {
    // Eight digits hold any 32-bit value. No terminator is needed, as the string is built from the
    // two ends.
    char digits[8];
    return {digits, std::to_chars(digits, digits + sizeof digits, uintValue, 16).ptr};
}

std::string DeleteHexPrefix(std::string hexString) {
    // Each search starts from the front again, so a prefix formed by an earlier cut goes too:
    // "00xx12" becomes "0x12", then "12".
    for (size_t at; (at = hexString.find("0x")) != std::string::npos;) hexString.erase(at, 2);
    return hexString;
}

int      ToInt(std::string_view hexString) { return static_cast<int>(ToUInt(hexString)); }
unsigned ToUInt(std::string_view hexString) {
    const std::string digits = DeleteHexPrefix(std::string(hexString));
    // from_chars does not skip blanks itself. For blank text npos is cut to the length, which
    // leaves an empty range and the result 0.
    const char*       begin  = digits.data() + std::min(digits.find_first_not_of(" \t"), digits.size());
    unsigned          number = 0;
    // Reading stops at the first other character, so "1fz" gives 31. More than 32 bits, such as
    // "100000000", leaves number at 0.
    std::from_chars(begin, digits.data() + digits.size(), number, 16);
    return number;
}

std::string MailLink(std::string_view to, std::string_view subject, std::string_view body) {
    return "mailto:" + std::string(to) + "?subject=" + EscapeUrl(subject) + (body.empty() ? "" : "&body=" + EscapeUrl(body));
}

std::string ShownName(const std::string& name, const std::string& gameID) { return CanDraw(name) ? name : gameID; }

DateTime ToDateTime(double unixTimeStamp) { return TimeUtility::ToDateTime(unixTimeStamp); }
DateTime ToDateTime(int64_t unixTimeStamp) { return ToDateTime(static_cast<double>(unixTimeStamp)); }
int      ToUtcTime(DateTime time) { return TimeUtility::ToUtcTime(time); }
int      CurrentUtcTime() { return ToUtcTime(WallClock::UtcNow()); }
int      DayCount() { return (WallClock::Now() - TimeUtility::UnixEpoch).Days(); }

bool HasPassed(DateTime since, TimeSpan wait) {
    const TimeSpan ago = WallClock::Now() - since;
    return ago >= wait || ago < TimeSpan();
}

TimeSpan DeltaTime(int64_t lFirstTime, int64_t lSecondTime) {
    // Either value may fail to decode, and then the span is zero. It is negative if the second
    // time is the earlier one.
    const auto first = DateTime::FromBinary(lFirstTime), second = DateTime::FromBinary(lSecondTime);
    return first && second ? *second - *first : TimeSpan();
}

// The clamp keeps the float within int, as converting a larger one is undefined. 12.349 becomes
// 1234, and ShortToFloat gives 12.34.
int16_t FloatToShort(float f) { return static_cast<int16_t>(static_cast<int>(std::clamp(f * 100, -1e9f, 1e9f))); }
int16_t FloatToShotNoPoint(float f) { return static_cast<int16_t>(static_cast<int>(std::clamp(f, -1e9f, 1e9f))); }

}  // namespace bowling::Utility
