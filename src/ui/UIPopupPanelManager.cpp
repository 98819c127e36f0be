/*
 * Keeps popups in a stack of levels, each with one current main panel, its sub panels and a queue
 * of sets that wait. Init builds the parents and blockers for each level; Play then shows a set at
 * once or queues it, on the current level or one higher. UpdateCurrentLevel moves things on: when
 * the current panel has gone or leaves as a first-out, it shows the next set or steps down a
 * level. Panels are listed per level, which serves focus, closing and the return of bars lent to a
 * higher level.
 */
#include "ui/UIPopupPanelManager.h"

#include "engine/clips/ClipPlayer.h"
#include "engine/draw/Camera.h"
#include "engine/templates/Template.h"
#include "engine/widgets/Panel.h"
#include "ui/UserTouchDefence.h"

namespace bowling {

COMPONENT(UIPopupPanelManager, Component)

static constexpr int DefenceDepth = 16000;

Event<> UIPopupPanelManager::popupShown;

static void SetDepth(Object& object, int depth) {
    if (Panel* panel = object.Get<Panel>()) panel->SetDepth(depth);
}

void UIPopupPanelManager::Init() {
    // A filled list means that the parents exist, so a second call builds nothing twice.
    if (!m_dictParentList.empty()) return;
    Object* camera = nullptr;
    for (const Object* root : Roots())
        for (Camera* one : root->GetAllBelow<Camera>())
            if (!camera && one->IsOrthographic() && one->Owner()->Layer() == LayerNumber("GUI")) camera = one->Owner();
    if (!camera) return LogError("no camera for the 2D screens: there will be no popups");

    std::vector<std::pair<Side, Object*>> sides;
    for (Object* child : camera->Children())
        if (const Anchor* anchor = child->Get<Anchor>())
            if (std::none_of(sides.begin(), sides.end(), [&](const auto& side) { return side.first == anchor->side; }))
                sides.emplace_back(anchor->side, child);
    // With no anchors at all, everything hangs from the camera itself, as the centre.
    if (sides.empty()) sides.emplace_back(Side::Center, camera);

    const auto defence = Template::Load("UI/Common/Prefabs/PanelLevelDefence");
    const auto touches = Template::Load("UI/Common/Prefabs/UserTouchDefence");
    for (const auto& [side, parent] : sides) {
        LevelObjects& levels = m_dictParentList.emplace_back(side, LevelObjects()).second;
        for (int i = 0; i < popupMaxLevel; ++i) {
            Object* level = Object::Create(std::to_string(i), parent);
            level->SetActive(i == 0);
            level->SetLayer(camera->Layer());
            levels[static_cast<size_t>(i)] = level;
            // One blocker per level is enough, so only the centre gets them. Level 0 has none, for
            // nothing lies below it.
            if (side != Side::Center || i == 0 || !defence) continue;
            Object* blocker = defence->Copy(level);
            // Place puts panels at their own depth plus i * cstDepth + 1, so a panel with template
            // depth 0 lies just above this blocker.
            SetDepth(*blocker, i * cstDepth);
            m_levels[static_cast<size_t>(i)].dim = blocker->Get<ClipPlayer>();
        }
        if (side != Side::Center) continue;
        if (defence) {
            m_inputDefence = defence->Copy(parent);
            m_inputDefence->SetName("TouchDefence");
            // This copy only catches touches while clips run; without this child it does not
            // darken the screen.
            if (Object* dim = m_inputDefence->Child("dim")) dim->Destroy();
            SetDepth(*m_inputDefence.Get(), DefenceDepth);
            m_inputDefence->SetActive(false);
        }
        if (touches) {
            m_UserTouchDefence = touches->Copy<UserTouchDefence>(parent);
            m_UserTouchDefence->SetActive(true);
            SetDepth(*m_UserTouchDefence->Owner(), DefenceDepth);
            m_UserTouchDefence->SetDefaultColor();
            m_UserTouchDefence->Init();
        }
    }
}

// A side without an anchor of its own falls back to the centre. The result is null if there is no
// centre either, and Place then leaves the panel under its old parent.
Object* UIPopupPanelManager::GetParentTransform(Side side, int level) const {
    Object* center = nullptr;
    for (const auto& [one, parents] : m_dictParentList) {
        if (one == side) return parents[static_cast<size_t>(level)];
        if (one == Side::Center) center = parents[static_cast<size_t>(level)];
    }
    return center;
}

bool UIPopupPanelManager::IsProcessed() {
    Level& level = Instance()->Current();
    return CurrentLevel() == 0 && !level.current && level.waiting.empty();
}
bool UIPopupPanelManager::IsActiveInputDefence() {
    return Instance()->m_inputDefence && Instance()->m_inputDefence->IsSelfActive();
}

bool UIPopupPanelManager::IsQueued(const UIPopupPanel* panel) {
    for (const Level& level : Instance()->m_levels)
        for (const UIPopupPanelSet& one : level.waiting)
            if (one.mainPanel == panel) return true;
    return false;
}

void UIPopupPanelManager::Unqueue(const UIPopupPanel* panel) {
    for (Level& level : Instance()->m_levels)
        std::erase_if(level.waiting, [panel](const UIPopupPanelSet& one) { return one.mainPanel == panel; });
}

// ---- showing -------------------------------------------------------------------------------------------------------

void UIPopupPanelManager::Play(UIPopupPanel* panel, SubPanels subPanels, bool isLevelUp, bool isBack) {
    if (!panel || m_isClosingAll) return;
    // The set is queued or shown whole, so sub panels come in together with their main panel.
    UIPopupPanelSet set{panel, std::move(subPanels), isBack};
    if (isLevelUp && Current().current == panel && panel->_activeSelf()) return PopupPanelIn(set);  // it is on top already
    if (isLevelUp) LevelUp();
    // A set also waits behind others when nothing is current, which keeps the order of the calls.
    if (Current().current || !Current().waiting.empty())
        Current().waiting.push_back(std::move(set));
    else
        PopupPanelIn(set);
}

void UIPopupPanelManager::PopupPanelIn(const UIPopupPanelSet& set) {
    if (!set.mainPanel) return;
    // Set before any panel comes in: a popup that an OnIn hook plays on this level then finds it
    // taken and waits.
    Current().current   = set.mainPanel;
    Current().subPanels = set.subPanels;
    if (m_iCurrentLevel > 0 && !set.mainPanel->OnlyBlocks()) popupShown();
    Dim(Current(), !set.mainPanel->OnlyBlocks());
    Place(*set.mainPanel.Get());
    for (const Ref<UIPopupPanel>& panel : set.subPanels) {
        if (!panel) continue;
        // Asked before PanelIn, which starts a clip and so would make a resting panel look busy.
        const bool isThere = panel->IsActive() && panel->IsStopAnimation();
        Place(*panel.Get());
        PanelIn(*panel.Get(), set.isBack);
        // The reference is tested again because the hooks in PanelIn may have destroyed the panel.
        if (isThere && panel) panel->Stay();  // a bar that goes along to the next screen would go out and come again
    }
    if (set.mainPanel) PanelIn(*set.mainPanel.Get(), set.isBack);
}

void UIPopupPanelManager::CloseShown() {
    // A copy, since Out runs hooks that may change what the level shows.
    SubPanels panels = Instance()->Current().subPanels;
    panels.push_back(Instance()->Current().current);
    for (const Ref<UIPopupPanel>& panel : panels)
        if (panel && !Instance()->CameFromBelow(*panel.Get())) panel->Out();
}

/// A bar that the level below has lent: it goes back there.
bool UIPopupPanelManager::CameFromBelow(const UIPopupPanel& panel) const {
    return m_iCurrentLevel > 0 && std::ranges::count(m_levels[static_cast<size_t>(m_iCurrentLevel - 1)].panels, &panel) > 0;
}

void UIPopupPanelManager::Place(UIPopupPanel& panel) {
    auto& shown = Current().panels;
    // A panel shown again on the same level is listed once, or Focus would call its hooks twice.
    if (std::find(shown.begin(), shown.end(), &panel) == shown.end()) shown.push_back(&panel);
    // Listed all the same, for focus and for CloseAllPopup, but it keeps its parent and depth.
    if (panel.IsIn3DCamera()) return;
    if (Object* parent = GetParentTransform(panel.AnchorSideOf(), m_iCurrentLevel)) panel.Owner()->SetParent(parent);
    // Counted from the template's depth and not the present one, so placing it again does not add
    // up. Depth 3 on level 2 begins at 2 * cstDepth + 4.
    panel.SetPanelDepth(panel.PanelDepth() + m_iCurrentLevel * cstDepth + 1);
}

void UIPopupPanelManager::UpdateCurrentLevel() {
    if (m_dictParentList.empty()) return;
    const UIPopupPanel* current = Current().current;
    // A first-out frees the place while its clip still runs, so the next set can come in during
    // this very call.
    if (current && (current->IsFirstOut() || !current->_activeSelf())) Current().current = nullptr;
    if (!Current().current) {
        if (Current().waiting.empty()) {
            LevelDown();
        } else {
            // Moved out of the queue first, because hooks in PopupPanelIn may add to the queue or
            // clear it.
            const UIPopupPanelSet next = std::move(Current().waiting.front());
            Current().waiting.pop_front();
            PopupPanelIn(next);
        }
    }
    // Fetched anew, since showing a set or stepping down may have changed the level.
    const Level& level = Current();
    if (m_inputDefence)
        m_inputDefence->SetActive(level.current && level.current->IsInOrOutAnimationPlaying() && !level.current->CanBeSkipped());
    for (int i = 1; i <= m_iCurrentLevel; ++i) UpdateDim(m_levels[static_cast<size_t>(i)]);
}

/// Below the current level there may be one whose popup has opened the next and gone.
void UIPopupPanelManager::UpdateDim(Level& level) {
    const UIPopupPanel* shown  = level.current;
    const bool          isLeft = !shown || !shown->_activeSelf() || shown->IsLeaving();
    // While one popup leaves and another waits, a dark level stays dark, so the blocker does not
    // fade out and in between the two. With an empty queue it fades as soon as the popup starts to
    // leave.
    Dim(level, isLeft ? level.isDimmed && !level.waiting.empty() : !shown->OnlyBlocks());
}

void UIPopupPanelManager::Dim(Level& level, bool isDimmed) {
    // The clip plays only when the state changes, so this may be called at every update.
    if (std::exchange(level.isDimmed, isDimmed) != isDimmed && level.dim) level.dim->Play(isDimmed ? "In" : "Out");
}

// ---- levels --------------------------------------------------------------------------------------------------------

void UIPopupPanelManager::LevelUp() {
    // At the highest level the number stays as it is, and a further popup joins the queue there.
    const int level = std::min(popupMaxLevel - 1, m_iCurrentLevel + 1);
    if (level != m_iCurrentLevel) SetParentActive(true, level);
    // Must come before the number changes, for Focus works on the current level, here the one
    // being covered.
    Focus(false);
    m_iCurrentLevel = level;
}

void UIPopupPanelManager::LevelDown() {
    if (m_iCurrentLevel > 0) {
        // Lent bars that are still shown go back. They are picked before the number drops, as
        // CameFromBelow compares with the level beneath, and placed before their old parent is
        // switched off, or they would vanish with it.
        SubPanels lent = Current().panels;
        std::erase_if(lent, [this](const auto& one) {
            return !one || !one->_activeSelf() || one->IsLeaving() || !CameFromBelow(*one.Get());
        });
        --m_iCurrentLevel;
        for (const Ref<UIPopupPanel>& panel : lent) Place(*panel.Get());
        SetParentActive(false, m_iCurrentLevel + 1);
    }
    Focus(true);
}

// Clears every level from the top down to this one; with isActive the level itself stays on. For
// level 2, true leaves 2 on and all above it off, while false switches off 2 as well.
void UIPopupPanelManager::SetParentActive(bool isActive, int level) {
    for (int i = popupMaxLevel - 1; i >= level; --i) {
        const bool stays = i == level && isActive;
        Level&     one   = m_levels[static_cast<size_t>(i)];
        if (!stays) one.current = nullptr, one.isDimmed = false;
        for (const auto& [side, parents] : m_dictParentList) parents[static_cast<size_t>(i)]->SetActive(stays);
        // Whatever only blocks there next would stand in the dark. Not before: switched off, a clip takes its last pose.
        if (!stays && one.dim) one.dim->Restore();
    }
}

void UIPopupPanelManager::Focus(bool isFocus) {
    auto& panels = Current().panels;
    std::erase_if(panels, [](const Ref<UIPopupPanel>& panel) { return !panel || !panel->_activeSelf(); });
    const int level = m_iCurrentLevel;  // a hook may open a popup there: what lies below has no focus then
    // Goes by index and holds its own reference, since a hook may add panels to the list and so
    // move its storage.
    for (size_t i = 0; i < panels.size() && level == m_iCurrentLevel; ++i)
        if (const Ref<UIPopupPanel> panel = panels[i]) isFocus ? panel->Focus() : panel->LostFocus();
}

void UIPopupPanelManager::CloseAllPopup() {
    if (std::exchange(m_isClosingAll, true)) return;  // what a closing panel wants to open would only be closed again
    for (Level& level : m_levels) {
        level.waiting.clear();
        // The list is taken out of the level first, so hooks cannot change it during the loop.
        for (const Ref<UIPopupPanel>& panel : std::exchange(level.panels, {})) {
            if (panel) panel->OutNow();
            // OutNow returns early if its hook has opened the panel again; this switches it off in
            // any case. The second test covers a panel destroyed by that hook.
            if (panel) panel->StopPanel();
        }
        level.current = nullptr;  // or the next screen would wait behind it, and a popup that comes meanwhile would keep it there
    }
    // Goes from the top down to level 1; the parents of level 0 stay on.
    for (; m_iCurrentLevel > 0; --m_iCurrentLevel) SetParentActive(false, m_iCurrentLevel);
    m_isClosingAll = false;
}

// ---- touch defence -------------------------------------------------------------------------------------------------

void UIPopupPanelManager::OpenTouchDefence(float fAutoDelayTime) {
    if (m_UserTouchDefence) m_UserTouchDefence->SetCollider(true);
    if (fAutoDelayTime > 0) {
        // The newest call decides: with 5 and then 3, the block is lifted 3 after the second call.
        // The timer runs even if no defence object exists, so the callback still comes.
        Cancel<&UIPopupPanelManager::LiftTouchDefence>();
        CallLater<&UIPopupPanelManager::LiftTouchDefence>(fAutoDelayTime);
    } else {
        m_pInvokeCloseTouchDefenceDelegate = nullptr;
    }
}

void UIPopupPanelManager::LiftTouchDefence() {
    // Copied first, because CloseTouchDefence clears the member.
    const Action<> lifted = m_pInvokeCloseTouchDefenceDelegate;
    CloseTouchDefence();
    lifted();  // last, for it may ask the server again and block anew
}

void UIPopupPanelManager::CloseTouchDefence() {
    m_pInvokeCloseTouchDefenceDelegate = nullptr;
    // Otherwise a timer left from this block could lift a later one too early.
    Cancel<&UIPopupPanelManager::LiftTouchDefence>();
    if (!m_UserTouchDefence) return;
    m_UserTouchDefence->Init();
    m_UserTouchDefence->SetDefaultColor();
}

void UIPopupPanelManager::SetBlackBack(bool bSW) {
    if (!m_UserTouchDefence) return;
    m_UserTouchDefence->SetDefaultColor();
    m_UserTouchDefence->SetBlackBack(bSW);
}

void UIPopupPanelManager::SetInputDefenceBlackBack(bool bSW, float fAutoDelayTime) {
    // Blocks and sets the timer just as OpenTouchDefence does; what follows only sets the look,
    // and is left out without a defence object.
    OpenTouchDefence(fAutoDelayTime);
    if (!m_UserTouchDefence) return;
    m_UserTouchDefence->SetRewardCenterVideo();
    m_UserTouchDefence->SetBlackBack(bSW);
}

}  // namespace bowling
