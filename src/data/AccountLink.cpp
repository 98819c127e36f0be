/*
 * Links the account to a Facebook or Apple person through a chain of web API requests whose
 * replies arrive in member callbacks. The first request asks whose account the person has. If the
 * reply names the current account, the person is entered locally and a second request registers
 * him; if it names another, the player changes over, after a question where he had asked for the
 * sign-in himself. The base class runs this sequence and the two derived classes supply the
 * network's data and hooks. The switch type is shared state: it goes out with each request and
 * decides what a cancel has to undo.
 */
#include "data/AccountLink.h"

#include "core/CommonDefine.h"
#include "core/PhaseManager.h"
#include "core/UILocalizationManager.h"
#include "data/AccountManager.h"
#include "net/game/OVNetwork.h"
#include "net/web/CrossPromotionManager.h"
#include "social/friends/FriendManager.h"
#include "social/network/FacebookManager.h"
#include "social/network/IOSLoginManager.h"
#include "ui/PopupUI.h"
#include "ui/UIPopupPanelManager.h"

namespace bowling {

/// How long the input stays blocked while the player changes over, in seconds.
constexpr float LongestSwitch = 15;

static AccountManager& Mine() { return *AccountManager::Instance(); }
static void            Notice(const std::string& text, const Action<>& ok, const Action<>& cancel = {}) {
               PopupUI::OpenNotice(LocalMgr::Get("PanelPopupFail_Notice"), text, ok, cancel);
}
/// A text that tells how far the other account is.
static std::string Compare(const char* key, int level, int64_t chip) {
    return LocalMgr::Get(key, level, CommonDefine::NumberToString(static_cast<float>(chip), false, true));
}

// ---- the road

void AccountLink::Ask() {
    if (!Mine().IsLoggedIn || !CanAsk()) return;
    // Only a player who asked for the sign-in himself is told of a general failure; otherwise the
    // flag stays false and TellFailure says nothing.
    m_isAwaited = IsCheck();
    UIPopupPanelManager::Instance()->SetInvokeTouchDefenceDelegate(Bind<&AccountLink::TellFailure>(this));
    Send(false, Mine().UID, Bind<&AccountLink::OnAsked>(this));
}

/// Once, and not in a match.
void AccountLink::TellFailure() {
    const bool isBowling = PhaseManager::Instance()->IsInGamePhase(true, false, false);
    // The exchange runs whether or not a match is on, so a failure during a match is dropped and
    // not told afterwards.
    if (std::exchange(m_isAwaited, false) && !isBowling) Notice(LocalMgr::Get("ERROR_FAILED"), {});
}

void AccountLink::OnAsked(bool isSuccess, int errorCode, const std::string& responseData) {
    const Json reply = Json::Parse(responseData).value_or(Json());
    // Level and chips are read before the result is checked, because a refusal can need them too,
    // for the text that describes the other account.
    const int  level = reply[OVPacketKey::ActorLevel].To<int>();
    const auto chip  = reply[OVPacketKey::Chip].To<int64_t>();
    if (isSuccess) {
        m_isAwaited = false;
        Login(true, reply[OVPacketKey::UID].Text(), Who(), level, chip);
        return;
    }
    UIPopupPanelManager::Instance()->CloseTouchDefence();
    const auto code = static_cast<eWebErrorCode>(errorCode);
    if (code == m_otherAccount || code == m_otherPerson) {
        // Nothing has been taken over at this point. With None, the Cancel behind the notice's
        // button does not call Forget.
        m_eAccountSwitchType = EACCOUNT_SWITCH_TYPE::None;
        if (code == m_otherAccount) OnTaken();
        Notice(code == m_otherPerson ? LocalMgr::Get(m_texts.otherPerson) : Compare(m_texts.otherAccount, level, chip),
               Bind<&AccountLink::Cancel>(this));
    } else {
        TellFailure();
    }
    // Reached after each refusal, with or without a notice. AppleLink withdraws its sign-in here,
    // while FacebookLink keeps the empty default.
    OnRefused();
}

// Returns true only if uid is the current account; false means that the player is changing over or
// is being asked. With isSwitchAccount the result comes before the server has confirmed the link,
// which OnLinked handles. Without it the person is accepted at once and no further request is
// sent.
bool AccountLink::Login(bool isSwitchAccount, const std::string& uid, const Person& person, int level, int64_t chip) {
    UIPopupPanelManager::Instance()->CloseTouchDefence();
    m_CheckUID = uid;
    if (uid != Mine().UID) {
        if (!IsCheck()) return Mine().ChangeAccount(uid), false;
        m_eAccountSwitchType = EACCOUNT_SWITCH_TYPE::AlreadyAccount;
        Notice(Compare(m_texts.confirm, level, chip), Bind<&AccountLink::Confirm>(this), Bind<&AccountLink::Cancel>(this));
        return false;
    }
    Take(person);
    if (!isSwitchAccount) return Accept(), true;
    // Must be set before Send, which passes it on to the web API. It also lets Cancel see that
    // Take has run and has to be undone if the request fails.
    m_eAccountSwitchType = EACCOUNT_SWITCH_TYPE::NewAccount;
    Send(false, uid, Bind<&AccountLink::OnLinked>(this));
    return true;
}

void AccountLink::OnLinked(bool isSuccess, int, const std::string&) {
    if (!isSuccess) return Cancel();
    Announce();
    Accept();
}

void AccountLink::Confirm() {
    UIPopupPanelManager::Instance()->SetInputDefenceBlackBack(true, LongestSwitch);
    m_isAwaited = true;
    // Here over_write is true, unlike in the other two requests, and the uid is the one that Login
    // stored before it put the question.
    Send(true, m_CheckUID, Bind<&AccountLink::OnConfirmed>(this));
}

void AccountLink::OnConfirmed(bool isSuccess, int, const std::string& responseData) {
    const std::string uid = Json::Parse(responseData).value_or(Json())[OVPacketKey::UID].Text();
    // A success without a uid counts as a failure, since there would be no account to change to.
    if (!isSuccess || uid.empty()) {
        UIPopupPanelManager::Instance()->CloseTouchDefence();
        TellFailure();
        return Cancel();
    }
    m_isAwaited = false;
    // Both hooks run before ChangeAccount, while the old account is still the current one.
    Accept();
    OnLeaving();
    Mine().ChangeAccount(uid);
}

void AccountLink::Cancel() {
    // The type is reset and its old value tested in one step. Only NewAccount means that Take has
    // changed the account; after AlreadyAccount there is nothing to forget.
    if (std::exchange(m_eAccountSwitchType, EACCOUNT_SWITCH_TYPE::None) == EACCOUNT_SWITCH_TYPE::NewAccount) Forget();
    m_CheckUID.clear();
    Refuse();
}

// ---- the social network

FacebookLink::FacebookLink()
    : AccountLink({"FB_Connect_Confirm", "FB_Connect_Ban", "FB_Connect_Ban_1"},
                  eWebErrorCode::Failed_AlreadyOtherAccountFacebookIDUse, eWebErrorCode::Failed_AlreadyOtherFacebookIDUse) {}

static FacebookManager& Social() { return *FacebookManager::Instance(); }

bool                FacebookLink::CanAsk() const { return Social().IsLoggedIn(); }
AccountLink::Person FacebookLink::Who() const { return {Social().FacebookID(), Social().FacebookName()}; }
bool                FacebookLink::IsCheck() const { return Social().IsFacebookCheck(); }
void                FacebookLink::Accept() { Social().OkLogin(); }
void                FacebookLink::Refuse() { Social().CancelLogin(); }
void                FacebookLink::OnTaken() { Service<SocialNetwork>().GiveUp(); }

void FacebookLink::Send(bool over_write, const std::string& uid, const OVApi::ResponseCallback& done) const {
    OVApi::Instance()->SwitchAccount(over_write, uid, Who().id, Who().name, done, m_eAccountSwitchType, "");
}

void FacebookLink::Take(const Person& person) {
    // Stays false until OnPicture has set the picture, which is requested last.
    Mine().IsFacebookProfileLoadComplete = false;
    Mine().FacebookID                    = person.id;
    Mine().IsFacebookAccount             = true;
    Mine().Name                          = person.name;
    Social().GetUserProfileTexture(person.id, Bind<&FacebookLink::OnPicture>(this));
}
void FacebookLink::OnPicture(bool, std::shared_ptr<Texture> picture) {
    // The link may have been undone while the picture was on its way. Forget empties the id, so a
    // late picture does not replace the default one.
    if (!Mine().IsFacebookLogin()) return;
    Mine().SetProfileTexture(picture);
    Mine().IsFacebookProfileLoadComplete = true;
}
void FacebookLink::Forget() {
    Mine().FacebookID        = "";
    Mine().IsFacebookAccount = false;
    // Take has overwritten the name, so it goes back to the game id, the name that an account gets
    // at login.
    Mine().Name              = Mine().GameID();
    Mine().SetProfileTexture(nullptr);
}

void FacebookLink::Announce() const {
    FriendManager::Instance()->UpdateFriendInfo();
    OVNetwork::Instance()->NotifyFacebookLogin(Who().id, Who().name);
    CrossPromotionManager::Instance()->SendPromotionEvent(CPM_EventType::Login);
}

// ---- the maker of the machine

AppleLink::AppleLink()
    : AccountLink({"Apple_Connect_Confirm", "Apple_Connect_Ban", "Apple_Connect_Ban_1"},
                  eWebErrorCode::Failed_AlreadyOtherAccountAppleIDUse, eWebErrorCode::Failed_AlreadyOtherAppleIDUse) {}

static IOSLoginManager& Apple() { return *IOSLoginManager::Instance(); }

bool                AppleLink::CanAsk() const { return !Apple().IsLoggedIn; }
AccountLink::Person AppleLink::Who() const { return {Apple().AppleID, Apple().AppleName}; }
bool                AppleLink::IsCheck() const { return Apple().CheckAppleLogin; }
void                AppleLink::Accept() { Apple().OkLogin(); }
void                AppleLink::Refuse() { Apple().CancelLogin(); }
void                AppleLink::OnRefused() { Refuse(); }

/// The social network's person belongs to the account that he leaves: the title would lead him back there.
void AppleLink::OnLeaving() {
    if (Social().IsLoggedIn()) Social().CancelLogin();
}

void AppleLink::Send(bool over_write, const std::string& uid, const OVApi::ResponseCallback& done) const {
    // The person's id goes into the last argument and the third stays empty, the reverse of
    // FacebookLink.
    OVApi::Instance()->SwitchAccount(over_write, uid, "", Who().name, done, m_eAccountSwitchType, Who().id);
}

// Leaves name and picture alone, unlike FacebookLink, so Forget has only the flag and the id to
// reset.
void AppleLink::Take(const Person& person) {
    Mine().IsAppleAccount = true;
    Mine().IOSID          = person.id;
}
void AppleLink::Forget() {
    Mine().IsAppleAccount = false;
    Mine().IOSID          = "";
}

}  // namespace bowling
