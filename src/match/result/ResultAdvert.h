// The film that may come between two games.
#pragma once

#include "core/SceneComponent.h"

namespace bowling {

/// Lives beside the phase that shows the results.
class ResultAdvert final : public SceneComponent {
public:
    /// Asks for a film if one is due; true if it was asked for.
    bool Request();

    Event<> ended;

private:
    void Wake() override;
    void Ask(bool isAllowed);
    void OnEnded(const std::string& placement, bool isSkipped);
    bool IsDue() const;

    int  m_lastAdPlayCount = 0;  // games of this sign-in when the last one was shown
    bool m_isRequested     = false;
};

}  // namespace bowling
