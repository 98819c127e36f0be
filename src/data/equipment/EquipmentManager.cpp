/*
 * Keeps what the player owns and has equipped, and tells the screens through AccountNews when a
 * setter changes it. Balls and alleys are plain lists of ids, whereas pins and lanes are maps to
 * the catalogue's own records, whose pieces and active flag are written here. A design must
 * therefore be held through AddPin or AddLane before its pieces or its flag can be set. Holding is
 * not owning: only an active design counts as the player's and can be equipped.
 */
#include "data/equipment/EquipmentManager.h"

#include "core/ShardConfigInfo.h"
#include "core/define/Shop.h"
#include "data/AccountSwitch.h"
#include "data/Shown.h"
#include "data/shop/ShopInfoManager.h"

namespace bowling {

static bool Holds(const std::vector<int>& ids, int id) { return std::find(ids.begin(), ids.end(), id) != ids.end(); }
/// Screens show the change.
static bool Tell(bool isChanged) {
    // Returns the answer unchanged so that callers can report and return in one expression.
    if (isChanged) AccountNews::Changed();
    return isChanged;
}
// The id is pushed only if the first test finds it missing, and the comma then turns the push into
// true. A duplicate leaves the list alone and sends no news.
static bool AddTo(std::vector<int>& ids, int id) { return Tell(!Holds(ids, id) && (ids.push_back(id), true)); }

bool EquipmentManager::AddBall(int id) { return AddTo(m_listBalls, id); }
// Only the list changes here; the equipped ball is left to ChangeBall.
bool EquipmentManager::RemoveBall(int id) { return Tell(std::erase(m_listBalls, id) > 0); }
bool EquipmentManager::IsMyBall(int id) const { return Holds(m_listBalls, id); }
bool EquipmentManager::AddInterior(int id) { return AddTo(m_listInterior, id); }
bool EquipmentManager::IsMyInterior(int id) const { return Holds(m_listInterior, id); }

// ---- pins and lanes ------------------------------------------------------------------------------------------------

void EquipmentManager::Hold(Held& held, int id) {
    // An id without a design is ignored. One that is held already keeps its entry and its pieces,
    // and sends no news.
    if (const Design design = EquipmentInfoManager::Instance()->GetCollectEquipmentInfo(id))
        Tell(held.try_emplace(id, design).second);
}
bool EquipmentManager::IsActive(const Held& held, int id) {
    const auto found = held.find(id);
    return found != held.end() && found->second->isActive;
}

EquipmentManager::Design EquipmentManager::GetCollectEquipmentInfo(int id) const {
    // Pins are searched before lanes, so an id found in both would mean the pin.
    for (const Held* held : {&m_dictPin, &m_dictLane})
        if (const auto found = held->find(id); found != held->end()) return found->second;
    return nullptr;
}

// Does nothing for a design that is not held. With complete set, the text does not matter and each
// slot is filled, which is how the overload that takes only a bool works with its empty text.
void EquipmentManager::SetCollectEquipmentCollection(int id, std::string_view collection, bool complete) {
    const Design design = GetCollectEquipmentInfo(id);
    if (!design) return;
    const bool  isPin    = m_dictPin.contains(id);
    const auto& config   = *ShardConfigInfo::Instance();
    const int   expected = isPin ? config.PinCollectPieceCount() : config.LaneCollectPieceCount();
    // With 4 pieces expected, "1010" sets the first and the third, while "101" has the wrong
    // length and clears them all.
    const bool  isValid  = static_cast<int>(collection.size()) == expected;
    // The array got its size when the record was made, but the expected count is read now. Should
    // the two differ, the test of i against the text keeps the loop from reading past its end.
    for (size_t i = 0; i < design->arrCollectPiece.size(); ++i)
        design->arrCollectPiece[i] = complete || (isValid && i < collection.size() && collection[i] == '1');
    // Sent without comparing old and new pieces, so an identical collection is news as well.
    Tell(true);
}

void EquipmentManager::SetActiveCollectEquipment(int id, bool isActive) {
    // exchange stores the new flag and returns the old one, so news goes out only if the flag
    // really flips.
    if (const Design design = GetCollectEquipmentInfo(id)) Tell(std::exchange(design->isActive, isActive) != isActive);
}

bool EquipmentManager::IsMyCollectEquipment(int id) const {
    const Design design = GetCollectEquipmentInfo(id);
    return design && design->isActive;
}

// The map type is deduced because Held is a private name of the class, which a free function
// cannot write.
template <class Held, class Test>
static int CountOf(const Held& held, Test test) {
    return static_cast<int>(std::count_if(held.begin(), held.end(), [&](const auto& one) { return test(*one.second); }));
}
int EquipmentManager::PinCount() const {
    return CountOf(m_dictPin, [](auto& pin) { return pin.isActive; });
}
int EquipmentManager::LaneCount() const {
    return CountOf(m_dictLane, [](auto& lane) { return lane.isActive; });
}
// Counts designs with no piece missing that are not active yet, so none of them is also in
// PinCount.
int EquipmentManager::CanActivePinCount() const {
    return CountOf(m_dictPin, [](auto& pin) { return pin.IsComplete(); });
}
int EquipmentManager::CanActiveLaneCount() const {
    return CountOf(m_dictLane, [](auto& lane) { return lane.IsComplete(); });
}

// ---- sets ----------------------------------------------------------------------------------------------------------

int EquipmentManager::CountOfGroup(const EquipGroupShopInfo* group, bool isMine) const {
    // The answer of -1 makes both group tests in the header false. A count of 0 would make both
    // true at once.
    if (!group) return -1;
    const auto& items = ShopInfoManager::Instance()->GetPackageItemInfos(group->PackageItemID);
    if (items.empty()) return -1;
    // For a set of a ball and a lane of which the player has only the ball, both counts are 1, so
    // the set is neither owned nor wholly lacking.
    return static_cast<int>(std::count_if(items.begin(), items.end(), [&](const auto& item) {
        switch (item->packageItemType) {
            case CommonDefine::PackageItemType::Ball: return IsMyBall(item->itemId) == isMine;
            case CommonDefine::PackageItemType::Pin: return IsMyPin(item->itemId) == isMine;
            case CommonDefine::PackageItemType::Lane: return IsMyLane(item->itemId) == isMine;
            case CommonDefine::PackageItemType::Interior: return IsMyInterior(item->itemId) == isMine;
            // Other kinds of items count on neither side and so do not keep a set from being
            // owned.
            default: return false;
        }
    }));
}

// ---- equipped ------------------------------------------------------------------------------------------------------

template <class Item>
static void Equip(Item& place, const Item& item) {
    // Records are compared by pointer, so the same id from a newly loaded table counts as a
    // change.
    Tell(std::exchange(place, item) != item);
}

void EquipmentManager::ChangeBall(int ballId) { Equip(m_currentBallInfo, EquipmentInfoManager::Instance()->GetBallInfo(ballId)); }
void EquipmentManager::ChangePin(int pinId) {
    // The ownership test also ensures that the key exists; operator[] would otherwise add an empty
    // entry for an unknown pin.
    if (IsMyPin(pinId)) Equip(m_currentPinInfo, m_dictPin[pinId]);
}
void EquipmentManager::ChangeLane(int laneId) {
    if (IsMyLane(laneId)) Equip(m_currentLaneInfo, m_dictLane[laneId]);
}
// Ownership is not asked here. If the lookup gives no record, CurrentInteriorID answers 0.
void EquipmentManager::ChangeInterior(int id) {
    Equip(m_currInteriorInfo, EquipmentInfoManager::Instance()->GetInteriorInfo(id));
}

int EquipmentManager::CurrentBallId() const {
    return m_currentBallInfo ? m_currentBallInfo->id : ShardConfigInfo::Instance()->DefalutBallID();
}
int EquipmentManager::CurrentPinId() const {
    return m_currentPinInfo ? m_currentPinInfo->id : ShardConfigInfo::Instance()->DefalutPinID();
}
int EquipmentManager::CurrentLaneId() const {
    return m_currentLaneInfo ? m_currentLaneInfo->id : ShardConfigInfo::Instance()->DefalutLaneID();
}

// The equipped records have shared pointers of their own, so they outlive the emptied maps. No
// news is sent from here.
void EquipmentManager::ClearEquipment() {
    m_listBalls.clear();
    m_listInterior.clear();
    m_dictPin.clear();
    m_dictLane.clear();
}
// Registered while the program starts; the manager itself is fetched only when the logout runs the
// function.
static const AccountSwitch::AtLogout logout([] { EquipmentManager::Instance()->ClearEquipment(); });

}  // namespace bowling
