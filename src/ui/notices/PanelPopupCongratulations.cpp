/*
 * Keeps the callback until OnOut runs it, but writes the text to the label at once.
 */
#include "ui/notices/PanelPopupCongratulations.h"

#include "engine/widgets/Label.h"

namespace bowling {

COMPONENT(PanelPopupCongratulations, UIPopupPanel)

void PanelPopupCongratulations::Congratulations(std::string strMsg, const VoidDelegate& OkDelegate) {
    m_ok = OkDelegate;
    m_LabelDesc->SetText(std::move(strMsg));
}

}  // namespace bowling
