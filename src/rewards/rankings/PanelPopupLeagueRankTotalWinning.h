/*
 * Declares a popup whose five tabs share a single ranking panel. The opening tab is set from
 * outside before OnIn runs, and each button leads to SelectTap, which remembers the current tab.
 */
#pragma once

#include "ui/UIPopupPanel.h"

namespace engine {
class Toggle;
}

namespace bowling {

class PanelPopupTotalRanking;

/// The week's rankings, a tab for each: league, world, country, friends, cups.
class PanelPopupLeagueRankTotalWinning final : public UIPopupPanel {
public:
    // The order counts, because SetTapType casts a plain int: 1 opens League and 5 Tournament. A
    // new tab belongs at the end.
    enum class TapType { None, League, Global, Local, Friends, Tournament };
    /// Where it opens.
    void SetTapType(int tap) { m_FirstTap = TapType(tap); }
    void SelectTap(TapType tap);

private:
    void OnIn(bool isFirstCall) override;
    void OnLeague() { SelectTap(TapType::League); }
    void OnGlobal() { SelectTap(TapType::Global); }
    void OnLocal() { SelectTap(TapType::Local); }
    void OnFriends() { SelectTap(TapType::Friends); }
    void OnTournament() { SelectTap(TapType::Tournament); }
    void OnChallenge() { Out(); }

    // m_FirstTap keeps its value between openings until SetTapType changes it.
    TapType m_FirstTap = TapType::League, m_tap = TapType::None;

    Ref<PanelPopupTotalRanking> totalWinning;
    Ref<Toggle>                 checkboxLeague, checkboxGlobal, checkboxLocal, checkboxFriends, checkboxTournament;
    FIELDS(totalWinning, checkboxLeague, checkboxGlobal, checkboxLocal, checkboxFriends, checkboxTournament)
    OPERATIONS(OnLeague, OnGlobal, OnLocal, OnFriends, OnTournament)
};

}  // namespace bowling
