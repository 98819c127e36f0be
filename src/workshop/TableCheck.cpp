/*
 * Checks the game's tables against each other and against the texts, the pictures and the odds,
 * and gathers what does not fit as lines to read. The constant lists at the top say what to check;
 * the constructor of `Tables` turns them into the set of columns to read, and each table is then
 * read once, when it is first asked for. `Check::Run` first runs the title's own loaders, then
 * goes through the lists and the special checks, which all share the cached rows and add to one
 * `TableFaults`. A check that needs another column must have it named in a list or in that
 * constructor before the first read.
 */
#include "workshop/TableCheck.h"

#include "core/DownloadAssetManager.h"
#include "core/Table.h"
#include "data/AccountInfoManager.h"
#include "engine/draw/Texture.h"
#include "engine/storage/Files.h"
#include "engine/templates/Resources.h"
#include "engine/text/Localisation.h"
#include "minigames/slots/SlotDeal.h"
#include "minigames/slots/SlotMachineInfoManager.h"
#include "minigames/wheel/RouletteInfoManager.h"
#include "startup/title/TitleTables.h"

#include <numeric>
#include <set>

namespace bowling {

namespace {

/// The cells of a column name rows of another table by their key. Empty cells and 0 name none. Lists are parted by commas.
struct Link {
    // `column` holds the reference, in `table`; the rows that it may name are in `target`.
    std::string_view table, column, target;
    // Cells are compared as text, so `is` must be spelled exactly as the table spells it.
    std::string_view onlyIf = {}, is = {};  ///< counts for rows whose column `onlyIf` says so
    // The column of `target` that the reference must match; most tables are known by ID, but
    // effects, for one, by EffectID.
    std::string_view key = "ID";
};
// The fields stand in the order table, column, target, onlyIf, is, key, and `{}, {}` leaves out
// the condition where only the key differs. One column may have several entries because a type
// column decides what its number means: an ItemID of PackageItem is looked for in Ball with
// ItemType 4, but among the ItemIDs of InGameShop with ItemType 3. A type without an entry is not
// followed.
constexpr Link Links[] = {
    {"BallShop", "RefBallID", "Ball"},
    {"BallShop", "CashShopID", "CashShop"},
    {"PinShop", "PinID", "Pin"},
    {"LaneShop", "LaneID", "Lane"},
    {"EquipGroupShop", "CashShopID", "CashShop"},
    {"EquipGroupShop", "PackageItemID", "PackageItem"},
    {"CashShop", "PackageItemID", "PackageItem"},
    {"PackageItem", "ItemID", "Ball", "ItemType", "4"},
    {"PackageItem", "ItemID", "Pin", "ItemType", "10"},
    {"PackageItem", "ItemID", "Lane", "ItemType", "11"},
    {"PackageItem", "ItemID", "Interior", "ItemType", "12"},
    {"PackageItem", "ItemID", "InGameShop", "ItemType", "3", "ItemID"},
    {"Pin", "PrerequisitePinID", "Pin"},
    {"Pin", "GainStageID", "Stage"},
    {"Pin", "StageCondition", "Stage"},
    {"Pin", "EffectGroupID", "EffectGroup", {}, {}, "EffectGroupID"},
    {"Lane", "PrerequisiteLaneID", "Lane"},
    {"Lane", "GainStageID", "Stage"},
    {"Lane", "StageCondition", "Stage"},
    {"Lane", "EffectGroupID", "EffectGroup", {}, {}, "EffectGroupID"},
    {"Interior", "EffectGroupID", "EffectGroup", {}, {}, "EffectGroupID"},
    {"EffectGroup", "EffectID", "Effect", {}, {}, "EffectID"},
    {"Achievement", "DefineID", "AchievementDef"},
    {"Achievement", "RewardItemID", "Ball", "RewardType", "4"},
    {"Reward", "RewardItemID", "Ball", "RewardCostType", "4"},
    {"Reward", "RewardItemID", "InGameShop", "RewardCostType", "3", "ItemID"},
    {"PeriodicReward", "RewardItemID", "Ball", "RewardCostType", "4"},
    {"PeriodicReward", "RewardItemID", "InGameShop", "RewardCostType", "3", "ItemID"},
    {"Mission_Reward", "ItemID", "InGameShop", "RewardType", "3", "ItemID"},
    {"Attendance", "ItemID", "InGameShop", "RewardType", "5", "ItemID"},
    {"MainEvent", "ID", "CashShop", "Type", "1"},
    {"MainEvent", "ID", "CashShop", "Type", "2"},
    {"MainEvent", "ID", "Ball", "Type", "3"},
    {"MainEvent", "ID", "Pin", "Type", "4"},
    {"MainEvent", "ID", "Lane", "Type", "5"},
    {"MainEvent", "ID", "EquipGroupShop", "Type", "8"},
    {"RankingReward", "FreeSet", "RankingConfig", {}, {}, "Value"},
    {"RankingReward", "RewardKey", "Ball", "RewardType", "Ball"},
    {"WCReward", "RewardKey", "Ball", "RewardType", "Ball"},
    {"WCReward", "ScoreRewardKey", "Ball", "ScoreRewardType", "Ball"},
    {"WCReward", "ID", "WCClearScore"},
    {"RouletteRewardInfo", "RewardKey", "Ball", "RewardType", "Ball"},
    {"RouletteRewardInfo", "RewardKey", "InGameShop", "RewardType", "Item", "ItemID"},
    {"QuestionBoxItem", "ItemID", "InGameShop", "Type", "3", "ItemID"},
    {"ShardConfig", "Value", "Ball", "ConfigName", "DefaultBallID"},
    {"ShardConfig", "Value", "Pin", "ConfigName", "DefaultPinID"},
    {"ShardConfig", "Value", "Lane", "ConfigName", "DefaultLaneID"},
    {"ShardConfig", "Value", "Stage", "ConfigName", "BeginnerStageID"},
    {"ShardConfig", "Value", "Stage", "ConfigName", "TutorialChallengeStageID"},
    {"ShardConfig", "Value", "CashShop", "ConfigName", "VIPMemberFreeProductID"},
    {"NorvaGroup", "NorvaID", "Norva"},
    // Whatever one can have is also for sale, so that the lists show it.
    {"Ball", "ID", "BallShop", {}, {}, "RefBallID"},
    {"Pin", "ID", "PinShop", {}, {}, "PinID"},
    {"Lane", "ID", "LaneShop", {}, {}, "LaneID"},
};

// The cell holds the key of a text, not the text itself. An empty cell is allowed and names none.
struct TextColumn {
    std::string_view table, column;
};
constexpr TextColumn TextColumns[] = {
    {"Ball", "Name"},
    {"Ball", "Bowling_Desc"},
    {"Pin", "Name"},
    {"Pin", "Description"},
    {"Pin", "NewDescription"},
    {"Lane", "Name"},
    {"Lane", "Description"},
    {"Lane", "NewDescription"},
    {"Interior", "Name"},
    {"Interior", "Interior_Desc"},
    {"Stage", "Name"},
    {"TournamentStage", "CodeName"},
    {"Mission", "DescriptionKey"},
    {"Achievement", "Title"},
    {"Achievement", "Description"},
    {"Effect", "Name"},
    {"CashShop", "ProductName"},
    {"CashShop", "ProductDesc"},
    {"EquipGroupShop", "Name"},
    {"News", "Title"},
    {"News", "Text"},
};

/// Tables in which an ID names one row.
constexpr std::string_view Unique[] = {"Achievement",    "AchievementDef", "Ball",       "BallShop", "CashShop",
                                       "EquipGroupShop", "HotDeal",        "InGameShop", "Interior", "Lane",
                                       "MyLeague",       "News",           "Pin",        "Stage",    "TournamentStage"};

/// What something costs, and for which kinds of cost another column must help: the store's product or cash instead of gems.
struct Price {
    // `type` is the column that tells the kind of cost and `cost` the one with the number. A table
    // with several prices has an entry for each, and `CheckPrice` judges each of them alone.
    std::string_view table, type, cost;
};
constexpr Price Prices[] = {
    {"BallShop", "BuyCostType", "BuyCost"},       {"BallShop", "UnlockCostType", "UnlockCost"},
    {"PinShop", "BuyCostType", "BuyCost"},        {"PinShop", "ActiveCostType", "ActiveCost"},
    {"PinShop", "DirectCostType", "DirectCost"},  {"LaneShop", "BuyCostType", "BuyCost"},
    {"LaneShop", "ActiveCostType", "ActiveCost"}, {"LaneShop", "DirectCostType", "DirectCost"},
    {"EquipGroupShop", "CostType", "Cost"},       {"InGameShop", "CostType", "Cost"},
};
// Kept as text because they are compared with cells as they were read.
constexpr std::string_view Gems = "5", StoreProduct = "7";

/// What a number may be. Beyond that players pay for what they have won, pass levels without a game, or never reach a goal.
struct Range {
    // Both ends are still allowed: a StartHour of 0 or 23 passes, 24 does not.
    std::string_view table, column;
    int              least, most;
};
// As the upper end it means no limit, since no int is greater.
constexpr int   Any      = std::numeric_limits<int>::max();
// An offer may last up to 7 * 24 = 168 hours, a whole week, and ClearScore ends at 300, the most
// that a game of bowling can give.
constexpr Range Ranges[] = {
    {"Stage", "FrameCnt", 1, 10},
    {"Stage", "EntryFee", 0, Any},
    {"Stage", "RentalFee", 0, 99},
    {"TournamentStage", "FrameCnt", 1, 10},
    {"TournamentStage", "RoundCnt", 1, 2},
    {"TournamentStage", "Round1_EntryFee", 1, Any},
    {"ActorLevelInfo", "CurLevelMaxExp", 2, Any},
    {"WCClearScore", "ClearScore", 1, 300},
    {"Attendance", "Count", 1, Any},
    {"Mission_Reward", "Amount", 1, Any},
    {"RankingReward", "RewardValue", 1, Any},
    {"ShopOffer", "DayOfWeek", 0, 6},
    {"ShopOffer", "StartHour", 0, 23},
    {"ShopOffer", "Hours", 1, 7 * 24},
};

using Cells = std::map<std::string, std::string, std::less<>>;
// A column that was not read gives the same empty text as an empty cell, so callers cannot tell
// the two apart. The result is a reference into the row and lives no longer than that.
const std::string& Cell(const Cells& row, std::string_view column) {
    // Static, so that the reference returned for a missing column stays valid.
    static const std::string none;
    const auto               found = row.find(column);
    return found == row.end() ? none : found->second;
}

/// Tables with the columns that the lists above ask for, read once.
class Tables {
public:
    // Collects column names only and reads no file. All of them must be known before the first
    // `operator[]`, because rows are cached with the columns known at that time and a later name
    // would read as empty.
    Tables() {
        for (const Link& link : Links) {
            // Without a condition `onlyIf` is empty and goes into the set as well; `operator[]`
            // passes over it.
            columns[std::string(link.table)].insert({link.column, link.onlyIf});
            columns[std::string(link.target)].insert(link.key);
        }
        for (const TextColumn& text : TextColumns) columns[std::string(text.table)].insert(text.column);
        // The ID is not checked here, but `Broken` uses it to say which row is meant.
        for (const Range& range : Ranges) columns[std::string(range.table)].insert({range.column, "ID"});
        for (const Price& price : Prices) columns[std::string(price.table)].insert({price.type, price.cost});
        // From here on come columns that the special checks read by name, without a list.
        columns["CashShop"].insert({"Price", "ShopUrl", "PopupUrl", "ProductType", "IsBestDeal", "IsDisplay"});
        columns["PackageItem"].insert({"Amount", "EventAmount"});
        columns["HotDeal"].insert("productId");
        columns["EquipGroupShop"].insert("ImageDesc");
        columns["MyLeague"].insert("Name");
        columns["Achievement"].insert("IconFilename");
        for (const char* table : {"PinShop", "LaneShop"}) columns[table].insert("SubBuyCash");
        for (const char* table : {"Ball", "Pin", "Lane", "Interior", "Stage", "TournamentStage"})
            columns[table].insert(AssetOf(table));
        for (const std::string_view table : Unique) columns[std::string(table)].insert("ID");
        for (const Link& link : Links) columns[std::string(link.table)].insert("ID");
        // Must come last: only tables that already have an entry get the line number that `Broken`
        // prints.
        for (auto& [table, names] : columns) names.insert(LineColumn);
    }
    // Stages keep the name of their pictures in another column than the things that are bought.
    // The views point to literals, so the sets may keep them.
    static std::string_view AssetOf(std::string_view table) {
        return table == "Stage" || table == "TournamentStage" ? "AssetID" : "AssetBundleID";
    }

