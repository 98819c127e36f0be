// Who a rival is: his record on a card of its own.
#pragma once

#include "match/versus/PlayerCard.h"
#include "ui/UIPopupPanel.h"

namespace engine {
class Sprite;
}

namespace bowling {

/// Name and picture, which may arrive late.
class VsCharacterCard final : public PlayerCard {
public:
    void Play(BowlingPlayer& player) { ShowPlayer(player); }
};

class PanelVsCharacterInfo final : public UIPopupPanel {
public:
    void PlayIntro(BowlingPlayer& player);

private:
    Ref<VsCharacterCard> card;
    Ref<Label>           labelStat, labelWinningRate, labelWinStreak;
    Ref<Sprite>          spriteTier;
    Ref<Object>          winStreak;
    FIELDS(card, labelStat, labelWinningRate, labelWinStreak, spriteTier, winStreak)
};

}  // namespace bowling
