/*
 * Finds an opponent among the house's own people and makes him ready to play. For takes somebody
 * from a queue in which the latest players stand last, Friend looks up a given person, and both
 * hand him to Play. Play derives his skill from the player's statistics, and his profile from his
 * id, the guest's level and the stage. All rivals throw from one set of recordings, which is
 * loaded from the database at first need and which Learn extends.
 */
#include "server/matches/HouseRivals.h"

#include "data/equipment/EquipmentInfoManager.h"
#include "data/rankings/RankManager.h"
#include "engine/math/Random.h"
#include "modes/stages/StageInfoManager.h"
#include "server/matches/HouseRival.h"

namespace bowling {

using CommonDefine::StageType;

// ---- throws --------------------------------------------------------------------------------------------------------

/// Only strangers come unasked: a player who has connected would meet himself.
HouseRivals::HouseRivals(House& house) : house(house), people(HousePeople()) {
    std::erase_if(people, &HousePerson::IsOfTown);
    Random::Shuffle(people);
    house.database.Prepare("recordings", {"CREATE TABLE recordings (id INTEGER PRIMARY KEY, pins INTEGER, frame TEXT)"});
}

/// Read when somebody needs them: they are many, and a server should stand soon.
const std::shared_ptr<Recordings>& HouseRivals::Known() {
    if (recordings) return recordings;
    // Made once and shared by pointer, so rivals that already hold the set see what is learned
    // later. A row whose text cannot be parsed is passed over.
    recordings = std::make_shared<Recordings>();
    for (const Json& row : house.Query("SELECT pins, frame FROM recordings"))
        if (const auto frame = Json::Parse(row["frame"].Text())) recordings->Learn(*frame, row["pins"].To<int>());
    return recordings;
}

/// Only throws on free lanes come here. Those of quick fire end before the pins lie still.
void HouseRivals::Learn(const Player&, const std::string& text, bool isHundredPins) {
    constexpr int Most = 500;
    const int     pins = isHundredPins ? 100 : 10;
    const auto    sent = Json::Parse(text);
    if (!sent || sent->Find("stagetype")) return;
    for (const Json& frame : (*sent)["frames"].Items()) {
        const Json::List& rounds = frame["rounds"].Items();
        if (!rounds.empty() && rounds[0]["isbonusgame"].To<bool>()) continue;  // nobody says how many pins it has found
        // Known loads the table before this frame is inserted, so the first frame after a start is
        // not learned twice. What the recordings do not take is not stored either.
        if (frame["presetid"].To<int>() != 0 || frame.Find("layout") || !Known()->Learn(frame, pins)) continue;
        house.Query("INSERT INTO recordings (pins, frame) VALUES (?, ?)", {pins, frame.Write()});
        // Only the newest 500 rows stay: with 730 as the highest id, all up to 230 go. The set in
        // memory is not cut here.
        house.Query("DELETE FROM recordings WHERE id <= (SELECT MAX(id) FROM recordings) - ?", {Most});
    }
}

// ---- who comes -----------------------------------------------------------------------------------------------------

/// Everybody has things of his own: half of them those of their countries, if there are any.
template <class Things>
static int OwnOf(const HousePerson& person, const Things& things) {
    // The same person gets the same thing at each call, which Next needs to compare balls. Person
    // 7 has an odd id and gets his country's thing if there is one; otherwise, among five things,
    // the one at index 7 % 5 = 2. The list must not be empty, since its size is the divisor.
    const auto home = std::ranges::find(things, person.country, [](const auto& one) { return one->codeName; });
    return home != things.end() && person.id % 2 ? (*home)->id : things[static_cast<size_t>(person.id) % things.size()]->id;
}
static int OwnBallOf(const HousePerson& person) { return OwnOf(person, EquipmentInfoManager::Instance()->BallInfos()); }

/// The balls of those who have just played are not seen again, either.
HousePerson HouseRivals::Next(const Player& player) {
    constexpr long Recent = 3;
    const auto     half   = static_cast<int>(people.size() / 2);
    if (half <= Recent) return {0, "Mia", "de"};
    // The search starts in the front half, among those who have waited longest, and goes no
    // further than the third from the end, so it finds somebody in any case.
    auto       next = people.begin() + Random::Range(0, half);
    const auto fits = [&](const HousePerson& one) {
        return !std::ranges::count(people.end() - Recent, people.end(), OwnBallOf(one), OwnBallOf) &&
               !AreFriends(player.Pid(), one.Pid());
    };
    while (next + Recent < people.end() && !fits(*next)) ++next;
    // Copied before the rotation, after which next points to somebody else: if B is taken from A B
    // C D, the queue becomes A C D B.
    const HousePerson found = *next;
    std::rotate(next, next + 1, people.end());
    return found;
}

/// He grows with his guests.
Profile HouseRivals::ProfileOf(const HousePerson& person, const Player& guest, const StageInfo& stage) {
    const EquipmentInfoManager& shop = *EquipmentInfoManager::Instance();
    Profile                     profile;
    CActorInfo_Opponent&        info = profile.info;
    info.m_i32PID = info.m_i32ActorID = person.Pid();
    info.m_btActorType                = 1;
    info.m_strNickName                = person.name;
    info.m_strCountryCode             = person.country;
    info.m_strFacebookUID             = std::to_string(person.id);
    info.m_bIsSwitchAccount           = true;  // he is known by it
    // Must be set before games, wins, experience and league, which are all worked out from it.
    info.m_i32Level                   = std::max(stage.reqLevel, person.LevelBeside(static_cast<int>(guest.Get(Value::Level))));
    info.m_i64Chip                    = stage.entryChip * Random::Range(8, 50);  // enough for two rematches
    info.m_i32GameCount_Total         = person.GamesAt(info.m_i32Level);
    info.m_i32WinPercentage           = person.WinPercentage();
    info.m_i32GameCount_Won           = person.WonAt(info.m_i32Level);
    info.m_i32WinStreak               = person.BestWinStreak();
    info.m_i32LocalWinStreak          = Random::Range(0, info.m_i32WinStreak);
    info.m_i64TotalGainChip           = info.m_i32GameCount_Won * stage.entryChip;
    info.m_strUID                     = {person.Alias()};
    info.m_i32MainLeagueID            = RankManager::Instance()->LeagueOfLevel(info.m_i32Level);
    info.m_i32Exp                     = person.ExpAt(info.m_i32Level);

    constexpr int SomeAwards = 60;
    // Since 7 and 60 share no factor, the sixty awards give each remainder once: at level 12 he
    // has exactly twelve, and a higher level only adds to them.
    for (int award = 1; award <= SomeAwards; ++award)
        if ((award * 7 + person.id) % SomeAwards < info.m_i32Level) profile.achievements.push_back(award);
    int mix = person.id;
    for (const eGameMode mode :
         {eGameMode::Tournament, eGameMode::TrickShotBattle, eGameMode::PinExpansionBattle, eGameMode::QuickFire}) {
        // Person 10 at level 8 has mix 11 in the first mode: 8 * 1 / 2 = 4 games, of which 30 + 33
        // % 31 = 32 percent are won, rounded down to 1.
        const int games = info.m_i32Level * (++mix % 5) / 2;
        profile.records.push_back({static_cast<uint8_t>(mode), games, games * (30 + mix * 3 % 31) / 100});
    }

    profile.ball.m_i32BallID = OwnBallOf(person);
    profile.pins.m_i32ID     = OwnOf(person, shop.CollectEquipmentInfos(CollectEquipmentInfo::Type::Pin));
    profile.lane.m_i32ID     = OwnOf(person, shop.CollectEquipmentInfos(CollectEquipmentInfo::Type::Lane));
    return profile;
}

/// What the player's frames bring on average on such lanes, as a share of the pins; 0 if nobody has counted it. Until he has
/// played some there, all his games count, too: past obstacles they are worth less.
static double AverageOf(const Player& player, const StageInfo& stage) {
    constexpr double FramesOfAll = 6, PastObstacles = 0.7;
    const bool       isTrickShot = stage.stageType == StageType::TrickShot;
    // HouseRival takes 0 as the sign to go by what the guest scores in the present game.
    if (stage.stageType != StageType::Matching && !isTrickShot) return 0;
    int64_t points = 0, frames = 0;
    for (const auto& [length, games] : player.Of(Value::Games)) {
        frames += games * length;
        points += player.Get(Value::Points, length);
    }
    if (!frames) return 0;
    const double usual = static_cast<double>(points) / static_cast<double>(frames) * (isTrickShot ? PastObstacles : 1);
    const int    kind  = static_cast<int>(stage.stageType);
    // All his games weigh as much as six frames of this kind. With 7 points per frame in general
    // and 54 points in 6 frames here, that is (42 + 54) / 12 = 8 points, or 0.8 of ten pins.
    return (FramesOfAll * usual + static_cast<double>(player.Get(Value::FramePoints, kind))) /
           (FramesOfAll + static_cast<double>(player.Get(Value::Frames, kind))) / 10;
}

std::unique_ptr<Rival> HouseRivals::For(const Player& player, const StageInfo& stage) {
    return Play(Next(player), player, stage);
}
std::unique_ptr<Rival> HouseRivals::Friend(int pid, const Player& player, const StageInfo& stage) {
    // A friend is not moved within the queue. Null comes back if the pid belongs to nobody of the
    // house.
    const HousePerson* person = HousePersonAt(pid);
    return person ? Play(*person, player, stage) : nullptr;
}

std::unique_ptr<Rival> HouseRivals::Play(const HousePerson& person, const Player& player, const StageInfo& stage) {
    constexpr int    BeginnersGames    = 3;
    constexpr double BeginnersHandicap = 0.7;
    int64_t          games             = 0;
    for (const auto& [mode, count] : player.Of(Value::Played)) games += count;
    // Below three games in all modes together, the rival aims at 70 percent of the average; after
    // that the factor is drawn anew for each rival.
    const HouseRival::Skill skill{
        .frame       = AverageOf(player, stage),
        .handicap    = games < BeginnersGames ? BeginnersHandicap : static_cast<double>(Random::Range(0.85f, 1.1f)),
        .isQuickFire = stage.stageType == StageType::Quickfire};
    return std::make_unique<HouseRival>(ProfileOf(person, player, stage), skill, stage.maxFrame, Known());
}

}  // namespace bowling
