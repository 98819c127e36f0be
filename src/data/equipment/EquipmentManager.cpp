#include "data/equipment/EquipmentManager.h"

#include "core/ShardConfigInfo.h"

namespace bowling {

static bool Holds(const std::vector<int>& ids, int id) { return std::find(ids.begin(), ids.end(), id) != ids.end(); }
static bool AddTo(std::vector<int>& ids, int id) { return !Holds(ids, id) && (ids.push_back(id), true); }

bool EquipmentManager::AddBall(int id) { return AddTo(m_listBalls, id); }
bool EquipmentManager::RemoveBall(int id) { return std::erase(m_listBalls, id) > 0; }
bool EquipmentManager::IsMyBall(int id) const { return Holds(m_listBalls, id); }
bool EquipmentManager::AddInterior(int id) { return AddTo(m_listInterior, id); }
bool EquipmentManager::IsMyInterior(int id) const { return Holds(m_listInterior, id); }

// ---- pins and lanes ------------------------------------------------------------------------------------------------

void EquipmentManager::Hold(Held& held, int id) {
    if (const Design design = EquipmentInfoManager::Instance()->GetCollectEquipmentInfo(id)) held.try_emplace(id, design);
}
bool EquipmentManager::IsActive(const Held& held, int id) {
    const auto found = held.find(id);
    return found != held.end() && found->second->isActive;
}

EquipmentManager::Design EquipmentManager::GetCollectEquipmentInfo(int id) const {
    for (const Held* held : {&m_dictPin, &m_dictLane})
        if (const auto found = held->find(id); found != held->end()) return found->second;
    return nullptr;
}

void EquipmentManager::SetCollectEquipmentCollection(int id, std::string_view collection, bool complete) {
    const Design design = GetCollectEquipmentInfo(id);
    if (!design) return;
    const bool  isPin    = m_dictPin.contains(id);
    const auto& config   = *ShardConfigInfo::Instance();
    const int   expected = isPin ? config.PinCollectPieceCount() : config.LaneCollectPieceCount();
    const bool  isValid  = static_cast<int>(collection.size()) == expected;
    for (size_t i = 0; i < design->arrCollectPiece.size(); ++i)
        design->arrCollectPiece[i] = complete || (isValid && i < collection.size() && collection[i] == '1');
}

void EquipmentManager::SetActiveCollectEquipment(int id, bool isActive) {
    if (const Design design = GetCollectEquipmentInfo(id)) design->isActive = isActive;
}

bool EquipmentManager::IsMyCollectEquipment(int id) const {
    const Design design = GetCollectEquipmentInfo(id);
    return design && design->isActive;
}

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
int EquipmentManager::CanActivePinCount() const {
    return CountOf(m_dictPin, [](auto& pin) { return pin.IsComplete(); });
}
int EquipmentManager::CanActiveLaneCount() const {
    return CountOf(m_dictLane, [](auto& lane) { return lane.IsComplete(); });
}

// ---- equipped ------------------------------------------------------------------------------------------------------

void EquipmentManager::ChangeBall(int ballId) { m_currentBallInfo = EquipmentInfoManager::Instance()->GetBallInfo(ballId); }
void EquipmentManager::ChangePin(int pinId) {
    if (IsMyPin(pinId)) m_currentPinInfo = m_dictPin[pinId];
}
void EquipmentManager::ChangeLane(int laneId) {
    if (IsMyLane(laneId)) m_currentLaneInfo = m_dictLane[laneId];
}
void EquipmentManager::ChangeInterior(int id) { m_currInteriorInfo = EquipmentInfoManager::Instance()->GetInteriorInfo(id); }

int EquipmentManager::CurrentBallId() const {
    return m_currentBallInfo ? m_currentBallInfo->id : ShardConfigInfo::Instance()->DefalutBallID();
}
int EquipmentManager::CurrentPinId() const {
    return m_currentPinInfo ? m_currentPinInfo->id : ShardConfigInfo::Instance()->DefalutPinID();
}
int EquipmentManager::CurrentLaneId() const {
    return m_currentLaneInfo ? m_currentLaneInfo->id : ShardConfigInfo::Instance()->DefalutLaneID();
}

void EquipmentManager::ClearEquipment() {
    m_listBalls.clear();
    m_listInterior.clear();
    m_dictPin.clear();
    m_dictLane.clear();
}

}  // namespace bowling
