// The first step of the game: what is set up once a run.
#pragma once

#include "core/CommonDefine.h"
#include "core/PhaseBase.h"

namespace bowling {

class PhaseInitialize final : public PhaseBase {
    void    OnInit() override {}
    void    OnEnter() override;
    void    OnLeave(CommonDefine::Phase) override {}
    Routine GoOn();
};

}  // namespace bowling
