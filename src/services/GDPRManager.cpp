#include "services/GDPRManager.h"

#include "core/OptionManager.h"
#include "engine/storage/Preferences.h"

namespace bowling {

constexpr const char* SkipKey = "IDFAShow";

CommonDefine::Phase GDPRManager::DueConsent() const {
    using CommonDefine::Phase;
    switch (m_PrivacyPolicyType) {
        case 1: return IsGDPROn && !GDPRState ? Phase::PrivacyPolicy : Phase::None;
        case 2: return IsCCPA && !m_isCCPAPrivacyPolicy ? Phase::CCPAPrivacyPolicy : Phase::None;
        case 3: return !m_isBasicPrivacyPolicy ? Phase::BasicPrivacyPolicy : Phase::None;
        default: return Phase::None;
    }
}

int GDPRManager::PrivacyPolicyPopupVersion() const {
    switch (m_PrivacyPolicyType) {
        case 1: return 2;
        case 2:
        case 3: return 3;
        default: return m_iPrivacyPolicyPanelVersion;
    }
}

void GDPRManager::ShowPanelTargetedAd(int panel_index, const VoidDelegate& callback) {
    if (panel_index == 1) return callback(true);
    OptionManager::Instance()->SetTargetedAds(false, true);
    Preferences::Set("GDPR_SissionCnt", ShowSessionCount = 1);
}

bool GDPRManager::IsSkipCCPA() const { return Preferences::Get(SkipKey, 0) == 1; }
void GDPRManager::SetSkipCCPA(bool isSkipped) { Preferences::Set(SkipKey, int{isSkipped}); }

}  // namespace bowling
