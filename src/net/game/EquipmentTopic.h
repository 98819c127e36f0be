// What client and game server tell each other about equipment and the shop.
#pragma once

#include "core/define/Shop.h"
#include "engine/objects/Action.h"
#include "protocol/Records.h"

namespace bowling {

using namespace engine;

namespace OrventoGS2C {
class Stub;
}

class EquipmentTopic {
public:
    // ---- put in use what the player has
    void ChangeInGameEquipBallReq(int pid, int ballID);
    void ChangeInGameEquipPinReq(int pid, int pinId);
    void ChangeInGameEquipLaneReq(int nPID, int nLaneID);
    void ChangeEquipGroupReq(int packageitemID);
    void ChangeEquipInteriorReq(int interiorID, bool isRelease);

    // ---- buy
    /// The listener hears the outcome, the error code and the ball, once.
    void BuyInGameEquipBallReq(int ballID, CommonDefine::CostType eType, const Action<bool, int, int>& bought);
    void BuyInGameEquipPinReq(int pinId, bool isDirectBuy);
    void BuyInGameEquipLaneReq(int i32LaneID, bool bDirectBuy);
    void BuyEquipGroupReq(int groupID);
    void ReselectRewardPieceReq(int i32StageID, int i32EquipID, uint8_t btReselectCnt);
    /// Which products are on offer for a while.
    void CashShopEventInfoReq(const Action<>& received);
    void NotifyFirstPurchase();

    /// Heard once: the outcome of buying a ball, its error code, and the ball.
    Action<bool, int, int> BuyInGameEquipBallDelegate;

protected:
    void Listen(OrventoGS2C::Stub& server);

private:
    struct Kind;
    void OnChangeDesign(const Kind& kind, int nPID, bool bResult, int id);
    void OnBuyDesign(const Kind& kind, bool bResult, int id);
    void OnBuyBall(bool bResult, int32_t ErrorCode, int32_t i32BallID);

    CommonDefine::CostType m_buyCostType = CommonDefine::CostType::Cash;  // of the ball that is being bought
    Action<>               m_CashShopEventInfoAck;
};

}  // namespace bowling
