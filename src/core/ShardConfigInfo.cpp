/*
 * Turns the rows of one table into typed settings and answers questions that depend on several of
 * them. Load hands each row to SetValue, which finds the reader for its key in a map built once;
 * the reader converts the text, scales or limits it, and returns false when it could not take the
 * text as it stands. Values derived from two settings are computed after the last row. Until Load
 * has run, the getters answer from the initial values.
 */
#include "core/ShardConfigInfo.h"

#include "core/CommonDefine.h"
#include "core/Table.h"
#include "engine/time/WallClock.h"

namespace bowling {

using CommonDefine::ProductType;
using CommonDefine::RewardType;

// ---- how the texts of settings are read ----------------------------------------------------------------------------

static bool Tenths(std::string_view text, float& value) { return ReadCell(text, value, 0.1); }
static bool Hundredths(std::string_view text, float& value) { return ReadCell(text, value, 0.01); }
static bool Thousandths(std::string_view text, float& value) { return ReadCell(text, value, 0.001); }
static bool TenThousandths(std::string_view text, float& value) { return ReadCell(text, value, 0.0001); }

template <class Test>
static bool OnIf(std::string_view text, bool& value, Test test) {
    int number = 0;
    // The comma makes the answer tell whether the text was a number, not what the switch became: a
    // 0 turns OnIfOne off and still returns true.
    return ReadCell(text, number) && (value = test(number), true);
}
static bool OnIfOne(std::string_view text, bool& value) {
    return OnIf(text, value, [](int number) { return number == 1; });
}
static bool OnIfNotZero(std::string_view text, bool& value) {
    return OnIf(text, value, [](int number) { return number != 0; });
}
static bool OnIfAboveZero(std::string_view text, bool& value) {
    return OnIf(text, value, [](int number) { return number > 0; });
}
static bool OnForThisStore(std::string_view text, bool& value) { return value = CommonDefine::IsValidOsType(text), true; }

/// Time in which somebody must do something. With less than a second nobody could: no match would ever begin.
static bool TimeToAct(std::string_view text, float& value) {
    constexpr float Usual   = 30;
    // The cell holds thousandths: 15000 gives 15, while 500 gives 0.5, which is replaced by 30 and
    // reported.
    const bool      isRight = Thousandths(text, value) && value >= 1;
    if (!isRight) value = Usual;
    return isRight;
}

/// Of the bowling rush, which would stand still.
static bool Speed(std::string_view text, float& value) {
    // Read into a local first, so a refused speed leaves the setting untouched: 5 gives 0.05 and
    // is refused, 10 gives 0.1 and is taken.
    float asked = 0;
    return Hundredths(text, asked) && asked >= 0.1f && (value = asked, true);
}

/// What the game has room for, whatever the table says.
template <int Least, int Most>
static bool Within(std::string_view text, int& value) {
    // With Pieces, a cell of 45 ends as 30 and returns false, because the clamped value differs
    // from the one asked for. Unreadable text keeps the earlier value.
    const bool isRead = ReadCell(text, value);
    const int  asked  = std::exchange(value, std::clamp(value, Least, Most));
    return isRead && asked == value;
}
static constexpr auto Pieces = Within<1, 30>, Times = Within<1, 100>;

/// The map has ten places, and without any it would be empty.
static bool PlacesOnTheMap(std::string_view text, int& value) {
    // Unlike Within, anything out of range becomes 10 and not the nearest end: 0 places turn into
    // 10, not 1.
    constexpr int Most    = 10;
    const bool    isRight = ReadCell(text, value) && value >= 1 && value <= Most;
    if (!isRight) value = Most;
    return isRight;
}

/// A date that cannot be read keeps the period closed.
static bool DateOr(DateTime fallback, std::string_view text, DateTime& value) {
    // SetValue falls back to the latest date for a start and to the earliest for an end, so either
    // one alone keeps IsSurveyCheckTime false.
    const auto date = DateTime::FromText(text);
    value           = date.value_or(fallback);
    return date.has_value();
}

// ---- loading -------------------------------------------------------------------------------------------------------

void ShardConfigInfo::SetValue(std::string_view configName, std::string_view value) {
    using Self     = ShardConfigInfo;
    using Read     = std::function<bool(Self & self, std::string_view text)>;
    // emplace keeps the first address of a type, so a second one for it changes nothing; an empty
    // cell stores none.
    const auto url = [](ProductType type) -> Read {
        return [=](Self& self, std::string_view text) { return text.empty() || (self.m_dictEventURL.emplace(type, text), true); };
    };
    const auto tier = [](size_t index) -> Read {
        return [=](Self& self, std::string_view text) { return ReadCell(text, self.m_nHelpShiftTier[index]); };
    };
// The entries are expanded here into pairs of key and reader, and in the header into fields and
// accessors. HIDDEN ones are read like the others but get no accessor there.
#define SETTING(Type, name, key, initial, read) \
    {key, [](Self& self, std::string_view text) { return read(text, self.m_##name); }},
#define HIDDEN SETTING
    static const std::unordered_map<std::string_view, Read> settings = {
#include "core/ShardConfigEntries.inc"
        {"EventURL_Cash", url(ProductType::Cash)},
        {"EventURL_Chip", url(ProductType::Chip)},
        {"EventURL_Ticket", url(ProductType::Ticket)},
        {"EventURL_Diamond", url(ProductType::Diamond)},
        {"HelpShiftTier1", tier(0)},
        {"HelpShiftTier2", tier(1)},
        {"HelpShiftTier3", tier(2)},
        {"HelpShiftTier4", tier(3)},
        {"HelpShiftTier5", tier(4)},
        {"TutorialJumpHurdle", [](Self& self, std::string_view text) { return ReadCell(text, self.m_strTutorialJumpHurdle); }},
        {"KoreanSpecialProduct", [](Self& self, std::string_view text) { return ReadCell(text, self.m_KoreanSpecialProduct); }},
        {"SurveyStartDate",
         [](Self& self, std::string_view text) { return DateOr(DateTime::Max(), text, self.m_SurveyStartTime); }},
        {"SurveyEndDate", [](Self& self, std::string_view text) { return DateOr(DateTime::Min(), text, self.m_SurveyEndTime); }},
    };
#undef SETTING
#undef HIDDEN
    // For a known key an empty cell is never reported, even if its reader returns false.
    const auto found = settings.find(configName);
    if (found == settings.end())
        NoteTableFault(configinfo_filename, ": nobody knows the setting " + std::string(configName));
    else if (!found->second(*this, value) && !value.empty())
        NoteTableFault(configinfo_filename, ": " + std::string(configName) + " cannot be \"" + std::string(value) +
                                                "\"; its usual value, or the nearest possible one, holds");
}

void ShardConfigInfo::Load() {
    if (m_LoadComplete) return;
    // Needed after Renew: since emplace does not overwrite, addresses from the earlier table would
    // otherwise stay.
    m_dictEventURL.clear();
    struct Row {
        std::string name, value;
    };
    for (const auto& row : ReadTable<Row>(configinfo_filename, {{"ConfigName", &Row::name}, {"Value", &Row::value}}))
        SetValue(row->name, row->value);
    // These need both the rate and the limit, which may stand in any order in the table.
    m_RebattleLimitGrowthCount        = GetRebattleCount(m_RebattleGrowthRate, m_RebattleLimitGrowthRate);
    m_FriendsRebattleLimitGrowthCount = GetRebattleCount(m_FriendsRebattleGrowthRate, m_FriendsRebattleLimitGrowthRate);
    m_LoadComplete                    = true;
}

int ShardConfigInfo::GetRebattleCount(int rate, int limit) {
    int count = 0;
    if (rate >= 2)  // anything less never reaches the limit
        for (int64_t product = 1; product < limit; product *= rate) ++count;
    return count;
}

// ---- answers made of several settings ------------------------------------------------------------------------------

bool ShardConfigInfo::IsRewardPossible(RewardType type) const {
    const bool isFilm = type == RewardType::Advertisement || type == RewardType::Advertisement_CSItem ||
                        type == RewardType::Advertisement_Diamond;
    if (isFilm) return m_CanRecvAdReward;  // which the switch for all the others leaves alone
    // From here on the general switch outranks the individual ones; a type not listed below
    // depends on it alone.
    if (!m_CanRecvReward) return false;
    switch (type) {
        case RewardType::FacebookLogin: return m_CanRecvFacebookLoginReward;
        case RewardType::FacebookLikeIt: return m_CanRecvFacebookLikeReward;
        case RewardType::FacebookFeedMsg: return m_CanRecvFacebookFeedReward;
        case RewardType::InviteFriends_3:
        case RewardType::InviteFriends_5:
        case RewardType::InviteFriends_10:
        case RewardType::InviteFriends_20:
        case RewardType::InviteFriends_30:
        case RewardType::InviteFriends_40:
        case RewardType::InviteQuiescenceFriends: return m_CanRecvFacebookInviteReward;
        default: return true;
    }
}

std::string ShardConfigInfo::GetEventURL(ProductType nType) const {
    const auto found = m_dictEventURL.find(nType);
    return found == m_dictEventURL.end() ? std::string() : found->second;
}

static bool Holds(const std::vector<std::string>& list, std::string_view id) {
    return std::find(list.begin(), list.end(), id) != list.end();
}
bool ShardConfigInfo::IsJumpHurdle(std::string_view strId) const { return Holds(m_strTutorialJumpHurdle, strId); }
bool ShardConfigInfo::IsKoreanSpecialProduct(std::string_view strID) const { return Holds(m_KoreanSpecialProduct, strID); }

bool ShardConfigInfo::IsSurveyCheckTime() const {
    const DateTime now = WallClock::Now();
    return m_SurveyStartTime < now && now < m_SurveyEndTime;
}

int ShardConfigInfo::GetHelpShiftTier(int nPrice) const {
    // Searches from the top, so the highest tier whose threshold the price reaches wins: with 10,
    // 50, 100, 500 and 1000, a price of 120 gives tier 3, and exactly 100 does too. Below all of
    // them the answer is 0.
    for (int tier = 5; tier > 0; --tier)
        if (m_nHelpShiftTier[static_cast<size_t>(tier - 1)] <= nPrice) return tier;
    return 0;
}

}  // namespace bowling
