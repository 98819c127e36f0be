// Who plays whom, and for how much.
#pragma once

#include "ui/UIPopupPanel.h"

namespace engine {
class Label;
}

namespace bowling {

class BowlingPlayer;
class PanelVSPlayer;
class PanelVSSearch;

/// Shows the player while the server looks for a rival, then both, then how their stakes make the prize.
class PanelVS final : public UIPopupPanel {
public:
    void WaitPlayer();
    /// The rival is there.
    void JoinPlayer();
    /// Both are ready: computes what is staked, and what can be won.
    void JoinPlayerComplete();
    /// The stakes fly into the pot, and the screen goes.
    void PlayGame();
    /// The match is off.
    void LeaveGame();

private:
    void           OnIn(bool isFirstCall) override;
    void           OnOut() override { m_isInit = false; }
    void           Init();
    PanelVSSearch& Search() const;

    Ref<PanelVSPlayer>       panelVSPlayerMy, panelVSPlayerRival;
    Ref<PanelVSSearch>       panelVSWorldMap, panelVSWaitingResponse;
    Ref<Object>              panelVSBettingPrice;
    Ref<Label>               labelWinChip;
    std::vector<Ref<Object>> playGameEffects, chipEffects;
    std::vector<int64_t>     chipEffectValues;  ///< the dearest stake of each chip effect, ascending
    std::string              playGameAnimation, leaveGameAnimation, customInAnimationName;
    Ref<ClipPlayer>          customInAnimationObject;

    bool m_isInit = false;  // once a showing

    FIELDS(panelVSPlayerMy, panelVSPlayerRival, panelVSWorldMap, panelVSWaitingResponse, panelVSBettingPrice, labelWinChip,
           playGameEffects, chipEffects, chipEffectValues, playGameAnimation, leaveGameAnimation, customInAnimationName,
           OPTIONAL(customInAnimationObject))
};

}  // namespace bowling
