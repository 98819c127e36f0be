/*
 * Draws small scenes into an offscreen window and reads single pixels back to see what the
 * renderer made of them. The fixture opens the window and sets up a camera, Add places coloured
 * models, and Seen runs a frame and returns the colour in the middle of one of nine fields. The
 * meshes made from outline texts are checked by their numbers alone, without a window.
 */
#include "engine/draw/Camera.h"
#include "engine/draw/Model.h"
#include "engine/draw/Window.h"
#include "engine/loop/Loop.h"

#include <GLES3/gl3.h>
#include <gtest/gtest.h>

namespace engine {
namespace {

constexpr unsigned Red = 0xFF0000, Green = 0x00FF00, Blue = 0x0000FF, Yellow = 0xFFFF00, Black = 0;

/// A picture of 90 x 90 pixels of what lies down the lane, 3 x 3 units large.
class RendererTest : public testing::Test {
protected:
    void SetUp() override {
        // A skip here leaves out the test body but not TearDown, which therefore also has to cope
        // with a window that did not open.
        if (!Window::Open(90, 90, Window::Kind::Offscreen)) GTEST_SKIP() << "this machine draws nothing";
        camera = Look();
    }
    void TearDown() override {
        ResetEngine();
        Window::Close();
    }

    static Camera* Look() {
        auto* made = Object::Create("camera")->Add<Camera>();
        made->Owner()->SetEuler({0, 180, 0});
        made->orthographic = true;
        // Half of 3 units, so 90 pixels show 3 units and a box one unit wide fills one field of 30
        // pixels.
        made->halfHeight   = 1.5f;
        made->background   = Color::Hex(Black);
        return made;
    }
    static Model* Add(std::shared_ptr<Mesh> mesh, Vec3 position, unsigned color, const char* shader = "unlit") {
        auto* model = Object::Create("model")->Add<Model>();
        model->mesh = std::move(mesh);
        model->OwnMaterial().SetShader(shader);
        model->OwnMaterial().color = Color::Hex(color);
        model->Owner()->SetPosition(position);
        return model;
    }
    /// The colour in one of nine fields, counted from the upper left.
    static unsigned Seen(int column, int row) {
        static Image image;
        // A frame has to run first, or the picture would not show what the test has changed since
        // the last one.
        RunFrames(1);
        image                = Window::Read();
        const uint32_t pixel = image.pixels[static_cast<size_t>((row * 30 + 15) * 90 + column * 30 + 15)];
        // Red lies in the lowest byte of a pixel but in the highest of the constants, so red and
        // blue change places: 0x0000FF becomes 0xFF0000. Alpha is dropped.
        return (pixel & 255) << 16 | (pixel & 0xFF00) | (pixel >> 16 & 255);
    }

