// What things are made of: the designs of balls, pins and lanes. They also give the textures of the game's own models.
#pragma once
#include <cstdlib>

#include "Maths.h"

/// How a point of a surface answers to light.
struct Look {
    Vec   colour, shine;  ///< shine: light of its own
    // mirror is the share of light that the coat throws back head-on; LightAlong raises it toward
    // 1 at grazing angles.
    float coat = 0, rough = 0, mirror = .04f;
    // metal mirrors light in its own colour instead of scattering it. lane marks surfaces whose
    // reflection hides lamps without seenInLane.
    bool  metal = false, lane = false;
};

const int BALLS = 39, PINS = 15, LANES = 15;

/// A design of any three colours, as the sets of countries wear it: the flag's, from above to below.
const int LIVERY = 100;
// Shared by the balls, the pins and the lane in livery. Whoever paints them must fill in the three
// colours first; until then they are black.
inline Vec COLOURS[3];

/// The finger holes of a ball look along +z.
struct Finger { Vec axis; float radius; };
inline const Finger FINGERS[] = {{Unit({-.17f, .30f, 1}), .105f}, {Unit({.17f, .30f, 1}), .105f}, {Unit({0, -.17f, 1}), .125f}};

/// The ball has radius 1 and its middle at 0.
inline Look BallLook(int design, Vec p) {
    Look look;
    look.coat = 1, look.rough = .02f, look.mirror = .055f;
    Vec& colour = look.colour;

    // Marble: clouds, pushed about by other clouds.
    Vec   w = p * 1.5f + Vec(3, 1, 5), push(Clouds(w), Clouds(w + Vec(5.2f, 1.3f, 2.8f)), Clouds(w + Vec(1.7f, 9.2f, 4.1f)));
    // Stretches the clouds: .28 and below give 0, about .71 and above give 1.
    float marble = Clamp((Clouds(w * 1.1f + push * 3.2f, 5) - .28f) * 2.3f), vein = Clouds(w * 2.3f + push * 4.f + Vec(9), 4);
    // Angle round the y axis, from -PI to PI, with a jump at -x. Patterns built on it need a whole
    // number of repeats in a turn to close there.
    float around = atan2f(p.z, p.x);

    switch (design) {
        case 0:  // lagoon
            colour = Mix(Mix(Hex(0x0652B8), Hex(0x12B9DE), Hex(0x9BF6F0), marble), Vec(1), Smooth(.60f, .74f, vein) * .75f);
            break;
        case 1:  // sunset
            colour = Mix(Mix(Hex(0xC01846), Hex(0xFF5A4E), Hex(0xFFB52E), marble), Hex(0xFFE9A8), Smooth(.62f, .75f, vein) * .7f);
            break;
        case 2: {  // galaxy
            colour = Mix(Hex(0x0B0A3A), Hex(0x3A1C8C), Hex(0xB03AD6), marble * marble);
            // Cuts space into cells 1/26 wide. About 7 in 100 hold a star, which fades out .42
            // from the cell's middle and so is not cut off at the cell's edge, .5 away.
            Vec u = p * 26.f, cell(floorf(u.x), floorf(u.y), floorf(u.z));
            if (Hash(cell.x, cell.y, cell.z) > .93f) look.shine = Hex(0xFFF1C0) * (1.6f * Smooth(.42f, .1f, Length(u - cell - Vec(.5f))));
            break;
        }
        case 3:  // cherry
            colour = Mix(Hex(0xB80E28), Hex(0xF0304A), marble), look.rough = .015f;
            break;
        case 4:  // lime
            colour = Mix(Mix(Hex(0x0C7A3E), Hex(0x43C94A), Hex(0xD4F25A), marble), Hex(0xF6FFD0), Smooth(.63f, .74f, vein) * .7f);
            break;
        case 5:  // pearl
            colour = Mix(Hex(0xF7B6D6), Hex(0xFFF3F6), Hex(0xBFE6FF), marble), look.mirror = .09f;
            break;
        case 6:  // gold
            // As a metal it takes the mirror path in LightAlong in any case, so the coat is off
            // and the marbling only tints the reflection.
            colour = Mix(Hex(0xE08A12), Hex(0xFFD257), marble), look.metal = true, look.rough = .13f + .1f * vein, look.coat = 0;
            break;
        case 7:  // melon
            // Nine stripes round the ball; the clouds shift the phase of the wave and make the
            // edges jagged.
            colour = Mix(Hex(0x0E6B34), Hex(0x6FD45C), Smooth(.35f, .65f, .5f + .5f * sinf(around * 9 + (Clouds(p * 5.f) - .5f) * 4.4f)));
            break;
        case 8: {  // planet
            // Adding 9 keeps the value above 0, so the bands repeat evenly across the middle. 3
            // runs smoothly into 0, as both ends have the same colour, while 1 and 2 are hard
            // edges.
            float k = fmodf(fabsf((p.y + (Clouds(p * 2.6f + Vec(4)) - .5f) * .34f) * 3.2f + 9), 3);
            colour = k < 1 ? Mix(Hex(0xF0803C), Hex(0xFFC27A), k) : k < 2 ? Mix(Hex(0xFFE7C0), Hex(0xF5A45C), k - 1) : Mix(Hex(0xB8452E), Hex(0xF0803C), k - 2);
            break;
        }
        case 9:  // ink
            colour = Mix(Hex(0x10162E), Hex(0x2B3763), marble), look.rough = .01f, look.mirror = .07f;
            break;
        case 10: {  // racing stripe
            float k = fabsf(p.x * .9f + p.y * .5f - .05f);
            colour = k < .13f ? Hex(0xFFF6E6) : k < .3f ? Hex(0xFFC531) : Hex(0x1660C9);
            break;
        }
        case 11: {  // lava
            Cell  cell = CellAt(p * 3.1f + push * .7f);
            // Close to the border of two cells next - nearest nears 0, which makes a crack of full
            // glow there and cold rock beyond .17.
            float crack = Smooth(.17f, .02f, cell.next - cell.nearest);
            colour = Mix(Hex(0x2A1214), Hex(0x5A2320), vein);
            look.shine = Mix(Hex(0xFF3B0A), Hex(0xFFD23A), crack) * (crack * 1.2f);
            break;
        }
        case 12: {  // ice
            Cell cell = CellAt(p * 2.6f);
            colour = Mix(Mix(Hex(0x5BC4F2), Hex(0xD9F6FF), cell.own), Vec(1), Smooth(.07f, .0f, cell.next - cell.nearest)), look.mirror = .10f;
            break;
        }
        case 13: {  // beach
            static const unsigned SIX[] = {0xF4384E, 0xFFF8EA, 0xFFC531, 0x1C86E8, 0xFFF8EA, 0x23B26F};
            Vec q = Turn(24, 0, 34).Into(p);
            // Fraction can round up to 1 for a tiny negative angle, which would give index 6; % 6
            // brings it back to the first colour.
            colour = q.y > .93f || q.y < -.93f ? Hex(0xFFF8EA) : Hex(SIX[int(Fraction(atan2f(q.z, q.x) / (2 * PI)) * 6) % 6]);
            break;
        }
        case 14: {  // hoops
            float line = fminf(fminf(fabsf(p.x), fabsf(p.y)), fabsf(fabsf(p.x) - .62f + .35f * p.y * p.y));
            colour = Mix(Hex(0x2B1420), Mix(Hex(0xD9601A), Hex(0xF58A32), vein), Smooth(.018f, .03f, line)), look.rough = .05f;
            break;
        }
        case 15: {  // bull's eye
            // Angle from an axis near +z in steps of .19, about 11 degrees. fabsf puts a target on
            // the back as well.
            float ring = acosf(Clamp(fabsf(p.x * .35f + p.y * .2f + p.z * .915f), 0, 1)) / .19f;
            colour = int(ring) % 2 ? Hex(0xFFF6E6) : ring < 1 ? Hex(0xFFC531) : Hex(0xE3243B);
            break;
        }
        case 16: {  // leopard
            Cell  cell = CellAt(p * 4.2f + push * .5f);
            // A spot is a brown core within .25 and a dark ring from .23 to .43 round the cell's
            // point. The ring is broken where the noise is .33 or less.
            float ring = fabsf(cell.nearest - .33f), gap = Noise(p * 6.f + Vec(2));
            colour = cell.nearest < .25f ? Hex(0xC97A22) : Mix(Hex(0xF2B64C), Hex(0xF9D27E), marble);
            if (ring < .1f && gap > .33f) colour = Hex(0x38200F);
            break;
        }
        case 17:  // zebra
            colour = Mix(Hex(0x14131C), Hex(0xFFFAF0), Smooth(.44f, .56f, .5f + .5f * sinf(p.y * 15 + (Clouds(p * 2.f + Vec(6)) - .5f) * 17 + fabsf(p.x) * 5)));
            break;
        case 18: {  // candy
            float k = Fraction(around / (2 * PI) * 6 + p.y * 1.1f);
            colour = k < .44f ? Hex(0xF0304A) : k > .56f && k < .94f ? Hex(0xFFF8F2) : Hex(0xFF9DB4);
            break;
        }
        case 19: {  // jade with veins of gold
            // vein crosses .5 along thin winding surfaces, so gold lies only next to these.
            float gold = Smooth(.035f, .012f, fabsf(vein - .5f));
            colour = Mix(Mix(Hex(0x03463C), Hex(0x0C8A6A), Hex(0x4FD6A4), marble), Hex(0xFFCE4A), gold);
            break;
        }
        case 20: {  // rainbow
            static const unsigned SEVEN[] = {0xF4384E, 0xFF8A32, 0xFFD23A, 0x3CCB5A, 0x19C3E0, 0x3D6BF5, 0x9A4DF0};
            float k = Fraction(p.y * .62f + p.x * .3f + (push.x - .5f) * .5f) * 7;
            int   i = k;
            // Each band keeps its colour for the first .78 and then runs into the next; the
            // remainder joins the last colour to the first.
            colour = Mix(Hex(SEVEN[i % 7]), Hex(SEVEN[(i + 1) % 7]), Smooth(.78f, 1, k - i));
            break;
        }
        case 21: {  // northern lights
            float veil = powf(.5f + .5f * sinf(p.x * 5 + p.z * 4 + push.y * 9), 3) * Smooth(-.7f, .5f, p.y + push.x * .6f);
            colour = Mix(Hex(0x0A0F3C), Hex(0x1B2A7C), marble);
            look.shine = Mix(Hex(0x1FF0A0), Hex(0x9A5BFF), Smooth(0, .8f, p.y + push.z - .4f)) * (veil * .9f);
            break;
        }
        case 22: {  // disco
            // Sixteen rows of equal angle. Fewer tiles fit toward the poles: 32 in a middle row,
            // while the top one gets round(3.1) = 3, raised to 4.
            float row = (asinf(Clamp(p.y, -1, 1)) / PI + .5f) * 16, wide = fmaxf(4, roundf(32 * sinf((floorf(row) + .5f) / 16 * PI)));
            float column = Fraction(around / (2 * PI)) * wide, edge = fminf(fminf(Fraction(row), 1 - Fraction(row)), fminf(Fraction(column), 1 - Fraction(column)));
            float own = Hash(column, row, 5);
            colour = edge < .07f ? Hex(0x39406E) : Mix(Hex(0x8E9BD8), Hex(0xF4F7FF), own) * (own > .85f ? Hex(0xFFB5E0) : own < .15f ? Hex(0xA0F4FF) : Vec(1));
            look.mirror = .16f;
            break;
        }
        case 24: {  // honeycomb
            Cell  cell = CellAt(p * 3.6f);
            float wax = Smooth(.03f, .10f, cell.next - cell.nearest);
            colour = Mix(Hex(0x8A4A0C), Mix(Hex(0xF59A12), Hex(0xFFD45A), Smooth(.5f, .1f, cell.nearest)), wax), look.mirror = .08f;
            break;
        }
        case 25: {  // pizza
            float base = Clouds(p * 5.f + Vec(8));
            colour = Mix(Hex(0xF7AE2B), Hex(0xFFE08A), Smooth(.42f, .6f, base));
            for (int k = 0; k < 15; k++) {  // three rings of pepperoni, basil between them
                // k / 5 is a whole division and numbers the rings, at heights .75, .03 and -.69
                // before Unit. Five slices stand 72 degrees apart, each ring turned by another 36,
                // and a leaf follows 33 degrees on and a little lower.
                Vec   n = Turn(0, 72.f * k + k / 5 * 36, 0).OutOf(Unit(Vec(.1f, .75f - .72f * (k / 5), 1))), leaf = Turn(0, 72.f * k + k / 5 * 36 + 33, 0).OutOf(Unit(Vec(.1f, .58f - .72f * (k / 5), 1)));
                float off = Length(p - n) + (base - .5f) * .06f;
                if (off < .30f) colour = off > .26f ? Hex(0xA81A18) : Mix(Hex(0xD0342A), Hex(0xF0705A), Noise(p * 18.f));
                if (Length((p - leaf) * Vec(1, 1.9f, 1)) < .13f) colour = Hex(0x1F8A3C);
            }
            break;
        }
        case 26: {  // chequered flag
            // Sixteen columns, an even number, so the squares still alternate where the turn
            // closes.
            float row = (asinf(Clamp(p.y, -1, 1)) / PI + .5f) * 10, column = Fraction(around / (2 * PI) + p.y * .06f) * 16;
            colour = (int(row) + int(column)) % 2 ? Hex(0x16161E) : Hex(0xFFFAF0);
            if (fabsf(p.y) > .9f) colour = Hex(0xE3243B);
            break;
        }
        case 27: {  // sapphire
            Cell cell = CellAt(p * 2.3f + Vec(5));
            colour = Mix(Mix(Hex(0x06207A), Hex(0x1F5BEA), cell.own), Hex(0xA8D8FF), Smooth(.05f, .0f, cell.next - cell.nearest));
            colour = Mix(colour, Hex(0x6FB0FF), Smooth(.75f, 1, cell.own) * .8f), look.mirror = .15f;
            break;
        }
        case 28: {  // all star: white stars on red and blue
            colour = p.y + .25f * p.x > .05f ? Hex(0x1B55D8) : Hex(0xE8283E);
            if (fabsf(p.y + .25f * p.x - .05f) < .05f) colour = Hex(0xFFF8EA);
            for (int k = 0; k < 10; k++) {  // a row above, a row below
                // Instead of turning each star, the point is turned into the star's frame. side
                // and Cross(n, side) lie across n and give flat coordinates with y upward.
                Vec   q = Turn(0, 72.f * k + (k > 4 ? 36 : 0), 0).Into(p), n = Unit(Vec(.1f, k > 4 ? .72f : -.42f, 1)), side = Unit(Cross({0, 1, 0}, n));
                float x = Dot(q, side), y = Dot(q, Cross(n, side)), angle = atan2f(x, y) / (2 * PI) * 5 + .5f;
                // The factor makes the outline: along a tip it is 1 and the star reaches .36,
                // between two tips it is 1.75 and the star reaches .21. Dot(q, n) > 0 keeps it off
                // the opposite side.
                if (Dot(q, n) > 0 && hypotf(x, y) * (1 + 1.5f * fabsf(Fraction(angle) - .5f)) < .36f) colour = k > 4 ? Hex(0xFFE27A) : Hex(0xFFF8EA);
            }
            break;
        }
        case 29:  // platinum
            colour = Mix(Hex(0x9AA6C0), Hex(0xF2F6FF), marble), look.metal = true, look.rough = .10f + .08f * vein, look.coat = 0;
            break;
        case 30:  // rose gold
            colour = Mix(Mix(Hex(0xC8705E), Hex(0xF2A894), marble), Hex(0xFFE6D8), Smooth(.55f, .7f, vein) * .8f), look.mirror = .22f;
            break;
        case 31: {  // black gold
            float gold = Smooth(.045f, .015f, fabsf(vein - .5f)) + Smooth(.03f, .01f, fabsf(marble - .5f)) * .6f;
            colour = Mix(Mix(Hex(0x0C0A10), Hex(0x2A2430), marble), Hex(0xFFC53A), Clamp(gold)), look.mirror = .08f;
            break;
        }
        case 32: {  // lucky wheel
            // Twelve wedges, red and black in turn; beyond .72 toward either pole the ball is
            // green, with gold on each border.
            float k = Fraction(around / (2 * PI) + .02f) * 12, rim = fabsf(p.y);
            colour = rim > .72f ? Hex(0x0E8A4C) : int(k) % 2 ? Hex(0xD81E34) : Hex(0x16141C);
            if (fabsf(rim - .72f) < .035f || (rim < .72f && fminf(Fraction(k), 1 - Fraction(k)) < .05f)) colour = Hex(0xFFCE4A);
            break;
        }
        case 33: {  // clover
            colour = Mix(Hex(0x0B6B3A), Hex(0x22A857), marble);
            for (int k = 0; k < 12; k++) {
                Vec   q = Turn(0, 90.f * k + k / 4 * 45, 0).Into(p), n = Unit(Vec(.1f, .85f - .8f * (k / 4), 1)), side = Unit(Cross({0, 1, 0}, n));
                // |sin 2a| has four peaks in a turn, which are the leaves: they reach .32 at 45
                // degrees and .10 between.
                float x = Dot(q, side), y = Dot(q, Cross(n, side)), leaf = fabsf(sinf(2 * atan2f(y, x)));
                if (Dot(q, n) > 0 && hypotf(x, y) < .10f + .22f * sqrtf(leaf)) colour = Mix(Hex(0x3FBE4E), Hex(0xC6F98C), Smooth(.05f, .3f, hypotf(x, y)));
            }
            break;
        }
        case 34: {  // domino
            colour = Mix(Hex(0xF4EBD8), Hex(0xFFFBF2), marble);
            Vec   a(fabsf(p.x), fabsf(p.y), fabsf(p.z));
            // Puts the point on the face of a cube: the largest coordinate picks the face and, on
            // a ball of radius 1, is at least .57, so dividing by it is allowed. == holds exactly,
            // as Largest returns one of the three.
            float most = Largest(a);
            float u = a.x == most ? p.y / most : a.y == most ? p.z / most : p.x / most, v = a.x == most ? p.z / most : a.y == most ? p.x / most : p.y / most;
            // Folding u and v with fabsf gives four pips from one; the middle one is left off on
            // the z faces, where 9 is farther than any point.
            float dot = fminf(hypotf(fabsf(u) - .48f, fabsf(v) - .48f), a.z == most ? 9 : hypotf(u, v));
            colour = Mix(a.y == most ? Hex(0xD81E34) : Hex(0x14141E), colour, Smooth(.17f, .19f, dot));
            break;
        }
        case 35: {  // jackpot: coins on violet velvet
            colour = Mix(Hex(0x3A0E78), Hex(0x7A2CD8), marble);
            Cell cell = CellAt(p * 2.7f + Vec(6, 1, 4));
            if (cell.nearest < .33f) colour = fabsf(cell.nearest - .24f) < .02f ? Hex(0xB8690C) : Mix(Hex(0xFFC22E), Hex(0xFFE88A), Smooth(.2f, .0f, cell.nearest));
            break;
        }
        case 36: {  // thunder: bolts around a night sky
            colour = Mix(Hex(0x0A0F3C), Hex(0x3B2C9C), marble);
            // Five bolts round the ball. zig swings between 0 and .31 along y, which bends the
            // straight line into a zigzag.
            float turn = Fraction(around / (2 * PI) * 5 + .1f), zig = fabsf(Fraction(p.y * 1.9f + .5f) - .5f) * .62f;
            float far = fabsf(turn - .34f - zig);
            colour = Mix(colour, Hex(0x7A8CFF), Smooth(.26f, .0f, far) * .6f);
            if (far < .075f * (1.2f - fabsf(p.y))) colour = Hex(0xFFE14A);
            break;
        }
        case 37: {  // champion: gold wreath and stripes on red
            colour = Mix(Hex(0x8E0F29), Hex(0xE0283F), marble);
            float rim = fabsf(p.y), leaf = fabsf(sinf(around * 9)) * .16f;
            if (fabsf(rim - .42f) < leaf || fabsf(rim - .42f) < .02f) colour = Mix(Hex(0xE08A12), Hex(0xFFE58A), leaf * 5);
            if (rim < .07f) colour = Hex(0xFFF8EA);
            break;
        }
        case 38: {  // seven days: a colour for each, from pole to pole
            static const unsigned SEVEN[] = {0xFF5A5F, 0xFF9A3C, 0xFFD23A, 0x3CCB5A, 0x19C9E0, 0x3D6BFF, 0x8A5BF0};
            float k = Fraction(around / (2 * PI) + .04f + .06f * p.y) * 7, seam = fminf(Fraction(k), 1 - Fraction(k));
            colour = Mix(Hex(0xFFF8EA), Hex(SEVEN[int(k) % 7]) * (.88f + .2f * marble), Smooth(.05f, .08f, seam));
            break;
        }
        case LIVERY: {
            // Slanted borders at .20 and -.42, made wavy by push; the first colour is on top. A
            // thin cream line follows both borders.
            float k = p.y * .92f + p.x * .34f + (push.x - .5f) * .55f, line = fminf(fabsf(k - .20f), fabsf(k + .42f));
            colour = (k > .20f ? COLOURS[0] : k > -.42f ? COLOURS[1] : COLOURS[2]) * (.90f + .16f * marble);
            colour = Mix(Vec(1, .97f, .9f), colour, Smooth(.012f, .024f, line));
            break;
        }
        // Also takes numbers without a case, such as 23.
        default: {  // sprinkles
            static const unsigned FIVE[] = {0xFFF8EA, 0xFFD23A, 0x19C9E0, 0x7A4DF0, 0x3CCB5A};
            colour = p.y > -.25f + (Clouds(p * 2.4f) - .5f) * .5f ? Hex(0xFF7FB4) : Mix(Hex(0xE0A050), Hex(0xF2C47E), vein);
            // One sprinkle to a cell: a rounded stick along a hashed direction. It reaches .26 +
            // .13 = .39 from the middle and so stays inside its cell.
            Vec  u = p * 6.5f, cell(floorf(u.x), floorf(u.y), floorf(u.z)), off = u - cell - Vec(.5f);
            Vec  way = Unit(Vec(Hash(cell.x, cell.y, cell.z + 1) - .5f, Hash(cell.x, cell.y, cell.z + 2) - .5f, Hash(cell.x, cell.y, cell.z + 3) - .5f));
            Vec  rest = off - way * Clamp(Dot(off, way), -.26f, .26f);
            // Red above .9 means icing, since the dough stays below, at most .89; so the dough
            // gets no sprinkles.
            if (colour.x > .9f && Length(rest) < .13f) colour = Hex(FIVE[int(Hash(cell.x, cell.y, cell.z) * 5)]);
        }
    }
    return look;
}

