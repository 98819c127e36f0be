#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "engine/services/Device.h"
#include "engine/storage/Settings.h"
#include "engine/text/Localisation.h"
#include "engine/widgets/Label.h"
#include "ui/PopupUI.h"
#include "ui/PrefabManager.h"
#include "ui/UIPopupPanel.h"

namespace bowling {

/// A page of the publisher. Phones show it inside the popup; a desktop has a browser for it, and the popup says so.
class PanelPopupWebView final : public UIPopupPanel {
    void OnIn(bool) override {
        const bool isTerms = PopupUI::Instance()->IsWebViewTermsAndConditions();
        labelTitle->SetKey(isTerms ? "Terms" : "PrivacyPolicy");
        const std::string address = Settings::Text(isTerms ? "TermsUrl" : "PrivacyUrl");
        // The browser may speak another language than the game.
        const bool isOpen = Service<Device>().ShowPage(address + "#" + Localisation::Language(), MarginsOfPage());
        labelText->SetText(isOpen ? Localisation::Get("WebView_Text") : Localisation::Get("WebView_Closed", address));
    }
    void OnOut() override { Service<Device>().ClosePage(); }

    Device::Margins MarginsOfPage() const {
        const Camera& camera  = *Prefabs().UICamera();
        const Vec3    topLeft = camera.ToPixel(transPos0->Position()), bottomRight = camera.ToPixel(transPos1->Position());
        const Vec2    screen = Input::ScreenSize();
        return {static_cast<int>(topLeft.x), static_cast<int>(screen.y - topLeft.y), static_cast<int>(screen.x - bottomRight.x),
                static_cast<int>(bottomRight.y)};
    }

    Ref<Label>  labelTitle, labelText;
    Ref<Object> transPos0, transPos1;  // corners of the page
    FIELDS(labelTitle, labelText, transPos0, transPos1)
};
COMPONENT(PanelPopupWebView, UIPopupPanel)

}  // namespace bowling
