/*
 * Writes the given names into one label, a line for each; the break goes before each name but the
 * first, so none trails.
 */
#include "social/friends/PanelPopupAlreadyInvitedFriendsList.h"

#include "engine/widgets/Label.h"

namespace bowling {

COMPONENT(PanelPopupAlreadyInvitedFriendsList, UIPopupPanel)

void PanelPopupAlreadyInvitedFriendsList::SetOverlapInviteUser(const std::vector<std::string>& names) {
    std::string lines;
    for (const std::string& name : names) lines += (lines.empty() ? "" : "\n") + name;
    labelNames->SetText(lines);
}

}  // namespace bowling
