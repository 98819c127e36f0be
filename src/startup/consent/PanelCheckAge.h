// Asks how old the player is, before what is decided by chance.
#pragma once

#include "ui/UIPopupPanel.h"

namespace engine {
class TextInput;
}

namespace bowling {

/// Adults go on, now and for good. Whoever is too young may correct himself once in a run; then the gate is locked for hours.
class PanelCheckAge final : public UIPopupPanel {
public:
    void SetOKCallback(const Action<>& OkCallback) { m_OkCallback = OkCallback; }

private:
    void OnIn(bool isFirstCall) override;

    void KeepInRange();
    void OnWrite();
    void Add(int years);
    void OnPlus() { Add(1); }
    void OnMinus() { Add(-1); }
    void OnOk();

    static int m_nOpenCount;  // how often somebody too young has answered in this run

    Action<>       m_OkCallback;
    Ref<TextInput> labelAge;
    FIELDS(labelAge)
    OPERATIONS(OnWrite, OnPlus, OnMinus, OnOk)
};

}  // namespace bowling
