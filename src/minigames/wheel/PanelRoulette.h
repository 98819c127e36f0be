// The lucky wheel.
#pragma once

#include "minigames/PrizeWheel.h"
#include "ui/UIPopupPanel.h"

namespace bowling {

class SpinButtons;

class PanelRoulette final : public UIPopupPanel {
public:
    /// Waits for the player, who asks for so many spins.
    void PlayReady(const Action<int>& asked);
    /// Turns until it is told what was won; so many spins of the run follow.
    void PlaySpin(int spinsLeft);
    void RouletteAck(const CReward& reward, const Action<>& ended);
    /// Those that the player lacks.
    static std::vector<CReward> WinnableBalls();

private:
    void    OnIn(bool isFirstCall) override;
    void    OnUpdate() override;
    void    ShowResult(bool isShown);
    void    NameResult(const CReward& reward);
    Routine Present(CReward reward);

    static std::vector<CReward> Winnable();
    static PrizeWheel::Prizes   Mixed();

    Ref<PrizeWheel>           wheel;
    Ref<SpinButtons>          buttons;
    std::vector<Ref<Picture>> rewardBall;  ///< what only the wheel gives
    Ref<ClipPlayer>           lights;      ///< has a clip for each state: Rest, Turn, Win
    Ref<Object>               goOnlyHere, goResult, goResultReward, goBall;
    Ref<PanelRoulettePiece>   won;
    Ref<Label>                labelResult;
    std::shared_ptr<Sound>    resultAudioClip, ballAudioClip;
    FIELDS(wheel, buttons, rewardBall, lights, goOnlyHere, goResult, goResultReward, goBall, won, labelResult, resultAudioClip,
           ballAudioClip)

    Action<> m_ended;
    int64_t  m_shownCash = -1;
    bool     m_isReady   = false;  // it is the player's turn
};

}  // namespace bowling
