#include "net/game/AccountTopic.h"

#include "net/game/Sending.h"

namespace bowling {

void AccountTopic::RefreshActorDataReq(std::span<const CommonDefine::ChangeActorData> datas) {
    std::vector<uint8_t> parts;
    for (const CommonDefine::ChangeActorData data : datas) parts.push_back(static_cast<uint8_t>(data));
    Send(&C2GS::RefreshActorDataReq, parts);
}
void AccountTopic::ChangeActorOption(uint8_t btOptionType, const std::string& strValue) {
    Send(&C2GS::ChangeActorOption, btOptionType, strValue);
}
void AccountTopic::NotifyABTestType(const Dictionary<EABTEST_TYPE, bool>& dicABTestConfig) {
    Send(&C2GS::NotifyABTestType, dicABTestConfig);
}
void AccountTopic::NotifyNorvaGroup(const Dictionary<int32_t, ENORVA_GROUP_TYPE>& dicNorvaGroup) {
    Send(&C2GS::NotifyNorvaGroup, dicNorvaGroup);
}

void AccountTopic::Listen(OrventoGS2C::Stub& server) {
    server.RefreshActorDataAck.Bind([this](bool) { RefreshActorDataAck(); });
}

}  // namespace bowling
