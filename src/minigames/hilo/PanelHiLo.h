// Higher or lower: a light runs over sixteen numbers.
#pragma once

#include "ui/UIPopupPanel.h"

namespace engine {
class Button;
class Gauge;
class Label;
class Sound;
}  // namespace engine

namespace bowling {

class StakeButton;

class PanelHiLo final : public UIPopupPanel {
public:
    /// The player chooses a stake.
    void PlayReady();

    // ---- the game server's answers; without a game the number is 0
    void StartAck(int stake, int step, int number);
    void PalyAck(int stake, int step, int number, bool isRight);
    void RewardAck(int chips);

private:
    /// An open game, as the game server has told of it.
    struct Game {
        int  stake = 0, step = 0, number = 0;
        bool isRight = false;
    };

    void OnIn(bool isFirstCall) override;
    void OnUpdate() override;

    void OnPlay();
    void OnHigh();
    void OnLow();
    void OnCashOut();
    void OnGuide();

    void    ShowChoice();
    void    Guess(bool isHigher);
    Routine Begin();
    Routine Reveal();
    Routine RunLight(bool slowsDown);
    Routine Lose();
    Routine WinJackpot();
    void    PlaceLight(int number);
    void    AskForGuess();
    void    ShowStake(int stake);
    void    ShowMessage(std::string_view key, std::string_view color = "white");

    std::vector<Ref<StakeButton>> stakes;
    std::vector<Ref<Object>>      PosNumber;  ///< where each number stands
    std::vector<Ref<Label>>       labelPrograssbarChips;
    Ref<Object>                   choice, game, guesses, goAniSelectNumber;
    Ref<Button>                   btnPlay, btncashOut;
    Ref<Label>                    labelMaxChips, labelGoal, labelChosen, spriteResultNumber, labelMessage, labelCashOut;
    Ref<Gauge>                    spriteBarFill;
    Ref<ClipPlayer>               machine, lights;
    std::shared_ptr<Sound>        AniSelectAudioClip, WinAudioClip, LoseAudioClip, JackpotAudioClip, btnCashOutAudioClip;
    FIELDS(stakes, PosNumber, labelPrograssbarChips, choice, game, guesses, goAniSelectNumber, btnPlay, btncashOut, labelMaxChips,
           labelGoal, labelChosen, spriteResultNumber, labelMessage, labelCashOut, spriteBarFill, machine, lights,
           AniSelectAudioClip, WinAudioClip, LoseAudioClip, JackpotAudioClip, btnCashOutAudioClip)
    OPERATIONS(OnPlay, OnHigh, OnLow, OnCashOut, OnGuide)

    /// Whoever leaves while the light runs and comes back may still get the answer to what he did before.
    enum class Answer { None, Start, Guess };

    Game   m_game;
    Answer m_awaited    = Answer::None;
    int    m_light      = 1;  // the number on which it stands
    int    m_shownStake = 0;
};

}  // namespace bowling
