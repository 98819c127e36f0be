#pragma once

#include "ui/UIPopupPanel.h"

namespace engine {
class Label;
class Sound;
class Sprite;
}  // namespace engine

namespace bowling {

class PanelPopupAttendSlot;

/// The calendar: today's stamp, what it has brought, and what the other days bring. The server has paid already.
class PanelPopupAttend final : public UIPopupPanel {
private:
    void OnIn(bool isFirstCall) override;
    void OnOut() override;

    std::shared_ptr<Sound> audioStamp;
    Ref<Label>             labelDay, labelCount, labelRemainNextAttendanceTime, labelRemainExpireAttendanceTime;
    Ref<Sprite>            spriteGift;
    FIELDS(audioStamp, labelDay, labelCount, labelRemainNextAttendanceTime, labelRemainExpireAttendanceTime, spriteGift)
};

}  // namespace bowling
