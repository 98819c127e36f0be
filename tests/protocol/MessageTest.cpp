#include "protocol/Message.h"

#include "protocol/Hex.h"

#include <gtest/gtest.h>

namespace bowling {

TEST(Message, CompactNumbers) {
    for (auto [value, bytes] : std::vector<std::pair<int64_t, std::string>>{{0, "00"},
                                                                            {1, "01"},
                                                                            {63, "3F"},
                                                                            {64, "C0 00"},
                                                                            {127, "FF 00"},
                                                                            {128, "80 01"},
                                                                            {200, "C8 01"},
                                                                            {8191, "FF 3F"},
                                                                            {8192, "80 C0 00"},
                                                                            {1'048'576, "80 80 C0 00"},
                                                                            {INT32_MAX, "FF FF FF FF 07"},
                                                                            {-1, "40"},
                                                                            {-2, "41"},
                                                                            {-64, "7F"},
                                                                            {-65, "C0 40"},
                                                                            {-8192, "FF 7F"},
                                                                            {INT32_MIN, "FF FF FF FF 47"},
                                                                            {INT64_MAX, "FF FF FF FF FF FF FF FF FF 00"},
                                                                            {INT64_MIN, "FF FF FF FF FF FF FF FF FF 40"}}) {
        Message message;
        message.WriteCompact(value);
        EXPECT_EQ(Hex(message.Bytes()), bytes) << value;
        MessageReader reader(message);
        int64_t       back;
        EXPECT_TRUE(reader.ReadCompact(back));
        EXPECT_EQ(back, value);
        EXPECT_EQ(reader.Left(), 0u);
    }
    std::vector<uint8_t> endless(11, 0xFF);
    MessageReader        reader(endless);
    int64_t              value;
    EXPECT_FALSE(reader.ReadCompact(value));
    EXPECT_EQ(reader.Offset(), 0u);

    Message large;
    large.WriteCompact((int64_t{1} << 32) + 1);
    EXPECT_EQ(MessageReader(large).ReadCount(), 1);
}

TEST(Message, Texts) {
    for (std::string text : {"", "abc", "Übung \xF0\x9F\x8E\xB3 볼링"}) {
        Message message;
        message.Write(text);
        MessageReader reader(message);
        std::string   back = "old";
        EXPECT_TRUE(reader.Read(back));
        EXPECT_EQ(back, text);
        EXPECT_EQ(reader.Left(), 0u);
    }
    Message abc;
    abc.Write("abc");
    EXPECT_EQ(Hex(abc.Bytes()), "06 61 00 62 00 63 00");

    // Cut short: the count stays read, and nothing is wrong.
    MessageReader cut(abc.Bytes().first(4));
    std::string   text = "old";
    EXPECT_FALSE(cut.Read(text));
    EXPECT_EQ(text, "");
    EXPECT_EQ(cut.Offset(), 1u);
    EXPECT_FALSE(cut.Broken());

    // The longest that may be written is longer than what may be read.
    for (auto [length, canWrite, canRead] :
         {std::tuple{524'288, true, true}, {524'289, true, false}, {1'048'576, true, false}, {1'048'577, false, false}}) {
        Message message;
        message.Write(std::string(static_cast<size_t>(length), 'x'));
        EXPECT_EQ(message.Broken(), !canWrite) << length;
        MessageReader reader(message);
        EXPECT_EQ(reader.Read(text), canRead) << length;
        EXPECT_EQ(reader.Broken(), canWrite && !canRead) << length;
    }
}

TEST(Message, PlainReadsEitherSucceedOrLeaveTheOffset) {
    Message message;
    message.Write(uint8_t{2});
    message.Write(int16_t{-2});
    MessageReader reader(message);
    bool          flag;
    EXPECT_TRUE(reader.Read(flag));
    EXPECT_TRUE(flag);
    int32_t wide = 7;
    EXPECT_FALSE(reader.Read(wide));
    EXPECT_EQ(wide, 0);
    int16_t narrow;
    EXPECT_TRUE(reader.Read(narrow));
    EXPECT_EQ(narrow, -2);
}

}  // namespace bowling
