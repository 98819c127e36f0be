/*
 * Checks the small helpers of the web code one by one: encryption and packing of texts, short
 * conversions, page addresses and the choice of promotions. Most tests run a table of inputs and
 * expected results through one function. Settings::Override and Files::UseScratchFolders put known
 * values in place first, so the results do not depend on the machine.
 */
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "engine/storage/Settings.h"
#include "net/web/Compressor.h"
#include "net/web/CrossPromotionManager.h"
#include "net/web/OVApi.h"
#include "net/web/TextEncryptor.h"
#include "net/web/WebCommon.h"

#include <gtest/gtest.h>

using namespace bowling;

namespace {

TEST(TextEncryptor, WritesWhatOpensslWrites) {
    Settings::Override("WebApiKey", "4826159370718293");
    Settings::Override("WebApiFirstBlock", "000102030405060708090a0b0c0d0e0f");
    // The text is filled up to whole blocks of 16 bytes, and one that fits exactly gets another
    // block: the empty text becomes 16 bytes, the sixteen letters become 32.
    for (const auto& [plain, cipher] : {std::pair<std::string, std::string>("", "6a5G4ehMaET8qNyQN6WOjA=="),
                                        {"{\"UID\":\"Zoë\",\"n\":1}", "THwX2b4Kufj+k1j8totkSdrDJdYEH82O5oHKV7gEiCU="},
                                        {"sixteen letters!", "SONK5aiT4sYTmmo1rVNjeDxo/I1Ln6oDeVbu6iK5ObA="}}) {
        EXPECT_EQ(OVPacketEncryptor.Encrypt(plain), cipher);
        std::string fromForm = cipher;
        // A web form turns each plus sign into a blank, so Decrypt has to read the blank as a
        // plus.
        std::replace(fromForm.begin(), fromForm.end(), '+', ' ');
        EXPECT_EQ(OVPacketEncryptor.Decrypt(fromForm), plain);
    }
    Settings::Override("VersionKey", "4826159370718293");
    Settings::Override("VersionFirstBlock", "000102030405060708090a0b0c0d0e0f");
    EXPECT_EQ(PushEncryptor.Encrypt("Zoë"), "zy38YH6U0XaCiJoPWHnLKA==");
    // Nothing at all, letters outside Base64, a full block of 16 bytes that was never encrypted
    // here, and three bytes, which are no whole block.
    for (const char* wrong : {"", "no Base64!", "AAAAAAAAAAAAAAAAAAAAAA==", "AAAA"})
        EXPECT_FALSE(OVPacketEncryptor.Decrypt(wrong)) << wrong;
}

TEST(TextEncryptor, TheLightOneRepeatsItsWord) {
    Settings::Override("DataWord", "abcdefghi");
    // A letter that meets its equal in the word becomes a zero byte. The word has nine letters, so
    // the tenth meets the first again, and ten zero bytes are written as 14 times A and two signs
    // of filling.
    EXPECT_EQ(QS_APIEncryptor::Encrypt("abcdefghia"), "AAAAAAAAAAAAAA==");
    EXPECT_EQ(QS_APIEncryptor::Decrypt(QS_APIEncryptor::Encrypt("Zoë bowls")), "Zoë bowls");
    EXPECT_EQ(QS_APIEncryptor::Encrypt(""), "");
}

TEST(Compressor, WritesWhatZlibWrites) {
    const std::string text = "Zoë bowls, Zoë bowls, Zoë bowls";
    EXPECT_EQ(Compressor::Compress(text), "eJyLyj+8WiEpvzynWEchCisbAPgcDhM=");

    const std::vector<uint8_t> bytes(100'000, 7), packed = Compressor::Compress(bytes);
    EXPECT_LT(packed.size(), 200u);
    EXPECT_EQ(Compressor::Decompress(packed), bytes);
    EXPECT_FALSE(Compressor::Decompress(std::span(packed).first(packed.size() - 1))) << "cut off";
    EXPECT_FALSE(Compressor::Decompress(bytes)) << "never packed";
}

TEST(WebCommon, ShortTexts) {
    // Numbers without a code of their own, such as -1 and 40, fall back to "En".
    for (const auto& [language, code] :
         {std::pair(0, "Af"), {23, "Ko"}, {27, "En"}, {28, "En"}, {31, "Se"}, {33, "En"}, {39, "Vi"}, {40, "En"}, {-1, "En"}})
        EXPECT_EQ(ConvertToLanguageCode(static_cast<SystemLanguage>(language)), code) << language;
    // Filled with zeros to nine places, also in front of a minus sign; a longer number is kept
    // whole.
    for (const auto& [number, id] : {std::pair(0, "000000000"), {42, "000000042"}, {-5, "0000000-5"}, {1234567890, "1234567890"}})
        EXPECT_EQ(OVGuestID::GetGuestID(number), id);
    // 86400 seconds are exactly one day after the beginning of 1970.
    EXPECT_EQ(TimeUtility::ToDateTime(86400.0), DateTime(1970, 1, 2));
    EXPECT_EQ(TimeUtility::ToUtcTime(DateTime(1970, 1, 1, 0, 0, 9, DateTime::Kind::Utc)), 9);
}

TEST(OVApi, FindsItsPages) {
    OVApi* api = OVApi::Instance();
    for (const auto& [base, page, address] :
         {std::tuple("http://127.0.0.1:32000//", "/Page.aspx", "http://127.0.0.1:32000/Page.aspx"),
          {"http://api.example.com:32000", "Page.aspx", "https://api.example.com:32000/Page.aspx"},
          {"http://localhost:1@example.com/", "Page.aspx", "https://localhost:1@example.com/Page.aspx"},
          {"https://a/", "https://b/Page.aspx", "https://b/Page.aspx"},
          {"http://192.0.2.1/", "Page.aspx", "https://192.0.2.1/Page.aspx"},
          {"http://192.168.0.2:32000/", "Page.aspx", "http://192.168.0.2:32000/Page.aspx"},
          {"https://a/", "Page.aspx", "http://192.168.0.2:32000/Page.aspx"}}) {  // it stays
        api->SetBaseUrl(base);
        EXPECT_EQ(api->MakeURLFromBaseURL(page), address);
    }
}

TEST(CrossPromotion, RemembersAndChoosesByStore) {
    Files::UseScratchFolders();
    // Empty entries vanish when the list is written again, but a name that is already there is
    // added once more.
    Preferences::Set("adcpl", ",a.b,,c.d,");
    auto* promotion = CrossPromotionManager::Instance();
    promotion->SaveLocalCPInfo("c.d");
    EXPECT_EQ(Preferences::Get("adcpl", ""), "a.b,c.d,c.d");
    EXPECT_TRUE(promotion->IsAlreadyDoneLocalCP("a.b"));
    EXPECT_FALSE(promotion->IsAlreadyDoneLocalCP(""));

    // The store of this platform must be named and the beginning must not lie ahead: 1 is still to
    // come, 0 has begun.
    for (const auto& [stores, begin, isAvailable] :
         {std::tuple("ios", 0, false), {"ios,android", 1, false}, {"ios,android", 0, true}}) {
        promotion->SetPromotionInfo({.BeginTimeSpan = begin, .ClientToOpenStores = stores});
        EXPECT_EQ(promotion->IsPromotionAvailable(), isAvailable) << stores << begin;
    }
}

}  // namespace
