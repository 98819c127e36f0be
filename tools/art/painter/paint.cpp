// Paints the game's pictures and textures by following light: paint WHAT WIDTH HEIGHT SAMPLES FILE
// WHAT is a scene of Hall.h, or a texture: skin:ball:DESIGN, skin:pin:DESIGN, skin:SURFACE:STAGE[:WOOD[:GUTTER]],
// skin:rush:NAME
// Both may end in /RRGGBB/RRGGBB/RRGGBB: the three colours of the design LIVERY.
// The file holds bare pixels of four bytes.
#include <sstream>

#include "Rush.h"
#include "Textures.h"

// Each pixel averages several rays sent from the eye through slightly different points of it. Glow
// and Develop come last, since they work on the finished picture.
static Picture PaintScene(const Scene& scene, int width, int height, int samples) {
    Picture picture(width, height);
    Vec     ahead = Unit(scene.target - scene.eye), right = Unit(Cross({0, 1, 0}, ahead)), up = Cross(ahead, right);
    // The view is the full vertical angle in degrees, so 90 gives tan 45° = 1; the width follows
    // from the picture's proportions.
    float   half = tanf(scene.view * PI / 360);
#pragma omp parallel for schedule(dynamic, 64)
    for (int i = 0; i < width * height; i++) {
        // The seed depends on the pixel alone, so the result does not hang on which thread paints
        // it or when.
        Chance chance{uint64_t(i) * 9781 + 12345};
        Vec    sum;
        int    seen = 0;
        for (int k = 0; k < samples; k++) {
            float x = (i % width + (chance() + chance()) * .75f - .25f) / width * 2 - 1, y = 1 - (i / width + (chance() + chance()) * .75f - .25f) / height * 2;
            bool  met;
            Vec   light = LightAlong(scene, scene.eye, Unit(ahead + right * (x * half * width / height) + up * (y * half)), chance, met);
            // Dims a very bright sample without shifting its hue: a largest part of 90 is scaled
            // by 0.1 to 9, while anything up to 9 stays as it is. This keeps single samples from
            // leaving specks.
            sum = sum + light * (9 / fmaxf(9, Largest(light)));
            seen += met;
        }
        // Divides by the rays that met something, not by all, so that edges do not darken: with 4
        // of 16 met, the colour is sum / 4 and alpha is 0.25.
        picture.colour[i] = sum * (1.f / (seen ? seen : 1));
        picture.alpha[i] = float(seen) / samples;
    }
    if (scene.hasHall) picture.Glow(width / 26, width / 26, .3f);
    picture.Develop(scene.exposure);
    return picture;
}

static Picture PaintSkin(std::istringstream what, int width, int height, int samples) {
    std::string surface, number, wood, gutter;
    // Fields left out stay empty, and the stage then keeps its own wood and the scene its own
    // gutter.
    getline(what, surface, ':'), getline(what, number, ':'), getline(what, wood, ':'), getline(what, gutter);
    if (surface == "rush") return RushTexture(number, width, height);
    int design = atoi(number.c_str());
    if (surface == "ball") return Wrapped(width, height, [=](float u, float v) { return BallTexel(design, u, v); });
    if (surface == "pin") return Wrapped(width, height, [=](float u, float v) { return PinTexel(design, u, v); });
    Scene scene = SceneNamed("alley");
    scene.pins.clear(), scene.balls.clear();
    scene.hasLamps = false, scene.stage = STAGES[design];
    if (!wood.empty()) scene.stage.wood = std::min(atoi(wood.c_str()), LANES);
    if (!gutter.empty()) scene.gutter = gutter == "rival" ? CORAL : YOLK;
    Picture picture = HallTexture(surface, scene, width, height, samples);
    picture.Develop(1);
    return picture;
}

int main(int count, char** words) {
    if (count != 6) return 1;
    std::string what, colour;
    std::istringstream parts(words[1]);
    getline(parts, what, '/');
    // Must run before painting, as the colours are shared globals. Those not given become Vec(1).
    for (Vec& own : COLOURS) own = getline(parts, colour, '/') ? Hex(stoul(colour, nullptr, 16)) : Vec(1);
    int width = atoi(words[2]), height = atoi(words[3]), samples = atoi(words[4]);
    return (what.starts_with("skin:") ? PaintSkin(std::istringstream(what.substr(5)), width, height, samples) : PaintScene(SceneNamed(what), width, height, samples)).Save(words[5]) ? 0 : 1;
}