/// The pin is 1 high, its foot at 0.
inline Look PinLook(int design, Vec p) {
    Look look;
    look.coat = 1, look.rough = .05f, look.mirror = .05f;
    bool  stripe = (p.y > .672f && p.y < .704f) || (p.y > .722f && p.y < .754f);
    float around = atan2f(p.z, p.x) / (2 * PI), clouds = Clouds(p * 9.f);
    switch (design) {
        case 0: look.colour = stripe ? Hex(0xE01F35) : Hex(0xFDF8EE) * .93f; break;                                              // classic
        case 1: look.colour = stripe ? Hex(0xB3410C) : Mix(Hex(0xE0901A), Hex(0xFFC94A), clouds); break;                         // gold
        case 2: look.colour = stripe ? Hex(0x19D3E0) : Mix(Hex(0x101A5A), Hex(0x2C47C0), p.y); break;                            // night
        case 3: look.colour = Fraction(around * 3 + p.y * 3.2f) < .5f ? Hex(0xF0304A) : Hex(0xFFF8F2); break;                    // candy
        case 4: look.colour = stripe ? Hex(0xFFF8EA) : Mix(Hex(0x0E6B34), Hex(0x6FD45C), Smooth(.35f, .65f, .5f + .5f * sinf(around * 2 * PI * 7 + clouds * 5))); break;  // melon
        case 5: look.colour = stripe ? Hex(0x5A2A12) : Mix(Hex(0xC98848), Hex(0xEFC083), Fraction(Clouds(p * Vec(7, 1.2f, 7)) * 7)); break;  // maple
        // Stretching x and z by 7 but y by 1.2 draws the clouds out along the pin, and Fraction
        // cuts them into layers like grain.
        case 6: look.colour = p.y > .80f ? Hex(0xFF5A5F) : stripe ? Hex(0xFFC531) : p.y < .22f ? Hex(0x19C3E0) : Hex(0xFFF8EA); break;  // parade
        case 8: look.colour = stripe ? Hex(0xFFFFFF) : Mix(Hex(0x0B4FA8), Hex(0xF4FDFF), Smooth(.38f, .46f, Fraction(p.y * 5 + .22f * sinf(around * 2 * PI * 4)))) * Mix(Vec(.75f, 1, 1), Vec(1), p.y); break;  // wave
        case 9: look.colour = Fraction(p.y * 6.4f) < .5f ? Hex(0x1C1720) : Hex(0xFFC42A); break;                                 // bee
        case 10:                                                                                                                  // penguin
            // around is .25 at +z, the front. The belly is .17 of a turn to each side and narrows
            // above .62: at .80 it is .08.
            look.colour = fabsf(around - .25f) < .17f - .5f * fmaxf(0, p.y - .62f) && p.y > .04f ? Hex(0xFFFAF0) : Hex(0x1A2140);
            if (fabsf(around - .25f) < .035f && p.y > .80f && p.y < .85f) look.colour = Hex(0xFF9A1F);
            break;
        case 11: look.colour = p.y > .84f ? Hex(0xFF8FA8) : p.y > .77f ? Hex(0xC8D0E0) : p.y < .10f ? Hex(0xF0C890) : Fraction(around * 6) < .1f ? Hex(0xE8960C) : Hex(0xFFC62E); break;  // pencil
        case 12: look.colour = stripe ? Hex(0x1C5FD8) : Mix(Hex(0x58B8EE), Hex(0xE8FAFF), CellAt(p * 11.f).own), look.mirror = .12f; break;  // ice
        case 13: {                                                                                                                // lava
            Cell  cell = CellAt(p * 9.f);
            float crack = Smooth(.16f, .02f, cell.next - cell.nearest);
            look.colour = Mix(Hex(0x34181A), Hex(0xFF6A1A), crack), look.shine = Hex(0xFF5A10) * (crack * .5f);
            break;
        }
        // Metal is off on the stripes, so they keep a coat over flat colour.
        case 14: look.colour = stripe ? Hex(0x7A4DF0) : Mix(Hex(0xA8B4D0), Hex(0xF6F9FF), clouds), look.metal = !stripe, look.rough = .14f; break;  // chrome
        case LIVERY: look.colour = p.y > .80f ? COLOURS[0] : stripe ? COLOURS[0] : p.y < .24f ? COLOURS[2] : COLOURS[1]; break;
        default: look.colour = Mix(Hex(0x7A4DF0), Hex(0x19C9E0), Hex(0xB8FFE8), Clamp(p.y * 1.1f + (clouds - .5f) * .5f)), look.mirror = .1f;  // pearl
            if (stripe) look.colour = Hex(0xFFFFFF);
    }
    return look;
}

