/*
 * Fills the rival's place while nobody is there, with one component for a search among strangers
 * and one for a friend who was asked. Both share the sound of the base class, which ends when they
 * are stopped or disabled. The world map picks random faces and flags at each call of its clip.
 * The friend's panel counts the waiting time down in Step and cancels the challenge when it is
 * over.
 */
#include "match/versus/PanelVSSearch.h"

#include "core/UILocalizationManager.h"
#include "data/AccountInfoManager.h"
#include "engine/clips/ClipPlayer.h"
#include "engine/math/Random.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "net/game/OVNetwork.h"
#include "social/battles/PlayWithFriendManager.h"
#include "social/network/FacebookManager.h"

namespace bowling {

COMPONENT(PanelVSSearch, Component)
COMPONENT(PanelVSWorldMap, PanelVSSearch)
COMPONENT(PanelVSWaitingResponse, PanelVSSearch)

void PanelVSSearch::Play() {
    SetActive(true);
    AudioManager::Instance()->PlayAudioClip(audioClip, true, AudioType::Effect);
}
void PanelVSSearch::StopSound() { AudioManager::Instance()->StopAudioClip(audioClip); }

// ---- anybody -------------------------------------------------------------------------------------------------------

void PanelVSWorldMap::Play() {
    // Read at the first showing only; later ones go back to it.
    if (!m_place) m_place = _localPosition();
    SetLocalPosition(*m_place);
    PanelVSSearch::Play();
    if (_animation()) _animation()->Play();
}

void PanelVSWorldMap::Stop() {
    // Stopped by hand, because with an out-clip the object stays active and OnDisabled doesn't
    // come.
    StopSound();
    if (_animation() && !outAnimation.empty())
        _animation()->Play(outAnimation);
    else
        SetActive(false);
}

void PanelVSWorldMap::NextFace() {
    // Face and flag are drawn independently, and an empty list leaves its sprite as it is.
    if (!faces.empty()) face->SetSprite(Random::Pick(std::span<const std::string>(faces)));
    if (!flags.empty()) flag->SetSprite(Random::Pick(std::span<const std::string>(flags)));
}

// ---- a friend ------------------------------------------------------------------------------------------------------

void PanelVSWaitingResponse::Play() {
    const PlayWithFriendManager& battle   = *PlayWithFriendManager::Instance();
    const auto&                  opponent = battle.CurrentOpponentInfo();
    // Must be set before ShowTime, which leaves the label empty without it.
    m_bUpdate                             = battle.IsMyChallange() && opponent;
    SetActive(true);
    if (!opponent) return;
    labelName->SetText(opponent->name);
    // Stands in until the picture has been fetched, and stays if that fails.
    texProfile->texture = AccountInfoManager::Instance()->DefaultProfileTexture;
    FacebookManager::Instance()->GetUserProfileTexture(opponent->facebookId, Bind<&PanelVSWaitingResponse::OnPicture>(this));
    ShowTime(battle.FriendBattleWaitingRemainTime());
    PanelVSSearch::Play();
}

void PanelVSWaitingResponse::Stop() {
    m_bUpdate = false;
    PanelVSSearch::Stop();
}

void PanelVSWaitingResponse::OnPicture(bool success, std::shared_ptr<Texture> texture) {
    if (success) texProfile->texture = std::move(texture);
}

void PanelVSWaitingResponse::ShowTime(float seconds) {
    labelTime->SetText(m_bUpdate ? LocalMgr::Get("VS_WaitingResponse_RemainTime", seconds) : "");
}

void PanelVSWaitingResponse::Step() {
    if (!m_bUpdate) return;
    const PlayWithFriendManager& battle = *PlayWithFriendManager::Instance();
    const float                  left   = battle.FriendBattleWaitingRemainTime();
    ShowTime(left);
    if (left > 0) return;
    // Cleared first, so that the cancellation is sent once, though the panel may stay on show.
    m_bUpdate = false;
    if (const auto& opponent = battle.CurrentOpponentInfo())
        OVNetwork::Instance()->NotifyCancelFriendBattle(opponent->uid, battle.CurrentStageID());
}

void PanelVSWaitingResponse::OnAppPaused(bool paused) {
    // Only the side that counts the time tells the server that the app was paused or has come
    // back.
    if (m_bUpdate) OVNetwork::Instance()->NotifyChangeStage(paused);
}

}  // namespace bowling
