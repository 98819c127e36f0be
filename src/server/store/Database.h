#pragma once

#include "engine/formats/Json.h"

#include <initializer_list>

struct sqlite3;

namespace bowling {

using engine::Json;

/// An SQLite database, for any thread. What a query has changed outlives a killed process.
class Database {
public:
    explicit Database(const std::string& path);
    ~Database();
    Database(const Database&) = delete;

    /// The rows, with members as the columns are called. None if it failed: that is not the same as no rows.
    std::optional<Json::List> Query(std::string_view sql, std::initializer_list<Json> values = {});

private:
    sqlite3* handle = nullptr;
};

}  // namespace bowling
