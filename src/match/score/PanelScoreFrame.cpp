/*
 * Draws one frame of a score sheet: its number, its throws and the running total. Init empties the
 * cell and Play fills it from the frame's record, both through ShowThrow, which sets one slot at a
 * time. The total is handed in by the caller; the cell adds nothing up.
 */
#include "match/score/PanelScoreFrame.h"

#include "engine/widgets/Label.h"

namespace bowling {

COMPONENT(PanelScoreFrame, Component)

void PanelScoreFrame::Init(int frameNumber) {
    if (labelFrameNumber) labelFrameNumber->SetText(std::to_string(frameNumber));
    for (size_t slot = 0; slot < labelPinFallCounts.size(); ++slot) ShowThrow(slot, nullptr);
    labelScore->SetText("");
}

// Works on the present size, so calls multiply: 1.5 twice makes the cell 2.25 times as wide.
void PanelScoreFrame::Widen(float times) {
    Widget& cell = *Owner()->Get<Widget>();
    cell.SetWidth(cell.Size().x * times);
    const auto move = [times](Object& mark) {
        const Vec3 at = mark.LocalPosition();
        mark.SetLocalPosition({at.x * times, at.y, at.z});
    };
    for (const auto& label : labelPinFallCounts) move(*label->Owner());
    for (const auto* marks : {&strikes, &spares})
        for (const auto& mark : *marks) move(*mark);
}

void PanelScoreFrame::ShowThrow(size_t slot, const BowlingScoreBoard::RoundInfo* round) {
    const bool isStrike = round && round->isStrike, isSpare = round && round->isSpare;
    // The number appears only for a plain throw; a strike or spare has its mark instead, and no
    // throw leaves the slot empty.
    labelPinFallCounts[slot]->SetText(round && !isStrike && !isSpare ? std::to_string(round->pinFallCount) : "");
    if (slot < strikes.size()) strikes[slot]->SetActive(isStrike);
    if (slot < spares.size()) spares[slot]->SetActive(isSpare);
}

void PanelScoreFrame::Play(bool isTurn, bool isCurrentFrame, int score, const FrameInfo* frameInfo) {
    const bool isNow = isTurn && isCurrentFrame;
    if (labelFrameNumber) labelFrameNumber->color = isCurrentFrame ? currentFrameColor : noCurrentFrameColor;
    Switch(currentFrameObject, isNow);
    if (defaultFrameObject) defaultFrameObject->SetActive(!isNow);
    // The marks of turn and frame are set by now; throws and total stay as they were, empty after
    // Init.
    if (!frameInfo) return;
    const auto& rounds = frameInfo->RoundInfos;
    for (size_t slot = 0; slot < labelPinFallCounts.size(); ++slot)
        ShowThrow(slot, slot < rounds.size() ? &rounds[slot] : nullptr);
    const bool isScored = frameInfo->IsScoreComplete && !rounds.empty();  // a game may end before the first throw
    labelScore->SetText(isScored ? std::to_string(score) : "");
    AudioManager& audio = *AudioManager::Instance();  // once for all cells that are filled in together
    if (isScored && !audio.IsPlaying(scoreCompleteAudioClip)) audio.PlayAudioClip(scoreCompleteAudioClip, AudioType::Effect);
}

}  // namespace bowling
