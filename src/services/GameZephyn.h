// What the game tells the publisher about how it is played.
#pragma once

#include "core/SceneComponent.h"

#include <string_view>
#include <variant>

namespace engine {
class Json;
}

namespace bowling {

class Zephyn;

/// A new event is one line: its type, and each field with its name, its value and the most letters that the service takes. While
/// nobody is signed in they do nothing.
class GameZephyn : public OVSingleton<GameZephyn> {
public:
    /// From now on it is he who does things, known by the number on his profile.
    void Login(const std::string& gameId);
    /// For the event that tells of his machine. Where players are asked whether they may be recognised, only the game server
    /// knows what he has answered.
    void AskAdvertisingId();
    void Logout();

    void EventVSFriend(bool isAccepted, std::string_view opponent, std::string_view stage) {
        const Field action{"action_type", isAccepted ? "accepted" : "sent", 50}, rival{"friend_id", opponent, 256},
            tier{"tier_challenged", stage, 50};
        isAccepted ? Report("challenge_friend", {action, rival, {"match_id", opponent, 256}, tier, {"tier_played", stage, 50}})
                   : Report("challenge_friend", {action, rival, tier});
    }
    void EventTutorial(int score, int result, int step) {
        const std::string_view outcome = result == -1 ? "left" : result == 0 ? "lost" : result == 1 ? "won" : "result";
        Report("tutorial", {{"game_mode", "1-on1", 50}, {"points", score}, {"result", outcome, 50}, {"tutorial_step", step}});
    }
    void EventGDPREvent(std::string_view step, std::string_view click_result, std::string_view context) {
        Report("privacy_policy_consent", {{"click_result", click_result, 50}, {"context", context, 256}, {"step", step, 50}});
    }
    void EventInterstitial(std::string_view step) { Report("interstitial", {{"interstitial_step", step, 50}}); }
    void EventInvite(int friends, int rewardAmount) {
        Report("invite", {{"number_of_friends", friends}, {"reward_amount", rewardAmount}, {"reward_type", "chip", 10}});
    }
    void EventShare(bool, std::string_view platform, std::string_view context) {
        Report("share", {{"context", context, 50}, {"social_platform", platform, 50}});
    }
    void EventRanking(int position, std::string_view type) { Report("ranking", {{"position", position}, {"type", type, 50}}); }
    void EventVideoAds(std::string_view placement, int rewardAmount, std::string_view rewardType, std::string_view rewardID,
                       std::string_view videoStep) {
        Report("video_ads", {{"placement", placement, 50},
                             {"reward_amount", rewardAmount},
                             {"reward_id", rewardID, 256},
                             {"reward_type", rewardType, 10},
                             {"video_step", videoStep, 50}});
    }

private:
    friend OVSingleton;
    struct Field {
        std::string_view                    key;
        std::variant<int, std::string_view> value;
        size_t                              longest = 0;
    };

    GameZephyn();
    ~GameZephyn();
    void Report(const std::string& type, std::initializer_list<Field> fields);
    /// Other modules of the publisher report by the bus, without knowing this one: {"event_name": its type, "payload": its
    /// fields}.
    void OnModuleEvent(const std::string& name, const engine::Json& event);
    void Move();
    void OnAdvertisingId(const std::string& id, bool mayBeUsed);
    void SendClientInit(const std::string& deviceId, std::optional<bool> isTrackingEnabled);

    std::unique_ptr<Zephyn> client;  // none before the first sign-in: only the version check tells where the service is
    bool                    isSendClientInit = false;
    float                   clientInitDue    = 0;  // real time at which it goes without an advertising id
};

}  // namespace bowling