/// Boards of three colours and the colour of the marks let into them.
struct Wood { unsigned dark, middle, light, marks; };
// One more than LANES: the last is used with COLOURS, and Board knows it by its address, so pass a
// reference to the entry and not a copy.
inline const Wood WOODS[LANES + 1] = {
    {0xE09A4A, 0xF3BE76, 0xF9D394, 0x9C2B1D},  // maple
    {0x8A5230, 0xA8683E, 0xBC7E50, 0xFFC23A},  // walnut
    {0xB4482E, 0xCC6040, 0xDE7C54, 0xFFF1D0},  // cherry
    {0x3A3846, 0x4A4858, 0x5C5A6E, 0x19D3E0},  // ebony
    {0xA8D4EC, 0xC8E8F6, 0xE6F8FF, 0x1C5FD8},  // ice
    {0xF48FB0, 0xFFC2D4, 0xFFF0F2, 0xD22C78},  // candy
    {0x1682B8, 0x22A8CC, 0x5CCFE0, 0xFFF8EA},  // lagoon
    {0x5A3CB8, 0x7450D8, 0x9A7AF0, 0xFFDE63},  // grape
    {0xC8B090, 0xE4D2B4, 0xF4E8D2, 0x2A3FA8},  // ash
    {0x7A2430, 0x983444, 0xB04C58, 0xFFD98A},  // rosewood
    {0x7CCDB0, 0xA4E6CC, 0xD4F8E8, 0x0B6B4A},  // mint
    {0x16205E, 0x20307E, 0x30469E, 0xFFC531},  // midnight
    {0xD89018, 0xF2B83A, 0xFFDC7A, 0x7A3A08},  // gold
    {0xE8705A, 0xFF9478, 0xFFBCA4, 0x0F7A8C},  // coral
    {0x8C94A4, 0xACB4C2, 0xCCD2DC, 0xD8243A},  // driftwood
    {0xE6B478, 0xF6D09C, 0xFCE4C0, 0x2A3050},  // pale maple, in livery
};

