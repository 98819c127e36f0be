/*
 * Deletes the player's account after two hurdles: he types a given word, then agrees in a
 * confirmation. OnUpdate compares the text each frame and swaps the two buttons; OnConfirm opens
 * the question, and Signout sends the request. SignoutCallback erases the local data only after
 * the server has agreed, and the game quits once the notice is acknowledged.
 */
#include "startup/settings/PanelSignout.h"

#include "core/Utility.h"
#include "data/AccountManager.h"
#include "engine/loop/Loop.h"
#include "engine/storage/Credentials.h"
#include "engine/storage/Preferences.h"
#include "engine/text/Localisation.h"
#include "engine/text/Unicode.h"
#include "engine/text/Words.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextInput.h"
#include "net/web/OVApi.h"
#include "social/push/PushManager.h"
#include "ui/PopupUI.h"
#include "ui/UIPopupPanelManager.h"

namespace bowling {

COMPONENT(PanelSignout, UIPopupPanel)

void PanelSignout::OnIn(bool) {
    const AccountManager& account = *AccountManager::Instance();
    labelName->SetText(Utility::ShownName(account.Name, account.GameID()));
    labelLv->SetText(std::to_string(account.Level));
    labelCash->SetText(Localisation::Get("Number", *account.Cash));
    labelChip->SetText(Localisation::Get("Number", *account.Chip));
}
// Cleared on closing, so the word must be typed anew at the next opening.
void PanelSignout::OnOut() { inputText->SetText(""); }

/// Large and small letters are the same, also in Turkish.
bool PanelSignout::IsTextCheck() const {
    // Spaces around the word do not count, and the word itself comes from the current language's
    // texts.
    return FoldCase(Trimmed(inputText->Text())) == FoldCase(Localisation::Get("PopupAccountWithdrawalConfirm"));
}
void PanelSignout::OnUpdate() {
    btnSigoutOK->SetActive(IsTextCheck());
    btnDisable->SetActive(!IsTextCheck());
}

void PanelSignout::OnConfirm() {
    // Checked again at the press, so the question does not depend on which button OnUpdate last
    // showed.
    if (IsTextCheck())
        PopupUI::OpenConfirmation(Localisation::Get("PopupAccountWithdrawalTitle1"),
                                  Localisation::Get("PopupAccountWithdrawalDesc4"), Bind<&PanelSignout::Signout>(this),
                                  Bind<&PanelSignout::CancelSingout>(this));
}
void PanelSignout::Signout() {
    // Blocks input while the request is under way; SignoutCallback lifts the block first thing,
    // whatever the answer.
    UIPopupPanelManager::Instance()->SetInputDefenceBlackBack(true, 0);  // once is enough; an answer always comes
    const AccountManager& account = *AccountManager::Instance();
    OVApi::Instance()->DormantAccount(account.UID, account.PID, Bind<&PanelSignout::SignoutCallback>(this));
}

void PanelSignout::SignoutCallback(bool isSuccess, int, const std::string&) {
    UIPopupPanelManager::Instance()->CloseTouchDefence();
    if (isSuccess) {
        Preferences::EraseAll();
        Credentials::EraseAll();
        // Erasing the stores does not touch the copy in memory, so the id is cleared separately.
        AccountManager::Instance()->UID.clear();
        PushManager::OnOffEnableLocalPush(false);  // nothing waits for him any more
        PopupUI::OpenNotice(Localisation::Get("PopupAccountWithdrawalTitle2"), Localisation::Get("PopupAccountWithdrawalDesc5"),
                            Bind<&PanelSignout::OKLogout>(this));
    } else {
        PopupUI::OpenNotice(Localisation::Get("PanelPopupFail_Notice"), Localisation::Get("PopupAccountWithdrawalError"));
    }
    // The panel closes after a failure too. Nothing has been erased then, and the player can open
    // it again for another try.
    OutNow();
}
void PanelSignout::OKLogout() { Quit(); }

}  // namespace bowling
