// The top bar of games alone.
#pragma once

#include "match/top/PanelGameTopBase.h"
#include "match/versus/PlayerCard.h"

#include <span>

namespace engine {
class Gauge;
}

namespace bowling {

struct RankingRewardInfo;

/// Who plays, and whether there is a network.
class PanelGameTopSinglePlayer final : public PlayerCard {
public:
    void Play(BowlingPlayer& player);

private:
    void Step() override;
    void OnProfile();

    Ref<Label>   labelLevel, labelChip, labelWinStreak;
    Ref<Gauge>   spriteExp;
    Ref<Picture> texFlag;
    Ref<Object>  winStreak, m_Chip, m_imageOnline, m_imageOffline, spriteVIP;
    bool         m_isOffline = false;
    int64_t      m_lastChip  = -1;

    FIELDS(OPTIONAL(labelLevel), OPTIONAL(labelChip), OPTIONAL(labelWinStreak), OPTIONAL(spriteExp), OPTIONAL(texFlag),
           OPTIONAL(winStreak), OPTIONAL(m_Chip), OPTIONAL(m_imageOnline), OPTIONAL(m_imageOffline), OPTIONAL(spriteVIP))
    OPERATIONS(OnProfile)
};

/// What the best players of the stage get: up to three rewards, each a sign for its kind and an amount.
class PanelGameTopSingleReward final : public SceneComponent {
public:
    void Play();
    void Show(std::span<const RankingRewardInfo> rewards);

private:
    std::vector<Ref<Object>> spriteChip, spriteCash, spriteTicket, spriteItem;
    std::vector<Ref<Label>>  labelAmount;

    FIELDS(spriteChip, spriteCash, spriteTicket, spriteItem, labelAmount)
};

/// My score on its way to the goal of the stage.
class PanelGameTopSingle final : public PanelGameTopBase {
public:
    /// What the stage asks for.
    static int ClearScore();

    void SetScore(float nScore);
    /// The mark of the frame has flown into the bar.
    void    EndTurnTweenPosition();
    Object* GetTransformThumb() const { return m_tfThumb; }

    bool bIsJumpHurdle = false;  ///< there is an obstacle to jump over

private:
    void OnPlayGame() override;
    void OnPlayRound() override;
    void OnRollBall() override;
    void ShowRing();
    void OnUpdate() override;
    void PlayTutorial();
    void OnRank();

    Ref<PanelGameTopSinglePlayer> panelGameTopSinglePlayer;
    Ref<Object>                   m_ObjClearRing, m_ObjLastClearRing;  // one of them, around the goal
    Ref<Object>                   m_ObjTutorialJumpMsg, m_tfThumb, btnRankPopup;
    Ref<ClipPlayer>               m_AniThumb, m_Animation;  // the second one shows the frame
    Ref<Gauge>                    m_ScoreSlider;
    Ref<Label>                    m_LBCurScore, m_LBClearScore;
    float                         m_fClearScore = 0, m_fCurTotalScore = 0;

    FIELDS(panelGameTopSinglePlayer, m_ObjClearRing, m_ObjLastClearRing, OPTIONAL(m_ObjTutorialJumpMsg), m_tfThumb, m_AniThumb,
           OPTIONAL(m_Animation), OPTIONAL(btnRankPopup), OPTIONAL(m_ScoreSlider), m_LBCurScore, m_LBClearScore)
    OPERATIONS(OnRank)
};

}  // namespace bowling
