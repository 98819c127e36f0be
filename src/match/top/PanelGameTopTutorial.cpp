#include "match/top/PanelGameTopTutorial.h"

namespace bowling {

COMPONENT(PanelGameTopTutorial, Component)

void PanelGameTopTutorial::SetTutorial(Type eType, float fDelayTime) {
    m_eType = eType;
    SetActive(true);
    for (const Ref<Object>& frame : frameTutorialObject) frame->SetActive(false);
    Cancel<&PanelGameTopTutorial::OnTutorial>();
    fDelayTime > 0 ? CallLater<&PanelGameTopTutorial::OnTutorial>(fDelayTime) : OnTutorial();
}

void PanelGameTopTutorial::OnTutorial() {
    const auto type = static_cast<size_t>(m_eType);
    if (m_OneClick[type] && type < frameTutorialObject.size()) frameTutorialObject[type]->SetActive(true);
}

void PanelGameTopTutorial::OffTutorial(Type eType) {
    const auto type = static_cast<size_t>(eType);
    if (type >= frameTutorialObject.size() || !frameTutorialObject[type]->IsActive()) return;
    m_OneClick[type] = false;
    frameTutorialObject[type]->SetActive(false);
}

}  // namespace bowling
