// Reads the reference tables that stand in res/tables and may be replaced by downloaded ones.
//
//     struct StageRow {
//         int         id = 0;
//         std::string name;
//         float       tilt = 1;
//     };
//     for (auto& stage : ReadTable<StageRow>("New_RefStage.xts", {{"ID", &StageRow::id},
//                                                                 {"Name", &StageRow::name},
//                                                                 {"Tilt", &StageRow::tilt, 0.01f}}))  // hundredths
//         m_dictStages[stage->id] = std::move(stage);
#pragma once

#include "engine/log/Log.h"
#include "engine/objects/Fields.h"

#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

namespace bowling {

using namespace engine;

/// The entries of a list in a cell, parted by commas; empty ones are dropped.
std::vector<std::string> SplitList(std::string_view text);

/// A cell's text as a number, a truth value, a text, an enumeration by number or name, or a list of them. The value
/// stays as it is if the text is none.
template <class T>
bool ReadCell(std::string_view text, T& value) {
    std::conditional_t<std::is_integral_v<T> && !std::is_same_v<T, bool>, int64_t, T> read{};
    if (!ReadValue(text, read)) return false;
    if constexpr (std::is_same_v<decltype(read), int64_t>)
        if (!std::in_range<T>(read)) return false;
    value = static_cast<T>(std::move(read));
    return true;
}
template <class T>
bool ReadCell(std::string_view text, std::vector<T>& list) {
    std::vector<T> read;
    for (const std::string& item : SplitList(text))
        if (T value{}; ReadCell(item, value))
            read.push_back(std::move(value));
        else
            return false;
    list = std::move(read);
    return true;
}
/// A multiple of what the cell says, to the nearest: 3000 x 0.0001 is 0.3.
inline bool ReadCell(std::string_view text, float& value, double factor) {
    if (!ReadCell(text, value)) return false;
    value = static_cast<float>(value * factor);
    return true;
}

/// For a column of numbers that says yes with anything but 0, or with one number alone.
template <class Row>
auto Flag(bool Row::*member, std::optional<int> yes = {}) {
    return [=](Row& row, std::string_view text) {
        int number = 0;
        return ReadCell(text, number) && (row.*member = yes ? number == *yes : number != 0, true);
    };
}

/// Where a column's cells go: a member of the row, a member that holds a multiple of what the cell says, or a function
/// (row, text) that answers whether it could read the text.
template <class Row>
class Column {
public:
    template <class Base, class T>
    Column(std::string_view name, T Base::*member)
        : name(name),
          read([member](Row& row, std::string_view text) { return ReadCell(text, row.*member); }) {}
    template <class Base>
    Column(std::string_view name, float Base::*member, double factor)
        : name(name),
          read([=](Row& row, std::string_view text) { return ReadCell(text, row.*member, factor); }) {}
    Column(std::string_view name, std::function<bool(Row&, std::string_view)> read) : name(name), read(std::move(read)) {}

    std::string_view                            name;
    std::function<bool(Row&, std::string_view)> read;
};

/// The file below res/tables that a table is made of: who reads of a fault in it mends it there.
std::string SourceOf(std::string_view fileName);

/// What makes no sense in a table, behind its file's name. It costs as little as it can, and is counted.
void NoteTableFault(std::string_view fileName, const std::string& fault);
int  TableFaultsSoFar();

/// As the name of a column: the line of the file in which the row stands.
constexpr std::string_view LineColumn = "#line";

/// Reads a table whose rows are anything: `addRow` begins one, `setCell` fills its column of that index and answers whether
/// the text made sense. One cell that makes none costs no more than itself: the server goes by the same table.
void ReadRows(std::string_view fileName, std::span<const std::string_view> columns, const std::function<void()>& addRow,
              const std::function<bool(size_t column, std::string_view text)>& setCell);

/// All rows in the order of the file. What a row does not say keeps the default that its struct gives.
template <class Row>
std::vector<std::shared_ptr<Row>> ReadTable(std::string_view fileName, const std::vector<Column<Row>>& columns) {
    std::vector<std::shared_ptr<Row>> rows;
    std::vector<std::string_view>     names;
    for (const Column<Row>& column : columns) names.push_back(column.name);
    ReadRows(
        fileName, names, [&] { rows.push_back(std::make_shared<Row>()); },
        [&](size_t column, std::string_view text) { return columns[column].read(*rows.back(), text); });
    return rows;
}

/// The rows by a number of theirs. The first one with a number has it.
template <class Row>
using TableRows = std::map<int, std::shared_ptr<Row>>;
template <class Row>
TableRows<Row> ReadTable(std::string_view fileName, int Row::*key, const std::vector<Column<Row>>& columns) {
    TableRows<Row> rows;
    for (auto& row : ReadTable<Row>(fileName, columns))
        if (!rows.try_emplace((*row).*key, row).second)
            NoteTableFault(fileName, " has several rows " + std::to_string((*row).*key) + "; the first one counts");
    return rows;
}
/// None if there is no such row.
template <class Row>
std::shared_ptr<Row> FindRow(const TableRows<Row>& rows, int key) {
    const auto found = rows.find(key);
    return found == rows.end() ? nullptr : found->second;
}
/// The first one of that id.
template <class Row>
std::shared_ptr<Row> FindRow(const std::vector<std::shared_ptr<Row>>& rows, int id) {
    const auto found = std::find_if(rows.begin(), rows.end(), [&](const auto& row) { return row->id == id; });
    return found == rows.end() ? nullptr : *found;
}

}  // namespace bowling
