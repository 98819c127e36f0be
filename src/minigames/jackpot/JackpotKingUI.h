// The jackpot's season as the server reports it, and the ways into its lobby and its games.
#pragma once

#include "core/AudioManager.h"
#include "engine/time/DateTime.h"
#include "net/game/MinigameTopic.h"
#include "protocol/Dictionary.h"
#include "protocol/MinigameRecords.h"

namespace bowling {

class PanelJackpotKing;

class JackpotKingUI final : public SceneComponent, public SceneSingleton<JackpotKingUI> {
public:
    using TopRanks = MinigameTopic::TopRanks;
    using CostType = EMINI_GAME_COST_TYPE;

    inline static DateTime RefreshJackpotKingPlayTime;       ///< the next game for chips, by the server's clock
    inline static bool     bIsViewADForJackpotKing = false;  ///< the film that gives one more game before that was seen
    inline static bool     bStartSeason            = true;   ///< the season must be asked for before the lobby opens
    inline static bool     bEndSeason              = false;  ///< it is over, and the next one has not begun

    /// Another account, which asks for itself.
    static void Logout() { bStartSeason = true, bEndSeason = false; }

    // ---- the lobby
    void OpenJackpotKing();
    /// Back to the other minigames.
    void BackBtnClick();

    // ---- a game
    void JoinJackpotKingGameReq(CostType eType);
    /// The frames' obstacles, for the phase that sets the lane up.
    const Dictionary<uint8_t, int32_t>& Presets() const { return m_presets; }
    /// He has left before his first throw: the server has given everything back, his film and his wait too.
    void TakeBackEntry();

    // ---- the season
    void RequestJackpotKingTopRankingReq();
    bool bIsUpdateTopRankInfo() const { return m_bIsUpdateTopRankInfo; }  ///< answered since the last request

    /// What the server tells of it.
    void OnSeasonInfo(const DateTime& start, const DateTime& end, int64_t prize, const TopRanks& ranks,
                      const CJackpotKingSeasonHistoryVer2& history, int16_t bestScore, int16_t games);
    /// Does it still run? A film that is watched after its end would be for nothing.
    bool                                 IsSeasonOn() const;
    const DateTime&                      dtSeasonEndDate() const { return m_dtSeasonEndDate; }
    int64_t                              TotalPrize() const { return m_i64TotalPrize; }
    const TopRanks&                      DicTopRankInfo() const { return m_DicTopRankInfo; }
    const CJackpotKingTopRankInfoVer2&   cTopRankInfo() const { return m_cTopRankInfo; }  ///< of the first place
    const CJackpotKingSeasonHistoryVer2& cHistory() const { return m_cHistory; }
    bool                                 bIsUserTopRanker() const { return m_bIsUserTopRanker; }
    int                                  i16MyBestScore() const { return m_i16MyBestScore; }
    int                                  i16MyPlayCnt() const { return m_i16MyPlayCnt; }
    int64_t                              MyRewardPrize() const { return m_i64MyRewardPrize; }

private:
    void Wake() override { Register(this); }
    void Start() override;

    static PanelJackpotKing* Lobby();
    static bool              IsOpen();
    void                     OpenJackpotKingUI();
    void                     CloseJackpotKingUI();
    void                     AskForSeason();
    void                     SetTopRankInfo(const TopRanks& ranks);

    void OnTopRanking(int64_t prize, const TopRanks& ranks);
    void OnEntityRecord(int16_t bestScore, int16_t games);
    void OnSeasonStart();
    void OnSeasonEnd();
    void OnJoined(int, int stage, const Dictionary<uint8_t, int32_t>& presets, const DateTime& refreshTime);

    AudioManager::Clip m_BgmAudioClip;  // of the lobby

    DateTime                      m_dtSeasonEndDate;
    CJackpotKingTopRankInfoVer2   m_cTopRankInfo;
    CJackpotKingSeasonHistoryVer2 m_cHistory;
    TopRanks                      m_DicTopRankInfo;
    int16_t                       m_i16MyBestScore = 0, m_i16MyPlayCnt = 0;
    int64_t                       m_i64MyRewardPrize = 0, m_i64TotalPrize = 0;
    bool                          m_bIsUpdateTopRankInfo = false, m_bIsUserTopRanker = false;

    Dictionary<uint8_t, int32_t> m_presets;
    CostType                     m_askedType = CostType::None;  // until the server has agreed
    DateTime                     m_lastRefreshTime;             // before this game
    bool                         m_hadSeenFilm = false;
    bool                         m_bEndAdsPlay = false;  // the last game was for a film: offers follow
    int                          m_askedIn     = -1;     // the lobby's room from which the season was asked for

    FIELDS(m_BgmAudioClip)
};

}  // namespace bowling
