/*
 * Collects events, keeps them in a file and sends them in packages until the service has answered
 * for them. Queue stamps an event and appends it to the file before it waits in line; Move has to
 * be called regularly, for it picks up finished transfers and starts the next package. Finish
 * drops what was delivered or refused, puts the rest back in front and writes the file anew. The
 * constructor reads that file, so what an earlier run left unsent goes out in this one.
 */
#include "services/analytics/Zephyn.h"

#include "engine/formats/Base64.h"
#include "engine/formats/Cipher.h"
#include "engine/formats/Json.h"
#include "engine/log/Log.h"
#include "engine/loop/Time.h"
#include "engine/storage/Files.h"
#include "engine/time/WallClock.h"
#include "services/analytics/Logger.h"
#include "services/analytics/ZephynEvents.h"

#include <charconv>

namespace bowling {

using namespace engine;

constexpr size_t EventsPerPackage = 20, MostWaiting = 1000;
constexpr float  Interval = 5, LongestPause = 300, LongestTransfer = 30;  // seconds

// These go out at once and alone, past the line and whatever package is underway.
static bool IsVip(std::string_view type) { return type == "init" || type == "client_init"; }

Zephyn::Zephyn(Service service, std::string savePath)
    : service(std::move(service)),
      savePath(std::move(savePath)),
      next(Time::Real() + Interval),
      pause(Interval) {
    Deserialize();
}

// ---- the file: six lines an event, in the order in which they wait

static std::string Lines(const Zephyn::Event& event) {
    return "userId " + event.userId + "\nsessionId " + event.sessionId + "\ntype " + event.type + "\njson " + event.json +
           "\ntimeCreated " + std::to_string(event.timeCreated) + "\nend\n";
}

void Zephyn::Serialize() {
    std::string text;
    // A package underway may still come back, so it stays in the file until it is answered. It
    // stands first, where Finish would put it.
    for (const Sending& sending : underway)
        for (const Event& event : sending.package) text += Lines(event);
    for (const Event& event : events) text += Lines(event);
    Files::WriteAtomic(savePath, text);
    appended = 0;
}

void Zephyn::Deserialize() {
    const std::string text = Files::Read(savePath).value_or("");
    if (text.empty()) return;
    Event event;
    for (std::string_view rest = text; !rest.empty();) {
        const std::string_view line = rest.substr(0, rest.find('\n'));
        rest.remove_prefix(std::min(line.size() + 1, rest.size()));
        // Only the first space parts key from value, so JSON with spaces stays whole. On a line
        // without one, such as end, min keeps substr within bounds and the value is empty.
        const std::string_view key = line.substr(0, line.find(' ')), value = line.substr(std::min(key.size() + 1, line.size()));
        if (key == "userId") event.userId = value;
        if (key == "sessionId") event.sessionId = value;
        if (key == "type") event.type = value;
        if (key == "json") event.json = value;
        if (key == "timeCreated") std::from_chars(value.data(), value.data() + value.size(), event.timeCreated);
        // An event counts only once its end line is read; one that breaks off at the end of the
        // file is dropped.
        if (key == "end") events.push_back(std::exchange(event, {}));
    }
    while (events.size() > MostWaiting) events.pop_front();
    // New stamps go on from the latest one in the file, even if the clock has been set back since.
    for (const Event& one : events) lastTime = std::max(lastTime, one.timeCreated);
    Logger::Log("[INFO ] ", events.size(), " events deserialized");
    if (!text.ends_with("\nend\n")) Serialize();  // the run before died in the middle of a line: nothing may be written behind it
}

// ---- the queue

/// No two events of a client share a millisecond, or the service would take the second for the first.
bool Zephyn::Queue(const std::string& type, const std::string& json) {
    if (userId.empty() || sessionId.empty() || json.find('{') == json.npos) {
        Logger::Log("[ERROR] cannot post the event ", type, ": it has no user, no session or no object");
        return false;
    }
    // With the last stamp at 500 ms and the clock still at 500, this event gets 501.
    lastTime = std::max(WallClock::Now().Ticks(), lastTime + TimeSpan::PerMillisecond);
    Event event{userId, sessionId, type, json, lastTime};
    // Written before anything is sent, so the event outlives a run that dies during the transfer.
    Files::Append(savePath, Lines(event));
    if (IsVip(type)) return Transmit({std::move(event)}, type), true;
    events.push_back(std::move(event));
    // The oldest gives way. Its lines stay in the file until the next Serialize.
    if (events.size() > MostWaiting) events.pop_front();
    if (++appended > MostWaiting) Serialize();  // or the file would grow as long as nobody answers
    return true;
}

/// The first ones, as long as they are of one player and one session.
Zephyn::Package Zephyn::TakePackage() {
    Package    package;
    const auto isNextOfThem = [&] {
        return !events.empty() && package.size() < EventsPerPackage && events.front().userId == package.front().userId &&
               events.front().sessionId == package.front().sessionId;
    };
    // The first event is taken unasked, as isNextOfThem compares with package.front(); the queue
    // must not be empty here, which Move checks. Of 25 events from one session, 20 go now and 5
    // next time.
    do {
        package.push_back(std::move(events.front()));
        events.pop_front();
    } while (isNextOfThem());
    return package;
}

// ---- the way to the service

static std::string Milliseconds(int64_t ticks) { return std::to_string(ticks / TimeSpan::PerMillisecond); }

std::string Zephyn::BuildBody(Package& package, int64_t now) {
    // Brings events of a type together, since each type may be a key only once: a, b, a becomes a
    // list of two under a and one under b. Being stable, it keeps their order within a type.
    std::ranges::stable_sort(package, {}, &Event::type);
    std::string body = R"({"global_parameters":{"timestamp":)" + Milliseconds(now) + R"(,"user_id":")" + package.front().userId +
                       R"(","session_id":")" + package.front().sessionId + R"("},"events":{)";
    const std::string* type = nullptr;
    for (const Event& event : package) {
        const bool isNewType = !type || *type != event.type;
        if (isNewType) body += (type ? "],\"" : "\"") + event.type + "\":[";
        type = &event.type;
        body += std::string(isNewType ? "" : ",") + R"({"timestamp":)" + Milliseconds(event.timeCreated) + R"(,"event_age":)" +
                Milliseconds(now - event.timeCreated);
        // The event's own fields are spliced in behind the two written above: {"x":1} loses its
        // opening brace and follows a comma. An empty object adds only the closing brace, or a
        // comma would dangle.
        const size_t fields  = event.json.find_first_not_of(" \t\r\n", event.json.find('{') + 1);
        const bool   isEmpty = fields == event.json.npos || event.json[fields] == '}';
        body += isEmpty ? "}" : "," + event.json.substr(event.json.find('{') + 1);
    }
    return body + "]}}";
}

