#pragma once

#include "engine/services/Adverts.h"

namespace bowling {

/// Stands in for the advert service: a film shows one of the shop's balls for a few seconds, over everything else. SetMood
/// chooses whether there is one.
class LocalFilms final : public engine::RewardedVideos, engine::StandIn {
public:
    LocalFilms() : StandIn("RewardedVideos") {}

    bool    IsSupported() const override { return true; }
    void    Start(const std::string&, bool) override { isStarted = true; }
    bool    IsStarted() const override { return isStarted; }
    void    SetConsent(const std::string&, bool) override {}
    bool    IsReady(const std::string&) const override { return isStarted && CurrentMood() != engine::Mood::IsSilent; }
    Content ContentOf(const std::string& placement) const override {
        return IsReady(placement) ? Content::Showable : Content::None;
    }
    void Show(const std::string& placement, engine::Action<Result> finished) override;
    void Close() override;

private:
    bool isStarted = false;
};

}  // namespace bowling
