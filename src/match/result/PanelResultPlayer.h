// A player's card after a match.
#pragma once

#include "match/versus/PlayerCard.h"

namespace engine {
class Label;
}

namespace bowling {

class PlayerChat;

class PanelResultPlayer final : public PlayerCard {
public:
    // Call it before ReMatch or OutPlayer, since it clears the marks they set.
    void Play(BowlingPlayer& player);
    // With isAllin the whole game is switched to all-in, not just this card.
    void ReMatch(bool isAllin);
    void OutPlayer();
    void SetActiveChat(bool active);
    // Lasts until the next Play, which decides about the benefit anew.
    void HideEffect() { Switch(m_EquipBenefit, false); }

private:
    // Reads m_bowlingPlayer, so the card must have its player by then.
    void ShowBenefit(bool hasWon, bool isDraw);
    void OnProfile();

    Ref<Label>               labelLevel, labelWinStreak, labelWonChip, m_labelEffect, m_labelChip;
    Ref<Picture>             texFlag;
    // A loss shows the last list, a win or a draw one of the others.
    std::vector<Ref<Object>> winObjects, drawObjects, loseObjects;
    Ref<Object>              winStreak, m_spriteVIP, outPlayerObject, allinObject, m_EquipBenefit;
    Ref<PlayerChat>          chat;

    FIELDS(labelLevel, labelWinStreak, labelWonChip, m_labelEffect, m_labelChip, texFlag, winObjects, drawObjects, loseObjects,
           winStreak, m_spriteVIP, outPlayerObject, allinObject, m_EquipBenefit, chat)
    OPERATIONS(OnProfile)
};

}  // namespace bowling
