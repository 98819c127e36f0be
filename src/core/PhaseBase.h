// One step of the game's flow: title, lobby, a match, its result. Exactly one is active at a time.
#pragma once

#include "core/CommonDefine.h"
#include "core/SceneComponent.h"

namespace bowling {

class PhaseBase : public SceneComponent {
public:
    void Init() { OnInit(); }
    void Enter();
    void Leave(CommonDefine::Phase next);

    bool IsEnter() const { return m_isEnter; }
    /// How often it was entered since the start; the first entry sees 1.
    int PhaseCount() const { return m_phaseCount; }

protected:
    virtual void OnInit()                           = 0;
    virtual void OnEnter()                          = 0;
    virtual void OnLeave(CommonDefine::Phase phase) = 0;

private:
    bool m_isEnter    = false;
    int  m_phaseCount = 0;
};

}  // namespace bowling