    // Reads the table at the first call and answers from the cache afterwards. References to the
    // rows stay valid while other tables are read, because a map does not move its entries;
    // several checks rely on that in nested loops.
    const std::vector<Cells>& operator[](std::string_view table) {
        const auto known = read.find(table);
        if (known != read.end()) return known->second;
        std::vector<Column<Cells>> cells;
        // Each setter keeps its column as a view, which is possible because the names are
        // constants that outlive the reading.
        for (const std::string_view column : columns[std::string(table)])
            if (!column.empty())
                cells.emplace_back(column,
                                   [column](Cells& row, std::string_view text) { return row[std::string(column)] = text, true; });
        // The entry is made even if the table has no rows, so an empty one is not read again.
        std::vector<Cells>& rows = read[std::string(table)];
        for (const auto& row : ReadTable<Cells>("New_Ref" + std::string(table) + ".xts", cells)) rows.push_back(std::move(*row));
        return rows;
    }

    // Whether a row of the table has this very text in the column `key`. The first question
    // gathers all values in a set, so that following thousands of references does not search the
    // rows each time. As texts are compared, "07" does not find "7".
    bool Has(std::string_view table, std::string_view key, std::string_view value) {
        // Table and column together name the set, since one table can be asked by different keys:
        // InGameShop by ItemID, others by ID.
        auto& values = keys[std::string(table) + " " + std::string(key)];
        if (values.empty())
            for (const Cells& row : (*this)[table]) values.insert(Cell(row, key));
        return values.contains(value);
    }

private:
    // What to read, by table; filled by the constructor.
    std::map<std::string, std::set<std::string_view>>         columns;
    // The rows that were read, by table. They are not changed afterwards, as views into their
    // cells are held elsewhere.
    std::map<std::string, std::vector<Cells>, std::less<>>    read;
    std::map<std::string, std::set<std::string, std::less<>>> keys;
};

// Serves for one run: `Run` gives its faults away at the end. The tables are cached in the object,
// so a new `Check` reads them anew.
class Check {
public:
    TableFaults Run(bool withPictures) {
        // Comes before the tables are touched here, so that the errors counted are those of the
        // loaders and not of the reading below.
        LoadAsTheTitleDoes();
        for (const Link& link : Links) Follow(link);
        for (const std::string_view table : Unique) CheckIds(table);
        CheckOffers();
        CheckTexts();
        for (const Price& price : Prices) CheckPrice(price);
        for (const Range& range : Ranges) CheckRange(range);
        // Both amounts must be above 0, also the one for events. `atoi` makes 0 of an empty cell
        // or of a word, so these are told as well.
        for (const Cells& row : tables["PackageItem"])
            for (const std::string_view amount : {"Amount", "EventAmount"})
                if (std::atoi(Cell(row, amount).c_str()) <= 0) Broken("PackageItem", row, amount, " is nothing for the money");
        for (const Cells& row : tables["CashShop"])
            if (std::atoi(Cell(row, "Price").c_str()) <= 0) Broken("CashShop", row, "Price", " is no price");
        CheckBestDeals();
        if (withPictures) CheckPictures();
        CheckChances();
        // A member is not moved by a plain return; without `std::move` the lists would be copied.
        return std::move(faults);
    }

private:
    void Broken(std::string_view table, const Cells& row, std::string_view column, const std::string& why) {
        std::string place = std::string(table) + ".txt:" + Cell(row, LineColumn) + ": ";
        // Not every table was read with an ID or a Key, so only those at hand are printed, and not
        // the one that is itself at fault, which follows anyway.
        for (const std::string_view key : {"ID", "Key"})
            if (key != column && row.contains(key)) place += std::string(key) + " " + Cell(row, key) + ": ";
        faults.links.push_back(place + std::string(column) + " " + Cell(row, column) + why);
    }

