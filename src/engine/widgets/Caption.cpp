/*
 * Turns the words of a caption into the text shown and keeps its layout. Text returns literal
 * words as they are and looks a key up again when the key or the language has changed. LayOut
 * copies text and block into `shown` and updates the layout from it, and Draw goes through LayOut.
 */
#include "engine/widgets/Caption.h"

#include "engine/canvas/Canvas.h"
#include "engine/text/Localisation.h"

namespace engine {

bool ReadValue(std::string_view text, Words& words) {
    // "@Tip_Close" becomes the key "Tip_Close". An unknown key gives false, but the words are set
    // all the same.
    words.isKey = text.starts_with('@');
    words.text  = text.substr(words.isKey ? 1 : 0);
    return !words.isKey || Localisation::Has(words.text);
}

namespace {
struct LanguageCount {
    int  changes = 0;
    void Count() { ++changes; }
    // The event keeps this address, so the one instance is a static.
    LanguageCount() { Localisation::OnChanged += Bind<&LanguageCount::Count>(this); }
};
int LanguageChanges() {
    static LanguageCount count;
    return count.changes;
}
}  // namespace

const std::string& Caption::Text() const {
    if (!words.isKey) return words.text;
    if (language != LanguageChanges() || seen != words) {
        language   = LanguageChanges();
        seen       = words;
        shown.text = Localisation::Get(words.text);
    }
    return shown.text;
}

const TextLayout& Caption::LayOut(float width) const {
    const std::string& text = Text();
    if (!words.isKey && shown.text != text) {
        shown.text = text;
        // `shown` now holds a literal text; -1 matches no count, so a later key is looked up
        // afresh.
        language   = -1;
    }
    shown.font       = block.font;
    shown.size       = block.size;
    shown.lineHeight = block.lineHeight;
    shown.width      = width;
    shown.sizing     = block.sizing;
    shown.align      = block.align;
    shown.markup     = block.markup;
    layout.Update(shown);
    return layout;
}

void Caption::Draw(Canvas& canvas, Rect box, float width, Color color, bool flat) const {
    canvas.Draw(LayOut(width), box, {.color = color, .edge = edge, .outline = flat ? 0 : outline, .drop = flat ? 0 : drop});
}

}  // namespace engine
