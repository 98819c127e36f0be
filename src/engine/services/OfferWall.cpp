/*
 * Connects and answers requests through StandIn::Answer but has no page to show, so OnReady,
 * OnShown and OnDismissed are not fired here.
 */
#include "engine/services/OfferWall.h"

namespace engine {

namespace {

class EmptyWall final : public OfferWall, StandIn {
public:
    EmptyWall() : StandIn("OfferWall") {}
    void Connect() override {
        Answer([this](bool isSuccess) { OnConnected(isConnected = isSuccess); });
    }
    bool IsConnected() const override { return isConnected; }
    void SetUserId(const std::string&) override {}
    void Request(const std::string& placement) override {
        // The condition picks one of the two events, not a copy, and fires it; a request is
        // answered even without Connect.
        Answer([this, placement](bool isSuccess) { (isSuccess ? OnRequested : OnRequestFailed)(placement); });
    }
    bool HasContent(const std::string&) const override { return false; }
    void Show(const std::string&) override {}

private:
    bool isConnected = false;
};

}  // namespace

std::unique_ptr<OfferWall> OfferWall::MakeStandIn() { return std::make_unique<EmptyWall>(); }

}  // namespace engine
