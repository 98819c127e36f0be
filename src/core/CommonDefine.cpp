/*
 * Makes the short texts that screens show from amounts, ranks and player ids, and compares lists
 * of store numbers with this build's store. The wording comes from Localisation, save for ordinals
 * and ids, which are formatted directly.
 */
#include "core/CommonDefine.h"
#include "core/Table.h"
#include "core/Utility.h"
#include "engine/storage/Settings.h"
#include "engine/text/Localisation.h"

namespace bowling::CommonDefine {

std::string qna_url(std::string_view product, std::string_view userID, std::string_view version) {
    const std::string address = Settings::Text("SupportAddress");
    return address.empty() ? ""
                           : Utility::MailLink(address, Format("{0} {1} ({2}) - {3}", product, StoreTypeString, userID, version));
}

bool IsValidOsType(std::string_view osType) {
    const std::vector<std::string> stores = SplitList(osType);
    // Entries that cannot be read as a number are passed over and do not spoil the rest of the
    // list.
    return std::any_of(stores.begin(), stores.end(), [](const std::string& text) {
        int store = -1;
        return ReadValue(text, store) && store == static_cast<int>(StoreType);
    });
}

std::string NumberToString(float number, bool floorUnderPoint, bool bBelowDecimalPoint) {
    static constexpr struct {
        float       from, unit;
        const char *key, *exactKey;
    } Sizes[] = {{1e9f, 1e9f, "NumberB", "NumberB_BelowDecimalPoint"},
                 {1e6f, 1e6f, "NumberM", "NumberM_BelowDecimalPoint"},
                 {1e4f, 1e3f, "NumberK", "NumberK"}};
    // The largest size comes first and the first that fits returns. Thousands begin only at
    // 10,000: 9,999 is written out, 12,500 becomes 12.5 with NumberK.
    for (const auto& [from, unit, key, exactKey] : Sizes) {
        // Without rounding down, 999,996 goes to NumberM, as it would otherwise read 1000.00
        // thousand.
        const float rounds = from * 0.999995f;  // from here on two decimals would read as a thousand of the smaller unit
        if (number < (floorUnderPoint ? from : rounds)) continue;
        const float scaled = number / unit;
        return Localisation::Get(bBelowDecimalPoint ? exactKey : key, floorUnderPoint ? std::floor(scaled) : scaled);
    }
    return Localisation::Get("Number", number);
}
std::string NumberToString(int64_t number) { return NumberToString(static_cast<float>(number), false, false); }

std::string NumberToOrdinalString(int number) { return Format("{0:th}", number); }

std::string NumberToRankString(int number) {
    return number >= 1 && number <= 3 ? Localisation::Get("Rank" + std::to_string(number))
                                      : Localisation::Get("RankNumber", number);
}

// Widened before the addition, which could overflow an int. Player 1 becomes 000010000.
std::string PIDToUID(int pid) { return Format("{0:000000000}", int64_t{pid} + 9999); }

}  // namespace bowling::CommonDefine
