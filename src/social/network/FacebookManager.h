// The game's door to the social network.
#pragma once

#include "core/SceneComponent.h"
#include "engine/services/SocialNetwork.h"

#include <deque>
#include <map>

namespace engine {
class Texture;
}

namespace bowling {

/// Signs the player in and looks up names and faces, one at a time. To which account a sign-in leads, the account decides: it
/// ends each with OkLogin or CancelLogin.
class FacebookManager : public OVSingleton<FacebookManager> {
public:
    using LoginCallback   = Action<bool>;
    using NameCallback    = Action<bool, const std::string&>;
    using TextureCallback = Action<bool, std::shared_ptr<Texture>>;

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

    // Whoever asks again hears only of the last one.
    void GetUserName(const std::string& facebookId, const NameCallback& done);
    /// Answers at once if the picture is there. Whoever has none gets the default one.
    void GetUserProfileTexture(const std::string& facebookId, const TextureCallback& done);

private:
    template <class Callback>
    struct Question {
        std::string facebookId;
        Callback    done;
    };

    void LoadUser();
    void OnStarted();
    void OnShown(bool isShown);
    void OnStartNamed(bool, const std::string&);
    void OnLoggedIn();
    void OnLoginNamed(bool, const std::string&);
    void AskName();
    void OnName(const SocialNetwork::Reply& reply);
    void AskPicture();
    void OnPicture(const SocialNetwork::Reply& reply);

    std::string                                     m_facebookName, m_facebookEmail;
    bool                                            m_isFacebookCheck = false;
    Action<>                                        m_initCompleteDelegate;
    LoginCallback                                   m_loginCompleteDelegate;
    std::deque<Question<NameCallback>>              m_qUserNameLoadInfo;
    std::deque<Question<TextureCallback>>           m_qProfileLoadInfos;
    std::map<std::string, std::shared_ptr<Texture>> m_dictProfileTexture;
};

}  // namespace bowling
