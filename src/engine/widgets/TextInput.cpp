/*
 * Keeps at most one text field in focus and hands it what the keyboard says. The static calls do
 * nothing without such a field. Changes to the text pass through SetText, which filters, limits
 * and raises `change`. Text being composed is held apart from the caption until Type replaces it
 * or the focus goes; Draw joins the two for display only.
 */
#include "engine/widgets/TextInput.h"

#include "engine/canvas/Canvas.h"
#include "engine/loop/Time.h"
#include "engine/text/Unicode.h"

namespace engine {

COMPONENT(TextInput, Widget)

static Ref<TextInput> inFocus;

TextInput* TextInput::InFocus() { return inFocus; }

void TextInput::SetFocus(bool focus) {
    // Also keeps a field without the focus from taking it away from another one by
    // SetFocus(false).
    if (focus == HasFocus()) return;
    if (TextInput* before = inFocus) {
        inFocus = nullptr;
        // Focus and composition are cleared before SetText raises `change`, so a listener that
        // comes back here does not add the same text twice.
        if (const std::string open = std::exchange(before->composing, {}); !open.empty()) before->SetText(before->Text() + open);
    }
    if (!focus) return;
    inFocus  = this;
    editedAt = Time::Real();
}

/// Who writes Japanese or Chinese gets wide digits and blanks, and means the same.
static char32_t Narrow(char32_t c) { return c >= U'\uFF10' && c <= U'\uFF19' ? c - U'\uFF10' + U'0' : c == U'\u3000' ? U' ' : c; }

void TextInput::SetText(std::string_view text) {
    std::string kept;
    int         length = 0;
    // Counts characters, not bytes, and only those that are kept: with digitsOnly and a limit of
    // 4, "12-345" becomes "1234".
    while (!text.empty() && (maxLength <= 0 || length < maxLength)) {
        const char32_t c = Narrow(TakeCodePoint(text));
        if (c < ' ' || (digitsOnly && (c < '0' || c > '9'))) continue;
        AppendUtf8(c, kept);
        ++length;
    }
    if (kept == Text()) return;
    caption.words = {std::move(kept), false};
    change();
}

void TextInput::Type(std::string_view text) {
    TextInput* field = inFocus;
    if (!field) return;
    // The finished text takes the place of the composition, so that must be gone before `change`
    // is raised.
    field->composing.clear();
    field->Edit(field->Text() + std::string(text));
}

void TextInput::Edit(std::string_view text) {
    editedAt = Time::Real();
    SetText(text);
}

void TextInput::Compose(std::string_view text) {
    TextInput* field = inFocus;
    if (!field) return;
    field->composing = text;
    field->editedAt  = Time::Real();
}

void TextInput::Erase() {
    TextInput* field = inFocus;
    if (!field || !field->composing.empty()) return;
    // Goes through code points so that a whole one is removed, not the last byte of it.
    std::u32string text = ToCodePoints(field->Text());
    if (!text.empty()) text.pop_back();
    field->Edit(ToUtf8(text));
}

void TextInput::Enter() {
    if (TextInput* field = inFocus; field && field->composing.empty()) field->submit();
}

void TextInput::OnDisabled() {
    Widget::OnDisabled();
    // Cleared first: otherwise SetFocus would add the unfinished text and raise `change` while the
    // field is being disabled.
    composing.clear();
    SetFocus(false);
}

void TextInput::Draw(Canvas& canvas) {
    constexpr float Inset = 21, CaretWidth = 3, CaretRoom = CaretWidth + 4, BlinkEvery = 1;
    constexpr Color Pen = Color::Hex(0x2558E4);
    Widget::Draw(canvas);
    const Rect box = LocalRect(), inner{box.x + Inset, box.y, box.width - Inset * 2, box.height};
    Caption    other;  // what is shown if that is not the text alone
    if (!composing.empty()) {
        other = caption;
        other.words.text += composing;
    } else if (Text().empty() && !HasFocus()) {
        other       = caption;
        other.words = hint;
        return other.Draw(canvas, inner, inner.width, hintColor);
    }
    const Caption&    shown  = composing.empty() ? caption : other;
    const TextLayout& layout = shown.LayOut(0);
    const float       width  = layout.Size().x;
    Rect              line   = inner;
    if (width + CaretRoom > inner.width) {
        line.width = width;
        // Moves a long line left until its end and the caret fit: with 200 of room and a text of
        // 250 by 57, which leaves 7 for the caret.
        if (HasFocus()) line.x -= width + CaretRoom - inner.width;
    }
    canvas.PushClip(inner);
    shown.Draw(canvas, line, 0, textColor);
    if (HasFocus()) {
        const float begin = layout.TopLeftIn(line).x, height = layout.FontSize() * 1.3f, foot = box.y + (box.height - height) / 2;
        // From the end of the finished text to the end of what is shown; without a composition
        // both are the same and the line under it has no width.
        const float composed = begin + layout.CaretAt(Text().size()), end = begin + layout.CaretAt(shown.Text().size());
        canvas.Fill({composed, foot, end - composed, 2}, Pen);
        caret = {end, foot};
        // Seen in the first half of each second since the last edit, so the caret is visible right
        // after a key.
        if (std::fmod(Time::Real() - editedAt, BlinkEvery) < BlinkEvery / 2)
            canvas.Fill({end + 2, foot, CaretWidth, height}, Pen);
    }
    canvas.PopClip();
}

}  // namespace engine
