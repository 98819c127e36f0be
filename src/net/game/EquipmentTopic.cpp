#include "net/game/EquipmentTopic.h"

#include "core/PhaseManager.h"
#include "net/game/Sending.h"

namespace bowling {

/// The server wants to know from where something is bought: 0 from a game, 1 from anywhere else.
static uint8_t PurchaseSpot() { return PhaseManager::Instance()->IsInGamePhase(true, true, false) ? 0 : 1; }

void EquipmentTopic::ChangeInGameEquipBallReq(int pid, int ballID) { Send(&C2GS::ChangeInGameEquipBallReq, pid, ballID); }
void EquipmentTopic::ChangeInGameEquipPinReq(int pid, int pinId) { Send(&C2GS::ChangeInGameEquipPinReq, pid, pinId); }
void EquipmentTopic::ChangeInGameEquipLaneReq(int nPID, int nLaneID) { Send(&C2GS::ChangeInGameEquipLaneReq, nPID, nLaneID); }
void EquipmentTopic::ChangeEquipGroupReq(int packageitemID) { Send(&C2GS::ChangeEquipGroupReq, packageitemID); }
void EquipmentTopic::ChangeEquipInteriorReq(int interiorID, bool isRelease) {
    Send(&C2GS::ChangeEquipInteriorReq, interiorID, isRelease);
}

void EquipmentTopic::BuyInGameEquipBallReq(int ballID, CommonDefine::CostType eType, const Action<bool, int, int>& bought) {
    m_buyCostType              = eType;
    BuyInGameEquipBallDelegate = bought;
    Send(&C2GS::BuyInGameEquipBallReq, ballID, PurchaseSpot());
}
void EquipmentTopic::BuyInGameEquipPinReq(int pinId, bool isDirectBuy) {
    Send(&C2GS::BuyInGameEquipPinReq, pinId, isDirectBuy, PurchaseSpot());
}
void EquipmentTopic::BuyInGameEquipLaneReq(int i32LaneID, bool bDirectBuy) {
    Send(&C2GS::BuyInGameEquipLaneReq, i32LaneID, bDirectBuy, PurchaseSpot());
}
void EquipmentTopic::BuyEquipGroupReq(int groupID) { Send(&C2GS::BuyEquipGroupReq, groupID); }
void EquipmentTopic::ReselectRewardPieceReq(int i32StageID, int i32EquipID, uint8_t btReselectCnt) {
    Send(&C2GS::ReselectRewardPieceReq, i32StageID, i32EquipID, btReselectCnt);
}
void EquipmentTopic::CashShopEventInfoReq(const Action<>& received) {
    m_CashShopEventInfoAck = received;
    Send(&C2GS::CashShopEventInfoReq);
}
void EquipmentTopic::NotifyFirstPurchase() { Send(&C2GS::NotifyFirstPurchase); }

void EquipmentTopic::Listen(OrventoGS2C::Stub&) {}

}  // namespace bowling
