// The top bar of the bowling rush, and its parts.
#pragma once

#include "match/versus/PlayerCard.h"
#include "ui/UIPopupPanel.h"

namespace engine {
class Gauge;
}

namespace bowling {

class PanelPopupChangeEquipment;

/// Who rolls, and the score of the way so far. Tells once if it is the best he has had.
class PanelGameTopBowlingRushPlayer final : public PlayerCard {
public:
    void Play(BowlingPlayer& bowlingPlayer);

private:
    void Step() override;

    Ref<Picture>    texFlag;
    Ref<Object>     spriteVIP, objHighSocre;
    Ref<Label>      labelCurrentScore;
    Ref<ClipPlayer> aniHighScore;
    int64_t         m_best  = -1;  // none that could be beaten
    int             m_score = -1;

    FIELDS(texFlag, OPTIONAL(spriteVIP), objHighSocre, labelCurrentScore, aniHighScore)
};

/// The points of the pins.
class PanelGameTopBowlingRushChip final : public SceneComponent {
    void Step() override;

    Ref<Label>      labelChip;
    Ref<ClipPlayer> aniPlay;
    int             pinsCount = -1;

    FIELDS(labelChip, aniPlay)
};

/// Every 500 metres.
class PanelGameTopBowlingRushDistance final : public SceneComponent {
    void Step() override;

    Ref<Label>      labelDistance;
    Ref<ClipPlayer> aniDistance;
    int             m_shown = 0;

    FIELDS(labelDistance, aniDistance)
};

/// As long as an arrow of light drives the ball.
class PanelGameTopBowlingRushSpeed final : public SceneComponent {
public:
    void SpeedPlay();

private:
    void Step() override;

    Ref<ClipPlayer> aniSpeed;
    Ref<Gauge>      left;

    FIELDS(aniSpeed, left)
};

class PanelGameTopBowlingRush final : public UIPopupPanel {
public:
    using OnChangeBall = Action<>;
    OnChangeBall onOpenChangeBall, onCloseChangeBall;

    void Play();
    void SpeedPlay() { panelspeed->SpeedPlay(); }
    void PlayTutorialHand() { Switch(objTutorialHand, true); }
    void StopTutorialHand() { Switch(objTutorialHand, false); }
    /// Without it the popup of the balls closes, too.
    void ChangeBallEnable(bool enable);
    bool IsChangingBall() const;

private:
    void                                  OnEnabled() override;
    void                                  OnDisabled() override;
    void                                  ShowBall();
    void                                  OnChange();
    void                                  CloseChangeBall() { onCloseChangeBall(); }
    static Ref<PanelPopupChangeEquipment> BallPopup();

    Ref<PanelGameTopBowlingRushPlayer> panelGameTopPlayer;
    Ref<PanelGameTopBowlingRushSpeed>  panelspeed;
    Ref<Object>                        objTutorialHand, m_btnChangeBall;
    Ref<Picture>                       texMyBall;

    FIELDS(panelGameTopPlayer, panelspeed, objTutorialHand, OPTIONAL(m_btnChangeBall), texMyBall)
    OPERATIONS(OnChange)
};

}  // namespace bowling
