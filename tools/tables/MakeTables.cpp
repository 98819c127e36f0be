// Turns the tables of res/tables into the form in which they ship.
//
//     makeTables settings.txt FOLDER Ball.txt Pin.txt ...      writes FOLDER/New_RefBall.xts, FOLDER/New_RefPin.xts ...
//
// A table has its column names in the first line and one row in every other. Columns are parted by | or, where the first
// line has none, by tabs; blanks around a cell fall away. An empty cell leaves the column out, so that its default holds.
// Lines that begin with # are for the reader, and so are columns whose name does.
#include "engine/formats/Cipher.h"
#include "engine/formats/KeyTexts.h"
#include "engine/text/Words.h"
#include "engine/text/Unicode.h"

#include <filesystem>
#include <fstream>
#include <iostream>
#include <iterator>
#include <optional>

using namespace engine;

static std::string Read(const std::filesystem::path& path) {
    std::ifstream stream(path, std::ios::binary);
    return std::string(std::istreambuf_iterator<char>(stream), {});
}

static std::vector<std::string_view> Cells(std::string_view line, char mark) {
    std::vector<std::string_view> cells;
    for (size_t begin = 0; begin <= line.size();) {
        const size_t end = std::min(line.find(mark, begin), line.size());
        cells.push_back(Trimmed(line.substr(begin, end - begin)));
        begin = end + 1;
    }
    return cells;
}

static void AppendElement(std::string& xml, std::string_view name, std::string_view text) {
    xml.append("<").append(name).append(">");
    for (const char c : text)
        if (c == '<') xml += "&lt;";
        else if (c == '&') xml += "&amp;";
        else xml += c;
    xml.append("</").append(name).append(">");
}

/// The table as XML, each row in the line that it has in the file. None if something is wrong, after saying in which lines.
static std::optional<std::string> ToXml(const std::string& path, std::string_view lines) {
    constexpr std::string_view ByteOrderMark = "\uFEFF";  // some editors write one, and it would name the first column
    if (lines.starts_with(ByteOrderMark)) lines.remove_prefix(ByteOrderMark.size());
    std::string                   xml = "<Table>";
    std::vector<std::string_view> columns;
    char                          mark    = '|';
    bool                          isWhole = true;
    int                           number  = 1;
    const auto                    complain = [&](const auto&... what) {
        isWhole = false;
        std::cerr << path << ":" << number << ": ";
        (std::cerr << ... << what) << "\n";
    };
    for (; !lines.empty(); ++number, xml += '\n') {
        const size_t           end  = std::min(lines.find('\n'), lines.size());
        const std::string_view line = lines.substr(0, end);
        lines.remove_prefix(std::min(end + 1, lines.size()));
        if (Trimmed(line).empty() || line.starts_with('#')) continue;
        if (!IsUtf8(line)) {
            complain("this line is not written in UTF-8");
            continue;
        }
        if (columns.empty()) {
            if (line.find('|') == line.npos) mark = '\t';
            columns = Cells(line, mark);
            for (const std::string_view column : columns)
                if (column.empty() || (!column.starts_with('#') && column.find_first_of(" <>&/|") != column.npos))
                    complain("\"", column, "\" cannot be the name of a column");
            continue;
        }
        const auto cells = Cells(line, mark);
        if (cells.size() != columns.size()) {
            complain("this row has ", cells.size(), " cells, and there are ", columns.size(), " columns");
            continue;
        }
        xml += "<Node>";
        for (size_t i = 0; i < cells.size(); ++i)
            if (!cells[i].empty() && !columns[i].starts_with('#')) AppendElement(xml, columns[i], cells[i]);
        xml += "</Node>";
    }
    if (columns.empty()) complain("there is no table in this file");
    return isWhole ? std::optional(xml + "</Table>\n") : std::nullopt;
}

int main(int count, char** arguments) {
    if (count < 3) return std::cerr << "usage: makeTables settings.txt FOLDER TABLE.txt ...\n", 2;
    std::string word;
    for (const auto& [key, text] : ReadKeyTexts(Read(arguments[1])))
        if (key == "DataWord") word = text;
    if (word.size() != 9) return std::cerr << arguments[1] << ": DataWord must have nine letters\n", 1;

    const std::filesystem::path folder = arguments[2];
    std::filesystem::create_directories(folder);
    bool isWhole = true;
    for (int i = 3; i < count; ++i) {
        const std::filesystem::path path  = arguments[i];
        const auto                  table = ToXml(path, Read(path));
        isWhole                           = isWhole && table;
        if (!table) continue;  // the others may be wrong, too
        std::string xml = *table;
        Scramble(xml, word);
        std::ofstream stream(folder / ("New_Ref" + path.stem().string() + ".xts"), std::ios::binary);
        if (!stream.write(xml.data(), static_cast<std::streamsize>(xml.size())).flush()) return std::cerr << "could not write " << folder << "\n", 1;
    }
    return isWhole ? 0 : 1;
}
