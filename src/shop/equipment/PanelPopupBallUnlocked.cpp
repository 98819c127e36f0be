/*
 * Tells of a ball that new levels have brought, along with the level's reward and the hall that it
 * may open. BallsOf picks the balls, the caller hands them over before the popup opens, and OnIn
 * shows the first of them. The button leads to that ball in the shop.
 */
#include "shop/equipment/PanelPopupBallUnlocked.h"

#include "core/AudioManager.h"
#include "data/AccountInfoManager.h"
#include "data/AccountManager.h"
#include "data/ChangedAccountManager.h"
#include "data/equipment/EquipmentManager.h"
#include "data/shop/ShopInfoManager.h"
#include "engine/text/Localisation.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "modes/stages/OpenedHall.h"
#include "services/ABTestManager.h"
#include "shop/equipment/EquipmentKind.h"
#include "shop/equipment/PanelBallMain.h"
#include "shop/frame/ShopUI.h"

namespace bowling {

COMPONENT(PanelPopupBallUnlocked, UIPopupPanel)

PanelPopupBallUnlocked::Rows PanelPopupBallUnlocked::BallsOf(int level, int levels) {
    Rows balls = ShopInfoManager::Instance()->GetBallProductInfos();
    // Keeps the levels above level - levels up to level itself: at level 12 with 3 new levels,
    // those of 10, 11 and 12. The list is this function's own, so the shop's stays whole.
    std::erase_if(balls, [=](const auto& ball) {
        return ball->buyLevel > level || ball->buyLevel <= level - levels || EquipmentManager::Instance()->IsMyBall(ball->ballId);
    });
    // Highest level first, as OnIn shows only the front one. Balls of the same level keep the
    // shop's order.
    std::ranges::stable_sort(balls, std::greater(), [](const auto& ball) { return ball->buyLevel; });
    return balls;
}

void PanelPopupBallUnlocked::OnIn(bool) {
    // Everything below, and OnGoShop too, relies on there being a first ball.
    if (m_infos.empty()) return Out();
    const int level = AccountManager::Instance()->Level, ball = m_infos.front()->ballId,
              levels          = ChangedAccountManager::Instance()->NewLevels;
    const EquipmentKind balls = EquipmentKind::Title::Ball;
    texBall1_1->texture       = balls.IconOf(ball);
    labelName->SetText(balls.NameOf(ball));
    labelLevel->SetText(Localisation::Get("PanelPopupBallUnlocked_Level", level));
    int chips = 0, cash = 0, tickets = 0;
    AccountInfoManager::Instance()->GetLevelUpReward(level, chips, cash, tickets, levels);
    // There is one label for three amounts, so the largest is shown: 500 chips with no cash or
    // tickets reads as 500.
    labelChipRewardCount->SetText(Localisation::Get("PopupLevelUp_RewardCount", std::max({chips, cash, tickets})));
    hall->Show(level, levels);
    AudioManager::Instance()->PlayAudioClip(unlockAudioClip, AudioType::Effect);
}

void PanelPopupBallUnlocked::OnGoShop() {
    // Copied out first, so that nothing needs the list once the popup is closed.
    const int ball = m_infos.front()->ballId;
    OutNow();
    ShopUI::ShowProduct(CommonDefine::EquipTitleType::Ball, ball);
}

}  // namespace bowling
