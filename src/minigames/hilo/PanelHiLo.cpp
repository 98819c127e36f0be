/*
 * Runs the hi-lo screen, from the choice of a stake through the guesses to loss, cash-out or
 * jackpot. A press sends a request and starts a routine that keeps the light moving; the server's
 * answer fills m_game and clears m_awaited, which lets the light stop on the number. Begin and
 * Reveal then show the outcome, and AskForGuess opens the next guess. Each game ends in
 * ShowChoice, which empties m_game and lets the bar follow the money again.
 */
#include "minigames/hilo/PanelHiLo.h"

#include "core/AudioManager.h"
#include "core/CommonDefine.h"
#include "data/AccountManager.h"
#include "engine/clips/ClipPlayer.h"
#include "engine/text/Localisation.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Slider.h"
#include "minigames/StakeButton.h"
#include "minigames/hilo/HighLowManager.h"
#include "net/game/OVNetwork.h"
#include "shop/frame/ShopUI.h"
#include "startup/profile/PanelMyInfo.h"
#include "ui/PopupUI.h"
#include "ui/PrefabManager.h"

namespace bowling {

COMPONENT(PanelHiLo, UIPopupPanel)

constexpr int Steps = HighLowManager::Steps, Numbers = HighLowManager::Numbers;

static const HighLowManager& Table() { return *HighLowManager::Instance(); }
static PanelMyInfo&          Bar() { return *Prefabs().panelTopMenu(); }
static void                  Play(const std::shared_ptr<Sound>& sound, float pitch = 1) {
                     AudioManager::Instance()->PlayAudioClip(sound, false, AudioType::Effect, 1, pitch);
}

// ---- the stake -----------------------------------------------------------------------------------------------------

void PanelHiLo::OnIn(bool) {
    for (const auto& button : stakes)
        button->Show(Localisation::Get("Number", Table().GetentryFee(button->Stake())),
                     Table().GetrewardChip(button->Stake(), Steps));
}

void PanelHiLo::PlayReady() {
    // Stops what an earlier visit left running, which would otherwise go on changing the screen
    // behind the choice.
    StopAll();
    ShowChoice();
}

void PanelHiLo::ShowChoice() {
    m_game = {};
    Bar().StartUpdateMoney();
    choice->SetActive(true);
    game->SetActive(false);
    btnPlay->SetActive(true);
    btncashOut->SetActive(false);
    spriteBarFill->SetValue(0);
    lights->Play("Rest");
    // No stake has this number, so the next OnUpdate writes the marks again even if the same
    // button is still lit.
    m_shownStake = 0;
    int best     = 0;  // until one is chosen
    for (const auto& button : stakes) best = std::max(best, Table().GetrewardChip(button->Stake(), Steps));
    labelMaxChips->SetText(Localisation::Get("Number", best));
}

void PanelHiLo::OnUpdate() {
    if (choice->IsSelfActive()) ShowStake(StakeButton::ChosenOf(stakes));
}

/// What it can win, at the bar's marks and in full.
void PanelHiLo::ShowStake(int stake) {
    // OnUpdate asks on every update, but the labels are written only when the stake has changed.
    if (std::exchange(m_shownStake, stake) == stake) return;
    const auto prize = [&](int step) { return CommonDefine::NumberToString(int64_t{Table().GetrewardChip(stake, step)}); };
    // Four labels stand 16 / 4 = 4 steps apart, at 4, 8, 12 and 16. There must be at least one
    // label, and no more than there are steps.
    const int  apart = Steps / static_cast<int>(labelPrograssbarChips.size());
    for (size_t i = 0; i < labelPrograssbarChips.size(); ++i)
        labelPrograssbarChips[i]->SetText(prize(apart * (static_cast<int>(i) + 1)));
    labelGoal->SetText(prize(Steps));
}

// ---- the light -----------------------------------------------------------------------------------------------------

void PanelHiLo::PlaceLight(int number) {
    // Numbers run from 1 to 16, their places in the list from 0 to 15.
    m_light = number;
    goAniSelectNumber->SetLocalPosition(PosNumber[static_cast<size_t>(number) - 1]->LocalPosition());
    labelChosen->SetText(std::to_string(number));
}

/// From number to number until the answer is there and it has passed the last one twice. It may grow slower with each step.
Routine PanelHiLo::RunLight(bool slowsDown) {
    constexpr float Step = 0.1f, Slower = 0.005f;  // seconds
    constexpr int   Rounds = 2;
    lights->Play("Turn");
    goAniSelectNumber->SetActive(true);
    ShowMessage("HiLo_Running");
    // Without a game the number is 0, and the light stops as soon as the answer is there.
    // Otherwise it needs two rounds and the right number: from 3 to 5 it takes 14 steps to reach
    // 1, 16 more for the second round and 4 to 5, 34 in all. Rounds made while waiting count too,
    // so a late answer adds no further ones.
    for (int step = 0, rounds = 0; m_awaited != Answer::None || (m_game.number && (rounds < Rounds || m_light != m_game.number));
         ++step) {
        // Slowing shows only after step 20, where 20 * 0.005 reaches the 0.1 seconds of the even
        // pace; step 40 waits 0.2.
        co_await Seconds(slowsDown ? std::max(Step, Slower * static_cast<float>(step)) : Step);
        if (m_light == Numbers) ++rounds;
        PlaceLight(m_light % Numbers + 1);
        Play(AniSelectAudioClip);
        // At the start the big number runs along. During a guess it keeps the number the player
        // guessed from, until Reveal replaces it.
        if (!slowsDown) spriteResultNumber->SetText(std::to_string(m_light));
    }
    lights->Play("Rest");
}

// ---- the first number ----------------------------------------------------------------------------------------------

void PanelHiLo::OnPlay() { Run(Begin()); }

Routine PanelHiLo::Begin() {
    const int stake = StakeButton::ChosenOf(stakes);
    // Set before the request goes out, since StartAck drops an answer that nobody awaits.
    m_awaited       = Answer::Start;
    choice->SetActive(false);
    btnPlay->SetActive(false);
    game->SetActive(true);
    guesses->SetActive(false);
    // Lose has left it faded.
    spriteResultNumber->alpha = 1;
    OVNetwork::Instance()->MiniGameHiLowStartReq(static_cast<uint8_t>(stake));
    co_await RunLight(false);
    if (!m_game.number) {
        ShowChoice();
        if (AccountManager::Instance()->Chip < Table().GetentryFee(stake)) ShopUI::OpenChipShop();
        co_return;
    }
    AskForGuess();
    // The server may answer with a game that was still open, known by a step above 0 or another
    // stake. The message must follow AskForGuess, which writes its own.
    if (m_game.step || m_game.stake != stake) ShowMessage("HiLo_GoesOn");
}

void PanelHiLo::StartAck(int stake, int step, int number) {
    if (m_awaited != Answer::Start) return;
    m_game    = {stake, step, number};
    m_awaited = Answer::None;
}

/// An older game has a stake and a step of its own.
void PanelHiLo::AskForGuess() {
    const int prize = Table().GetrewardChip(m_game.stake, m_game.step);
    ShowStake(m_game.stake);
    labelMaxChips->SetText(Localisation::Get("Number", Table().GetrewardChip(m_game.stake, Steps)));
    ShowMessage("HiLo_Ask");
    spriteResultNumber->SetText(std::to_string(m_game.number));
    spriteBarFill->SetValue(static_cast<float>(m_game.step) / Steps);
    guesses->SetActive(true);
    // A step without a prize gives -1, and the button stays hidden.
    btncashOut->SetActive(prize > 0);
    labelCashOut->SetText(Localisation::Get("Number", prize));
}

// ---- a guess -------------------------------------------------------------------------------------------------------

void PanelHiLo::OnHigh() { Guess(true); }
void PanelHiLo::OnLow() { Guess(false); }

/// The game server has decided before the light stops: until then the bar must not tell, and there is nothing to cash out.
void PanelHiLo::Guess(bool isHigher) {
    // From here PalyAck is let through and an answer to a start is dropped. m_game still holds the
    // previous number until then, so RunLight must look at m_awaited first.
    m_awaited = Answer::Guess;
    guesses->SetActive(false);
    btncashOut->SetActive(false);
    Bar().StopUpdateMoney();
    OVNetwork::Instance()->MiniGameHiLowPlayReq(isHigher);
    Run(Reveal());
}

void PanelHiLo::PalyAck(int stake, int step, int number, bool isRight) {
    if (m_awaited != Answer::Guess) return;
    m_game    = {stake, step, number, isRight};
    m_awaited = Answer::None;
}

Routine PanelHiLo::Reveal() {
    co_await RunLight(true);
    if (!m_game.number) {
        ShowChoice();
        co_return;
    }
    spriteResultNumber->SetText(std::to_string(m_game.number));
    if (!m_game.isRight) {
        co_await Lose();
    } else if (m_game.step >= Steps) {
        co_await WinJackpot();
    } else {
        constexpr float HalfTone = 1.0595f;
        // Each step sounds a half tone higher; at step 12 the pitch is about 2, an octave up.
        Play(WinAudioClip, std::pow(HalfTone, static_cast<float>(m_game.step)));
        Bar().StartUpdateMoney();
        AskForGuess();
        // Replaces the question that AskForGuess has just written, so the order matters.
        ShowMessage("HiLo_Right", "35D98B");
        machine->Play("Right");
    }
}

Routine PanelHiLo::Lose() {
    Play(LoseAudioClip);
    ShowMessage("HiLo_Lost");
    spriteResultNumber->alpha = 0.4f;
    machine->Play("Shake");
    // The bar stands still during this pause; ShowChoice sets it going again.
    co_await Seconds(2.5f);
    ShowChoice();
}

/// It is paid already.
Routine PanelHiLo::WinJackpot() {
    Play(JackpotAudioClip);
    ShowMessage("HiLo_Jackpot", "win");
    // AskForGuess, which otherwise fills the bar, is not called after the last step.
    spriteBarFill->SetValue(1);
    lights->Play("Win");
    machine->Play("Jackpot");
    Bar().StartUpdateMoney();
    co_await Seconds(4);
    ShowChoice();
}

// ---- the end -------------------------------------------------------------------------------------------------------

void PanelHiLo::OnCashOut() {
    OVNetwork::Instance()->MiniGameHiLowEndReq();
    // Does not wait for the answer. With the game hidden at once, RewardAck finds it so and plays
    // the coins.
    ShowChoice();
}

/// The jackpot is paid while the light still runs: coins would tell of it.
void PanelHiLo::RewardAck(int chips) {
    if (chips > 0 && !game->IsSelfActive()) Play(btnCashOutAudioClip);
}

void PanelHiLo::OnGuide() { PopupUI::OpenNotice(Localisation::Get("HiLo_Ask"), Localisation::Get("HiLo_Rules")); }

void PanelHiLo::ShowMessage(std::string_view key, std::string_view color) {
    labelMessage->SetKey(std::string(key));
    // The colour is written each time, so a plain message turns white again after a green one.
    ReadValue(color, labelMessage->color);
}

}  // namespace bowling
