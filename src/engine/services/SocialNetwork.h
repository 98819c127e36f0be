#pragma once

#include "engine/objects/Action.h"
#include "engine/services/StandIn.h"

namespace engine {

/// The player's friends outside the game.
class SocialNetwork {
public:
    struct Reply {
        std::string error;    ///< empty if all went well
        std::string text;     ///< JSON
        std::string picture;  ///< an image file's bytes, for questions about pictures
    };
    struct RequestReply {
        std::string              error, text;
        std::vector<std::string> to;  ///< who got it
        bool                     isCancelled = false;
    };
    struct Request {
        std::string              text, title, data;
        std::vector<std::string> to;  ///< none: the player picks
    };
    struct Post {
        std::string to, link, linkName, linkCaption, linkDescription, picture, media;
    };

    virtual ~SocialNetwork() = default;
    static std::unique_ptr<SocialNetwork> MakeStandIn();

    /// `shown` tells when the network's own screens cover the game (false) and leave it again (true).
    virtual void        Start(Action<> done, Action<bool> shown) = 0;
    virtual void        Activate()                               = 0;
    virtual bool        IsReady() const                          = 0;
    virtual bool        IsLoggedIn() const                       = 0;
    virtual std::string UserId() const                           = 0;
    /// Afterwards IsLoggedIn tells the outcome.
    virtual void LogIn(const std::vector<std::string>& permissions, Action<> done) = 0;
    virtual void LogOut()                                                          = 0;
    /// The person belongs to another account of the game: the next sign-in may be as somebody else.
    virtual void GiveUp() {}

    virtual void Get(const std::string& query, Action<const Reply&> done)       = 0;
    virtual void Send(const Request& request, Action<const RequestReply&> done) = 0;
    virtual void Share(const Post& post, Action<const Reply&> done)             = 0;
};

}  // namespace engine
