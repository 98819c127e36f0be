/*
 * Paints shapes, letters and sprites on the processor into arrays of premultiplied pixels, rows
 * from the top. A shape is first turned into whole measures, then into a few round boxes whose
 * distances give the cover of each layer, and the layers are mixed pixel by pixel from the shadow
 * up to the face. Letters go through FreeType, which may widen them by a pen before they become a
 * bitmap. Sprites are resampled from their sheet by weighted means. A table for the shadow and the
 * pen are made once and kept between calls.
 */
#include "engine/canvas/Paint.h"

#include "engine/text/FontData.h"

#include FT_STROKER_H
#include FT_OUTLINE_H
#include FT_GLYPH_H

namespace engine {

// ---- shapes --------------------------------------------------------------------------------------------------------

namespace {

/// A rounded rectangle by its distance: negative inside.
struct RoundBox {
    float x, y, halfWidth, halfHeight, radius;

    // The radius never exceeds half the shorter side, and a box whose sides are crossed shrinks to
    // nothing instead of turning negative.
    static RoundBox Of(float left, float top, float right, float bottom, float radius) {
        const float w = std::max((right - left) / 2, 0.f), h = std::max((bottom - top) / 2, 0.f);
        return {(left + right) / 2, (top + bottom) / 2, w, h, std::clamp(radius, 0.f, std::min(w, h))};
    }
    // Sides and radius change together, so the edges stay parallel. Shrinking by more than the
    // radius leaves sharp corners.
    RoundBox Grown(float by) const {
        return {x, y, std::max(halfWidth + by, 0.f), std::max(halfHeight + by, 0.f), std::max(radius + by, 0.f)};
    }
    RoundBox Down(float by) const { return {x, y + by, halfWidth, halfHeight, radius}; }

    float Distance(float px, float py) const {
        // Both values are measured from the centre of the corner's arc. Unless both are positive
        // the nearest edge is a straight side and the larger one decides; otherwise it is the arc,
        // and the length of the diagonal counts.
        const float qx = std::fabs(px - x) - halfWidth + radius, qy = std::fabs(py - y) - halfHeight + radius;
        if (qx <= 0 || qy <= 0) return std::max(qx, qy) - radius;
        return std::sqrt(qx * qx + qy * qy) - radius;
    }
    // Turns the distance of a pixel's middle into an edge one pixel wide: 1 at -0.5, a half on the
    // edge itself, 0 at 0.5.
    float Cover(float px, float py) const { return Clamp01(0.5f - Distance(px, py)); }
};

/// The colour that lies on top, premultiplied.
struct Mix {
    float r = 0, g = 0, b = 0, a = 0;

    // The colour comes with plain alpha and is multiplied by it here, whereas the Mix below is
    // premultiplied already and is only scaled by its cover.
    void Over(Color color, float cover) {
        const float alpha = color.a * cover, rest = 1 - alpha;
        r = r * rest + color.r * alpha, g = g * rest + color.g * alpha, b = b * rest + color.b * alpha, a = a * rest + alpha;
    }
    void Over(const Mix& top, float cover) {
        const float rest = 1 - top.a * cover;
        r = r * rest + top.r * cover, g = g * rest + top.g * cover, b = b * rest + top.b * cover, a = a * rest + top.a * cover;
    }
    uint32_t Packed() const {
        // Rounds to the nearest byte, red lowest. Values must lie within 0 and 1, since a larger
        // one would spill into the next channel.
        const auto byte = [](float value) { return static_cast<uint32_t>(value * 255 + 0.5f); };
        return byte(r) | byte(g) << 8 | byte(b) << 16 | byte(a) << 24;
    }
};

/// How dark a soft shadow is at a distance from its edge, in parts of its blur: 1 at -1, nothing from 1 on.
float Softness(float distance) {
    // Filled on the first call: 257 values from -1 to 1 in steps of 1/128. Subtracting the rest
    // and stretching what remains makes the ends exactly 1 and 0, so the shadow stops without a
    // visible rim.
    static const auto table = [] {
        std::array<float, 257> values{};
        const float            rest = std::erfc(std::sqrt(2.f)) / 2;  // what the bell still holds where it is cut off
        for (size_t i = 0; i < values.size(); ++i)
            values[i] = (std::erfc((static_cast<float>(i) / 128 - 1) * std::sqrt(2.f)) / 2 - rest) / (1 - 2 * rest);
        return values;
    }();
    // Staying below 256 keeps i + 1 inside the table. A distance of 0 gives place 128, where the
    // shadow is half as dark.
    const float place = std::clamp((distance + 1) * 128, 0.f, 255.99f);
    const auto  i     = static_cast<size_t>(place);
    return table[i] + (table[i + 1] - table[i]) * (place - static_cast<float>(i));
}

/// All measures of a shape in pixels.
struct Measures {
    float lip, border, ring, highlight, foot, press, radius, shadowDown, shadowBlur;
    int   left, top, below;         // how far it reaches over its box
    int   endX, endTop, endBottom;  // from there on, only the gradient changes

