#pragma once

#include "core/SceneComponent.h"
#include "core/define/Minigames.h"

namespace engine {
class Label;
class Sound;
class Widget;
}  // namespace engine

namespace bowling {

/// The ball that starts a spin: one draws it down and lets go.
class PanelSlotMachineHandle final : public SceneComponent {
public:
    /// From now on it can be pulled; `pulled` is called when it was drawn far enough.
    void Control(const Action<>& pulled);
    void StopControl();
    void ChangeTicketType(CommonDefine::SlotMachineTicketType type);

private:
    void Wake() override;
    void OnPress(bool isDown);
    void OnDrag();
    void Release();

    Ref<Widget>            btnHandle;
    Ref<Object>            handleStartPos, handleEndPos, handleGuide, ticketFreeObject, ticketCountObject;
    Ref<Label>             labelTicketCount;
    std::shared_ptr<Sound> handleAudioClip, slotStartAudioClip;

    Action<> m_pulled;
    bool     m_isControl = false, m_isDrag = false;
    float    m_dragStart = 0;  // where the finger went down, in the world
    float    m_drawn     = 0;  // of the whole way, 0 to 1

    FIELDS(btnHandle, handleStartPos, handleEndPos, handleGuide, ticketFreeObject, ticketCountObject, labelTicketCount,
           handleAudioClip, slotStartAudioClip)
    OPERATIONS(OnPress)
};

}  // namespace bowling
