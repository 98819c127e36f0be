// A player's card on the versus screen.
#pragma once

#include "match/versus/PlayerCard.h"

namespace bowling {

/// Who he is, and what he stakes.
class PanelVSPlayer final : public PlayerCard {
public:
    void Play(BowlingPlayer& player);
    void UpdateEntryChip(int64_t entry);
    /// Counts the stake down while it flies into the pot.
    void PayEntry();

private:
    Ref<Label>   labelLevel, labelEntryChip, labelEntryChipLong, labelWinStreak;
    Ref<Picture> texFlag;
    Ref<Object>  winStreak, nationalPlayer, spriteVIP;
    std::string  inAnimation;

    int64_t    m_entryChip = 0;
    Ref<Label> m_currentLabel;  // the one that has room for the stake

    FIELDS(labelLevel, labelEntryChip, labelEntryChipLong, labelWinStreak, texFlag, winStreak, OPTIONAL(nationalPlayer),
           OPTIONAL(spriteVIP), inAnimation)
};

}  // namespace bowling
