/*
 * Shows frame, goal and score of a game alone, then hands over to the top bar. Play starts the
 * clip and a timer of the same length; EndAni then lets the panel fly to the bar's thumb, and
 * EndTweenPosition tells the bar and hides the panel.
 */
#include "match/score/PanelTurnMarkSingle.h"

#include "core/UILocalizationManager.h"
#include "engine/clips/ClipPlayer.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Tween.h"
#include "match/top/PanelGameTopSingle.h"
#include "simulation/score/BowlingPlayerManager.h"
#include "ui/PrefabManager.h"

namespace bowling {

COMPONENT(PanelTurnMarkSingle, Component)

void PanelTurnMarkSingle::Play(int frame) {
    SetActive(true);
    // An earlier flight has left the panel moved and shrunk to 0.3. The tween has to stop before
    // the reset, or it could go on moving the panel afterwards.
    m_TweenTransform->Stop();
    SetLocalPosition({});
    Owner()->SetLocalScale({1, 1, 1});
    const BowlingPlayer& player = *BowlingPlayerManager::Instance()->CurrentPlayer();
    const std::string    goal   = std::to_string(PanelGameTopSingle::ClearScore()),
                      score     = std::to_string(player.ScoreBoard().TotalScore());
    labelFrame->SetText(LocalMgr::Get("Frame", frame));
    for (const auto& [label, text] :
         {std::pair(labelClearScore, goal), {LastlabelClearScore, goal}, {labelCurScore, score}, {LastlabelCurScore, score}})
        label->SetText(text);
    const char* clip = player.IsMaxFrame() ? "TurnSingleLastTurn" : "TurnSingle";
    _animation()->Play(clip);
    // If Play is called again before the clip is over, the old timer must not start the flight
    // early.
    Cancel<&PanelTurnMarkSingle::EndAni>();
    CallLater<&PanelTurnMarkSingle::EndAni>(_animation()->Length(clip));
}

void PanelTurnMarkSingle::EndAni() {
    m_TweenTransform->FlyTo(*Prefabs().panelSingleGameTop()->GetTransformThumb(), m_TweenTransform->duration);
    m_TweenTransform->toScale = {0.3f, 0.3f, 1};
}

void PanelTurnMarkSingle::EndTweenPosition() {
    Prefabs().panelSingleGameTop()->EndTurnTweenPosition();
    OutNow();
}

// Also ends a turn before its flight: without the cancel EndAni would still send the hidden panel
// off.
void PanelTurnMarkSingle::OutNow() {
    Cancel<&PanelTurnMarkSingle::EndAni>();
    SetActive(false);
}

}  // namespace bowling
