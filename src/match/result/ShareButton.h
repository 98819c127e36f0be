// Tells others about a game that was won.
#pragma once

#include "core/SceneComponent.h"
#include "core/define/Rewards.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace bowling {

NAMED_ENUM(ShareNetwork, Friends, Microblog)

/// Once a game, and for a reward as long as there is one. It is claimed when the post is out.
class ShareButton final : public SceneComponent {
public:
    /// `stage`: where it was won.
    void Show(const std::string& stage);
    void Hide() { Owner()->SetActive(false); }

private:
    void OnDisabled() override;
    void OnShare();
    void ShareWithFriends();
    void Post();

    void OnFeed(bool isPosted);
    void OnTwitterLoginSucceeded();
    void OnTwitterRequestSucceeded() { OnShared(); }
    void OnShared();

    bool                             IsFriends() const { return network == ShareNetwork::Friends; }
    CommonDefine::PeriodicRewardType RewardType() const;
    std::string                      Description() const;

    ShareNetwork network = ShareNetwork::Friends;
    Ref<Sprite>  spriteReward;
    Ref<Label>   labelReward;
    std::string  place;  ///< the screen, for the publisher's figures
    std::string  m_stage;
    FIELDS(network, place, spriteReward, labelReward)
    OPERATIONS(OnShare)
};

}  // namespace bowling
