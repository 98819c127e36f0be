/*
 * Shows a player's name and picture, and keeps looking for the picture in Step.
 */
#include "match/versus/PlayerCard.h"

#include "data/AccountInfoManager.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "simulation/score/BowlingPlayer.h"
#include "ui/UIUtility.h"

namespace bowling {

COMPONENT(PlayerCard, Component)

void PlayerCard::ShowPlayer(BowlingPlayer& player) {
    // Step reads the picture through this, so it must be set before the call below.
    m_bowlingPlayer     = &player;
    texProfile->texture = AccountInfoManager::Instance()->DefaultProfileTexture;
    PlayerCard::Step();  // what is there already shows at once
    if (labelName) labelName->SetText(UIUtility::SetLabelTextPossible(labelName, player.Name, player.UID));
}

// A class that overrides this has to call it, or a late picture never shows.
void PlayerCard::Step() {
    if (m_bowlingPlayer && m_bowlingPlayer->ProfileTexture()) texProfile->texture = m_bowlingPlayer->ProfileTexture();
}

}  // namespace bowling
