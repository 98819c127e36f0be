// Finds what nobody sees in two hundred thumbnails: texts that do not fit where they stand.
//
//     texts [LANGUAGE...]        lists them, screen by screen; in all languages if none is named
#include "core/UILocalizationManager.h"
#include "engine/canvas/Shape.h"
#include "engine/input/Input.h"
#include "engine/loop/Loop.h"
#include "engine/text/Unicode.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Screen.h"
#include "engine/workshop/Script.h"
#include "ui/Doors.h"
#include "workshop/Occasions.h"

namespace bowling {

namespace {

using doors::PanelOf;

/// A text as it is seen: its box in pixels.
struct Seen {
    // The three pointers belong to the screen and its captions, so a `Seen` must be used up before
    // the panel closes or is laid out anew.
    const Widget*     widget;
    const Caption*    caption;
    const TextLayout* layout;
    std::string       text;
    Rect              box;
    float             room;  // the width that it was set to
};

// Takes two opposite corners to pixels. Either may come out as the smaller one, for instance if
// the y axis turns over on the way, so the result is sorted and its sizes are never negative.
Rect BoxInPixels(const Widget& widget, Rect box) {
    const Vec2 low  = Screen::PixelOf(widget, {box.x, box.y}),
               high = Screen::PixelOf(widget, {box.x + box.width, box.y + box.height});
    return {std::min(low.x, high.x), std::min(low.y, high.y), std::abs(high.x - low.x), std::abs(high.y - low.y)};
}

Seen SeenText(const Widget& widget, const Caption& caption, Rect around, float room) {
    const TextLayout& layout = caption.LayOut(room);
    const Vec2        size = layout.Size(), at = layout.TopLeftIn(around);
    // Takes 15 percent of a line off the top and the bottom. Two lines that are 40 high together
    // give 0.15 * 40 / 2 = 3 on each side and a box 34 high. Without this, texts that merely stand
    // close would count as lying over each other.
    const float       air = 0.15f * size.y / static_cast<float>(layout.Lines());  // lines are higher than their letters
    const Rect        box = BoxInPixels(widget, {at.x, at.y - size.y + air, size.x, size.y - 2 * air});
    return {&widget, &caption, &layout, caption.Text(), box, room};
}

// Multiplies the alpha of the widget with those of all widgets and panels up to the root: 0.5 in a
// panel of 0.3 gives 0.15 and counts as unseen. What a clipping panel does not show is left out
// too, as is anything scaled to almost nothing.
bool IsVisible(const Widget& widget) {
    float alpha = widget.color.a;
    for (const Object* object = widget.Owner(); object; object = object->Parent()) {
        if (const Widget* one = object->Get<Widget>()) alpha *= one->alpha;
        if (const Panel* panel = object->Get<Panel>()) {
            alpha *= panel->alpha;
            if (panel->IsClipped() && !panel->Sees(widget)) return false;
        }
    }
    return alpha > 0.2f && widget.IsEnabled() && widget.Owner()->WorldScale().x > 0.2f;
}

std::vector<Seen> TextsOf(const Object& screen) {
    std::vector<Seen> texts;
    for (const Label* label : screen.GetAllBelow<Label>())
        if (IsVisible(*label) && !label->Text().empty()) {
            const Rect inside = label->pad.In(label->LocalRect());
            // Half a unit more room, so that a text which fits exactly is not wrapped by rounding.
            texts.push_back(SeenText(*label, label->caption, inside, inside.width + 0.5f));
        }
    for (const Button* button : screen.GetAllBelow<Button>())
        if (IsVisible(*button) && !button->Text().empty()) {
            const Rect  box   = button->LocalRect();
            // Read through the field table of the class by its name; the field must keep that name
            // and stay a float.
            const auto* inset = static_cast<const float*>(button->Class().FindField("inset")->In(button));
            texts.push_back(SeenText(*button, button->caption, box, std::max(1.f, box.width - *inset * 2)));
        }
    return texts;
}

/// A word that is wider than its room falls into pieces.
std::string SplitWord(const Seen& seen) {
    // A text on one line has no broken word.
    if (seen.layout->Lines() < 2) return {};
    std::istringstream words(seen.text);
    for (std::string word; words >> word;) {
        const std::u32string letters = ToCodePoints(word);
        // From 0x3000 up to 0xAC00 are scripts such as Japanese and Chinese, which may break
        // between any two letters. Korean syllables begin at 0xAC00 and are parted by spaces, so
        // their words are still checked.
        if (std::ranges::any_of(letters, [](char32_t letter) { return letter >= 0x3000 && letter < 0xAC00; })) continue;
        TextBlock block = seen.caption->block;
        // The word is set alone, without a limit to its width, but at the size that the whole text
        // finally got, which may have been shrunk to fit.
        block.text = word, block.size = seen.layout->FontSize(), block.sizing = Sizing::Free, block.width = 0;
        TextLayout alone;
        alone.Update(block);
        if (alone.Size().x > seen.room + 1) return word;
    }
    return {};
}

// If the two do not meet, the width or the height comes out negative; callers compare with a
// positive least size, so that counts as nothing shared.
Rect Shared(const Rect& a, const Rect& b) {
    const float x = std::max(a.x, b.x), y = std::max(a.y, b.y);
    return {x, y, std::min(a.x + a.width, b.x + b.width) - x, std::min(a.y + a.height, b.y + b.height) - y};
}

/// The nearest thing with a face that the text stands on.
const Widget* GroundOf(const Seen& seen) {
    // Begins at the text's own object, so the caption of a button is measured against that
    // button's own face.
    for (const Object* object = seen.widget->Owner(); object; object = object->Parent())
        for (const Component* component : object->Components())
            if (const auto* widget = dynamic_cast<const Widget*>(component); widget && widget->shape.Find()) return widget;
    return nullptr;
}

std::vector<std::string> FaultsOf(const Object& screen) {
    std::vector<std::string> faults;
    const std::vector<Seen>  texts  = TextsOf(screen);
    const Vec2               pixels = Input::ScreenSize();
    // What is too small to matter: on a screen 1280 pixels wide it is 10 pixels.
    const float              little = pixels.x / 128;
    for (size_t i = 0; i < texts.size(); ++i) {
        const Seen&   seen     = texts[i];
        const auto    report   = [&](const std::string& fault) { faults.push_back("\"" + seen.text + "\" " + fault); };
        // Looks to the left and right only, with one pixel to spare for rounding.
        const auto    isInside = [&](const Rect& box) { return box.x > -1 && box.x + box.width < pixels.x + 1; };
        const Widget* ground   = GroundOf(seen);
        const Rect    face     = ground ? BoxInPixels(*ground, ground->LocalRect()) : Rect{0, 0, pixels.x, pixels.y};
        if (!isInside(face)) continue;  // a card of a carousel that waits beside the screen

        if (!isInside(seen.box)) report("leaves the screen");
        if (const std::string word = SplitWord(seen); !word.empty()) report("splits " + word);
        const Rect on         = Shared(face, seen.box);
        // At least 70 percent must be on the face in both directions. A text 200 wide on a face
        // 150 wide has 75 percent on it and is told, since 50 are missing; with only 100 on it, it
        // would count as standing at the edge on purpose.
        const bool standsOnIt = on.width > 0.7f * seen.box.width && on.height > 0.7f * seen.box.height;  // others mark its edge
        const bool isTooLarge = on.width < seen.box.width - little || on.height < seen.box.height - little;
        if (standsOnIt && isTooLarge) report("is larger than " + ground->Owner()->Name());
        // Begins after i, so each pair is told once and no text is compared with itself.
        for (size_t k = i + 1; k < texts.size(); ++k) {
            const Rect both    = Shared(seen.box, texts[k].box);
            // A text with a face of its own, such as a button's, covers what is below and may lie
            // over another.
            const bool isBadge = seen.widget->shape.Find() || texts[k].widget->shape.Find();
            if (!isBadge && both.width > little && both.height > little) report("lies over \"" + texts[k].text + "\"");
        }
    }
    return faults;
}

/// How many there are.
size_t PrintFaults(const std::string& language) {
    // The language must be set before the panels open, as their texts are fetched and laid out
    // then.
    UILocalizationManager::Instance()->OnLocalize(language);
    size_t count = 0;
    for (const PrefabManager::Entry entry : PrefabManager::Screens()) {
        const Ref<UIPopupPanel> panel = PanelOf(entry);
        if (!panel) continue;
        OpenWithOccasion(entry);
        // Lets the panel start and fill its texts; `Arrange` then brings all boxes to their final
        // places before they are measured.
        RunFrames(2);
        Screen::Arrange();
        // Asked once more, because the panel may have closed itself while the frames ran.
        if (!panel || !panel->IsActive()) continue;
        for (const std::string& fault : FaultsOf(*panel->Owner())) {
            std::printf("%s, %s: %s\n", language.c_str(), std::string(PrefabManager::NameOf(entry)).c_str(), fault.c_str());
            ++count;
        }
        // Closed at once, without waiting for a farewell, so that it does not stand behind the
        // next one.
        panel->OutNow();
    }
    // The occasions may have opened further panels than the one that was asked for; these must not
    // stay for the next language.
    UIPopupPanelManager::CloseAll();
    return count;
}

// `words[0]` is the command itself, so languages begin at 1. `SeatPlayers` comes first and once,
// since the screens of all languages use the same players. An empty answer means that everything
// fits; otherwise the text with the count is the error.
std::string CheckTexts(const std::vector<std::string>& words) {
    SeatPlayers();
    size_t count = 0;
    for (const std::string& language : words.size() > 1 ? std::vector(words.begin() + 1, words.end()) : Localisation::Languages())
        count += PrintFaults(language);
    return count == 0 ? "" : std::to_string(count) + " texts do not fit";
}

const ScriptCommand texts("texts", CheckTexts);

}  // namespace
}  // namespace bowling
