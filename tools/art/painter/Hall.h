// The hall with its lane, and the scenes that are painted in it. Measures are painted metres, y up, the pins toward +z.
#pragma once
#include <string>
#include <vector>

#include "Shapes.h"

inline const Vec AQUA = Hex(0x19D3E0), CORAL = Hex(0xFF5A5F), YOLK = Hex(0xFFC531);

/// The colours of a stage.
struct Stage {
    unsigned slats[2], rays[2], arch[3], ground[2], lines[3], floor;  ///< ground: foot and top of the field inside the arch
    int      wood;
};
inline const Stage STAGES[] = {
    {{0x22359A, 0x152066}, {0x2C52D8, 0x182C8C}, {0xFFC531, 0xFF5A5F, 0x19D3E0}, {0xFF3F62, 0x4A1670}, {0x19D3E0, 0xFF4F78, 0xFFC531}, 0x101A4A, 0},  // Maple Hall
    {{0x0F7E8C, 0x0A4A66}, {0xFF8A5C, 0xE8506A}, {0xFFF1D0, 0xFFC531, 0x19C9C0}, {0x19D3C0, 0x0F5E7C}, {0x6FF5E0, 0xFFC531, 0xFF5A5F}, 0x0B3550, 0},  // Coral Pier
    {{0x8C1238, 0x4A0B2E}, {0xC2203F, 0x780F33}, {0xFFF1C8, 0xFFC23A, 0xE8860E}, {0xB01848, 0x30083C}, {0xFFC531, 0xFFB54A, 0xFFE9B0}, 0x33081F, 1},  // Ruby Lounge
    {{0x3D2A9E, 0x1E1560}, {0x1FB08A, 0x2A3FA8}, {0xD8FFF4, 0x3FE0A0, 0x8A6BFF}, {0x3A6BFF, 0x14104A}, {0x3FE0A0, 0x8A6BFF, 0x7FD8FF}, 0x120F44, 8},  // Aurora Peak
    {{0x1E8A64, 0x0F4E42}, {0x7FE0AE, 0x2BB27A}, {0xFFF8EA, 0xFF8FB4, 0xFFDE63}, {0xFF6FA0, 0x6A1650}, {0xA8F3CC, 0xFF8FB4, 0xFFF1D0}, 0x0A3A32, 8},  // Mint Garden
    {{0xB8388E, 0x5E1E78}, {0xFF7FBE, 0xD8458E}, {0xFFF8EA, 0x4FE4F0, 0xFFDE63}, {0x7A4DF0, 0x2A1060}, {0x6CF2F4, 0xFFDE63, 0xFFFFFF}, 0x360F4A, 5},  // Candy Arcade
    {{0x34324A, 0x181724}, {0x4A3A2C, 0x221C24}, {0xFFF1C8, 0xFFC531, 0xD8901A}, {0xD8901A, 0x2A1408}, {0xFFC531, 0xFFE9B0, 0xFFC531}, 0x0E0D16, 3},  // Midnight Gold
    {{0x3F8ED0, 0x2058A0}, {0x8FD2F6, 0x3C8CDA}, {0xFFFFFF, 0x7FE0FF, 0x3D7BF5}, {0x2F6BE8, 0x10205A}, {0xFFFFFF, 0x8AE4FF, 0xD0B8FF}, 0x103260, 4},  // Frost Palace
};

/// A rectangle that shines to one side: along the cross product of its two half edges.
struct Light {
    // The rectangle reaches from middle - across - down to middle + across + down, so both edges
    // are stored at half length; Area makes up for that with its factor 4.
    Vec  middle, across, down, colour;
    // Lamps are no bodies that Meet can hit. seenInCoats lets mirrored rays find this one, and
    // seenInLane decides whether rays mirrored by the lane or the floor do too.
    bool seenInCoats = false, seenInLane = false;
    // The order of the edges sets the side: across (.75, 0, 0) and down (0, 0, .45) give (0,
    // -.3375, 0), a lamp that faces down. Swapping them would turn it to the ceiling.
    Vec   Facing() const { return Unit(Cross(across, down)); }
    float Area() const { return 4 * Length(Cross(across, down)); }
    float Weight() const { return Area() / 4 * (colour.x + colour.y + colour.z); }
};

enum class Sky { Dark, Studio, Golden };

