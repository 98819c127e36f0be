// The choice of the game's language.
#pragma once

#include "ui/UIPopupPanel.h"

namespace engine {
class Grid;
}

namespace bowling {

/// The country whose flag stands for a language.
std::string_view FlagOfLanguage(std::string_view language);
/// As those say it who speak it, for whoever understands no other.
std::string OwnNameOfLanguage(std::string_view language);

class PanelPopupLanguage final : public UIPopupPanel {
    void OnIn(bool isFirstCall) override;
    void OnOut() override;
    void OnSlot(Object* slot);
    void OnAccept();

    Ref<Object>              langSelectOriginalSlot;
    Ref<Grid>                langSelectUiGrid;
    std::vector<Ref<Object>> m_listSlots;
    std::string              m_selectedLanguage;
    FIELDS(langSelectOriginalSlot, langSelectUiGrid)
    OPERATIONS(OnAccept)
};

}  // namespace bowling
