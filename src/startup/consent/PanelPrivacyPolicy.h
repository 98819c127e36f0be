// Asks whether adverts may fit the player.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

/// Page 1 only tells, page 2 is for Europe, page 3 for everybody else. Every answer leads to the lobby.
class PanelPrivacyPolicy final : public UIPopupPanel {
public:
    void SwitchPanel(int index);
    int  SelectedPanelIndex() const { return selectedPanelIndex; }
    /// Whoever goes back has agreed on page 1 and refused on the others.
    void OnBackBtn();

private:
    /// Nor may he come back and find that nobody has asked: who puts the game aside has answered, too.
    void OnAppPaused(bool paused) override {
        if (paused) DefaultProcess();
    }
    void OnAppQuit() override {
        if (IsActiveAndEnabled()) DefaultProcess();  // whoever has answered before stays with that
    }

    void DefaultProcess() { Answer(selectedPanelIndex == 1); }
    void Answer(bool isAllowed);
    void OnAgree();
    void OnRefuse();
    void OnPrivacyPolicy();
    void OnPolicyLink();
    void OnTermsLink();

    int         selectedPanelIndex = 1;
    Ref<Object> panelVersion1, panelVersion2, panelVersion3;
    FIELDS(panelVersion1, panelVersion2, panelVersion3)
    OPERATIONS(OnAgree, OnRefuse, OnPrivacyPolicy, OnPolicyLink, OnTermsLink)
};

}  // namespace bowling