    void LoadAsTheTitleDoes() {
        // Both counters run on for the whole program; only the difference belongs to these
        // loaders.
        const int before = LoggedErrors() + TableFaultsSoFar();
        for (const auto load : TitleTables()) load();
        if (const int more = LoggedErrors() + TableFaultsSoFar() - before)
            faults.links.push_back(std::to_string(more) + " errors of the loaders, told above");
    }

    /// Of two rows with one number only one counts.
    void CheckIds(std::string_view table) {
        // Holds views into the cached rows, which stay where they are. The first row with an ID
        // passes, and each later one is told; two rows with an empty ID count as the same.
        std::set<std::string_view> known;
        for (const Cells& row : tables[table])
            if (!known.insert(Cell(row, "ID")).second) Broken(table, row, "ID", " stands there twice");
    }

    // With the entry PackageItem, ItemID, Ball, ItemType, 4, a row of ItemType 4 whose ItemID is
    // "0,17" is looked up once: 0 is skipped and 17 must be an ID in Ball. A row of ItemType 10 is
    // left to the entry for Pin. Each missing item of a list gives its own line.
    void Follow(const Link& link) {
        for (const Cells& row : tables[link.table])
            if (link.onlyIf.empty() || Cell(row, link.onlyIf) == link.is)
                for (const std::string& id : SplitList(Cell(row, link.column)))
                    if (id != "0" && !tables.Has(link.target, link.key, id))
                        Broken(link.table, row, link.column, ", which " + std::string(link.target) + " lacks");
    }

