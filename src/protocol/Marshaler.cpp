/*
 * Reads dates and time spans from 64-bit numbers, and limits the length of a list before its items
 * are read.
 */
#include "protocol/Marshaler.h"

namespace bowling {

bool CMyMarshaler::Read(MessageReader& message, engine::DateTime& time) {
    int64_t binary;
    bool    isRead = message.Read(binary);
    auto    value  = engine::DateTime::FromBinary(binary);
    if (!value) return message.Break("a date beyond the calendar");
    time = *value;
    return isRead;
}

bool CMyMarshaler::Read(MessageReader& message, engine::TimeSpan& span) {
    int64_t ticks;
    bool    isRead = message.Read(ticks);
    span           = engine::TimeSpan(ticks);
    return isRead;
}

size_t CMyMarshaler::ReadListCount(MessageReader& message, size_t smallestItem) {
    const int32_t claimed = message.ReadCount();
    // With 40 bytes left and items of at least 4, a claimed 1,000 becomes 11. A negative count
    // gives an empty list.
    const size_t  count   = claimed > 0 ? std::min(static_cast<size_t>(claimed), message.Left() / smallestItem + 1) : 0;
    if (count <= MostItems) return count;
    message.Break("a list of " + std::to_string(count) + " items");
    return 0;
}

}  // namespace bowling
