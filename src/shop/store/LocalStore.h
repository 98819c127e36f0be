#pragma once

#include "engine/formats/Json.h"
#include "engine/services/Store.h"
#include "shop/store/OrderBook.h"

#include <deque>

namespace bowling {

using namespace engine;

/// Stands in for the platform's store, and the local server for the operator's: it takes an order and reports it until the
/// server has answered. So a purchase arrives once, whatever dies in between. SetMood chooses whether the player pays.
class LocalStore final : public Store, StandIn {
public:
    LocalStore();
    ~LocalStore() override;

    void SetProducts(std::vector<std::string>) override {}  // the server knows what there is
    void Buy(const Purchase& purchase) override;
    /// Reports the open orders of whoever is signed in. They complete in the lobby, one after the other.
    void        Restore() override;
    std::string PriceOf(const std::string&) const override { return ""; }

    float shortestWait = 0.8f;  ///< seconds that paying takes: the player should be able to read that he waits

private:
    struct Job {
        Purchase    purchase;
        bool        isRestored = false, isPromisedBonus = false;
        float       since = 0, next = 0, pause = 0;  // real time: when it began, when it is reported again
        Json        answer;                          // null until the server has spoken
        float       answered = 0;
        std::string number;
    };
    void Add(Job job);
    void Move();
    void Report(Job& job);
    void OnAnswer(bool isSold, int code, const std::string& text);
    void End(bool isSuccess, const std::string& text, int code);

    std::deque<Job> jobs;  // the first one is at work
};

}  // namespace bowling
