#pragma once

#include "protocol/Reward.h"
#include "server/friends/Friends.h"

namespace bowling {

/// What friends and the house give to each other: each has a box in which gifts and requests wait. A gift costs its giver
/// nothing, and he can give to the same friend once a day.
class Gifts final : public Room {
public:
    Gifts(House& house, Friends& friends);

    /// From the house: a prize of the week, say. It waits for him even if he is away, for as long as he likes; the text is a key
    /// that tells him why. In a step.
    void Give(int pid, const CReward& reward, const std::string& textKey);

    /// Hearts or chips from a friend, or a friend's request for them. From then on it is in the other one's box.
    COMMON_ERROR_CODE Send(int pid, int other, RewardType type, int64_t when = UnixNow());
    COMMON_ERROR_CODE Ask(int pid, int other, RewardType type, int64_t when = UnixNow());

    void Move() override;

private:
    /// A request's rules are like a gift's, but it is refused with codes of its own.
    enum class Kind { Gift, Request };

    void OnBox(Player& player);
    void OnTake(Player& player, int64_t id);
    void OnSend(Player& player, const WireUID& uid, RewardType type);
    void OnAsk(Player& player, const WireUID& uid, RewardType type);

    COMMON_ERROR_CODE RefusalFor(Kind kind, int pid, int other, RewardType type);
    COMMON_ERROR_CODE Put(Kind kind, int pid, int other, RewardType type, int64_t when);
    int64_t           ClosedUntil(Kind kind, int pid, int other, RewardType type);
    COMMON_ERROR_CODE Take(Player& player, int64_t id);
    void Insert(int pid, int other, Kind kind, const CReward& reward, const std::string& text, int64_t when, int64_t until);
    void LetAnswer(const HousePerson& person, int pid, RewardType type, int least, int most);
    CGiftBoxInfo InfoOf(const Player& player, const Json& row) const;

    Friends& friends;
    int64_t  looked = UnixNow(), next = 0;  // gifts of the house's people that are still on their way
};

}  // namespace bowling
