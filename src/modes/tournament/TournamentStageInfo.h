// Every cup there is, with its fees, prizes and rules.
#pragma once

#include "core/SceneComponent.h"

namespace bowling {

/// A cup of one or two rounds. Each round is a bracket of its own: the first one costs chips, the second one a ticket or cash.
struct TournamentStageInfo {
    int         nID = 0;
    std::string strNameKey;
    int         nRoundCnt = 0, nFrameCnt = 0;
    int         nRound1_EntryFee = 0, nRound1_Prize = 0;  ///< chips
    int         nRound2_EntryFee      = 0;                ///< cash
    int         nRound2_ChampionPrize = 0, nRound2_RunnerupPrize = 0;
    int         nQuestionBoxProb   = 0;  ///< percent, of a frame
    int         nMaxQuestionBoxCnt = 0;
    int         nStage_BG = 0, nStage_Title = 0;
    int         nViewOrder = 0;
    std::string strAssetID;  ///< the pack that holds its alley and pictures
    int         nGainExp = 0, nDefeatExpRate = 0;
    int         nUserCount = 0;  ///< players there now, as the server last told
    int         nReqLevel  = 0;

    std::string strCodeName() const;
    bool        HasTwoRounds() const { return nRoundCnt > 1; }
    /// Chips for the first round, cash for the second one.
    bool IsPlayPossible(int nRound, int64_t haveChip) const {
        return haveChip >= (nRound < 2 ? nRound1_EntryFee : nRound2_EntryFee);
    }
};

class TournamentStageInfoManager : public OVSingleton<TournamentStageInfoManager> {
public:
    using Row = std::shared_ptr<TournamentStageInfo>;

    static constexpr const char* stageinfo_filename = "New_RefTournamentStage.xts";

    void Load();
    /// For a number that no cup has, the first cup; none only without any.
    Row                     GetStageInfo(int id) const;
    const std::vector<Row>& GetStageInfos() const { return m_listStageInfos; }
    void                    SetUserCount(int id, int count);

private:
    Row Find(int id) const;

    std::vector<Row> m_listStageInfos;
};

}  // namespace bowling
