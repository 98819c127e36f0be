/*
 * Keeps the players' accounts in SQLite and finds them by id, number, token, linked person or the
 * beginning of a name. These lookups all pass through Select, which adds a few numbers from the
 * holdings table to the account's row, so the constructor brings both sets of tables up to date
 * first. Lookups of a single account keep failed storage apart from nobody found. A person of
 * another network goes through SignIn before the caller asks IsSignedIn and then calls Link.
 */
#include "server/store/Accounts.h"

#include "engine/formats/Cipher.h"
#include "engine/text/Unicode.h"
#include "engine/text/Words.h"
#include "engine/time/WallClock.h"
#include "net/web/TextEncryptor.h"
#include "net/web/WebCommon.h"
#include "server/store/Values.h"

namespace bowling {

// ByToken counts before it compares, so a fifth try still passes with wrong at 5. After five
// failures the sixth makes it 6 and is refused, even with the right token.
constexpr int WrongTokens = 5;

// Besides being stored as a value, the word is put into SQL as a column of accounts, so it has to
// match that column's name.
static std::string NameOf(Accounts::Network network) { return network == Accounts::Network::Social ? "social" : "apple"; }

std::string Account::AliasOf(int pid) { return OVGuestID::GetGuestID(pid + AliasOffset); }

Accounts::Accounts(Database& database) : database(database) {
    database.Prepare("accounts",
                     {R"(CREATE TABLE IF NOT EXISTS accounts (
                         pid INTEGER PRIMARY KEY AUTOINCREMENT, uid TEXT NOT NULL UNIQUE, registered INTEGER NOT NULL,
                         token INTEGER, wrong INTEGER, social TEXT UNIQUE, apple TEXT UNIQUE))",
                      "CREATE TABLE IF NOT EXISTS people (network TEXT, person TEXT, secret TEXT, PRIMARY KEY (network, person))",
                      "CREATE TABLE IF NOT EXISTS signedIn (uid TEXT, network TEXT, person TEXT, PRIMARY KEY (uid, network))",
                      "ALTER TABLE accounts ADD COLUMN country TEXT", "ALTER TABLE accounts ADD COLUMN name TEXT",
                      "ALTER TABLE accounts ADD COLUMN sought TEXT", "CREATE INDEX names ON accounts (sought)"});
    Values::Prepare(database);
    // Names that are older than the search; the database itself folds only A to Z.
    for (const Json& row :
         database.Query("SELECT uid, name FROM accounts WHERE name <> '' AND sought IS NULL").value_or(Json::List()))
        SetName(row["uid"].Text(), row["name"].Text());
}

std::optional<std::vector<Account>> Accounts::Select(const std::string& condition, std::initializer_list<Json> values) {
    // A subquery instead of a join: a player without that row in holdings still comes back, with
    // NULL in the column.
    static const auto held = [](const char* name) {
        return std::string(", (SELECT number FROM holdings WHERE pid = accounts.pid AND name = '") + name + "') AS " + name;
    };
    static const std::string select = "SELECT *" + held("Level") + held("Chips") + held("Ban") + " FROM accounts WHERE ";
    const auto               rows   = database.Query(select + condition, values);
    if (!rows) return {};
    std::vector<Account> found;
    for (const Json& row : *rows)
        found.push_back({.pid        = row["pid"].To<int>(),
                         .uid        = row["uid"].Text(),
                         .registered = row["registered"].To<int64_t>(),
                         .social     = row["social"].Text(),
                         .apple      = row["apple"].Text(),
                         .name       = row["name"].Text(),
                         .country    = row["country"].Text(),
                         .level      = row["Level"].To<int>(1),  // before the first game nothing is there
                         .ban        = row["Ban"].To<int>(),
                         .chips      = row["Chips"].To<int64_t>(Values::FirstChips)});
    return found;
}

// The outer optional is empty when the query failed, the inner one when no row fits. The
// conditions passed here name a unique column, so the first row is the only one.
Accounts::Found Accounts::Find(const std::string& condition, std::initializer_list<Json> values) {
    const auto found = Select(condition, values);
    if (!found) return {};
    return found->empty() ? std::optional<Account>() : found->front();
}

std::optional<std::string> Accounts::Register() {
    const std::string uid = ToHex(RandomBytes(16));
    if (!database.Query("INSERT INTO accounts (uid, registered) VALUES (?, ?)",
                        {uid, TimeUtility::ToUtcTime(WallClock::UtcNow())}))
        return {};
    return uid;
}

Accounts::Found Accounts::ByUid(const std::string& uid) { return Find("uid = ?", {uid}); }
Accounts::Found Accounts::ByPid(int pid) { return Find("pid = ?", {pid}); }
Accounts::Found Accounts::ByAlias(const std::string& alias) {
    const auto pid = PidOfAlias(alias);
    return pid ? ByPid(*pid) : std::optional<Account>();
}
// Nine digits fit an int. "000010000" gives 10000 - 9999 = 1; anything smaller gives 0 or less,
// which no account has, because AUTOINCREMENT begins at 1.
std::optional<int> Accounts::PidOfAlias(const std::string& alias) {
    if (alias.size() != 9 || alias.find_first_not_of("0123456789") != alias.npos) return {};  // account ids begin so, too
    return std::atoi(alias.c_str()) - Account::AliasOffset;
}
Accounts::Found Accounts::ByPerson(Network network, const std::string& person) {
    return Find(NameOf(network) + " = ?", {person});
}

