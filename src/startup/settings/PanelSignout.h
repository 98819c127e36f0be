// The farewell: a player deletes his account.
#pragma once

#include "ui/UIPopupPanel.h"

namespace engine {
class Label;
class TextInput;
}  // namespace engine

namespace bowling {

/// Whoever types the word and says yes leaves nothing behind, on the server or on this machine.
class PanelSignout final : public UIPopupPanel {
    void OnIn(bool isFirstCall) override;
    void OnUpdate() override;
    void OnOut() override;

    bool IsTextCheck() const;
    void OnConfirm();
    void Signout();
    void SignoutCallback(bool isSuccess, int errorCode, const std::string& responseData);
    void CancelSingout() { OutNow(); }
    void OKLogout();

    Ref<TextInput> inputText;
    Ref<Object>    btnSigoutOK, btnDisable;
    Ref<Label>     labelName, labelLv, labelCash, labelChip;
    FIELDS(inputText, btnSigoutOK, btnDisable, labelName, labelLv, labelCash, labelChip)
    OPERATIONS(OnConfirm)
};

}  // namespace bowling
