/*
 * Turns what happens to the ball into sounds played through AudioManager. Contacts arrive in
 * OnTriggerEnter and OnTriggerExit, which choose by the other collider's tag, while Step keeps the
 * running roll in line with speed, pauses and the rush. PhysicsStep stores the velocity from which
 * PlayPinAudio later judges direction and speed. The rush has its own roll clip, whose pitch
 * follows the lane controller's ratio. The two small components at the end play a single clip
 * each.
 */
#include "simulation/ball/BowlingBallAudio.h"

#include "core/GameManager.h"
#include "core/Utility.h"
#include "core/define/Lane.h"
#include "core/define/Modes.h"
#include "engine/math/Random.h"
#include "engine/physics/Physics.h"
#include "minigames/rush/MinigameRolltheBallLaneController.h"
#include "modes/obstacles/HurdleBase.h"
#include "modes/obstacles/NewHurdleBase.h"
#include "simulation/BowlingDefine.h"
#include "simulation/ball/BowlingBall.h"
#include "simulation/paths/BowlingNetworkObject.h"
#include "ui/PrefabManager.h"

namespace bowling {

COMPONENT(BowlingBallAudio, Component)
COMPONENT(CollisionAudio, Component)
COMPONENT(TriggerAudioObject, Component)

using CommonDefine::HurdleType;
using Effect = CommonDefine::eNewHurdleEffectType;

static bool  IsRush() { return GameManager::Instance()->IsRolltheBall(); }
// Without a lane controller the ratio is 0; the pitch is this ratio plus 1, so the roll then
// sounds at pitch 1.
static float RushSpeed() {
    const auto lane = Prefabs().minigameRolltheBallLaneController();
    return lane ? lane->GetBallSoundRatio() : 0;
}

void BowlingBallAudio::Play(const Clip& clip, float volume) const {
    AudioManager::Instance()->PlayAudioClip(clip, volume, AudioType::Effect);
}

// ---- the roll ------------------------------------------------------------------------------------------------------

void BowlingBallAudio::PhysicsStep() { m_lastVelocity = BowlingNetworkObject::VelocityOf(*Owner()); }

void BowlingBallAudio::Step() {
    AudioManager& audio    = *AudioManager::Instance();
    const Clip&   roll     = IsRush() ? BowlingRushBallAudioClip : ballAudioClip;
    const float   velocity = BowlingNetworkObject::VelocityOf(*Owner()).z;
    // Down the lane means negative z, so this catches a ball that is too slow or comes back: with
    // a minimum of 1, -0.5 stops the roll and -3 does not. Exactly 0 is let through, since the
    // rush ball is frozen along z while it rolls.
    if (velocity != 0 && velocity > -BowlingDefine::ballMinimumSpeed && audio.IsPlaying(roll)) audio.StopAudioClip(roll);
    // The exchange stores the new replay flag and hands back the old one, so PauseRoll runs only
    // in a frame where the two differ.
    if (IsRush())
        UpdateRushRoll();
    else if (const bool isPaused = bowlingBall->IsCollisionRePlay(); std::exchange(m_isPaused, isPaused) != isPaused)
        PauseRoll(isPaused);
}

/// It begins anew after a pause: other sounds take the source of one that waits.
void BowlingBallAudio::PauseRoll(bool isPaused) {
    AudioManager& audio = *AudioManager::Instance();
    // Asked before the stop, as afterwards the clip would no longer count as playing.
    if (isPaused)
        m_wasHeard = audio.IsPlaying(ballAudioClip), audio.StopAudioClip(ballAudioClip);
    else if (m_wasHeard && bowlingBall->IsRoll())  // else the match was left
        Play(ballAudioClip);
}

void BowlingBallAudio::UpdateRushRoll() {
    AudioManager& audio = *AudioManager::Instance();
    if (!audio.IsPlaying(BowlingRushBallAudioClip)) return;
    if (!bowlingBall->IsRoll()) {
        audio.StopAudioClip(BowlingRushBallAudioClip);
    } else if (const float ratio = RushSpeed(); m_BowlingRushAudio && ratio != m_bowlingRushRollspeedRatio) {
        // Kept so that the pitch is set only when the ratio changes; a ratio of 0.5 gives a pitch
        // of 1.5.
        m_bowlingRushRollspeedRatio = ratio;
        m_BowlingRushAudio->SetPitch(ratio + 1);
    }
}

// Keeps the source it gets so that UpdateRushRoll can change the pitch later. It starts at the
// stored ratio, which OnTriggerEnter refreshes first; after PlayBowlingRushBallAudio the next Step
// catches up.
void BowlingBallAudio::PlayRushRoll() {
    m_BowlingRushAudio = AudioManager::Instance()->PlayAudioClip(BowlingRushBallAudioClip, true, AudioType::Effect, fVolume,
                                                                 m_bowlingRushRollspeedRatio + 1);
}

void BowlingBallAudio::PlayBowlingRushBallAudio() {
    if (!AudioManager::Instance()->IsPlaying(BowlingRushBallAudioClip)) PlayRushRoll();
}

// ---- contacts ------------------------------------------------------------------------------------------------------

void BowlingBallAudio::OnTriggerEnter(Collider& other) {
    AudioManager&      audio = *AudioManager::Instance();
    const std::string& tag   = other.Tag();
    if (tag == CommonDefine::tag_bottom) {
        if (!IsRush()) {
            for (const Clip& clip : {ballAudioClip, dropAudioClip, ballAmbienceAudioClip}) Play(clip);
        } else if (bowlingBall->IsRoll() && !audio.IsPlaying(BowlingRushBallAudioClip)) {
            m_bowlingRushRollspeedRatio = RushSpeed();
            PlayRushRoll();
            Play(BowlingRushBallThrowAudioClip, 1);
        }
        // Set in both modes but read only by PinFallAudio; OnTriggerExit clears it when the ball
        // leaves the pin area.
        m_PinFallAudio = true;
    } else if (tag == CommonDefine::tag_addforcezone || tag == CommonDefine::tag_jump) {
        if (!IsRush()) return;
        // With the roll cut here, the next contact with the lane finds it silent and starts it
        // again, throw sound included.
        audio.StopAudioClip(BowlingRushBallAudioClip);
        Play(hurdleJumpAudioClip);
    } else if (tag == CommonDefine::tag_pinarea) {
        PlayPinAudio();
    } else if (tag == CommonDefine::tag_pin) {
        if (!IsRush())
            PinFallAudio();
        else if (!hurdleBowlingRushPinAudioClip.empty())
            Play(Random::Pick(std::span(hurdleBowlingRushPinAudioClip)));
    } else if (tag == CommonDefine::tag_gutter) {
        Play(gutterAudioClip);
    } else if (tag == CommonDefine::tag_hurdle) {
        PlayHurdleAudio(other);
    } else if (tag == CommonDefine::tag_NewHurdle) {
        PlayNewHurdleAudio(other);
    }
}

void BowlingBallAudio::OnTriggerExit(Collider& other) {
    if (other.Tag() == CommonDefine::tag_bottom && !IsRush()) AudioManager::Instance()->StopAudioClip(ballAudioClip);
    if (other.Tag() != CommonDefine::tag_pinarea) return;
    m_PinFallAudio = false;
    // A ball that came to lie among the pins leaves them when it is taken back into the hand. One in the gutter has been heard.
    if (bowlingBall->IsRoll() && !bowlingBall->IsCollisionPin() && !bowlingBall->IsGutter()) Play(noPinAudioClip);
}

// ---- pins ----------------------------------------------------------------------------------------------------------

void BowlingBallAudio::PlayPinAudio() {
    // One pin sound at a time: while one of them still plays, a further pin area adds nothing.
    for (const PinAudioClip& one : pinAudioClips)
        if (AudioManager::Instance()->IsPlaying(one.audioClip)) return;
    // From a little way back: the first pins may be upon it by now.
    const Vec3  way   = Vec3(m_lastVelocity.x, 0, m_lastVelocity.z).Normalized();
    // One unit back, as the direction is flat and normalized; the ray then runs at the height of
    // the ball's radius.
    const Vec3  from  = _position() - way;
    const auto  hits  = Physics::RayAll({from.x, bowlingBall->Radius(), from.z}, way);
    const auto  count = std::count_if(hits.begin(), hits.end(),
                                      [](const auto& hit) { return hit.collider->Tag() == CommonDefine::tag_pinaudioarea; });
    const float speed = m_lastVelocity.Length();
    if (count == 0) return;
    for (const PinAudioClip& one : pinAudioClips) {
        // Both ranges include their ends, and nothing stops at the first match, so overlapping
        // entries sound together. Three hits at speed 12 fit an entry for 2 to 4 pins and speeds
        // 10 to 20, but not one that begins at 13.
        if (count < one.minPinCount || count > one.maxPinCount || speed < one.minSpeed || speed > one.maxSpeed) continue;
        Play(one.audioClip);
        // goodAudioPercent is a fraction from 0 to 1: 0.25 cheers about one good hit in four, the
        // default 1 cheers them all.
        if (one.isGoodAudio && !pinGoodAudioClips.empty() && Random::Range(0.f, 1.f) <= goodAudioPercent)
            Play(Random::Pick(std::span(pinGoodAudioClips)));
    }
}

void BowlingBallAudio::PinFallAudio() {
    // The first entry serves for single pins, whatever its own ranges say.
    if (m_PinFallAudio && GameManager::Instance()->IsNewObstacle() && !pinAudioClips.empty()) Play(pinAudioClips[0].audioClip);
}

// ---- obstacles -----------------------------------------------------------------------------------------------------

void BowlingBallAudio::PlayHurdleAudio(const Collider& part) {
    const auto* hurdle = Utility::FindInParents<HurdleBase>(part.Owner());
    if (!hurdle) return;
    const HurdleType type = hurdle->hurdleType;
    // HitRush calls this before StopAtHurdle, so the ball still counts as rolling; here the roll
    // is cut along with the hit instead of in the next UpdateRushRoll.
    if (IsRush() && (type == HurdleType::Cylinder || type == HurdleType::Hammer || type == HurdleType::MetalDoor))
        AudioManager::Instance()->StopAudioClip(BowlingRushBallAudioClip);
    // These volumes are given outright, so fVolume has no say in them.
    switch (type) {
        case HurdleType::Jump: return Play(hurdleJumpAudioClip, 1);
        case HurdleType::Triangle: return Play(hurdleTriangleAudioClip, 1);
        case HurdleType::Cylinder: return Play(hurdleCylinderAudioClip, 1);
        case HurdleType::Hammer: return Play(hurdleHammerAudioClip, 1);
        case HurdleType::MetalDoor: return Play(hurdleMetalDoorAudioClip, 1);
        case HurdleType::Jump2: return Play(hurdleJump2AudioClip, 1);
        case HurdleType::Diamond: return Play(hurdleDiamodAudioClip, 0.2f);
        case HurdleType::Rock:
        case HurdleType::TriangleRock: return Play(hurdleHitRockAudioClip, 1);
        default: return;
    }
}

/// Most obstacles have sounds of their own; of the others, parts that the ball hits sound like classic ones.
void BowlingBallAudio::PlayNewHurdleAudio(const Collider& trigger) {
    // An obstacle on the trigger's own object settles the matter here, even when its kind stays
    // silent; the search through the parents is only for parts without one.
    if (auto* hurdle = trigger.Owner()->Get<NewHurdleBase>()) {
        switch (hurdle->EffectType) {
            case Effect::OilHall:
            case Effect::MayonnaiseHall:
            case Effect::IceHall:
            case Effect::TiltReverse:
            case Effect::Banana:
            case Effect::TarHall: return hurdle->CollisonAudioPlay(0, false);
            case Effect::Cat: return hurdle->CollisonAudioPlayAll(true);
            default: return;
        }
    }
    const auto* hurdle = Utility::FindInParents<NewHurdleBase>(trigger.Owner());
    if (!hurdle) return;
    const Clip* clip = nullptr;
    switch (hurdle->EffectType) {
        case Effect::Magnet:
        case Effect::CloseWall: clip = &hurdleMetalDoorAudioClip; break;
        case Effect::Cymbals:
        case Effect::Fan:
        case Effect::Coke: clip = &hurdleHammerAudioClip; break;
        case Effect::TwinDoor: clip = &hurdleCylinderAudioClip; break;
        default: return;
    }
    if (!AudioManager::Instance()->IsPlaying(*clip)) Play(*clip);
}

// ---- single sounds -------------------------------------------------------------------------------------------------

void CollisionAudio::OnCollisionEnter(Collider& other, Vec3, Vec3 relativeVelocity) {
    if (!checktag.empty() && other.Tag() != checktag) return;
    // The limit is compared with the speed of the impact: at the default 10, a hit at 9.9 stays
    // silent and one at 10 sounds.
    if (relativeVelocity.Length() >= audioPlayMinimumForce) AudioManager::Instance()->PlayAudioClip(audioClip, AudioType::Effect);
}

void TriggerAudioObject::OnEnabled() {
    if (!m_AudioClip) SetEnabled(false);
}

void TriggerAudioObject::OnTriggerEnter(Collider& other) {
    if (other.Tag() == CommonDefine::tag_ball) AudioManager::Instance()->PlayAudioClip(m_AudioClip, AudioType::Effect);
}

}  // namespace bowling