void Zephyn::Transmit(Package package, const std::string& vipEvent) {
    const std::string body     = BuildBody(package, WallClock::Now().Ticks());
    // Made from the very string that is sent; any change to the body after this would no longer
    // match it.
    const std::string checksum = ToBase64(HmacSha1(body, service.hmacKey));
    underway.push_back({std::move(package), vipEvent,
                        std::make_unique<Transfer>(HttpRequest{
                            .address   = service.uri,
                            .body      = body,
                            .bodyType  = "text/plain; charset=utf-8",
                            .headers   = {{"Accept", "application/json"}, {"apikey", service.apiKey}, {"checksum", checksum}},
                            .limit     = LongestTransfer,
                            .mostBytes = 1 << 20})});
}

void Zephyn::Move() {
    for (auto sending = underway.begin(); sending != underway.end();) {
        if (!sending->transfer->IsDone()) {
            ++sending;
            continue;
        }
        // Out of the list before Finish, whose Serialize would otherwise write a delivered package
        // into the file again.
        Sending done = std::move(*sending);
        sending      = underway.erase(sending);
        Finish(done);
    }
    // One ordinary package at a time; those with a vipEvent don't hold it up.
    const bool isBusy = std::ranges::any_of(underway, [](const Sending& one) { return one.vipEvent.empty(); });
    if (!isBusy && !events.empty() && Time::Real() >= next) Transmit(TakePackage(), "");
}

/// The sign-in page of a hotel answers 200, too: only an object proves that the service has spoken.
void Zephyn::Finish(Sending& sending) {
    const HttpReply& reply       = sending.transfer->Reply();
    const auto       answer      = Json::Parse(reply.bytes);
    const bool       isIt        = answer && answer->IsObject();
    const bool       isDelivered = isIt && reply.status >= 200 && reply.status < 300, isRefused = isIt && reply.status == 400;
    if (isRefused)  // they would bar the way to all others
        LogWarning("the analytics service refuses ", sending.package.size(), " events, the first a ",
                   sending.package.front().type, "; they are dropped");
    // Back to the front, ahead of what has been queued meanwhile.
    if (!isDelivered && !isRefused) events.insert(events.begin(), sending.package.begin(), sending.package.end());
    Logger::Log("[INFO ] ", sending.package.size(), " events ", isDelivered ? "delivered" : "not delivered: ", reply.error);

    const bool hasSpoken = isDelivered || isRefused;
    // Failures in a row wait 5, 10, 20, 40, 80, 160 and then 300 s; one delivery or refusal brings
    // the pause back to 5.
    next                 = Time::Real() + (hasSpoken ? Interval : pause);
    pause                = hasSpoken ? Interval : std::min(pause * 2, LongestPause);
    Serialize();
    // Last, when queue, file and pause are settled.
    if (isDelivered) ZephynEvents::send(*answer, sending.vipEvent);
}

}  // namespace bowling
