#include "server/store/Accounts.h"

#include "engine/formats/Cipher.h"
#include "engine/time/WallClock.h"
#include "net/web/TextEncryptor.h"
#include "net/web/WebCommon.h"

namespace bowling {

constexpr int AliasOffset = 9999;  // as the game shows a player id
constexpr int WrongTokens = 5;

static std::string NameOf(Accounts::Network network) { return network == Accounts::Network::Social ? "social" : "apple"; }

std::string Account::Alias() const { return OVGuestID::GetGuestID(pid + AliasOffset); }

Accounts::Accounts(const std::string& file) : database(file) {
    database.Query(R"(CREATE TABLE IF NOT EXISTS accounts (
        pid INTEGER PRIMARY KEY AUTOINCREMENT, uid TEXT NOT NULL UNIQUE, registered INTEGER NOT NULL, token INTEGER, wrong INTEGER,
        social TEXT UNIQUE, apple TEXT UNIQUE, level INTEGER DEFAULT 1, chips INTEGER DEFAULT 10000, ban INTEGER DEFAULT 0))");
    database.Query("CREATE TABLE IF NOT EXISTS people (network TEXT, person TEXT, secret TEXT, PRIMARY KEY (network, person))");
    database.Query("CREATE TABLE IF NOT EXISTS signedIn (uid TEXT, network TEXT, person TEXT, PRIMARY KEY (uid, network))");
}

Accounts::Found Accounts::Find(const std::string& condition, std::initializer_list<Json> values) {
    const auto rows = database.Query("SELECT * FROM accounts WHERE " + condition, values);
    if (!rows) return {};
    if (rows->empty()) return std::optional<Account>();
    const Json& row = rows->front();
    return Account{.pid        = row["pid"].To<int>(),
                   .uid        = row["uid"].Text(),
                   .registered = row["registered"].To<int64_t>(),
                   .social     = row["social"].Text(),
                   .apple      = row["apple"].Text(),
                   .level      = row["level"].To<int>(),
                   .ban        = row["ban"].To<int>(),
                   .chips      = row["chips"].To<int64_t>()};
}

std::optional<std::string> Accounts::Register() {
    const std::string uid = ToHex(RandomBytes(16));
    if (!database.Query("INSERT INTO accounts (uid, registered) VALUES (?, ?)",
                        {uid, TimeUtility::ToUtcTime(WallClock::UtcNow())}))
        return {};
    return uid;
}

Accounts::Found Accounts::ByUid(const std::string& uid) { return Find("uid = ?", {uid}); }
Accounts::Found Accounts::ByAlias(const std::string& alias) {
    return Find("pid + ? = ?", {AliasOffset, std::atoi(alias.c_str())});
}
Accounts::Found Accounts::ByPerson(Network network, const std::string& person) {
    return Find(NameOf(network) + " = ?", {person});
}

bool Accounts::Withdraw(const std::string& uid) {
    return database.Query("DELETE FROM signedIn WHERE uid = ?", {uid}) &&
           database.Query("DELETE FROM accounts WHERE uid = ?", {uid});
}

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
    if (!self || !*self || person.empty()) return false;
    database.Query("INSERT OR IGNORE INTO people VALUES (?, ?, ?)", {NameOf(network), person, hash});
    const auto rows =
        database.Query("SELECT 1 FROM people WHERE network = ? AND person = ? AND secret = ?", {NameOf(network), person, hash});
    return rows && !rows->empty() &&
           database.Query("INSERT OR REPLACE INTO signedIn VALUES (?, ?, ?)", {uid, NameOf(network), person});
}

std::optional<bool> Accounts::IsSignedIn(const std::string& uid, Network network, const std::string& person) {
    const auto rows =
        database.Query("SELECT 1 FROM signedIn WHERE uid = ? AND network = ? AND person = ?", {uid, NameOf(network), person});
    if (!rows) return {};
    return !rows->empty();
}

bool Accounts::Link(const std::string& uid, Network network, const std::string& person) {
    return database.Query("UPDATE accounts SET " + NameOf(network) + " = ? WHERE uid = ?", {person, uid}).has_value();
}

}  // namespace bowling
