/*
 * Keeps the player's totals, streaks, last games and counts of the day, and picks the physics for
 * the present match. Login restores the games and the day's counts from Preferences. PlayGame then
 * stores the running game, and EndGame adds its outcome to the totals and to the list, which
 * SaveGames writes. ChangeChip counts the day's chips and writes them through BeginDay. Totals are
 * changed in memory here and are not written to the device.
 */
#include "data/AccountStatisticsManager.h"

#include "core/GameManager.h"
#include "core/TimeHelper.h"
#include "core/Utility.h"
#include "data/AccountManager.h"
#include "engine/formats/Json.h"
#include "engine/storage/Preferences.h"
#include "engine/text/Words.h"
#include "protocol/AccountRecords.h"
#include "protocol/Enums.h"
#include "social/network/GameCenterManager.h"

namespace bowling {

constexpr const char *DayKey = "savedaycount", *ChipKey = "todaychip", *AllinKey = "todayallincount", *GamesKey = "latest5game",
                     *RunningKey = "currentgame";
constexpr size_t KeptGames       = 5;

PhysicsSet AccountStatisticsManager::CurrentPhysics() const {
    const LaneTuning tuning = GameManager::Instance()->Rules().tuning;
    if (tuning == LaneTuning::TrickShot) return physicsTrickShot;
    if (tuning == LaneTuning::JackpotKing) return physicsJackpotking;
    if (tuning == LaneTuning::HundredPins) return physics100;
    // A copy, so that the bounciness of a challenge does not stay behind in the normal set.
    PhysicsSet set = physics;
    if (tuning == LaneTuning::Challenge) set.pin.bounciness = PinBounciness_Challenge;
    return set;
}

// ---- the games on this device

static Json ToJson(const AccountStatisticsManager::LatestGameInfo& game) {
    // Leaves out "iswin" on purpose: SaveGames adds it for games in the list, while PlayGame
    // stores the running game without it.
    return Json(Json::Object{{"flogin", game.isFacebookLogin}, {"fid", game.facebookId}, {"name", game.name}});
}
/// What does not parse counts as absent.
static Json Stored(const char* key) { return Json::Parse(Preferences::Get(key, "")).value_or(Json()); }
// A missing "iswin" reads as -1, which turns a game that was broken off into a loss. Stored values
// outside -1 to 1 are clamped.
static AccountStatisticsManager::LatestGameInfo ReadGame(const Json& game) {
    return {game["flogin"].To<bool>(), game["fid"].Text(), game["name"].Text(), std::clamp(game["iswin"].To(-1), -1, 1)};
}

void AccountStatisticsManager::AddGame(LatestGameInfo game) {
    // Makes room first, so a sixth game pushes out the oldest. Nothing is stored until SaveGames.
    if (m_qLatestGameInfo.size() == KeptGames) m_qLatestGameInfo.pop_front();
    m_qLatestGameInfo.push_back(std::move(game));
}

void AccountStatisticsManager::SaveGames() const {
    Json games{Json::List()};
    for (const LatestGameInfo& game : m_qLatestGameInfo) games.Add(std::move(ToJson(game).Set("iswin", game.isWin)));
    Preferences::Set(GamesKey, games.Write());
    // By now the running game either stands in the list or is dropped; left here, it would be
    // added again at the next Login.
    Preferences::Set(RunningKey, "");
}

// ---- the account's life

void AccountStatisticsManager::ChangeAccount() {
    PerfectCount = MaxWinStreak = CurrentWinStreak = CurrentLoseStreak = StrikeCount = StrikeCombo = SpareCount = 0;
    TotalWinningChip                                                                                            = 0;
    m_playTime                                                                                                  = 0;
    m_loginTime = TimeHelper::time();
    m_qLatestGameInfo.clear();
    SaveGames();
    // Makes BeginDay see a new day even if today was saved already, so that the last account's
    // chips and all-ins are zeroed and overwritten.
    m_lastSaveDayCount = 0;
    BeginDay(Utility::DayCount());
}
static const AccountSwitch::AtChange change([] { AccountStatisticsManager::Instance()->ChangeAccount(); });

void AccountStatisticsManager::Login(int winsInARow) {
    CurrentWinStreak  = winsInARow;
    CurrentLoseStreak = 0;
    m_loginTime       = TimeHelper::time();

    const bool isToday = Preferences::Get(DayKey, 0) == Utility::DayCount();
    // Keeps the stored day, not today's: if they differ, the first ChangeChip sees it and begins
    // the new day.
    m_lastSaveDayCount = Preferences::Get(DayKey, 0);
    m_todayChip        = 0;
    // Kept as text because the sum has 64 bits.
    if (isToday) ReadValue(Preferences::Get(ChipKey, ""), m_todayChip);
    m_allinCount = isToday ? Preferences::Get(AllinKey, 0) : 0;

    m_qLatestGameInfo.clear();
    const Json games = Stored(GamesKey);
    for (const Json& game : games.Items()) AddGame(ReadGame(game));
    // A game still stored here was never ended. It joins as the newest, lost, and SaveGames then
    // moves it into the stored list. With five games already there, the oldest falls out.
    if (const Json running = Stored(RunningKey); running.IsObject()) AddGame(ReadGame(running));
    SaveGames();
}

/// Saved with each change.
void AccountStatisticsManager::BeginDay(int today) {
    // Only another day zeroes the counts; on the same day this is a plain save.
    if (m_lastSaveDayCount != today) m_todayChip = m_allinCount = 0;
    m_lastSaveDayCount = today;
    Preferences::Set(DayKey, today);
    Preferences::Set(ChipKey, std::to_string(m_todayChip));
    Preferences::Set(AllinKey, m_allinCount);
}

void AccountStatisticsManager::ChangeChip(int64_t changedChip) {
    const int today = Utility::DayCount();
    // Must come before counting, or the call at the end would wipe the new change with yesterday's
    // sum. With 500 left from yesterday and 200 lost now, the sum goes to 0, then to -200, and is
    // saved.
    if (m_lastSaveDayCount != today) BeginDay(today);
    // A balance of 0 after the change means that the player has just lost all he had.
    if (AccountManager::Instance()->Chip == 0) ++m_allinCount;
    m_todayChip += changedChip;
    BeginDay(today);
}

// ---- totals and games

AccountStatisticsManager::Record AccountStatisticsManager::RecordOf(eGameMode mode) {
    switch (mode) {
        case eGameMode::NormalBattle: return {&TotalWinCount, &TotalPlayCount};
        case eGameMode::Tournament: return {&TournamentWonCnt, &TournamentPlayCnt};
        case eGameMode::TrickShotBattle: return {&TrickShotWonCnt, &TrickShotPlayCnt};
        case eGameMode::PinExpansionBattle: return {&Pin100WonCnt, &Pin100PlayCnt};
        case eGameMode::QuickFire: return {&QuickFireWonCnt, &QuickFirePlayCnt};
        // Other modes keep no record. Both pointers are set or null together, so callers test only
        // `won`.
        default: return {};
    }
}
AccountStatisticsManager::Record AccountStatisticsManager::CurrentRecord() {
    const GameManager& game = *GameManager::Instance();
    // The special kinds are asked first, and what is left must be one on one to count at all.
    if (game.IsTrickShot()) return RecordOf(eGameMode::TrickShotBattle);
    if (game.IsTournament()) return RecordOf(eGameMode::Tournament);
    if (game.IsQuickfire()) return RecordOf(eGameMode::QuickFire);
    if (!game.IsOneOnOne()) return {};
    return RecordOf(game.IsMatchingPin100() ? eGameMode::PinExpansionBattle : eGameMode::NormalBattle);
}

/// The games service has them from other days: only what comes on top is new to it.
void AccountStatisticsManager::SetPlayRecordData(int strikeCount, int strikeCombo, int spareCount) {
    StrikeCount = strikeCount, StrikeCombo = strikeCombo, SpareCount = spareCount;
    GameCenterManager::Instance()->SetReported(strikeCount, spareCount);
}

void AccountStatisticsManager::SetGameRecordData(eGameMode game_mode, int totalWinCnt, int totalPlayCnt) {
    // A mode without a record is ignored, so a raw number cast from the server's list does no harm
    // here.
    if (const Record record = RecordOf(game_mode); record.won) *record.won = totalWinCnt, *record.played = totalPlayCnt;
}
void AccountStatisticsManager::SetGameRecordForProfile(const std::vector<CGameRecordForProfile>& records) {
    for (const CGameRecordForProfile& record : records)
        SetGameRecordData(static_cast<eGameMode>(record.btGameMode), record.i32TotalWinCnt, record.i32TotalPlayCnt);
}

float AccountStatisticsManager::CurrentPlayTime() const { return TimeHelper::DurationTime(m_loginTime); }

void AccountStatisticsManager::PlayGame(bool isRivalFacebookLogin, const std::string& rivalFacebookId,
                                        const std::string& rivalName) {
    Preferences::Set(RunningKey, ToJson({isRivalFacebookLogin, rivalFacebookId, rivalName}).Write());
}

void AccountStatisticsManager::EndGame(bool isRematch, bool isWin, bool isDraw, bool isPerfect, int64_t winChip,
                                       bool isRivalFacebookLogin, const std::string& rivalFacebookId,
                                       const std::string& rivalName) {
    // A draw or a loss adds 0 to the wins, but each game raises the number played.
    if (const Record record = CurrentRecord(); record.won) *record.won += isWin, ++*record.played;
    UpdateWinStreak(isWin);
    if (isWin) TotalWinningChip += winChip;
    PerfectCount += isPerfect;
    RematchCount += isRematch;
    // A win goes before a draw if both flags are set.
    AddGame({isRivalFacebookLogin, rivalFacebookId, rivalName, isWin ? 1 : isDraw ? 0 : -1});
    SaveGames();
}

void AccountStatisticsManager::UpdateWinStreak(bool isWin) {
    CurrentWinStreak  = isWin ? CurrentWinStreak + 1 : 0;
    CurrentLoseStreak = isWin ? 0 : CurrentLoseStreak + 1;
    // Taken after the current run is updated: a fourth win in a row lifts a maximum of 3 to 4, and
    // a later loss leaves it there.
    MaxWinStreak      = std::max(MaxWinStreak, CurrentWinStreak);
}

}  // namespace bowling
