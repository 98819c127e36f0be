// The score board of throws that break a tie.
#pragma once

#include "match/score/PanelScore3LineBase.h"

namespace bowling {

class BowlingScoreBoard;

/// One throw; nothing without a board.
class PanelExtraScoreFrame final : public SceneComponent {
public:
    // `board` may be null: strike mark and number are then both hidden.
    void Play(const BowlingScoreBoard* board);

private:
    Ref<Object> goStrikes;
    // Never visible together with `goStrikes`.
    Ref<Label>  labelPinFallCounts;
    FIELDS(goStrikes, labelPinFallCounts)
};

class PanelExtraScorePlayer final : public PlayerCard {
public:
    void Play(BowlingPlayer& player);

private:
    // Optional in the scene; without it the card shows just the player.
    Ref<PanelExtraScoreFrame> m_pPanelExtraScoreFrame;
    FIELDS(OPTIONAL(m_pPanelExtraScoreFrame))
};

class PanelExtraScore final : public PanelScore3LineBase {
public:
    // Nothing to prepare: `OnIn` fills round and rows on every showing.
    void Init() override {}

private:
    void OnIn(bool isFirstCall) override;

    Ref<Label>                 labelRound;
    Ref<PanelExtraScorePlayer> panelScorePlayerMy, panelScorePlayerRival;

    FIELDS(labelRound, panelScorePlayerMy, panelScorePlayerRival)
};

}  // namespace bowling