    Measures(const Shape& shape, int width, int height, float pressed, float scale) {
        // Rounded to halves: at a scale of 1.3 this is 1.5, so a border of 2 becomes 3 pixels
        // rather than 2.6.
        const float whole = std::round(scale * 2) / 2;  // lines of whole pixels stay crisp
        lip               = std::round(shape.lip.width * scale);
        press             = std::round(shape.PressDepth() * scale * pressed);
        border            = shape.border.width * whole;
        ring              = shape.ring.width * whole;
        highlight         = shape.highlight.width * whole;
        foot              = shape.foot.width * whole;
        const auto w = static_cast<float>(width), h = static_cast<float>(height);
        // The larger of the fixed and the proportional radius wins, but never more than half a
        // side. A roundness of 0.5 on a height of 40 gives 20, a full half circle at each end.
        radius     = std::min({std::max(shape.radius * scale, shape.roundness * h), w / 2, h / 2});
        shadowDown = shape.shadow.a > 0 ? Lerp(shape.shadowDown, shape.PressDepth() + 4, pressed) * scale : 0;
        // PaintShape divides by the blur, so it stays at half a pixel or more wherever there is a
        // shadow. Pressing draws it in to 6 design pixels at most.
        shadowBlur =
            shape.shadow.a > 0 ? std::max(Lerp(shape.shadowBlur, std::min(shape.shadowBlur, 6.f), pressed) * scale, 0.5f) : 0;
        const auto up = [](float value) { return static_cast<int>(std::ceil(std::max(value, 0.f))); };
        // The extra pixel on each side stays empty. The shadow hangs lower by shadowDown, so it
        // needs less room above and more below.
        left          = up(std::max(shadowBlur, ring)) + 1;
        top           = up(std::max(shadowBlur - shadowDown, ring)) + 1;
        below         = up(std::max({shadowBlur + shadowDown, ring, lip})) + 1;
        // The ends must contain everything that bends or varies: corners, border, highlight and
        // foot. Whatever is added to the drawing in PaintShape has to be counted here too, or it
        // is cut off or stretched along the middle.
        endX          = left + up(std::max(radius, border + 1)) + 1;
        endTop        = top + up(std::max({radius + shadowDown, border + highlight + 1, radius + press + highlight})) + 1;
        endBottom     = below + up(std::max({radius - shadowDown, border + foot + 1, radius + foot})) + 1;
    }
};

}  // namespace

int WidthThatMatters(const Shape& shape, int width, int height, float scale) {
    // The huge width keeps the radius from being limited by it. The margin is subtracted again, so
    // leaving pressed at 0 changes nothing.
    const Measures measures(shape, 1 << 20, height, 0, scale);
    // From this width on PaintShape paints only the left half, which is the same for each wider
    // box. With a radius of 10 and a thin border it is 2 * 11 + 2 = 24, so widths of 100 and 300
    // both give 24.
    return std::min(width, 2 * (measures.endX - measures.left) + 2);
}

Painting PaintShape(const Shape& shape, int width, int height, float pressed, float scale) {
    const Measures m(shape, width, height, pressed, scale);
    const int      fullWidth = width + 2 * m.left, fullHeight = height + m.top + m.below;

    Painting painted;
    painted.left   = m.left;
    painted.top    = m.top;
    painted.below  = m.below;
    painted.middle = fullWidth > 2 * m.endX ? m.endX : 0;
    // Leaving rows out must spare more than 48 of them, otherwise the shape is painted in its full
    // height.
    painted.upper  = fullHeight > m.endTop + m.endBottom + 48 ? m.endTop : 0;
    painted.width  = painted.middle ? painted.middle + 1 : fullWidth;  // an empty column, for neighbours that are turned
    painted.height = painted.upper ? m.endTop + m.endBottom : fullHeight;
    painted.pixels.resize(static_cast<size_t>(painted.width) * static_cast<size_t>(painted.height));

    const auto     w = static_cast<float>(width), h = static_cast<float>(height);
    // Pressing moves the face, and with it border and ring, while the lip hangs from the resting
    // place. That is how the face sinks onto its lip.
    const RoundBox still = RoundBox::Of(0, 0, w, h, m.radius), face = still.Down(m.press), inner = face.Grown(-m.border);
    const RoundBox lip = still.Down(m.lip), ring = face.Grown(m.ring), shadow = still.Down(m.shadowDown);
    const Color    top = Lerp(shape.top, shape.pressedTop, pressed), bottom = Lerp(shape.bottom, shape.pressedBottom, pressed);
    const float    gradientTop = m.press + m.border, gradientHeight = std::max(h - 2 * m.border, 1.f);
    // Under a solid face the lower layers can be skipped where it covers fully, and run on beneath
    // its soft edge so that no seam shows. Under a translucent one they are cut out by its cover.
    const bool     isSolid = shape.top.a >= 1 && shape.bottom.a >= 1;
    const float    edgeTop = m.press + m.border + m.radius + 1, edgeBottom = m.press + h - m.border - m.radius - 1;
    const int      gap = fullHeight - painted.height;

    for (int row = 0; row < painted.height; ++row) {
        // Rows from `upper` on belong to the lower end and jump over the gap. With a full height
        // of 200 and ends of 30 and 40, the gap is 130 and row 30 shows what lies at row 160.
        const float y      = static_cast<float>(row - m.top + (painted.upper && row >= painted.upper ? gap : 0)) + 0.5f;
        const Color middle = Lerp(top, bottom, (y - gradientTop) / gradientHeight);
        uint32_t*   out    = &painted.pixels[static_cast<size_t>(row) * static_cast<size_t>(painted.width)];
        for (int column = 0; column < (painted.middle ? painted.middle : fullWidth); ++column) {
            const float x       = static_cast<float>(column - m.left) + 0.5f;
            const float covered = face.Cover(x, y), inside = m.border > 0 ? inner.Cover(x, y) : covered;
            Mix         mix, body;
            if (covered < 1 || !isSolid) {
                const float outside = isSolid ? 1 : 1 - covered;  // nothing shines through the face
                if (shape.shadow.a > 0) mix.Over(shape.shadow, outside * Softness(shadow.Distance(x, y) / m.shadowBlur));
                if (m.ring > 0) mix.Over(shape.ring.color, outside * ring.Cover(x, y));
                if (m.lip > 0) mix.Over(shape.lip.color, outside * lip.Cover(x, y));
            }
            if (covered > 0) {
                // The face is put together at full cover and laid on the rest in one go, so its
                // soft edge counts once and not for each layer.
                body.Over(middle, 1);
                if (inside < 1 && m.border > 0) body.Over(shape.border.color, 1 - inside);
                // The highlight is the part of the inner face that the same face, moved down,
                // leaves free. The limit on y keeps it off the straight sides, where a half
                // covered pixel would take 0.5 * 0.5 of it all the way down. The foot works the
                // same way from below.
                if (m.highlight > 0 && y < edgeTop + m.highlight)
                    body.Over(shape.highlight.color, inside * (1 - inner.Cover(x, y - m.highlight)) * (1 - pressed));
                if (m.foot > 0 && y > edgeBottom - m.foot) body.Over(shape.foot.color, inside * (1 - inner.Cover(x, y + m.foot)));
                mix.Over(body, covered);
            }
            out[column] = mix.Packed();
        }
    }
    if (painted.middle && painted.upper) {
        // Reads the last painted column, which is clear of the side edges, in the two rows next to
        // the gap.
        const auto at    = [&](int row) { return painted.pixels[static_cast<size_t>(row * painted.width + painted.middle - 1)]; };
        painted.innerTop = at(painted.upper - 1);
        painted.innerBottom = at(painted.upper);
    }
    return painted;
}

// ---- letters -------------------------------------------------------------------------------------------------------

namespace {

/// Takes out the holes of a letter that its edge fills, such as in an e: the stroker would turn them inside out and leave them
/// open. The width is that of the edge on one side, in 64ths of a pixel.
void FillSmallHoles(FT_Outline& letter, long width) {
    // TrueType outlines turn clockwise and their holes the other way; PostScript outlines do the
    // reverse. The sign of a contour's area therefore tells a hole only together with the
    // orientation.
    const bool isHoleLeft = FT_Outline_Get_Orientation(&letter) == FT_ORIENTATION_TRUETYPE;
    short      points = 0, contours = 0;
    for (int contour = 0, first = 0, last = 0; contour < letter.n_contours; ++contour, first = last + 1) {
        last         = letter.contours[contour];
        long    area = 0;
        FT_BBox box{letter.points[first].x, letter.points[first].y, letter.points[first].x, letter.points[first].y};
        for (int i = first; i <= last; ++i) {
            const FT_Vector &at = letter.points[i], &next = letter.points[i == last ? first : i + 1];
            // Adds up to twice the signed area, positive for a contour that turns left.
            area += at.x * next.y - next.x * at.y;
            box = {std::min(box.xMin, at.x), std::min(box.yMin, at.y), std::max(box.xMax, at.x), std::max(box.yMax, at.y)};
        }
        // The edge grows in from both sides, so a hole is filled when its width and its height are
        // both below twice the edge. For an outline of 5 that is 2 * 160 = 320 units, or 5 pixels.
        if ((area > 0) == isHoleLeft && std::max(box.xMax - box.xMin, box.yMax - box.yMin) < 2 * width) continue;
        // Closes up in place. The write position never passes the read position, so contours still
        // to come are intact.
        for (int i = first; i <= last; ++i, ++points)
            letter.points[points] = letter.points[i], letter.tags[points] = letter.tags[i];
        letter.contours[contours++] = static_cast<short>(points - 1);
    }
    letter.n_points = points, letter.n_contours = contours;
}

}  // namespace

Painting PaintLetter(const FontFile& file, uint32_t index, const LetterLook& look) {
    const FT_Face face = file.Handles().face;
    Painting      painted;
    // At 72 dots per inch a point is a pixel, so the size goes in as 64ths of a pixel. Any failure
    // up to the bitmap, and a letter without ink such as a space, returns an empty painting.
    if (FT_Set_Char_Size(face, 0, static_cast<FT_F26Dot6>(std::lround(look.size * 64)), 72, 72) != 0) return painted;
    if (FT_Load_Glyph(face, index, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP) != 0 || face->glyph->format != FT_GLYPH_FORMAT_OUTLINE)
        return painted;
    // Shift and filled holes are applied to the outline in the slot, so they must come before
    // FT_Get_Glyph copies it.
    FT_Outline_Translate(&face->glyph->outline, std::lround(look.phase * 64), 0);
    if (look.outline > 0) FillSmallHoles(face->glyph->outline, std::lround(look.outline * 32));

    FT_Glyph glyph = nullptr;
    if (FT_Get_Glyph(face->glyph, &glyph) != 0) return painted;
    if (look.outline > 0) {
        // Made for the first outlined letter and shared by all later ones, so letters are outlined
        // one at a time.
        static const FT_Stroker stroker = [&] {
            FT_Stroker made = nullptr;
            FT_Stroker_New(face->glyph->library, &made);
            return made;
        }();
        // The radius is half the pen in 64ths: an outline of 5 gives 160, or 2.5 pixels. Taking
        // only the outer border yields the widened letter as one filled form.
        FT_Stroker_Set(stroker, std::lround(look.outline * 32), FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
        FT_Glyph_StrokeBorder(&glyph, stroker, false, true);
    }
    // Stroking and rendering each replace the glyph and free the old one, or leave it in place
    // when they fail. The one FT_Done_Glyph below fits both cases.
    if (FT_Glyph_To_Bitmap(&glyph, FT_RENDER_MODE_NORMAL, nullptr, true) == 0) {
        const auto       picture = reinterpret_cast<FT_BitmapGlyph>(glyph);
        const FT_Bitmap& bitmap  = picture->bitmap;
        const int        width = static_cast<int>(bitmap.width), height = static_cast<int>(bitmap.rows);
        if (width > 0 && height > 0) {
            painted.width  = width + 2;
            painted.height = height + look.drop + 2;
            painted.left   = 1 - picture->left;
            painted.top    = 1 + picture->top;
            painted.pixels.resize(static_cast<size_t>(painted.width) * static_cast<size_t>(painted.height));
            for (int y = 0; y < height + look.drop; ++y)
                for (int x = 0; x < width; ++x) {
                    unsigned cover = y < height ? bitmap.buffer[y * bitmap.pitch + x] : 0;
                    // The larger cover wins, so where letter and drop overlap a soft edge does not
                    // add up.
                    if (look.drop > 0 && y >= look.drop)
                        cover = std::max<unsigned>(cover, bitmap.buffer[(y - look.drop) * bitmap.pitch + x]);
                    // Repeats the cover in all four bytes, which makes premultiplied white that a
                    // tint can colour: 128 becomes 0x80808080.
                    painted.pixels[static_cast<size_t>((y + 1) * painted.width + x + 1)] = cover * 0x01010101u;
                }
        }
    }
    FT_Done_Glyph(glyph);
    return painted;
}

// ---- sprites -------------------------------------------------------------------------------------------------------

Painting PaintSprite(const SpriteArt& sprite, int width, int height, bool grey) {
    Painting     painted;
    const Image& sheet = sprite.sheet->Decoded();
    painted.left = painted.top = painted.below = 1;
    painted.width                              = width + 2;
    painted.height                             = height + 2;
    painted.pixels.resize(static_cast<size_t>(painted.width) * static_cast<size_t>(painted.height));

    // Each pixel is the mean of what it covers, or lies between its neighbours where the picture is enlarged.
    struct Tap {
        int   first, count;
        float start, end;
    };
    // For each painted pixel, the stretch of the sheet it averages along one axis. It is never
    // narrower than one source pixel, which blends neighbours when enlarging: from 2 to 4 pixels,
    // pixel 1 spans 0.25 to 1.25 and takes 0.75 of the first and 0.25 of the second.
    const auto taps = [](int pixels, int from, int size) {
        std::vector<Tap> list(static_cast<size_t>(pixels));
        const float      step = static_cast<float>(size) / static_cast<float>(pixels), reach = std::max(step, 1.f) / 2;
        for (int i = 0; i < pixels; ++i) {
            const float middle = (static_cast<float>(i) + 0.5f) * step;
            Tap&        tap    = list[static_cast<size_t>(i)];
            // Ends are held inside the sprite, so its neighbours on the sheet do not bleed in, and
            // a sliver of width remains to keep the sum of weights above zero.
            tap.start          = std::clamp(middle - reach, 0.f, static_cast<float>(size) - 0.01f);
            tap.end            = std::clamp(middle + reach, tap.start + 0.01f, static_cast<float>(size));
            const int first    = static_cast<int>(tap.start);
            tap.count          = std::min(static_cast<int>(std::ceil(tap.end)), size) - first;
            tap.first          = from + first;
            // `first` now counts on the sheet, start and end from that pixel, which is what
            // `weight` expects.
            tap.start -= static_cast<float>(first), tap.end -= static_cast<float>(first);
        }
        return list;
    };
    const auto weight = [](const Tap& tap, int i) {
        return std::min(tap.end, static_cast<float>(i + 1)) - std::max(tap.start, static_cast<float>(i));
    };
    const auto columns = taps(width, sprite.x, sprite.width), rows = taps(height, sprite.y, sprite.height);
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) {
            const Tap &column = columns[static_cast<size_t>(x)], &row = rows[static_cast<size_t>(y)];
            float      sum[4] = {}, all = 0;
            for (int v = 0; v < row.count; ++v)
                for (int u = 0; u < column.count; ++u) {
                    const float    part  = weight(row, v) * weight(column, u);
                    const uint32_t pixel = sheet.pixels[static_cast<size_t>((row.first + v) * sheet.width + column.first + u)];
                    for (int c = 0; c < 4; ++c) sum[c] += part * static_cast<float>(pixel >> (8 * c) & 255);
                    all += part;
                }
            // The factors add up to 1, so grey never exceeds the largest of the three and
            // premultiplied colours stay within their alpha.
            if (grey) sum[0] = sum[1] = sum[2] = sum[0] * 0.3f + sum[1] * 0.59f + sum[2] * 0.11f;
            uint32_t mean = 0;
            // Dividing by the summed weights evens out stretches that were cut short at the rim.
            for (int c = 0; c < 4; ++c) mean |= static_cast<uint32_t>(sum[c] / all + 0.5f) << (8 * c);
            painted.pixels[static_cast<size_t>((y + 1) * painted.width + x + 1)] = mean;
        }
    return painted;
}

}  // namespace engine
