/*
 * Counts games, wins, sign-ins and purchases, and decides from them whether the player still
 * counts as a beginner. CountSignIn comes first: it zeroes the counters of the session and loads
 * those of the device from the preferences. After that PlayGame runs at the start of a game and
 * EndGame at its end, and EndGame relies on the count that PlayGame has just raised. Counters of
 * the device are written back as soon as they change, so nothing has to be saved when the game
 * closes.
 */
#include "data/PlayCounters.h"

#include "core/CommonDefine.h"
#include "core/GameManager.h"
#include "core/ShardConfigInfo.h"
#include "core/define/Preferences.h"
#include "engine/objects/Fields.h"
#include "engine/storage/Preferences.h"
#include "engine/time/WallClock.h"
#include "modes/challenge/WeeklyChallengeScore.h"
#include "modes/stages/StageManager.h"
#include "modes/tournament/TournamentManager.h"
#include "services/ABTestManager.h"
#include "shop/frame/ShopUI.h"
#include "simulation/BowlingGameSystem.h"

namespace bowling {

using CommonDefine::GameMode;

constexpr const char *InMatch = "tc", *Single = "stc", *Rush = "bowlingrushplaycount", *Purchases = "purchasecount",
                     *Subscriptions = "subscribePopupCount";
/// The game tells of wins only to players who know it a little.
constexpr int GamesUntilWinsCount = 3;

static void CountUp(int& count, const char* key) { Preferences::Set(key, ++count); }
static bool IsOneOf(GameMode mode, std::initializer_list<GameMode> modes) {
    return std::ranges::find(modes, mode) != modes.end();
}

// These two are loaded here and not in CountSignIn, so they are known before anybody has signed
// in.
PlayCounters::PlayCounters()
    : TutorialPlayCount(Preferences::Get(InMatch, 0)),
      SingleTutorialPlayCount(Preferences::Get(Single, 0)) {}

void PlayCounters::StartRun() {
    GamePlayCount = ChallengeModePlayCount = GameWinCount = InterstitialsAdCount = ChallengeModeInterstitialsAdCount = 0;
}

void PlayCounters::CountSignIn(bool isNewUser, bool hasPurchased) {
    StartRun();
    // A new account starts again at 0, whatever the device has counted before.
    const int before = isNewUser ? 0 : Preferences::Get(CommonDefine::playerpref_ConnectCount, 0);
    // An old account on a fresh device has before = 0 and is not new; the 0 stored below keeps it
    // so at the next sign-in. A new account stores 1 and stays new at later sign-ins until
    // SetOldInstaller writes 0.
    IsNewInstaller   = isNewUser || (before != 0 && Preferences::Get(CommonDefine::playerpref_NewInstaller, 1) > 0);
    ConnectCount     = before + 1;
    Preferences::Set(CommonDefine::playerpref_NewInstaller, int{IsNewInstaller});
    Preferences::Set(CommonDefine::playerpref_ConnectCount, ConnectCount);

    AllChallengePlayCount = Preferences::Get(CommonDefine::playerpref_AllChallengePlayCount, 0);
    AllGamePlayCount      = Preferences::Get(CommonDefine::playerpref_AllGamePlayCount, 0);
    SingleJumpHurdleCount = Preferences::Get(CommonDefine::playerpref_SingleJumpHurdle, 0);
    BowlingRushPlayCount  = Preferences::Get(Rush, 0);
    // The minimum of 1 is not stored here. With nothing stored and hasPurchased set, the count is
    // 1, and the next AddPurchaseCount stores 2.
    PurchaseCount         = std::max(Preferences::Get(Purchases, 0), int{hasPurchased});
    SubscribePopupCount   = Preferences::Get(Subscriptions, 0);

    const int today       = WallClock::Now().Day();
    DailyUrgentMessageDay = Preferences::Get(CommonDefine::playerpref_DailyUrgentMessage, 0);
    // A further sign-in on the same day leaves the flag as it is. With 14 stored and today the
    // 15th, the flag is cleared and 15 stored. The default 0 is no day of a month, so the first
    // sign-in on a device goes on as well.
    if (DailyUrgentMessageDay == today) return;
    IsDailyUrgentMessage  = false;
    DailyUrgentMessageDay = today;
    Preferences::Set(CommonDefine::playerpref_DailyUrgentMessage, today);
}

void PlayCounters::SetOldInstaller() {
    IsNewInstaller = false;
    Preferences::Set(CommonDefine::playerpref_NewInstaller, 0);
}

void PlayCounters::PlayGame() {
    ++GamePlayCount;
    const GameMode mode = GameManager::Instance()->CurrentGameMode();
    // A Single game counts here and in AllGamePlayCount below, a ChallengeSaga game only here. The
    // totals of the device grow only while IsNewInstaller is set.
    if (IsOneOf(mode, {GameMode::Single, GameMode::ChallengeSaga})) {
        ++ChallengeModePlayCount;
        if (IsNewInstaller) CountUp(AllChallengePlayCount, CommonDefine::playerpref_AllChallengePlayCount);
    }
    if (IsNewInstaller && IsOneOf(mode, {GameMode::OneOnOne, GameMode::PlayWithFriends, GameMode::Single, GameMode::TrickShot,
                                         GameMode::TrickShotPlayWithFriends, GameMode::Tournament, GameMode::Quickfire}))
        CountUp(AllGamePlayCount, CommonDefine::playerpref_AllGamePlayCount);
}

void PlayCounters::EndGame() {
    const GameManager&       game   = *GameManager::Instance();
    const BowlingGameSystem& system = *BowlingGameSystem::Instance();
    const GameMode           mode   = game.CurrentGameMode();
    // The round type is looked at only in a tournament; elsewhere it says nothing about this game.
    const bool isCup   = game.IsTournament() && TournamentManager::Instance()->CurRoundType == ETOURNAMENT_MATCH_TYPE::Final;
    // PlayGame has already counted this game, so the third one can bring a win that counts:
    // AllGamePlayCount is 3 by now.
    const bool isKnown = AllGamePlayCount >= GamesUntilWinsCount && !game.IsJackpotKing() && !game.IsRolltheBall();
    if (system.IsLastWin())
        GameWinCount += isCup || isKnown;
    else if (mode == GameMode::Single)
        GameWinCount += system.LastMyScore() >= WeeklyChallengeScore::Instance()->GetWeeklyChallengeScore(game.CurChallengeID);

    const ShardConfigInfo& config = *ShardConfigInfo::Instance();
    const int              stage  = StageManager::Instance()->CurrentStageId();
    if (stage == config.BeginnerStageID()) {
        ShopUI::Instance()->IsNotNextEvent();
        ++BeginnerTutorialCount;
        // Comes after the increment, so that the game just finished can end the introduction.
        CheckBeginnerStageTutorial();
    }
    if (stage == config.TutorialChallengeStageID()) ++ChallengeTutorialCount;
}

void PlayCounters::SetTutorialCount(int nTutorialA, int nTutorialB, bool bIsMathingPlayWin) {
    // Two beginners' games settle the rest, whatever else was sent: (2, 0, false) gives one
    // challenge game and a tutorial win, while (1, 0, false) is taken as it stands.
    const bool knowsTheGame = nTutorialA >= 2;
    BeginnerTutorialCount   = nTutorialA;
    ChallengeTutorialCount  = knowsTheGame ? 1 : nTutorialB;
    IsTutorialWin           = knowsTheGame || bIsMathingPlayWin;
    CheckBeginnerStageTutorial();
}

// Only ever sets ClearBeginnerTutorial. One game is enough with the new tutorial and two with the
// other, and a tutorial win is enough with either.
void PlayCounters::CheckBeginnerStageTutorial() {
    const int games = ABTestManager::Instance()->GetTutorialNewVersion() ? 1 : 2;
    if (IsTutorialWin || BeginnerTutorialCount >= games) ClearBeginnerTutorial = true;
}

void PlayCounters::PlayTutorial() { CountUp(TutorialPlayCount, InMatch); }
void PlayCounters::PlaySingleTutorial() { CountUp(SingleTutorialPlayCount, Single); }
void PlayCounters::PlayBowlingRushTutorial() { CountUp(BowlingRushPlayCount, Rush); }
void PlayCounters::AddPurchaseCount() { CountUp(PurchaseCount, Purchases); }
void PlayCounters::AddSubscribePopupCount() { CountUp(SubscribePopupCount, Subscriptions); }
/// The hint comes once.
void PlayCounters::OnSingleJumpHurdleCount() {
    Preferences::Set(CommonDefine::playerpref_SingleJumpHurdle, SingleJumpHurdleCount = 1);
}

static int64_t KeepPurchaseDate(DateTime date) {
    Preferences::Set(CommonDefine::playerpref_lastPurchaseDate, std::to_string(date.ToBinary()));
    return date.ToBinary();
}
void    PlayCounters::UpdatePurchaseDate() { KeepPurchaseDate(WallClock::Now()); }
int64_t PlayCounters::GetPurchaseDate() {
    int64_t date = 0;
    if (ReadValue(Preferences::Get(CommonDefine::playerpref_lastPurchaseDate, ""), date)) return date;
    // The made-up date is stored too, so later calls return this same date instead of one that
    // moves along with the clock.
    return KeepPurchaseDate(WallClock::Now() - TimeSpan::FromDays(10));
}

}  // namespace bowling
