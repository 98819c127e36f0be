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
    int32_t count = message.ReadCount();
    return count > 0 ? std::min(static_cast<size_t>(count), message.Left() / smallestItem + 1) : 0;
}

}  // namespace bowling
