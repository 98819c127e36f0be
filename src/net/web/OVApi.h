// The client of the operator's web API: the version check, the account's way to a sign-in, and promotion events.
#pragma once

#include "core/SceneComponent.h"
#include "engine/formats/Json.h"
#include "net/web/WebCommon.h"

#include <deque>

namespace bowling {

struct CPM_EventRequest;
struct WWWObject;

/// Sends one request at a time, in the order in which they were made. Each callback comes once, in a later frame, unless
/// StopAll was called in between.
class OVApi : public OVSingleton<OVApi> {
public:
    /// Success is what the server says; without an answer the code is 0 and the text empty.
    using ResponseCallback = Action<bool, int, const std::string&>;

    enum class ApiType {
        VersionCheck,
        CheckFacebookUserType,
        CheckUserType,
        Registration,
        Login,
        BuyEquipChar,
        EquipChar,
        BuyEquipBall,
        EquipBall,
        BuyEquipPin,
        EquipPin,
        BuyEquipLane,
        EquipLane,
        LoginFacebook,
        SwitchAccount,
        PromotionInfos,
        PromotionEvent,
        GiftBoxRecv,
        GiftBoxSend,
        GiftBoxCheck,
        DormantAccount,
        StoreOrder
    };

    void VersionCheck(int clientVersion, const std::map<eServerType, int>& dicResourceVersion, const std::string& uid,
                      ResponseCallback callback);
    void CheckUserType(const std::string& uid, ResponseCallback callback);
    void Registration(ResponseCallback callback);
    void Login(const std::string& uid, ResponseCallback callback);
    void LoginFacebook(const std::string& uid, const std::string& facebookId, const std::string& name, const std::string& email,
                       ResponseCallback callback);
    /// With a social id, an Apple id or both.
    void SwitchAccount(bool over_write, const std::string& uid, const std::string& facebookId, const std::string& name,
                       ResponseCallback callback, EACCOUNT_SWITCH_TYPE switchType, const std::string& appleId);
    void DormantAccount(const std::string& uid, int pid, ResponseCallback callback);
    void PromotionEvent(const CPM_EventRequest& eventInfo, ResponseCallback callback);
    /// For the pages that need no more than their keys.
    void Request(ApiType type, Json::Object parameters, ResponseCallback callback);

    /// The address of all pages but the version check. One in a private network stays: a developer has set it.
    void               SetBaseUrl(const std::string& url);
    const std::string& BaseUrl() const { return m_baseUrl; }
    /// The whole address of a page. Plain HTTP becomes HTTPS, except on this machine and in a private network.
    std::string MakeURLFromBaseURL(const std::string& requestURL) const;
    /// Nobody hears of the requests made so far.
    void StopAll();

private:
    friend OVSingleton;
    struct RequestInfo {
        ApiType                          type;
        Json::Object                     dictParam;
        ResponseCallback                 responseCallback;
        std::shared_ptr<const WWWObject> download;  // once it is sent: tells its reply from those to dropped requests
    };

    OVApi();
    void ProvePerson(const std::string& uid, const char* network, const std::string& person);
    void NextRequest();
    void OnLoaded(WWWObject& download);

    std::string                  m_baseUrl;
    std::map<ApiType, int>       m_dictApiCallCount;
    std::deque<RequestInfo>      m_qRequestInfos;
    std::shared_ptr<RequestInfo> m_currentRequestInfo;
};

}  // namespace bowling
