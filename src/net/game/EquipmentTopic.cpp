/*
 * Carries equipment requests to the game server and applies the answers to what the player owns
 * and wears, to the match roster and to the shop. A request to wear something changes nothing here
 * by itself: the change is made when the answer arrives at a receiver bound in Listen. Buying adds
 * the thing first and may then send a second request to put it on, which comes back through the
 * receivers for wearing. Pins and lanes share their code through a table of member pointers, while
 * balls, packages and alleys have their own receivers. Purchases of balls and the list of offers
 * each keep one waiting listener.
 */
#include "net/game/EquipmentTopic.h"

#include "core/PhaseManager.h"
#include "data/AccountManager.h"
#include "data/awards/AchievementManager.h"
#include "data/equipment/EquipmentManager.h"
#include "data/shop/ShopInfoManager.h"
#include "net/game/Sending.h"
#include "net/web/WebCommon.h"
#include "services/ABTestManager.h"
#include "shop/frame/ShopManager.h"
#include "shop/frame/ShopUI.h"
#include "simulation/score/BowlingPlayerManager.h"
#include "ui/PopupUI.h"

namespace bowling {

using CommonDefine::PackageItemType;

/// What pins and lanes have in common, under different names.
struct EquipmentTopic::Kind {
    // Takes the design into what the player owns. Purchases reach it through Own, won pieces
    // through OnRewardPiece.
    void (EquipmentManager::*add)(int);
    // Has no player number, so PutOn calls it only for the player himself.
    void (EquipmentManager::*change)(int);
    // Takes the player number first and then the design, since it serves the rival too.
    void (BowlingPlayerManager::*changeInMatch)(int, int);
    void (ShopManager::*purchased)();
    void (ShopManager::*equipped)();
    // Asks the server to put on a design that was just bought.
    void (EquipmentTopic::*request)(int, int);
};

/// The server wants to know from where something is bought: 0 from a game, 1 from anywhere else.
static uint8_t PurchaseSpot() { return PhaseManager::Instance()->IsInGamePhase(true, true, false) ? 0 : 1; }

void EquipmentTopic::ChangeInGameEquipBallReq(int pid, int ballID) { Send(&C2GS::ChangeInGameEquipBallReq, pid, ballID); }
void EquipmentTopic::ChangeInGameEquipPinReq(int pid, int pinId) { Send(&C2GS::ChangeInGameEquipPinReq, pid, pinId); }
void EquipmentTopic::ChangeInGameEquipLaneReq(int nPID, int nLaneID) { Send(&C2GS::ChangeInGameEquipLaneReq, nPID, nLaneID); }
void EquipmentTopic::ChangeEquipGroupReq(int packageitemID) { Send(&C2GS::ChangeEquipGroupReq, packageitemID); }
void EquipmentTopic::ChangeEquipInteriorReq(int interiorID, bool isRelease) {
    Send(&C2GS::ChangeEquipInteriorReq, interiorID, isRelease);
}

// The cost type is not sent but kept for OnBuyBall, which picks the shop to open when the money
// was short. Cost type and listener have one place each, so a second purchase before the answer
// replaces both. They are set before the message goes out.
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
// There is one place for the listener: a second request before the answer replaces the first
// one's. Without a connection it is called at once and not kept.
void EquipmentTopic::CashShopEventInfoReq(const Action<>& received) {
    if (!OVNetwork::Instance()->IsConnected()) return received();  // nobody answers, and nothing is on offer
    m_CashShopEventInfoAck = received;
    Send(&C2GS::CashShopEventInfoReq);
}
void EquipmentTopic::NotifyFirstPurchase() { Send(&C2GS::NotifyFirstPurchase); }

// ---- what the server says ------------------------------------------------------------------------------------------

static bool IsInMatch() { return PhaseManager::Instance()->IsInGamePhase(true, false, false); }
static bool IsInMatchOrResult() { return PhaseManager::Instance()->IsInGamePhase(false, false, false); }

/// Complete and in use at once.
static void Own(int id, void (EquipmentManager::*add)(int)) {
    EquipmentManager& mine = *EquipmentManager::Instance();
    (mine.*add)(id);
    mine.SetCollectEquipmentCollection(id, true);
    mine.SetActiveCollectEquipment(id, true);
}

/// Goes through a package and tells whether an alley is among its things.
template <class Use>
static bool ForPackage(int packageID, Use use) {
    // Every thing is handed to use, whatever its type, and finding an alley does not end the loop.
    // A package of a ball, a lane and an alley gives three calls and true; an empty one gives no
    // call and false.
    bool hasInterior = false;
    for (const auto& thing : ShopInfoManager::Instance()->GetPackageItemInfos(packageID)) {
        use(thing->packageItemType, thing->itemId);
        hasInterior |= thing->packageItemType == PackageItemType::Interior;
    }
    return hasInterior;
}

// The popup closes before the outcome is looked at, so a refusal does not leave it open. A refusal
// and a group that the shop's data lacks both end with a null group, and nothing is added.
static void OnBuyEquipGroup(bool bResult, int32_t, int32_t i32GroupID) {
    ShopUI::ClosePurchasingPopup();
    const auto group = bResult ? ShopInfoManager::Instance()->GetEquipGroupInfo(i32GroupID) : nullptr;
    if (!group) return;
    EquipmentManager& mine = *EquipmentManager::Instance();
    ForPackage(group->PackageItemID, [&](PackageItemType type, int id) {
        // AddBall is false for a ball held already, and such a ball does not count for the
        // achievement.
        if (type == PackageItemType::Ball && mine.AddBall(id)) AchievementManager::Instance()->PurchaseBall(1);
        if (type == PackageItemType::Pin) Own(id, &EquipmentManager::AddPin);
        if (type == PackageItemType::Lane) Own(id, &EquipmentManager::AddLane);
        if (type == PackageItemType::Interior) mine.AddInterior(id);
    });
    ShopManager::Instance()->PurchaseEquipGroup(group->EquipGroupType == CommonDefine::EquipGroupType::BowlingAlley);
    // The request takes the package's id, not the id of the group that was bought. Its answer
    // arrives at OnChangeEquipGroup, which puts the things on.
    if (!IsInMatchOrResult()) OVNetwork::Instance()->ChangeEquipGroupReq(group->PackageItemID);
}

/// The server has put it in use, wherever the player is by now: in a match he sees what his rival sees. The rival may also dress
/// after the match.
static void PutOn(int pid, int id, void (EquipmentManager::*change)(int), void (BowlingPlayerManager::*changeInMatch)(int, int)) {
    // The two tests are independent. For the rival in a match only the roster changes, for the
    // player in a match both change, for the player elsewhere only his own equipment does, and for
    // the rival after the match nothing happens here.
    if (IsInMatch()) (BowlingPlayerManager::Instance()->*changeInMatch)(pid, id);
    if (pid == OwnPID()) (EquipmentManager::Instance()->*change)(id);
}

static void OnChangeEquipGroup(bool bResult, int32_t, int32_t i32PackageItemID) {
    if (!bResult) return;
    // The answer names no player, so the package is put on for the player himself. An alley goes
    // straight to EquipmentManager, for PutOn would need a counterpart in the roster.
    const bool hasInterior = ForPackage(i32PackageItemID, [](PackageItemType type, int id) {
        using Mine  = EquipmentManager;
        using Match = BowlingPlayerManager;
        if (type == PackageItemType::Ball) PutOn(OwnPID(), id, &Mine::ChangeBall, &Match::ChangeBall);
        if (type == PackageItemType::Pin) PutOn(OwnPID(), id, &Mine::ChangePin, &Match::ChangePin);
        if (type == PackageItemType::Lane) PutOn(OwnPID(), id, &Mine::ChangeLane, &Match::ChangeLane);
        if (type == PackageItemType::Interior) Mine::Instance()->ChangeInterior(id);
    });
    if (!IsInMatch()) ShopManager::Instance()->EquipGroup(hasInterior);
}

static void OnChangeEquipInterior(bool bResult, int32_t, int32_t i32InteriorID) {
    if (!bResult) return;
    EquipmentManager::Instance()->ChangeInterior(i32InteriorID);
    if (!IsInMatch()) ShopManager::Instance()->EquipInterior();
}

static void OnChangeBall(int32_t nPID, bool bResult, int32_t, const CEquipBallInfo& BallInfo) {
    const bool isInMatch = IsInMatch();
    if (!bResult) {
        // During a match a refusal passes without a popup.
        if (!isInMatch) PopupUI::OpenPurchaseError();
        return;
    }
    PutOn(nPID, BallInfo.m_i32BallID, &EquipmentManager::ChangeBall, &BowlingPlayerManager::ChangeBall);
    if (nPID == OwnPID() && !isInMatch) ShopManager::Instance()->EquipBall();
}

// Serves pins and lanes, with kind choosing the calls. A rival's change can reach the roster
// through PutOn, but the shop hears only of the player's own, and only outside a match.
void EquipmentTopic::OnChangeDesign(const Kind& kind, int nPID, bool bResult, int id) {
    if (!bResult) return;
    PutOn(nPID, id, kind.change, kind.changeInMatch);
    if (nPID == OwnPID() && !IsInMatch()) (ShopManager::Instance()->*kind.equipped)();
}

void EquipmentTopic::OnBuyBall(bool bResult, int32_t ErrorCode, int32_t i32BallID) {
    ShopUI::ClosePurchasingPopup();
    const bool            isInMatch = IsInMatch();
    const AccountManager& account   = *AccountManager::Instance();
    if (bResult) {
        const bool isNew = EquipmentManager::Instance()->AddBall(i32BallID);
        AchievementManager::Instance()->PurchaseBall(1);
        // The answer carries no balance, so the roster takes the chips that the account holds at
        // this moment. Outside a match the shop hears the ball's id if it is new, or -1 if the
        // player had it already.
        if (isInMatch)
            BowlingPlayerManager::Instance()->ChangeChip(account.PID, account.Chip);
        else
            ShopManager::Instance()->PurchasedBall(isNew ? i32BallID : -1);
        // Only a request: the ball is put on when OnChangeBall hears the answer.
        if (ABTestManager::Instance()->IsNewPinLane()) ChangeInGameEquipBallReq(account.PID, i32BallID);
    } else if (ErrorCode == static_cast<int>(eWebErrorCode::Failed_Shop_LackofCost) && !isInMatch) {
        // The answer does not tell the currency, so the one kept by BuyInGameEquipBallReq decides
        // which shop opens.
        m_buyCostType == CommonDefine::CostType::Cash ? ShopUI::OpenCashShop() : ShopUI::OpenChipShop();
    }
    // The listener hears success and refusal alike, after the data and the shop are up to date. It
    // is emptied afterwards, so it does not hear the answer to another purchase.
    BuyInGameEquipBallDelegate(bResult, ErrorCode, i32BallID);
    BuyInGameEquipBallDelegate = {};
}

// The design is owned and marked as in use before the shop hears of it. The server's consent to
// wearing it is asked for last and comes back through OnChangeDesign.
void EquipmentTopic::OnBuyDesign(const Kind& kind, bool bResult, int id) {
    ShopUI::ClosePurchasingPopup();
    if (!bResult) return;
    Own(id, kind.add);
    (ShopManager::Instance()->*kind.purchased)();
    if (ABTestManager::Instance()->IsNewPinLane()) (this->*kind.request)(OwnPID(), id);
}

/// A piece was won; the result of the match shows it.
static void OnRewardPiece(void (EquipmentManager::*add)(int), bool bResult, int id, const std::string& strCollection,
                          uint8_t btGainSlot) {
    // Each way out calls PieceAnswered exactly once, so the waiting side gets an answer after a
    // refusal as well.
    if (!bResult) return EquipmentManager::PieceAnswered(false);
    EquipmentManager& mine = *EquipmentManager::Instance();
    (mine.*add)(id);
    const auto design = mine.GetCollectEquipmentInfo(id);
    // Has to be read before the server's collection is stored below. Afterwards the slot just won
    // would count as filled, and no piece would look new.
    const bool isNew  = design && !design->IsCollectSlot(btGainSlot);
    mine.SetCollectEquipmentCollection(id, strCollection);
    // Slots count from 0: of a design with four pieces, slots 0 to 3 pass and slot 4 is logged and
    // answered with false. What was added and stored above stays.
    if (!design || btGainSlot >= design->arrCollectPiece.size()) {
        LogWarning("a piece was won that the catalogue lacks: ", static_cast<int>(btGainSlot), " of the design ", id);
        return EquipmentManager::PieceAnswered(false);
    }
    // These four describe the piece to the result and are complete before PieceAnswered(true)
    // announces it.
    mine.CurrentCollectEquipmentId = id;
    mine.CurrentUnlockSlotNumber   = btGainSlot;
    mine.IsUnlockNewSlot           = isNew;
    mine.IsCollectPiece            = true;
    EquipmentManager::PieceAnswered(true);
}

void EquipmentTopic::Listen(OrventoGS2C::Stub& server) {
    // Static, because the receivers bound below use the tables long after Listen has returned.
    // This also lets the lambdas name them without capturing them.
    static constexpr Kind pins{&EquipmentManager::AddPin,        &EquipmentManager::ChangePin,
                               &BowlingPlayerManager::ChangePin, &ShopManager::PurchasedPin,
                               &ShopManager::EquipPin,           &EquipmentTopic::ChangeInGameEquipPinReq};
    // The entries follow the order of Kind's members. Add and change have the same type, and so
    // have purchased and equipped, so the compiler would not notice if two of them were swapped.
    static constexpr Kind lanes{&EquipmentManager::AddLane,        &EquipmentManager::ChangeLane,
                                &BowlingPlayerManager::ChangeLane, &ShopManager::PurchasedLane,
                                &ShopManager::EquipLane,           &EquipmentTopic::ChangeInGameEquipLaneReq};

    // ---- in use
    server.ChangeInGameEquipBallAck.Bind(OnChangeBall);
    server.ChangeInGameEquipPinAck.Bind(
        [this](int32_t pid, bool isDone, int32_t, int32_t id) { OnChangeDesign(pins, pid, isDone, id); });
    server.ChangeInGameEquipLaneAck.Bind(
        [this](int32_t pid, bool isDone, int32_t, int32_t id) { OnChangeDesign(lanes, pid, isDone, id); });
    server.ChangeEquipGroupAck.Bind(OnChangeEquipGroup);
    server.ChangeEquipInteriorAck.Bind(OnChangeEquipInterior);

    // ---- bought or won
    server.BuyInGameEquipBallAck.Bind(this, &EquipmentTopic::OnBuyBall);
    // The error code is dropped, so a refused pin or lane does no more than close the popup.
    server.BuyInGameEquipPinAck.Bind([this](bool isBought, int32_t, int32_t id) { OnBuyDesign(pins, isBought, id); });
    server.BuyInGameEquipLaneAck.Bind([this](bool isBought, int32_t, int32_t id) { OnBuyDesign(lanes, isBought, id); });
    server.BuyEquipGroupAck.Bind(OnBuyEquipGroup);
    // A piece needs only the table's add. Nothing is worn or shown in the shop, so the topic
    // itself is not captured.
    server.RewardPinPieceAck.Bind([](bool isWon, int32_t, int32_t id, const std::string& pieces, uint8_t slot) {
        OnRewardPiece(pins.add, isWon, id, pieces, slot);
    });
    server.RewardLanePieceAck.Bind([](bool isWon, int32_t, int32_t id, const std::string& pieces, uint8_t slot) {
        OnRewardPiece(lanes.add, isWon, id, pieces, slot);
    });
    // The offers reach the shop before the listener is called, so it can read them there. It is
    // then emptied and hears one answer only.
    server.CashShopEventInfoAck.Bind([this](const std::vector<CCashShopEventInfo>& offers) {
        ShopUI::Instance()->SetCashShopEventInfoz(offers);
        m_CashShopEventInfoAck();
        m_CashShopEventInfoAck = {};
    });
}

}  // namespace bowling
