// Between title and lobby: where a player lives decides whether he is asked about his data, and how.
#include "core/PhaseManager.h"
#include "services/GDPRManager.h"
#include "startup/consent/PanelPrivacyPolicy.h"
#include "ui/PrefabManager.h"
#include "ui/UIPopupPanelManager.h"

namespace bowling {

using CommonDefine::Phase;

/// Europe's. Whoever has answered already goes on to the lobby.
class PhasePrivacyPolicy : public PhaseBase {
    void OnInit() override {}
    void OnEnter() override {
        const GDPRManager& rules  = *GDPRManager::Instance();
        PhaseManager&      phases = *PhaseManager::Instance();
        if (rules.DueConsent() != phases.CurrentPhase()) return phases.ChangePhase(Phase::Mainmenu);
        Screen()->SwitchPanel(rules.PrivacyPolicyPopupVersion());
        UIPopupPanelManager::Play(Screen());
    }
    void OnLeave(Phase) override { Screen()->Out(); }
    /// A page that is read over the screen closes by the same key, and that is no answer.
    void Step() override {
        if (Screen()->IsBackPressed()) Screen()->OnBackBtn();
    }

protected:
    static Ref<PanelPrivacyPolicy> Screen() { return Prefabs().panelPrivacyPolicy(); }
};
COMPONENT(PhasePrivacyPolicy, PhaseBase)

/// California's.
class PhaseCCPAPrivacyPolicy final : public PhasePrivacyPolicy {};
COMPONENT(PhaseCCPAPrivacyPolicy, PhasePrivacyPolicy)

/// Everybody else's. The back key does not answer here.
class PhaseBasicPrivacyPolicy final : public PhasePrivacyPolicy {
    void Step() override {}
};
COMPONENT(PhaseBasicPrivacyPolicy, PhasePrivacyPolicy)

/// Some phones ask by themselves whether the player may be tracked, and first. This one never does, so it goes on at once.
class PhaseIDFA final : public PhaseBase {
    void OnInit() override {}
    void OnEnter() override {
        const Phase consent = GDPRManager::Instance()->DueConsent();
        PhaseManager::Instance()->ChangePhase(consent == Phase::None ? Phase::Mainmenu : consent);
    }
    void OnLeave(Phase) override {}
};
COMPONENT(PhaseIDFA, PhaseBase)

}  // namespace bowling
