/*
 * Decides when the banner of a throw, the compact board and the next turn are shown. The game's
 * events only raise two flags, `m_isTurnNew` and `m_isThrowNew`; `UpdateTurn` and `UpdateRound`
 * lower them as they show something, so that further calls show nothing twice. From `RollBall` on
 * a routine may show the banner early, and `m_hasCheered` then keeps `UpdateScore` from repeating
 * it. Matches against somebody show the last throw when the next round starts, games alone when
 * the round ends.
 */
#include "match/score/GameUIScoreBase.h"

#include "core/CommonDefine.h"
#include "core/GameManager.h"
#include "core/PhaseManager.h"
#include "match/score/PanelExtraRoundIntro.h"
#include "match/score/PanelExtraScore.h"
#include "match/score/PanelScore3LineBase.h"
#include "match/score/PanelStrike.h"
#include "match/score/PanelTurn.h"
#include "match/score/PanelTurnMarkSingle.h"
#include "match/score/PanelTurnText.h"
#include "match/top/PanelHitPinNumber.h"
#include "simulation/BowlingGameSystem.h"
#include "simulation/pins/BowlingPins.h"
#include "simulation/score/BowlingPlayerManager.h"
#include "ui/PrefabManager.h"

namespace bowling {

COMPONENT(GameUIScoreBase, Component)
COMPONENT(GameUIScore, GameUIScoreBase)
COMPONENT(TournamentUIScore, GameUIScore)
COMPONENT(SingleGameUIScore, GameUIScoreBase)

static BowlingGameSystem& Game() { return *BowlingGameSystem::Instance(); }
// Needs a current player: the pointer is followed unchecked.
static BowlingPlayer&     CurrentPlayer() { return *BowlingPlayerManager::Instance()->CurrentPlayer(); }

// ---- what all have in common ---------------------------------------------------------------------------------------

void GameUIScoreBase::Play() {
    if (const auto board = Prefabs().panelScore3Line()) board->Init();
    // Flags left from an earlier game would show a throw or a turn that is not of this one.
    m_isTurnNew = m_isThrowNew = m_hasCheered = false;
    Listen(true);
}

void GameUIScoreBase::Listen(bool isOn) {
    // Both actions are bound anew on each call, and removal finds the earlier ones because they
    // name the same method and object. Removing before adding keeps a second `Play` from
    // subscribing twice, which would go unnoticed until `Stop`.
    const Action<> begun = Bind<&GameUIScoreBase::OnThrowBegun>(this), recorded = Bind<&GameUIScoreBase::OnThrowRecorded>(this);
    Game().throwBegun -= begun;
    Game().throwRecorded -= recorded;
    if (!isOn) return;
    Game().throwBegun += begun;
    Game().throwRecorded += recorded;
}

void GameUIScoreBase::Stop() {
    // First the events, then the routines: nothing may raise a flag or show a banner once the
    // panels are being taken out.
    Listen(false);
    StopAll();
    if (const auto board = Prefabs().panelScore3Line()) board->Stop(true);
    for (const Ref<UIPopupPanel>& banner : std::initializer_list<Ref<UIPopupPanel>>{
             Prefabs().panelStrike(), Prefabs().panelSpare(), Prefabs().panelPerfectGame(), Prefabs().panelGutter(),
             Prefabs().panelTimeOut(), Prefabs().panel100PinNumber(), Prefabs().panelHitPinNumber(), Prefabs().panelTurnText(),
             Prefabs().panelMakeSpare()})
        if (banner) banner->OutNow();
    OnStop();
}

/// Of the rival's trick shots and hundred pins the board tells.
static bool IsCheeredAtThePins() {
    const GameRules& rules = GameManager::Instance()->Rules();
    // The player's own throws always qualify. The rival's do with 10 pins in a plain game, but not
    // with 100 pins or in a trick shot.
    return CurrentPlayer().IsMine() || (rules.pinCount == 10 && !rules.isTrickShot);
}

void GameUIScoreBase::RollBall() {
    m_hasCheered = false;
    // Ends a cheer still waiting from the throw before. It must come before `Run`, or it would
    // stop the new one as well.
    StopAll();
    if (IsCheeredAtThePins()) Run(CheerForLastPin());
    Prefabs().panelTurnText()->OutNow();
    OnRollBall();
}

void GameUIScoreBase::PlayRound() {
    Prefabs().panelTurnText()->OutNow();  // that turn is over, even if no ball rolled in it
    // Against somebody this shows the banner and board of the throw that has ended, so it has to
    // come before `UpdateTurn`, which stops the board and announces the next throw.
    OnPlayRound();
    UpdateTurn();
}

void GameUIScoreBase::UpdateTurn() {
    // `PlayRound` and `PlayStrikeUpdatePlayer` both come here; whichever is first after a throw
    // has begun makes the announcement.
    if (!std::exchange(m_isTurnNew, false)) return;
    if (const auto board = Prefabs().panelScore3Line()) board->Stop(false);
    OnUpdatePlayer();
}

void GameUIScoreBase::UpdateRound(bool bUpdateScore3Line) {
    // The order of the two tests matters: without a last player the flag is not touched and the
    // throw stays due.
    if (Game().LastRoundPlayer() && std::exchange(m_isThrowNew, false)) UpdateScore(bUpdateScore3Line);
}

/// The rest of the rack waits for another throw. Not after a gutter ball: nothing is there to be made then.
static bool CanMakeSpare(const BowlingPlayer& player) {
    const auto* frame = player.ScoreBoard().CurrentFrameInfo();
    // After a first throw of 3 pins there is something to make, after one of 0 there is not. Round
    // 0 has no throw before it in the frame, and the last frame is left out altogether.
    return player.IsMine() && !player.IsMaxFrame() && player.CurrentRound() != 0 && frame && frame->TotalPinFallCount > 0;
}

static void ShowBanner(const BowlingScoreBoard& board, const BowlingScoreBoard::FrameInfo& frame) {
    // At most one banner comes, and the first match wins. A perfect game is asked for before the
    // strike, since the throw that completes it is a strike too; the plain pin count is left for
    // throws that are nothing special.
    if (frame.IsLastTimeOut)
        Prefabs().panelTimeOut()->In();
    else if (board.IsPerfectGame())
        Prefabs().panelPerfectGame()->In();
    else if (frame.IsLastStrike)
        Prefabs().panelStrike()->Play(board.StrikeComboCount());
    else if (frame.IsLastSpare)
        Prefabs().panelSpare()->In();
    else if (frame.IsLastGutter)
        Prefabs().panelGutter()->In();
    else if (const GameRules& rules = GameManager::Instance()->Rules(); rules.showsPinCount)
        (rules.pinCount == 100 ? Prefabs().panel100PinNumber() : Prefabs().panelHitPinNumber())->Play(frame.LastPinFallCount());
}

/// The result takes two seconds more, and then somebody else may have the lane. So a strike is cheered where its pins are seen to
/// fall, the rival's too.
Routine GameUIScoreBase::CheerForLastPin() {
    while (Prefabs().bowlingPins()->CurrentNoFallCount() > 0) co_await NextFrame();
    // Reached only if no pin is left standing. If some stay up, the loop above waits until
    // `OnThrowRecorded` or the next `RollBall` stops it, and `UpdateScore` shows the banner
    // instead.
    BowlingScoreBoard board = CurrentPlayer().ScoreBoard();  // a copy: the player's own hears of this throw later
    if (Game().IsExtraRound()) {
        Prefabs().panelStrike()->Play(board.StrikeComboCount() + 1);  // no frame of the board has this throw
    } else {
        // Enters the throw on the copy, so that `ShowBanner` finds strike, spare and combo as they
        // will be once the game has recorded it.
        board.EndRound(static_cast<int>(std::ranges::count(Game().PinStates(), true)), false);
        ShowBanner(board, *board.CurrentFrameInfo());
    }
    // Set only after the banner is out; a routine stopped earlier leaves it false and the later
    // banner is not lost.
    m_hasCheered = true;
}

void GameUIScoreBase::UpdateScore(bool bUpdateScore3Line) {
    const BowlingPlayer* last = Game().LastRoundPlayer();
    if (!last) return;
    // Round 0 means that the throw closed its frame: after a strike in frame 3 the board stands at
    // frame 4, round 0, and the result is in the last frame. Otherwise the frame is still open and
    // is the current one.
    const BowlingScoreBoard& board = last->ScoreBoard();
    // The next frame may be open already.
    if (const auto* frame = board.CurrentRound() != 0 ? board.CurrentFrameInfo() : board.LastFrameInfo())
        if (!std::exchange(m_hasCheered, false)) ShowBanner(board, *frame);
    // Asked apart from the banner: the board comes in even if the throw was cheered already.
    if (!bUpdateScore3Line) return;
    if (const auto line = Prefabs().panelScore3Line()) line->In();
}

// ---- against somebody ----------------------------------------------------------------------------------------------

void GameUIScore::AnnounceFrame(BowlingPlayer& player) {
    if (player.CurrentRound() == 0)
        Prefabs().panelTurn()->Play(player.CurrentFrame(), player.IsMine(), player.IsMaxFrame(), player.Name, player.UID,
                                    player.ProfileTexture());
    else if (CanMakeSpare(player))
        Prefabs().panelMakeSpare()->In();
}

void GameUIScore::OnUpdatePlayer() {
    // Once the result phase has come, nobody is to be announced any more.
    if (PhaseManager::Instance()->CurrentPhase() == CommonDefine::Phase::GameResult) return;
    AnnounceFrame(CurrentPlayer());
    Prefabs().panelTurnText()->Play(&CurrentPlayer());
}

void GameUIScore::OnStop() { Prefabs().panelTurn()->OutNow(); }
void GameUIScore::OnRollBall() { Prefabs().panelTurn()->OutNow(); }

void TournamentUIScore::OnUpdatePlayer() {
    if (PhaseManager::Instance()->CurrentPhase() == CommonDefine::Phase::TournamentResult) return;
    // A whole number opens a round, a fraction is a later throw in it: 2.0 announces round 2, 2.5
    // brings only the turn text.
    const float round = Game().ExtraRoundCount;
    if (!Game().IsExtraRound())
        AnnounceFrame(CurrentPlayer());
    else if (round == std::floor(round))
        Prefabs().panelExtraRoundIntro()->Play(static_cast<int>(round));
    Prefabs().panelTurnText()->Play(&CurrentPlayer());
}

void TournamentUIScore::OnStop() {
    // Rolling a ball takes out the same panels, the base's turn panel among them; only the score
    // board is left to do here.
    OnRollBall();
    Prefabs().panelExtraScore()->OutNow();
}

void TournamentUIScore::OnRollBall() {
    GameUIScore::OnRollBall();
    Prefabs().panelExtraRoundIntro()->OutNow();
}

/// Shows the throw before. That was still one of the sheet when the first extra round opens.
void TournamentUIScore::PlayExtraRound() {
    const BowlingPlayer* last = Game().LastRoundPlayer();
    // Up to 1 the throw before has a frame on the sheet, so the usual path shows it. Later ones
    // have none, and their banner is worked out from the board's extra score below.
    if (Game().ExtraRoundCount <= 1) {
        UpdateRound(true);
        Prefabs().panelScore3Line()->Stop(false);
    } else if (last) {
        const BowlingScoreBoard& board = last->ScoreBoard();
        // The same order as in `ShowBanner`: time out, strike, gutter. Only the strike looks at
        // `m_hasCheered`, as only a cleared rack is cheered early.
        if (board.IsExtraTimeOut())
            Prefabs().panelTimeOut()->In();
        else if (board.ExtraScore() >= board.MaxPinCount() && !m_hasCheered)
            Prefabs().panelStrike()->Play(board.StrikeComboCount() + 1);
        else if (board.IsExtraGutter())
            Prefabs().panelGutter()->In();
        Prefabs().panelExtraScore()->In();
    }
    Prefabs().panelExtraScore()->Stop(false);
    // Called directly and not through `UpdateTurn`, so the announcement does not depend on
    // `m_isTurnNew`.
    OnUpdatePlayer();
}

// ---- alone ---------------------------------------------------------------------------------------------------------

void SingleGameUIScore::OnUpdatePlayer() {
    // In frame 1 no mark comes: round 0 falls through to `CanMakeSpare`, which refuses it. Later
    // throws of any frame get the spare hint if pins fell before.
    const BowlingPlayer& player = CurrentPlayer();
    if (player.CurrentFrame() != 1 && player.CurrentRound() == 0)
        Prefabs().panelTurnSingle()->Play(player.CurrentFrame());
    else if (CanMakeSpare(player))
        Prefabs().panelMakeSpare()->In();
}

void SingleGameUIScore::OnStop() { Prefabs().panelTurnSingle()->OutNow(); }

}  // namespace bowling
