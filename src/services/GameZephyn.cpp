/*
 * Queues events about play for the publisher's service, and once a run one about the machine.
 * Login creates the client on first use and sets a deadline; from then on Move, run at the input
 * stage, drives the client. The machine's event waits for an advertising id and goes without one
 * if the deadline passes first. Report and the event bus feed the same queue.
 */
#include "services/GameZephyn.h"

#include "core/OptionManager.h"
#include "data/AccountSwitch.h"
#include "engine/formats/Cipher.h"
#include "engine/formats/Json.h"
#include "engine/loop/Loop.h"
#include "engine/loop/Time.h"
#include "engine/services/Device.h"
#include "engine/storage/Files.h"
#include "engine/storage/Settings.h"
#include "net/web/OVApi.h"
#include "services/GDPRManager.h"
#include "services/analytics/ClientInit.h"
#include "services/analytics/EventDispatcher.h"
#include "services/analytics/Logger.h"
#include "services/analytics/Zephyn.h"

namespace bowling {

/// For the game server and the advertising id together, in seconds.
constexpr float LongestWait = 10;

GameZephyn::GameZephyn() {
    AtStage(Stage::Input, [] { Instance()->Move(); });
    KeepPaceWhile([] { return Instance()->client && Instance()->client->IsSending(); });
    EventDispatcher::GlobalInstance().AddSubscriber("analytics_event", Bind<&GameZephyn::OnModuleEvent>(this));
}
// Defined here, where Zephyn is a complete type, as the unique_ptr needs in order to delete it.
GameZephyn::~GameZephyn() = default;

void GameZephyn::Login(const std::string& gameId) {
    const Zephyn::Service service{OVApi::Instance()->MakeURLFromBaseURL(Settings::Text("ZephynUrl")), Settings::Text("ZephynKey"),
                                  Settings::Text("ZephynHmacKey")};
    if (!client) client = std::make_unique<Zephyn>(service, Files::DataFolder() + "/Zephyn.data");
    // A client from an earlier sign-in is kept, so the address and keys are renewed here and not
    // only in its constructor.
    client->service   = service;
    client->userId    = gameId;
    client->sessionId = ToHex(RandomBytes(8));
    clientInitDue     = Time::Real() + LongestWait;
    // Where consent is asked, the id waits for a separate call of AskAdvertisingId; the deadline
    // above still holds.
    if (!GDPRManager::Instance()->IsGDPRTargetedAds) AskAdvertisingId();
}

void GameZephyn::Logout() {
    if (client) client->userId = client->sessionId = "";
}
static const AccountSwitch::AtLogout logout([] { GameZephyn::Instance()->Logout(); });

// ---- what the machine is, once a run

void GameZephyn::AskAdvertisingId() {
    if (!client || isSendClientInit) return;
    if (!Service<Device>().AskAdvertisingId(Bind<&GameZephyn::OnAdvertisingId>(this))) SendClientInit("", {});
}

/// Not even the id may be told as long as the player has not agreed, where he is asked.
void GameZephyn::OnAdvertisingId(const std::string& id, bool mayBeUsed) {
    const GDPRManager& consent   = *GDPRManager::Instance();
    const bool         hasAgreed = !consent.IsGDPRTargetedAds ||
                           (OptionManager::Instance()->IsTargetedAD() && consent.DueConsent() == CommonDefine::Phase::None);
    // The id is blanked unless both device and player allow it; the device's own setting is passed
    // on either way.
    SendClientInit(mayBeUsed && hasAgreed ? id : "", mayBeUsed);
}

void GameZephyn::SendClientInit(const std::string& deviceId, std::optional<bool> isTrackingEnabled) {
    // The flag takes Queue's result: after a true one a late id is ignored, after a false one Move
    // tries again once the deadline has passed.
    if (!isSendClientInit) isSendClientInit = client->Queue("client_init", ClientInit{deviceId, isTrackingEnabled}.Serialize());
}

void GameZephyn::Move() {
    if (!client) return;
    // After Logout userId is empty, which holds this back until the next Login.
    if (!isSendClientInit && !client->userId.empty() && Time::Real() >= clientInitDue) SendClientInit("", {});
    client->Move();
}

// ---- everything else

void GameZephyn::OnModuleEvent(const std::string&, const Json& event) {
    const std::string type = event["event_name"].Text();
    if (type.empty()) return Logger::Log("[ERROR] The event type is null or empty!");
    if (client) client->Queue(type, event["payload"].Write());
}

void GameZephyn::Report(const std::string& type, std::initializer_list<Field> fields) {
    if (!client) return;
    Json json;
    for (const Field& field : fields) {
        // Numbers have no length to check; text over its limit is logged but still set in full.
        const auto* text = std::get_if<std::string_view>(&field.value);
        json.Set(field.key, text ? Json(*text) : Json(std::get<int>(field.value)));
        if (text && text->size() > field.longest)
            Logger::Log("[WARN ] Field ", field.key, " is too big, maximum size is ", field.longest);
    }
    client->Queue(type, json.Write());
}

}  // namespace bowling
