// Parts of the result of a challenge: who played, and what the score is worth.
#pragma once

#include "match/versus/PlayerCard.h"

namespace bowling {

/// Fills itself whenever it comes up.
class PanelSingleResultMeProfile final : public PlayerCard {
public:
    void Play();

private:
    void OnEnabled() override { Play(); }
    void OnProfile();

    Ref<Label>   labelLevel;
    Ref<Picture> texFlag;

    FIELDS(labelLevel, texFlag)
    OPERATIONS(OnProfile)
};

/// The score beside the best one of the stage and the total in the ranking.
class PanelSingleResultTotalScore final : public SceneComponent {
public:
    void Play();

private:
    void OnEnabled() override { Play(); }

    Ref<Label>  labelScore, labelDailyScore;
    Ref<Object> newrecordObject;

    FIELDS(labelScore, labelDailyScore, newrecordObject)
};

}  // namespace bowling
