#pragma once

#include "core/SceneComponent.h"

namespace bowling {

struct AchievementInfo;
struct WWWObject;

/// Shows the picture of an award on its Picture: from the web the first time, from then on at once.
class AwardIcon final : public SceneComponent {
public:
    void Show(const AchievementInfo& info);

private:
    void OnLoaded(WWWObject& download);

    std::string m_key;  // of the picture that it shows, or waits for
};

}  // namespace bowling
