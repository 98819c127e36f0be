// An alley to look round in before one buys it.
#pragma once

#include "core/SceneComponent.h"

namespace engine {
class Camera;
class Picture;
class Texture;
}  // namespace engine

namespace bowling {

/// Stands on the picture that shows it. A finger turns the view, two bring it nearer.
class ShopImage3D final : public SceneComponent {
public:
    /// By their ids; 0 for what is missing.
    void Set3DTexture(int ball, int pins, int lane, int interior);
    /// Back to where one looks first.
    void InitShopCamera();

private:
    void Wake() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void LateStep() override;

    void StageLaod();
    void InitCamera();
    void SetAnimation(bool isStart);
    void TouchZoom();
    void ShowMatchCamera(bool isShown);
    void DestroyObject();

    void OnPressImage(Object* go, bool isPressed);
    void OnDragImage(Object* go, Vec2 delta);

    Camera* m_ShopCamera() const;

    std::shared_ptr<Texture> defaultPicture;  // until the alley's pack is there
    std::shared_ptr<Texture> m_RenderTexture;
    Ref<Picture>             m_Texture;
    Ref<Object>              m_bowlingBallAsset, m_matchCamera;  // which rests meanwhile
    std::string              m_AssetID;
    int                      m_BallID = 0, m_PinID = 0, m_LaneID = 0;
    bool                     m_isUpdate = false;  // waits for its pack
    bool                     m_Pressed  = false;

    // ---- the view, in degrees
    Quat  m_OriRot;
    Vec3  m_OriEuler;
    float m_OriFieldOfView = 55, m_Zoom = 55;
    float m_RotX = 0, m_RotY = 0;  // to the side and up
    float m_RotationMax = 30;      // to the side
    float m_RotSpeed = 1, m_PrevDelta = 0;

    FIELDS(defaultPicture)
};

}  // namespace bowling
