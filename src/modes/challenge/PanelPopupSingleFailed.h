// The goal of a game alone is missed.
#pragma once

#include "ui/UIPopupPanel.h"

namespace engine {
class Label;
}

namespace bowling {

class PanelPopupSingleFailed final : public UIPopupPanel {
public:
    void SetClearScore(int nScore);
    /// What follows a challenge.
    void SetSingleGameResult(const Action<>& back) { m_back = back; }

private:
    void OnIn(bool isFirstCall) override;
    void OnOut() override;
    // The callback runs from here alone; retrying and connecting leave through a phase change or a
    // logout and do not call it.
    void OnClose() { m_back(); }
    void OnRetry();
    void OnOffLineRetry();
    void OnConnect();

    Ref<Object> btnRetry, btnClose, btnOffLineRetry, btnConnect;
    Ref<Label>  m_LBMyScore, m_LBClearScore, labelBanner;
    Action<>    m_back;

    // The banner may be absent from a template, so SetClearScore tests it before writing; the
    // other fields are used untested.
    FIELDS(btnRetry, btnClose, btnOffLineRetry, btnConnect, m_LBMyScore, m_LBClearScore, OPTIONAL(labelBanner))
    OPERATIONS(OnClose, OnRetry, OnOffLineRetry, OnConnect)
};

}  // namespace bowling
