/*
 * Keeps the theme's shapes by name. ReadShape is handed to the theme's reader while static
 * variables are set up. For each element it starts from the defaults or from a copy of an earlier
 * shape, lets the small readers overwrite what the attributes give, and stores the result in the
 * map. Find hands out pointers into that map, so the theme has to be read before names are looked
 * up.
 */
#include "engine/canvas/Shape.h"

#include "engine/log/Log.h"
#include "engine/templates/Template.h"
#include "engine/text/Words.h"
#include "engine/widgets/Named.h"

namespace engine {

// Made at the first call, so the order in which files set up their static variables does not
// matter. Entries of a std::map do not move when others are added, which keeps the pointers from
// Find good.
static std::map<std::string, Shape, std::less<>>& Shapes() {
    static std::map<std::string, Shape, std::less<>> shapes;
    return shapes;
}

const Shape* Shape::Find(std::string_view name) {
    const auto found = Shapes().find(name);
    return found == Shapes().end() ? nullptr : &found->second;
}

/// Without a theme, every name counts.
bool IsKnown(std::string_view name, const Shape*) { return Shapes().empty() || Shapes().contains(name); }

/// "3 white": a width and a colour.
static bool ReadLine(std::string_view text, Shape::Line& line) {
    return ReadValue(TakeWord(text), line.width) && ReadValue(TakeWord(text), line.color);
}

/// "yolk1 yolk2" from top to bottom, or one colour.
static bool ReadFace(std::string_view text, Color& top, Color& bottom) {
    if (!ReadValue(TakeWord(text), top)) return false;
    const std::string_view second = TakeWord(text);
    // Set before the second word is judged: with one colour, both ends of the gradient are equal.
    bottom                        = top;
    return second.empty() || ReadValue(second, bottom);
}

/// "14 16 .38": down, blur, how dark.
static bool ReadShadow(std::string_view text, Shape& shape) {
    shape.shadow = Color::Hex(0x050924);
    return ReadValue(TakeWord(text), shape.shadowDown) && ReadValue(TakeWord(text), shape.shadowBlur) &&
           ReadValue(TakeWord(text), shape.shadow.a);
}

/// "24" pixels or "34%" of the height.
static bool ReadRadius(std::string_view text, Shape& shape) {
    // Both go back to 0, or a shape that is like one with "34%" would keep that roundness beside
    // its own pixels. "34%" ends up as a roundness of 0.34.
    shape.radius = shape.roundness = 0;
    if (!text.ends_with('%')) return ReadValue(text, shape.radius);
    text.remove_suffix(1);
    const bool good = ReadValue(text, shape.roundness);
    shape.roundness /= 100;
    return good;
}

static void ReadShape(Element element) {
    const std::string name(element.Get("name"));
    Shape             shape;
    if (const std::string_view like = element.Get("like"); !like.empty()) {
        const Shape* base = Shape::Find(like);
        if (base)
            shape = *base;
        else
            LogError("the theme's shape ", name, " is like ", like, ", which does not stand before it");
    }
    bool isPressedGiven = false;
    element.EachAttribute([&](std::string_view key, std::string_view value) {
        const bool good = key == "name" || key == "like" ? true
                          : key == "face"                ? ReadFace(value, shape.top, shape.bottom)
                          : key == "pressed"   ? (isPressedGiven = ReadFace(value, shape.pressedTop, shape.pressedBottom))
                          : key == "radius"    ? ReadRadius(value, shape)
                          : key == "border"    ? ReadLine(value, shape.border)
                          : key == "ring"      ? ReadLine(value, shape.ring)
                          : key == "highlight" ? ReadLine(value, shape.highlight)
                          : key == "foot"      ? ReadLine(value, shape.foot)
                          : key == "lip"       ? ReadLine(value, shape.lip)
                          : key == "shadow" && value == "none" ? (shape.shadow.a = 0, true)
                          : key == "shadow"                    ? ReadShadow(value, shape)
                                                               : false;
        if (!good) LogError("the theme's shape ", name, " cannot take ", key, "=\"", value, "\"");
    });
    // Only after all attributes, as pressed may stand behind face. A new face without a readable
    // pressed one also replaces the inherited pressed colours: a red of 0.5 becomes 0.46. Without
    // a face, those of the base stay.
    if (!isPressedGiven && element.Has("face")) {
        const Color darker{0.92f, 0.92f, 0.92f};
        shape.pressedTop    = shape.top * darker;
        shape.pressedBottom = shape.bottom * darker;
    }
    static int count = 0;
    // A copy brings the number of its base along, so each shape read gets a fresh one.
    shape.number     = ++count;
    Shapes()[name]   = shape;
}

[[maybe_unused]] static const bool registered = (OnThemeElement("shape", ReadShape), true);

}  // namespace engine