    /// Numbers above 999 mean balls.
    void CheckOffers() {
        for (const Cells& row : tables["HotDeal"]) {
            const std::string& product = Cell(row, "productId");
            // So 999 is looked for among the IDs of CashShop, and 1000 among the RefBallIDs of
            // BallShop. It is not enough that the ball exists in Ball; it must be for sale.
            const bool         isBall  = std::atoi(product.c_str()) > 999;
            if (!tables.Has(isBall ? "BallShop" : "CashShop", isBall ? "RefBallID" : "ID", product))
                Broken("HotDeal", row, "productId", ", which is not for sale");
        }
    }

    // Reads the texts itself instead of through `Tables`, because their columns are the languages,
    // which are known only at run time. First the texts are checked for doubles and gaps, then the
    // tables for keys that are not among them, and last the names of the leagues.
    void CheckTexts() {
        std::vector<Column<Cells>> cells{{"Key", [](Cells& row, std::string_view text) { return row["Key"] = text, true; }}};
        cells.emplace_back(LineColumn,
                           [](Cells& row, std::string_view text) { return row[std::string(LineColumn)] = text, true; });
        for (const std::string& language : Localisation::Languages())
            cells.emplace_back(language, [&language](Cells& row, std::string_view text) { return row[language] = text, true; });
        // All keys, also those that lack a language, so that a gap is told once and not again for
        // each row that uses the text.
        std::set<std::string, std::less<>> whole;
        for (const auto& row : ReadTable<Cells>("New_RefDataLocalization.xts", cells)) {
            if (!whole.insert(Cell(*row, "Key")).second) Broken("DataLocalization", *row, "Key", " stands there twice");
            // The message has no leading space here: the cell is empty, so `Broken` has already
            // put one after the language, as in "English is missing".
            for (const std::string& language : Localisation::Languages())
                if (Cell(*row, language).empty()) Broken("DataLocalization", *row, language, "is missing");
        }
        for (const TextColumn& text : TextColumns)
            for (const Cells& row : tables[text.table])
                if (const std::string& key = Cell(row, text.column); !key.empty() && !whole.contains(key))
                    Broken(text.table, row, text.column, ", which is no text");
        // These keys are put together from a prefix and the Name cell, so they are in no text
        // column. `Get` answers for the language that is set, which is why each is set in turn,
        // and an answer equal to the key means that there is no text.
        for (const std::string& language : Localisation::Languages()) {
            Localisation::SetLanguage(language);
            for (const Cells& row : tables["MyLeague"])
                if (const std::string key = "PanelPopupLeagueRank_Label" + Cell(row, "Name"); Localisation::Get(key) == key)
                    Broken("MyLeague", row, "Name", ", which has no name in " + language);
        }
        // The language is shared by the whole program; whatever runs after this finds English, not
        // the one that was set before.
        Localisation::SetLanguage("English");
    }

