/*
 * Writes a SessionData into a Message field by field and reads it back. The fields are told apart
 * by their position alone, so both functions must keep the same order.
 */
#include "net/session/SessionData.h"

namespace bowling::TethraSocket {

Message SessionDataToByteArray(const SessionData& data) {
    Message message;
    message.Write(static_cast<int32_t>(data.type));
    message.Write(data.hostID);
    message.Write(data.guid);
    message.Write(data.message);
    message.Write(data.recvedLastPacketIndex);
    return message;
}

SessionData ByteArrayToSessionData(std::span<const uint8_t> bytes) {
    SessionData   data;
    MessageReader reader(bytes);
    int32_t       type;
    reader.Read(type);
    // The range is tested before the cast: 6 is Closed, while 7 or -1 leaves the type at None.
    if (type >= 0 && type <= static_cast<int32_t>(SessionDataType::Closed)) data.type = static_cast<SessionDataType>(type);
    reader.Read(data.hostID);
    reader.Read(data.guid);
    reader.Read(data.message);
    reader.Read(data.recvedLastPacketIndex);
    return data;
}

}  // namespace bowling::TethraSocket
