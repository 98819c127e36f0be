/*
 * Runs a hall's extras: a picture offset that grows with time, clips sent to a list of players,
 * and a sound tied to the life of its component.
 */
#include "modes/stages/StageScenery.h"

#include "core/TimeHelper.h"
#include "engine/clips/ClipPlayer.h"
#include "engine/draw/Model.h"
#include "engine/loop/Loop.h"

namespace bowling {

COMPONENT(BowlingStageADOffset, Component)
COMPONENT(BowlingAudienceObject, Component)
COMPONENT(BGAPlayer, Component)

void BowlingStageADOffset::Step() {
    offsetTime += TimeHelper::updateDeltaTime() * scroll;
    if (auto* model = Owner()->Get<Model>()) model->OwnMaterial().offset = {offsetTime, 0};
}

void BowlingAudienceObject::Play(std::string_view clip) {
    // Entries without a player are passed over.
    for (const auto& player : ObjectAnim)
        if (player) player->Play(clip);
}
void BowlingAudienceObject::Stop() {
    for (const auto& player : ObjectAnim)
        if (player) player->Stop();
}

void BGAPlayer::Start() { AudioManager::Instance()->PlayAudioClip(bgaAudioClip, isLoop, m_AudioType); }

void BGAPlayer::OnDestroyed() {
    // Existing() is asked before Instance() is used, as the manager may be gone by now.
    if (!isStopWheneSceneOut || IsQuitting() || !AudioManager::Existing()) return;
    // Types other than OutgameBGM stop the ingame music.
    m_AudioType == AudioType::OutgameBGM ? AudioManager::Instance()->StopOutgameBGM() : AudioManager::Instance()->StopIngameBGM();
}

}  // namespace bowling
