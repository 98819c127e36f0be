#pragma once

#include "startup/profile/PanelRankProfile.h"

namespace bowling {

/// His season on the map of the week.
class PanelSingleRankFriendProfile final : public PanelRankProfile {
private:
    void OnIn(bool isFirstCall) override;

    Ref<Object> spriteGoldMedal, spriteSilverMedal, spriteBronzeMedal;
    Ref<Label>  labelRankNumber, labelNoRankNumber, labelPlayerStat;
    FIELDS(spriteGoldMedal, spriteSilverMedal, spriteBronzeMedal, labelRankNumber, labelNoRankNumber, labelPlayerStat)
};

}  // namespace bowling
