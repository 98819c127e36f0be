/*
 * Paints with a real OpenGL ES context in an offscreen window and compares the colours of single
 * pixels. A test opens a frame with Begin, draws, closes it with End and then reads. Places are
 * counted from the middle of the canvas with y upwards, so they run from -100 to 99. The window is
 * made once and shared by the tests, while each test gets a canvas of its own. Where no context
 * can be had the tests are skipped.
 */
#include "engine/canvas/Canvas.h"
#include "engine/draw/Texture.h"
#include "engine/templates/Template.h"

#include <GLES3/gl3.h>
#include <SDL.h>
#include <gtest/gtest.h>

namespace engine {

/// A canvas of 200 x 200 pixels, as many design pixels.
class CanvasTest : public testing::Test {
protected:
    void SetUp() override {
        // It stays open: the driver's memory would look like a leak if it were unloaded.
        static const bool hasWindow = [] {
            // The order matters: SDL reads the driver hint when video starts, and the context
            // attributes when the window and its context are made.
            SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
            SDL_Init(SDL_INIT_VIDEO);
            SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
            SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
            SDL_Window* window = SDL_CreateWindow("", 0, 0, 200, 200, SDL_WINDOW_OPENGL);
            return window && SDL_GL_CreateContext(window);
        }();
        // Skipping leaves SetUp at once, so the canvas stays empty, and GoogleTest does not run
        // the test's body.
        if (!hasWindow) GTEST_SKIP() << "this machine draws nothing: " << SDL_GetError();
        LoadTheme();
        canvas.emplace();
        // A test therefore starts within an open frame and may draw straight away.
        Begin();
    }

    void Begin() {
        // The ground is opaque black, so a colour of 0 in the checks means that nothing was
        // painted there.
        glClearColor(0, 0, 0, 1);
        glClear(GL_COLOR_BUFFER_BIT);
        canvas->Begin(200, 200, 200);
    }
    /// The colour at a place of the canvas, as 0xRRGGBB.
    static unsigned At(int x, int y) {
        uint8_t pixel[4];
        // OpenGL counts from the lower left corner; adding 100 makes (0, 0) the middle, and (-100,
        // -100) the first pixel.
        glReadPixels(x + 100, y + 100, 1, 1, GL_RGBA, GL_UNSIGNED_BYTE, pixel);
        return static_cast<unsigned>(pixel[0] << 16 | pixel[1] << 8 | pixel[2]);
    }

