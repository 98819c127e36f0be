// The lobby of the bowling rush: this week's best, what places earn, and the way into a run.
#pragma once

#include "core/AudioManager.h"
#include "engine/time/DateTime.h"
#include "protocol/Enums.h"
#include "ui/UIPopupPanel.h"

namespace engine {
class Label;
class ScrollView;
class Sprite;
}  // namespace engine

namespace bowling {

class PanelBowlingRushContent;
enum class FilmEnd;

/// The prize for a range of places.
class RushPrize final : public SceneComponent {
public:
    Ref<Label>  m_strRank, m_strRewardNum;
    Ref<Sprite> m_icon;
    FIELDS(m_strRank, m_strRewardNum, m_icon)
};

/// A run costs a chance and some chips, a film, or cash: in this order.
class PanelBowlingRush final : public UIPopupPanel {
public:
    inline static int ObtainRushGameScore = 0;  ///< the best of this week that the device knows of
    /// Why the house has refused something, by its code.
    static void TellRefusal(int errorCode, const Action<>& read = {});

private:
    void OnIn(bool isFirstCall) override;
    void OnOut() override;

    // ---- what is shown
    Routine KeepUpToDate();
    void    UpdateRestorePlayTime();
    void    SetStateInfo();
    void    SetWeekRankReward();
    Routine UpdateRank();
    void    SetRankingSlotContent();
    void    ShowMe(int rank);

    // ---- buttons
    void BackBtnClick();
    void OnInfo();
    void OnLastWeek();
    void OnPlay();
    void AskForCash();
    void onClickOKChipNotic();
    void onClickCancelChipNotic() {}

    // ---- the way in
    void Join(EMINI_GAME_COST_TYPE costType);
    void OnFilmEnd(FilmEnd end);
    void JoinBowlingRushGameAck(int i32ErrorCode);
    void AskForChances();
    void OnChances(bool isKnown, const DateTime& refresh, int16_t runs, int16_t films);

    std::vector<Ref<Object>>     m_obPlay;  // the faces of the button: chips, a film, cash
    Ref<Label>                   m_strPlayCashNum, m_strPlayChipNum, m_strWeekResetTime;
    std::vector<Ref<RushPrize>>  m_weekRankReward;
    Ref<Object>                  m_ObjLoading, m_grid;
    Ref<ScrollView>              list;
    Ref<PanelBowlingRushContent> m_obContent, m_myInfo;
    std::vector<Ref<Object>>     m_arrContents;
    AudioManager::Clip           m_BgmAudioClip;
    RoutineHandle                m_clock, m_ranking;
    EMINI_GAME_COST_TYPE         m_beginType   = EMINI_GAME_COST_TYPE::None;  // of the run that was asked for
    bool                         m_bEndAdsPlay = false;                       // the last one was paid with a film
    inline static int            s_season      = 0;                           // to which the best one belongs

    FIELDS(m_obPlay, m_strPlayCashNum, m_strPlayChipNum, m_strWeekResetTime, m_weekRankReward, m_ObjLoading, m_grid, list,
           m_obContent, m_myInfo, m_BgmAudioClip)
    OPERATIONS(OnInfo, OnLastWeek, OnPlay)
};

}  // namespace bowling
