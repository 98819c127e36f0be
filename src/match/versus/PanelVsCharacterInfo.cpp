/*
 * Presents a rival on a popup: the card shows name and picture, the panel adds his games, wins,
 * winning rate, tier and streak. All of it is read once, when PlayIntro opens the popup; only the
 * picture is followed up later.
 */
#include "match/versus/PanelVsCharacterInfo.h"

#include "core/UILocalizationManager.h"
#include "data/rankings/RankManager.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "simulation/score/BowlingPlayer.h"

namespace bowling {

COMPONENT(VsCharacterCard, PlayerCard)
COMPONENT(PanelVsCharacterInfo, UIPopupPanel)

void PanelVsCharacterInfo::PlayIntro(BowlingPlayer& player) {
    In();
    card->Play(player);
    labelStat->SetText(LocalMgr::Get("PanelVsCharacterInfo_Stat", player.PlayCount, player.WinCount));
    labelWinningRate->SetText(LocalMgr::Get("PanelVsCharacterInfo_WinningRate", player.WinPercent()));
    const std::string tier = RankManager::GetTierSpriteName(player.RankingTier);
    // A tier without a sprite name hides the badge instead of setting an empty sprite.
    spriteTier->SetActive(!tier.empty());
    if (!tier.empty()) spriteTier->SetSprite(tier);
    winStreak->SetActive(player.CurrentWinStreak > 1);
    labelWinStreak->SetText(LocalMgr::Get("WinsInARow", player.CurrentWinStreak));
}

}  // namespace bowling
