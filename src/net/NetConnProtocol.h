#pragma once

#include <array>
#include <cstdint>

namespace bowling {

using ProtocolGuid = std::array<uint8_t, 16>;

/// Client and server present this to each other. Change it whenever a message or record changes its form.
struct NetConnProtocol {
    ProtocolGuid ProtocolVersion{0x5d, 0x1c, 0x7e, 0x02, 0xa9, 0x44, 0x4b, 0x0f, 0x93, 0xe6, 0x28, 0xb1, 0x6f, 0xd0, 0x37, 0xc8};
};

}  // namespace bowling
