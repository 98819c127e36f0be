// Everything that a player can own and equip: balls, pins, lanes and alleys.
#pragma once

#include "core/SceneComponent.h"
#include "core/define/Rewards.h"
#include "core/define/Shop.h"

#include <map>

namespace bowling {

/// What a reward turns into if the player has the thing already.
struct ItemSubstituteInfo {
    CommonDefine::RewardCostType CostType{};
    int                          CostCount = 0;
};

struct BallInfo {
    int         id = 0;
    std::string codeName, name, assetId;
    float       throwPowerMin = 800, throwPowerMax = 900;
    float       tiltPowerLeft = 1, tiltPowerRight = 1;  ///< factors
    float       ballMass    = 1;
    float       throwHeight = 0.1f;  ///< the upward share of a full swing
    std::string description;
    bool        isVipBall = false;

    ItemSubstituteInfo substitute;

    std::string Name() const;
    std::string Description() const;
};

/// An alley of one's own.
struct InteriorInfo {
    int         ID = 0;
    std::string Name;
    int         EffectGroupID = 0;
    std::string Interior_Desc, AssetID;
    int         CameraWidth = 30;  ///< how far the preview turns to each side, in degrees

    ItemSubstituteInfo substitute{CommonDefine::RewardCostType::Chip};

    std::string GetName() const;
};

/// A design of pins or of a lane, which is collected piece by piece. Who owns one holds the catalogue's own record.
struct CollectEquipmentInfo {
    enum class Type { Pin, Lane };

    explicit CollectEquipmentInfo(Type type);

    Type                     type;
    int                      id = 0, tier = 0;
    std::string              codeName;
    int                      effectGroupID = 0;
    std::string              gainStageId, prerequisiteId, name, description, assetId, NewDescription;
    std::string              UnderAssetBundleID;  ///< of lanes: the ground below the picture
    std::vector<std::string> stageCondition;      ///< where its effect works; "0" is everywhere

    ItemSubstituteInfo substitute;

    std::vector<uint8_t> arrCollectPiece;   ///< 1 for each piece that the player has
    bool                 isActive = false;  ///< complete and usable

    std::string              Name() const;
    std::string              Description() const;
    std::vector<std::string> PrerequisiteIds() const;

    bool IsCollectSlot(int slot) const;
    bool IsUnlock() const { return true; }
    bool IsCollecting() const { return !isActive; }
    int  RemainPieceCount() const;
    /// All pieces are there, and it is not in use yet.
    bool IsComplete() const { return !isActive && RemainPieceCount() == 0; }
    bool EqualsCollection(const CollectEquipmentInfo& other) const { return arrCollectPiece == other.arrCollectPiece; }
    bool Equals(const CollectEquipmentInfo& other) const { return isActive == other.isActive && EqualsCollection(other); }
};
struct PinInfo final : CollectEquipmentInfo {
    PinInfo() : CollectEquipmentInfo(Type::Pin) {}
};
struct LaneInfo final : CollectEquipmentInfo {
    LaneInfo() : CollectEquipmentInfo(Type::Lane) {}
};

/// What it costs to draw a piece once more.
struct CollectionReselectInfo {
    int                    selectCount = 0;
    CommonDefine::CostType costType{};
    int                    cost = 0, salePercent = 0;
};

class EquipmentInfoManager : public OVSingleton<EquipmentInfoManager> {
public:
    using Ball   = std::shared_ptr<BallInfo>;
    using Design = std::shared_ptr<CollectEquipmentInfo>;

    static constexpr const char *ballinfo_filename = "New_RefBall.xts", *pininfo_filename = "New_RefPin.xts",
                                *laneinfo_filename = "New_RefLane.xts", *interiorinfo_filename = "New_RefInterior.xts",
                                *collectionreselectinfo_filename = "New_RefRewardReselection.xts";

    /// Makes new records: whoever keeps old ones is to be filled again.
    void Load();
    /// One ball, one rack and one lane.
    void LoadOffLine();

    /// For an unknown ball the default one; none only if there are no balls at all.
    Ball                                    GetBallInfo(int id) const;
    const std::vector<Ball>&                BallInfos() const { return m_listBallInfos; }
    std::string                             BallInfoFilePath() const;
    std::shared_ptr<InteriorInfo>           GetInteriorInfo(int id) const;
    Design                                  GetCollectEquipmentInfo(int id) const;
    std::vector<Design>                     CollectEquipmentInfos(CollectEquipmentInfo::Type type) const;
    std::shared_ptr<ItemSubstituteInfo>     GetItemSubstituteInfo(int id) const;
    std::shared_ptr<CollectionReselectInfo> GetCollectEquipmentReselectInfo(int count) const;
    int                                     CollectEquipmentMaxReselectCount() const;

    /// What can be collected next, now that this one is owned.
    std::vector<Design> GetUnlockCollectEquipment(int getEquipId) const;
    /// One that lacks two pieces at most; 0 if there is none.
    int GetInstantActiveEquipmentIdInStage() const;

private:
    std::map<int, std::shared_ptr<ItemSubstituteInfo>>     m_dictItemSubstituteInfos;  // by what it stands in for
    std::map<int, std::shared_ptr<InteriorInfo>>           m_dicInteriorInfos;
    std::vector<Ball>                                      m_listBallInfos;
    std::vector<Design>                                    m_listCollectEquipmentInfos;  // pins, then lanes
    std::map<int, std::shared_ptr<CollectionReselectInfo>> m_dictCollectionReselectInfos;
};

}  // namespace bowling
