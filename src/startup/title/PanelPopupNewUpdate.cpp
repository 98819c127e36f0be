/*
 * Holds the popup that offers a newer version and the lobby button that leads to it. The button
 * calls PopupUI with an empty next step, while the popup itself opens the store page.
 */
#include "startup/title/PanelPopupNewUpdate.h"

#include "core/DesignDataLocalization.h"
#include "core/GameManager.h"
#include "data/AccountManager.h"
#include "engine/widgets/Label.h"
#include "startup/OutsideLinks.h"
#include "ui/PopupUI.h"

namespace bowling {

COMPONENT(PanelPopupNewUpdate, UIPopupPanel)

void PanelPopupNewUpdate::OnIn(bool) { labelMsg->SetText(DesignDataLocalization::Instance()->Get("PanelPopupNewUpdate_Msg")); }
void PanelPopupNewUpdate::OnUpdateNow() { OpenStorePage(); }

/// The way to that popup from the lobby.
class PanelNewUpdateIconT final : public UIPopupPanel {
    void OnIn(bool) override {
        // Both must hold: the update is optional for this account, and no game with a friend is
        // on. This is judged at opening, not while the panel stays up.
        btnUpdate->SetActive(AccountManager::Instance()->IsSelectiveUpdate && !GameManager::Instance()->IsWithFriendGame());
    }
    void OnUpdatePopup() { PopupUI::OpenNewUpdatePopup({}); }

    Ref<Object> btnUpdate;
    FIELDS(btnUpdate)
    OPERATIONS(OnUpdatePopup)
};
COMPONENT(PanelNewUpdateIconT, UIPopupPanel)

}  // namespace bowling
