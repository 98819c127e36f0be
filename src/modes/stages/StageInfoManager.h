// Every stage there is: the alleys in which matches are played, with their fees, prizes and rules.
#pragma once

#include "core/SceneComponent.h"
#include "core/define/Modes.h"
#include "core/define/Player.h"
#include "core/define/Shop.h"

#include <limits>
#include <map>

namespace bowling {

enum class RankingStageType : int32_t;

struct StageInfo {
    int                     id = 0;
    std::string             strNameKey;
    CommonDefine::StageType stageType = CommonDefine::StageType::Invalid;
    RankingStageType        rankingStageType{};
    std::string             assetID;  ///< the pack that holds its alley
    std::string             stageAssetID;
    int64_t                 entryChip = 0, winChip = 0;
    float                   winChipPercent = 1;  ///< the winner's share of the pot, 0 to 1
    int                     userCount      = 0;  ///< players there now, as the server last told
    CommonDefine::UserGrade minGrade = CommonDefine::UserGrade::Invalid, maxGrade = CommonDefine::UserGrade::Invalid;
    int                     maxFrame  = 0;
    int                     timeLimit = 0;  ///< of a game against the clock, in ms
    int                     viewOrder = 0, reqLevel = 0;
    bool                    isTrickShot = false, isQuestionBox = false, canPlayViaVideo = false, isAllowFriendBattle = true;

    std::string name() const;
    std::string EnglishName() const;
    bool        IsPlayPossibleChip(int64_t haveChip) const { return haveChip >= entryChip; }
    bool        IsPlayPossible(int64_t haveChip, int level) const { return level >= reqLevel && IsPlayPossibleChip(haveChip); }
    bool        IsInGrade(CommonDefine::UserGrade grade) const { return minGrade <= grade && grade <= maxGrade; }
    int64_t     GetMaxScore() const { return int64_t{maxFrame} * 30; }
    /// What the winner gets of the pot. In single precision: client and server come to the same number.
    int64_t FinalWinChip(int64_t pot) const { return static_cast<int64_t>(winChipPercent * static_cast<float>(pot) + 0.1f); }
    /// Another row with the same words and rules, and nobody there.
    StageInfo Copy() const;
};

struct EntryFeeInfo {
    CommonDefine::CostType costType  = CommonDefine::CostType::Cash;
    int64_t                costValue = 0;
};

/// What a stage costs by how often it was played.
struct SingleStageEntryFeeInfo {
    int                         stageID = 0;
    std::map<int, EntryFeeInfo> dictEntryFeeInfo;
    int                         minPlayCount = std::numeric_limits<int>::max(), maxPlayCount = 0;

    void AddEntryFee(int playCount, CommonDefine::CostType costType, int64_t costValue);
};

/// Whoever keeps a row across a reload keeps the old one.
class StageInfoManager : public OVSingleton<StageInfoManager> {
public:
    using Row = std::shared_ptr<StageInfo>;

    static constexpr const char* stageinfo_filename = "New_RefStage.xts";

    void Load();
    /// The one stage of the game without a network.
    void LoadOffLine();

    Row                     GetStageInfo(int id) const;
    const std::vector<Row>& GetStageInfos() const { return m_listStageInfos; }
    std::vector<Row>        GetStageInfos(CommonDefine::StageType type) const { return GetStageInfos({type}, false); }
    /// Without the matches of beginners, if wanted.
    std::vector<Row> GetStageInfos(const std::vector<CommonDefine::StageType>& listType, bool isBeginnerExclude) const;
    void             SetUserCount(int id, int count);
    int64_t          GetMultiMinEntryFee() const;
    int64_t          GetSingleStageMaxTotalScore() const;
    std::string      StageInfoFilePath() const;

private:
    std::vector<Row> m_listStageInfos;
};

}  // namespace bowling
