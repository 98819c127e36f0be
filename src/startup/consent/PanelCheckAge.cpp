/*
 * Takes an age, typed or stepped with plus and minus, and judges it on OK. Typing and stepping
 * both end within 120. An adult's answer is stored before the callback is handed on; answers below
 * 18 are counted in a static, so a newly opened panel goes on counting.
 */
#include "startup/consent/PanelCheckAge.h"

#include "core/CheckAge.h"
#include "core/define/Preferences.h"
#include "engine/storage/Preferences.h"
#include "engine/text/Localisation.h"
#include "engine/widgets/TextInput.h"
#include "ui/PopupUI.h"

namespace bowling {

COMPONENT(PanelCheckAge, UIPopupPanel)

constexpr int Oldest = 120, Adult = 18;

int PanelCheckAge::m_nOpenCount = 0;

void PanelCheckAge::OnIn(bool isFirstCall) {
    // Bound on the first call alone, or each opening would add one more handler.
    if (isFirstCall) labelAge->change += Bind<&PanelCheckAge::KeepInRange>(this);
    labelAge->SetText("14");
}

void PanelCheckAge::KeepInRange() {
    if (std::atoi(labelAge->Text().c_str()) > Oldest) labelAge->SetText(std::to_string(Oldest));
}
/// Or his own age would stand behind the one that is there: a child's 12 behind 14 counted as 120.
void PanelCheckAge::OnWrite() { labelAge->SetText(""); }
void PanelCheckAge::Add(int years) {
    // Emptied text reads as 0, so plus gives 1 and minus stays at 0.
    labelAge->SetText(std::to_string(std::clamp(std::atoi(labelAge->Text().c_str()) + years, 0, Oldest)));
}

void PanelCheckAge::OnOk() {
    if (labelAge->Text().empty()) return;  // he has not said anything
    if (std::atoi(labelAge->Text().c_str()) >= Adult) {
        Preferences::Set(CommonDefine::playerpref_CheckAdultUser, 1);
        if (!ReopenedBy(std::exchange(m_OkCallback, {}))) OutNow();
    } else if (++m_nOpenCount == 1) {
        PopupUI::OpenCheckAgeMsg(Localisation::Get("PanelPopupCheckAge0"), {});
    } else {
        CheckAge::Lock();
        PopupUI::OpenCheckAgeMsg(Localisation::Get("PanelPopupCheckAge1"), {});
        OutNow();
    }
}

}  // namespace bowling
