#pragma once

#include "engine/http/Transfer.h"

#include <cstdint>
#include <deque>
#include <list>

namespace bowling {

/// Brings events to the publisher's service: each once, whatever dies on the way. What has not arrived stands in a file, so the
/// next run goes on with it. The service knows an event that comes again by its player, session, type and time.
class Zephyn {
public:
    struct Event {
        std::string userId, sessionId, type;
        std::string json;             ///< one object
        int64_t     timeCreated = 0;  ///< ticks of the local clock
    };
    struct Service {
        std::string uri, apiKey, hmacKey;
    };
    using Package = std::vector<Event>;

    /// Takes up what an earlier run has left in the file.
    Zephyn(Service service, std::string savePath);

    /// False if nobody is known to have done it, or if that is no object.
    bool Queue(const std::string& type, const std::string& json);
    /// Once a frame.
    void Move();
    bool IsSending() const { return !underway.empty(); }

    /// What the service reads. The package gets sorted by the types of its events.
    static std::string BuildBody(Package& package, int64_t now);

    Service     service;
    std::string userId, sessionId;  ///< of whoever plays now

private:
    struct Sending {
        Package                           package;
        std::string                       vipEvent;  ///< its type, if it was sent alone and at once
        std::unique_ptr<engine::Transfer> transfer;
    };

    void    Deserialize();
    void    Serialize();
    Package TakePackage();
    void    Transmit(Package package, const std::string& vipEvent);
    void    Finish(Sending& sending);

    std::string        savePath;
    std::deque<Event>  events;
    std::list<Sending> underway;
    int64_t            lastTime = 0;  // of an event, in ticks
    size_t             appended = 0;  // events, since the file was written anew
    float              next, pause;   // real time of the next package, and seconds from there to the one after
};

}  // namespace bowling
