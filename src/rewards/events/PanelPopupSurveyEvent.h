#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

/// Invites to a survey on the web.
class PanelPopupSurveyEvent final : public UIPopupPanel {
public:
    /// Is there one that he has not opened, nor been invited to today? Then this is today's invitation.
    static bool IsValidSurvey();

private:
    void OnSurvey();
    OPERATIONS(OnSurvey)
};

}  // namespace bowling
