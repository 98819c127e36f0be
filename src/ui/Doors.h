// For the rooms, which each define their own operations of PopupUI: a popup gets its data and is shown on a new level.
#pragma once

#include "ui/PopupUI.h"
#include "ui/PrefabManager.h"
#include "ui/UIPopupPanelManager.h"

namespace bowling::doors {

using Entry = PrefabManager::Entry;

inline UIPopupPanel* PanelOf(Entry entry) { return dynamic_cast<UIPopupPanel*>(Prefabs().Get(entry)); }
inline void          Show(Entry entry) { UIPopupPanelManager::PlayPopup(PanelOf(entry)); }

/// Hands the popup its data and shows it on a new level. Nothing happens if its template is missing.
template <class Panel, class Base, class... Params, class... Data>
void Show(const Ref<Panel>& popup, void (Base::*take)(Params...), Data&&... data) {
    if (!popup) return;
    (popup.Get()->*take)(std::forward<Data>(data)...);
    UIPopupPanelManager::PlayPopup(popup);
}
/// The same for data that is a field.
template <class Panel, class Value>
void Show(const Ref<Panel>& popup, Value Panel::*field, Value value) {
    if (!popup) return;
    popup.Get()->*field = value;
    UIPopupPanelManager::PlayPopup(popup);
}

inline void CloseNow(Entry entry) {
    if (UIPopupPanel* panel = PanelOf(entry)) panel->OutNow();
}
inline void Close(Entry entry) {
    if (UIPopupPanel* panel = PanelOf(entry)) panel->Out();
}

}  // namespace bowling::doors