    /// What is no number at all the loaders have told.
    void CheckRange(const Range& range) {
        // `number` is compared only if `ReadValue` could read it. A StartHour of 24 with the range
        // 0 to 23 is told as " is more than 23".
        for (const Cells& row : tables[range.table])
            if (int number = 0; ReadValue(Cell(row, range.column), number) && (number < range.least || number > range.most))
                Broken(range.table, row, range.column,
                       number < range.least ? " is less than " + std::to_string(range.least)
                                            : " is more than " + std::to_string(range.most));
    }

    // A row of the kind `StoreProduct` takes its price from the store, so its CashShopID must be
    // above 0 and its cost is not looked at. In a row of another kind the cost itself must be
    // above 0.
    void CheckPrice(const Price& price) {
        for (const Cells& row : tables[price.table]) {
            const std::string& type = Cell(row, price.type);
            const auto         is   = [&](std::string_view column) { return std::atoi(Cell(row, column).c_str()) > 0; };
            if (!is(type == StoreProduct ? "CashShopID" : price.cost)) Broken(price.table, row, price.cost, " is no price");
            if (type == Gems && price.table != "EquipGroupShop" && !is("SubBuyCash"))
                Broken(price.table, row, "SubBuyCash", " stands in for no gems");
        }
    }

    /// No smaller pack of a page may give more for the money than the one that is marked as best, also while an offer runs.
    void CheckBestDeals() {
        // Read as fractions, since prices may have cents.
        const auto number = [](const Cells& row, std::string_view column) { return std::atof(Cell(row, column).c_str()); };
        // Amount per unit of money: 500 pieces for 4.99 are worth about 100, 1200 for 9.99 about
        // 120. A product whose package is missing is worth 0 here, so it never beats another;
        // `Follow` has told about it already.
        const auto worth  = [&](const Cells& product, std::string_view amount) {
            const auto item = std::ranges::find(tables["PackageItem"], Cell(product, "PackageItemID"),
                                                 [](const Cells& one) { return Cell(one, "ID"); });
            return item == tables["PackageItem"].end() ? 0 : number(*item, amount) / number(product, "Price");
        };
        constexpr std::string_view Pages = "012367";  // each sells one thing in several sizes
        for (const Cells& best : tables["CashShop"]) {
            const std::string& page = Cell(best, "ProductType");
            // The length is tested because `find` looks for a piece of text: an empty type or "12"
            // would be found in Pages too, though neither is one of its pages.
            if (Cell(best, "IsBestDeal") != "1" || page.size() != 1 || Pages.find(page) == Pages.npos) continue;
            // Like is compared with like, the usual amounts and those of an event, so one pair can
            // be told twice. Only cheaper products on display count, which also leaves out `best`
            // itself, and an equal worth is no fault.
            for (const Cells& other : tables["CashShop"])
                for (const std::string_view amount : {"Amount", "EventAmount"})
                    if (Cell(other, "ProductType") == page && Cell(other, "IsDisplay") == "1" &&
                        number(other, "Price") < number(best, "Price") && worth(other, amount) > worth(best, amount))
                        Broken("CashShop", best, "IsBestDeal", ": " + Cell(other, "ID") + " gives more for the money");
        }
    }

