#pragma once

#include "ui/UIPopupPanel.h"

namespace engine {
class Label;
class Toggle;
}  // namespace engine

namespace bowling {

class PanelPopupChallengeRanking;

/// The rankings of the weekly challenge: by the best scores, and by how far somebody has come.
class PanelPopupTotalChallengeRanking final : public UIPopupPanel {
public:
    enum class TapType { None, Order, Score };
    void SelectTap(TapType tap);

private:
    void    OnIn(bool isFirstCall) override;
    Routine CountDown();
    void    OnOrder() { SelectTap(TapType::Order); }
    void    OnScore() { SelectTap(TapType::Score); }

    TapType m_tap = TapType::None;

    Ref<Object>                     goRanking;
    Ref<Label>                      labelSeasonEndRemainTime;
    Ref<Toggle>                     checkboxOrder, checkboxScore;
    Ref<PanelPopupChallengeRanking> ChallengeOrderRanking, ChallengeScoreRanking;
    FIELDS(goRanking, labelSeasonEndRemainTime, checkboxOrder, checkboxScore, ChallengeOrderRanking, ChallengeScoreRanking)
    OPERATIONS(OnOrder, OnScore)
};

}  // namespace bowling
