/*
 * Polls the time left and, where its label exists, the stamina in each Step, and rewrites a text
 * only when its number has changed. The two m_last fields remember what was written last;
 * OnEnabled resets them so that the next Step writes afresh.
 */
#include "core/SceneComponent.h"
#include "core/ShardConfigInfo.h"
#include "core/UILocalizationManager.h"
#include "data/AccountManager.h"
#include "engine/widgets/Label.h"
#include "modes/challenge/WeeklyChallengeInfo.h"
#include "ui/TimeLeft.h"

namespace bowling {

/// How long this week's challenges stay, and, where a template has room for them, the hearts that they cost.
class PanelWeeklyCompetition final : public SceneComponent {
    void OnEnabled() override { m_lastUpdateTime = m_lastStamina = -1; }
    void Step() override {
        UpdateRemainTime();
        if (labelStamina) UpdateStamina();
    }

    void UpdateRemainTime() {
        // The cast drops fractions, so the text is not rebuilt within the same second.
        const int left = static_cast<int>(WeeklyChallengeInfo::Instance()->NextUpdateRemainTime());
        if (std::exchange(m_lastUpdateTime, left) == left) return;
        m_labelUpdateTime->SetText(LocalMgr::Get("TimeLeft_Left", TimeLeft::Words(TimeSpan::FromSeconds(left))));
    }
    void UpdateStamina() {
        const int stamina = AccountManager::Instance()->Stamina;
        if (std::exchange(m_lastStamina, stamina) == stamina) return;
        // A change of stamina alone leads here; a new maximum shows up with the next such change
        // or when the component is enabled again.
        labelStamina->SetText(std::to_string(stamina) + " / " + std::to_string(ShardConfigInfo::Instance()->MaxStamina()));
    }

    Ref<Label> m_labelUpdateTime, labelStamina;
    int        m_lastUpdateTime = -1, m_lastStamina = -1;

    FIELDS(m_labelUpdateTime, OPTIONAL(labelStamina))
};
COMPONENT(PanelWeeklyCompetition, Component)

}  // namespace bowling