    void CheckPictures() {
        // Both helpers only note what is missing; the same picture may be noted for several rows,
        // and the end of the method clears that up.
        const auto picture = [&](const std::string& pack, const std::string& name) {
            if (!DownloadAssetManager::Instance()->GetAssetNotDefalut<Texture>(pack, name))
                faults.pictures.push_back(pack + "/" + name);
        };
        const auto file = [&](const std::string& path) {
            if (!Resources::FindFile(path, {""})) faults.pictures.push_back(path);
        };
        DownloadAssetManager::Instance()->Preload();
        for (const char* pack : {"Ball", "Pin", "Lane"})
            for (const Cells& row : tables[pack]) {
                const std::string& asset = Cell(row, "AssetBundleID");
                if (asset.empty()) continue;  // the alley's own lane
                picture(pack, asset + "_icon");
                // Balls need the icon alone. `pack` is a pointer to characters, so it is compared
                // as a view; `!=` on two pointers would compare addresses.
                if (pack != std::string_view("Ball")) picture(pack, asset + "_fullicon"), picture(pack, asset + "_shopimage");
            }
        for (const Cells& row : tables["Interior"]) picture(Cell(row, "AssetBundleID"), "flagicon");
        // A flag that comes back as the same picture as "none" counts as missing.
        const auto none = AccountInfoManager::LoadFlagTexture("none");
        for (const Cells& row : tables["EquipGroupShop"])
            if (const std::string& flag = Cell(row, "ImageDesc");
                !flag.empty() && AccountInfoManager::LoadFlagTexture(flag) == none)
                faults.pictures.push_back("flag " + flag);
        // A product may do without a picture for the shop, but each achievement below must have
        // its icon.
        for (const Cells& row : tables["CashShop"])
            if (!Cell(row, "ShopUrl").empty()) file("web/" + Cell(row, "ShopUrl"));
        for (const Cells& row : tables["Achievement"]) file("web/awards/" + Cell(row, "IconFilename") + ".webp");
        // Sorted first, because `unique` removes only equal neighbours.
        std::sort(faults.pictures.begin(), faults.pictures.end());
        faults.pictures.erase(std::unique(faults.pictures.begin(), faults.pictures.end()), faults.pictures.end());
    }

