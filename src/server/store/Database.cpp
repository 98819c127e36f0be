#include "server/store/Database.h"

#include "engine/log/Log.h"

#include <filesystem>

#include <sqlite3.h>

namespace bowling {

using Statement = std::unique_ptr<sqlite3_stmt, decltype(&sqlite3_finalize)>;

Database::Database(const std::string& path) {
    std::error_code ignored;
    std::filesystem::create_directories(std::filesystem::path(path).parent_path(), ignored);
    if (sqlite3_open(path.c_str(), &handle) != SQLITE_OK)
        engine::LogError("cannot open the database ", path, ": ", sqlite3_errmsg(handle));
    sqlite3_busy_timeout(handle, 5000);
    Query("PRAGMA journal_mode = WAL");
    Query("PRAGMA synchronous = FULL");
}
Database::~Database() { sqlite3_close(handle); }

static void Bind(sqlite3_stmt* statement, int index, const Json& value) {
    if (value.IsText())
        sqlite3_bind_text64(statement, index, value.Text().data(), value.Text().size(), SQLITE_TRANSIENT, SQLITE_UTF8);
    else if (value.IsNumber())
        sqlite3_bind_int64(statement, index, value.To<int64_t>());
    else if (value.IsBool())
        sqlite3_bind_int64(statement, index, value.To<bool>());
}

static Json Column(sqlite3_stmt* statement, int index) {
    switch (sqlite3_column_type(statement, index)) {
        case SQLITE_NULL: return {};
        case SQLITE_INTEGER: return static_cast<int64_t>(sqlite3_column_int64(statement, index));
        case SQLITE_FLOAT: return sqlite3_column_double(statement, index);
        default: {
            const auto* bytes = static_cast<const char*>(sqlite3_column_blob(statement, index));
            return std::string(bytes ? bytes : "", static_cast<size_t>(sqlite3_column_bytes(statement, index)));
        }
    }
}

std::optional<Json::List> Database::Query(std::string_view sql, std::initializer_list<Json> values) {
    sqlite3_stmt*   prepared = nullptr;
    int             result   = sqlite3_prepare_v2(handle, sql.data(), static_cast<int>(sql.size()), &prepared, nullptr);
    const Statement statement(prepared, sqlite3_finalize);
    int             index = 0;
    for (const Json& value : values) Bind(prepared, ++index, value);

    Json::List rows;
    while (result == SQLITE_OK || result == SQLITE_ROW) {
        result = sqlite3_step(prepared);
        if (result != SQLITE_ROW) break;
        Json::Object row;
        for (int i = 0; i < sqlite3_column_count(prepared); ++i)
            row.emplace_back(sqlite3_column_name(prepared, i), Column(prepared, i));
        rows.push_back(std::move(row));
    }
    if (result == SQLITE_DONE) return rows;
    engine::LogWarning("the database refused \"", sql, "\": ", sqlite3_errstr(result));
    return {};
}

}  // namespace bowling
