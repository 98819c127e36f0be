// Frames around what a beginner is to notice.
#pragma once

#include "core/SceneComponent.h"

namespace bowling {

NAMED_ENUM(TutorialHint, MyProfile, Equipment, SizeUp, NoGutter, RivalProfile, Max)

/// One hint at a time; whoever has touched the thing is not told again in this match.
class PanelGameTopTutorial final : public SceneComponent {
public:
    using Type = TutorialHint;

    void Init() { m_OneClick.fill(true); }
    void SetTutorial(Type eType, float fDelayTime);
    void OffTutorial(Type eType);
    void Stop() { SetActive(false); }

private:
    void Step() override { ShowFrame(); }
    void OnTutorial() { m_isDue = true; }
    void ShowFrame();

    std::vector<Ref<Object>>                         frameTutorialObject;  // by type
    std::array<bool, static_cast<size_t>(Type::Max)> m_OneClick{};         // may still be shown
    Type                                             m_eType = Type::MyProfile;
    bool                                             m_isDue = false;

    FIELDS(frameTutorialObject)
};

}  // namespace bowling
