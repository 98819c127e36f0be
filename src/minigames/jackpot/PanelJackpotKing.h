// The jackpot's lobby: the pool, who shares it, and a game against them all.
#pragma once

#include "core/AudioManager.h"
#include "engine/time/DateTime.h"
#include "protocol/Enums.h"
#include "ui/UIPopupPanel.h"

namespace engine {
class Label;
class ScrollView;
}  // namespace engine

namespace bowling {

class PanelJackpotKingSlot;
enum class FilmEnd;

class PanelJackpotKing : public UIPopupPanel {
public:
    // ---- for the controller, while it is shown
    void InitJackpotSeasonResetTime();
    /// Congratulates whoever has risen to the first place. The first call only remembers where he stands.
    void CheckTopRanker(bool isFirstCall);
    void SetJackpotInfo(bool bIsFirstUpdateJackpotInfo);
    /// The season is over: nothing is left to be seen.
    void InitJackpotInfo();

protected:
    void OnIn(bool isFirstCall) override;

    bool         IsTopRanker() const;
    virtual void ShowRanks();
    virtual void HideRanks();
    /// So long until the next game for chips.
    virtual void ShowReplayTime(const TimeSpan& left) { (void)left; }
    virtual void OnPlay();

    Ref<Label>                             m_labelSlotTitle;
    std::vector<Ref<PanelJackpotKingSlot>> m_pRankSlots;
    Ref<PanelJackpotKingSlot>              m_MyRankSlot;
    Ref<Object>                            goRePlay, goAD, goNextChance;  // the button's faces: for chips, for a film, for cash

private:
    using CostType = EMINI_GAME_COST_TYPE;

    void    OnUpdate() override;
    void    UpdateSeasonTime();
    void    UpdateReplayTime();
    void    UpdateTotalChip(int64_t value);
    void    EndTotalChip() { m_bIsUpdateTotalChip = true; }
    Routine UpdateJackpotInfo(bool isDelayed);
    bool    MayPlay() const;
    void    Join(CostType type);
    void    OnFilmEnd(FilmEnd end);
    void    OnInfo();
    void    OnLastWeekResult();

    Ref<Label>         m_labelChip, m_labelCash, m_labelTotalChip, labelSeasonResetTime;
    Ref<Object>        m_goPlayBtnEffect, lights, over;  // while a game for chips waits; while the season runs, and when not
    Ref<ClipPlayer>    drop;                             // a chip more for the pool
    Ref<ScrollView>    ranks;
    AudioManager::Clip cannotJoinAudioClip;

    int64_t m_nOldTotalChip             = 0;      // that the label shows, or counts to
    bool    m_bIsUpdateTotalChip        = true;   // no count is under way
    bool    m_bOldTopRank               = false;  // when that was last looked at
    bool    m_bEnableSeasonJackpotTimer = true;   // off once the season is over
    bool    m_bIsFirstUpdateJackpotInfo = false;  // the list was not asked for since the lobby opened
    int     m_shownSeconds              = -1;     // until the season's end

    FIELDS(m_labelChip, OPTIONAL(m_labelCash), m_labelTotalChip, m_labelSlotTitle, labelSeasonResetTime, OPTIONAL(m_pRankSlots),
           m_MyRankSlot, goRePlay, goAD, goNextChance, OPTIONAL(m_goPlayBtnEffect), OPTIONAL(lights), OPTIONAL(over),
           OPTIONAL(drop), OPTIONAL(ranks), cannotJoinAudioClip)
    OPERATIONS(OnPlay, OnInfo, OnLastWeekResult)
};

}  // namespace bowling