const float LANE_HALF = .545f;  ///< half the lane's width, in painted metres

inline Vec Board(const Wood& wood, float x, float z, float length, float edge) {
    const float width = 2 * LANE_HALF / 24;
    // The whole part of u is the board's number across the lane, 0 to 23; the hashed shift moves
    // the joints of each board, so they do not line up.
    float u = (x + LANE_HALF) / width, row = z / length + Hash(floorf(u), 3, 9) * 5;
    float own = Hash(floorf(u), floorf(row), 77), gap = fminf(Fraction(u), 1 - Fraction(u)) * width;
    // Each board has a shade of its own: own .4 goes 60 percent of the way from middle to dark,
    // and own .9 goes 68 percent toward light.
    Vec   colour = own < .5f ? Mix(Hex(wood.middle), Hex(wood.dark), own * 1.5f) : Mix(Hex(wood.middle), Hex(wood.light), (own - .5f) * 1.7f);
    // In livery the outer boards are stained in the three colours.
    if (float out = fabsf(u - 12); &wood == &WOODS[LANES]) colour = out < 5 ? colour : Mix(colour, COLOURS[out < 7 ? 2 : out < 9 ? 1 : 0], .88f);
    float grain = Clouds(Vec(x * 34 + own * 91, z * 1.3f + own * 13, own * 7)), fibre = Noise(Vec(x * 190, z * 5 + own * 40, 3));
    // Darkens the seam between two boards to .62, back to full within .0019 painted metres.
    colour = colour * (.80f + .34f * grain) * (.95f + .09f * fibre) * Mix(.62f, 1, Smooth(.0004f, .0019f, gap));
    return Fraction(row) * length < edge ? colour * .68f : colour;
}