// The gutter is a half pipe of radius GUTTER next to the lane: its middle lies at .545 + .108 =
// .653 and its outer lip at .761.
const float GUTTER = .108f, GUTTER_MIDDLE = LANE_HALF + GUTTER, LIP = LANE_HALF + 2 * GUTTER, SIDE = 1.62f, BACK = 6.6f, FOUL = .55f;

struct Scene {
    std::vector<Pin>   pins;
    std::vector<Ball>  balls;
    std::vector<Chip>  chips;
    std::vector<Light> lights;
    bool  hasHall = true, hasMarks = true, hasLamps = false;
    Vec   eye, target, gutter = AQUA;
    float view = 40, exposure = 1, archGain = 1, ceiling = 7;
    Sky   sky = Sky::Dark;
    Stage stage = STAGES[0];

    Look LaneLook(Vec p) const {
        const Wood& wood = WOODS[stage.wood];
        Look look;
        look.colour = Board(wood, p.x, p.z, 1.9f, .004f);
        if (p.z < FOUL) look.colour = look.colour * Mix(Vec(1), Hex(0xE9B38A), .6f);
        if (hasMarks) look.colour = WithMarks(look.colour, wood, {2.62f, .16f, .24f, .052f, 4, 1.45f, .013f, .013f}, p.x, p.z);
        if (fabsf(p.z - FOUL) < .014f) look.colour = Hex(0x2A1730);
        look.coat = 1, look.rough = .022f, look.mirror = .05f, look.lane = true;
        return look;
    }

    Look GutterLook(float across) const {  // -1 at the lane, 1 at the lip
        return {Hex(0x223A86), gutter * (.05f + .10f * Smooth(-1, .3f, across) + .62f * Smooth(.25f, 1.05f, across)), 1, .12f};
    }

    Look FloorLook(float x) const {
        if (x < LIP + .022f) return {{}, gutter * 3.2f};
        Look look{x < LIP + .17f ? Hex(stage.slats[1]) * 1.3f : Hex(stage.floor), {}, 1, x < LIP + .17f ? .05f : .10f};
        look.lane = true;
        return look;
    }

    Look SideLook(Vec p) const {
        Vec   light = Hex(stage.slats[0]), dark = Hex(stage.slats[1]);
        // Slats are .42 wide along z. Each runs from light to dark, and its first twentieth is a
        // dark joint. The glow is strongest at the floor (.26) and falls to .10 at a height of 2.
        float slat = Fraction(p.z / .42f);
        Look  look{Mix(light, dark, Smooth(0, 1, slat)), Mix(light, dark, slat) * (.10f + .16f * Clamp(1 - p.y * .5f)), 1, .16f};
        if (slat < .05f) look.colour = look.shine = dark * .15f;
        const float height[] = {.42f, 1.02f, 1.62f}, gain[] = {1.9f, 2.2f, 1.4f};
        for (int i = 0; i < 3; i++)
            if (fabsf(p.y - height[i]) < .02f) look.shine = Hex(stage.lines[i]) * gain[i];
        return look;
    }

    /// The sunburst and the three rings round the pins.
    Look BackLook(Vec p) const {
        const float inner = .80f, ring = .082f, gap = .030f;
        // The centre of the sunburst lies .06 below the floor, so the wall shows a little less
        // than its upper half.
        float y = p.y + .06f, r = hypotf(p.x, y);
        if (r < inner) {
            Vec foot = Hex(stage.ground[0]), top = Hex(stage.ground[1]);
            return {Mix(foot, top, Clamp(y / inner)) * .4f, Mix(foot, top, Smooth(0, .85f, y / inner)) * (.26f * archGain)};
        }
        // Counts rings outward, each .082 of colour and .030 of gap. At r = 1.0 this is .18 / .112
        // = 1.61: ring 1, and .61 * .112 = .068 is still inside the colour. At r = 1.04 the rest
        // is .108, which is gap.
        float at = (r - inner - .02f) / (ring + gap);
        if (at >= 0 && at < 3 && Fraction(at) * (ring + gap) < ring) return {Hex(stage.arch[int(at)]) * .5f, Hex(stage.arch[int(at)]) * (1.75f * archGain)};
        if (at < 3) return {Hex(stage.rays[1]) * .25f, {}};
        // atan2f / PI * 18 gives 36 steps to a full turn, so light and dark rays of 5 degrees each
        // alternate.
        Vec ray = Hex(stage.rays[fabsf(Fraction(atan2f(y, p.x) / PI * 18) - .5f) < .25f ? 0 : 1]);
        return {ray * .7f, ray * (.62f * expf(-(r - inner) * .9f)), 1, .2f};
    }

