/*
 * Takes the analytics client through login, consent, two events from another module and logout,
 * and looks for the results in the data file of the client. Login comes before consent on purpose,
 * so that the absence of the first report can be seen before its arrival. Events from elsewhere
 * reach the client through the global dispatcher, not by a direct call.
 */
#include "services/GameZephyn.h"

#include "core/OptionManager.h"
#include "engine/services/StandIn.h"
#include "engine/storage/Files.h"
#include "services/GDPRManager.h"
#include "services/analytics/EventDispatcher.h"
#include "ui/Stage.h"

namespace bowling {
namespace {

class Reporting : public ScreenTest {
protected:
    // Gives the client three frames to write, then searches the whole file; a file that does not
    // exist counts as empty.
    static bool HasReported(const char* words) {
        RunFrames(3);
        return Files::Read(Files::DataFolder() + "/Zephyn.data").value_or("").find(words) != std::string::npos;
    }
};

/// One test, since there is one client a run, which tells of the machine once.
TEST_F(Reporting, TellsWhoHasTheDeviceIfHeAgreesAndWhatOtherModulesDo) {
    GDPRManager&      rules   = *GDPRManager::Instance();
    // A copy of all the rules, put back at the end because the singleton outlives this test.
    const GDPRManager usual   = rules;
    rules.IsGDPRTargetedAds   = true;
    rules.m_PrivacyPolicyType = 1;
    SetMood("Device", Mood::Succeeds);
    GameZephyn::Instance()->Login("7");
    EXPECT_FALSE(HasReported("client_init")) << "only the game server knows whether he has agreed";
    rules.GDPRState = true;
    OptionManager::Instance()->SetTargetedAds(true, false);
    GameZephyn::Instance()->AskAdvertisingId();
    EXPECT_TRUE(HasReported(R"("device_id":"this-machine")"));

    const auto publish = [](const char* event) {
        EventDispatcher::GlobalInstance().Publish("analytics_event", Json::Parse(event).value());
    };
    publish(R"({"payload":{"a":1}})");
    EXPECT_FALSE(HasReported("json {\"a\"")) << "of no type";
    // The event name becomes the type and the payload alone becomes the JSON; the same payload
    // without a name was dropped above.
    publish(R"({"event_name":"sale","payload":{"a":1}})");
    EXPECT_TRUE(HasReported("type sale\njson {\"a\":1}"));
    GameZephyn::Instance()->Logout();
    rules = usual;
}

}  // namespace
}  // namespace bowling