/// Seven arrows, the middle one farthest, and a row of dots before them. Lengths along the lane are in the caller's measure.
struct Marks {
    float arrow, step, length, half;  ///< foot of the middle arrow, how far each next one stands back, its length, half its width
    int   dots;                       ///< on each side
    float row, radius, depth;
};
inline Vec WithMarks(Vec colour, const Wood& wood, const Marks& marks, float x, float along) {
    for (int k = -3; k <= 3; k++) {
        // Arrows stand .15 apart. t runs from 0 at the foot to 1 at the tip, and each step from
        // the middle moves an arrow back by marks.step.
        float off = fabsf(x - k * LANE_HALF / 3.6f), t = (along - marks.arrow + marks.step * abs(k)) / marks.length;
        // The width shrinks to nothing at the tip, and the second test cuts a notch into the foot,
        // .6 of the half width there. The middle arrow is blue whatever the wood.
        if (t > 0 && t < 1 && off < marks.half * (1 - t) && !(t < .3f && off < marks.half * (.3f - t) * 2)) colour = Mix(colour, k ? Hex(wood.marks) : Hex(0x0F4FA8), .92f);
    }
    for (int k = -marks.dots; k <= marks.dots; k++) {
        // Separate radius and depth allow for a caller whose measure along the lane differs from
        // that across it; k = 0 gets no dot.
        float a = (x - k * LANE_HALF / (marks.dots + .6f)) / marks.radius, b = (along - marks.row) / marks.depth;
        if (k && a * a + b * b < 1) colour = Mix(colour, Hex(wood.marks), .9f);
    }
    return colour;
}
