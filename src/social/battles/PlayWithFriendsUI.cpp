#include "social/battles/PlayWithFriendsUI.h"

#include "ui/PrefabManager.h"
#include "ui/UIPopupPanelManager.h"

namespace bowling {

COMPONENT(PlayWithFriendsUI, Component)

void PlayWithFriendsUI::OpenPlayWithFriends() {
    UIPopupPanelManager::PlayPopup(dynamic_cast<UIPopupPanel*>(PrefabManager::Instance()->Get(PrefabManager::Entry::panelMain)));
}

}  // namespace bowling
