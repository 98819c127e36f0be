// Who somebody is, on any strip, sheet or card.
#pragma once

#include "core/SceneComponent.h"

namespace engine {
class Label;
class Picture;
}  // namespace engine

namespace bowling {

class BowlingPlayer;

/// Name and picture of a player. The picture may arrive later; the default one stands in until then.
class PlayerCard : public SceneComponent {
protected:
    void ShowPlayer(BowlingPlayer& player);
    void Step() override;

    Ref<BowlingPlayer> m_bowlingPlayer;

private:
    Ref<Picture> texProfile;
    Ref<Label>   labelName;
    FIELDS(texProfile, OPTIONAL(labelName))
};

}  // namespace bowling
