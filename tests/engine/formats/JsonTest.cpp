/*
 * Checks reading, writing, converting and building of JSON values. Parse returns an optional that
 * is empty for bad text, and Write gives compact text with the members in their order. To converts
 * a number only if it fits and otherwise returns the fallback it was given.
 */
#include "engine/formats/Json.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {

TEST(Json, WritesWhatItRead) {
    // The texts are already in the form that Write gives, so they must come back byte for byte.
    // Members are not sorted, whole numbers reach both ends of 64 signed bits, and 1.0 stays a
    // fraction.
    for (const std::string text : {R"({"z":1,"a":-2,"m":[true,false,null,{}],"t":"é\n\"\\\u0001"})", "[]", "7",
                                   "9223372036854775807", "-9223372036854775808", "1.0", "0.1", "-2.5e-10", "1e+22", R"("")"}) {
        const auto json = Json::Parse(text);
        ASSERT_TRUE(json) << text;
        EXPECT_EQ(json->Write(), text);
    }
    // This is 2^64 - 1, too large for a signed 64-bit number, so it is kept as a fraction.
    EXPECT_FALSE(Json::Parse("18446744073709551615")->IsWhole());
    EXPECT_EQ(Json::Parse(" { \"a\" : [ 1 , 2 ] } ")->Write(), R"({"a":[1,2]})");
}

TEST(Json, RefusesWhatIsNone) {
    for (const std::string text : {"", "{", "{\"a\":}", "[1,]", "nul", "'a'", "{\"a\":1}x", "\"\xff\"", "1e999"})
        EXPECT_FALSE(Json::Parse(text)) << text;
    EXPECT_TRUE(Json::Parse(std::string(100, '[') + std::string(100, ']')));
    // Nesting has a limit somewhere above 100 levels, and a million must be refused instead of
    // using up the stack.
    EXPECT_FALSE(Json::Parse(std::string(1'000'000, '[')));
}

TEST(Json, TellsApartWhatIsMissingAndWhatIsNoObject) {
    const Json reply = Json::Parse(R"({"ERR":3,"none":null,"twice":1,"twice":2})").value();
    EXPECT_TRUE(reply.IsObject());
    EXPECT_EQ(reply.Find("Result"), nullptr);
    EXPECT_TRUE(reply.Find("none")->IsNull());
    // Of members with the same name the last one counts.
    EXPECT_EQ(reply["twice"].To<int>(), 2);
    EXPECT_FALSE(Json(3).IsObject());
    // Looking into a number finds nothing instead of failing, so a whole chain can end in one
    // fallback.
    EXPECT_EQ(reply["ERR"]["deeper"]["still"].To<int>(5), 5);
}

TEST(Json, NumbersConvertOnlyWhereTheyFit) {
    EXPECT_EQ(Json(200).To<uint8_t>(), 200);
    EXPECT_EQ(Json(200).To<int8_t>(-1), -1);
    EXPECT_EQ(Json(-1).To<uint64_t>(9), 9u);
    EXPECT_EQ(Json(70000).To<int16_t>(7), 7);
    EXPECT_EQ(Json(3'000'000'000).To<int32_t>(1), 1);
    EXPECT_EQ(Json(-2.9).To<int32_t>(), -2);
    EXPECT_EQ(Json(1e300).To<int64_t>(4), 4);
    // A double has 53 bits of precision, so 2^63 - 1 is rounded up to 2^63.
    EXPECT_EQ(Json(9223372036854775807).To<double>(), 9223372036854775808.0);
    EXPECT_EQ(Json("12").To<int>(6), 6);
    EXPECT_EQ(Json(1).To<bool>(), false);
    EXPECT_TRUE(Json(true).To<bool>());
}

TEST(Json, IsBuiltInOrder) {
    Json json;
    // The first Set makes an object of the empty value, as Add makes a list. Setting UID again
    // changes its value but not its place.
    json.Set("MSG", "text")
        .Set("UID", std::string("7"))
        .Set("g36", true)
        .Set("Value", 1.5f)
        .Set("UID", "8")
        .Set("list", Json().Add(1).Add(Json::Object()));
    EXPECT_EQ(json.Write(), R"({"MSG":"text","UID":"8","g36":true,"Value":1.5,"list":[1,{}]})");
    json.Erase("MSG");
    EXPECT_EQ(json.Members().front().first, "UID");
    // Bytes that are no text must not make the file unreadable that they are written to.
    EXPECT_TRUE(Json::Parse(Json("a\xff").Write()));
}

}  // namespace
