/*
 * Shows what a run brought and reports it to the server, whose answer drives the rest. OnIn fills
 * in the score and the pins' points and sends the report. On success the two labels start
 * counting, and OnOkBtn then brings up the chips and the button. On an error the button comes at
 * once, together with the reason.
 */
#include "minigames/rush/PanelBowlingRushResult.h"

#include "core/ShardConfigInfo.h"
#include "core/UILocalizationManager.h"
#include "data/rankings/RankManager.h"
#include "engine/clips/ClipPlayer.h"
#include "engine/draw/Particles.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "minigames/rush/MinigameRolltheBallLaneController.h"
#include "minigames/rush/PanelBowlingRush.h"
#include "minigames/rush/PhaseMinigameRolltheBall.h"
#include "net/game/OVNetwork.h"
#include "protocol/ErrorCodes.h"
#include "shop/equipment/EquipmentKind.h"
#include "ui/PrefabManager.h"
#include "ui/UIUtility.h"

namespace bowling {

COMPONENT(PanelBowlingRushResult, UIPopupPanel)

void PanelBowlingRushResult::OnIn(bool) {
    parChips->SetActive(false);
    BtnOK->SetActive(false);
    chips->SetActive(false);
    for (const auto& mark : ObjBest) mark->SetActive(false);
    const EquipmentKind balls = EquipmentKind::Title::Ball;
    texMyBall->texture        = balls.IconOf(balls.InUse());

    const auto run = Prefabs().minigameRolltheBallLaneController();
    if (!run) return;  // a tool looks at the screen
    const int score = run->GetDistanceScore(), pins = run->GetPins();
    labelDistanceScore->SetText(LocalMgr::Get("Number", score));
    labelPinScore->SetText(LocalMgr::Get("Number", pins));
    AniScore->Play("Open");

    const auto mine = RankManager::Instance()->MyInfo(RankingType::BowlingRush, 0);
    // Settled before the report goes out. Equalling the old score is no record, and without an
    // entry of one's own there is nothing to beat.
    m_isBest        = mine && mine->Score < score + pins;

    const int pinScore                       = ShardConfigInfo::Instance()->BowlingRush_object_score();
    // Bound before the request is sent, so that the answer finds its handler.
    OVNetwork::Instance()->EndBowlingRushAck = Bind<&PanelBowlingRushResult::EndBowlingRushGameAck>(this);
    // GetPins gives points, so dividing by the points of one pin gives their number: at 10 a pin,
    // 50 points are 5 pins. If a pin is worth 0, the count sent is 0 and nothing is divided.
    OVNetwork::Instance()->EndBowlingRushGameReq(score + pins, run->GetChips(), run->GetDistance(),
                                                 pinScore ? pins / pinScore : 0, 0);
    AudioManager::Instance()->PlayAudioClip(m_AppearSound, AudioType::Effect);
}

void PanelBowlingRushResult::OnUpdate() {
    // The back key counts as OK, but not before the button is there.
    if (BtnOK->IsSelfActive() && IsBackPressed()) OnOk();
}

void PanelBowlingRushResult::EndBowlingRushGameAck(int i32ErrorCode, int i32TotalScore, int i32TotalChip) {
    // The answer can arrive after the panel has gone.
    if (!IsActive()) return;
    if (i32ErrorCode != static_cast<int>(COMMON_ERROR_CODE::ERROR_SUCCESS)) {
        // The success path shows the button through OnOkBtn, which a refusal never reaches;
        // without this line the player could not leave.
        BtnOK->SetActive(true);
        return PanelBowlingRush::TellRefusal(i32ErrorCode);
    }
    PanelBowlingRush::ObtainRushGameScore = i32TotalScore;
    m_chips                               = i32TotalChip;

    const auto run = Prefabs().minigameRolltheBallLaneController();
    // Both labels count over the same span, so the pins seem to flow into the score: with 300 for
    // the way, 50 for pins and a total of 350, one falls from 50 to 0 while the other climbs from
    // 300 to 350.
    Run(UIUtility::ChipLabelAnim(labelPinScore, pinAnimStartTime, pinAnimEndTime, run->GetPins(), 0));
    Run(UIUtility::ChipLabelAnim(labelDistanceScore, pinAnimStartTime, pinAnimEndTime, run->GetDistanceScore(), i32TotalScore,
                                 true, Bind<&PanelBowlingRushResult::OnOkBtn>(this)));
    // Held back until the labels begin to count, so that sounds and particles start with them.
    CallLater<&PanelBowlingRushResult::PlayChipEffect>(pinAnimStartTime);
}

void PanelBowlingRushResult::PlayChipEffect() {
    AudioManager::Instance()->PlayAudioClip(m_ScoreRaiseSound, AudioType::Effect);
    AudioManager::Instance()->PlayAudioClip(m_RewardSound, AudioType::Effect);
    AniScore->Play("IngameScore");
    parChips->SetActive(true);
    parChips->Clear();
    parChips->Play();
}

void PanelBowlingRushResult::OnOkBtn() {
    for (const auto& mark : ObjBest) mark->SetActive(m_isBest);
    labelChips->SetText("+" + LocalMgr::Get("Number", m_chips));
    chips->SetActive(m_chips > 0);
    BtnOK->SetActive(true);
}

void PanelBowlingRushResult::OnOk() { PhaseMinigameRolltheBall::ReturnToLobby(); }

}  // namespace bowling
