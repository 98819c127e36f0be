/*
 * Offers a result for sharing, either with friends on Facebook or with everybody on the microblog,
 * and shows the reward for it. Show stores the text and title that the later press sends, so it
 * has to come first. Both ways ask for a login if there is none and then need a second press. The
 * button hides once the sharing reports back, and a reward is asked of the server, not granted
 * here.
 */
#include "social/ShareButton.h"

#include "core/UILocalizationManager.h"
#include "data/AccountManager.h"
#include "data/AccountRewardManager.h"
#include "engine/clips/ClipPlayer.h"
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
using Reason = CommonDefine::RewardType;

void ShareButton::Show(std::string text, std::string title) {
    m_text  = std::move(text);
    // The title is a key that is translated when the feed is sent; the text goes out as it is.
    m_title = std::move(title);
    Owner()->SetActive(true);
    // The reward of an earlier showing is cleared first, because ShowReward runs only if there is
    // one now.
    labelReward->Owner()->SetActive(false);
    spriteReward->Owner()->SetActive(false);
    if (faces) faces->Play("ShareFlippingStop");
    const AccountRewardManager& rewards = *AccountRewardManager::Instance();
    if (!hasFixedReward) {
        const auto row = rewards.RewardForPost(IsFriends() ? PeriodicRewardType::FacebookFeed : PeriodicRewardType::TwitterFeed);
        if (row) ShowReward(row->rewardCostType, row->rewardCost);
    } else if (rewards.IsRewardPossible(Reason::FacebookFeedMsg)) {
        const auto row = rewards.GetRewardInfo(Reason::FacebookFeedMsg);
        ShowReward(row->rewardCostType, row->rewardCost);
    }
}

void ShareButton::ShowReward(RewardCostType what, int howMuch) {
    labelReward->Owner()->SetActive(true);
    spriteReward->Owner()->SetActive(true);
    // Whatever is neither chip nor ticket gets the cash picture.
    spriteReward->SetSprite(what == RewardCostType::Chip ? "chip" : what == RewardCostType::Ticket ? "ticket" : "cash");
    labelReward->SetText(LocalMgr::Get("Number", howMuch));
    if (faces) faces->Queue("ShareFlipping");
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
    // A feed that was not posted earns nothing and leaves the button up for another try.
    if (!isPosted) return;
    // The periodic reward is looked up again here, since it may have run out after Show displayed
    // it.
    if (hasFixedReward)
        OVNetwork::Instance()->NotifyFacebookFeedMsg();
    else if (AccountRewardManager::Instance()->RewardForPost(PeriodicRewardType::FacebookFeed))
        OVNetwork::Instance()->PeriodicRewardReq(PeriodicRewardType::FacebookFeed, "", {});
    GameZephyn::Instance()->EventShare(true, "facebook", place);
    Hide();
}

// ---- everybody -----------------------------------------------------------------------------------------------------

void ShareButton::Post() {
    Microblog& blog = Service<Microblog>();
    // Taking the handler off before adding it keeps repeated presses from registering it twice,
    // which would report one login several times.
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
    // The handler serves one login only and takes itself off. The login reward is separate from
    // that for posting.
    Service<Microblog>().OnLoggedIn -= Bind<&ShareButton::OnTwitterLoginSucceeded>(this);
    if (AccountRewardManager::Instance()->IsRewardPossible(Reason::TwitterLogin)) OVNetwork::Instance()->NotifyTwitterLogin();
}

void ShareButton::OnDisabled() {
    // A login may still be open when the button goes, and its event must not reach a disabled
    // button. Only the microblog way registers a handler.
    if (!IsFriends()) Service<Microblog>().OnLoggedIn -= Bind<&ShareButton::OnTwitterLoginSucceeded>(this);
}

}  // namespace bowling
