/*
 * Checks two forgiving readers of text: one walks through the tags of XML rows, the other splits
 * lines into names and texts.
 */
#include "engine/formats/KeyTexts.h"
#include "engine/formats/TagReader.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {

/// Every row as its cells, "name=text;".
std::vector<std::string> Rows(std::string_view text) {
    std::vector<std::string> rows;
    TagReader                reader(text);
    while (reader.Next("Node")) {
        // A row is begun before its cells are read, so an empty <Node/> still counts as a row.
        rows.emplace_back();
        while (reader.NextIn("Node")) rows.back().append(reader.Name()).append("=").append(reader.Text()).append(";");
    }
    return rows;
}

TEST(TagReader, ReadsRows) {
    using Row = std::vector<std::string>;
    // Rows inside comments are skipped and cells are trimmed, but a space after a tag's name stays
    // part of it. Entities are decoded once: &amp;lt; becomes &lt; and not <, and a lone & is left
    // alone.
    for (const auto& [text, rows] : std::vector<std::pair<std::string, Row>>{
             {"", {}},
             {"<?xml version=\"1.0\"?>\n<Root>\n<!-- <Node><a>0</a></Node> -->\n<a>1</a></Root>", {}},
             {"<Root><Node><Id> 7\n</Id><ISQuestionBox >1</ISQuestionBox ></Node>\n<Node><Id></Id></Node></Root>",
              {"Id=7;ISQuestionBox =1;", "Id=;"}},
             {"<Node><Url>http://x/?a=1&b=2</Url><T>&lt;b&gt; &amp;lt; R&D &x;</T></Node>",
              {"Url=http://x/?a=1&b=2;T=<b> &lt; R&D &x;;"}},
             {"<Node/><Node><a/><b>2</b></Node>", {"", "a=;b=2;"}},
             {"<Node><a>1</a>", {"a=1;"}},  // a text that was cut off
             {"<Node><a>1</a", {"a=1;"}},
             {"<Node", {}}})
        EXPECT_EQ(Rows(text), rows) << text;
}

TEST(KeyTexts, ReadsLines) {
    using Pairs = std::vector<std::pair<std::string, std::string>>;
    // The first = divides a line, so later ones belong to the text. A doubled backslash becomes a
    // single one and the n after it stays a letter.
    EXPECT_EQ(ReadKeyTexts("# note = 1\nA = b = c \r\n\n  Long_Text=one\\ntwo \\\\n \\x\nnothing\nEmpty ="),
              (Pairs{{"A", "b = c"}, {"Long_Text", "one\ntwo \\n \\x"}, {"Empty", ""}}));
}

}  // namespace
