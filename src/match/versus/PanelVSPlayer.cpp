/*
 * Fills one side of the versus screen with a player's level, streak, flag and stake. Play sets
 * everything from the player and the current stage; UpdateEntryChip may then correct the stake. It
 * also remembers the amount and the label in use, which PayEntry needs to count down to zero.
 */
#include "match/versus/PanelVSPlayer.h"

#include "core/UILocalizationManager.h"
#include "data/AccountInfoManager.h"
#include "engine/clips/ClipPlayer.h"
#include "engine/text/Unicode.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "modes/stages/StageManager.h"
#include "simulation/score/BowlingPlayer.h"
#include "ui/UIUtility.h"

namespace bowling {

COMPONENT(PanelVSPlayer, PlayerCard)

void PanelVSPlayer::Play(BowlingPlayer& player) {
    SetActive(true);
    ShowPlayer(player);
    labelLevel->SetText(LocalMgr::Get("Level", player.Level));
    // A single win is no streak yet, so the badge starts at two.
    winStreak->SetActive(player.CurrentWinStreak > 1);
    labelWinStreak->SetText(LocalMgr::Get("WinsInARow", player.CurrentWinStreak));
    const auto& stage = StageManager::Instance()->CurrentStageInfo();
    UpdateEntryChip(stage ? stage->entryChip : 0);
    if (_animation() && !inAnimation.empty()) _animation()->Play(inAnimation);
    Switch(spriteVIP, player.IsVIPMember);
    texFlag->texture = AccountInfoManager::LoadFlagTexture(player.CountryCode);
    Switch(nationalPlayer, false);
}

void PanelVSPlayer::UpdateEntryChip(int64_t entry) {
    constexpr size_t  entryChipLongLabelLength = 9;
    const std::string text                     = LocalMgr::Get("Number", entry);
    // Counts characters, not bytes, because a separator may take several bytes in UTF-8. A text
    // like 1,000,000 has nine and goes to the long label; 999,999 has seven and doesn't.
    const bool        isLong                   = ToCodePoints(text).size() >= entryChipLongLabelLength;
    m_entryChip                                = entry;
    m_currentLabel                             = isLong ? labelEntryChipLong : labelEntryChip;
    // Both labels are written each time, so that a stake which changes its length leaves no old
    // figure in the other.
    labelEntryChip->SetText(isLong ? "" : text);
    labelEntryChipLong->SetText(isLong ? text : "");
}

void PanelVSPlayer::PayEntry() { Run(UIUtility::ChipLabelAnim(m_currentLabel, 1.2f, 2.42f, m_entryChip, 0)); }

}  // namespace bowling
