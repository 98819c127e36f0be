// An obstacle of the classic kind.
#pragma once

#include "core/SceneComponent.h"
#include "core/define/Modes.h"

namespace bowling {

class HurdleBase : public SceneComponent {
public:
    CommonDefine::HurdleType hurdleType = CommonDefine::HurdleType::Invalid;

    /// When its set is placed.
    virtual void OnPlay() {}
    void         Play() { OnPlay(); }

    FIELDS(hurdleType)
};

}  // namespace bowling
