/*
 * Declares the profile popup for match results, which extends PanelRankProfile by overriding OnIn
 * and adding its own labels and league icon.
 */
#pragma once

#include "startup/profile/PanelRankProfile.h"

namespace engine {
class Sprite;
}

namespace bowling {

/// How he plays in matches.
class PanelPopupRankFriendProfile final : public PanelRankProfile {
private:
    void OnIn(bool isFirstCall) override;

    Ref<Sprite> spriteTier;
    Ref<Label>  labelRank, labelPlayerStat, labelWinStreak, label1on1Stat;
    FIELDS(spriteTier, labelRank, labelPlayerStat, labelWinStreak, label1on1Stat)
};

}  // namespace bowling
