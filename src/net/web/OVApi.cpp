/*
 * Builds the requests to the web API and sends them one after another. The request methods collect
 * parameters for Request, which queues them; NextRequest encrypts the front entry and gives it to
 * the WWWManager, and OnLoaded decrypts the reply, calls back and starts the next. While
 * m_currentRequestInfo is set, nothing else leaves the queue. The sign-ins of ProvePerson go to
 * the WWWManager directly, beside the queue. Addresses are completed by MakeURLFromBaseURL, which
 * also decides where HTTPS is required.
 */
#include "net/web/OVApi.h"

#include "engine/formats/Cipher.h"
#include "engine/storage/Credentials.h"
#include "engine/storage/Settings.h"
#include "engine/time/WallClock.h"
#include "net/web/CrossPromotionManager.h"
#include "net/web/TextEncryptor.h"
#include "net/web/WWWManager.h"

namespace bowling {

namespace {

using ApiType = OVApi::ApiType;

/// In the order of ApiType.
constexpr const char* Pages[] = {
    "VersionCheck", "CheckFacebookUserType", "CheckUserType",  "Registration",   "NewLogin",       "BuyEquip_Char",
    "EquipChar",    "BuyEquip_Ball",         "EquipBall",      "BuyEquip_Pin",   "EquipPin",       "BuyEquip_Lane",
    "EquipLane",    "LoginFacebook",         "SwitchAccount",  "PromotionInfos", "PromotionEvent", "GiftBoxRecv",
    "GiftBoxSend",  "GiftBoxCheck",          "DormantAccount", "StoreOrder"};

// NextRequest and OnLoaded both ask here, so a reply is decrypted with the encryptor that its
// request was encrypted with.
const TextEncryptor& EncryptorOf(ApiType type) { return type == ApiType::VersionCheck ? VersionEncryptor : OVPacketEncryptor; }

/// The host of a plain HTTP address; empty for all others.
std::string_view PlainHost(std::string_view address) {
    constexpr std::string_view Plain = "http://";
    if (!address.starts_with(Plain)) return {};
    address = address.substr(Plain.size());
    address = address.substr(0, address.find_first_of("/?#"));
    // In "localhost:1@elsewhere" the host is what follows the '@'. Cutting at the colon would
    // leave "localhost", so such a text is returned whole and matches none of the local hosts.
    return address.find('@') == address.npos ? address.substr(0, address.find(':')) : address;  // never takes a name for a host
}
bool StartsAsNumber(std::string_view host, std::string_view start) {
    return host.starts_with(start) && host.find_first_not_of("0123456789.") == host.npos;
}
bool IsPrivateNetwork(std::string_view address) { return StartsAsNumber(PlainHost(address), "192.168."); }
bool IsThisMachine(std::string_view address) {
    return PlainHost(address) == "localhost" || StartsAsNumber(PlainHost(address), "127.");
}

/// Account ids must not cross the open net readable: whoever knows one is that player.
std::string Secured(const std::string& address) {
    // An empty PlainHost means that the address is not plain HTTP, and it is then returned as it
    // is.
    const bool mustChange = !PlainHost(address).empty() && !IsThisMachine(address) && !IsPrivateNetwork(address);
    // Replaces the four letters of "http" and keeps the rest, a port included.
    return mustChange ? "https" + address.substr(4) : address;
}

}  // namespace

OVApi::OVApi() : m_baseUrl(Settings::Text("WebApiUrl")) {}

// ---- the requests

void OVApi::VersionCheck(int clientVersion, const std::map<eServerType, int>& dicResourceVersion, const std::string& uid,
                         ResponseCallback callback) {
    Json::List versions;
    for (const auto& [type, version] : dicResourceVersion)
        versions.push_back(
            Json::Object{{OVPacketKey::ServerType, static_cast<int>(type)}, {OVPacketKey::ResourceVersion, version}});
    Request(ApiType::VersionCheck,
            {{OVPacketKey::AppID, 8},
             {OVPacketKey::ClientVersion, clientVersion},
             {OVPacketKey::StoreType, Settings::Number("StoreType")},
             {OVPacketKey::UID, uid},
             {OVPacketKey::ResourceVersion, 0},
             {OVPacketKey::ArrResourceVersion, std::move(versions)},
             {OVPacketKey::ClientBundleVersion, ClientVersion::app_bundleVersion}},
            callback);
}

void OVApi::CheckUserType(const std::string& uid, ResponseCallback callback) {
    Request(ApiType::CheckUserType, {{OVPacketKey::UID, uid}}, callback);
}

void OVApi::Registration(ResponseCallback callback) {
    // Carries no UID, unlike the other requests built here.
    Request(ApiType::Registration,
            {{OVPacketKey::Name, ""},
             {OVPacketKey::NickName, ""},
             {OVPacketKey::ProfileURL, ""},
             {OVPacketKey::StoreType, Settings::Number("StoreType")},
             {OVPacketKey::LanguageCode, ConvertToLanguageCode(Localisation::OfSystem())}},
            callback);
}

void OVApi::Login(const std::string& uid, ResponseCallback callback) {
    // The client version is the constant webServerVersion, whereas VersionCheck sends the number
    // that its caller passes.
    Request(ApiType::Login,
            {{OVPacketKey::UID, uid},
             {OVPacketKey::StoreType, Settings::Number("StoreType")},
             {OVPacketKey::LanguageCode, ConvertToLanguageCode(Localisation::OfSystem())},
             {OVPacketKey::ProfileURL, ""},
             {OVPacketKey::LocalTime, WallClock::Now().ToText()},
             {OVPacketKey::ClientVersion, ClientVersion::webServerVersion},
             {OVPacketKey::ClientBundleVersion, ClientVersion::app_bundleVersion}},
            callback);
}

void OVApi::LoginFacebook(const std::string& uid, const std::string& facebookId, const std::string& name,
                          const std::string& email, ResponseCallback callback) {
    ProvePerson(uid, "social", facebookId);
    Request(ApiType::LoginFacebook,
            {{OVPacketKey::UID, uid},
             {OVPacketKey::FacebookUID, facebookId},
             {OVPacketKey::NickName, name},
             {OVPacketKey::EMailAddress, email}},
            callback);
}

void OVApi::SwitchAccount(bool over_write, const std::string& uid, const std::string& facebookId, const std::string& name,
                          ResponseCallback callback, EACCOUNT_SWITCH_TYPE switchType, const std::string& appleId) {
    Json::Object parameters{{OVPacketKey::UID, uid}};
    // An empty id adds no field and shows no proof. With both ids given, two sign-ins are handed
    // to the loader before the one request is queued.
    if (!facebookId.empty()) {
        ProvePerson(uid, "social", facebookId);
        parameters.emplace_back(OVPacketKey::FacebookUID, facebookId);
        parameters.emplace_back(OVPacketKey::NickName, name);
    }
    parameters.emplace_back(OVPacketKey::IsOverWriteBeforeAccount, over_write);
    parameters.emplace_back(OVPacketKey::AccountSwitchType, static_cast<int>(switchType));
    if (!appleId.empty()) {
        ProvePerson(uid, "apple", appleId);
        parameters.emplace_back(OVPacketKey::AppleID, appleId);
    }
    Request(ApiType::SwitchAccount, std::move(parameters), callback);
}

void OVApi::DormantAccount(const std::string& uid, int pid, ResponseCallback callback) {
    Request(ApiType::DormantAccount, {{OVPacketKey::UID, uid}, {OVPacketKey::PID, pid}}, callback);
}

void OVApi::PromotionEvent(const CPM_EventRequest& eventInfo, ResponseCallback callback) {
    // Indexed by CPM_EventType and must keep its order: LevelUp is 2 and picks the third name.
    constexpr const char* names[] = {"Regist", "Login", "LevelUp", "Tutorial"};
    Request(ApiType::PromotionEvent,
            {{"EventType", names[static_cast<int>(eventInfo.EventType)]},
             {OVPacketKey::UID, eventInfo.UID},
             {"Value", eventInfo.Value}},
            callback);
}

/// The requests name people of other networks, and names prove nothing. The networks' stand-ins have no servers, so ours knows
/// their people: there this machine shows the secret that it has for the person, just before the request.
void OVApi::ProvePerson(const std::string& uid, const char* network, const std::string& person) {
    // The network is part of the key, so the same id in two networks has two secrets, as in
    // "social/42" and "apple/42".
    const std::string key    = std::string(network) + "/" + person;
    std::string       secret = Credentials::Get(key);
    // The first call for a person makes a secret of 16 random bytes and stores it; later calls on
    // this machine must show the same one.
    if (secret.empty()) Credentials::Put(key, secret = ToHex(RandomBytes(16)));
    WWWManager* loader = WWWManager::Instance();
    for (const auto& [name, value] :
         {std::pair<const char*, std::string>("uid", uid), {"network", network}, {"person", person}, {"secret", secret}})
        loader->WWWRequest().AddPostData(name, value);
    // No callback is passed, so this class does not hear how the sign-in ended.
    loader->LoadTitleWWWAsync(DownLoadTypes::None, MakeURLFromBaseURL("people/SignIn"), {.isRequest = true, .isTimeCheck = true});
}

// ---- the queue

void OVApi::Request(ApiType type, Json::Object parameters, ResponseCallback callback) {
    // The download stays null until NextRequest has sent the entry.
    m_qRequestInfos.push_back({type, std::move(parameters), callback, nullptr});
    NextRequest();
}

void OVApi::NextRequest() {
    // May be called at any time: it does nothing while a request is under way or the queue is
    // empty.
    if (m_currentRequestInfo || m_qRequestInfos.empty()) return;
    m_currentRequestInfo = std::make_shared<RequestInfo>(std::move(m_qRequestInfos.front()));
    m_qRequestInfos.pop_front();

    const ApiType type    = m_currentRequestInfo->type;
    // The version check has its own address in the settings, while the others are named by their
    // type: Login gives "NewLogin.aspx".
    const auto    page    = type == ApiType::VersionCheck ? Settings::Text("VersionCheckUrl")
                                                          : Pages[static_cast<size_t>(type)] + std::string(".aspx");
    // Each type has its own count, which operator[] starts at 0: the first Login ends in
    // "?CallCount=0", the second in "?CallCount=1".
    const auto    address = MakeURLFromBaseURL(page) + "?CallCount=" + std::to_string(m_dictApiCallCount[type]++);
    WWWManager*   loader  = WWWManager::Instance();
    loader->WWWRequest().AddHeaderData("Content-Type", "application/x-www-form-urlencoded");
    // All parameters travel as one encrypted JSON text in a single form field.
    loader->WWWRequest().AddPostData(OVPacketKey::MSG, EncryptorOf(type).Encrypt(Json(m_currentRequestInfo->dictParam).Write()));
    // OnLoaded recognises its reply by this pointer, so it must be stored before the reply is
    // delivered.
    m_currentRequestInfo->download = loader->LoadTitleWWWAsync(
        DownLoadTypes::None, address, {.isRequest = true, .onCallback = Bind<&OVApi::OnLoaded>(this), .isTimeCheck = true});
}

void OVApi::OnLoaded(WWWObject& download) {
    // This copy keeps the request and its callback alive even if the callback calls StopAll.
    const auto info = m_currentRequestInfo;
    // Replies to requests that StopAll has dropped end here, even when a newer request is already
    // under way.
    if (!info || info->download.get() != &download) return;

    // A failed download and a text that cannot be decrypted both become an empty text, so the
    // callback is still called and the queue moves on.
    const std::string text  = download.IsSuccess() ? EncryptorOf(info->type).Decrypt(download.www->text()).value_or("") : "";
    const Json        reply = Json::Parse(text).value_or(Json());
    // The request still counts as current here, so whatever the callback requests is queued and
    // leaves with NextRequest below, unless the callback has called StopAll first.
    info->responseCallback(reply[OVPacketKey::Result].To<bool>(), reply[OVPacketKey::ErrorCode].To<int>(), text);
    if (m_currentRequestInfo == info) m_currentRequestInfo = nullptr;  // the callback may have dropped it and made others
    NextRequest();
}

void OVApi::StopAll() {
    // Cleared before the loader is stopped, so that a reply delivered meanwhile finds no request
    // and is ignored.
    m_currentRequestInfo = nullptr;
    m_qRequestInfos.clear();
    WWWManager::Instance()->StopTitleWWW();
}

// ---- addresses

void OVApi::SetBaseUrl(const std::string& url) {
    if (!IsPrivateNetwork(m_baseUrl)) m_baseUrl = url;
    // Done even if the old address was kept. The empty page gives the base with exactly one slash
    // at its end.
    WWWManager::Instance()->SetBaseWebPath(MakeURLFromBaseURL(""));  // pictures that tables name without a host lie there
}

std::string OVApi::MakeURLFromBaseURL(const std::string& requestURL) const {
    // An address that brings its own protocol does not use the base at all.
    if (WWWManager::IsProtocolPath(requestURL)) return Secured(requestURL);
    const size_t baseEnd   = m_baseUrl.find_last_not_of('/') + 1,
                 pageStart = std::min(requestURL.find_first_not_of('/'), requestURL.size());
    return Secured(m_baseUrl.substr(0, baseEnd)) + "/" + requestURL.substr(pageStart);
}

}  // namespace bowling
