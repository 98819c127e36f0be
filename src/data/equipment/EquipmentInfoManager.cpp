/*
 * Reads the design tables of balls, alleys, pins and lanes into shared records and answers
 * questions about them. Load builds the records from the table files, while LoadOffLine puts in
 * one ball, one pin design and one lane without reading a table. The pin and lane records also
 * carry the player's pieces and active flag, and EquipmentManager holds these same objects, so
 * progress written there is seen by the searches here. ShardConfigInfo must have its piece counts
 * before a pin or lane record is made, because the constructor sizes the piece array from them.
 */
#include "data/equipment/EquipmentInfoManager.h"

#include "core/DesignDataLocalization.h"
#include "core/ShardConfigInfo.h"
#include "core/Table.h"
#include "data/equipment/EquipmentManager.h"
#include "engine/math/Random.h"
#include "engine/storage/Files.h"

namespace bowling {

using Type = CollectEquipmentInfo::Type;

// The rows keep localization keys and not the finished text, so each call of a name or description
// getter asks the localization anew.
static std::string Text(const std::string& key) { return DesignDataLocalization::Instance()->Get(key); }

std::string BallInfo::Name() const { return Text(name); }
std::string BallInfo::Description() const { return Text(description); }
std::string InteriorInfo::GetName() const { return Text(Name); }
std::string CollectEquipmentInfo::Name() const { return Text(name); }
std::string CollectEquipmentInfo::Description() const { return Text(description); }

// ---- collecting ----------------------------------------------------------------------------------------------------

CollectEquipmentInfo::CollectEquipmentInfo(Type type) : type(type) {
    // The piece count is read once, when the record is made; a later change of the config does not
    // resize the array.
    const ShardConfigInfo& config = *ShardConfigInfo::Instance();
    // The lower bound of 0 matters because a negative count, cast to size_t, would become an
    // enormous size. The new slots are 0, so a fresh design lacks each of its pieces.
    arrCollectPiece.resize(
        static_cast<size_t>(std::max(0, type == Type::Pin ? config.PinCollectPieceCount() : config.LaneCollectPieceCount())));
}

std::vector<std::string> CollectEquipmentInfo::PrerequisiteIds() const { return SplitList(prerequisiteId); }

// A slot outside the array simply counts as not collected. The range test has to come before the
// access, since a slot of -1 would turn into a huge index.
bool CollectEquipmentInfo::IsCollectSlot(int slot) const {
    return slot >= 0 && slot < static_cast<int>(arrCollectPiece.size()) && arrCollectPiece[static_cast<size_t>(slot)] == 1;
}

// An active design lacks nothing, whatever its slots say, because activation sets only the flag
// and leaves the pieces alone. Otherwise the zeros are counted: 1, 0, 1, 0 gives 2.
int CollectEquipmentInfo::RemainPieceCount() const {
    return isActive ? 0 : static_cast<int>(std::count(arrCollectPiece.begin(), arrCollectPiece.end(), 0));
}

// ---- the tables ----------------------------------------------------------------------------------------------------

template <class Row>
static std::vector<Column<Row>> WithSubstitute(std::vector<Column<Row>> columns) {
    // Both cells need a function of their own, because a pointer to member cannot reach a field
    // inside the nested substitute.
    columns.push_back(
        {"SubstituteCostType", [](Row& row, std::string_view text) { return ReadCell(text, row.substitute.CostType); }});
    columns.push_back(
        {"SubstituteCost", [](Row& row, std::string_view text) { return ReadCell(text, row.substitute.CostCount); }});
    return columns;
}

// The pin and lane tables differ only in the name of the prerequisite column, which is why it is
// passed in. Whether a row is a pin or a lane comes from the constructor of Row and not from a
// cell.
template <class Row>
static std::vector<std::shared_ptr<Row>> ReadDesigns(const char* fileName, std::string_view prerequisite) {
    return ReadTable<Row>(fileName, WithSubstitute<Row>({{"ID", &Row::id},
                                                         {"Tier", &Row::tier},
                                                         {"CodeName", &Row::codeName},
                                                         {"EffectGroupID", &Row::effectGroupID},
                                                         {"Name", &Row::name},
                                                         {"AssetBundleID", &Row::assetId},
                                                         {"Description", &Row::description},
                                                         {"GainStageID", &Row::gainStageId},
                                                         {prerequisite, &Row::prerequisiteId},
                                                         {"UnderAssetBundleID", &Row::UnderAssetBundleID},
                                                         {"NewDescription", &Row::NewDescription},
                                                         {"StageCondition", &Row::stageCondition}}));
}

// Replaces the tables one after the other. Ids of the four kinds share one substitute index, and
// the first to claim an id keeps it: alleys, then balls, then pins, then lanes.
void EquipmentInfoManager::Load() {
    // This has to be emptied first, as try_emplace would otherwise keep entries that point into
    // the rows of the previous load.
    m_dictItemSubstituteInfos.clear();
    const auto addSubstitute = [this](int id, const auto& row) {
        // The pointer leads to the substitute inside the row but shares ownership of the whole
        // row, so the row lives as long as somebody holds its substitute. Nothing is copied.
        m_dictItemSubstituteInfos.try_emplace(id, std::shared_ptr<ItemSubstituteInfo>(row, &row->substitute));
    };

    using Interior     = InteriorInfo;
    m_dicInteriorInfos = ReadTable(interiorinfo_filename, &Interior::ID,
                                   WithSubstitute<Interior>({{"ID", &Interior::ID},
                                                             {"Name", &Interior::Name},
                                                             {"EffectGroupID", &Interior::EffectGroupID},
                                                             {"Interior_Desc", &Interior::Interior_Desc},
                                                             {"AssetBundleID", &Interior::AssetID},
                                                             {"CameraWidth", &Interior::CameraWidth}}));
    for (const auto& [id, row] : m_dicInteriorInfos) addSubstitute(id, row);

    m_listBallInfos =
        ReadTable<BallInfo>(ballinfo_filename, WithSubstitute<BallInfo>({{"ID", &BallInfo::id},
                                                                         {"CodeName", &BallInfo::codeName},
                                                                         {"Name", &BallInfo::name},
                                                                         {"AssetBundleID", &BallInfo::assetId},
                                                                         {"ThrowPower_Min", &BallInfo::throwPowerMin},
                                                                         {"ThrowPower_Max", &BallInfo::throwPowerMax},
                                                                         {"TiltPower_L", &BallInfo::tiltPowerLeft, 0.01},
                                                                         {"TiltPower_R", &BallInfo::tiltPowerRight, 0.01},
                                                                         {"BallMass", &BallInfo::ballMass, 0.01},
                                                                         {"ThrowHeight", &BallInfo::throwHeight, 0.01},
                                                                         {"Bowling_Desc", &BallInfo::description},
                                                                         {"IsVipBall", Flag(&BallInfo::isVipBall, 1)}}));
    for (const Ball& ball : m_listBallInfos) addSubstitute(ball->id, ball);

    // Two tables are appended to this list, so unlike the others it is not replaced by an
    // assignment and must be cleared by hand.
    m_listCollectEquipmentInfos.clear();
    for (const auto& pin : ReadDesigns<PinInfo>(pininfo_filename, "PrerequisitePinID"))
        m_listCollectEquipmentInfos.push_back(pin);
    for (const auto& lane : ReadDesigns<LaneInfo>(laneinfo_filename, "PrerequisiteLaneID"))
        m_listCollectEquipmentInfos.push_back(lane);
    // Runs after both tables are in, so one pass registers pins and lanes alike.
    for (const Design& design : m_listCollectEquipmentInfos) addSubstitute(design->id, design);

    using Reselect                = CollectionReselectInfo;
    // Keyed by the number of the draw, so that the last key is the highest draw with a price;
    // CollectEquipmentMaxReselectCount relies on that order.
    m_dictCollectionReselectInfos = ReadTable<Reselect>(collectionreselectinfo_filename, &Reselect::selectCount,
                                                        {{"SelectCnt", &Reselect::selectCount},
                                                         {"CostType", &Reselect::costType},
                                                         {"Cost", &Reselect::cost},
                                                         {"Sale", &Reselect::salePercent}});
}

// Replaces only the balls and the designs; alleys, substitutes and reselection costs stay as they
// were. The ids are the configured defaults, so the fallback in GetBallInfo and the default ids of
// EquipmentManager lead to these records.
void EquipmentInfoManager::LoadOffLine() {
    const ShardConfigInfo& config = *ShardConfigInfo::Instance();

    const auto ball     = std::make_shared<BallInfo>();
    ball->id            = config.DefalutBallID();
    ball->assetId       = "1";
    // Fields that are not set here keep the defaults of the struct, for instance a ball mass of 1.
    ball->throwPowerMin = 750, ball->throwPowerMax = 800;
    ball->tiltPowerLeft = ball->tiltPowerRight = 0.9f;
    ball->throwHeight                          = 0;

    const auto pin = std::make_shared<PinInfo>();
    pin->id        = config.DefalutPinID();
    pin->assetId   = "2001";

    const auto lane = std::make_shared<LaneInfo>();
    lane->id        = config.DefalutLaneID();
    lane->assetId   = "3001";

    m_listBallInfos             = {ball};
    // The pin goes before the lane, in the same order as Load leaves them.
    m_listCollectEquipmentInfos = {pin, lane};
}

// ---- looking up ----------------------------------------------------------------------------------------------------

EquipmentInfoManager::Ball EquipmentInfoManager::GetBallInfo(int id) const {
    // With this check out of the way, front() below always has a row to return.
    if (m_listBallInfos.empty()) return nullptr;
    if (const Ball ball = FindRow(m_listBallInfos, id)) return ball;
    // An unknown id falls back to the default ball, and if the table lacks that one too, to its
    // first row. EquipmentManager::ChangeBall therefore equips some ball as long as there is one.
    const Ball standard = FindRow(m_listBallInfos, ShardConfigInfo::Instance()->DefalutBallID());
    return standard ? standard : m_listBallInfos.front();
}

std::string EquipmentInfoManager::BallInfoFilePath() const { return Files::CacheFolder() + "/" + ballinfo_filename; }

// No default steps in here as it does for balls, so callers have to test the result, as
// EquipmentManager::Hold does for designs.
std::shared_ptr<InteriorInfo> EquipmentInfoManager::GetInteriorInfo(int id) const { return FindRow(m_dicInteriorInfos, id); }
EquipmentInfoManager::Design  EquipmentInfoManager::GetCollectEquipmentInfo(int id) const {
     return FindRow(m_listCollectEquipmentInfos, id);
}
std::shared_ptr<ItemSubstituteInfo> EquipmentInfoManager::GetItemSubstituteInfo(int id) const {
    return FindRow(m_dictItemSubstituteInfos, id);
}
std::shared_ptr<CollectionReselectInfo> EquipmentInfoManager::GetCollectEquipmentReselectInfo(int count) const {
    return FindRow(m_dictCollectionReselectInfos, count);
}
// The map is sorted, so its last key is the largest: rows for 1, 2 and 3 give 3. Without rows, or
// with a largest key below 1, the answer is 1.
int EquipmentInfoManager::CollectEquipmentMaxReselectCount() const {
    return m_dictCollectionReselectInfos.empty() ? 1 : std::max(1, m_dictCollectionReselectInfos.rbegin()->first);
}

// Keeps the order of the table and hands out the shared records themselves, so a change to one of
// them reaches the other holders.
std::vector<EquipmentInfoManager::Design> EquipmentInfoManager::CollectEquipmentInfos(Type type) const {
    std::vector<Design> designs;
    for (const Design& design : m_listCollectEquipmentInfos)
        if (design->type == type) designs.push_back(design);
    return designs;
}

// Looks for designs that name the new one as a prerequisite and have their other prerequisites
// met. A design without prerequisites is therefore not among the results.
std::vector<EquipmentInfoManager::Design> EquipmentInfoManager::GetUnlockCollectEquipment(int getEquipId) const {
    const EquipmentManager& mine = *EquipmentManager::Instance();
    // Prerequisites are kept as text, so the new id is turned into text once for the comparisons.
    const std::string       got  = std::to_string(getEquipId);
    std::vector<Design>     unlocked;
    for (const Design& design : m_listCollectEquipmentInfos) {
        const auto ids = design->PrerequisiteIds();
        if (mine.IsMyCollectEquipment(design->id) || std::find(ids.begin(), ids.end(), got) == ids.end()) continue;
        // The new id counts as met even if EquipmentManager does not have it active yet. If a
        // design needs 2001 and 2002 and 2002 has just come, it opens only if 2001 is active.
        const bool isOpen = std::all_of(ids.begin(), ids.end(), [&](const std::string& id) {
            int number = 0;
            // ReadCell has to run before the ownership test because it fills number. An entry that
            // cannot be read as a number does not hold the design back.
            return id == got || !ReadCell(id, number) || mine.IsMyCollectEquipment(number);
        });
        if (isOpen) unlocked.push_back(design);
    }
    return unlocked;
}

// Collects the candidates among the designs of tier 0 and picks one at random.
int EquipmentInfoManager::GetInstantActiveEquipmentIdInStage() const {
    std::vector<int> ids;
    for (const Design& design : m_listCollectEquipmentInfos) {
        // An active design answers 0 here, and so does a complete one that waits for activation;
        // the test for more than 0 drops both.
        const int missing = design->RemainPieceCount();
        // Comparing the pointers asks for more than the id: the player must hold this very record.
        // A record kept from before a Load does not match the new one.
        if (design->tier == 0 && missing > 0 && missing <= 2 &&
            EquipmentManager::Instance()->GetCollectEquipmentInfo(design->id) == design)
            ids.push_back(design->id);
    }
    // The test also keeps Random::Pick from being given an empty span.
    return ids.empty() ? 0 : Random::Pick(std::span(ids));
}

}  // namespace bowling
