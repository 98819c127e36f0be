/*
 * Sets the clock to chosen moments and compares the news that are current then with the table of
 * offers and with what the player has read. The first test walks through a whole week, the second
 * follows one account from its registration through reading to the next news. Both work on
 * singletons and on a shared clock, so the time has to be set before the news are asked for.
 */
#include "services/native/News.h"

#include "../GameTest.h"
#include "core/ShardConfigInfo.h"
#include "data/AccountManager.h"
#include "data/shop/ShopInfoManager.h"
#include "engine/canvas/Sprites.h"
#include "engine/draw/Texture.h"
#include "engine/templates/Resources.h"
#include "engine/time/WallClock.h"
#include "server/rooms/Offers.h"

namespace bowling {
namespace {

// Keeps the order in which the news come, which the second test relies on.
std::vector<std::string> TitlesNow(bool isUnreadOnly = false) {
    std::vector<std::string> titles;
    for (const News::Message& one : News::Current())
        if (one.IsUnread() || !isUnreadOnly) titles.push_back(one.title);
    return titles;
}

TEST_F(GameTest, NewsAreTrueByTheTableOfOffersInEveryHourOfTheWeek) {
    using CommonDefine::ProductType;
    ShopInfoManager::Instance()->Load();
    const Offers   offers;
    const DateTime monday(2026, 12, 21);
    // Goes through 168 hours and looks at half past, so no check falls on the exact moment at
    // which an offer begins or ends.
    for (int hour = 0; hour < 7 * 24; ++hour) {
        WallClock::Set(monday + TimeSpan(0, hour, 30, 0));
        const auto titles = TitlesNow();
        // A picture may be a texture of its own or a sprite; a name found as neither fails.
        for (const News::Message& one : News::Current())
            EXPECT_TRUE(Resources::Load<Texture>(one.picture) || SpriteArt::Find(one.picture)) << one.picture;
        for (const auto& [type, title] : {std::pair(ProductType::Cash, "News_Cash"),
                                          {ProductType::Chip, "News_Chips"},
                                          {ProductType::Ticket, "News_Tickets"},
                                          {ProductType::InGameItem, "News_Items"},
                                          {ProductType::Diamond, "News_Gems"},
                                          {ProductType::Stamina, "News_Hearts"}}) {
            const auto products  = ShopInfoManager::Instance()->GetCashShopInfos(type);
            // One product on offer is enough for the title, and several of the same kind still
            // give a single title.
            const bool isOffered = std::ranges::any_of(products, [&](const auto& product) { return offers.Counts(product->id); });
            EXPECT_EQ(std::ranges::count(titles, title), isOffered ? 1 : 0) << title << " in hour " << hour;
        }
    }
}

TEST_F(GameTest, WhoeverOpensTheBoardHasReadAllAndAnAccountBeginsWithNothingToRead) {
    using Titles         = std::vector<std::string>;
    AccountManager& me   = *AccountManager::Instance();
    const DateTime  when = DateTime(2026, 12, 22, 12);  // a Tuesday
    WallClock::Set(when);
    // What is older than the account counts as read. An account of thirty days has three titles to
    // read, while one registered 13 hours before Tuesday noon, at 23:00 on Monday, has just the
    // one that came later.
    me.RegisterTime = WallClock::Now() - TimeSpan(30, 0, 0, 0);
    EXPECT_EQ(TitlesNow(true), (Titles{"News_Gems", "News_Map", "News_Season"})) << "the newest first";
    me.RegisterTime = WallClock::Now() - TimeSpan(0, 13, 0, 0);
    EXPECT_EQ(TitlesNow(true), Titles{"News_Gems"});
    News::Read();
    EXPECT_EQ(TitlesNow(true), Titles());
    // Friday noon: what was read on Tuesday stays read, so only the title that has come since is
    // unread.
    WallClock::Set(when + TimeSpan(3, 0, 0, 0));
    EXPECT_EQ(TitlesNow(true), Titles{"News_Chips"});
    EXPECT_EQ(TitlesNow().front(), "News_Chips") << "what is urgent comes first";
    News::Forget();
    WallClock::FollowMachine();
}

}  // namespace
}  // namespace bowling
