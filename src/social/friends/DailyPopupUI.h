// What the lobby offers a player with friends, once a day: to invite more of them, or to send them hearts.
#pragma once

#include "core/SceneComponent.h"
#include "core/define/Lobby.h"

#include <map>

namespace bowling {

class DailyPopupUI : public OVSingleton<DailyPopupUI> {
public:
    /// What was offered today before this start.
    void Init();
    /// Whoever stands at such a place has come to rest; nothing opens for a player without the social network.
    static void Open(CommonDefine::DailyLocation location) { Instance()->OpenOnce(location); }

private:
    enum class Kind { InviteFromMenu, SendHearts, InviteFromChallenge };

    void OpenOnce(CommonDefine::DailyLocation location);
    /// False if it is not offered again today.
    bool Offer(Kind kind);
    void BeginDay(int today);

    std::map<int, int> m_dictDayCount;  // times offered, by kind
    int                m_nHistoryDayCount = 0;
};

}  // namespace bowling
