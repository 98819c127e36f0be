// Notices that the machine shows while the game is closed.
#pragma once

#include "core/SceneComponent.h"

namespace bowling {

class PushManager : public OVSingleton<PushManager> {
public:
    /// Only a signed-in player gets them.
    void OnOffEnableLocalPush(bool on) { m_isEnabled = on; }

private:
    bool m_isEnabled = false;
};

}  // namespace bowling
