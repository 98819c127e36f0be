// The numbers of all messages, by name: OrventoC2GS::Common::JoinLaneReq.
#pragma once

#include "protocol/Rmi.h"

namespace bowling {

// Turns the .inc list of each direction into compile-time ids by including it twice: first as one
// named constant per message, then as an array of the same ids.
#define MESSAGE_NAME(id, name, ...) static constexpr RmiId name = id;
#define MESSAGE_ID(id, ...) id,

namespace OrventoC2GS {
struct Common {
#define MESSAGE MESSAGE_NAME
#include "protocol/OrventoC2GS.inc"
    // The ids stand in the order of the .inc lines; nothing here sorts them.
    static constexpr RmiId RmiIDList[] = {
#define MESSAGE MESSAGE_ID
#include "protocol/OrventoC2GS.inc"
    };
};
}  // namespace OrventoC2GS

namespace OrventoGS2C {
struct Common {
#define MESSAGE MESSAGE_NAME
#include "protocol/OrventoGS2C.inc"
    static constexpr RmiId RmiIDList[] = {
#define MESSAGE MESSAGE_ID
#include "protocol/OrventoGS2C.inc"
    };
};
}  // namespace OrventoGS2C

#undef MESSAGE_NAME
#undef MESSAGE_ID

}  // namespace bowling
