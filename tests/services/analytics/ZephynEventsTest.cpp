/*
 * Passes answers of the service to the sender and compares, as one text, what the subscribers of
 * five event names hear. The items of an answer are told one by one in their order, and a summary
 * under the name of the event follows if there is something to sum up. The expected texts
 * therefore fix the order as well as the content.
 */
#include "services/analytics/ZephynEvents.h"

#include "services/analytics/EventDispatcher.h"

#include <gtest/gtest.h>

namespace bowling {
namespace {

struct Ear {
    void        Hear(const std::string& name, const engine::Json& value) { heard += name + value.Write() + "\n"; }
    std::string heard;
};

TEST(ZephynEvents, WhatTheServiceAnswersIsToldItemByItem) {
    // Static because the global dispatcher keeps a callback to it and nothing here unsubscribes.
    static Ear ear;
    for (const char* name : {"cms", "norva", "optimove", "feature", "client_init"})
        EventDispatcher::GlobalInstance().AddSubscriber(name, engine::Bind<&Ear::Hear>(&ear));
    const auto answer = [](const char* content, const char* event = "client_init") {
        // Emptied first, so that the result holds just what this one call has caused.
        ear.heard.clear();
        ZephynEvents::send(engine::Json::Parse(content).value(), event);
        return ear.heard;
    };
    EXPECT_EQ(answer("{}", ""), "");
    EXPECT_EQ(answer("{}"), "client_init{}\n");
    // The first item names no trial and is passed over; in the second the key t1 is the trial and
    // its value the group.
    EXPECT_EQ(answer(R"({"content":[{"type":"norva"},{"type":"norva","t1":"B"}]})"),
              "norva{\"Trial\":\"t1\",\"Group\":\"B\"}\nclient_init{\"t1\":\"B\"}\n");
    // Both values for the same key are told, but the summary keeps the last one, 2.
    EXPECT_EQ(answer(R"({"content":[{"type":"cms","model":"m","segment":1},{"type":"cms","model":"m","segment":2}]})"),
              "cms{\"Key\":\"m\",\"Value\":1}\ncms{\"Key\":\"m\",\"Value\":2}\nclient_init{\"m\":2}\n");
    // 86400 seconds are one day after the start of 1970, written with the month first.
    EXPECT_EQ(answer(R"({"content":[{"type":"optimove","template_id":7,"end_date_ts":86400}]})"),
              "optimove{\"TemplateId\":7,\"EndDate\":\"01/02/1970 00:00:00\"}\n")
        << "no summary without a trial or content";
    EXPECT_EQ(answer(R"({"content":[{"type":"cms","model":"m","segment":1},{"type":"feature","name":"f"}]})"),
              "cms{\"Key\":\"m\",\"Value\":1}\n")
        << "the rest makes no sense";
}

}  // namespace
}  // namespace bowling
