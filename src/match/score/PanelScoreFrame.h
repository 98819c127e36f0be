// One frame on a score sheet.
#pragma once

#include "core/AudioManager.h"
#include "simulation/score/BowlingScoreBoard.h"

namespace engine {
class Label;
}

namespace bowling {

/// The throws as ten-pin bowlers write them, and the total up to this frame.
class PanelScoreFrame final : public SceneComponent {
public:
    using FrameInfo = BowlingScoreBoard::FrameInfo;

    /// An empty frame.
    void Init(int frameNumber);
    /// So many times as wide as its template, with the throws as much further apart.
    void Widen(float times);
    /// With no record only the marks of turn and frame.
    void Play(bool isTurn, bool isCurrentFrame, int score, const FrameInfo* frameInfo);

private:
    void ShowThrow(size_t slot, const BowlingScoreBoard::RoundInfo* round);

    Ref<Label>               labelFrameNumber, labelScore;
    std::vector<Ref<Label>>  labelPinFallCounts;  // one for each throw, as the two marks
    std::vector<Ref<Object>> strikes, spares;
    Color                    noCurrentFrameColor, currentFrameColor;
    Ref<Object>              defaultFrameObject, currentFrameObject;
    AudioManager::Clip       scoreCompleteAudioClip;

    FIELDS(OPTIONAL(labelFrameNumber), labelScore, labelPinFallCounts, strikes, spares, noCurrentFrameColor, currentFrameColor,
           OPTIONAL(defaultFrameObject), OPTIONAL(currentFrameObject), scoreCompleteAudioClip)
};

}  // namespace bowling
