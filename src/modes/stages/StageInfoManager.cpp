/*
 * Holds the table of stages and answers questions about it. Load reads the rows from the stage
 * table, while LoadOffLine puts a single built-in stage in their place; either one replaces the
 * whole list. Queries hand out shared rows, not copies, so a user count set here is seen by
 * everyone who holds that row, and a row outlives a reload as long as someone keeps it.
 */
#include "modes/stages/StageInfoManager.h"

#include "core/DesignDataLocalization.h"
#include "core/ShardConfigInfo.h"
#include "core/Table.h"
#include "engine/storage/Files.h"
#include "protocol/RankingRecords.h"

namespace bowling {

using CommonDefine::StageType;
using CommonDefine::UserGrade;

// Looked up at each call and not stored, so the row itself holds just the key.
std::string StageInfo::name() const { return DesignDataLocalization::Instance()->Get(strNameKey); }
std::string StageInfo::EnglishName() const { return DesignDataLocalization::Instance()->GetEnglish(strNameKey); }

// In the copy strNameKey holds the translated name itself, no longer a key, so read it directly
// there. The count of users starts again at zero.
StageInfo StageInfo::Copy() const {
    StageInfo copy  = *this;
    copy.strNameKey = name();
    copy.userCount  = 0;
    return copy;
}

void SingleStageEntryFeeInfo::AddEntryFee(int playCount, CommonDefine::CostType costType, int64_t costValue) {
    // A second fee for the same play count replaces the first.
    dictEntryFeeInfo[playCount] = {costType, costValue};
    // The bounds can only widen: adding 5 and then 3 lowers the minimum to 3 if it was above that,
    // and never raises it again.
    minPlayCount                = std::min(minPlayCount, playCount);
    maxPlayCount                = std::max(maxPlayCount, playCount);
}

void StageInfoManager::Load() {
    // The table gives the fee taken, the row keeps the share that is left: 10 becomes 0.9. The
    // comma returns true after the assignment; without it a fee of 100 would store 0 and be
    // reported as a cell that cannot be read. If ReadCell fails, the share keeps its old value.
    const auto winnersShare = [](StageInfo& stage, std::string_view text) {
        int fee = 0;  // percent
        return ReadCell(text, fee) && (stage.winChipPercent = static_cast<float>(100 - fee) / 100, true);
    };
    // Ties each column's title to a field, or to a reader where the cell needs converting. Titles
    // are compared as text, so the space at the end of one of them matters.
    m_listStageInfos =
        ReadTable<StageInfo>(stageinfo_filename, {{"ID", &StageInfo::id},
                                                  {"Name", &StageInfo::strNameKey},
                                                  {"Type", &StageInfo::stageType},
                                                  {"RankingStageType", &StageInfo::rankingStageType},
                                                  {"FrameCnt", &StageInfo::maxFrame},
                                                  {"Prize", &StageInfo::winChip},
                                                  {"EntryFee", &StageInfo::entryChip},
                                                  {"RentalFee", winnersShare},
                                                  {"MinGrade", &StageInfo::minGrade},
                                                  {"MaxGrade", &StageInfo::maxGrade},
                                                  {"ViewOrder", &StageInfo::viewOrder},
                                                  {"AssetID", &StageInfo::assetID},
                                                  {"StageAssetID", &StageInfo::stageAssetID},
                                                  {"TrickshotID", Flag(&StageInfo::isTrickShot)},
                                                  {"ISQuestionBox ", Flag(&StageInfo::isQuestionBox)},  // older tables
                                                  {"ISQuestionBox", Flag(&StageInfo::isQuestionBox)},
                                                  {"CanPrePay", Flag(&StageInfo::canPlayViaVideo)},
                                                  {"ReqLevel", &StageInfo::reqLevel},
                                                  {"IsAllowFriendBattle", Flag(&StageInfo::isAllowFriendBattle)},
                                                  {"PlayLimitPeriod", &StageInfo::timeLimit}});
}

// Needs no file. The one row carries the default stage's number, which is also what the offline
// script command selects. Fields not named here keep the defaults of StageInfo.
void StageInfoManager::LoadOffLine() {
    m_listStageInfos = {std::make_shared<StageInfo>(StageInfo{.id               = CommonDefine::cstDefaultStage,
                                                              .strNameKey       = "LosAngeles",
                                                              .stageType        = StageType::WeeklyChallenge,
                                                              .rankingStageType = RankingStageType::Cnt,
                                                              .assetID          = "Stage_LosAngeles",
                                                              .stageAssetID     = "Stage_LosAngeles",
                                                              .winChipPercent   = 0,
                                                              .minGrade         = UserGrade::Bronze,
                                                              .maxGrade         = UserGrade::Bronze,
                                                              .maxFrame         = 5})};
}

StageInfoManager::Row StageInfoManager::GetStageInfo(int id) const { return FindRow(m_listStageInfos, id); }

// Rows come back in the order of the table, whatever the order of listType; an empty list of types
// finds nothing.
std::vector<StageInfoManager::Row> StageInfoManager::GetStageInfos(const std::vector<StageType>& listType,
                                                                   bool                          isBeginnerExclude) const {
    std::vector<Row> rows;
    for (const Row& row : m_listStageInfos) {
        // Both type and number must fit, so a stage of another type is never taken for the
        // beginners' one.
        const bool isBeginner =
            row->stageType == StageType::Matching && row->id == ShardConfigInfo::Instance()->BeginnerStageID();
        if (std::find(listType.begin(), listType.end(), row->stageType) != listType.end() && !(isBeginnerExclude && isBeginner))
            rows.push_back(row);
    }
    return rows;
}

void StageInfoManager::SetUserCount(int id, int count) {
    // A number that is not in the table is passed over in silence.
    if (const Row row = GetStageInfo(id)) row->userCount = count;
}

int64_t StageInfoManager::GetMultiMinEntryFee() const {
    // Starts at the largest value so that any fee is lower. If there are no Matching stages, that
    // huge number is what the caller gets.
    int64_t least = std::numeric_limits<int64_t>::max();
    for (const Row& row : GetStageInfos(StageType::Matching)) least = std::min(least, row->entryChip);
    return least;
}

int64_t StageInfoManager::GetSingleStageMaxTotalScore() const {
    // Adds up the best possible score of each weekly stage; zero if there are none.
    int64_t sum = 0;
    for (const Row& row : GetStageInfos(StageType::WeeklyChallenge)) sum += row->GetMaxScore();
    return sum;
}

// Same file name that Load passes to ReadTable, here placed in the cache folder.
std::string StageInfoManager::StageInfoFilePath() const { return Files::CacheFolder() + "/" + stageinfo_filename; }

}  // namespace bowling
