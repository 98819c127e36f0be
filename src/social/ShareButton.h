// Tells others about something good that has happened to the player.
#pragma once

#include "core/SceneComponent.h"
#include "core/define/Rewards.h"

namespace engine {
class ClipPlayer;
class Label;
class Sprite;
}  // namespace engine

namespace bowling {

NAMED_ENUM(ShareNetwork, Friends, Microblog)

/// Once each time it is shown, and for a reward as long as there is one. It is claimed when the post is out.
class ShareButton final : public SceneComponent {
public:
    /// The text to post; friends also read a title, by its key.
    void Show(std::string text, std::string title = "SNSFeed_LinkName_GameResultNormal");
    void Hide() { Owner()->SetActive(false); }

private:
    void OnDisabled() override;
    void OnShare() { IsFriends() ? ShareWithFriends() : Post(); }

    // ---- friends
    void ShareWithFriends();
    void OnFeed(bool isPosted);

    // ---- everybody
    void Post();
    void OnTwitterLoginSucceeded();

    bool IsFriends() const { return network == ShareNetwork::Friends; }
    void ShowReward(CommonDefine::RewardCostType what, int howMuch);

    ShareNetwork network = ShareNetwork::Friends;
    Ref<Sprite>  spriteReward;
    Ref<Label>   labelReward;
    std::string  place;               ///< the screen, for the publisher's figures
    bool         hasPicture = false;  ///< the first post of a day shows the screen
    /// Friends: each post pays the same, a few times in all. Otherwise the posts of a day are a sequence.
    bool        hasFixedReward = false;
    std::string m_text, m_title;
    /// Its picture and its reward, which take turns.
    Ref<ClipPlayer> faces;
    FIELDS(network, place, hasPicture, hasFixedReward, spriteReward, labelReward, OPTIONAL(faces))
    OPERATIONS(OnShare)
};

}  // namespace bowling
