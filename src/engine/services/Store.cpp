/*
 * Completes purchases without payment: Buy and Restore both queue an answer that looks the product
 * up and fires OnCompleted. What was sold stays in memory for Restore.
 */
#include "engine/services/Store.h"

#include "engine/log/Log.h"

namespace engine {

namespace {

class FreeStore final : public Store, StandIn {
public:
    FreeStore() : StandIn("Store") {}
    void SetProducts(std::vector<std::string> productIds) override { products = std::move(productIds); }
    void Buy(const Purchase& purchase) override { Complete(purchase, false); }
    void Restore() override {
        for (const Purchase& purchase : bought) Complete(purchase, true);
    }
    std::string PriceOf(const std::string&) const override { return ""; }

private:
    void Complete(const Purchase& purchase, bool isRestored) {
        current     = purchase;
        isRestoring = isRestored;
        Answer([this, purchase, isRestored](bool isSuccess) {
            // Looked up when the answer comes, so SetProducts may still follow Buy.
            const bool isKnown = std::find(products.begin(), products.end(), purchase.productId) != products.end();
            const bool isSold  = isSuccess && isKnown;
            // Set again because several answers may be queued: restoring A and B leaves B here,
            // yet the first event must find A.
            current            = purchase;
            isRestoring        = isRestored;
            if (!isKnown) LogWarning("store: there is no product ", purchase.productId, "; the purchase fails");
            // Restored purchases are not added again, or one would become two, then four.
            if (isSold && !isRestored) bought.push_back(purchase);
            OnCompleted(isSold, "", isSold ? 0 : Cancelled);
        });
    }

    std::vector<std::string> products;
    std::vector<Purchase>    bought;
};

}  // namespace

std::unique_ptr<Store> Store::MakeStandIn() { return std::make_unique<FreeStore>(); }

}  // namespace engine