    // Offers the surfaces of the hall to the hit in turn. A look is worked out only when Take
    // accepts the distance, so a refused surface costs no pattern.
    void MeetHall(Vec from, Vec way, Hit& hit) const {
        // Only rays that start above the floor and go down can meet it. Between LANE_HALF and LIP
        // nothing is taken, which leaves the opening of the gutter.
        if (way.y < 0 && from.y > 0) {
            float t = -from.y / way.y;
            Vec   p = from + way * t;
            float x = fabsf(p.x);
            if ((x < LANE_HALF || x >= LIP) && hit.Take(t, {0, 1, 0})) hit.look = x < LANE_HALF ? LaneLook(p) : FloorLook(x);
        }
        for (float side : {-1.f, 1.f}) {
            // Meets the ray with a cylinder along z whose axis lies at floor height. A ray that
            // runs straight along z has a near 0 and is left out, since the root is divided by a.
            float middle = side * GUTTER_MIDDLE, ox = from.x - middle, a = way.x * way.x + way.y * way.y, b = ox * way.x + from.y * way.y;
            float root = b * b - a * (ox * ox + from.y * from.y - GUTTER * GUTTER);
            if (root > 0 && a > 1e-8f) {
                // The larger root is the far wall, the one seen from inside the pipe. rim is where
                // the ray crosses floor height: a ray from above must pass through the opening
                // there, and a rising one gets a negative rim and fails.
                float t = (-b + sqrtf(root)) / a, rim = from.y > 0 ? -from.y / way.y : 0;
                Vec   p = from + way * t;
                bool  entersFromAbove = from.y <= 0 || (rim > 0 && fabsf(from.x + way.x * rim - middle) < GUTTER);
                if (p.y < 0 && entersFromAbove && hit.Take(t, Unit({middle - p.x, -p.y, 0}))) hit.look = GutterLook((p.x - middle) * side / GUTTER);
            }
            if (way.x * side > 0) {
                float t = (side * SIDE - from.x) / way.x;
                Vec   p = from + way * t;
                if (p.y >= 0 && p.y < ceiling && hit.Take(t, {-side, 0, 0})) hit.look = SideLook(p);
            }
        }
        if (way.y > 0 && hit.Take((ceiling - from.y) / way.y, {0, -1, 0})) hit.look.colour = Hex(0x0B1238);
        if (way.z > 0) {
            float t = (BACK - from.z) / way.z;
            if (hit.Take(t, {0, 0, -1})) hit.look = BackLook(from + way * t);
        }
        if (way.z < 0) {  // behind the player: a dark wall with a lit counter, which the balls mirror
            float t = (-4.5f - from.z) / way.z;
            Vec   p = from + way * t;
            bool  counter = fabsf(p.y - 1.9f) < .35f && fabsf(p.x) < 1.1f;
            if (hit.Take(t, {0, 0, 1})) hit.look = {Hex(0x14205A), counter ? Hex(0xFFF2DA) * 1.5f : Hex(0x2A3C96) * .35f};
        }
        for (int i = 0; hasLamps && i < 10; i++) {
            // o is the ray's start as seen from the lamp's middle. i / 2 is a whole division, so
            // the ten lamps hang in five pairs, at z = .6, 1.95, 3.3, 4.65 and 6.
            Vec   o = from - Vec(i % 2 ? 1.22f : -1.22f, 2.3f, .6f + i / 2 * 1.35f);
            float in, out;
            if (Crosses(o, way, .075f * .075f, in, out) && hit.Take(in, Unit(o + way * in))) hit.look.shine = Hex(0xFFE2A6) * 2.4f;
        }
    }

    Hit Meet(Vec from, Vec way, float within = 1e9) const {
        Hit hit;
        hit.distance = within;
        if (hasHall) MeetHall(from, way, hit);
        for (auto& ball : balls) ball.Meet(from, way, hit);
        for (auto& pin : pins) pin.Meet(from, way, hit);
        for (auto& chip : chips) chip.Meet(from, way, hit);
        return hit;
    }

