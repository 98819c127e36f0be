// What the game server tells about the player's own account.
#pragma once

#include "core/define/Player.h"
#include "engine/objects/Action.h"
#include "protocol/Records.h"

#include <span>

namespace bowling {

using namespace engine;

namespace OrventoGS2C {
class Stub;
}

class AccountTopic {
public:
    void RefreshActorDataReq(std::span<const CommonDefine::ChangeActorData> datas);
    /// A switch that the server keeps, by eActorOptionType.
    void ChangeActorOption(uint8_t btOptionType, const std::string& strValue);

    // ---- in which groups of trials the player is
    void NotifyABTestType(const Dictionary<EABTEST_TYPE, bool>& dicABTestConfig);
    void NotifyNorvaGroup(const Dictionary<int32_t, ENORVA_GROUP_TYPE>& dicNorvaGroup);

    Action<> RefreshActorDataAck;  ///< stays set

protected:
    void Listen(OrventoGS2C::Stub& server);
};

}  // namespace bowling