    std::optional<Canvas> canvas;
};

TEST_F(CanvasTest, DrawsAShapeAsTheThemeTellsIt) {
    Shape shape{.top    = Color::Hex(0xFF0000),
                .bottom = Color::Hex(0xFF0000),
                .radius = 20,
                .border = {4, Color::Hex(0x00FF00)},
                .lip    = {8, Color::Hex(0x0000FF)}};
    shape.pressedTop = shape.pressedBottom = Color::Hex(0x800000);
    // a small one is painted whole, a large one at its ends only
    for (const Rect box : {Rect{-30, -30, 60, 60}, Rect{-90, -80, 180, 160}}) {
        ++shape.number;
        // For the small box left and bottom are -30 and top is 30. The border of 4 lies inside the
        // box, so 28 is green, while the lip hangs below it, so -34 is blue.
        const int left = static_cast<int>(box.x), bottom = static_cast<int>(box.y), top = bottom + static_cast<int>(box.height);
        Begin();
        canvas->Draw(shape, box);
        canvas->End();
        EXPECT_EQ(At(0, 0), 0xFF0000u);
        EXPECT_EQ(At(0, top - 2), 0x00FF00u);
        EXPECT_EQ(At(left + 2, 0), 0x00FF00u);
        EXPECT_EQ(At(-left - 2, 0), 0x00FF00u);
        EXPECT_EQ(At(0, bottom + 1), 0x00FF00u);
        EXPECT_EQ(At(0, bottom - 4), 0x0000FFu);
        EXPECT_EQ(At(left + 1, top - 2), 0u) << "the corner is round";
        Begin();
        // The last argument presses the shape fully: it takes the pressed colours, leaves its top
        // edge bare and covers the lip.
        canvas->Draw(shape, box, {}, 1);
        canvas->End();
        EXPECT_EQ(At(0, 0), 0x800000u);
        EXPECT_EQ(At(0, top - 2), 0u) << "the face has moved down";
        EXPECT_EQ(At(0, bottom - 4), 0x00FF00u);
    }
}

TEST_F(CanvasTest, PlacesClipsAndFades) {
    // Scaled first, the rectangle runs from 0 to 40 along x and from -10 to 10 along y. The
    // quarter turn then stands it upright, and the shift puts it at 40 to 60 across and 0 to 40
    // up.
    canvas->Push(Placing::At({50, 0}, 90, {2, 1}));
    canvas->Fill({0, -10, 20, 20}, Color::Hex(0xFFFFFF));  // becomes 20 wide and 40 high, upwards
    canvas->Pop();
    canvas->PushClip({-50, -50, 50, 50});
    // Clips narrow each other: x from -50 to 0 meets -20 to 70, and y from -50 to 0 meets -80 to
    // -20. What is left is -20 to 0 by -50 to -20, and half of 0xFF over black gives 0x80 there.
    canvas->PushClip({-20, -80, 90, 60});
    canvas->PushAlpha(0.5f);
    canvas->Fill({-100, -100, 200, 200}, Color::Hex(0xFF0000));
    canvas->PopAlpha();
    canvas->PopClip();
    canvas->PopClip();
    canvas->End();
    const std::tuple<int, int, unsigned> cases[] = {{50, 35, 0xFFFFFF},   {42, 3, 0xFFFFFF}, {50, 42, 0},   {50, -3, 0},
                                                    {-10, -30, 0x800000}, {-10, -10, 0},     {-30, -30, 0}, {5, -30, 0}};
    for (const auto& [x, y, color] : cases) EXPECT_EQ(At(x, y), color) << x << ", " << y;
}

TEST_F(CanvasTest, FillsSpritesFromWhereItIsTold) {
    const SpriteArt* art = SpriteArt::Find("disc");
    ASSERT_TRUE(art);
    EXPECT_FALSE(SpriteArt::Find("no such sprite"));
    EXPECT_FALSE(SpriteArt::Find(""));
    // What is seen of a disc at its upper right, upper left, lower left and lower right.
    const std::tuple<FillWay, float, std::string> cases[] = {
        {FillWay::Right, 0.5f, "-xx-"},          {FillWay::Left, 0.5f, "x--x"},      {FillWay::Up, 0.5f, "--xx"},
        {FillWay::Down, 0.5f, "xx--"},           {FillWay::Clockwise, 0.4f, "x--x"}, {FillWay::Clockwise, 0.7f, "x-xx"},
        {FillWay::Right, std::nanf(""), "----"}, {FillWay::Right, 7, "xxxx"}};
    // The way names where the filling moves to, so half of Right shows the left side. Clockwise
    // starts at the top: 0.4 is 144 degrees and reaches the lower right place at 135, and 0.7 is
    // 252 and also takes in the lower left at 225. An amount that is no number draws nothing, and
    // 7 counts as full.
    for (const auto& [way, amount, seen] : cases) {
        Begin();
        canvas->Draw(*art, {-50, -50, 100, 100}, {.amount = amount, .way = way});
        canvas->End();
        std::string found;
        for (const auto& [x, y] : {std::pair(20, 20), {-20, 20}, {-20, -20}, {20, -20}}) found += At(x, y) ? 'x' : '-';
        EXPECT_EQ(found, seen) << static_cast<int>(way) << " " << amount;
    }
}

TEST_F(CanvasTest, DrawsPicturesRoundedMaskedAndGrey) {
    // Red above, half clear green below; the mask lets the left half through.
    const auto picture = std::make_shared<Texture>(Image{1, 2, {0xFF0000FF, 0x80008000}});
    // Pixels are written as 0xAABBGGRR, so the first of the picture is opaque red, and the first
    // row is the upper one.
    const auto mask    = std::make_shared<Texture>(Image{2, 1, {0xFFFFFFFF, 0}});
    const auto draw    = [&](const PictureLook& look) {
        Begin();
        canvas->Draw(picture, {-50, -50, 100, 100}, look);
        canvas->End();
    };
    draw({});
    EXPECT_EQ(At(45, 45), 0xFF0000u);
    // The green arrives undimmed although its alpha is a half: colours are taken as already
    // multiplied by alpha. Otherwise 0x004000 would be seen here.
    EXPECT_EQ(At(45, -45), 0x008000u);
    // The part shown is the lower half of the picture, measured from its top, so green fills the
    // whole box. A radius of 50 makes a circle of it: (34, -34) is about 48 from the middle, (37,
    // -37) about 52.
    draw({.uv = {0, 0.5f, 1, 0.5f}, .radius = 50});
    EXPECT_EQ(At(0, -40), 0x008000u);
    EXPECT_EQ(At(-45, 45), 0u);
    EXPECT_NE(At(34, -34), 0u) << "inside the disc";
    EXPECT_EQ(At(37, -37), 0u) << "outside";
    draw({.mask = mask});
    EXPECT_EQ(At(-45, 45), 0xFF0000u);
    EXPECT_EQ(At(45, 45), 0u);
    draw({.grey = true});
    // Red counts for about 0.3 of the brightness: 0.3 * 255 is 76.5, rounded up to 0x4D.
    EXPECT_EQ(At(45, 45), 0x4D4D4Du);
}

TEST_F(CanvasTest, StaysRightWhenMoreIsPaintedThanTheTextureHolds) {
    const Shape* shape = Shape::Find("stripe");
    TextLayout   text;
    text.Update({.text = "I", .font = Font::Find("title"), .size = 100});
    // The second frame starts with whatever the first has left in the texture, and must come out
    // the same.
    for (int frame = 0; frame < 2; ++frame) {
        Begin();
        canvas->Draw(text, {-100, -50, 100, 100});
        for (int i = 0; i < 16; ++i) {  // each of them large
            // The radius is far larger than either box, and each shape has a number of its own.
            Shape other{.top = Color::Hex(0x00FF00), .bottom = Color::Hex(0x00FF00), .radius = 999, .number = 1000 + i};
            canvas->Draw(other, {20, -50, 20, 20});
            // This box begins at x = 300, beyond the edge at 100, so it asks for room in the
            // texture without covering what is checked.
            canvas->Draw(other, {300, 0, 300, 300});
        }
        // The same letter is drawn before and after the large shapes; both must be whole, wherever
        // its picture lies by then.
        canvas->Draw(text, {0, 0, 100, 100});
        canvas->Draw(*shape, {-100, -100, 20, 20});
        canvas->End();
        EXPECT_EQ(At(-50, 0), 0xFFFFFFu);
        EXPECT_EQ(At(50, 50), 0xFFFFFFu);
        EXPECT_EQ(At(30, -40), 0x00FF00u);
        EXPECT_EQ(At(-90, -90), 0xDF2440u);
    }
}

}  // namespace engine
