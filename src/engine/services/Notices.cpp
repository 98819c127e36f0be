/*
 * Holds the notices in a plain list and shows none of them; Waiting hands out that list itself, by
 * reference.
 */
#include "engine/services/Notices.h"

namespace engine {

namespace {

class ListedNotices final : public Notices, StandIn {
public:
    ListedNotices() : StandIn("Notices", Mood::IsSilent) {}
    void Register() override {
        // While the mood is silent, Answer drops the question: a later SetMood does not revive it,
        // Register has to be called again.
        Answer([this](bool isSuccess) {
            if (isSuccess) OnToken("this-machine");
        });
    }
    void                       Add(Notice notice) override { notices.push_back(std::move(notice)); }
    void                       CancelAll() override { notices.clear(); }
    const std::vector<Notice>& Waiting() const override { return notices; }

private:
    std::vector<Notice> notices;
};

}  // namespace

std::unique_ptr<Notices> Notices::MakeStandIn() { return std::make_unique<ListedNotices>(); }

}  // namespace engine
