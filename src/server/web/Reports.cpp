/*
 * Keeps what games report about play as rows of one table in the accounts' database, and prints
 * the newest of them. Take checks a signed package and writes its events in one transaction, while
 * Note writes a single event without one. Both look up the player, store through Keep and then
 * trim the table with DropOldest. Keep and DropOldest return false only if the storage fails, and
 * Take turns that into a status that lets the game send again.
 */
#include "server/web/Reports.h"

#include "core/CommonDefine.h"
#include "engine/formats/Base64.h"
#include "engine/formats/Cipher.h"
#include "engine/storage/Settings.h"
#include "engine/time/WallClock.h"

namespace bowling {

using namespace engine;

constexpr int    MostRows = 100'000, MostPrinted = 200;
constexpr size_t LongestFields = 4000;
constexpr size_t MostEvents    = 200;  // in a package: games send twenty, and nobody else gets at the database meanwhile

Reports::Reports(Accounts& accounts) : accounts(accounts) {
    // UNIQUE works together with INSERT OR IGNORE in Keep: an event that arrives again is dropped
    // silently and still counts as kept.
    accounts.database.Prepare("reports", {"CREATE TABLE reports (id INTEGER PRIMARY KEY, pid INTEGER, session TEXT, event TEXT, "
                                          "time INTEGER, fields TEXT, UNIQUE (pid, session, event, time))"});
}

/// Times are milliseconds of the player's own clock, from the year 1 on.
bool Reports::Keep(int pid, const std::string& session, const std::string& event, int64_t time, const Json& fields) {
    const std::string text = fields.Write();
    // True although nothing is stored, because false would stand for failing storage and make Take
    // ask for the same package again.
    if (text.size() + session.size() > LongestFields) return true;  // that is no game
    return accounts.database
        .Query("INSERT OR IGNORE INTO reports (pid, session, event, time, fields) VALUES (?, ?, ?, ?, ?)",
               {pid, session, event, time, text})
        .has_value();
}

bool Reports::DropOldest() {
    // Goes by id, not by counting: if the newest is 100,250, rows up to 250 go. In an empty table
    // MAX is NULL and nothing matches.
    return accounts.database.Query("DELETE FROM reports WHERE id <= (SELECT MAX(id) FROM reports) - ?", {MostRows}).has_value();
}

static bool IsType(const std::string& type) {
    return !type.empty() && type.size() <= 50 && type.find_first_not_of("abcdefghijklmnopqrstuvwxyz0123456789_") == type.npos;
}

int Reports::Take(const std::string& body, const std::string& checksum) {
    constexpr int Fine = 200, Wrong = 400, Trouble = 500;
    const Json package = Json::Parse(body).value_or(Json()), &about = package["global_parameters"], &events = package["events"];
    // The checksum covers the body's bytes as they came, so it must not be computed from Json
    // written anew. A body that cannot be parsed has become null and fails the checks after it.
    if (checksum != ToBase64(HmacSha1(body, Settings::Text("ZephynHmacKey"))) || !about["user_id"].IsText() ||
        !about["session_id"].IsText() || !events.IsObject())
        return Wrong;
    // Counted over all types together, and before the transaction begins: three types with 70
    // events each make 210 and are refused.
    size_t count = 0;
    for (const auto& [type, list] : events.Members()) count += list.Items().size();
    if (count > MostEvents) return Wrong;
    Database::Transaction transaction(accounts.database);
    const auto            found = accounts.ByAlias(about["user_id"].Text());
    if (!found) return Trouble;
    if (!*found) return Fine;  // he has withdrawn meanwhile
    for (const auto& [type, list] : events.Members())
        for (Json event : list.Items()) {
            // A copy, since the field is erased below: the time has its own column and need not
            // stand among the fields, too.
            const Json time = event["timestamp"];
            if (!IsType(type) || !time.IsWhole()) return Wrong;
            event.Erase("timestamp");
            event.Erase("event_age");
            if (!Keep((*found)->pid, about["session_id"].Text(), type, time.To<int64_t>(), event)) return Trouble;
        }
    return DropOldest() && transaction.Commit() ? Fine : Trouble;
}

bool Reports::Note(const std::string& player, const std::string& event, const Json& fields) {
    const auto found = accounts.ByAlias(player);
    // Empty outside means that the storage failed, empty inside that nobody has this name. Only
    // the first is a failure here.
    if (!found || !*found) return found.has_value();
    // Ticks become milliseconds, the unit that games send; Print multiplies them back.
    return Keep((*found)->pid, "", event, WallClock::Now().Ticks() / TimeSpan::PerMillisecond, fields) && DropOldest();
}

std::string Reports::Print(const std::string& player, const std::string& event) {
    const auto found = accounts.ByAlias(player);
    if (!player.empty() && found && !*found) return "there is no such player\n";
    const int  pid  = found && *found ? (*found)->pid : 0;
    const auto rows = accounts.database.Query(
        "SELECT * FROM reports WHERE (?1 = '' OR pid = ?2) AND (?3 = '' OR event = ?3) ORDER BY id DESC LIMIT ?4",
        {player, pid, event, MostPrinted});
    if (!rows) return "the storage fails\n";
    std::string text;
    for (const Json& row : *rows)
        text += DateTime(row["time"].To<int64_t>() * TimeSpan::PerMillisecond).ToText() + "  " +
                CommonDefine::PIDToUID(row["pid"].To<int>()) + "  " + row["event"].Text() + "  " + row["fields"].Text() + "\n";
    return text;
}

}  // namespace bowling