    Camera* camera = nullptr;
};

TEST_F(RendererTest, ShowsWhatIsNearAndOnItsLayers) {
    Model* near = Add(Mesh::Box(), {1, 0, -5}, Red);
    Add(Mesh::Box(), {1, 0, -9}, Green);
    Add(Mesh::Box(), {-1, 1, -5}, Blue);
    EXPECT_EQ(Seen(0, 1), Red) << "+x is on the left, the nearer one before the other";
    EXPECT_EQ(Seen(2, 0), Blue);
    EXPECT_EQ(Seen(1, 1), Black);

    near->Owner()->SetLayer(LayerNumber("Hidden"));
    camera->layerMask = ~(1u << LayerNumber("Hidden"));
    EXPECT_EQ(Seen(0, 1), Green);

    Add(Mesh::Plane(), {1, 0, -3}, Yellow, "glow")->Owner()->SetEuler({90, 0, 0});
    EXPECT_EQ(Seen(0, 1), Yellow) << "glow adds to what lies behind it";
}

TEST_F(RendererTest, PicturesThatNobodySeesAreReadAgain) {
    Model* floor                     = Add(Mesh::Box(), {0, 0, -5}, 0xFFFFFF);
    floor->OwnMaterial().mainTexture = Texture::FromFile("res/art/alley/approach.webp");
    const unsigned before            = Seen(1, 1);
    const unsigned handle            = floor->OwnMaterial().mainTexture->Handle();
    // Black is also the background, so a black field would not show that the picture was drawn at
    // all.
    ASSERT_NE(before, Black);
    floor->SetEnabled(false);
    RunFrames(1100);
    EXPECT_FALSE(glIsTexture(handle)) << "it still takes memory";
    floor->SetEnabled(true);
    EXPECT_EQ(Seen(1, 1), before);
}

TEST_F(RendererTest, InPerspectiveThingsMayBeMirroredAndBent) {
    camera->orthographic = false;
    // The tangent of 16.7 degrees is 0.3, so 5 units away the picture reaches 1.5 units up and
    // down, as it does in the orthographic view.
    camera->fieldOfView  = 33.4f;
    // Mirroring along one axis turns the winding of the triangles round, and the box must be seen
    // all the same.
    Add(Mesh::Box(), {1, 0, -5}, Red)->Owner()->SetLocalScale({-1, 1, 1});
    EXPECT_EQ(Seen(0, 1), Red);

    Model* bent = Add(Mesh::Box(), {0, 0, -50}, Blue, "bent");
    // At 50 units the picture is 30 units high and a field 10, so a box of 8 covers the middle of
    // the centre field and stays out of its neighbours.
    bent->Owner()->SetLocalScale({8, 8, 1});
    EXPECT_EQ(Seen(1, 1), Blue);
    // The shift grows with the square of the distance: (50 / 100)² * -40 = -10 units, which is one
    // field down.
    EXPECT_TRUE(bent->OwnMaterial().SetVector("_QOffset", {0, -40, 0}));
    EXPECT_EQ(Seen(1, 1), Black);
    EXPECT_EQ(Seen(1, 2), Blue) << "halfway to 100 units a quarter of the way";
}

TEST_F(RendererTest, OneCameraDrawsThePictureThatAnotherSees) {
    Camera* preview = Look();
    preview->target = std::make_shared<Texture>(Image{60, 60, {}});
    // From here the green box is 5 units ahead, while the frame at z = -5 lies behind this camera
    // and cannot show up in its own picture.
    preview->Owner()->SetPosition({0, 0, -100});
    Add(Mesh::Box(), {1, 1, -105}, Green);
    Model* frame = Add(Mesh::Plane(), {0, 0, -5}, 0xFFFFFF);
    frame->Owner()->SetEuler({90, 0, 0});
    frame->Owner()->SetLocalScale({3, 1, 3});
    frame->OwnMaterial().mainTexture = preview->target;
    // The box at z = -105 is now too far for the main camera, so green can reach the window only
    // through the texture on the frame.
    camera->farPlane                 = 50;
    EXPECT_EQ(Seen(0, 0), Green) << "upright, and left stays left";
    EXPECT_EQ(Seen(2, 2), Black);
}

TEST(Mesh, OutlinesAreTurnedOrDrawnOut) {
    const auto cup = Mesh::FromOutline("turn 8\n1 0\n1 2\n");
    EXPECT_EQ(cup->Extent().extents, Vec3(1, 1, 1));
    // 8 sides with one stretch of outline, 2 triangles for each and 3 indices for a triangle: 48.
    EXPECT_EQ(cup->Triangles().size(), 8 * 2 * 3u);
    const auto floor = Mesh::FromOutline("sweep 0 -40 2\n-1 0 0\n1 0 1\n\n1 0 0\n1 1 1\n");
    // The empty line parts two stretches. Each is swept in 2 steps with 2 triangles per step: 2 *
    // 2 * 2 * 3 = 24 indices. Joining the stretches would add more.
    EXPECT_EQ(floor->Triangles().size(), 2 * 2 * 2 * 3u) << "nothing between the two stretches";
    EXPECT_EQ(floor->Vertices()[0].normal, Vec3(0, 1, 0));
    // In turn: no text, no number of sides, a single point, no steps, and too many sides.
    for (const char* wrong : {"", "turn", "turn 8\n1 0", "sweep 1 2 0\n0 0\n1 1", "turn 99999\n1 0\n1 1"})
        EXPECT_FALSE(Mesh::FromOutline(wrong)) << wrong;
}

}  // namespace
}  // namespace engine
