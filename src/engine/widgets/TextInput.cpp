#include "engine/widgets/TextInput.h"

#include "engine/canvas/Canvas.h"
#include "engine/loop/Time.h"
#include "engine/text/Unicode.h"

namespace engine {

COMPONENT(TextInput, Widget)

static Ref<TextInput> inFocus;

TextInput* TextInput::InFocus() { return inFocus; }

void TextInput::SetFocus(bool focus) {
    if (focus)
        inFocus = this;
    else if (HasFocus())
        inFocus = nullptr;
}

void TextInput::SetText(std::string_view text) {
    std::string kept;
    int         length = 0;
    while (!text.empty() && (maxLength <= 0 || length < maxLength)) {
        const char32_t c = TakeCodePoint(text);
        if (c < ' ' || (digitsOnly && (c < '0' || c > '9'))) continue;
        AppendUtf8(c, kept);
        ++length;
    }
    if (kept == Text()) return;
    caption.words = {std::move(kept), false};
    change();
}

void TextInput::Type(std::string_view text) {
    if (TextInput* field = inFocus) field->SetText(field->Text() + std::string(text));
}

void TextInput::Erase() {
    TextInput* field = inFocus;
    if (!field) return;
    std::u32string text = ToCodePoints(field->Text());
    if (!text.empty()) text.pop_back();
    field->SetText(ToUtf8(text));
}

void TextInput::Enter() {
    if (TextInput* field = inFocus) field->submit();
}

void TextInput::OnDisabled() {
    Widget::OnDisabled();
    SetFocus(false);
}

void TextInput::Draw(Canvas& canvas) {
    constexpr float Inset = 21, CaretWidth = 3, BlinkEvery = 1;
    Widget::Draw(canvas);
    const Rect box = LocalRect(), inner{box.x + Inset, box.y, box.width - Inset * 2, box.height};
    if (Text().empty() && !HasFocus()) {
        Caption shown = caption;
        shown.words   = hint;
        shown.Draw(canvas, inner, inner.width, hintColor);
        return;
    }
    const TextLayout& layout = caption.LayOut(inner.width);
    caption.Draw(canvas, inner, inner.width, textColor);
    if (!HasFocus() || std::fmod(Time::Real(), BlinkEvery) > BlinkEvery / 2) return;
    const float height = layout.FontSize() * 1.3f, x = layout.TopLeftIn(inner).x + layout.CaretAt(Text().size()) + 2;
    canvas.Fill({x, box.y + (box.height - height) / 2, CaretWidth, height}, Color::Hex(0x2558E4));
}

}  // namespace engine
