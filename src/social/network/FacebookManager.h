// The game's door to the social network.
#pragma once

#include "core/SceneComponent.h"
#include "engine/services/SocialNetwork.h"

#include <array>
#include <deque>
#include <map>

namespace engine {
class Texture;
}

namespace bowling {

/// Somebody there who has the game.
struct FacebookFriend {
    std::string facebookId, name;
};

/// Somebody there who has not got it yet.
struct FacebookInvitableFriend {
    std::string inviteToken, name;
    bool        isDefaultPicture = true;
    std::string pictureUrl;
};

/// Signs the player in, knows his friends there, looks up names and faces and sends what he writes. To which
/// account a sign-in leads, the account decides: it ends each with OkLogin or CancelLogin.
class FacebookManager : public OVSingleton<FacebookManager> {
public:
    using Ids             = std::vector<std::string>;
    using LoginCallback   = Action<bool>;
    using NameCallback    = Action<bool, const std::string&>;
    using NamesCallback   = Action<bool, const std::vector<std::string>&>;
    using TextureCallback = Action<bool, std::shared_ptr<Texture>>;
    /// Whether it went out, whom the game had chosen, and who of those that got it had been invited before.
    using InviteCallback  = Action<bool, const Ids&, const Ids&>;
    using MessageCallback = Action<bool, const Ids&>;
    using FeedCallback    = Action<bool>;

    /// False if nobody is signed in and there is nothing to wait for: then no answer comes.
    bool Init(const Action<>& done);
    /// `isCheck`: the player asked for it, so he is asked before he leaves his account.
    void Login(const LoginCallback& done, bool isCheck);
    void OkLogin();
    void CancelLogin();

    bool               IsLoggedIn() const;
    std::string        FacebookID() const;
    const std::string& FacebookName() const { return m_facebookName; }
    const std::string& FacebookEmail() const { return m_facebookEmail; }
    bool               IsFacebookCheck() const { return m_isFacebookCheck; }

    // ---- the player's friends there; loaded with each sign-in
    bool                                        IsFriendListLoaded() const { return m_isFriendListLoaded; }
    const std::vector<FacebookFriend>&          AppFriendList() const { return m_appFriend; }
    const std::vector<FacebookInvitableFriend>& InvitableFriendList() const { return m_invitableFriend; }
    /// None if he is no friend, or has not got the game.
    const FacebookFriend* GetAppFriendInfo(const std::string& facebookId) const;

    // ---- names and faces; whoever asks again hears only of the last one
    void GetUserName(const std::string& facebookId, const NameCallback& done);
    /// In their order; who is unknown is left out.
    void GetListUserName(const Ids& ids, const NamesCallback& done);
    /// Answers at once if the picture is there. Whoever has none gets the default one. Ask also for who has no id: that ends the
    /// wait for whoever was in that place before him.
    void GetUserProfileTexture(const std::string& facebookId, const TextureCallback& done);
    /// Faces that nobody waits for any more.
    void ClearUpdateProfileLoadInfo();

    // ---- what the player sends; he can still change his mind. The last one who asked hears the answer.
    /// To friends who have not got the game, by their tokens. Without any the network lets the player pick.
    void InviteFriend(const std::string& message, const Ids& inviteTokens, const InviteCallback& done);
    void SendMsgToFriend(const std::string& title, const std::string& message, const std::string& facebookId,
                         const MessageCallback& done);
    /// To somebody's page; without `to` to the player's own.
    void Feed(SocialNetwork::Post post, const FeedCallback& done);
    /// A friend who sleeps is woken once in a while.
    bool CanFeedToFriend(const std::string& facebookId) const;
    void Save_FeedDayToFriend(const std::string& facebookId);
    /// The game's own page there, in the browser.
    static void FacebookPageLike();

    enum class RESULT_STATE { CANCEL, SUCCESS, ERROR };
    /// What the network's answer to a request or a post says.
    static RESULT_STATE IsSuccess(const std::string& result);

private:
    template <class Callback>
    struct Question {
        std::string facebookId;
        Callback    done;
    };

    /// A face on its way; nobody's while the id is empty.
    struct PictureLookUp {
        void OnPicture(const SocialNetwork::Reply& reply);

        std::string facebookId;
    };

    void LoadUser();
    void OnStarted();
    void OnShown(bool isShown);
    void OnStartNamed(bool, const std::string&);
    void OnStartFriends(bool) { m_initCompleteDelegate(); }
    void OnLoggedIn();
    void OnLoginNamed(bool, const std::string&);
    void OnLoginFriends(bool);
    void GetFriendList(const LoginCallback& done);
    void OnFriends(const SocialNetwork::Reply& reply);
    void OnInvitable(const SocialNetwork::Reply& reply);
    void ForgetFriends();
    void LoadFeedDays();
    void AskName();
    void OnName(const SocialNetwork::Reply& reply);
    void OnNames(const SocialNetwork::Reply& reply);
    void AskPictures();
    void OnPicture(const std::string& facebookId, const SocialNetwork::Reply& reply);
    void OnInvited(const SocialNetwork::RequestReply& reply);
    void OnMessage(const SocialNetwork::RequestReply& reply);
    void OnFeed(const SocialNetwork::Reply& reply);

    std::string                                     m_facebookName, m_facebookEmail;
    bool                                            m_isFacebookCheck = false, m_isFriendListLoaded = false;
    std::vector<FacebookFriend>                     m_appFriend;
    std::vector<FacebookInvitableFriend>            m_invitableFriend;
    std::map<std::string, int>                      m_dictFeedDayToFriend;  // the day when each was woken last
    Ids                                             m_listAddInvite, m_ListUserNameIDs;
    Action<>                                        m_initCompleteDelegate;
    LoginCallback                                   m_loginCompleteDelegate, m_getFriendListDelegate;
    NamesCallback                                   m_getUsersNameDelegate;
    InviteCallback                                  m_inviteFriendCompleteDelegate;
    MessageCallback                                 m_SendMsgToFriendCompleteDelegate;
    FeedCallback                                    m_feedCompleteDelegate;
    std::deque<Question<NameCallback>>              m_qUserNameLoadInfo;
    std::deque<Question<TextureCallback>>           m_qProfileLoadInfos;
    std::array<PictureLookUp, 4>                    m_pictureLookUps;  // more at once would cost a frame
    std::map<std::string, std::shared_ptr<Texture>> m_dictProfileTexture;
};

}  // namespace bowling
