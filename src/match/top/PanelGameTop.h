// The bar over a match against somebody: both players, the pot, the pins, and the small goal.
#pragma once

#include "match/top/PanelGameTopBase.h"

namespace engine {
class Label;
}

namespace bowling {

class PanelGameTopMission;
class PanelGameTopPlayer;

class PanelGameTop final : public PanelGameTopBase {
public:
    // Calls PlayRound itself, so a caller that did so too would begin the round twice.
    void OnPlayExtraRound() override;
    void StopPlayer() override;

private:
    // These hooks are called by the base from PlayGame, StopGame, PlayRound and RollBall, which do
    // the shared part; call those and not the hooks.
    void                 OnPlayGame() override;
    void                 OnStopGame() override;
    void                 OnPlayRound() override;
    // The hand and the hints go as soon as the ball rolls.
    void                 OnRollBall() override { StopTutorial(); }
    std::vector<Widget*> TutorialButtons() const override;
    void                 OnClickTutorial(Object* go) override;
    // Chooses chips or cup round for the middle, and whether there is a small goal.
    void                 SetTopUI();
    void                 ShowPinInfo();

    Ref<PanelGameTopPlayer>  panelGameTopPlayerMy, panelGameTopPlayerRival;
    Ref<PanelGameTopMission> panelGameTopMission;
    Ref<Object>              m_ObjChip, m_ObjRound, m_ObjExtraRound;  // in the middle stands one of them
    Ref<Label>               labelChip, labelRound, labelExtraRound;
    // At most one of them shows, chosen by ShowPinInfo.
    Ref<Object>              m_ObjPinInfo, m_ObjPinInfo100, m_ObjTrickShotPinInfo;
    // On if the current game has a bonus, as asked once at its start.
    Ref<Object>              bonusChipEffectObject;

    FIELDS(panelGameTopPlayerMy, panelGameTopPlayerRival, panelGameTopMission, m_ObjChip, m_ObjRound, m_ObjExtraRound, labelChip,
           labelRound, labelExtraRound, m_ObjPinInfo, m_ObjPinInfo100, m_ObjTrickShotPinInfo, bonusChipEffectObject)
};

}  // namespace bowling
