#pragma once

#include "core/define/Lobby.h"
#include "engine/time/DateTime.h"

#include <string>
#include <vector>

namespace bowling {

/// What the operator has to tell: rows of a table, each on its day of the week and for so many hours, by the server's clock.
class News {
public:
    struct Message {
        int                      id = 0, day = 0, hour = 0, hours = 0;
        std::string              picture;  ///< a texture, or the name of a sprite
        CommonDefine::NoticeMove move     = CommonDefine::NoticeMove::Invalid;
        bool                     isUrgent = false;
        std::string              title, text;  ///< keys
        engine::DateTime         start;        ///< this week's

        /// Began after the player has last looked, and after his account did.
        bool IsUnread() const;
    };

    /// Those that are true now: what is urgent comes first, then the newest.
    static std::vector<Message> Current();
    static void                 Read();
    static void                 Forget();
};

}  // namespace bowling
