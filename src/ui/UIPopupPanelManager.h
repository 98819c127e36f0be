// Arranges the shown panels in levels above each other: who is shown, who waits, who has the focus, who is blocked.
#pragma once

#include "ui/UIPopupPanel.h"

#include <deque>

namespace bowling {

class UserTouchDefence;

class UIPopupPanelManager final : public SceneComponent, public SceneSingleton<UIPopupPanelManager> {
public:
    static constexpr int popupMaxLevel = 16;
    static constexpr int cstDepth      = 1000;       ///< between two levels
    static constexpr int StepOrder     = 1'000'000;  ///< its late step is the last of all

    using SubPanels = std::vector<Ref<UIPopupPanel>>;

    /// Shows a popup on a new level, which takes the focus and blocks what lies below.
    static void PlayPopup(UIPopupPanel* popupPanel, SubPanels subPanels = {}) {
        Instance()->Play(popupPanel, std::move(subPanels), true, false);
    }
    /// Shows a panel on the current level; behind the one that is shown there, if there is one.
    static void Play(UIPopupPanel* popupPanel, SubPanels subPanels = {}) {
        Instance()->Play(popupPanel, std::move(subPanels), false, false);
    }
    /// The same with the out-clip played backwards.
    static void PlayBack(UIPopupPanel* popupPanel, SubPanels subPanels = {}) {
        Instance()->Play(popupPanel, std::move(subPanels), false, true);
    }
    /// Shows a note that belongs to no level. It lies over what is shown now, as it does over the first level.
    static void PlayOver(UIPopupPanel& note) {
        note.SetPanelDepth(note.PanelDepth() + CurrentLevel() * cstDepth);
        note.In();
    }
    /// Sends away what is shown on the current level, with all that came with it.
    static void CloseShown();
    static void CloseAll() { Instance()->CloseAllPopup(); }

    static int           CurrentLevel() { return Instance()->m_iCurrentLevel; }
    static bool          IsProcessed();
    static bool          IsActiveInputDefence();
    static UIPopupPanel* CurrentMainPopupPanel() { return Instance()->Current().current; }
    /// Does a level have the panel in its queue?
    static bool IsQueued(const UIPopupPanel* panel);
    /// Does the current level have more to show?
    static bool HasQueue() { return !Instance()->Current().waiting.empty(); }
    /// What waits to be shown is not wanted any more.
    static void Unqueue(const UIPopupPanel* panel);

    static Event<> popupShown;  ///< also when it comes up from a queue

    /// Builds the levels below the camera of the 2D screens; once.
    void Init();
    void CloseAllPopup();

    /// Blocks all touches, for so many seconds or, with 0, until it is closed.
    void OpenTouchDefence(float fAutoDelayTime);
    void CloseTouchDefence();
    void SetBlackBack(bool bSW);
    void SetInputDefenceBlackBack(bool bSW, float fAutoDelayTime);
    /// Called when the touch defence lifts itself.
    void SetInvokeTouchDefenceDelegate(const Action<>& callback) { m_pInvokeCloseTouchDefenceDelegate = callback; }

private:
    struct UIPopupPanelSet {
        Ref<UIPopupPanel> mainPanel;
        SubPanels         subPanels;
        bool              isBack = false;
    };
    struct Level {
        Ref<UIPopupPanel>              current;
        SubPanels                      subPanels;  // that came with it
        std::deque<UIPopupPanelSet>    waiting;
        std::vector<Ref<UIPopupPanel>> panels;  // all that are shown on it, main ones and others
        Ref<ClipPlayer>                dim;     // what lies below grows dark
        bool                           isDimmed = false;
    };
    using LevelObjects = std::array<Ref<Object>, popupMaxLevel>;

    void Wake() override { Register(this); }
    void LateStep() override { UpdateCurrentLevel(); }

    void        Play(UIPopupPanel* panel, SubPanels subPanels, bool isLevelUp, bool isBack);
    void        PopupPanelIn(const UIPopupPanelSet& panelSet);
    static void PanelIn(UIPopupPanel& panel, bool isBack) { isBack ? panel.BackIn() : panel.In(); }
    void        Place(UIPopupPanel& panel);
    bool        CameFromBelow(const UIPopupPanel& panel) const;
    void        UpdateCurrentLevel();
    static void UpdateDim(Level& level);
    static void Dim(Level& level, bool isDimmed);
    void        LevelUp();
    void        LevelDown();
    void        SetParentActive(bool isActive, int level);
    void        Focus(bool isFocus);
    Object*     GetParentTransform(Side side, int level) const;
    void        LiftTouchDefence();
    Level&      Current() { return m_levels[static_cast<size_t>(m_iCurrentLevel)]; }

    int                                        m_iCurrentLevel = 0;
    bool                                       m_isClosingAll  = false;
    std::array<Level, popupMaxLevel>           m_levels;
    std::vector<std::pair<Side, LevelObjects>> m_dictParentList;
    Ref<Object>                                m_inputDefence;
    Ref<UserTouchDefence>                      m_UserTouchDefence;
    Action<>                                   m_pInvokeCloseTouchDefenceDelegate;
};

}  // namespace bowling
