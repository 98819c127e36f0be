/*
 * Decides whether a pin is down and swaps the models that show its design. Wake() notes the spot
 * to which Reset() returns the pin; in between, Step() judges it by its tilt and by whether it has
 * left the pin area. A model is loaded when its design is first shown, then only hidden and shown
 * again, until UnloadPinAsset() destroys them all.
 */
#include "simulation/pins/BowlingPin.h"

#include "core/GameManager.h"
#include "core/define/Lane.h"
#include "data/AccountStatisticsManager.h"
#include "data/equipment/EquipmentInfoManager.h"
#include "engine/draw/Model.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "simulation/pins/BowlingPinAssetManager.h"

namespace bowling {

COMPONENT(BowlingPin, Component)

void BowlingPin::Wake() {
    m_resetPosition = _localPosition();
    m_resetRotation = Owner()->LocalRotation();
}

void BowlingPin::Reset() {
    SetActive(true);
    if (pinAudioArea) pinAudioArea->SetActive(true);
    SetLocalPosition(m_resetPosition);
    Owner()->SetLocalRotation(m_resetRotation);
    if (Body* body = _rigidbody()) {
        body->SetKinematic(false);
        body->SetVelocity({});
        body->SetSpin({});
    }
    m_isPlayPinPinAudio = m_isFall = false;
    // Without this, Step() would count a pin that once left the area as fallen again right after
    // the reset.
    m_isInPinArea                  = true;
}

void BowlingPin::Stop() {
    SetActive(false);
    if (pinAudioArea) pinAudioArea->SetActive(false);
}

// ---- has it fallen? ------------------------------------------------------------------------------------------------

void BowlingPin::Step() {
    if (!transformPinUp) return;
    const bool staysDown = GameManager::Instance()->IsNewObstacle();  // elsewhere a pin that rights itself stands again
    // Here a fall is final until Reset() or SetFall() takes it back.
    if (staysDown && m_isFall) return;
    // Measures the angle between the pin's long axis and the vertical. With a fallAngle of 15, an
    // upper point 0.3 above the foot and 0.05 aside gives about 9.5 degrees and the pin stands;
    // 0.1 aside gives about 18.4 and it is down.
    m_isFall = Angle(transformPinUp->Position() - _position(), {0, 1, 0}) > fallAngle || !m_isInPinArea;
}

void BowlingPin::OnTriggerExit(Collider& other) {
    if (other.Tag() == CommonDefine::tag_pinarea && !GameManager::Instance()->IsNewObstacle()) m_isInPinArea = false;
}

void BowlingPin::OnTriggerEnter(Collider& other) {
    // The flag is set as it is tested, so only the first touch of another pin after a reset can
    // sound. The tag is compared first, so that other colliders do not use it up.
    if (other.Tag() != CommonDefine::tag_pin || std::exchange(m_isPlayPinPinAudio, true)) return;
    AudioManager& audio = *AudioManager::Instance();
    if (!audio.IsPlaying(pinAudioClip)) audio.PlayAudioClip(pinAudioClip, AudioType::Effect);
}

// ---- its look ------------------------------------------------------------------------------------------------------

void BowlingPin::SetPin(int pinId, int pinNumber) {
    const auto        info   = EquipmentInfoManager::Instance()->GetCollectEquipmentInfo(pinId);
    const std::string design = info ? info->assetId : std::string();
    // A new design gets an empty entry here, which the next line fills through the reference. If
    // loading fails the entry stays empty, and the next call tries again.
    Ref<Object>&      model  = m_dictPinAsset[design];
    if (!model) model = Load(design, pinNumber);
    // Hidden before the new model is checked, so a design that cannot be loaded leaves the pin
    // without a look.
    if (m_currentPinAsset) m_currentPinAsset->SetActive(false);
    m_currentPinAsset = model;
    if (!model) return;
    model->SetActive(true);
    // Undoes what UnloadPinAsset() did to the gravity.
    if (Body* body = _rigidbody()) body->gravity = true;
}

Object* BowlingPin::Load(const std::string& pinAssetId, int pinNumber) {
    Object* model = BowlingPinAssetManager::Instance()->LoadPinAsset(pinAssetId, pinNumber, Owner());
    if (!model) return nullptr;
    SetPhysic(*model);
    if (pinNumber > 10)  // the pins before it hide its mirror image, which would take as long to draw as the pin
        for (Model* drawn : model->GetAllBelow<Model>(Among::All)) drawn->mirrored = 0;
    return model;
}

void BowlingPin::SetPhysic(Object& go) {
    auto* collider = go.Get<MeshCollider>();
    if (!collider) return;
    if (_rigidbody())
        MakePin(*Owner(), AccountStatisticsManager::Instance()->CurrentPhysics(), &go);
    else
        collider->SetEnabled(false);  // the rival's pins are only shown
}

void BowlingPin::UnloadPinAsset() {
    for (const auto& [design, model] : m_dictPinAsset)
        if (model) model->Destroy();
    m_dictPinAsset.clear();
    if (Body* body = _rigidbody()) body->gravity = false;  // nothing is left that could stand on the lane
}

}  // namespace bowling