std::vector<Account> Accounts::Named(const std::string& beginning, size_t most) {
    // The highest code point closes the range: "an" finds "an" and "anna" but not "ao". As a range
    // the search can use the index on sought.
    const std::string last = beginning + "\U0010FFFF";
    return Select("sought >= ? AND sought < ? ORDER BY sought LIMIT ?", {beginning, last, most}).value_or(std::vector<Account>());
}

// The single deletes are not checked, because after one failure the transaction refuses the rest
// and Commit returns false.
bool Accounts::Withdraw(const Account& account) {
    Database::Transaction transaction(database);
    // The device makes a new secret, and with the old one here its next account could never be linked.
    for (const auto& [network, person] : {std::pair(Network::Social, account.social), {Network::Apple, account.apple}})
        for (const char* table : {"people", "signedIn"})
            database.Query("DELETE FROM " + std::string(table) + " WHERE network = ? AND person = ?", {NameOf(network), person});
    // The account may be signed in as a person it was never linked to; such a row can be found
    // only by its uid.
    database.Query("DELETE FROM signedIn WHERE uid = ?", {account.uid});
    // The schema itself tells which tables have one of these columns, so a new table is covered as
    // soon as it uses the name. A table with both comes up once for each. The account's own row
    // goes this way too, since accounts has a pid.
    const auto tables = database.Query(
        "SELECT m.name, c.name AS column FROM sqlite_master m, pragma_table_info(m.name) c "
        "WHERE m.type = 'table' AND c.name IN ('pid', 'other')");
    for (const Json& table : tables.value_or(Json::List()))
        database.Query("DELETE FROM " + table["name"].Text() + " WHERE " + table["column"].Text() + " = ?", {account.pid});
    return transaction.Commit();
}

// This also starts the count, which is NULL in a new account: NULL + 1 stays NULL, so ByToken
// finds nobody before the first token is made.
std::optional<int32_t> Accounts::MakeToken(const std::string& uid) {
    int32_t token = 0;
    std::memcpy(&token, RandomBytes(sizeof token).data(), sizeof token);
    if (!database.Query("UPDATE accounts SET token = ?, wrong = 0 WHERE uid = ?", {token, uid})) return {};
    return token;
}

Accounts::Found Accounts::ByToken(const std::string& uid, int32_t token) {
    // Counted first, so that many tries at once gain nothing.
    if (!database.Query("UPDATE accounts SET wrong = wrong + 1 WHERE uid = ?", {uid})) return {};
    Found found = Find("uid = ? AND token = ? AND wrong <= ?", {uid, token, WrongTokens});
    if (found && *found && !database.Query("UPDATE accounts SET wrong = 0 WHERE uid = ?", {uid})) return {};
    return found;
}

bool Accounts::SignIn(const std::string& uid, Network network, const std::string& person, const std::string& secret) {
    const Found       self = ByUid(uid);
    const std::string hash = ToHex(Sha256(secret));
    if (!self || !*self || person.empty() || person.size() > 64) return false;
    // A row that is there stays as it is, so a later secret fails the comparison below. That
    // comparison alone decides, whatever became of this insert.
    database.Query("INSERT OR IGNORE INTO people VALUES (?, ?, ?)", {NameOf(network), person, hash});
    const auto rows =
        database.Query("SELECT 1 FROM people WHERE network = ? AND person = ? AND secret = ?", {NameOf(network), person, hash});
    // The key is uid and network, so signing in as somebody else replaces the former person of
    // that network.
    return rows && !rows->empty() &&
           database.Query("INSERT OR REPLACE INTO signedIn VALUES (?, ?, ?)", {uid, NameOf(network), person});
}

std::optional<bool> Accounts::IsSignedIn(const std::string& uid, Network network, const std::string& person) {
    const auto rows =
        database.Query("SELECT 1 FROM signedIn WHERE uid = ? AND network = ? AND person = ?", {uid, NameOf(network), person});
    if (!rows) return {};
    return !rows->empty();
}

// The column is UNIQUE: false can also mean that the person belongs to another account already.
bool Accounts::Link(const std::string& uid, Network network, const std::string& person) {
    return database.Query("UPDATE accounts SET " + NameOf(network) + " = ? WHERE uid = ?", {person, uid}).has_value();
}

bool Accounts::SetCountry(const std::string& uid, const std::string& country) {
    return database.Query("UPDATE accounts SET country = ? WHERE uid = ?", {country, uid}).has_value();
}
bool Accounts::SetName(const std::string& uid, const std::string& wanted) {
    constexpr size_t Longest = 60;
    std::string      line    = wanted;
    // Where char is signed, the bytes of letters beyond ASCII are negative; without the first test
    // they would become spaces.
    std::ranges::replace_if(
        line, [](char c) { return c >= 0 && c < ' '; }, ' ');  // in the lists of others a name is one line
    const std::string fullName(engine::Trimmed(line));
    // The limit counts bytes. If a two-byte letter lies at 59 and 60, byte 60 is a continuation
    // byte, so the size goes back to 59 and the letter is left out whole.
    size_t            size = std::min(fullName.size(), Longest);
    while (size < fullName.size() && size > 0 && (fullName[size] & 0xC0) == 0x80) --size;  // no letter is cut in two
    const std::string name = fullName.substr(0, size);
    return database.Query("UPDATE accounts SET name = ?, sought = ? WHERE uid = ?", {name, engine::FoldCase(name), uid})
        .has_value();
}

}  // namespace bowling
