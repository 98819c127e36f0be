// The seasons of the rankings, the player's places in them, their lists, and what places earn.
#pragma once

#include "core/Countdown.h"
#include "core/SceneComponent.h"
#include "protocol/RankingRecords.h"

#include <map>

namespace bowling {

/// What a range of places earns at the end of a season; the first place is 1.
struct RankingRewardInfo {
    int16_t    freeset           = 0;
    int64_t    conditionValueMin = 0, conditionValueMax = 0;
    RewardType rewardType  = RewardType::None;
    int32_t    rewardKey   = 0;  ///< of balls and items
    int64_t    rewardValue = 0;
};

struct MyLeagueInfo {
    int         nID = 0;
    std::string strName;                 ///< ends the key of the text that players read
    int         nLvMin = 0, nLvMax = 0;  ///< the levels of its players
};

enum class RankingTierSection { Unranked, Amateur, SemiPro, Pro, Master, GrandMaster, Max };

/// The single ranking exists twice, for each ESCORE_TYPE. All others pass that type over.
class RankManager : public OVSingleton<RankManager> {
public:
    using ScoreType = uint8_t;

    // ---- the tables
    void Load();
    int  GetRewardFreeSet(RankingType eType) const;  ///< -1 if its places earn nothing
    /// None if that league gives nothing.
    const std::vector<RankingRewardInfo>*               GetRankReward(RankingType eType, int nLeagueID) const;
    std::shared_ptr<MyLeagueInfo>                       GetMyLeagueInfo(int nID) const;
    const std::map<int, std::shared_ptr<MyLeagueInfo>>& GetMyLeagueInfoz() const { return m_DicMyLeagueInfo; }
    /// In which league the players of a level are.
    int LeagueOfLevel(int64_t level) const;

    /// All places and lists were another player's.
    void ChangeAccount();
    /// With each sign-in: what was asked before the line was cut is never answered.
    void ForgetRequests();

    // ---- seasons
    /// A season after another one begins without records, and asks for the rewards of the last.
    void                               SetSeasonInfo(const RankingSeasonInfo& info);
    std::shared_ptr<RankingSeasonInfo> CurrentSeasonInfo(RankingType type) const;
    int                                SeasonNumber(RankingType type) const;  ///< 0 until the server has told
    TimeSpan                           CurrentSeasonTimeLeft(RankingType type) const;
    int                                CurrentSingleRankRewardFreeSet() const;
    /// What taking part in the single ranking earns; none if that is nothing.
    const RankingRewardInfo* SingleRankPlayRewardInfo() const;

    // ---- the player's own places
    void                          SetMyInfo(const CRankingInfo& info, ScoreType btScoreType);
    std::shared_ptr<CRankingInfo> MyInfo(RankingType type, ScoreType btScoreType) const;
    /// The one that MyInfo has replaced.
    std::shared_ptr<CRankingInfo> MyPrevInfo(RankingType type, ScoreType btScoreType) const;
    bool                          Unranked(RankingType type, ScoreType btScoreType) const;
    bool                          IsTopTier(RankingType type, ScoreType btScoreType) const;
    /// Of stages alone no scores are kept.
    int GetSingleStageScore(const CRankingInfo*, RankingStageType) const { return 0; }

    // ---- the season before
    /// One answer tells of all rankings: until it has come nothing more is asked.
    void RequestHistory();
    bool IsRequestingHistory() const { return m_isRequestingHistory; }
    /// The answer has begun to come.
    void                                    OnHistory() { m_isRequestingHistory = false; }
    void                                    SetMyHistoryInfo(const CRankingUserHistory& info);
    std::shared_ptr<CRankingUserHistory>    MyHistoryInfo(RankingType type) const;
    void                                    ClearMyHistoryInfo();
    void                                    SetLastRankingList(RankingType type, std::vector<CRankingUserHistory> rankingList);
    const std::vector<CRankingUserHistory>* GetLastRankingList(RankingType type) const;  ///< none while it is empty

    // ---- the lists; the first place is 1
    /// Asks for places, unless they are there. A list is begun anew once a minute at most; until then it only grows.
    void RequestRankingList(RankingType type, int startIndex, int endIndex);
    void SetRankingList(RankingListResultType resultType, RankingType type, const std::vector<CRankingUserData>& rankingList,
                        ScoreType btScoreType);
    void ResetRankingList(RankingType type, ScoreType btScoreType);
    bool IsRankingListUpdateComplete(RankingType type, ScoreType btScoreType) const;
    /// None until the answer is there.
    const std::vector<CRankingUserData>* GetRankingList(RankingType type, ScoreType btScoreType) const;
    static constexpr int                 GetSingleRankType(ScoreType btScoreType) { return 7000 + btScoreType; }

    // ---- tiers: 1 is the top, 20 the lowest, 0 none
    static std::string        GetTierSpriteName(int tier);
    static std::string        GetTierPrimeSpriteName(int tier);
    static RankingTierSection GetTierSection(int tier);

    static constexpr float RankingRequestLimitTime_sec = 60;
    static constexpr int   MaxSlotCount = 100, MaxSlotCountPerPage = 20, MaxPageCount = 5, MaxNewSlotPageCount = 50,
                         MaxChallengeSlotPageCount = 50;

private:
    friend OVSingleton;
    RankManager() = default;

    struct Season {
        std::shared_ptr<RankingSeasonInfo>   current;
        Countdown                            left;
        std::shared_ptr<CRankingUserHistory> myLast;
        std::vector<CRankingUserHistory>     lastList;
        float                                requestTime = -1;  // of the first page, in real time; -1 lets the next one go
        int                                  asked       = 0;   // the last place that was asked for since
    };
    struct Board {
        std::shared_ptr<CRankingInfo> mine, minePrevious;
        bool                          isUpdateComplete = false;
        std::vector<CRankingUserData> list;
    };

    Season&             SeasonOf(RankingType type) { return m_seasons[type]; }
    const Season*       FindSeason(RankingType type) const;
    static int          ListKey(RankingType type, ScoreType btScoreType);
    const Board*        FindBoard(RankingType type, ScoreType btScoreType) const;
    std::vector<Board*> BoardsOf(RankingType type);

    std::map<RankingType, int>                                    m_dictRankingConfig;     // the set of rewards
    std::map<std::pair<int, int>, std::vector<RankingRewardInfo>> m_DicRankingRewardInfo;  // by set and league or score type
    std::map<int, std::shared_ptr<MyLeagueInfo>>                  m_DicMyLeagueInfo;
    std::map<RankingType, Season>                                 m_seasons;
    std::map<int, Board>                                          m_boards;
    bool                                                          m_isRequestingHistory = false;
};

}  // namespace bowling
