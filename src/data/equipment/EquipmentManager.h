// What the player owns and has equipped, as the server tells it.
#pragma once

#include "data/equipment/EquipmentInfoManager.h"

#include <concepts>

namespace bowling {

struct EquipGroupShopInfo;

class EquipmentManager : public OVSingleton<EquipmentManager> {
public:
    using Design = EquipmentInfoManager::Design;

    // ---- balls and alleys: owned or not; adding answers false for what is there already
    bool                    AddBall(int id);
    bool                    RemoveBall(int id);
    bool                    IsMyBall(int id) const;
    int                     BallCount() const { return static_cast<int>(m_listBalls.size()); }
    const std::vector<int>& BallIds() const { return m_listBalls; }
    bool                    AddInterior(int id);
    bool                    IsMyInterior(int id) const;
    int                     InteriorCount() const { return static_cast<int>(m_listInterior.size()); }

    // ---- pins and lanes: held while they are collected, owned when they are active
    void AddPin(int id) { Hold(m_dictPin, id); }
    void AddLane(int id) { Hold(m_dictLane, id); }
    /// One character a piece, '1' for those that are there. A text of another length clears them all.
    void SetCollectEquipmentCollection(int id, std::string_view collection, bool complete = false);
    void SetCollectEquipmentCollection(int id, std::same_as<bool> auto complete) {
        SetCollectEquipmentCollection(id, "", complete);
    }
    void   SetActiveCollectEquipment(int id, bool isActive);
    bool   IsMyPin(int id) const { return IsActive(m_dictPin, id); }
    bool   IsMyLane(int id) const { return IsActive(m_dictLane, id); }
    bool   IsMyCollectEquipment(int id) const;
    Design GetCollectEquipmentInfo(int id) const;
    int    PinCount() const;
    int    LaneCount() const;
    int    CanActivePinCount() const;
    int    CanActiveLaneCount() const;
    int    CanActiveCount() const { return CanActivePinCount() + CanActiveLaneCount(); }

    // ---- sets of the shop; none, or one without a package, is neither
    bool IsMyEquipmentGroup(const EquipGroupShopInfo* group) const { return CountOfGroup(group, false) == 0; }
    bool IsNotHaveMyEquipmentGroup(const EquipGroupShopInfo* group) const { return CountOfGroup(group, true) == 0; }

    // ---- equipped; pins and lanes that are not owned stay where they are
    void ChangeBall(int ballId);
    void ChangePin(int pinId);
    void ChangeLane(int laneId);
    void ChangeInterior(int id);

    const EquipmentInfoManager::Ball&    CurrentBallInfo() const { return m_currentBallInfo; }
    const Design&                        CurrentPinInfo() const { return m_currentPinInfo; }
    const Design&                        CurrentLaneInfo() const { return m_currentLaneInfo; }
    const std::shared_ptr<InteriorInfo>& CurrInteriorInfo() const { return m_currInteriorInfo; }
    /// The default ones before anything is equipped.
    int CurrentBallId() const;
    int CurrentPinId() const;
    int CurrentLaneId() const;
    int CurrentInteriorID() const { return m_currInteriorInfo ? m_currInteriorInfo->ID : 0; }

    // ---- the last piece that was won, for the screens that show it
    int  CurrentCollectEquipmentId = 0, CurrentUnlockSlotNumber = 0;
    bool IsCollectPiece  = false;  ///< not shown yet
    bool IsUnlockNewSlot = false;  ///< the player did not have it yet
    /// The server has drawn one, or refuses to.
    inline static Event<bool> PieceAnswered;

    /// What is equipped stays.
    void ClearEquipment();

private:
    using Held = std::map<int, Design>;

    /// The set's things that the player has, or lacks; -1 if it is no set.
    int         CountOfGroup(const EquipGroupShopInfo* group, bool isMine) const;
    static void Hold(Held& held, int id);
    static bool IsActive(const Held& held, int id);

    EquipmentInfoManager::Ball    m_currentBallInfo;
    Design                        m_currentPinInfo, m_currentLaneInfo;
    std::shared_ptr<InteriorInfo> m_currInteriorInfo;
    std::vector<int>              m_listInterior, m_listBalls;
    Held                          m_dictPin, m_dictLane;
};

}  // namespace bowling
