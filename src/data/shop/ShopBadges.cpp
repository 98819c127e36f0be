/*
 * Keeps one mark for each tier of balls, pins and lanes, and one each for countries and alleys,
 * and sums them up for the tabs above. The Merge methods are fed row by row while the tables are
 * read, so the readers give the full answer only after that. Reading climbs from tier to title to
 * the whole shop, each level asking the one below. Which mark wins on the way up depends on the
 * layout that ABTestManager chooses.
 */
#include "data/shop/ShopBadges.h"

#include "data/AccountManager.h"
#include "services/ABTestManager.h"

namespace bowling {

using Badge = CommonDefine::BadgeType;
using Title = CommonDefine::EquipTitleType;
using Tier  = CommonDefine::EquipItemTier;

static bool IsNewLayout() { return ABTestManager::Instance()->IsNewPinLane(); }

// ---- gathering: what is marked "new" hides "hot", and "sale" hides both ---------------------------------------------

void ShopBadges::MergeTierBadge(Title title, Tier tier, int displayTypeB, Badge badge) {
    // Kind 2 counts for each title, except that its balls are left out for accounts with
    // IsDeliberate. Kind 0 counts for balls alone, and kinds other than 0, 1 and 2 leave no mark.
    const bool isByChance = title == Title::Ball && displayTypeB == 2;
    const bool isListed   = title == Title::Ball && displayTypeB == 0;
    if (displayTypeB != 1 && displayTypeB != 2 && !isListed) return;
    if (isByChance && AccountManager::Instance()->IsDeliberate) return;
    static constexpr auto rank = [](Badge badge) {
        return badge == Badge::Sale ? 3 : badge == Badge::New ? 2 : badge == Badge::Hot ? 1 : 0;
    };
    // The entry is made on first use. Only a higher rank replaces what is held, so the order of
    // the rows does not matter: Hot, Sale, New ends as Sale.
    Badge& held = tiers[title][tier];
    if (rank(badge) > rank(held)) held = badge;
}

void ShopBadges::MergeGroupBadge(CommonDefine::EquipGroupType group, Badge badge) {
    // Each group other than Country lands on the alley mark, so the caller must pass only these
    // two kinds.
    const bool isCountry = group == CommonDefine::EquipGroupType::Country;
    Badge&     held      = isCountry ? country : alley;
    if (held == Badge::None || (held == Badge::Hot && badge == Badge::New) ||
        (isCountry && held == Badge::New && badge == Badge::Sale && !IsNewLayout()))
        held = badge;
}

// ---- reading -------------------------------------------------------------------------------------------------------

Badge ShopBadges::GetSubBadgeType(Title title_type, Tier sub_type) const {
    // Looked up with find, because reading must not add empty entries to the map.
    const auto title = tiers.find(title_type);
    if (title == tiers.end()) return Badge::None;
    const auto tier = title->second.find(sub_type);
    return tier == title->second.end() ? Badge::None : tier->second;
}

Badge ShopBadges::GetTitleBadgeType(Title title_type) const {
    if (title_type == Title::Country) return country;
    if (title_type == Title::BowlingAlley) return alley;
    // This mark ends the search at once. With New on Normal and Sale on Premium, the new layout
    // answers New and the old one Sale.
    const Badge first = IsNewLayout() ? Badge::New : Badge::Sale;
    Badge       last  = Badge::None;
    for (const Tier tier : {Tier::Normal, Tier::Premium, Tier::Special}) {
        // In the old layout such accounts get no mark from the Special tier, for any title.
        if (tier == Tier::Special && !IsNewLayout() && AccountManager::Instance()->IsDeliberate) break;
        const Badge badge = GetSubBadgeType(title_type, tier);
        if (badge == first) return badge;
        if (badge != Badge::None) last = badge;
    }
    // Without the preferred mark, the last tier that has one decides.
    return last;
}

Badge ShopBadges::GetMainBadgeType() const {
    // The new layout shows no mark for the shop as a whole.
    if (IsNewLayout()) return Badge::None;
    Badge last = Badge::None;
    for (const Title title : {Title::Ball, Title::Pin, Title::Lane, Title::BowlingAlley, Title::Country}) {
        const Badge badge = GetTitleBadgeType(title);
        // One title with Sale is enough. Otherwise the last marked title in this order decides, so
        // Country outweighs Ball.
        if (badge == Badge::Sale) return badge;
        if (badge != Badge::None) last = badge;
    }
    return last;
}

}  // namespace bowling
