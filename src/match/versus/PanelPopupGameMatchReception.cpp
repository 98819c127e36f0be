/*
 * Offers the next match with a friend once one is over. Each showing picks whom to name: a
 * challenger whose request stands, else one who has withdrawn it, else the friend just played,
 * whom the player may ask himself. While it is open it watches for a change of challenger.
 * Accepting leads to the lobby or straight into a new battle, and closing refuses a request that
 * still stands.
 */
#include "match/versus/PanelPopupGameMatchReception.h"

#include "core/CommonDefine.h"
#include "core/PhaseManager.h"
#include "core/UILocalizationManager.h"
#include "engine/widgets/Label.h"
#include "match/versus/ChallengerPicture.h"
#include "modes/stages/StageInfoManager.h"
#include "net/game/OVNetwork.h"
#include "social/battles/PlayWithFriendManager.h"
#include "social/battles/PlayWithFriendsUI.h"

namespace bowling {

COMPONENT(PanelPopupGameMatchReception, UIPopupPanel)

static PlayWithFriendManager& Battle() { return *PlayWithFriendManager::Instance(); }

static const PlayWithFriendManager::Opponent& Challenger() {
    return Battle().ReceiveOpponentInfo() ? Battle().ReceiveOpponentInfo() : Battle().CancelOpponentInfo();
}

void PanelPopupGameMatchReception::OnIn(bool) {
    const auto& challenger = Challenger();
    // Kept so that OnUpdate can tell a new challenger from the one on show.
    m_challenger           = challenger ? challenger->uid : "";
    const auto& other      = Battle().InGameFacebookFriend();
    if (challenger || other) texProfile->Show((challenger ? challenger : other)->facebookId);
    if (challenger)
        return labelText->SetText(LocalMgr::Get("PanelPopupGameMatchReception_LabelGameMatchPlayer", challenger->name));
    const auto& stage = Battle().IngameFacebookFriendStage();
    // Without a challenger the text needs both a friend and a stage; if either is missing there is
    // nothing to ask, and the popup goes.
    if (!other || !stage) return Out();
    const bool isTrickShot = stage->stageType == CommonDefine::StageType::TrickShot;
    labelText->SetText(LocalMgr::Get(isTrickShot ? "FriendBattle_ChallengeMsg_Trickshot" : "FriendBattle_ChallengeMsg",
                                     stage->name(), other->name));
}

/// Somebody else may ask now: the answer must be meant for him.
void PanelPopupGameMatchReception::OnUpdate() {
    // A challenger who disappears changes nothing here; only one with another uid fills the popup
    // anew.
    if (const auto& challenger = Challenger(); challenger && challenger->uid != m_challenger) OnIn(false);
    if (IsBackPressed()) OnClose();
}

/// To whoever has asked leads the lobby, which shows his challenge.
void PanelPopupGameMatchReception::OnOk() {
    OVNetwork::Instance()->LeaveLane();  // nobody there waits for a rematch with him
    // Held by value, since the calls below change what the manager prepares.
    const auto other     = Battle().InGameFacebookFriend();
    const auto stage     = Battle().IngameFacebookFriendStage();
    const auto withdrawn = Battle().CancelOpponentInfo();
    if (withdrawn) Battle().ReadyFriendBattle(*withdrawn, false);  // the lobby asks for the hall
    if (withdrawn || Battle().IsRecieved() || !other || !stage)
        return PhaseManager::Instance()->ChangePhase(CommonDefine::Phase::Mainmenu);
    // Reached only if nobody has asked: here the player is the one who challenges, hence true
    // instead of false.
    Battle().ReadyFriendBattle(*other, true);
    PlayWithFriendsUI::PlayBattle(*stage);
}

void PanelPopupGameMatchReception::OnClose() {
    // Only a standing request is answered to the server, but the manager is told of the refusal in
    // any case.
    if (const auto& challenger = Battle().ReceiveOpponentInfo())
        OVNetwork::Instance()->RefuseFriendBattleReq(challenger->uid, Battle().ReceiveServerID(), Battle().ReceiveStageID());
    Battle().RefuseRecieveFriendBattle();
    Out();
}

}  // namespace bowling
