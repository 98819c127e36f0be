/*
 * Takes the player from the start of the game to the lobby, his first game or a due consent. A
 * table of states drives it: NextState enters the following state and calls its enter function,
 * and Step calls the update function of the current one. Answers from servers either move on
 * directly or set m_bNextState, which an update function picks up. A step that fails mostly ends
 * in Disconnect, which halts the machine and lets the player choose between a retry and offline
 * play.
 */
#include "startup/title/PhaseTitle.h"

#include "core/AudioManager.h"
#include "core/DownloadAssetManager.h"
#include "core/ErrorManager.h"
#include "core/GameManager.h"
#include "core/PhaseManager.h"
#include "core/ResourceManager.h"
#include "core/ShardConfigInfo.h"
#include "core/TimeHelper.h"
#include "core/UILocalizationManager.h"
#include "core/define/Modes.h"
#include "core/define/Preferences.h"
#include "data/AccountManager.h"
#include "data/equipment/EquipmentManager.h"
#include "engine/canvas/Sprites.h"
#include "engine/storage/Credentials.h"
#include "engine/storage/Preferences.h"
#include "match/phases/PhaseOfflineGame.h"
#include "modes/challenge/WeeklyChallengeUI.h"
#include "modes/stages/StageManager.h"
#include "net/game/OVNetwork.h"
#include "net/web/OVApi.h"
#include "net/web/WWWManager.h"
#include "services/GDPRManager.h"
#include "services/native/RateManager.h"
#include "social/network/FacebookManager.h"
#include "social/network/GameCenterManager.h"
#include "social/network/IOSLoginManager.h"
#include "social/network/PanelPopupAppleLogin.h"
#include "social/push/PushManager.h"
#include "startup/lobby/PhaseMainmenu.h"
#include "startup/title/PanelTitle.h"
#include "startup/title/TitleTables.h"
#include "ui/Patience.h"
#include "ui/PopupUI.h"
#include "ui/PrefabManager.h"
#include "ui/UIPopupPanelManager.h"

