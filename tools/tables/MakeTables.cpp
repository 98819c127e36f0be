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

/// The table as XML; an empty text if a line is wrong, after saying which.
static std::string ToXml(const std::string& path, std::string_view lines) {
    std::string                   xml = "<Table>\n";
    std::vector<std::string_view> columns;
    char                          mark = '|';
    for (int number = 1; !lines.empty(); ++number) {
        const size_t           end  = std::min(lines.find('\n'), lines.size());
        const std::string_view line = lines.substr(0, end);
        lines.remove_prefix(std::min(end + 1, lines.size()));
        if (Trimmed(line).empty() || line.starts_with('#')) continue;
        if (columns.empty()) {
            if (line.find('|') == line.npos) mark = '\t';
            columns = Cells(line, mark);
            continue;
        }
        const auto cells = Cells(line, mark);
        if (cells.size() != columns.size() || !IsUtf8(line)) {
            std::cerr << path << ":" << number << ": " << cells.size() << " cells for " << columns.size() << " columns, or no UTF-8\n";
            return {};
        }
        xml += "<Node>";
        for (size_t i = 0; i < cells.size(); ++i)
            if (!cells[i].empty() && !columns[i].starts_with('#')) AppendElement(xml, columns[i], cells[i]);
        xml += "</Node>\n";
    }
    return xml + "</Table>\n";
}

int main(int count, char** arguments) {
    if (count < 3) return std::cerr << "usage: makeTables settings.txt FOLDER TABLE.txt ...\n", 2;
    std::string word;
    for (const auto& [key, text] : ReadKeyTexts(Read(arguments[1])))
        if (key == "DataWord") word = text;
    if (word.size() != 9) return std::cerr << arguments[1] << ": DataWord must have nine letters\n", 1;

    const std::filesystem::path folder = arguments[2];
    std::filesystem::create_directories(folder);
    for (int i = 3; i < count; ++i) {
        const std::filesystem::path path = arguments[i];
        std::string                 xml  = ToXml(path, Read(path));
        if (xml.empty()) return 1;
        Scramble(xml, word);
        std::ofstream stream(folder / ("New_Ref" + path.stem().string() + ".xts"), std::ios::binary);
        if (!stream.write(xml.data(), static_cast<std::streamsize>(xml.size())).flush()) return std::cerr << "could not write " << folder << "\n", 1;
    }
}
