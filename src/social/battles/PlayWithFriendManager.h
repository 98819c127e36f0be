// Challenges between friends: the one that was received, and the one being played.
#pragma once

#include "core/SceneComponent.h"
#include "engine/time/DateTime.h"

namespace bowling {

class PlayWithFriendManager : public OVSingleton<PlayWithFriendManager> {
public:
    void Init() {}
    void CancelFriendBattle() {}
    void ClearRecieveFriendBattle() {}
    /// The friend has thought better of it.
    void CancelFriendBattleFromRequester() { ClearRecieveFriendBattle(); }

    /// A friend who wanted to play while the player was away; the last one alone is kept.
    struct Challenger {
        std::string UID;
        int         stageID = 0;
        DateTime    requestTime;
        int64_t     chip  = 0;
        int         level = 0;
    };
    Challenger OfflineChallenger;
    void       SetOfflineChallenger(const Challenger& challenger) { OfflineChallenger = challenger; }
};

}  // namespace bowling
