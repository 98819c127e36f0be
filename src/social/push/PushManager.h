// Notices that the machine shows while the game is closed.
#pragma once

#include "core/SceneComponent.h"

namespace bowling {

/// Whoever puts the game away is reminded of what waits for him, and after a day or more that he has been away. Coming back
/// cancels all of it.
class PushManager final : public SceneComponent, public SceneSingleton<PushManager> {
public:
    struct PushInfo {
        float       remainTime = 0;   ///< seconds from now
        const char* message    = "";  ///< a key
    };

    /// Only a signed-in player gets them.
    static void OnOffEnableLocalPush(bool on) { m_bEnableLocalPush = on; }

private:
    void Wake() override;
    void OnAppPaused(bool paused) override;
    void OnAppQuit() override;
    void CancelAll();
    void Schedule();
    void Add(const std::vector<PushInfo>& reminders);

    inline static bool m_bEnableLocalPush = false;
    int                m_PushID           = 0;  ///< of the next one
};

}  // namespace bowling
