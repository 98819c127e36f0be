// Balls, pins, lanes and interiors alike: what the shop asks for them, and what the player has of them.
#pragma once

#include "core/SceneComponent.h"
#include "core/define/Shop.h"

namespace engine {
class Texture;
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
    int                         cashInstead  = 0;          ///< for who lacks the gems of `price`
    int                         percent      = 0;          ///< off, while `sale` counts
    bool                        isForMembers = false;      ///< it goes when the membership ends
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
    /// All ten pins, or the lane from end to end.
    std::shared_ptr<Texture> WholeIconOf(int id) const;
    /// In which hall its pieces are won, and how many are there.
    std::string PiecesTextOf(int id) const;
    /// Puts what glitters around it in that place; most have nothing.
    void ShowEffect(int id, const Ref<Object>& place) const;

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
