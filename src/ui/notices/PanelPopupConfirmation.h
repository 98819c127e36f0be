// Asks Yes or No.
#pragma once

#include "ui/UIPopupPanel.h"

namespace engine {
class Label;
}

namespace bowling {

class PanelPopupConfirmation final : public UIPopupPanel {
public:
    using OKCallbackDelegate = Action<>;

    // The texts are just stored; OnIn writes them to the labels, so set them before the panel is
    // shown.
    void SetMsg(std::string strTitle, std::string strMsg) { m_strTitle = std::move(strTitle), m_strMsg = std::move(strMsg); }
    void SetCallback(const OKCallbackDelegate& pYesCallback, const OKCallbackDelegate& pNoCallback) {
        // An answer does not clear the callbacks, so a new question has to set its own pair, or
        // the old ones run again.
        m_YesCallback = pYesCallback, m_NoCallback = pNoCallback;
    }

private:
    void OnIn(bool isFirstCall) override;
    void OnUpdate() override;
    void OnYes() { Answer(m_YesCallback); }
    void OnNo() { Answer(m_NoCallback); }
    void Answer(const OKCallbackDelegate& callback);

    Ref<Label>         labelMsg, labelTitle;
    OKCallbackDelegate m_YesCallback, m_NoCallback;
    std::string        m_strMsg, m_strTitle;

    FIELDS(labelMsg, labelTitle)
    OPERATIONS(OnYes, OnNo)
};

}  // namespace bowling
