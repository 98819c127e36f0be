// Says whose turn it is; mine only when time is getting short.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class BowlingPlayer;

class PanelTurnText final : public UIPopupPanel {
public:
    void Play(const BowlingPlayer* bowlingPlayer);

private:
    void    OnOut() override { StopAll(); }
    Routine ShowMineLate();

    Ref<Object> myTurnObject, rivalTurnObject;
    FIELDS(myTurnObject, rivalTurnObject)
};

}  // namespace bowling
