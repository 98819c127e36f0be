/*
 * Runs SQL on one SQLite connection that many threads share, and returns the rows as Json. A query
 * takes the guard and goes to Run, unless its thread has a Transaction open on the same database:
 * then it goes through that one, which holds the guard from its first query on. Run takes compiled
 * statements from a cache they all share, which is why it needs the guard. Prepare brings tables
 * up to date and relies on the versions table that the constructor makes.
 */
#include "server/store/Database.h"

#include "engine/log/Log.h"

#include <filesystem>

#include <fcntl.h>
#include <sqlite3.h>
#include <sys/stat.h>
#include <unistd.h>

namespace bowling {

static thread_local Database::Transaction* current = nullptr;

Database::Database(const std::string& path) {
    std::error_code ignored;
    std::filesystem::create_directories(std::filesystem::path(path).parent_path(), ignored);
    // Made before SQLite does it, which would let everybody read; its other files get the same rights.
    // An existing one is not opened: closing it would drop the locks of every other connection in this process.
    if (const int file = ::open(path.c_str(), O_CREAT | O_EXCL | O_RDWR | O_CLOEXEC, 0600); file >= 0) close(file);
    chmod(path.c_str(), 0600);
    isUsable = sqlite3_open(path.c_str(), &handle) == SQLITE_OK;
    if (!isUsable) engine::LogError("cannot open the database ", path, ": ", sqlite3_errmsg(handle));
    sqlite3_busy_timeout(handle, 5000);
    Query("PRAGMA journal_mode = WAL");
    Query("PRAGMA synchronous = NORMAL");  // after a power cut the last seconds may be missing, but nothing is torn
    isUsable = isUsable && Query("CREATE TABLE IF NOT EXISTS versions (part TEXT PRIMARY KEY, version INTEGER NOT NULL)");
}
Database::~Database() {
    // SQLite refuses to close a connection that still has statements, so they go first.
    for (const auto& [sql, statement] : statements) sqlite3_finalize(statement);
    sqlite3_close(handle);
}

// The stored version is the number of steps done: with 7 steps and a version of 4, those at 4, 5
// and 6 run and 7 is stored. Steps and version share a transaction, so a failing step leaves both
// as they were.
void Database::Prepare(const std::string& part, std::initializer_list<const char*> steps) {
    Transaction transaction(*this);
    const auto  rows = Query("SELECT version FROM versions WHERE part = ?", {part});
    const auto  done = rows && !rows->empty() ? rows->front()["version"].To<size_t>() : 0;
    if (done > steps.size())
        engine::LogWarning("a newer server has changed the database's ", part, ": this one may not understand all that it says");
    for (size_t i = done; i < steps.size(); ++i) Query(std::data(steps)[i]);
    if (done < steps.size()) Query("INSERT OR REPLACE INTO versions VALUES (?, ?)", {part, steps.size()});
    isUsable = transaction.Commit() && isUsable;
}

static void Bind(sqlite3_stmt* statement, int index, const Json& value) {
    if (value.IsText())
        sqlite3_bind_text64(statement, index, value.Text().data(), value.Text().size(), SQLITE_TRANSIENT, SQLITE_UTF8);
    else if (value.IsWhole())
        sqlite3_bind_int64(statement, index, value.To<int64_t>());
    else if (value.IsNumber())
        sqlite3_bind_double(statement, index, value.To<double>());
    else if (value.IsBool())
        sqlite3_bind_int64(statement, index, value.To<bool>());
    else
        sqlite3_bind_null(statement, index);
}

static Json Column(sqlite3_stmt* statement, int index) {
    switch (sqlite3_column_type(statement, index)) {
        case SQLITE_NULL: return {};
        case SQLITE_INTEGER: return static_cast<int64_t>(sqlite3_column_int64(statement, index));
        case SQLITE_FLOAT: return sqlite3_column_double(statement, index);
        default: {
            // SQLite gives a null pointer for an empty blob. The length is asked for separately,
            // so zeros inside a text do not end it.
            const auto* bytes = static_cast<const char*>(sqlite3_column_blob(statement, index));
            return std::string(bytes ? bytes : "", static_cast<size_t>(sqlite3_column_bytes(statement, index)));
        }
    }
}

std::optional<Json::List> Database::Query(std::string_view sql, std::initializer_list<Json> values) {
    // The guard cannot be taken twice by one thread: without this way round, a query inside a
    // transaction would wait for itself.
    if (current && &current->database == this) return current->Query(sql, values);
    const std::lock_guard lock(guard);
    return Run(sql, values);
}

// Only the first statement in the text is compiled, so each call can carry just one. A text that
// does not compile gives null and is not kept.
sqlite3_stmt* Database::StatementOf(std::string_view sql) {
    if (const auto known = statements.find(sql); known != statements.end()) return known->second;
    sqlite3_stmt* statement = nullptr;
    if (sqlite3_prepare_v2(handle, sql.data(), static_cast<int>(sql.size()), &statement, nullptr) == SQLITE_OK)
        statements.emplace(sql, statement);
    return statement;
}

std::optional<Json::List> Database::Run(std::string_view sql, std::initializer_list<Json> values) {
    sqlite3_stmt* statement = StatementOf(sql);
    int           result    = statement ? SQLITE_ROW : sqlite3_errcode(handle);
    int           index     = 0;
    // Places count from 1. A statement keeps its old values after a reset, so a call has to pass
    // one for every question mark.
    if (statement)
        for (const Json& value : values) Bind(statement, ++index, value);

    Json::List rows;
    while (result == SQLITE_ROW) {
        result = sqlite3_step(statement);
        if (result != SQLITE_ROW) break;
        // Asked after the step, because a step compiles the statement anew if the tables have
        // changed since.
        const int    count = sqlite3_column_count(statement);
        Json::Object row;
        row.reserve(static_cast<size_t>(count));
        for (int i = 0; i < count; ++i) row.emplace_back(sqlite3_column_name(statement, i), Column(statement, i));
        rows.push_back(std::move(row));
    }
    if (statement) sqlite3_reset(statement);
    if (result == SQLITE_DONE) return rows;
    engine::LogWarning("the database refused \"", sql, "\": ", sqlite3_errstr(result));
    return {};
}

Database::Transaction::Transaction(Database& database)
    : database(database),
      outer(current),
      lock(database.guard, std::defer_lock) {
    if (!IsInner()) current = this;
}

Database::Transaction::~Transaction() {
    if (IsInner()) return;
    current = outer;
    // After some failures SQLite has rolled back by itself, and nothing is left to undo. The guard
    // is still held here, since the lock is released only after this body.
    if (lock && !sqlite3_get_autocommit(database.handle)) database.Run("ROLLBACK", {});
}

std::optional<Json::List> Database::Transaction::Query(std::string_view sql, std::initializer_list<Json> values) {
    if (!lock) {
        lock.lock();
        // IMMEDIATE takes the write lock at once, so no other connection can change what is read
        // here before the writing starts.
        hasFailed = !database.Run("BEGIN IMMEDIATE", {});
    }
    // After some failures SQLite has left the transaction: what came then would be stored on its own.
    auto rows = hasFailed ? std::nullopt : database.Run(sql, values);
    hasFailed = !rows;
    return rows;
}

bool Database::Transaction::Commit() {
    // An inner one leaves the storing to the outer one, and without a query there was no BEGIN to
    // end.
    if (IsInner() || !lock) return true;
    if (hasFailed || !database.Run("COMMIT", {})) return false;
    lock.unlock();
    return true;
}

}  // namespace bowling
