/*
 * Checks Base64, AES, the digests and the scrambling against fixed results and against their own
 * inverse. Functions that can fail return an optional, so broken input shows up as an empty result
 * and not as an exception. The fixed results guard agreement with other programs, which a mere
 * round trip could not show.
 */
#include "engine/formats/Base64.h"
#include "engine/formats/Cipher.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {

TEST(Base64, ReadsWhatFormsAndMailsMakeOfIt) {
    // Line breaks are skipped, and a space is read as the plus sign that a form has turned into
    // it, so two spaces and // give the same bytes as ++//. Padding must be complete and at the
    // end: YQ without it, or anything after it, gives nothing.
    for (const auto& [text, bytes] : std::vector<std::pair<std::string, std::optional<std::string>>>{{"", ""},
                                                                                                     {"YQ==", "a"},
                                                                                                     {"YWI=", "ab"},
                                                                                                     {"YWJj", "abc"},
                                                                                                     {"YW\r\nJj\n", "abc"},
                                                                                                     {"++//", "\xfb\xef\xff"},
                                                                                                     {"  //", "\xfb\xef\xff"},
                                                                                                     {"YQ", {}},
                                                                                                     {"YQ=", {}},
                                                                                                     {"Y===", {}},
                                                                                                     {"====", {}},
                                                                                                     {"YQ==YQ==", {}},
                                                                                                     {"YQ=a", {}},
                                                                                                     {"Y*Jj", {}}})
        EXPECT_EQ(FromBase64(text), bytes) << text;
    // The lengths from 0 to 69 meet all three remainders by three, and with them each kind of
    // padding.
    for (size_t length = 0; length < 70; ++length) {
        const std::string bytes = RandomBytes(length);
        EXPECT_EQ(FromBase64(ToBase64(bytes)), bytes);
    }
}

// The results come from the openssl command.
TEST(Cipher, AgreesWithOtherMachines) {
    const std::string key = "0123456789012345", first = *FromHex("000102030405060708090A0b0c0d0e0f");
    // Padding is always added: an empty text becomes one block of 16 bytes, and 16 bytes become
    // 32. The last text has a letter of two bytes, so lengths count bytes and not letters.
    for (const auto& [plain, cipher] : std::vector<std::pair<std::string, std::string>>{
             {"", "drlkqZ86HNQ4MiSQpJDknQ=="},
             {"0123456789abcdef", "kmLYd2ArfimRqGqK+g4pgUxbCx+IbRZlTgnItwzgXAo="},
             {"{\"UID\":\"7\",\"name\":\"Zoë\"}", "R0GtTzISYkuCVm/15IU1Xv3gYRQXiE9V2PI9ZBi6t9Q="}}) {
        EXPECT_EQ(ToBase64(EncryptAes(plain, key, first).value()), cipher);
        EXPECT_EQ(DecryptAes(FromBase64(cipher).value(), key, first), plain);
    }
    EXPECT_EQ(ToHex(HmacSha1("what is sent", "the key")), "3067b67458c03ad984b2b01a14770a4440fcdf4d");
    EXPECT_EQ(ToHex(Sha256("abc")), "ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad");
}

TEST(Cipher, RefusesWhatIsBroken) {
    const std::string key = "0123456789012345", cipher = EncryptAes("text", key, key).value();
    EXPECT_FALSE(EncryptAes("text", "short", key));
    // The start value must have the length of a block, 16 bytes, and this one has 17.
    EXPECT_FALSE(DecryptAes(cipher, key, key + "0"));
    // One byte less is no whole number of blocks.
    EXPECT_FALSE(DecryptAes(cipher.substr(1), key, key));
    EXPECT_FALSE(DecryptAes("", key, key));
    // A wrong key mostly leaves broken padding and so no result, but by chance the padding can
    // fit. Hence the test asks only that the text does not come out.
    EXPECT_NE(DecryptAes(cipher, "5432109876543210", key), "text");
    EXPECT_FALSE(FromHex("0g"));
    EXPECT_FALSE(FromHex("012"));
}

TEST(Cipher, ScramblesThereAndBack) {
    // The length is given because the text holds a zero byte, at which a plain literal would end.
    std::string bytes = std::string("0123456789\0abc", 14);
    Scramble(bytes, "ninechars");
    // The key has nine characters and starts over at index 9, so its first letter is used again
    // here.
    EXPECT_EQ(bytes[9], '9' ^ 'n');
    Scramble(bytes, "ninechars");
    EXPECT_EQ(bytes, std::string("0123456789\0abc", 14));
}

}  // namespace
