/*
 * Signs the player in and looks up names and faces, each as a chain of callbacks. Init and Login
 * take the same steps, the stored user, then his name, then his friends, and part at the end: the
 * start calls m_initCompleteDelegate, while a login goes to AccountManager::SwitchAccount and
 * stays open until OkLogin or CancelLogin. Names are asked for one at a time from a queue. Faces
 * have several look-ups at once, and their results are kept for the rest of the run.
 */
#include "social/network/FacebookManager.h"

#include "core/TimeHelper.h"
#include "data/AccountInfoManager.h"
#include "data/AccountManager.h"
#include "engine/draw/Texture.h"
#include "engine/formats/Json.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "ui/UIPopupPanelManager.h"

#include <filesystem>

namespace bowling {

/// Smaller ones are no faces.
constexpr int   PictureSize      = 128;
constexpr float LongestLoginWait = 15;
/// Kept while a sign-in that the player asked for has not ended.
constexpr const char* OpenLoginKey = "socialLoginOpen";

static SocialNetwork& Network() { return Service<SocialNetwork>(); }
/// The player's own name is kept from one run to the next.
static std::string UserFile() {
    // The id becomes part of a path, so one that is no plain file name gives an empty path
    // instead.
    const std::string id = Network().UserId();
    return Files::IsPlainName(id) ? Files::CacheFolder() + "/" + id : "";
}

bool        FacebookManager::IsLoggedIn() const { return Network().IsLoggedIn(); }
std::string FacebookManager::FacebookID() const { return Network().UserId(); }

// ---- signing in

bool FacebookManager::Init(const Action<>& done) {
    m_isFacebookCheck = false;  // of a sign-in that the title has overtaken
    // `done` is not even stored here, so the caller has to go on by himself. With somebody signed
    // in already, OnStarted runs before Init returns.
    if (Network().IsReady() && !IsLoggedIn()) return false;
    m_initCompleteDelegate = done;
    if (Network().IsReady())
        OnStarted();
    else
        Network().Start(Bind<&FacebookManager::OnStarted>(this), Bind<&FacebookManager::OnShown>(this));
    return true;
}

/// Whoever left while he was asked whether to leave his game has not said yes.
void FacebookManager::OnStarted() {
    Network().Activate();
    // The key is still set if a sign-in with isCheck was never ended, for example because the game
    // was closed meanwhile. That session was not agreed to, so CancelLogin signs it out before
    // anything of it is loaded.
    if (Preferences::Get(OpenLoginKey, 0)) CancelLogin();
    if (!IsLoggedIn()) return m_initCompleteDelegate();
    LoadUser();
    GetUserName(FacebookID(), Bind<&FacebookManager::OnStartNamed>(this));
}
// Whether the name came does not matter: the start has to report back even if the network answers
// with errors.
void FacebookManager::OnStartNamed(bool, const std::string&) { GetFriendList(Bind<&FacebookManager::OnStartFriends>(this)); }

/// The game stands still while the network's own screens cover it.
void FacebookManager::OnShown(bool isShown) { isShown ? TimeHelper::Resume() : TimeHelper::Pause(); }

void FacebookManager::LoadUser() {
    const auto user = Json::Parse(Files::Read(UserFile()).value_or(""));
    // The stored name serves until the network's answer replaces it, and stays if that fails.
    if (user) m_facebookName = (*user)["name"].Text();
    LoadFeedDays();
}

void FacebookManager::Login(const LoginCallback& done, bool isCheck) {
    m_loginCompleteDelegate = done;
    m_isFacebookCheck       = isCheck;
    // Set before the network is asked, so that the mark is there even if the game ends during the
    // sign-in.
    if (isCheck) Preferences::Set(OpenLoginKey, 1);
    // The next player may be another one, and a list still marked as loaded would pass for his.
    ForgetFriends();
    Network().LogIn({"email", "user_friends"}, Bind<&FacebookManager::OnLoggedIn>(this));
}

void FacebookManager::OnLoggedIn() {
    UIPopupPanelManager::Instance()->CloseTouchDefence();
    if (!IsLoggedIn()) return CancelLogin();
    UIPopupPanelManager::Instance()->SetInputDefenceBlackBack(true, LongestLoginWait);
    LoadUser();
    GetUserName(FacebookID(), Bind<&FacebookManager::OnLoginNamed>(this));
}
void FacebookManager::OnLoginNamed(bool, const std::string&) { GetFriendList(Bind<&FacebookManager::OnLoginFriends>(this)); }
// The login callback and OpenLoginKey are left in place here; the account ends the sign-in later.
void FacebookManager::OnLoginFriends(bool) { AccountManager::Instance()->SwitchAccount(); }

void FacebookManager::OkLogin() {
    m_isFacebookCheck = false;
    Preferences::Erase(OpenLoginKey);
    // Emptied before it is called: `done` may start another Login, and its new callback must not
    // be wiped afterwards.
    std::exchange(m_loginCompleteDelegate, {})(true);
}

void FacebookManager::CancelLogin() {
    m_isFacebookCheck = false;
    Preferences::Erase(OpenLoginKey);
    m_facebookName = m_facebookEmail = "";
    ForgetFriends();
    m_dictFeedDayToFriend.clear();
    std::error_code ignored;
    // Has to come before LogOut, because UserFile is built from the id of whoever is signed in.
    // With the error code a missing file does not throw.
    std::filesystem::remove(UserFile(), ignored);
    Network().LogOut();
    std::exchange(m_loginCompleteDelegate, {})(false);
}

// ---- names

/// Other players' ids come from their games: what is none must not become a part of a question.
static bool IsId(const std::string& facebookId) {
    // "123" passes; "" and "12a" do not.
    return !facebookId.empty() && facebookId.find_first_not_of("0123456789") == facebookId.npos;
}

void FacebookManager::GetUserName(const std::string& facebookId, const NameCallback& done) {
    // An older question of the same asker is silenced but stays in the queue. The front one may be
    // under way, and OnName takes the front for the one that was answered; removing it would give
    // the reply to the wrong question.
    for (auto& question : m_qUserNameLoadInfo)
        if (question.done == done) question.done = nullptr;  // the place on the screen is somebody else's now
    if (!IsId(facebookId)) return done(false, "");
    m_qUserNameLoadInfo.push_back({facebookId, done});
    // With more than one in the queue a request is already out, and OnName goes on with the next.
    if (m_qUserNameLoadInfo.size() == 1) AskName();
}

void FacebookManager::AskName() {
    if (!m_qUserNameLoadInfo.empty())
        Network().Get("/" + m_qUserNameLoadInfo.front().facebookId + "?fields=id,first_name,email",
                      Bind<&FacebookManager::OnName>(this));
}

void FacebookManager::OnName(const SocialNetwork::Reply& reply) {
    const Json        person = Json::Parse(reply.text).value_or(Json());
    const std::string name   = reply.error.empty() ? person["first_name"].Text() : "";
    // Only an answer about the player himself changes his stored data. The email stays in memory;
    // the file gets just the name.
    if (!name.empty() && IsLoggedIn() && person["id"].Text() == FacebookID()) {
        m_facebookName  = name;
        m_facebookEmail = person["email"].Text();
        Files::WriteAtomic(UserFile(), Json().Set("name", name).Write());
    }
    const auto question = std::move(m_qUserNameLoadInfo.front());
    m_qUserNameLoadInfo.pop_front();
    // Before the callback, which may call GetUserName. If the queue is empty, AskName does nothing
    // and the new question, now the only one, asks for itself. The other way round, it would be
    // asked for twice.
    AskName();
    question.done(!name.empty(), name);
}

void FacebookManager::GetListUserName(const Ids& ids, const NamesCallback& done) {
    m_ListUserNameIDs      = ids;
    m_getUsersNameDelegate = done;
    std::string query      = "/?ids=";
    // Ids 1 and 2 give "/?ids=1,2". Addresses are compared, not texts, so an id equal to the first
    // still gets its comma.
    for (const std::string& id : ids) query += (&id == &ids.front() ? "" : ",") + id;
    Network().Get(query, Bind<&FacebookManager::OnNames>(this));
}

void FacebookManager::OnNames(const SocialNetwork::Reply& reply) {
    const Json people = Json::Parse(reply.text).value_or(Json());
    Ids        names;
    // Goes by the ids that were asked for, not by the reply, to keep their order. As unknown ones
    // drop out, a name's position may differ from that of its id.
    if (reply.error.empty())
        for (const std::string& id : m_ListUserNameIDs)
            if (const std::string& name = people[id]["name"].Text(); !name.empty()) names.push_back(name);
    std::exchange(m_getUsersNameDelegate, {})(reply.error.empty(), names);
}

// ---- faces

void FacebookManager::GetUserProfileTexture(const std::string& facebookId, const TextureCallback& done) {
    // Unlike names, these can be removed at once: a look-up holds its own id and does not depend
    // on the queue. It comes before the early answers below, so they too end the older wait.
    std::erase_if(m_qProfileLoadInfos, [&](const auto& question) { return question.done == done; });
    if (const auto known = m_dictProfileTexture.find(facebookId); known != m_dictProfileTexture.end())
        return done(true, known->second);
    if (!IsId(facebookId)) return done(false, AccountInfoManager::Instance()->DefaultProfileTexture);
    m_qProfileLoadInfos.push_back({facebookId, done});
    AskPictures();
}

// Look-ups under way go on, and their pictures are still kept for later.
void FacebookManager::ClearUpdateProfileLoadInfo() { m_qProfileLoadInfos.clear(); }

// Gives each free look-up the first waiting id that no other look-up has. With A, A, B waiting and
// all free, A and B are asked for once each, and both who wait for A share one answer. Once no id
// is left for one look-up, there is none for the rest either.
void FacebookManager::AskPictures() {
    const auto isUnderWay = [this](const std::string& id) {
        return std::ranges::find(m_pictureLookUps, id, &PictureLookUp::facebookId) != m_pictureLookUps.end();
    };
    for (PictureLookUp& lookUp : m_pictureLookUps) {
        if (!lookUp.facebookId.empty()) continue;
        const auto next = std::ranges::find_if(m_qProfileLoadInfos, [&](const auto& one) { return !isUnderWay(one.facebookId); });
        if (next == m_qProfileLoadInfos.end()) return;
        lookUp.facebookId = next->facebookId;
        // The look-up's address goes into the callback. It stays good because the array does not
        // move its elements.
        Network().Get("/" + lookUp.facebookId + "/picture?g&width=128&height=128", Bind<&PictureLookUp::OnPicture>(&lookUp));
    }
}

void FacebookManager::PictureLookUp::OnPicture(const SocialNetwork::Reply& reply) {
    // Emptying the id frees this look-up first, so that AskPictures can use it again within the
    // same call.
    FacebookManager::Instance()->OnPicture(std::exchange(facebookId, {}), reply);
}

/// A picture that failed is not asked for again in this run.
void FacebookManager::OnPicture(const std::string& facebookId, const SocialNetwork::Reply& reply) {
    auto picture = reply.error.empty() ? Texture::Decode(reply.picture) : nullptr;
    // Both sides have to reach 128: a picture of 128 by 127 is replaced by the default one, as is
    // one that cannot be decoded.
    if (!picture || picture->Width() < PictureSize || picture->Height() < PictureSize)
        picture = AccountInfoManager::Instance()->DefaultProfileTexture;
    m_dictProfileTexture.try_emplace(facebookId, picture);
    std::vector<TextureCallback> waiting;
    // The callbacks are collected here and called at the very end. Each may call
    // GetUserProfileTexture, which changes this same queue and would disturb the walk through it.
    // By then the picture is stored, so asking again is answered at once.
    std::erase_if(m_qProfileLoadInfos, [&](const auto& question) {
        if (question.facebookId != facebookId) return false;
        waiting.push_back(question.done);
        return true;
    });
    AskPictures();
    // False tells of a network error only; a picture that was too small comes with true and the
    // default face.
    for (const TextureCallback& done : waiting) done(reply.error.empty(), picture);
}

}  // namespace bowling
