/*
 * Keeps the bar above a run up to date. Its parts read the lane controller in their Step, and each
 * copes with there being none. Score, pins and distance remember what they showed last, so a text
 * is not rebuilt nor a clip restarted while the value stands still. The panel itself hands calls
 * on to its parts, follows the ball in use, and opens the popup that changes it.
 */
#include "minigames/rush/PanelGameTopBowlingRush.h"

#include "core/UILocalizationManager.h"
#include "data/AccountInfoManager.h"
#include "data/AccountManager.h"
#include "data/SubscribeManager.h"
#include "data/rankings/RankManager.h"
#include "engine/clips/ClipPlayer.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Slider.h"
#include "engine/widgets/Sprite.h"
#include "minigames/rush/MinigameRolltheBallLaneController.h"
#include "services/ABTestManager.h"
#include "shop/equipment/EquipmentKind.h"
#include "shop/equipment/PanelPopupChangeEquipment.h"
#include "simulation/score/BowlingPlayerManager.h"
#include "ui/PrefabManager.h"
#include "ui/UIPopupPanelManager.h"

namespace bowling {

COMPONENT(PanelGameTopBowlingRush, UIPopupPanel)
COMPONENT(PanelGameTopBowlingRushPlayer, PlayerCard)
COMPONENT(PanelGameTopBowlingRushChip, Component)
COMPONENT(PanelGameTopBowlingRushDistance, Component)
COMPONENT(PanelGameTopBowlingRushSpeed, Component)

static Ref<MinigameRolltheBallLaneController> Lane() { return Prefabs().minigameRolltheBallLaneController(); }

// ---- who rolls -----------------------------------------------------------------------------------------------------

void PanelGameTopBowlingRushPlayer::Play(BowlingPlayer& bowlingPlayer) {
    ShowPlayer(bowlingPlayer);
    texFlag->texture = AccountInfoManager::LoadFlagTexture(bowlingPlayer.CountryCode);
    Switch(spriteVIP, SubscribeManager::Instance()->Active);
    objHighSocre->SetActive(false);
    const auto mine = RankManager::Instance()->MyInfo(RankingType::BowlingRush, 0);
    // Without an earlier score above 0 there is no record to announce, which -1 stands for.
    m_best          = mine && mine->Score > 0 ? mine->Score : -1;
    // Differs from a score of 0, so the Step that follows writes the label even at the start.
    m_score         = -1;
    Step();
}

void PanelGameTopBowlingRushPlayer::Step() {
    PlayerCard::Step();
    const auto run = Lane();
    if (!run) return;
    if (const int score = run->GetDistanceScore(); std::exchange(m_score, score) != score)
        labelCurrentScore->SetText(LocalMgr::Get("Number", score));
    // Way and pins count together and must exceed the old best: against 1000, 900 and 100 are not
    // enough, but 900 and 110 are. Clearing m_best afterwards keeps the news from being repeated
    // until the next Play.
    if (m_best < 0 || m_score + run->GetPins() <= m_best) return;
    m_best = -1;
    objHighSocre->SetActive(true);
    aniHighScore->Play("IngameScore");
}

// ---- what he reaches -----------------------------------------------------------------------------------------------

void PanelGameTopBowlingRushChip::Step() {
    const auto run = Lane();
    if (!run || run->GetPins() == pinsCount) return;
    // The first step goes from -1 to the present value and writes even a 0, but the clip is kept
    // for points above 0.
    const bool isMore = run->GetPins() > 0;
    pinsCount         = run->GetPins();
    labelChip->SetText(LocalMgr::Get("Number", pinsCount));
    if (isMore) aniPlay->Play("IngameChip");
}

void PanelGameTopBowlingRushDistance::Step() {
    constexpr int Stretch  = 500;
    const auto    run      = Lane();
    const int     distance = run ? run->GetDistance() : 0;
    // Back at the start, or without a run, the marks are forgotten, so that the next run can show
    // 500 again.
    if (distance < 1) m_shown = 0;
    // The distance can stay at the same metre for several steps. Remembering the mark plays the
    // clip once at 500, and the next one is 1000.
    if (distance < 1 || distance % Stretch != 0 || distance == m_shown) return;
    m_shown = distance;
    labelDistance->SetText(LocalMgr::Get("Number", distance) + "m");
    aniDistance->Play("IngameDistance");
}

void PanelGameTopBowlingRushSpeed::SpeedPlay() { aniSpeed->Play("IngameSpeed"); }

/// The clip keeps time with the ride, which a pause holds up.
void PanelGameTopBowlingRushSpeed::Step() {
    const auto  run      = Lane();
    const float rideLeft = run ? run->Speed().RideLeft() : 0;
    left->SetValue(rideLeft);
    // RideLeft is the share of the ride still to come: with 0.25 left, the clip stands at three
    // quarters of RideSeconds. Setting the time in each step ties it to the ride instead of its
    // own clock.
    if (rideLeft > 0) aniSpeed->Find("IngameSpeed")->time = (1 - rideLeft) * RushSpeed::RideSeconds;
}

// ---- the bar -------------------------------------------------------------------------------------------------------

void PanelGameTopBowlingRush::OnEnabled() {
    // OnDisabled takes the same binding off again. The direct call below catches up with a ball
    // changed while the bar was disabled.
    AccountManager::Changed += Bind<&PanelGameTopBowlingRush::ShowBall>(this);
    ShowBall();
}
void PanelGameTopBowlingRush::OnDisabled() { AccountManager::Changed -= Bind<&PanelGameTopBowlingRush::ShowBall>(this); }

void PanelGameTopBowlingRush::ShowBall() {
    const EquipmentKind balls = EquipmentKind::Title::Ball;
    texMyBall->texture        = balls.IconOf(balls.InUse());
}

void PanelGameTopBowlingRush::Play() {
    if (BowlingPlayer* me = BowlingPlayerManager::Instance()->GetPlayerInfo(true)) panelGameTopPlayer->Play(*me);
    Switch(m_btnChangeBall, true);
    StopTutorialHand();
}

// Which popup is used depends on the A/B test, so opening, closing and asking whether it is open
// go through here to reach the same one.
Ref<PanelPopupChangeEquipment> PanelGameTopBowlingRush::BallPopup() {
    if (ABTestManager::Instance()->IsNewPinLane()) return Prefabs().panelPopupChangeBallNew();
    return Prefabs().panelPopupChangeBall().Get();
}

bool PanelGameTopBowlingRush::IsChangingBall() const { return BallPopup()->IsActive(); }

void PanelGameTopBowlingRush::ChangeBallEnable(bool enable) {
    if (!enable && IsChangingBall()) BallPopup()->OutNow();
    Switch(m_btnChangeBall, enable);
}

void PanelGameTopBowlingRush::OnChange() {
    // Listeners hear of the opening before the popup plays.
    onOpenChangeBall();
    const auto popup = BallPopup();
    UIPopupPanelManager::PlayPopup(popup);
    // Passes the closing of the popup on to those who listen to this bar.
    popup->onCloseChangeBall = Bind<&PanelGameTopBowlingRush::CloseChangeBall>(this);
}

}  // namespace bowling
