/*
 * Shares the result of a match, with friends on Facebook or with everybody on the microblog, as
 * IsFriends says. Show keeps the stage and puts up the reward, if there is one. OnShare then posts
 * if the player is logged in and otherwise only starts the login. A feed that was posted ends in
 * OnShared, which claims the reward and hides the button.
 */
#include "match/result/ShareButton.h"

#include "core/ShardConfigInfo.h"
#include "core/UILocalizationManager.h"
#include "data/AccountManager.h"
#include "data/AccountRewardManager.h"
#include "data/AccountStatisticsManager.h"
#include "engine/services/Microblog.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "net/game/OVNetwork.h"
#include "services/GameZephyn.h"
#include "simulation/BowlingGameSystem.h"
#include "social/network/FacebookManager.h"

namespace bowling {

COMPONENT(ShareButton, Component)

using CommonDefine::PeriodicRewardType;
using CommonDefine::RewardCostType;

// Show looks the reward up by this type and OnShared claims it by the same, so what is shown and
// what is asked for agree.
PeriodicRewardType ShareButton::RewardType() const {
    return IsFriends() ? PeriodicRewardType::FacebookFeed : PeriodicRewardType::TwitterFeed;
}

void ShareButton::Show(const std::string& stage) {
    // Kept because Description needs it only when the player presses the button.
    m_stage = stage;
    Owner()->SetActive(true);
    const ShardConfigInfo&      config    = *ShardConfigInfo::Instance();
    const AccountRewardManager& rewards   = *AccountRewardManager::Instance();
    const bool                  canReward = IsFriends() ? config.CanRecvFacebookFeedReward() : config.CanRecvReward();
    // The current count for this type picks the row. If the settings forbid the reward or no row
    // is found, the button still stands and shares without one.
    const auto row = canReward ? rewards.GetPeriodicReward(RewardType(), rewards.GetPeriodicRewardCount(RewardType())) : nullptr;
    labelReward->Owner()->SetActive(row != nullptr);
    spriteReward->Owner()->SetActive(row != nullptr);
    if (!row) return;
    // Whatever is neither chip nor ticket is drawn as cash, so a new kind of reward needs a case
    // here.
    spriteReward->SetSprite(row->rewardCostType == RewardCostType::Chip     ? "chip"
                            : row->rewardCostType == RewardCostType::Ticket ? "ticket"
                                                                            : "cash");
    labelReward->SetText(LocalMgr::Get("Number", row->rewardCost));
}

void ShareButton::OnShare() { IsFriends() ? ShareWithFriends() : Post(); }

// One win is no streak: a count of 1 takes the normal texts, 2 the streak texts.
static bool IsStreak() { return AccountStatisticsManager::Instance()->CurrentWinStreak > 1; }

std::string ShareButton::Description() const {
    const int score = BowlingGameSystem::Instance()->LastMyScore();
    // The streak text takes the count as a third argument, so key and arguments have to change
    // together.
    if (!IsStreak()) return LocalMgr::Get("SNSFeed_Description_GameResultNormal", m_stage, score);
    return LocalMgr::Get("SNSFeed_Description_GameResultWinningStreak", m_stage, score,
                         AccountStatisticsManager::Instance()->CurrentWinStreak);
}

// ---- friends -------------------------------------------------------------------------------------------------------

void ShareButton::ShareWithFriends() {
    // This press ends with the login call; the feed below is not reached.
    if (!AccountManager::Instance()->IsFacebookLogin()) return FacebookManager::Instance()->Login({}, true);
    FacebookManager::Instance()->Feed(
        {.to       = FacebookManager::Instance()->FacebookID(),
         .link     = LocalMgr::Get("SNSFeed_LinkURL"),
         .linkName = LocalMgr::Get(IsStreak() ? "SNSFeed_LinkName_GameResultWinningStreak" : "SNSFeed_LinkName_GameResultNormal"),
         .linkDescription = Description(),
         .picture         = LocalMgr::Get("SNSFeed_PictureUrl")},
        Bind<&ShareButton::OnFeed>(this));
}

void ShareButton::OnFeed(bool isPosted) {
    // A feed that failed or was given up leaves button and reward in place for another try.
    if (!isPosted) return;
    OnShared();
    GameZephyn::Instance()->EventShare(true, "facebook", place);
}

// ---- everybody -----------------------------------------------------------------------------------------------------

void ShareButton::Post() {
    Microblog& blog = Service<Microblog>();
    // Both handlers are taken off before one is added, so pressing again does not stack them and
    // have one answer handled twice.
    blog.OnLoggedIn -= Bind<&ShareButton::OnTwitterLoginSucceeded>(this);
    blog.OnPosted -= Bind<&ShareButton::OnTwitterRequestSucceeded>(this);
    if (!blog.IsLoggedIn()) {
        // Added before the login opens, so that even an immediate answer is heard.
        blog.OnLoggedIn += Bind<&ShareButton::OnTwitterLoginSucceeded>(this);
        return blog.ShowLogin();
    }
    blog.OnPosted += Bind<&ShareButton::OnTwitterRequestSucceeded>(this);
    blog.Post(Description() + " " + LocalMgr::Get("TwitterPost_Suffix"), "");
}

void ShareButton::OnTwitterLoginSucceeded() {
    // Serves one login only. The reward for logging in is apart from the one for sharing, and the
    // server is told only while it can still be had.
    Service<Microblog>().OnLoggedIn -= Bind<&ShareButton::OnTwitterLoginSucceeded>(this);
    if (AccountRewardManager::Instance()->IsRewardPossible(CommonDefine::RewardType::TwitterLogin))
        OVNetwork::Instance()->NotifyTwitterLogin();
}

void ShareButton::OnShared() {
    // The label's own active flag is the record that Show found a reward. Switching the label
    // elsewhere would change what is claimed.
    if (labelReward->Owner()->IsSelfActive()) OVNetwork::Instance()->PeriodicRewardReq(RewardType(), "", {});
    Hide();
}

// The microblog is a shared service, so handlers left on it would still be called for a button no
// longer in use. The Facebook side adds none and has nothing to take off.
void ShareButton::OnDisabled() {
    if (IsFriends()) return;
    Service<Microblog>().OnLoggedIn -= Bind<&ShareButton::OnTwitterLoginSucceeded>(this);
    Service<Microblog>().OnPosted -= Bind<&ShareButton::OnTwitterRequestSucceeded>(this);
}

}  // namespace bowling
