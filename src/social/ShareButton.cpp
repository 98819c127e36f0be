#include "social/ShareButton.h"

#include "core/UILocalizationManager.h"
#include "data/AccountManager.h"
#include "data/AccountRewardManager.h"
#include "engine/services/Microblog.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "net/game/OVNetwork.h"
#include "services/GameZephyn.h"
#include "social/TwitterPostScreenShot.h"
#include "social/network/FacebookManager.h"

namespace bowling {

COMPONENT(ShareButton, Component)

using CommonDefine::PeriodicRewardType;
using CommonDefine::RewardCostType;

PeriodicRewardType ShareButton::RewardType() const {
    return IsFriends() ? PeriodicRewardType::FacebookFeed : PeriodicRewardType::TwitterFeed;
}

void ShareButton::Show(std::string text, std::string title) {
    m_text  = std::move(text);
    m_title = std::move(title);
    Owner()->SetActive(true);
    const auto row = AccountRewardManager::Instance()->RewardForPost(RewardType());
    labelReward->Owner()->SetActive(row != nullptr);
    spriteReward->Owner()->SetActive(row != nullptr);
    if (!row) return;
    spriteReward->SetSprite(row->rewardCostType == RewardCostType::Chip     ? "chip"
                            : row->rewardCostType == RewardCostType::Ticket ? "ticket"
                                                                            : "cash");
    labelReward->SetText(LocalMgr::Get("Number", row->rewardCost));
}

// ---- friends -------------------------------------------------------------------------------------------------------

void ShareButton::ShareWithFriends() {
    if (!AccountManager::Instance()->IsFacebookLogin()) return FacebookManager::Instance()->Login({}, true);
    FacebookManager::Instance()->Feed({.to              = FacebookManager::Instance()->FacebookID(),
                                       .link            = LocalMgr::Get("SNSFeed_LinkURL"),
                                       .linkName        = LocalMgr::Get(m_title),
                                       .linkDescription = m_text,
                                       .picture         = LocalMgr::Get("SNSFeed_PictureUrl")},
                                      Bind<&ShareButton::OnFeed>(this));
}

void ShareButton::OnFeed(bool isPosted) {
    if (!isPosted) return;
    if (AccountRewardManager::Instance()->RewardForPost(RewardType()))
        OVNetwork::Instance()->PeriodicRewardReq(RewardType(), "", {});
    GameZephyn::Instance()->EventShare(true, "facebook", place);
    Hide();
}

// ---- everybody -----------------------------------------------------------------------------------------------------

void ShareButton::Post() {
    Microblog& blog = Service<Microblog>();
    blog.OnLoggedIn -= Bind<&ShareButton::OnTwitterLoginSucceeded>(this);
    if (!blog.IsLoggedIn()) {
        blog.OnLoggedIn += Bind<&ShareButton::OnTwitterLoginSucceeded>(this);
        return blog.ShowLogin();
    }
    if (hasPicture && TwitterPostScreenShot::CheckCanPost())
        TwitterPostScreenShot::Capture(place, Bind<&ShareButton::Hide>(this));
    else
        TwitterPostScreenShot::Post(m_text, place, Bind<&ShareButton::Hide>(this));
}

void ShareButton::OnTwitterLoginSucceeded() {
    Service<Microblog>().OnLoggedIn -= Bind<&ShareButton::OnTwitterLoginSucceeded>(this);
    if (AccountRewardManager::Instance()->IsRewardPossible(CommonDefine::RewardType::TwitterLogin))
        OVNetwork::Instance()->NotifyTwitterLogin();
}

void ShareButton::OnDisabled() {
    if (!IsFriends()) Service<Microblog>().OnLoggedIn -= Bind<&ShareButton::OnTwitterLoginSucceeded>(this);
}

}  // namespace bowling
