/*
 * Runs a popup from its opening to its switching off. In and BackIn switch the panel on and start
 * a clip; Out and BackOut merely mark it as closing and start another, and Step switches it off
 * once that clip has ended. Show counts every opening in m_timesShown, by which OutNow and
 * ReopenedBy notice that a hook or an answer has opened the panel again.
 */
#include "ui/UIPopupPanel.h"

#include "engine/clips/ClipPlayer.h"
#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/ScrollView.h"
#include "ui/UIPopupPanelManager.h"

namespace bowling {

COMPONENT(UIPopupPanel, Component)

void UIPopupPanel::Show() {
    SetActive(true);
    Return();
    m_isFirstOut = m_isOutTold = false;  // a close may still be under way
    ++m_timesShown;
    if (AnimationObject())
        animationObject->Restore();  // what the last out-clip has left would stay, if the in-clip is another one's
}

/// Whoever opens a list anew begins at its top, wherever he left it. Cards that are paged sideways know their own place.
void UIPopupPanel::BeginLists() {
    for (ScrollView* list : Owner()->GetAllBelow<ScrollView>(Among::All)) {
        if (list->axis != Axis::Vertical) continue;
        list->StopMomentum();
        list->MoveTo(list->Owner()->LocalPosition() + Vec3(list->ClipOffset()));
    }
}

void UIPopupPanel::In() {
    // Asked before Show, which switches the panel on and would hide that it was closed. A panel
    // that stands open keeps its scroll position.
    if (!_activeSelf() || IsLeaving()) BeginLists();
    Show();
    PlayAnimation(inAnimationName);
    m_isOut   = isAutomaticallyOut;
    m_isFocus = true;  // before the hook, for a popup that it opens takes the focus away
    OnIn(!std::exchange(m_isIn, true));
}

void UIPopupPanel::BackIn() {
    Show();
    PlayAnimationReverse(outAnimationName);
    OnIn(!std::exchange(m_isIn, true));
}

// Jumps to the pose in which the running clip would end: the start of the out-clip, which BackIn
// plays backwards, or the end of the in-clip.
void UIPopupPanel::Stay() {
    if (!IsInOrOutAnimationPlaying()) return;
    const std::string name = animationObject->Running()->name;
    animationObject->Stop();
    animationObject->Sample(name, name == outAnimationName ? 0 : animationObject->Length(name));
}

void UIPopupPanel::TellOut() {
    // Marked before the hook runs, so a close from inside OnOut does not call it a second time.
    if (std::exchange(m_isOutTold, true)) return;
    try {
        OnOut();
    } catch (const std::exception& error) { LogEscaped(this, "OnOut", error); }  // it closes all the same
}

void UIPopupPanel::Out(bool isFirstOut) {
    if (!_activeSelf()) return;
    PlayAnimation(outAnimationName);
    // Set before TellOut: if OnOut opens the panel again, In overwrites these marks and the panel
    // stays.
    m_isOut      = true;
    m_isFirstOut = isFirstOut;
    TellOut();
}

void UIPopupPanel::BackOut(bool isFirstOut) {
    if (!_activeSelf()) return;
    PlayAnimationReverse(inAnimationName);
    m_isOut      = true;
    m_isFirstOut = isFirstOut;
}

void UIPopupPanel::OutNow() {
    if (!_activeSelf()) return;
    const int before = m_timesShown;
    TellOut();
    if (m_timesShown != before) return;  // the hook has opened it again
    m_isOut = m_isFirstOut = false;
    SetActive(false);
}

void UIPopupPanel::StopPanel() { SetActive(false); }

void UIPopupPanel::Step() {
    // Without a clip this holds at the next Step. In sets m_isOut at once for a panel that leaves
    // by itself, so it goes as soon as its in-clip is over.
    if (m_isOut && !IsInOrOutAnimationPlaying()) {
        m_isOut = m_isFirstOut = false;
        SetActive(false);
    }
    if (closesOnBack && IsBackPressed()) Out();
    OnUpdate();
}

void UIPopupPanel::Focus() {
    if (isLostFocusHide) Return();
    m_isFocus = true;
    OnFocus();
}

void UIPopupPanel::LostFocus() {
    // Only the first loss stores the position; a second would store hidePosition, and Return could
    // not bring the panel back.
    if (isLostFocusHide && !std::exchange(m_isHide, true)) {
        m_lastHidePosition = _localPosition();
        SetLocalPosition(hidePosition);
    }
    OnLostFocus();
    m_isFocus = false;
}

void UIPopupPanel::Return() {
    if (std::exchange(m_isHide, false)) SetLocalPosition(m_lastHidePosition);
}

bool UIPopupPanel::IsBackPressed() const {
    return Input::IsBackPressed() && m_isFocus && !UIPopupPanelManager::IsActiveInputDefence();
}

bool UIPopupPanel::ReopenedBy(Action<> answer) {
    const int before = m_timesShown;
    answer();
    return m_timesShown != before;
}

// ---- clips ---------------------------------------------------------------------------------------------------------

ClipPlayer* UIPopupPanel::AnimationObject() {
    if (!animationObject) animationObject = _animation();
    return animationObject;
}

void UIPopupPanel::PlayAnimation(std::string_view name) {
    // An empty name or a missing player counts as no animation, so a close without a clip does not
    // wait.
    m_isAnimating = AnimationObject() && !name.empty();
    if (m_isAnimating) animationObject->Play(name);
}

void UIPopupPanel::PlayAnimationReverse(std::string_view name) {
    m_isAnimating = AnimationObject() && !name.empty();
    if (m_isAnimating) animationObject->PlayBack(name);
}

bool UIPopupPanel::IsInOrOutAnimationPlaying() const { return m_isAnimating && animationObject && animationObject->IsPlaying(); }
// After In, a panel that leaves by itself is never at rest in this sense, for its m_isOut is
// already set.
bool UIPopupPanel::IsStopAnimation() const { return _activeSelf() && !m_isOut && !IsInOrOutAnimationPlaying(); }

// ---- its place -----------------------------------------------------------------------------------------------------

bool UIPopupPanel::IsIn3DCamera() {
    // Looked up once and kept. A panel without a camera above it counts as 3D.
    if (!m_isIn3DCamera) {
        const Camera* camera = Owner()->GetAbove<Camera>();
        m_isIn3DCamera       = !camera || !camera->IsOrthographic();
    }
    return *m_isIn3DCamera;
}

Side UIPopupPanel::AnchorSideOf() {
    const Anchor* anchor = Owner()->GetAbove<Anchor>();
    return anchor ? anchor->side : Side::Center;
}

int UIPopupPanel::PanelDepth() {
    if (!m_originalDepth) {
        const Panel* panel = Owner()->Get<Panel>();
        m_originalDepth    = panel ? panel->Depth() : 0;
    }
    return *m_originalDepth;
}

void UIPopupPanel::SetPanelDepth(int depth) {
    // Called for its side effect: the template's depth must be stored before the numbering
    // overwrites it.
    PanelDepth();
    if (m_children.empty()) {
        const auto panels = Owner()->GetAllBelow<Panel>(Among::All);
        m_children.assign(panels.begin(), panels.end());
        // Equal depths keep the order in which they were found: 3, 5, 5 numbered from 101 become
        // 101, 102, 103.
        std::stable_sort(m_children.begin(), m_children.end(),
                         [](const auto& a, const auto& b) { return a->Depth() < b->Depth(); });
    }
    for (const Ref<Panel>& panel : m_children)
        if (panel) panel->SetDepth(depth++);
}

}  // namespace bowling