namespace bowling {

COMPONENT(PhaseTitle, PhaseBase)

using CommonDefine::Phase;

/// For so long the title waits for other networks, in seconds; then it goes on without them.
constexpr float LongestSocialWait = 10;

/// Index and number of a state are the same.
const PhaseTitle::StateData PhaseTitle::m_stateData[] = {
    {State::TitleIntro, &PhaseTitle::ShowTitle, &PhaseTitle::SignInToGames},
    {State::FacebookInit, &PhaseTitle::StartSocialNetwork, &PhaseTitle::WaitForSocialNetwork},
    {State::VersionCheck, &PhaseTitle::CheckVersion, &PhaseTitle::WaitForPatch},
    {State::LoadResource, &PhaseTitle::LoadPacks, nullptr},
    {State::LoadScript, &PhaseTitle::BeginTables, &PhaseTitle::UpdateNextState},
    {State::WebFacebookLogin, &PhaseTitle::NextState, nullptr},
    {State::CheckUserType, &PhaseTitle::CheckUserType, nullptr},
    {State::Registration, &PhaseTitle::Registration, nullptr},
    {State::Login, &PhaseTitle::Login, &PhaseTitle::UpdateNextState},
    {State::FacebookLogin, &PhaseTitle::LinkSocialNetwork, &PhaseTitle::WaitForLink},
    {State::AppleLogin, &PhaseTitle::LinkApple, &PhaseTitle::WaitForApple},
    {State::GameServerLogin, &PhaseTitle::ConnectToServer, &PhaseTitle::WaitForServer},
    {State::Connected, &PhaseTitle::Connect, nullptr},
};

void PhaseTitle::OnEnter() {
    // Text that is not a number leaves the former limit as it was. WaitForServer uses the same
    // limit.
    if (float seconds = 0; ReadValue(LocalMgr::Get("TimeOutMaxTime"), seconds)) WWWManager::_cfTimeOutMaxTime = seconds;
    // These flags are reset here and not in PlayTitle, so they outlive a restart of the title
    // within one visit: the panel is not played twice, a version reset is not repeated, and a
    // known user type is not asked for again.
    m_bStart = m_isReset = m_isRegistered = m_isNewUser = m_isCheckedUserType = false;
    AudioManager::Instance()->Initialize();
    UIPopupPanelManager::Instance()->Init();
    PhaseMainmenu::SetState(PhaseMainmenu::State::Menu);
    UIPopupPanelManager::Instance()->CloseTouchDefence();
    PlayTitle();
}

void PhaseTitle::OnLeave(Phase) { panelTitle->OutNow(); }

void PhaseTitle::PlayTitle() {
    // Old requests and routines are stopped before the states begin anew; an answer meant for the
    // earlier run could otherwise push the new one ahead.
    WWWManager::Instance()->StopAllLoadWWW();
    OVApi::Instance()->StopAll();
    StopAll();
    m_bNextState = false;
    ChangeState(State::TitleIntro);
    // Called by hand, because NextState calls the enter function only of states that follow
    // another.
    ShowTitle();
}

// ---- the machine ---------------------------------------------------------------------------------------------------

void PhaseTitle::Step() {
    panelTitle->SetProgress(Progress());
    // Connect may have opened popups, so the phase is left only when the popup manager reports
    // that it is through with them.
    if (m_currentState == State::Connected && UIPopupPanelManager::IsProcessed()) Exit();
    // None has no row in the table and must not be used as an index.
    if (m_currentState == State::None) return;
    if (const auto update = m_stateData[static_cast<size_t>(m_currentState)].update) (this->*update)();
}

float PhaseTitle::Progress() const {
    constexpr float Patch = 0.4f, Tables = 0.8f;
    const auto      state = static_cast<float>(m_currentState), last = static_cast<float>(State::GameServerLogin);
    const auto      loaded = static_cast<float>(m_iTables) / static_cast<float>(TitleTables().size());
    if (m_currentState < State::VersionCheck) return 0;
    if (m_currentState == State::VersionCheck) return Patch * (m_isPatchNeeded ? ResourceManager::Instance()->PatchProcess() : 0);
    if (m_currentState <= State::LoadScript) return Patch + (Tables - Patch) * loaded;
    return Tables +
           (1 - Tables) * (state - static_cast<float>(State::LoadScript)) / (last - static_cast<float>(State::LoadScript));
}

// The state is changed before its enter function runs, because that function may itself call
// NextState. Several states can thus pass within one call, for instance when the user type is
// known and the account registered.
void PhaseTitle::NextState() {
    const auto next = static_cast<size_t>(m_currentState) + 1;
    if (next >= std::size(m_stateData)) return;
    ChangeState(m_stateData[next].state);
    if (const auto enter = m_stateData[next].enter) (this->*enter)();
}

void PhaseTitle::ChangeState(State state) {
    m_currentState = state;
    // Waiting limits count from here, so each state starts with its full time.
    m_stateTime    = TimeHelper::realtimeSinceStartup();
    panelTitle->PlayState(state);
    ErrorManager::Instance()->SetErrorState(static_cast<int>(state));
}

// For work that ends in a routine or an answer: the next state is then entered from Step. Taking
// the flag clears it, so one signal moves the machine one state.
void PhaseTitle::UpdateNextState() {
    if (std::exchange(m_bNextState, false)) NextState();
}

/// A consent that is due comes first; then new players bowl, all others go to the lobby.
void PhaseTitle::Exit() {
    const Phase consent = GDPRManager::Instance()->DueConsent();
    // The account's own count is asked as well, so that someone who has played the tutorial is not
    // sent through it again.
    const bool  isFirst = m_isNewUser && AccountManager::Instance()->BeginnerTutorialCount == 0;  // not only on this device
    const Phase next    = consent != Phase::None ? consent : isFirst ? Phase::GameReady : Phase::Mainmenu;
    // Stage and mode must stand before the game phase begins. They are left alone when a consent
    // comes first, even for a new player.
    if (next == Phase::GameReady) {
        StageManager::Instance()->SetStageIndex(ShardConfigInfo::Instance()->BeginnerStageID(), CommonDefine::StageObjectKeys::My,
                                                EquipmentManager::Instance()->CurrentLaneId());
        GameManager::Instance()->ChangeGameMode(CommonDefine::GameMode::OneOnOne);
    }
    PhaseManager::Instance()->ChangePhase(next);
}

// ---- the states ----------------------------------------------------------------------------------------------------

void PhaseTitle::ShowTitle() {
    // PlayTitle may come here again after a restart, while the panel is already up.
    if (!std::exchange(m_bStart, true)) UIPopupPanelManager::Play(panelTitle);
}

// This is the update function of TitleIntro, so it runs at the first Step after the title was
// started. The game service is not waited for.
void PhaseTitle::SignInToGames() {
    GameCenterManager::Instance()->Init();
    NextState();
}

void PhaseTitle::StartSocialNetwork() {
    // False moves on at once. Otherwise the machine stays until OnSocialNetwork is called or
    // WaitForSocialNetwork loses patience.
    if (!FacebookManager::Instance()->Init(Bind<&PhaseTitle::OnSocialNetwork>(this))) NextState();
}
void PhaseTitle::OnSocialNetwork() {
    // An answer may come after the wait was given up; without this check it would skip whatever
    // state is current by then.
    if (m_currentState == State::FacebookInit) NextState();
}
void PhaseTitle::WaitForSocialNetwork() {
    if (StateTime() > LongestSocialWait) NextState();
}

// Text that cannot be parsed becomes an empty value, so callers test the fields they need instead
// of handling a parse error.
static Json Read(const std::string& text) { return Json::Parse(text).value_or(Json()); }

void PhaseTitle::CheckVersion() {
    // Cleared before the request goes out, since WaitForPatch looks at both flags at every Step
    // and would act on those of an earlier run.
    m_isVersionCheckResponse = m_isPatchNeeded = false;
    const ResourceManager& files               = *ResourceManager::Instance();
    // Which of the three servers applies is known only from the reply, so the versions for all of
    // them are sent.
    OVApi::Instance()->VersionCheck(ClientVersion::webServerVersion,
                                    {{eServerType::eServerType_Dev, files.ResourceDevVersion()},
                                     {eServerType::eServerType_Real, files.ResourceRealVersion()},
                                     {eServerType::eServerType_Review, files.ResourceReviewVersion()}},
                                    AccountManager::Instance()->UID, Bind<&PhaseTitle::OnVersion>(this));
}

void PhaseTitle::OnVersion(bool isSuccess, int code, const std::string& text) {
    const Json reply = Read(text);
    if (!isSuccess) return OnVersionCheckFailed(code, reply);
    const std::string& address = reply[OVPacketKey::LoginServerURL].Text();
    const Json &       newest = reply[OVPacketKey::ResourceVersion], &server = reply[OVPacketKey::ServerType];
    // The rest cannot work without these three fields, so a reply lacking one counts as a failure.
    if (address.empty() || !newest.IsWhole() || !server.IsWhole()) return Disconnect();

    ResourceManager& files = *ResourceManager::Instance();
    const auto       type  = static_cast<eServerType>(server.To<uint8_t>());
    // A function and not a value: it is asked again after Forget, when the files' versions may
    // have changed.
    const auto       mine  = [&] {
        return type == eServerType::eServerType_Real     ? files.ResourceRealVersion()
                      : type == eServerType::eServerType_Review ? files.ResourceReviewVersion()
                                                                : files.ResourceDevVersion();
    };
    if (mine() != newest.To<int>()) {  // or he would see other prices than those that he pays
        files.Forget();
        ShardConfigInfo::Instance()->Renew();  // the game may have been open for longer
    }
    std::vector<std::string> addresses;
    for (const Json& file : reply[OVPacketKey::ArrResourceFileURL].Items()) addresses.push_back(file.Text());
    // Only an older state is patched, and only if there is something to fetch: 12 against 15 is,
    // 15 against 12 is not.
    m_isPatchNeeded = mine() < newest.To<int>() && !addresses.empty();
    if (m_isPatchNeeded) files.ProcessPatch(type, newest.To<int>(), addresses);
    // The address comes from the reply, so this must happen before the account requests of the
    // later states.
    OVApi::Instance()->SetBaseUrl(address);
    // Set on this path alone. After a failure the flag stays false, and WaitForPatch does not move
    // on.
    m_isVersionCheckResponse = true;
}

void PhaseTitle::WaitForPatch() {
    const ResourceManager& files = *ResourceManager::Instance();
    // Waits for the reply first, and then for the patch if one was started; only after that does a
    // failed patch count.
    if (!m_isVersionCheckResponse || (m_isPatchNeeded && files.IsPatching())) return;
    if (m_isPatchNeeded && files.IsPatchFailed()) return Disconnect();
    NextState();
}

void PhaseTitle::LoadPacks() {
    DownloadAssetManager::Instance()->Preload();
    NextState();
}

void    PhaseTitle::BeginTables() { Run(LoadTables()); }
Routine PhaseTitle::LoadTables() {
    // At 50 frames a second 100 tables would take at least 2 seconds, at 250 only 0.4. The
    // destructor restores the usual rate when the routine ends.
    struct Hurry {  // a frame for each of them, but no waiting in between
        Hurry() { SetTargetFrameRate(250); }
        ~Hurry() { SetTargetFrameRate(50); }
    } const hurry;
    // The counter is a member because Progress reads it between the frames to move the bar.
    for (m_iTables = 0; m_iTables < TitleTables().size(); ++m_iTables) {
        co_await NextFrame();
        TitleTables()[m_iTables]();
    }
    // One of each sheet that the lobby draws: they are decoded while the servers answer.
    for (const char* sprite : {"chip", "alarm", "ball-0", "flag-us", "IconCash5"}) SpriteArt::Find(sprite);
    co_await NextFrame();
    // UpdateNextState sees this at the next Step and enters the following state from there.
    m_bNextState = true;
}

// ---- the account on the web

/// The account that the server did not know any more: it had lost its books, or had them from an older copy.
constexpr const char*                LostAccountKey = "lostAccount";
// The remembered id belongs to one player; after a change of account it must not be tried for the
// next.
static const AccountSwitch::AtChange change([] { Credentials::Erase(LostAccountKey); });

void PhaseTitle::CheckUserType() {
    const std::string &uid = AccountManager::Instance()->UID, lost = Credentials::Get(LostAccountKey);
    // Without an id there is nothing to ask, and m_isRegistered stays false, so Registration asks
    // the server for a new one.
    if (m_isCheckedUserType || uid.empty()) return NextState();
    // A lost account takes precedence over the one that replaced it; OnLostAccount falls back to
    // the present one if the server still does not know it.
    if (!lost.empty()) return OVApi::Instance()->CheckUserType(lost, Bind<&PhaseTitle::OnLostAccount>(this));
    OVApi::Instance()->CheckUserType(uid, Bind<&PhaseTitle::OnUserType>(this));
}
/// Who played on while the server's books were lost has his game again when they are back.
void PhaseTitle::OnLostAccount(bool isSuccess, int code, const std::string& text) {
    AccountManager& account = *AccountManager::Instance();
    // A reply without a type reads as -1 and so does not pass for an existing account.
    const bool      isKnown = Read(text)[OVPacketKey::UserType].To<int>(-1) == static_cast<int>(eUserType::Existing);
    // The server has answered but does not have the old account back, so the present one is
    // checked as usual.
    if (isSuccess && !isKnown) return OVApi::Instance()->CheckUserType(account.UID, Bind<&PhaseTitle::OnUserType>(this));
    if (isSuccess) {
        account.SetOldInstaller();
        account.SetUID(Credentials::Get(LostAccountKey));
    }
    // The reply serves for the restored account too, which saves a second request. A failed
    // request also comes here and ends in Disconnect.
    OnUserType(isSuccess, code, text);
}
void PhaseTitle::OnUserType(bool isSuccess, int, const std::string& text) {
    const Json type = Read(text)[OVPacketKey::UserType];
    if (!isSuccess || !type.IsWhole()) return Disconnect();
    // Whoever registered here and got no further has not seen the game yet.
    const bool hasBeenIn = Preferences::Get(CommonDefine::playerpref_ConnectCount, 0) > 0;
    m_isCheckedUserType  = true;
    // Any other type is sent on to Registration, which gives the player a new id.
    m_isRegistered       = type.To<int>() == static_cast<int>(eUserType::Existing);
    // An existing account with a connect count of 0 on this device counts as new as well, though
    // it is not registered again.
    m_isNewUser          = type.To<int>() == static_cast<int>(eUserType::New) || !hasBeenIn;
    NextState();
}

void PhaseTitle::Registration() {
    if (m_isRegistered) return NextState();
    OVApi::Instance()->Registration(Bind<&PhaseTitle::OnRegistered>(this));
}
void PhaseTitle::OnRegistered(bool isSuccess, int, const std::string& text) {
    const std::string uid = Read(text)[OVPacketKey::UID].Text();
    if (!isSuccess || uid.empty()) return Disconnect();
    // The id lost first is kept: if A was replaced by B and B is lost in turn, A stays remembered.
    // The old id has to be read before SetUID replaces it. At a first start both are empty and
    // nothing is stored.
    const std::string known = Credentials::Get(LostAccountKey), lost = known.empty() ? AccountManager::Instance()->UID : known;
    AccountManager::Instance()->SetUID(uid);
    if (!lost.empty()) Credentials::Put(LostAccountKey, lost);
    m_isRegistered = m_isNewUser = true;
    NextState();
}

void PhaseTitle::Login() { OVApi::Instance()->Login(AccountManager::Instance()->UID, Bind<&PhaseTitle::OnLogin>(this)); }
void PhaseTitle::OnLogin(bool isSuccess, int code, const std::string& text) {
    const Json reply = Read(text);
    if (!isSuccess) return OnSignInFailed(code, reply);
    // Yields the game server to connect to, or nothing if the reply cannot be used.
    // ConnectToServer needs m_server, so the machine goes on only after it is set.
    const auto server = ApplyWebSignIn(reply, m_isNewUser);
    if (!server) return Disconnect();
    m_server     = *server;
    m_bNextState = true;
}

// ---- people of other networks: nobody waits for them for long

void PhaseTitle::LinkSocialNetwork() {
    const FacebookManager& network = *FacebookManager::Instance();
    if (network.IsLoggedIn())
        OVApi::Instance()->LoginFacebook(AccountManager::Instance()->UID, network.FacebookID(), network.FacebookName(),
                                         network.FacebookEmail(), Bind<&PhaseTitle::OnLinked>(this));
    else
        m_bNextState = true;
}
void PhaseTitle::OnLinked(bool isSuccess, int, const std::string& text) {
    // WaitForLink may have moved on already; a late reply must then neither change the account nor
    // skip a state.
    if (m_currentState != State::FacebookLogin) return;
    const FacebookManager& network = *FacebookManager::Instance();
    const std::string      uid     = Read(text)[OVPacketKey::UID].Text();
    // A failed link does not hold up the start. If FacebookLogin returns false, the state stays
    // until the account counts as linked or the time is up.
    if (!isSuccess || uid.empty() ||
        AccountManager::Instance()->FacebookLogin(false, uid, network.FacebookID(), network.FacebookName(), 0, 0))
        NextState();
}
void PhaseTitle::WaitForLink() {
    const bool hasGivenUp = !FacebookManager::Instance()->IsLoggedIn() || StateTime() > LongestSocialWait;
    // The flag is tested first so that it is cleared in any case; left standing, it would end the
    // Apple question at once.
    if (std::exchange(m_bNextState, false) || AccountManager::Instance()->IsFacebookLogin() || hasGivenUp) NextState();
}

void PhaseTitle::LinkApple() {
    const IOSLoginManager& maker = *IOSLoginManager::Instance();
    const bool isAsked = maker.isAppleLoginSupport() && maker.ServerAppleuser && ShardConfigInfo::Instance()->IsAppleLoginPopup();
    // An account already signed in with Apple gets neither the flag nor the popup. WaitForApple
    // then finds the popup closed and goes on.
    if (!isAsked)
        m_bNextState = true;
    else if (!AccountManager::Instance()->IsIOSLogin())
        UIPopupPanelManager::PlayPopup(Prefabs().panelPopupAppleLogin());
}
/// Whoever closes the question goes on without it.
void PhaseTitle::WaitForApple() {
    const auto popup    = Prefabs().panelPopupAppleLogin();
    // A popup still queued behind another is not active yet, but must not be taken for one that
    // the player has closed.
    const bool isClosed = !popup->_activeSelf() && !UIPopupPanelManager::IsQueued(popup);
    // There is no time limit here: the question stays until it is answered or closed.
    if (!m_bNextState && !AccountManager::Instance()->IsAppleAccount && !isClosed) return;
    if (!isClosed) popup->Out();
    m_bNextState = false;
    NextState();
}

// ---- the game server

void PhaseTitle::ConnectToServer() {
    OVNetwork& network = *OVNetwork::Instance();
    // A connection left from an earlier run is dropped first, as id and server may be others now.
    if (network.IsConnected()) network.Disconnect();
    network.Connect(AccountManager::Instance()->UID, m_server.ip, m_server.port);
}
void PhaseTitle::WaitForServer() {
    const OVNetwork& network = *OVNetwork::Instance();
    const float      limit   = WWWManager::_cfTimeOutMaxTime;
    if (network.IsLogin()) {
        // The target is 1 in this state, so the gauge must pass 0.99. The time limit no longer
        // matters once the login has succeeded.
        if (panelTitle->HasCaughtUp()) NextState();  // else the title only flashes past
    } else if (network.CurrentNetState() == OVNetwork::NetState::Disconnected || (limit > 0 && StateTime() > limit)) {
        Disconnect();
    }
}

/// At some sign-ins players without a person of the social network hear of it.
static bool IsLoginAdDue() {
    const AccountManager& account = *AccountManager::Instance();
    const int             count   = account.ConnectCount;
    // Due at sign-ins 3, 7, 10, 15, 20 and so on by fives, but not at 5.
    return ShardConfigInfo::Instance()->CanShowFacebookMainBanner() && !account.IsFacebookLogin() &&
           (count == 3 || count == 7 || (count >= 10 && count % 5 == 0));
}

void PhaseTitle::Connect() {
    RateManager::Instance();  // begins to count starts and play time
    PushManager::Instance()->OnOffEnableLocalPush(true);
    // Step notices the end of the popups and calls Exit; nothing here changes the phase.
    panelTitle->Out();
    // Patience is asked last, so nothing is taken from it at sign-ins where the ad is not due.
    if (IsLoginAdDue() && Patience::Take(Patience::Wish)) PopupUI::OpenFacebookLoginAd();
    WeeklyChallengeUI::OnSignIn();
}

// ---- when a step fails ---------------------------------------------------------------------------------------------

void PhaseTitle::Disconnect() {
    // Logged before the state changes, or the number of the failed state would be lost.
    LogWarning("the title cannot go on after state ", static_cast<int>(m_currentState));
    // Comes before the connection is cut: with None, Step no longer runs WaitForServer, which
    // would answer the cut with another Disconnect.
    ChangeState(State::None);
    OVNetwork::Instance()->Disconnect();
    PopupUI::OpenNoNetwork(Bind<&PhaseTitle::Retry>(this), Bind<&PhaseTitle::PlayOffline>(this));
}

void PhaseTitle::OnVersionCheckFailed(int code, const Json& reply) {
    switch (static_cast<eVersionCheckErrorCode>(code)) {
        case eVersionCheckErrorCode::Failed_Unknow:  // of the data files: the built-in ones are known
            // The versions are reset once in a visit to this phase. If the server objects again,
            // the start fails instead of going round in circles.
            if (std::exchange(m_isReset, true)) return Disconnect();
            ResourceManager::Instance()->ResetVersion();
            return PlayTitle();
        // The state remains VersionCheck without a response, so WaitForPatch keeps waiting and the
        // game goes no further behind the popup.
        case eVersionCheckErrorCode::Failed_LowClientVersion: return PopupUI::OpenUpdatePopup();
        case eVersionCheckErrorCode::Failed_ClosedServer:
            // The times of the closure go to the popup as the server sent them, and its callback
            // starts the title from the beginning.
            return PopupUI::OpenServerMaintenance(
                reply[OVPacketKey::ClosedServerText].Text(), reply[OVPacketKey::ClosedServerBeginUtcTime].To<int>(),
                reply[OVPacketKey::ClosedServerEndUtcTime].To<int>(), Bind<&PhaseTitle::PlayTitle>(this));
        default: Disconnect();
    }
}

/// A banned player can only ask why, and leave.
void PhaseTitle::OnSignInFailed(int code, const Json& reply) {
    if (static_cast<eWebErrorCode>(code) != eWebErrorCode::Failed_HavePenalty) return Disconnect();
    // Stops the machine without Disconnect, so no offer to retry or play offline appears beside
    // the ban notice.
    ChangeState(State::None);
    AccountManager::Instance()->PID = reply[OVPacketKey::PID].To<int>();
    // The sum is optional in the reply; without it the known value stays.
    if (const Json* price = reply.Find(OVPacketKey::TotalPayment)) AccountManager::Instance()->PurchasePrice = price->To<int>();
    const auto type = reply[OVPacketKey::BanType].To<uint8_t>();
    // The type picks the text by its key: 3 looks up Popup_BanType_3.
    PopupUI::OpenBanNotice(LocalMgr::Get("Popup_BanType_" + std::to_string(type)), Bind<&PhaseTitle::AskSupport>(this),
                           Bind<&PhaseTitle::EndGame>(this));
}

// Does not restart the states itself, but leaves that way to the logout of AccountManager.
void PhaseTitle::Retry() { AccountManager::Instance()->Logout(); }
void PhaseTitle::PlayOffline() { PhaseOfflineGame::StartOffline(); }

}  // namespace bowling
