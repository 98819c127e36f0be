/*
 * Fits cameras, widgets and pictures to screens shaped unlike the 640 by 960 design. Cameras,
 * scales, clips and sprites share one ratio, Tallness: above 1 the screen is taller than the
 * design, below 1 it is wider. Cameras and AutoResizer remember their starting value and work from
 * it again at each resize. The other components adjust once, as they wake or start.
 */
#include "engine/draw/Camera.h"
#include "engine/draw/Texture.h"
#include "engine/input/Input.h"
#include "engine/widgets/Layout.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Sprite.h"
#include "ui/CameraResolution.h"

namespace bowling {

static constexpr float DesignWidth = 640, DesignHeight = 960;

// 1080 by 1920 gives 1.78 / 1.5 = 1.19, and 768 by 1024 gives 1.33 / 1.5 = 0.89. A screen with a
// side below 1 counts as the design, which also keeps the division from a zero width.
float Tallness() {
    const Vec2 screen = Input::ScreenSize();
    return screen.x >= 1 && screen.y >= 1 ? screen.y / screen.x / (DesignHeight / DesignWidth) : 1;
}

// ---- cameras -------------------------------------------------------------------------------------------------------

COMPONENT(CameraResolution, Component)

void CameraResolution::Wake() {
    UpdateCamera();
    Input::OnScreenResized += Bind<&CameraResolution::UpdateCamera>(this);
}

void CameraResolution::UpdateAllCamera() {
    for (const Object* root : Roots())
        for (CameraResolution* one : root->GetAllBelow<CameraResolution>()) one->UpdateCamera();
}

void CameraResolution::UpdateCamera() {
    using enum CameraOption;
    Camera* camera = Owner()->Get<Camera>();
    if (!camera) return;
    float& seen = camera->orthographic ? camera->halfHeight : camera->fieldOfView;
    // Taken at the first call alone. Later calls scale this value and not the already scaled one,
    // so resizes do not add up.
    if (m_default == 0) m_default = seen;
    const float tall = Tallness();
    // The WIDTH_BASE options follow the ratio both ways, so an orthographic camera keeps its width
    // in view. The others never go below the default: at 0.89 they keep their height and see more
    // at the sides.
    seen = m_default * (cameraOption == WIDTH_BASE_UP || cameraOption == WIDTH_BASE_CENTER ? tall : std::max(tall, 1.f));

    const float across = DesignHeight * (tall - 1) / (camera->orthographic ? 1 : seen);
    const float up     = camera->orthographic ? seen - m_default : 1.5f * across;
    Vec3        shift;
    switch (cameraOption) {
        case UP:
        case WIDTH_BASE_UP: shift.y = -up; break;
        case DOWN: shift.y = up; break;
        case LEFT: shift.x = -across; break;
        case RIGHT: shift.x = across; break;
        default: break;
    }
    // Takes back the last shift as it adds the new one: a repeated call moves nothing, and
    // movement from elsewhere is kept.
    SetPosition(_position() + shift - std::exchange(m_shift, shift));
}

// ---- what stands on the screen -------------------------------------------------------------------------------------

/// Grows on taller screens, shrinks on wider ones, if it may.
class AutoResizer final : public SceneComponent {
    void Wake() override {
        m_defaultScale = Owner()->LocalScale();
        UpdateSize();
        Input::OnScreenResized += Bind<&AutoResizer::UpdateSize>(this);
    }
    void UpdateSize() {
        const float tall   = Tallness();
        const bool  mayFit = tall > 1 ? isSizeUp : isSizeDown;
        Owner()->SetLocalScale(m_defaultScale * (mayFit ? tall : 1));
    }

    bool isSizeUp = false, isSizeDown = false;
    Vec3 m_defaultScale;
    FIELDS(isSizeUp, isSizeDown)
};
COMPONENT(AutoResizer, Component)

/// A clipped list takes the room that a taller screen has, and begins at its new upper edge.
class ClipPanelResizer final : public SceneComponent {
    void Wake() override {
        const float more  = std::max(Tallness() - 1, 0.f) * DesignHeight;
        Panel*      panel = Owner()->Get<Panel>();
        if (!panel || more == 0) return;
        // The clip grows about an unchanged centre, so its upper edge rises by half the gain. At a
        // ratio of 1.2 it gets 192 more, and the lists below are lifted by 96.
        panel->SetBaseClip(panel->BaseClipCenter(), panel->BaseClipSize() + Vec2(0, more));
        const auto lift = [&](const Component* list) {
            list->Owner()->SetLocalPosition(list->Owner()->LocalPosition() + Vec3(0, more / 2));
        };
        for (const Grid* grid : Owner()->GetAllBelow<Grid>()) lift(grid);
        for (const Table* table : Owner()->GetAllBelow<Table>()) lift(table);
    }
};
COMPONENT(ClipPanelResizer, Component)

/// A background grows on very large screens.
class BGResizer final : public SceneComponent {
    void Start() override {
        Widget* picture = Owner()->Get<Widget>();
        if (picture && Input::ScreenSize().x >= 1000 && Input::ScreenSize().y >= 2000)
            picture->SetHeight(static_cast<float>(height));
    }

    int height = 1500;
    FIELDS(height)
};
COMPONENT(BGResizer, Component)

/// A picture is stretched as the screen is.
class SpriteResizer final : public SceneComponent {
    void Wake() override {
        if (Sprite* sprite = Owner()->Get<Sprite>()) sprite->SetHeight(std::floor(sprite->Height() * Tallness()));
    }
};
COMPONENT(SpriteResizer, Component)

/// Shows the middle of a camera's picture, undistorted.
class RenderTextureAspectCtrl final : public SceneComponent {
    void Start() override {
        Picture* picture = Owner()->Get<Picture>();
        if (!picture || !picture->texture) return;
        const float aspect = static_cast<float>(picture->texture->Width()) / static_cast<float>(picture->texture->Height());
        // The window is centred: a texture of 512 by 1024 gives width 0.5 and x 0.25, which shows
        // the middle from 0.25 to 0.75.
        picture->uv.width = aspect, picture->uv.x = (1 - aspect) / 2;
    }
};
COMPONENT(RenderTextureAspectCtrl, Component)

}  // namespace bowling
