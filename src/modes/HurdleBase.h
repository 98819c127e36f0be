// An obstacle of the classic kind.
#pragma once

#include "core/CommonDefine.h"
#include "core/SceneComponent.h"

namespace bowling {

class HurdleBase : public SceneComponent {
public:
    CommonDefine::HurdleType hurdleType = CommonDefine::HurdleType::Jump;

    FIELDS(hurdleType)
};

}  // namespace bowling
