/*
 * Fills a player's card from the outcome of the last match and reacts to what the player does
 * next. Play comes first: it picks the objects for win, draw or loss, writes the texts, clears old
 * marks and lets ShowBenefit decide about the equipment. ReMatch and OutPlayer then raise their
 * marks on the same card and speak through its chat. The outcome in BowlingGameSystem is the local
 * player's, so the rival's card reads it reversed.
 */
#include "match/result/PanelResultPlayer.h"

#include "core/GameManager.h"
#include "data/AccountInfoManager.h"
#include "data/equipment/EffectInfoManager.h"
#include "data/equipment/EquipmentInfoManager.h"
#include "engine/text/Localisation.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "match/chat/PanelChat.h"
#include "modes/stages/StageManager.h"
#include "simulation/BowlingDefine.h"
#include "simulation/BowlingGameSystem.h"
#include "simulation/score/BowlingPlayer.h"
#include "ui/PopupUI.h"

namespace bowling {

COMPONENT(PanelResultPlayer, PlayerCard)

void PanelResultPlayer::Play(BowlingPlayer& player) {
    const BowlingGameSystem& game   = *BowlingGameSystem::Instance();
    const bool               hasWon = player.IsMine() ? game.IsLastWin() : game.IsLastLose(), isDraw = game.IsLastDraw();
    const auto               show = [](const std::vector<Ref<Object>>& objects, bool isShown) {
        for (const Ref<Object>& object : objects) object->SetActive(isShown);
    };
    show(loseObjects, !hasWon && !isDraw);
    // The list to be shown is switched last, so an object in both winObjects and drawObjects stays
    // visible after a win or a draw. After a loss both lists end up hidden.
    show(hasWon ? drawObjects : winObjects, false);
    show(hasWon ? winObjects : drawObjects, hasWon || isDraw);

    ShowPlayer(player);
    chat->SetPlayer(player.PID);
    texFlag->texture = AccountInfoManager::LoadFlagTexture(player.CountryCode);
    labelLevel->SetText(std::to_string(player.Level));
    labelWinStreak->SetText(Localisation::Get("Result_WinStreak", player.CurrentWinStreak));
    // A streak starts at two wins; a single one is not shown.
    winStreak->SetActive(player.CurrentWinStreak > 1);
    m_spriteVIP->SetActive(player.IsVIPMember);
    // A draw shows the entry chip in place of the final win. The text is written for a loser too.
    labelWonChip->SetText("+" + Localisation::Get("Number", isDraw ? game.CurrentGameEntryChip() : game.CurrentGameFinalWinChip));
    // Marks from an earlier OutPlayer or ReMatch would otherwise still stand on the card.
    outPlayerObject->SetActive(false);
    allinObject->SetActive(false);
    ShowBenefit(hasWon, isDraw);
}

/// The winner's lane may pay a share of the stake, and the pins of a loser who has stayed to the end.
void PanelResultPlayer::ShowBenefit(bool hasWon, bool isDraw) {
    const BowlingGameSystem& game = *BowlingGameSystem::Instance();
    // Hidden before the checks, so each early return leaves no old benefit on the card.
    m_EquipBenefit->SetActive(false);
    if (isDraw || (!hasWon && !game.IsLastAllPlayed())) return;
    const auto worn =
        EquipmentInfoManager::Instance()->GetCollectEquipmentInfo(hasWon ? m_bowlingPlayer->LaneId : m_bowlingPlayer->PinId);
    if (!worn) return;
    const std::string stage  = std::to_string(StageManager::Instance()->CurrentStageId());
    // The entry "0" fits all stages, other entries only their own. An empty list fits none, since
    // any_of is false for it.
    const bool        works  = std::any_of(worn->stageCondition.begin(), worn->stageCondition.end(),
                                           [&](const std::string& where) { return where == "0" || where == stage; });
    const auto        effect = works ? EffectInfoManager::Instance()->GetFirstEffectInfo(worn->effectGroupID) : nullptr;
    if (!effect || effect->nRateValue <= 0) return;
    m_EquipBenefit->SetActive(true);
    m_labelEffect->SetKey(hasWon ? "Gameresult_Lane_Effect" : "Gameresult_Pin_Effect");
    // The rate is a percentage of the stake: an entry of 5000 at a rate of 10 shows 500.
    m_labelChip->SetText(
        Localisation::Get("Gameresult_Pin_Lane_Effect_Chip", game.CurrentGameEntryChip() * effect->nRateValue / 100));
}

// The chat line comes with either kind of rematch. A plain one leaves the mark and the game-wide
// all-in flag as they stand.
void PanelResultPlayer::ReMatch(bool isAllin) {
    chat->Say("Game_Chat_ReMatch", BowlingDefine::notifyChatTime);
    if (!isAllin) return;
    allinObject->SetActive(true);
    GameManager::Instance()->IsAllInGame = true;
}
void PanelResultPlayer::OutPlayer() {
    outPlayerObject->SetActive(true);
    chat->Say("Game_Chat_OutPlayer", BowlingDefine::notifyChatTime);
}
void PanelResultPlayer::SetActiveChat(bool active) { chat->SetActiveChat(active); }

void PanelResultPlayer::OnProfile() { PopupUI::OpenProfilePopup(m_bowlingPlayer.Get()); }

}  // namespace bowling
