#pragma once

#include "engine/formats/Json.h"
#include "engine/objects/Action.h"
#include "engine/services/StandIn.h"

namespace engine {

/// Short public posts of the player, with a picture.
class Microblog {
public:
    Event<const std::string&> OnLoggedIn;     ///< the player's name there
    Event<const std::string&> OnLoginFailed;  ///< the reason
    Event<const Json&>        OnPosted;       ///< holds "text"
    Event<const std::string&> OnPostFailed;   ///< the reason

    virtual ~Microblog() = default;
    static std::unique_ptr<Microblog> MakeStandIn();  ///< logged out; posts go to files in the data folder

    virtual void Start(const std::string& key, const std::string& secret)   = 0;
    virtual bool IsLoggedIn() const                                         = 0;
    virtual void ShowLogin()                                                = 0;
    virtual void Post(const std::string& text, const std::string& pngBytes) = 0;
};

}  // namespace engine
