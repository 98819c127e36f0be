#pragma once

#include "engine/objects/Action.h"
#include "engine/services/StandIn.h"

namespace engine {

/// Short films between games or for a reward.
class Adverts {
public:
    enum class Content { None, Showable, Other };
    enum class Result { Failed, Skipped, Finished };

    virtual ~Adverts() = default;

    virtual bool IsSupported() const                                   = 0;
    virtual void Start(const std::string& gameId, bool isTest)         = 0;
    virtual bool IsStarted() const                                     = 0;
    virtual void SetConsent(const std::string& category, bool isGiven) = 0;
    /// An empty placement is the default one.
    virtual bool    IsReady(const std::string& placement) const                 = 0;
    virtual Content ContentOf(const std::string& placement) const               = 0;
    virtual void    Show(const std::string& placement, Action<Result> finished) = 0;
    /// Ends the film that runs; nobody hears of its end.
    virtual void Close() {}
};

/// The two kinds are services of their own. The films of their stand-ins end in the next frame.
class RewardedVideos : public Adverts {
public:
    static std::unique_ptr<RewardedVideos> MakeStandIn();
};
class Interstitials : public Adverts {
public:
    /// Gets the next film, which then is ready until it is shown. Tells whether it has come.
    virtual void Fetch(Action<bool> arrived) = 0;

    static std::unique_ptr<Interstitials> MakeStandIn();
};

}  // namespace engine