    /// What stands round a thing that is painted alone: a key light, a pink rim and an aqua one.
    Vec SkyAt(Vec way) const {
        // from and to are cosines of the angle to the lamp: .90 is about 26 degrees off and .93
        // about 22, which gives a round highlight with a soft edge.
        auto lamp = [&](Vec at, float from, float to) { return Smooth(from, to, Dot(way, Unit(at))); };
        float up = way.y * .5f + .5f;
        if (sky == Sky::Dark) return {};
        if (sky == Sky::Golden)
            return Mix(Hex(0x8A3A00) * .8f, Hex(0xFFE7B0) * 1.3f, Smooth(.1f, 1, up)) + Vec(9 * lamp({-.62f, .72f, .62f}, .90f, .95f)) +
                   Hex(0xFFB070) * (3 * lamp({.9f, .1f, -.15f}, .8f, .95f));
        return Mix(Hex(0x1C2B7A) * .5f, Hex(0x6FB9FF) * .55f, up) + Vec(9 * lamp({-.62f, .72f, .62f}, .90f, .93f)) +
               Hex(0xFF6FA0) * (5 * lamp({.9f, .25f, -.15f}, .80f, .95f)) + Hex(0x26E0F0) * (3.2f * lamp({-.85f, -.35f, -.2f}, .75f, .95f)) +
               Hex(0xFFE9CC) * (.75f * lamp({.2f, .2f, 1}, .3f, 1));
    }

    // ---- setting up

    void Aim(Vec from, Vec at, float degrees) { eye = from, target = at, view = degrees; }

    // With across along x and down along z the three lamps face the floor. Only the second is seen
    // in coats, and not in those of the lane.
    void LightHall(float gain) {
        lights.push_back({{0, 1.95f, BACK - 1.35f}, {.75f, 0, 0}, {0, 0, .45f}, Hex(0xFFEBD0) * (9 * gain)});     // over the pins
        lights.push_back({{0, 2.7f, 0}, {.7f, 0, 0}, {0, 0, .8f}, Hex(0xFFFAF2) * (5.6f * gain), true});         // over the approach
        lights.push_back({{0, 2.7f, 3.2f}, {.6f, 0, 0}, {0, 0, 1.2f}, Hex(0xCFE4FF) * (1.7f * gain)});           // over the lane
    }

    /// A soft light from behind the player's shoulder.
    void LightBall(Vec from, Vec at, float size, float gain) {
        // Cross(across, Cross(way, across)) points along way again, so the lamp faces at. from
        // must not stand straight above or below at, where the cross product with up is zero and
        // Unit would divide by it.
        Vec way = Unit(at - from), across = Unit(Cross({0, 1, 0}, way));
        lights.push_back({from, across * size, Cross(way, across) * size, Vec(gain)});
    }

    // Ten pins in rows of one to four, .285 apart; .866 is the height of a triangle with sides of
    // 1, so neighbours in two rows are just as far apart.
    void Rack() {
        for (int row = 0; row < 4; row++)
            for (int i = 0; i <= row; i++) pins.push_back({{(i - row * .5f) * .285f, 0, 5.42f + row * .285f * .866f}, {0, 0, 0}, .5f});
    }

    // Sets an aim of its own, so a scene that wants another must call Aim after it.
    void Alone(Sky around) { hasHall = false, sky = around, exposure = .95f, Aim({0, 0, 6}, {}, 19.6f); }
};

