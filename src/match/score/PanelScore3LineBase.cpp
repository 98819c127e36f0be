/*
 * Fills the compact score boards and decides when they leave. A board's OnIn asks each player card
 * to Play the current frame and then calls Stay; from then on OnUpdate sends it out once Stop has
 * been called, the two seconds are over and no animation is running. Each card keeps a small set
 * of copied cells, made in Init and reused by Play, which moves them along as a window over the
 * frames. Init must therefore come before the first Play of a match.
 */
#include "match/score/PanelScore3LineBase.h"

#include "core/TimeHelper.h"
#include "engine/clips/ClipPlayer.h"
#include "engine/widgets/Label.h"
#include "match/score/PanelScoreFrame.h"
#include "simulation/BowlingGameSystem.h"
#include "simulation/score/BowlingPlayerManager.h"

namespace bowling {

COMPONENT(PanelScore3LineBase, UIPopupPanel)
COMPONENT(PanelScore3Line, PanelScore3LineBase)
COMPONENT(PanelScore3LinePlayer, PlayerCard)

void PanelScore3LineBase::Stay() {
    m_isPlay      = true;
    m_playEndTime = TimeHelper::time() + 2;
}

// Without `isNow` this only lifts the hold: called half a second after Stay, the board remains for
// another second and a half before OnUpdate lets it go.
void PanelScore3LineBase::Stop(bool isNow) {
    m_isPlay = false;
    if (isNow) Out();
}

void PanelScore3LineBase::OnUpdate() {
    if (!m_isPlay && TimeHelper::time() > m_playEndTime && !IsInOrOutAnimationPlaying()) Out();
}

// ---- one player ----------------------------------------------------------------------------------------------------

static constexpr int WindowSize = 5;

static PanelScoreFrame* CopyCell(const Ref<PanelScoreFrame>& original, Object* parent, std::string name) {
    Object* cell = original->Owner()->Copy(parent);
    cell->SetName(std::move(name));
    return cell->Get<PanelScoreFrame>();
}

// May run again for a new match, so the cells of the last one are destroyed first. A game of three
// frames gets a window of three, one of ten a window of five.
void PanelScore3LinePlayer::Init(BowlingPlayer& player) {
    ShowPlayer(player);
    // The exchange empties the member before the loop, so it holds no cell that is already
    // destroyed.
    for (const Ref<PanelScoreFrame>& cell : std::exchange(m_vPanelScoreFrames, {})) cell->Owner()->Destroy();
    if (m_lastScoreFrame) m_lastScoreFrame->Owner()->Destroy();
    originalScoreFrame1->SetActive(false);
    originalScoreFrameLast->SetActive(false);
    m_viewFrameCount = std::min(player.ScoreBoard().MaxFrame(), WindowSize);
    for (int i = 0; i < m_viewFrameCount; ++i)
        m_vPanelScoreFrames.push_back(CopyCell(originalScoreFrame1, uiGrid, "00" + std::to_string(i)));
    // The names sort in order of place, with this one behind 000 to 004.
    m_lastScoreFrame = CopyCell(originalScoreFrameLast, uiGrid, "999");
    m_lastTotalScore = 0;
}

void PanelScore3LinePlayer::Play(int currentFrame) {
    if (!m_bowlingPlayer) return;
    ShowPlayer(*m_bowlingPlayer.Get());
    const BowlingScoreBoard& board  = m_bowlingPlayer->ScoreBoard();
    const auto&              frames = board.FrameInfos();
    const BowlingPlayer*     last   = BowlingGameSystem::Instance()->LastRoundPlayer();
    // At frame 2 the window still covers frames 1 to 5; at frame 7 `end` is 7, and it covers 3 to
    // 7.
    const int                end    = std::max(currentFrame, m_viewFrameCount);
    int                      total  = 0;

    for (const Ref<PanelScoreFrame>& cell : m_vPanelScoreFrames) cell->SetActive(false);
    m_lastScoreFrame->SetActive(false);
    for (int frame = 0; frame < end; ++frame) {  // those before the window count for the total
        const auto* record = frame < static_cast<int>(frames.size()) ? &frames[static_cast<size_t>(frame)] : nullptr;
        total += record ? record->Score : 0;
        // With `end` 7 and five places, the frames with index 0 and 1 get -2 and -1 and are only
        // added up; index 2 lands on place 0.
        const int place = frame - (end - m_viewFrameCount);
        if (place < 0) continue;
        PanelScoreFrame* cell =
            frame == board.MaxFrame() - 1 ? m_lastScoreFrame.Get() : m_vPanelScoreFrames[static_cast<size_t>(place)].Get();
        // A cell may have shown another frame before, and its Play leaves the throws alone when
        // there is no record, so it has to be emptied first.
        cell->Init(frame + 1);
        cell->Play(last == m_bowlingPlayer, last && last->CurrentFrame() == frame + 1, record ? total : 0, record);
        cell->SetActive(true);
    }
    UpdateTotalScore(board.TotalScore());
}

void PanelScore3LinePlayer::UpdateTotalScore(int score) {
    // Any difference from the last total counts as growth. This has to be asked before
    // m_lastTotalScore is overwritten.
    if (totalScoreAnimation) totalScoreAnimation->Play(score == m_lastTotalScore ? defAnimationName : upAnimationName);
    labelTotalScore->SetText(std::to_string(score));
    m_lastTotalScore = score;
}

// ---- two players ---------------------------------------------------------------------------------------------------

void PanelScore3Line::Init() {
    for (BowlingPlayer* player : BowlingPlayerManager::Instance()->AllPlayers())
        (player->IsMine() ? panelScorePlayerMy : panelScorePlayerRival)->Init(*player);
}

void PanelScore3Line::OnIn(bool) {
    // Both cards get the frame of the player whose turn it is, so their windows cover the same
    // frames if the games are equally long.
    const int frame = BowlingPlayerManager::Instance()->CurrentPlayer()->CurrentFrame();
    panelScorePlayerMy->Play(frame);
    panelScorePlayerRival->Play(frame);
    Stay();
}

/// It lies over the ball, for which the finger may have come.
void PanelScore3Line::OnTouched(bool isDown) {
    if (isDown && !IsLeaving()) Stop(true);
}

}  // namespace bowling
