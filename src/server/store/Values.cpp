/*
 * Loads one player's numbers from the holdings table into a map sorted by kind and id, answers
 * from that map, and writes each change to both.
 */
#include "server/store/Values.h"

namespace bowling {

void Values::Prepare(Database& database) {
    // A database that stopped after the second step still has the index, and the third removes it.
    // Both stay in the list because the stored version counts steps.
    database.Prepare("players", {"CREATE TABLE holdings (pid INTEGER, name TEXT, id INTEGER, number INTEGER NOT NULL, "
                                 "PRIMARY KEY (pid, name, id)) WITHOUT ROWID",
                                 "CREATE INDEX winners ON holdings (pid) WHERE name = 'SeasonChips'", "DROP INDEX winners"});
}

static const std::map<std::string, Value, std::less<>>& ByName() {
    static const auto names = [] {
        std::map<std::string, Value, std::less<>> map;
        for (int i = 0; IsMember(Value(i)); ++i) map.emplace(NameOf(Value(i)), Value(i));
        return map;
    }();
    return names;
}

std::optional<Values> Values::Read(Database& database, int pid) {
    const auto rows = database.Query("SELECT name, id, number FROM holdings WHERE pid = ?", {pid});
    if (!rows) return {};
    Values values;
    // Rows with a name that the enum does not have are passed over, but stay in the table.
    for (const Json& row : *rows)
        if (const auto name = ByName().find(row["name"].Text()); name != ByName().end())
            values.numbers[{name->second, row["id"].To<int>()}] = row["number"].To<int64_t>();
    return values;
}

// A missing number is 0 here even for Level and Chips, where Accounts::Select puts 1 and 10,000.
int64_t Values::Get(Value value, int id) const {
    const auto found = numbers.find({value, id});
    return found == numbers.end() ? 0 : found->second;
}

// The map changes first, so after a false it holds the new number all the same.
bool Values::Set(Database& database, int pid, Value value, int id, int64_t number) {
    numbers[{value, id}] = number;
    return database.Query("INSERT OR REPLACE INTO holdings VALUES (?, ?, ?, ?)", {pid, NameOf(value), id, number}).has_value();
}

std::map<int, int64_t> Values::Of(Value value) const {
    std::map<int, int64_t> all;
    // Keys sort by kind, then id. With Ball 3, Ball 7 and Pin 1 held, Of(Ball) collects 3 and 7
    // and stops at the Pin; starting from the smallest int takes in negative ids too.
    for (auto it = numbers.lower_bound({value, std::numeric_limits<int>::min()}); it != numbers.end() && it->first.first == value;
         ++it)
        all.emplace(it->first.second, it->second);
    return all;
}

}  // namespace bowling
