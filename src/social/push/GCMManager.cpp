/*
 * Registers the device's push token with the operator's server. Wake asks the platform for a
 * token, Registeration stores it, and Setup sends it with the player's id if one is stored by
 * then. Register is a coroutine: it posts encrypted JSON, waits for the reply, and either marks
 * the registration as done or erases the token.
 */
#include "social/push/GCMManager.h"

#include "data/AccountManager.h"
#include "engine/formats/Json.h"
#include "engine/http/Transfer.h"
#include "engine/services/Notices.h"
#include "engine/storage/Preferences.h"
#include "engine/storage/Settings.h"
#include "engine/templates/Scenes.h"
#include "net/web/TextEncryptor.h"
#include "net/web/WebCommon.h"

namespace bowling {

COMPONENT(GCMManager, Component)

constexpr const char *TokenKey = "SaveRegisterId", *DoneKey = "IosDeviceToken";

void GCMManager::Wake() {
    SceneSingleton::Register(this);
    Scenes::Keep(*Owner());
    // Subscribed before asking, or a token delivered at once would be missed.
    Service<Notices>().OnToken += Bind<&GCMManager::Registeration>(this);
    Service<Notices>().Register();
}

void GCMManager::Registeration(const std::string& token) { Preferences::Set(TokenKey, token); }

void GCMManager::Setup(const std::string& gameId, const std::string& serverAddress) {
    if (!Preferences::Get(TokenKey, "").empty()) Run(Register(gameId, serverAddress));
}

/// A token whose registration fails is forgotten: the next one brings another try.
Routine GCMManager::Register(std::string gameId, std::string serverAddress) {
    // The parameters are copies because the routine can outlive the references that Setup was
    // given.
    constexpr float LongestWait = 30;
    Json            about;
    about.Set("Version", ClientVersion::app_bundleVersion)
        .Set("gameCode", Settings::Text("PushGameCode"))
        .Set("guid", gameId)
        .Set("pushId", Preferences::Get(TokenKey, ""))
        .Set("languageCode", ConvertToLanguageCode(Localisation::OfSystem()))
        .Set("GMT", AccountManager::Instance()->GMT);
    const Transfer transfer(
        {.address = serverAddress,
         .form = HttpRequest::Fields{{"data", QS_APIEncryptor::Encrypt(about.Write())}, {"secretKey", Settings::Text("PushKey")}},
         .limit = LongestWait});
    co_await Until([&] { return transfer.IsDone(); });
    const auto text   = transfer.Reply().error.empty() ? QS_APIEncryptor::Decrypt(transfer.Reply().bytes) : std::nullopt;
    const auto answer = Json::Parse(text.value_or(""));
    // Success needs a readable answer whose result is 0. A failed transfer, a reply that cannot be
    // decrypted or a missing result, read as -1, erases the token.
    if (answer && (*answer)["result"].To(-1) == 0)
        Preferences::Set(DoneKey, 1);
    else
        Preferences::Erase(TokenKey);
}

}  // namespace bowling
