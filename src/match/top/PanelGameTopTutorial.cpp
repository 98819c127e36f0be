#include "match/top/PanelGameTopTutorial.h"

#include "core/GameManager.h"
#include "match/score/PanelScore3LineBase.h"
#include "ui/PrefabManager.h"

namespace bowling {

COMPONENT(PanelGameTopTutorial, Component)

void PanelGameTopTutorial::SetTutorial(Type eType, float fDelayTime) {
    m_eType = eType;
    SetActive(true);
    m_isDue = false;
    Cancel<&PanelGameTopTutorial::OnTutorial>();
    fDelayTime > 0 ? CallLater<&PanelGameTopTutorial::OnTutorial>(fDelayTime) : OnTutorial();
    ShowFrame();
}

void PanelGameTopTutorial::OffTutorial(Type eType) {
    const auto type = static_cast<size_t>(eType);
    if (type >= frameTutorialObject.size() || !frameTutorialObject[type]->IsActive()) return;
    m_OneClick[type] = false;
    ShowFrame();
}

/// Not while the score board of a match is up: there is no room for both. That of a game alone stands elsewhere.
void PanelGameTopTutorial::ShowFrame() {
    const auto board     = Prefabs().panelScore3Line();
    const bool isCovered = board && board->IsActive() && !GameManager::Instance()->Rules().isSingle;
    const bool isShown   = m_isDue && m_OneClick[static_cast<size_t>(m_eType)] && !isCovered;
    for (size_t type = 0; type < frameTutorialObject.size(); ++type)
        frameTutorialObject[type]->SetActive(isShown && type == static_cast<size_t>(m_eType));
}

}  // namespace bowling