    /// What is drawn: weights are ten-thousandths, the chip wheel has the prizes of the reels, and these can be shown.
    void CheckChances() {
        using enum CommonDefine::SlotMachineTicketType;
        // A sum of 10'000 is the whole, 100 percent: 2500 and 7500 pass, while 2500 and 7400 are
        // told with their sum of 9900.
        const auto add = [&](const std::string& what, const std::vector<int>& weights) {
            if (const int sum = std::accumulate(weights.begin(), weights.end(), 0); sum != 10'000)
                faults.links.push_back(what + ": the weights add up to " + std::to_string(sum));
        };
        add("RouletteRewardInfo", RouletteInfoManager::Instance()->GetChances(eRouletteType::Ball));
        for (const auto bet : {Free, Ticket2, Ticket4, Ticket8}) {
            std::vector<int> weights, prizes;
            for (const auto& row : SlotMachineInfoManager::Instance()->IconsOf(bet)) {
                weights.push_back(row->chance);
                prizes.push_back(row->prize);
                // There and back: symbols are dealt for the row and then read as a player's reels
                // would be. If another row comes out, this prize cannot be shown by its symbols.
                if (SlotDeal::RowOf(static_cast<int>(bet), SlotDeal::Deal(row->id)) != row->id)
                    faults.links.push_back("SlotMachine_Probability " + std::to_string(row->id) + ": no symbols are worth it");
            }
            add("SlotMachine_Probability of bet " + NameOf(bet), weights);
            // A bet without a bonus has no such weights to add up.
            if (const auto bonus = SlotMachineInfoManager::Instance()->BonusOf(bet))
                add("SlotMachine_ExtraMultiple of bet " + NameOf(bet), bonus->listChance);
            // Only these two bets are compared with a chip wheel, Free with `SpinFree` and Ticket2
            // with `Spin`.
            if (bet != Free && bet != Ticket2) continue;
            std::vector<int> pieces;
            for (const CReward& piece :
                 RouletteInfoManager::Instance()->GetRewardInfos(bet == Free ? eRouletteType::SpinFree : eRouletteType::Spin))
                pieces.push_back(piece.Value);
            // The order is free, but each prize must occur equally often: 50, 100, 50 matches 100,
            // 50, 50, but not 100, 100, 50.
            if (!std::ranges::is_permutation(pieces, prizes))
                faults.links.push_back("RouletteRewardInfo: its prizes are not those of bet " + NameOf(bet));
        }
    }

    Tables      tables;
    TableFaults faults;
};

}  // namespace

TableFaults CheckTables(bool withPictures) { return Check().Run(withPictures); }

// Missing pictures are printed but do not change the result; only entries in `links` make it 1, so
// a script can stop on them.
int PrintTableFaults() {
    Files::UseScratchFolders();  // or what a server has once sent here would stand before what is edited
    const TableFaults faults = CheckTables();
    for (const std::string& link : faults.links) std::printf("%s\n", link.c_str());
    for (const std::string& picture : faults.pictures) std::printf("to be painted: %s\n", picture.c_str());
    std::printf("%zu broken links in the tables, %zu pictures to be painted\n", faults.links.size(), faults.pictures.size());
    return faults.links.empty() ? 0 : 1;
}

}  // namespace bowling
