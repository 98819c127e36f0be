#pragma once

#include "engine/formats/Json.h"

#include <initializer_list>
#include <map>
#include <mutex>
#include <thread>

struct sqlite3;
struct sqlite3_stmt;

namespace bowling {

using engine::Json;

/// An SQLite database, for any thread. What a query has changed outlives a killed process.
class Database {
public:
    class Transaction;

    /// The file is made if there is none; only its owner can read it.
    explicit Database(const std::string& path);
    ~Database();
    Database(const Database&) = delete;

    /// False once the file could not be opened or its tables could not be made.
    bool IsUsable() const { return isUsable; }

    /// Brings one part's tables up to date. The steps are all changes that they ever saw, the oldest first: never change one
    /// that has been out, add the next.
    void Prepare(const std::string& part, std::initializer_list<const char*> steps);

    /// The rows, with members as the columns are called. None if it failed: that is not the same as no rows.
    std::optional<Json::List> Query(std::string_view sql, std::initializer_list<Json> values = {});

private:
    /// The thread that has made the database is the game's, on which everybody waits. Of all others only one at a time stands
    /// beside it, however many there are.
    class Guard {
    public:
        void lock() {
            std::unique_lock line(others, std::defer_lock);
            if (std::this_thread::get_id() != first) line.lock();
            guard.lock();
        }
        void unlock() { guard.unlock(); }

    private:
        const std::thread::id first = std::this_thread::get_id();
        std::mutex            guard, others;
    };

    std::optional<Json::List> Run(std::string_view sql, std::initializer_list<Json> values);
    sqlite3_stmt*             StatementOf(std::string_view sql);

    Guard                                             guard;
    sqlite3*                                          handle = nullptr;
    std::map<std::string, sqlite3_stmt*, std::less<>> statements;  // kept ready: there are few, and they come again
    bool                                              isUsable = false;
};

/// While it lives, what this thread's queries change is stored together by Commit, or not at all. No other thread's queries come
/// in between. It costs nothing until the first query. One that is made inside another belongs to it.
class Database::Transaction {
public:
    explicit Transaction(Database& database);
    ~Transaction();
    Transaction(const Transaction&) = delete;

    /// False if that or any query before failed: then nothing is stored.
    bool Commit();

private:
    friend Database;
    bool                      IsInner() const { return outer && &outer->database == &database; }
    std::optional<Json::List> Query(std::string_view sql, std::initializer_list<Json> values);

    Database&               database;
    Transaction* const      outer;
    std::unique_lock<Guard> lock;
    bool                    hasFailed = false;
};

}  // namespace bowling
