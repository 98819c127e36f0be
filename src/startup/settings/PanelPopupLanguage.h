// The choice of the game's language.
#pragma once

#include "ui/UIPopupPanel.h"

namespace engine {
class Toggle;
}

namespace bowling {

/// The country whose flag stands for a language.
std::string_view FlagOfLanguage(std::string_view language);

class PanelPopupLanguage final : public UIPopupPanel {
    void OnIn(bool isFirstCall) override;
    void OnOut() override;
    void OnSlot(Object* slot);
    void OnAccept();

    Ref<Object>              langSelectOriginalSlot, langSelectUiGrid;
    std::vector<Ref<Object>> m_listSlots;
    std::string              m_selectedLanguage;
    FIELDS(langSelectOriginalSlot, langSelectUiGrid)
    OPERATIONS(OnAccept)
};

}  // namespace bowling
