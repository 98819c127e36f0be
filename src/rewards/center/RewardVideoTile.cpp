/*
 * Fills one tile for a rewarded film. Show settles whether the tile is offered, asks NextPrize
 * what the film pays next, and then sets up either the prize or the countdown. The progress is
 * read from AccountRewardManager on each call, so Show has to run again before a change appears.
 * OnWatch acts on the same film field that Show may have altered.
 */
#include "rewards/center/RewardVideoTile.h"

#include "core/OptionManager.h"
#include "core/ShardConfigInfo.h"
#include "core/UILocalizationManager.h"
#include "data/AccountManager.h"
#include "engine/text/Format.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "rewards/center/RewardCenterManager.h"
#include "ui/PopupUI.h"
#include "ui/TimeLeft.h"
#include "ui/UIUtility.h"

namespace bowling {

COMPONENT(RewardVideoTile, Component)

using CommonDefine::PeriodicRewardType;
using Reason = CommonDefine::RewardType;

static RewardCenterManager& Center() { return *RewardCenterManager::Instance(); }

namespace {

struct Prize {
    CommonDefine::RewardCostType type{};
    int                          item = 0, count = 0;
};

std::optional<Prize> PrizeOf(PeriodicRewardType type, int step) {
    const auto row = AccountRewardManager::Instance()->GetPeriodicReward(type, step);
    if (!row) return {};
    return Prize{row->rewardCostType, row->rewardItemId, row->rewardCost};
}

/// What the next film pays; none after today's last one.
std::optional<Prize> NextPrize(Film film) {
    const AccountRewardManager& rewards = *AccountRewardManager::Instance();
    // A film without steps has a prize only as long as its reward is possible; a missing row
    // counts as none.
    const auto                  single  = [&](Reason type) -> std::optional<Prize> {
        const auto row = rewards.IsRewardPossible(type) ? rewards.GetRewardInfo(type) : nullptr;
        if (!row) return {};
        return Prize{row->rewardCostType, row->rewardItemId, row->rewardCost};
    };
    // The count of rewards taken is also the index of the next one, since steps start at 0: after
    // two, row 2 is the third.
    const auto step = [&](PeriodicRewardType type) { return PrizeOf(type, rewards.GetPeriodicRewardCount(type)); };
    switch (film) {
        case Film::Chips: return single(Reason::Advertisement);
        case Film::Gems: return single(Reason::Advertisement_Diamond);
        case Film::SizeUp: return step(PeriodicRewardType::VideoAD_Offer1);
        case Film::NoGutter: return step(PeriodicRewardType::VideoAD_Offer2);
        case Film::Step:
            if (Center().IsEndPeriodicRewardInfo()) return {};
            return step(PeriodicRewardType::ePeriodicRewardType_Progressive);
        default: return {};
    }
}

}  // namespace

/// The first tile is the plain film for chips, or the next step of those that pay more and more.
void RewardVideoTile::Show() {
    // Changes the field itself, so that OnWatch treats the tile as a step as well.
    if (film == Film::Chips && Center().ContinuouslyRewardOn) film = Film::Step;
    const bool isOffered = OptionManager::Instance()->IsVideoAD() && ShardConfigInfo::Instance()->CanRecvAdReward() &&
                           (film != Film::Gems || Center().RewardDiamondOn);
    Owner()->SetActive(isOffered);
    if (!isOffered) return;
    const auto prize = NextPrize(film);
    watch->SetActive(prize.has_value());
    done->SetActive(!prize);
    // Ends the countdown of an earlier call, which would otherwise write over the prize within a
    // second.
    StopAll();
    if (!prize) Run(CountDown());
    if (prize) label->SetText(LocalMgr::Get("Number", prize->count));
    // After the last step of a day stands what tomorrow begins with.
    const auto shown = prize || film != Film::Step ? prize : PrizeOf(PeriodicRewardType::ePeriodicRewardType_Progressive, 0);
    // Empty for any other film that is through, whose icon then keeps its image.
    if (shown) UIUtility::SetRewardImage(shown->type, shown->item, icon, nullptr);
    labelStep->SetActive(film == Film::Step && prize);
    // Counted from 1 for the reader: with 2 of 7 steps taken it says "3 / 7".
    labelStep->SetText(
        Format("{0} / {1}",
               AccountRewardManager::Instance()->GetPeriodicRewardCount(PeriodicRewardType::ePeriodicRewardType_Progressive) + 1,
               Center().GetRewardMaxCount()));
}

Routine RewardVideoTile::CountDown() {
    // The pause stands in the loop's last part, so the first time is written at once.
    for (;; co_await Seconds(1)) {
        const int left = static_cast<int>(AccountManager::Instance()->RemainContinueRewardTime());
        label->SetText(left > 0 ? TimeLeft::Clock(left) : "");
    }
}

void RewardVideoTile::OnWatch() {
    if (film == Film::Step && Center().ContinuouslyPanelOn) return PopupUI::OpenRewardCenterList();
    RewardFilm::Instance()->Show(film, "reward_center");
}

}  // namespace bowling
