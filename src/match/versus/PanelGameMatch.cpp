/*
 * Announces the challenger by name and face, then closes itself after the time set in the
 * configuration.
 */
#include "match/versus/PanelGameMatch.h"

#include "core/ShardConfigInfo.h"
#include "core/UILocalizationManager.h"
#include "engine/widgets/Label.h"
#include "match/versus/ChallengerPicture.h"
#include "social/battles/PlayWithFriendManager.h"

namespace bowling {

COMPONENT(PanelGameMatch, UIPopupPanel)

void PanelGameMatch::OnIn(bool) {
    const auto& challenger = PlayWithFriendManager::Instance()->ReceiveOpponentInfo();
    // Without a challenger it goes out at once and sets no timer.
    if (!challenger) return Out();
    labelText->SetText(LocalMgr::Get("PanelGameMatchT_LabelScript", challenger->name));
    texProfile->Show(challenger->facebookId);
    // A timer left from an earlier showing would close this one too soon.
    Cancel<&PanelGameMatch::Close>();
    CallLater<&PanelGameMatch::Close>(ShardConfigInfo::Instance()->FriendOnlineTime());
}

}  // namespace bowling