/// alley, strike, title, lobby, smash, chip, stage:N, ball:N, pin:N, rack:N, lane:N, run:N (a lane from end to end)
inline Scene SceneNamed(const std::string& name) {
    Scene  s;
    size_t colon = name.find(':');
    // "stage:3" gives kind stage and number 3. Without a colon substr takes the whole name, since
    // npos reaches to its end, and the number is 0. An unknown kind leaves the scene with its
    // defaults and no lamps.
    int    number = colon == name.npos ? 0 : atoi(name.c_str() + colon + 1);
    std::string kind = name.substr(0, colon);
    if (kind == "alley") {
        s.hasLamps = true, s.ceiling = 3, s.Aim({0, 1.78f, -2.95f}, {0, .20f, 3}, 41);
        s.LightHall(1), s.Rack();
        s.balls.push_back({{0, .185f, -.10f}, {38, 180, -14}, .185f, 0});
        s.LightBall({-1, 1.7f, -2.2f}, {0, .2f, 0}, .42f, 7);
    } else if (kind == "strike") {
        s.gutter = YOLK, s.archGain = 1.2f, s.ceiling = 6, s.Aim({0, 1.02f, 1.75f}, {0, .60f, 6}, 47);
        s.LightHall(1.25f), s.LightBall({-1, 1.9f, 2.6f}, {0, .4f, 5.2f}, .5f, 5);
        s.balls.push_back({{.04f, .20f, 5.2f}, {34, 196, -14}, .20f, 0});
        const float flying[][6] = {{-.30f, .34f, 4.9f, 20, 10, 58}, {.34f, .40f, 4.8f, -30, 0, -44}, {-.50f, .12f, 5.3f, 10, 20, 96}, {.52f, .15f, 5.2f, 40, 0, -98}, {-.06f, .80f, 5.3f, 60, 20, 24},
                                   {.36f, .86f, 5.6f, -40, 0, -24}, {-.42f, .80f, 5.6f, 30, 0, 130}, {-.20f, .02f, 6, 5, 0, 14}, {.24f, 0, 6, 8, 0, -16}, {.70f, .72f, 5.6f, 30, 0, -70}};
        for (auto& f : flying) s.pins.push_back({{f[0], f[1], f[2]}, {f[3], f[4], f[5]}, .5f});
    } else if (kind == "title") {
        s.archGain = 1.1f, s.Aim({0, .66f, 1.75f}, {0, .60f, 6}, 55);
        s.LightHall(1.15f), s.LightBall({-.9f, 1.5f, 1.4f}, {0, .2f, 3.5f}, .4f, 6), s.Rack();
        s.balls.push_back({{0, .19f, 3.55f}, {30, 186, -12}, .19f, 0});
    } else if (kind == "lobby") {
        s.hasMarks = false, s.Aim({0, 1, 1.2f}, {0, -.70f, 6}, 56);
        s.LightHall(1.1f), s.Rack();
    } else if (kind == "stage") {
        // STAGES has eight entries, so the number must be 0 to 7. The stage has to be set before
        // the gutter takes its colour from it.
        s.stage = STAGES[number], s.gutter = Hex(s.stage.lines[0]), s.archGain = 1.1f, s.ceiling = 3, s.Aim({0, .92f, 2.2f}, {0, .42f, 6}, 33);
        s.LightHall(1.2f), s.Rack();
    } else if (kind == "lane") {
        // WOODS has LANES + 1 entries, so LANES itself is allowed: it is the wood in livery.
        s.stage.wood = std::min(number, LANES), s.Aim({0, 1.3f, .95f}, {0, 0, 2.5f}, 34), s.LightHall(1.3f);
    } else if (kind == "run") {
        s.stage.wood = std::min(number, LANES), s.Aim({0, 1.25f, .2f}, {0, .12f, 4.4f}, 36), s.LightHall(1.3f), s.Rack();
    } else if (kind == "ball") {
        s.Alone(number == 6 ? Sky::Golden : Sky::Studio), s.balls.push_back({{}, {-16, 20, -12}, 1, number});
    } else if (kind == "pin") {
        s.Alone(Sky::Studio), s.pins.push_back({{-.16f, -.99f, 0}, {0, 0, -9}, 2, number});
    } else if (kind == "rack") {
        s.Alone(Sky::Studio), s.Aim({0, 1.55f, 5.4f}, {0, .50f, -.75f}, 19.5f);
        for (int row = 0; row < 4; row++)
            for (int k = 0; k <= row; k++) s.pins.push_back({{(k - row * .5f) * .57f, 0, row * -.494f}, {0, 0, 0}, 1, number});
    } else if (kind == "chip") {
        s.Alone(Sky::Studio), s.chips.push_back({{}, {10, 26, -10}, .98f});
    } else if (kind == "smash") {
        s.Alone(Sky::Studio), s.Aim({0, 0, 8}, {}, 26);
        s.balls.push_back({{.05f, -.42f, .2f}, {-16, 20, -12}, .88f, 1});
        const float flying[][6] = {{-1.15f, .15f, -.4f, 10, 52, 1.5f}, {1.22f, .25f, -.5f, -14, -46, 1.5f}, {-.52f, .95f, -1, 24, 20, 1.45f},
                                   {.55f, 1.02f, -1, -20, -24, 1.45f}, {-1.35f, -.95f, -.7f, 0, 96, 1.4f}, {1.42f, -.9f, -.7f, 10, -104, 1.4f}};
        for (auto& f : flying) {
            Turn turn(f[3], 0, f[4]);
            // A pin turns about its foot, but the table gives its middle. Taking off the turned
            // half height finds the foot: with no turn and a height of 1.5 it lies .75 lower.
            s.pins.push_back({Vec(f[0], f[1], f[2]) - turn.OutOf({0, .5f * f[5], 0}), turn, f[5]});
        }
    }
    return s;
}
