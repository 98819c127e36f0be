/*
 * Turns a wheel of prizes until its result is known, then brings the first piece to rest below the
 * pin. Turn starts a routine that spins at a steady speed; Land hands it the final prizes, which
 * it deals out on the way. Land has to follow Turn, since Turn drops any earlier result.
 */
#include "minigames/PrizeWheel.h"

#include "core/AudioManager.h"
#include "core/TimeHelper.h"
#include "engine/clips/ClipPlayer.h"
#include "engine/text/Localisation.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "minigames/EaseOutBack.h"
#include "ui/UIUtility.h"

namespace bowling {

COMPONENT(PanelRoulettePiece, Component)
COMPONENT(PrizeWheel, Component)

static constexpr double PieceAngle = 360. / PrizeWheel::Pieces;  // degrees

void PrizeWheel::Show(const Prizes& prizes) {
    StopNow();
    Deal(prizes);
    SetAngle(0);
}

void PrizeWheel::Deal(const Prizes& prizes) {
    for (size_t i = 0; i < Pieces; ++i) pieces[i]->Show(prizes[i]);
}

void PrizeWheel::SetAngle(double degrees) {
    // Keeps the whole sum of turns, which the routine measures by; only the shown angle is cut to
    // one turn.
    m_angle = degrees;
    pieceParent->SetLocalEuler({0, 0, static_cast<float>(std::fmod(degrees, 360))});
}

void PrizeWheel::Turn() {
    StopNow();
    m_isTurning = true;
    AudioManager::Instance()->PlayAudioClip(spinAudioClip, AudioType::Effect);
    AudioManager::Instance()->PlayAudioClip(loopAudioClip, true, AudioType::Effect);
    Run(TurnAndLand());
}

void PrizeWheel::Land(const Prizes& prizes) { m_next = prizes; }

void PrizeWheel::StopNow() {
    StopAll();
    // Otherwise the next turn would land at once on the old prizes.
    m_next      = {};
    m_isTurning = false;
    AudioManager::Instance()->StopAudioClip(loopAudioClip);
}

/// The pin nods at each border that passes it.
void PrizeWheel::Nod() {
    AudioManager::Instance()->PlayAudioClip(clickAudioClip, AudioType::Effect);
    if (pin) pin->Get<ClipPlayer>()->Play("Nod");
}

Routine PrizeWheel::TurnAndLand() {
    constexpr double Speed = 700, HalfTurn = 180;  // degrees a second; what hides a change of the pieces
    constexpr float  AtLeast = 2, Last = 1;        // seconds
    const float      start = TimeHelper::time();
    const double     from  = m_angle;
    const auto       step  = [&] { SetAngle(m_angle - Speed * TimeHelper::updateDeltaTime()); };
    // Without a result it turns on without end; with one, it still completes half a turn before
    // the pieces change.
    while (!m_next || from - m_angle < HalfTurn) {
        co_await NextFrame();
        step();
    }
    Deal(*m_next);
    while (TimeHelper::time() - start < AtLeast) {
        co_await NextFrame();
        step();
    }
    // On to the next moment in which the first piece hangs straight down.
    const double down = std::floor((m_angle - HalfTurn) / 360) * 360 + HalfTurn;
    while (m_angle > down) {
        co_await NextFrame();
        step();
    }
    AudioManager::Instance()->StopAudioClip(loopAudioClip);

    // Starts from the angle really reached, which may lie a little past the goal, so nothing
    // jumps. Over half a turn the curve begins at 630 degrees a second, close to the steady 700.
    const double turned = m_angle, rest = down - HalfTurn, begun = TimeHelper::time();
    for (double time = TimeHelper::updateDeltaTime(); time < Last;
         time        = TimeHelper::time() - begun + TimeHelper::updateDeltaTime()) {
        // Borders lie half a piece from the centres, at 18, 54 and so on. The angle falls, so a
        // smaller number means one has passed; several in a frame give one nod, and the swing back
        // gives none.
        const double border = std::floor(m_angle / PieceAngle - 0.5);
        SetAngle(turned + (rest - turned) * EaseOutBack(time / Last));
        if (std::floor(m_angle / PieceAngle - 0.5) < border) Nod();
        co_await NextFrame();
    }
    // The same position as the whole turns reached, but the next sum starts small.
    SetAngle(0);
    m_isTurning = false;
}

void PanelRoulettePiece::Show(const CReward& prize) {
    using CommonDefine::RewardCostType;
    // Any type not named here is shown as chips.
    const auto kind = prize.Type == RewardType::Ball     ? RewardCostType::Ball
                      : prize.Type == RewardType::Ticket ? RewardCostType::Ticket
                      : prize.Type == RewardType::Item   ? RewardCostType::ConsumeItem
                                                         : RewardCostType::Chip;
    UIUtility::SetRewardImage(kind, prize.Key, reward, texBall);
    amount->SetActive(prize.Type != RewardType::Ball);
    amount->SetText(Localisation::Get("Number", prize.Value));
}

}  // namespace bowling
