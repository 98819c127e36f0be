/*
 * Shows the full score sheets of both players, or in quick-fire just their two scores. `OnIn`
 * picks the row by whose player it is and the way of filling it by the mode. A normal sheet is
 * rebuilt from two template cells each time, then filled with running totals. In quick-fire the
 * score either counts up, with the panel going out once the player's own is done, or stands there
 * at once with the winner's animation.
 */
#include "match/score/PanelScore.h"

#include "core/GameManager.h"
#include "engine/clips/ClipPlayer.h"
#include "engine/widgets/Label.h"
#include "match/score/PanelExtraScore.h"
#include "match/score/PanelScoreFrame.h"
#include "simulation/BowlingGameSystem.h"
#include "simulation/score/BowlingPlayerManager.h"
#include "ui/UIPopupPanelManager.h"
#include "ui/UIUtility.h"

namespace bowling {

COMPONENT(PanelScore, UIPopupPanel)
COMPONENT(PanelScorePlayer, PlayerCard)

// ---- one player ----------------------------------------------------------------------------------------------------

/// Frames are made for games of ten; those of a shorter one are wider, so that the sheet is full.
static float WidthOfFrames(float normal, float last, int maxFrame) {
    constexpr float Widest = 1.6f;
    // With cells of 60 and a last one of 90, ten frames give 630 / 630 = 1, and eight give 630 /
    // 510, about 1.24. Three would give 3 and are held at 1.6.
    return std::min(Widest, (9 * normal + last) / (static_cast<float>(maxFrame - 1) * normal + last));
}

void PanelScorePlayer::Init(int maxFrame) {
    // The list is emptied as the old cells are destroyed, so no reference to them stays behind
    // when the sheet is built again.
    for (const Ref<PanelScoreFrame>& cell : std::exchange(m_vPanelScoreFrames, {})) cell->Owner()->Destroy();
    originalScoreFrame1->SetActive(false);
    originalScoreFrameLast->SetActive(false);
    // Measured on the templates, which are never widened themselves; otherwise the factor would
    // grow with every `Init`.
    const auto  width = [](const Ref<PanelScoreFrame>& cell) { return cell->Owner()->Get<Widget>()->Size().x; };
    const float wider = WidthOfFrames(width(originalScoreFrame1), width(originalScoreFrameLast), maxFrame);
    for (int frame = 1; frame <= maxFrame; ++frame) {
        const auto& original = frame < maxFrame ? originalScoreFrame1 : originalScoreFrameLast;
        Object*     cell     = original->Owner()->Copy(uiGrid);
        cell->SetActive(true);
        m_vPanelScoreFrames.push_back(cell->Get<PanelScoreFrame>());
        m_vPanelScoreFrames.back()->Widen(wider);
        m_vPanelScoreFrames.back()->Init(frame);
    }
    if (!m_pPanelExtraScoreFrame) return;
    // The copies were added to the grid behind the extra frame, so it is moved back to the end.
    m_pPanelExtraScoreFrame->Owner()->SetSiblingIndex(static_cast<int>(uiGrid->Children().size()) - 1);
    m_pPanelExtraScoreFrame->SetActive(false);
}

void PanelScorePlayer::Play(BowlingPlayer& player) {
    const BowlingScoreBoard& board  = player.ScoreBoard();
    const auto&              frames = board.FrameInfos();
    SetActive(true);
    ShowPlayer(player);
    Init(board.MaxFrame());
    int total = 0;
    // Stops at the shorter of the two lists, as there may be fewer frames than cells.
    for (size_t i = 0; i < std::min(m_vPanelScoreFrames.size(), frames.size()); ++i) {
        // Each cell shows the sum so far: frames of 9 and 20 read 9 and 29.
        total += frames[i].Score;
        m_vPanelScoreFrames[i]->Play(false, false, total, &frames[i]);
    }
    if (labelScore) labelScore->SetText(std::to_string(board.TotalScore()));
    // `Init` has just hidden this frame, so outside extra rounds it stays hidden.
    if (m_pPanelExtraScoreFrame && BowlingGameSystem::Instance()->IsExtraRound()) m_pPanelExtraScoreFrame->Play(&board);
}

void PanelScorePlayer::PlayQuickFireScore(BowlingPlayer& player, bool isCounted, const Action<>& endCallback) {
    const BowlingGameSystem& game  = *BowlingGameSystem::Instance();
    const int                score = player.IsMine() ? game.LastMyScore() : game.LastRivalScore();
    // The better of both scores sets the pace of both rows: at 24 to 8 each gets 1, the value for
    // up to 30.
    const int                best  = std::max(game.LastMyScore(), game.LastRivalScore());
    const bool               isWon = player.IsMine() ? game.IsLastWin() : game.IsLastLose();
    SetActive(true);
    ShowPlayer(player);
    if (!labelScore) return;
    labelScore->SetText(std::to_string(isCounted ? 0 : score));
    if (isCounted)
        Run(UIUtility::ChipLabelAnim(labelScore, 0.5f, best <= 10 ? 0.6f : best <= 30 ? 1 : 1.5f, 0, score, true, endCallback));
    else if (isWon && animQuickFireWin)
        animQuickFireWin->Play();
}

// ---- both ----------------------------------------------------------------------------------------------------------

void PanelScore::OnIn(bool) {
    // Only the player's own row is given `PanelOut`, so the panel is sent out once and not by each
    // row.
    for (BowlingPlayer* player : BowlingPlayerManager::Instance()->AllPlayers()) {
        PanelScorePlayer& row = *(player->IsMine() ? panelScorePlayerMy : panelScorePlayerRival).Get();
        if (!GameManager::Instance()->IsQuickfire())
            row.Play(*player);
        else if (IsAutomaticallyOut())
            row.PlayQuickFireScore(*player, false);
        else
            row.PlayQuickFireScore(*player, true, player->IsMine() ? Action<>(Bind<&PanelScore::PanelOut>(this)) : Action<>());
    }
}

/// Who has seen enough need not wait until the sheets go by themselves, with the word above them.
void PanelScore::OnContinue() { UIPopupPanelManager::CloseShown(); }

/// However the result of a quick-fire match showed it.
void PanelScore::OnOut() { SetIn("ScoreStop3sec", true); }

}  // namespace bowling
