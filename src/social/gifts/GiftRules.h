// What friends give each other, and ask each other for: one row a kind. Client and server read it.
#pragma once

#include "protocol/Reward.h"

namespace bowling {

class ShardConfigInfo;

struct GiftRules {
    /// What is said about a gift, or about a request for one.
    struct Words {
        const char* inBox;    ///< the key of what the friend reads in his gift box
        const char* message;  ///< begins the keys of the social network's message, which end in "Title" and "Msg"
    };

    CReward gift;                           ///< what one gives at a time
    int (ShardConfigInfo::*hours)() const;  ///< until one can give to the same friend again, or ask him again
    Words       given, asked;
    const char* sprite;
    void (*openNotice)(bool isGift);  ///< tells the player that it is on its way, or his request
};

/// None if friends do not give each other such a thing.
const GiftRules* GiftRulesOf(RewardType what);

}  // namespace bowling
