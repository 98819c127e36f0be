// The compact score board of games alone.
#pragma once

#include "match/score/PanelScore3LineBase.h"

namespace bowling {

class PanelSingleScore final : public PanelScore3LineBase {
public:
    void Init() override;

private:
    void OnIn(bool isFirstCall) override;

    Ref<PanelScore3LinePlayer> panelScorePlayerMy;
    FIELDS(panelScorePlayerMy)
};

}  // namespace bowling
