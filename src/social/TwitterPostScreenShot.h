// A post on the microblog, with a picture of the screen or without.
#pragma once

#include "core/SceneComponent.h"

namespace engine {
class Json;
}

namespace bowling {

/// Lives as long as its post is on its way, whatever becomes of the screen that offered it. When it is out it claims the reward
/// and reports. One at a time.
class TwitterPostScreenShot final : public SceneComponent {
public:
    /// May the next post show the screen? Once a day.
    static bool CheckCanPost();
    /// The screen as it is in a moment, with the stage and the player's last score. `place`: the screen that offers it; `done`:
    /// it is out.
    static void Capture(const std::string& place, const Action<>& done);
    static void Post(const std::string& text, const std::string& place, const Action<>& done);

private:
    static Ref<TwitterPostScreenShot> Begin(const std::string& place, const Action<>& done);

    void    Wake() override;
    void    OnDisabled() override;
    Routine CaptureAndPost();
    void    Send(const std::string& text, const std::string& picture);
    void    OnFinished(const Json& answer);
    void    End() { Owner()->Destroy(); }

    static inline Ref<TwitterPostScreenShot> current;

    std::string m_place;
    Action<>    m_done;
    bool        m_hasPicture = false;
};

}  // namespace bowling
