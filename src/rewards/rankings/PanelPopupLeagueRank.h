#pragma once

#include "ui/UIPopupPanel.h"

namespace engine {
class Label;
class Picture;
class Sprite;
class Toggle;
}  // namespace engine

namespace bowling {

class PanelPopupLeagueRankSingle;
class PanelPopupTotalRankingSlot;

/// The rankings as the week's challenges open them, also during a game: what the player has won, and the best scores.
class PanelPopupLeagueRank final : public UIPopupPanel {
public:
    enum class TapType { None, TotalWinning, Single };
    /// Where it opens; otherwise where it was left.
    void SetEnterTap(TapType tap) { m_enterTap = tap; }
    void SelectTap(TapType tap);

private:
    void OnIn(bool isFirstCall) override;
    void OnOut() override { m_enterTap = m_tap; }
    void ShowLeague();
    void OnTotalWinning() { SelectTap(TapType::TotalWinning); }
    void OnSingle() { SelectTap(TapType::Single); }
    void OnChallenge() { Out(); }

    TapType m_tap = TapType::None, m_enterTap = TapType::TotalWinning;

    Ref<Object>                     goTotalWinning;
    Ref<PanelPopupLeagueRankSingle> panelSingle;
    Ref<PanelPopupTotalRankingSlot> leagueSlot;
    Ref<Label>                      labelMark;
    Ref<Sprite>                     spriteMark;
    Ref<Picture>                    texMark;
    Ref<Toggle>                     checkboxTotalWinning, checkboxSingle;
    FIELDS(goTotalWinning, panelSingle, leagueSlot, labelMark, spriteMark, texMark, checkboxTotalWinning, checkboxSingle)
    OPERATIONS(OnTotalWinning, OnSingle)
};

}  // namespace bowling
