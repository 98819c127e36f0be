/*
 * Turns a drag on the ball into the start of a spin. A press begins a drag while control is given,
 * the drag events keep the share of the way that was drawn, and the release either calls the
 * stored callback or just lets the ball slide back. Control and drag are two flags, because
 * control can be taken while the finger is still down.
 */
#include "minigames/slots/PanelSlotMachineHandle.h"

#include "core/AudioManager.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Touches.h"
#include "engine/widgets/Tween.h"
#include "minigames/slots/SlotMachineInfoManager.h"

namespace bowling {

COMPONENT(PanelSlotMachineHandle, Component)

void PanelSlotMachineHandle::Wake() { btnHandle->drag += Bind<&PanelSlotMachineHandle::OnDrag>(this); }

void PanelSlotMachineHandle::Control(const Action<>& pulled) {
    m_pulled    = pulled;
    m_isControl = true;
    handleGuide->SetActive(!m_isDrag);
}

void PanelSlotMachineHandle::StopControl() {
    // Control is cleared before Release(), which then finds isPulled false and starts no spin,
    // however far the ball was drawn. The guide is hidden last, since Release() shows it.
    m_pulled    = {};
    m_isControl = false;
    if (m_isDrag) Release();
    handleGuide->SetActive(false);
}

void PanelSlotMachineHandle::ChangeTicketType(CommonDefine::SlotMachineTicketType type) {
    const bool isFree = type == CommonDefine::SlotMachineTicketType::Free;
    ticketFreeObject->SetActive(isFree);
    ticketCountObject->SetActive(!isFree);
    labelTicketCount->SetText(std::to_string(SlotMachineInfoManager::Instance()->GetTicketCount(type)));
}

void PanelSlotMachineHandle::OnPress(bool isDown) {
    if (isDown && m_isControl) {
        // The ball may still be sliding back from the last release, and that tween would pull
        // against the finger.
        btnHandle->Owner()->Need<Tween>()->Stop();
        m_isDrag    = true;
        m_dragStart = Touches::LastPoint().y;
        m_drawn     = 0;
        handleGuide->SetActive(false);
    }
    if (!isDown && m_isDrag) Release();
}

void PanelSlotMachineHandle::OnDrag() {
    constexpr float Tooth = 0.15f;
    if (!m_isDrag) return;
    const float before = m_drawn, way = handleEndPos->Position().y - handleStartPos->Position().y;
    // Both differences have the same sign when the finger follows the way, so the direction
    // cancels out: with a way of -2, a finger that is 1 lower gives -1 / -2 = 0.5.
    m_drawn = Clamp01((Touches::LastPoint().y - m_dragStart) / way);
    btnHandle->Owner()->SetLocalPosition(Lerp(handleStartPos->LocalPosition(), handleEndPos->LocalPosition(), m_drawn));
    // Sounds when a multiple of 0.15 is passed on the way down: from 0.29 to 0.31 the whole part
    // goes from 1 to 2. The way back is silent.
    if (static_cast<int>(m_drawn / Tooth) > static_cast<int>(before / Tooth))
        AudioManager::Instance()->PlayAudioClip(handleAudioClip, AudioType::Effect);
}

/// A spin starts only here, with what was drawn until now: the next release starts from nothing.
void PanelSlotMachineHandle::Release() {
    constexpr float Enough = 0.65f, WayBack = 0.5f;
    const bool      isPulled = m_isControl && m_drawn >= Enough;
    // Cleared before the callback, so that a StopControl() called from there does not release a
    // second time.
    m_isDrag                 = false;
    m_drawn                  = 0;
    btnHandle->Owner()->Need<Tween>()->MoveTo(handleStartPos->LocalPosition(), WayBack);
    handleGuide->SetActive(true);
    if (!isPulled) return;
    AudioManager::Instance()->PlayAudioClip(slotStartAudioClip, AudioType::Effect);
    m_pulled();
}

}  // namespace bowling
