/*
 * Turns the service's reply into events for the rest of the game. The items of the content are
 * published in order under their own types, while trials and content entries are also gathered in
 * two objects that live for one reply. Merged, these make the summary for an event that was sent
 * alone. The helpers throw on a missing or wrong field, and send catches that, logs it and gives
 * up the rest of the reply.
 */
#include "services/analytics/ZephynEvents.h"

#include "engine/time/DateTime.h"
#include "services/analytics/EventDispatcher.h"
#include "services/analytics/Logger.h"

namespace bowling::ZephynEvents {

using engine::DateTime, engine::Json, engine::TimeSpan;

// What is not text becomes an empty Json instead of an exception, so the item is still published.
static Json TextOf(const Json& value) { return value.IsText() ? value : Json(); }

static const Json& Need(const Json& item, const char* key) {
    const Json* found = item.Find(key);
    if (!found) throw std::runtime_error(std::string("there is no ") + key);
    return *found;
}
static int64_t NeedWhole(const Json& item, const char* key) {
    if (!Need(item, key).IsWhole()) throw std::runtime_error(std::string(key) + " is no whole number");
    return item[key].To<int64_t>();
}

/// A trial and a content entry are summed up, too.
static void Publish(const Json& item, Json& trials, Json& contents) {
    const std::string type = item["type"].Text();
    const auto        tell = [&](Json record) { EventDispatcher::GlobalInstance().Publish(type, record); };
    if (type == "cms") {
        const Json key = TextOf(Need(item, "model")), &value = Need(item, "segment");
        // Null turns into an empty list in the summary only; the event published next keeps the
        // null.
        contents.Set(key.Text(), value.IsNull() ? Json(Json::List()) : value);
        tell(Json().Set("Key", key).Set("Value", value));
    } else if (type == "norva") {
        const auto& members = item.Members();
        // The trial's name is itself a key: in {"type": "norva", "a": "b"} the trial is a and its
        // group is b. Further members are ignored.
        const auto  trial   = std::ranges::find_if(members, [](const auto& member) { return member.first != "type"; });
        if (trial == members.end()) return Logger::Log("[ERROR] Failed to decode a Norva event from ", item.Write());
        trials.Set(trial->first, TextOf(trial->second));
        tell(Json().Set("Trial", trial->first).Set("Group", TextOf(trial->second)));
    } else if (type == "optimove") {
        // Counts seconds from the start of 1970: 86400 gives 2 January 1970.
        const DateTime end = DateTime(1970, 1, 1) + TimeSpan::FromSeconds(static_cast<double>(NeedWhole(item, "end_date_ts")));
        tell(Json().Set("TemplateId", NeedWhole(item, "template_id")).Set("EndDate", end.ToText()));
    } else if (type == "feature") {
        tell(Json().Set("Name", TextOf(Need(item, "name"))).Set("Value", TextOf(Need(item, "value"))));
    } else {
        Logger::Log("[ERROR] Unknown event ", type, ": ", item.Write());
    }
}

void send(const Json& reply, const std::string& vipEventName) {
    const Json* content = reply.Find("content");
    Json        trials, contents;
    try {
        if (content && !content->IsList()) throw std::runtime_error("the content is no list");
        if (content)
            for (const Json& item : content->Items()) Publish(item, trials, contents);
    } catch (const std::exception& error) {
        // Items before the faulty one have been published already; only the rest and the summary
        // are dropped.
        return Logger::Log("[ERROR] Zephyn response content has an invalid structure. Exception: ", error.what());
    }
    for (const auto& [key, value] : contents.Members()) trials.Set(key, value);
    // Without any content the summary still comes, as an empty object. A list that brought neither
    // a trial nor a content entry, say only features, gets none.
    const bool hasSummary = !content || !trials.Members().empty();
    if (!vipEventName.empty() && hasSummary)
        EventDispatcher::GlobalInstance().Publish(vipEventName, trials.IsNull() ? Json(Json::Object()) : trials);
}

}  // namespace bowling::ZephynEvents
