/*
 * Draws an alley with a camera of its own into a texture, and lets the player turn and zoom that
 * view on the picture. Set3DTexture keeps the ids and shows a default picture; StageLaod builds
 * the scene at once if the pack is there, or else when a later PackLoaded finds it. m_isUpdate is
 * true while that is still to be done. The camera then plays its clip until the first press hands
 * it to the fingers. Disabling the component takes the scene down and gives the match its camera
 * back.
 */
#include "shop/equipment/ShopImage3D.h"

#include "core/AssetBundleDefine.h"
#include "core/DownloadAssetManager.h"
#include "data/equipment/EquipmentInfoManager.h"
#include "engine/clips/ClipPlayer.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Texture.h"
#include "engine/input/Input.h"
#include "engine/loop/Time.h"
#include "engine/templates/Template.h"
#include "engine/widgets/Sprite.h"
#include "modes/stages/StageLoader.h"
#include "simulation/lane/BowlingRail.h"
#include "simulation/pins/BowlingPins.h"
#include "ui/PrefabManager.h"

namespace bowling {

COMPONENT(ShopImage3D, Component)

constexpr float MostUpAndDown = 7.5f, NearestView = 7, SlowestTurn = 0.1f;  // degrees; the last one a step of the finger
constexpr Vec3  BallPlace{0, 1.2f, 0};

Camera* ShopImage3D::m_ShopCamera() const {
    const auto camera = Prefabs().shopCameraTransform();
    return camera ? camera->Get<Camera>() : nullptr;
}

void ShopImage3D::Wake() {
    m_Texture       = Owner()->Get<Picture>();
    const Vec2 size = m_Texture->Size();
    // Made once, in the size that the picture has now; a later change of the picture's size does
    // not reach it.
    m_RenderTexture = std::make_shared<Texture>(Image{static_cast<int>(size.x), static_cast<int>(size.y), {}});
    m_Texture->press += Bind<&ShopImage3D::OnPressImage>(this);
    m_Texture->drag += Bind<&ShopImage3D::OnDragImage>(this);
    // The view is kept before a clip or a finger moves the camera, as InitCamera goes back to it
    // and the zoom is measured against it.
    if (Camera* const camera = m_ShopCamera()) {
        m_OriEuler       = camera->Owner()->Euler();
        m_OriRot         = camera->Owner()->LocalRotation();
        m_OriFieldOfView = camera->fieldOfView;
    }
}

void ShopImage3D::OnEnabled() { DownloadAssetManager::PackLoaded += Bind<&ShopImage3D::StageLaod>(this); }
void ShopImage3D::OnDisabled() {
    DownloadAssetManager::PackLoaded -= Bind<&ShopImage3D::StageLaod>(this);
    // DestroyObject works through the prefabs, so it is left out when their manager is already
    // gone.
    if (PrefabManager::Existing()) DestroyObject();
}

// ---- the alley -----------------------------------------------------------------------------------------------------

void ShopImage3D::Set3DTexture(int ball, int pins, int lane, int interior) {
    const auto alley   = EquipmentInfoManager::Instance()->GetInteriorInfo(interior);
    m_Texture->texture = defaultPicture;
    // An unknown interior also ends an earlier wait, so a pack that arrives late cannot replace
    // the default picture.
    m_isUpdate         = alley != nullptr;
    if (!alley) return;
    m_AssetID     = alley->AssetID;
    m_RotationMax = static_cast<float>(alley->CameraWidth);
    m_BallID      = ball;
    m_PinID       = pins;
    m_LaneID      = lane;
    StageLaod();
}

void ShopImage3D::StageLaod() {
    const DownloadAssetManager& packs = *DownloadAssetManager::Instance();
    // Called for whichever pack has been loaded, so it returns until its own is there. Clearing
    // the flag below makes one request build one scene, however many packs follow.
    if (!m_isUpdate || !packs.IsAsset(m_AssetID)) return;
    m_isUpdate         = false;
    m_Texture->texture = m_RenderTexture;
    StageLoader::Instance()->ShopStageLoad(m_AssetID, m_LaneID);
    // Has to come after the stage is loaded, since loading is what wakes the match's camera.
    ShowMatchCamera(false);
    if (const auto rail = Prefabs().bowlingRail10()) {
        rail->SetActive(true);
        rail->ReadyGame();
    }
    if (const auto rack = m_PinID > 0 ? Prefabs().bowlingPins10() : nullptr) {  // whatever the last match was played with
        rack->SetActive(true);
        rack->SetPinSet(0);
        rack->Reset(true);
        rack->SetPin(m_PinID);
    }
    if (const auto ball = m_BallID ? EquipmentInfoManager::Instance()->GetBallInfo(m_BallID) : nullptr) {
        if (m_bowlingBallAsset) m_bowlingBallAsset->Destroy();
        const auto model =
            packs.GetAsset<Template>(AssetBundleDefine::ball_assetid, AssetBundleDefine::BallAssetBundleName(ball->assetId));
        m_bowlingBallAsset = model ? model->Copy() : nullptr;
        if (m_bowlingBallAsset) {
            m_bowlingBallAsset->SetActive(true);
            m_bowlingBallAsset->SetLocalPosition(BallPlace);
        }
    }
    // Comes last: InitShopCamera does nothing while m_isUpdate is set or the default picture is
    // still shown.
    InitShopCamera();
}

void ShopImage3D::DestroyObject() {
    if (const auto camera = Prefabs().shopCameraTransform()) camera->SetActive(false);
    if (StageLoader::Existing()) StageLoader::Instance()->DestroyShopAsset();
    if (const auto rack = Prefabs().bowlingPins10()) {
        rack->UnloadPinAsset();
        rack->SetActive(false);
    }
    Prefabs().HideBowlingRail();
    if (m_bowlingBallAsset) m_bowlingBallAsset->Destroy();
    // After this the alley is not built again on its own; Set3DTexture has to ask for it anew.
    m_isUpdate = false;
    ShowMatchCamera(true);
}

/// Whoever loads an alley wakes the camera of the matches, which would draw it once more behind the page.
void ShopImage3D::ShowMatchCamera(bool isShown) {
    // Only a camera that is active is noted, so one that was off anyway is not switched on at the
    // end. If it is hidden twice in a row, the second call finds it inactive and keeps the one
    // noted before.
    if (!isShown)
        if (const auto camera = Prefabs().GameCamera(); camera && camera->IsActive()) m_matchCamera = camera->Owner();
    if (m_matchCamera) m_matchCamera->SetActive(isShown);
}

// ---- the view ------------------------------------------------------------------------------------------------------

void ShopImage3D::InitCamera() {
    // The finger's angles and zoom go back together with the camera; otherwise the next drag would
    // jump to the old angle.
    m_Pressed  = false;
    m_RotSpeed = 1;
    m_Zoom     = m_OriFieldOfView;
    m_RotX = m_RotY      = 0;
    Camera* const camera = m_ShopCamera();
    if (!camera) return;
    camera->target      = m_RenderTexture;
    camera->fieldOfView = m_OriFieldOfView;
    camera->Owner()->SetLocalRotation(m_OriRot);
    camera->Owner()->SetActive(true);
}

void ShopImage3D::InitShopCamera() {
    if (m_isUpdate || m_Texture->texture != m_RenderTexture) return;
    InitCamera();
    SetAnimation(true);
}

void ShopImage3D::SetAnimation(bool isStart) {
    const auto        camera = Prefabs().shopCameraTransform();
    ClipPlayer* const clips  = camera ? camera->Get<ClipPlayer>() : nullptr;
    if (!clips) return;
    clips->Stop();
    if (isStart) clips->Play();
}

void ShopImage3D::LateStep() {
    TouchZoom();
    // One degree for each step, about the ball's own axis because the turn is multiplied on the
    // right; a full turn takes 360 steps.
    if (m_bowlingBallAsset)
        m_bowlingBallAsset->SetLocalRotation(m_bowlingBallAsset->LocalRotation() * Quat::AngleAxis(1, {0, 0, 1}));
}

void ShopImage3D::TouchZoom() {
    const auto    touches = Input::Touches();
    Camera* const camera  = m_Pressed && touches.size() > 1 ? m_ShopCamera() : nullptr;
    // A camera is only looked up with two or more touches, so both indices exist once it is known
    // not to be null.
    if (!camera || (touches[0].phase != Touch::Phase::Moved && touches[1].phase != Touch::Phase::Moved)) return;
    // Taking each finger's last move away gives their distance one step ago. If they are 200 apart
    // now and were 190 before, the zoom narrows by 10, say from 55 to 45 degrees.
    const Vec2 now = touches[0].position - touches[1].position, before = now - (touches[0].delta - touches[1].delta);
    m_Zoom              = std::clamp(m_Zoom - (now.Length() - before.Length()), NearestView, m_OriFieldOfView);
    // The camera follows m_Zoom gradually: at 0.02 seconds a step it covers a tenth of what is
    // left, so from 55 towards 45 it goes to 54 first.
    camera->fieldOfView = Lerp(camera->fieldOfView, m_Zoom, std::min(1.f, 5 * Time::Delta()));
    // The nearer the view, the slower a drag turns it: at half the first field of view a step
    // turns by half a degree at most.
    m_RotSpeed          = std::clamp(camera->fieldOfView / m_OriFieldOfView, SlowestTurn, 1.f);
}

void ShopImage3D::OnPressImage(Object*, bool isPressed) {
    const auto        camera = Prefabs().shopCameraTransform();
    const ClipPlayer* clips  = camera ? camera->Get<ClipPlayer>() : nullptr;
    // The first press during the clip ends it and starts from the resting view, so that clip and
    // finger do not both move the camera.
    if (isPressed && clips && clips->IsPlaying()) {
        SetAnimation(false);
        InitCamera();
    }
    // Set last, because InitCamera clears it.
    m_Pressed = isPressed;
}

void ShopImage3D::OnDragImage(Object*, Vec2 delta) {
    const auto touches = Input::Touches();
    const auto camera  = Prefabs().shopCameraTransform();
    if (!camera || touches.size() != 1 || touches[0].phase != Touch::Phase::Moved) return;
    if (std::abs(delta.Length() - m_PrevDelta) < 0.5f) return;
    m_PrevDelta   = delta.Length();
    const float x = std::abs(delta.x), y = std::abs(delta.y);
    // The longer direction wins, and equal ones turn both ways. With a speed of 1, a drag of (8,
    // 3) takes one degree from m_RotX and leaves m_RotY alone.
    if (x >= y) m_RotX -= std::clamp(delta.x, -m_RotSpeed, m_RotSpeed);
    if (y >= x) m_RotY += std::clamp(delta.y, -m_RotSpeed, m_RotSpeed);
    m_RotX = std::clamp(m_RotX, -m_RotationMax, m_RotationMax);
    m_RotY = std::clamp(m_RotY, -MostUpAndDown, MostUpAndDown);
    // The tilt is applied first and the turn about the upright axis after it, which keeps the
    // horizon level.
    camera->SetLocalRotation(Quat::AngleAxis(m_OriEuler.y + m_RotX, {0, 1, 0}) *
                             Quat::AngleAxis(m_OriEuler.x + m_RotY, {1, 0, 0}));
}

}  // namespace bowling
