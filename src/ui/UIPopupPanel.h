// The base of every screen and popup: how it comes in and goes out, its focus, and its place among the levels.
#pragma once

#include "core/SceneComponent.h"
#include "engine/widgets/Panel.h"

namespace engine {
class Panel;
}

namespace bowling {

class UIPopupPanel : public SceneComponent {
public:
    /// Shows the panel with its in-clip, or with the out-clip played backwards.
    void In();
    void BackIn();
    /// It has just been shown and was there before: without a clip.
    void Stay();
    /// Closes with the out-clip, or with the in-clip played backwards. A first-out lets the popup stack show the next
    /// popup while this one still moves.
    void Out(bool isFirstOut = false);
    void BackOut(bool isFirstOut = false);
    /// Closes at once.
    void OutNow();
    /// Switches it off at once, without any hook.
    void StopPanel();

    /// Called by the popup stack.
    void Focus();
    void LostFocus();

    /// From now on it comes in with that clip, and may leave by itself.
    void SetIn(std::string animationName, bool isAutomatically) {
        inAnimationName = std::move(animationName), isAutomaticallyOut = isAutomatically;
    }
    void SetOut(std::string animationName) { outAnimationName = std::move(animationName); }
    bool IsAutomaticallyOut() const { return isAutomaticallyOut; }
    /// It is there for fingers alone: it comes without a sound, and nothing below it grows dark.
    bool OnlyBlocks() const { return onlyBlocks; }
    /// Fingers need not wait until it has come: it has a button to be done with it.
    bool CanBeSkipped() const { return canBeSkipped; }

    void PlayAnimation(std::string_view animationName);
    void PlayAnimationReverse(std::string_view animationName);

    bool IsFocus() const { return m_isFocus; }
    bool IsFirstOut() const { return m_isFirstOut; }
    /// Closed by somebody, and still on its way out.
    bool        IsLeaving() const { return m_isOut && !isAutomaticallyOut; }
    bool        IsIn3DCamera();
    Side        AnchorSideOf();
    ClipPlayer* AnimationObject();
    bool        IsInOrOutAnimationPlaying() const;
    /// Shown, and neither coming nor going.
    bool IsStopAnimation() const;

    /// The back key, unless something else is over the panel or on the move.
    bool IsBackPressed() const;

    /// The depth that the template gives; it never changes.
    int PanelDepth();
    /// Numbers its own panel and all panels inside it consecutively from here, in the order of the template.
    void SetPanelDepth(int depth);

protected:
    virtual void OnUpdate() {}  ///< every frame while it is shown
    virtual void OnIn(bool isFirstCall) { (void)isFirstCall; }
    virtual void OnOut() {}  ///< when a close begins; once for each time it was shown
    virtual void OnFocus() {}
    virtual void OnLostFocus() {}

    /// What a button does before its popup closes; true if that has opened the popup again, which then must stay.
    bool ReopenedBy(Action<> answer);

    /// A panel that replaces this closes itself, and gets no OnUpdate.
    void Step() override;

private:
    void BeginLists();
    void Show();
    void Return();
    void TellOut();

    Ref<ClipPlayer> animationObject;
    std::string     inAnimationName, outAnimationName;
    bool            isAutomaticallyOut = false;  ///< closes as soon as it has come in
    bool            closesOnBack       = false;  ///< the back key is as good as its button
    bool            onlyBlocks         = false;
    bool            canBeSkipped       = false;
    bool            isLostFocusHide    = false;  ///< stands off screen while it has lost the focus
    Vec3            hidePosition{-100000, 0, 0};

    bool                    m_isIn = false, m_isFirstOut = false, m_isOut = false, m_isFocus = false, m_isHide = false;
    bool                    m_isAnimating = false, m_isOutTold = false;
    int                     m_timesShown = 0;
    Vec3                    m_lastHidePosition;
    std::optional<bool>     m_isIn3DCamera;
    std::optional<int>      m_originalDepth;
    std::vector<Ref<Panel>> m_children;  // in the order of their depths when first numbered

    FIELDS(OPTIONAL(animationObject), inAnimationName, outAnimationName, isAutomaticallyOut, closesOnBack, onlyBlocks,
           canBeSkipped, isLostFocusHide, hidePosition)
    OPERATIONS(Out, OutNow)
};

}  // namespace bowling
