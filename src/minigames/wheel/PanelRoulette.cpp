/*
 * Shows the lucky wheel and leads it through a spin. PlayReady hands the turn to the player,
 * PlaySpin sets the wheel turning with no result known, and RouletteAck gives it the prize to land
 * on. Present then waits for the wheel, shows the prize for a while and calls back. The pool of
 * prizes is worked out afresh each time from the balls the player owns, so ownership must be up to
 * date before these calls.
 */
#include "minigames/wheel/PanelRoulette.h"

#include "core/AudioManager.h"
#include "data/AccountManager.h"
#include "data/equipment/EquipmentInfoManager.h"
#include "data/equipment/EquipmentManager.h"
#include "engine/clips/ClipPlayer.h"
#include "engine/math/Random.h"
#include "engine/text/Localisation.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "minigames/SpinButtons.h"
#include "minigames/wheel/RouletteInfoManager.h"
#include "ui/PopupUI.h"
#include "ui/UIUtility.h"

namespace bowling {

COMPONENT(PanelRoulette, UIPopupPanel)

void PanelRoulette::OnIn(bool) { wheel->Show(Mixed()); }

/// What can come up: nobody wins a ball that he has.
std::vector<CReward> PanelRoulette::Winnable() {
    auto pool = RouletteInfoManager::Instance()->GetRewardInfos(eRouletteType::Ball);
    std::erase_if(pool, [](const CReward& reward) {
        return reward.Type == RewardType::Ball && EquipmentManager::Instance()->IsMyBall(reward.Key);
    });
    return pool;
}
std::vector<CReward> PanelRoulette::WinnableBalls() {
    auto balls = Winnable();
    std::erase_if(balls, [](const CReward& reward) { return reward.Type != RewardType::Ball; });
    return balls;
}

/// As long as a ball is still to be won, at least one lies there.
PrizeWheel::Prizes PanelRoulette::Mixed() {
    constexpr auto BallPiece = 4;
    auto           pool      = Winnable();
    Random::Shuffle(pool);
    if (const auto ball = std::ranges::find(pool, RewardType::Ball, &CReward::Type); ball != pool.end())
        std::iter_swap(ball, pool.begin() + BallPiece);
    PrizeWheel::Prizes prizes;
    std::copy_n(pool.begin(), std::min(pool.size(), prizes.size()), prizes.begin());
    return prizes;
}

void PanelRoulette::OnUpdate() {
    const int64_t cash = AccountManager::Instance()->Cash;
    // While it is not the player's turn the exchange is not reached, so a change of cash in the
    // meantime is still noticed later.
    if (!m_isReady || std::exchange(m_shownCash, cash) == cash) return;
    const int cost = RouletteInfoManager::Instance()->NeedCash();
    // The lower bound of 1 keeps a cost of 0 from dividing by zero. Cash 50 at a cost of 20 pays
    // for 2 spins.
    buttons->ShowCosts(cost, cash / std::max(1, cost));
}

void PanelRoulette::ShowResult(bool isShown) {
    goResult->SetActive(isShown);
    goResultReward->SetActive(isShown);
    const auto balls = WinnableBalls();
    goOnlyHere->SetActive(!isShown && !balls.empty());
    for (size_t i = 0; i < rewardBall.size(); ++i) {
        rewardBall[i]->SetActive(i < balls.size());
        if (i < balls.size()) UIUtility::SetRewardImage(CommonDefine::RewardCostType::Ball, balls[i].Key, nullptr, rewardBall[i]);
    }
}

// ---- a spin --------------------------------------------------------------------------------------------------------

void PanelRoulette::PlayReady(const Action<int>& asked) {
    StopAll();
    m_isReady   = true;
    // No real amount of cash equals -1, so the OnUpdate call below redraws the costs at once.
    m_shownCash = -1;
    // A wheel at rest keeps its pieces, and with them the prize it has just landed on.
    if (wheel->IsTurning()) wheel->Show(Mixed());
    ShowResult(false);
    lights->Play("Rest");
    buttons->Control(asked);
    OnUpdate();
    PopupUI::CloseTouchDefence();
}

void PanelRoulette::PlaySpin(int spinsLeft) {
    m_isReady = false;
    ShowResult(false);
    lights->Play("Turn");
    wheel->Turn();
    // The spin that starts now is counted too: with 4 to follow, 5 are shown.
    buttons->ShowLeft(RouletteInfoManager::Instance()->NeedCash(), spinsLeft + 1);
    PopupUI::OpenTouchDefence(0);
}

void PanelRoulette::RouletteAck(const CReward& reward, const Action<>& ended) {
    m_ended                   = ended;
    // PhaseMinigameRullet adds a won ball to the player's before it calls here, so Mixed leaves
    // that ball out and it lies on the wheel only once, at the front.
    PrizeWheel::Prizes prizes = Mixed();
    prizes.front()            = reward;
    wheel->Land(prizes);
    Run(Present(reward));
}

// Takes the reward by value: the routine goes on after RouletteAck has returned, when a reference
// could point to nothing.
Routine PanelRoulette::Present(CReward reward) {
    constexpr float Shown  = 2;
    const bool      isBall = reward.Type == RewardType::Ball;
    co_await Until([this] { return !wheel->IsTurning(); });
    NameResult(reward);
    won->Show(reward);
    ShowResult(true);
    goBall->SetActive(isBall);  // it rains confetti
    lights->Play("Win");
    AudioManager::Instance()->PlayAudioClip(isBall ? ballAudioClip : resultAudioClip, AudioType::Effect);
    co_await Seconds(Shown);
    // Comes last, since the callback may already lead to the next spin or back to PlayReady.
    m_ended();
}

void PanelRoulette::NameResult(const CReward& reward) {
    // The key is looked up whatever the type, so the type is tested as well. A ball without an
    // entry is announced by its type and value.
    const auto ball = EquipmentInfoManager::Instance()->GetBallInfo(reward.Key);
    labelResult->SetText(
        reward.Type == RewardType::Ball && ball
            ? Localisation::Get("Roulette_RewardResult_Ball", ball->Name())
            : Localisation::Get("Roulette_RewardResult_" + NameOf(reward.Type), Localisation::Get("Number", reward.Value)));
}

}  // namespace bowling
