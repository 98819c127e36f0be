/*
 * Fills the shared profile view from a BowlingPlayer of the match and offers to befriend him.
 * SetPlayer has to come before the panel is shown, since OnIn reads the facts just once;
 * afterwards OnUpdate renews nothing but the picture.
 */
#include "startup/profile/PanelPopupFriendProfile.h"

#include "core/AudioManager.h"
#include "core/PhaseManager.h"
#include "net/game/OVNetwork.h"
#include "simulation/score/BowlingPlayer.h"
#include "social/friends/FriendManager.h"

namespace bowling {

COMPONENT(PanelPopupFriendProfile, PanelProfile)

void PanelPopupFriendProfile::SetPlayer(BowlingPlayer* bowlingPlayer) { m_player = bowlingPlayer; }

void PanelPopupFriendProfile::OnIn(bool) {
    if (!m_player) return;
    ShowFacts(ProfileFacts::Of(*m_player.Get()));
    const FriendManager& friends = *FriendManager::Instance();
    // Hidden for a friend and for somebody already invited. OnAddFriend hides it as well, so a
    // second tap cannot send the invitation again during the same showing.
    btnAddFriend->SetActive(!FriendManager::Instance()->IsFriend(m_player->PID) && !friends.IsInvited(m_player->PID));
    const auto phase = PhaseManager::Instance()->CurrentPhase();
    if (phase != CommonDefine::Phase::Game && phase != CommonDefine::Phase::Tournament)  // nobody's throw is disturbed
        AudioManager::Instance()->PlayAudioClip(openAudioClip, AudioType::Effect);
}

/// His picture may arrive late.
void PanelPopupFriendProfile::OnUpdate() {
    if (m_player && m_player->ProfileTexture()) texProfile->texture = m_player->ProfileTexture();
}

void PanelPopupFriendProfile::OnAddFriend() {
    if (!m_player) return;
    OVNetwork::Instance()->InviteInGameFriendReq(m_player->PID, m_player->Name);
    btnAddFriend->SetActive(false);
}

}  // namespace bowling
