// Balls, pins, lanes and interiors alike: what the shop asks for them, and what the player has of them.
#pragma once

#include "core/SceneComponent.h"
#include "core/define/Shop.h"

namespace engine {
class Texture;
struct Template;
}  // namespace engine

namespace bowling {

struct Price {
    CommonDefine::CostType type{};
    int64_t                value   = 0;
    int                    product = 0;  ///< of the store, where the price is real money

    bool        IsMoney() const { return type == CommonDefine::CostType::CashPurchase; }
    bool        operator==(const Price&) const = default;
    std::string Text() const;
};

/// A row of one of the shop's three tables.
struct EquipmentRow {
    int                         id = 0, viewId = 0, displayTypeB = 0, buyLevel = 0;
    CommonDefine::BadgeType     badge{};
    CommonDefine::EquipItemTier tier{};
    Price                       price;                     ///< of the newer layout
    Price                       direct, sale, activation;  ///< of the older one; balls are never activated
    int                         cashInstead = 0;           ///< for who lacks the gems of `price`
    int                         percent     = 0;           ///< off, while `sale` counts
};

/// One of the kinds; small, pass it by value. Alleys are known by their interiors, which no table sells alone.
class EquipmentKind {
public:
    using Title = CommonDefine::EquipTitleType;

    EquipmentKind(Title title) : title(title) {}
    static std::optional<EquipmentKind> Of(CommonDefine::PackageItemType item);

    Title title;
    bool  operator==(const EquipmentKind&) const = default;
    bool  IsBall() const { return title == Title::Ball; }

    // ---- the catalogue
    std::vector<EquipmentRow> Rows() const;
    /// An empty one with that id if the shop has none.
    EquipmentRow             RowOf(int id) const;
    int                      DefaultId() const;
    bool                     Knows(int id) const;
    std::string              NameOf(int id) const;
    std::string              DescriptionOf(int id) const;
    std::string              PackOf(int id) const;
    std::shared_ptr<Texture> IconOf(int id) const;
    /// In which hall its pieces are won, and how many are there.
    std::string PiecesTextOf(int id) const;
    /// What glitters around it; none for most.
    std::shared_ptr<Template> EffectOf(int id) const;

    // ---- the player's
    bool IsMine(int id) const;
    int  InUse() const;
    int  Count() const;
    /// Collected pieces, and how many there are; balls and interiors have none.
    std::pair<int, int> PiecesOf(int id) const;

    // ---- asking the server
    void Use(int id) const;
    void Buy(int id, CommonDefine::CostType type, bool isDirect) const;
};

}  // namespace bowling
