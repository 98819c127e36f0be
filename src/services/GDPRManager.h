// Which privacy rules apply to the player.
#pragma once

#include "core/SceneComponent.h"

namespace bowling {

class GDPRManager : public OVSingleton<GDPRManager> {
public:
    bool IsGDPROn            = false;  ///< those of Europe
    bool IsCCPA              = false;  ///< those of California
    int  m_PrivacyPolicyType = 0;      ///< of the prompt: 1 Europe, 2 California, 3 elsewhere

    // ---- answered already?
    bool GDPRState = false, m_isCCPAPrivacyPolicy = false, m_isBasicPrivacyPolicy = false;
};

}  // namespace bowling
