#include "engine/widgets/TextInput.h"

namespace engine {

COMPONENT(TextInput, Widget)

void TextInput::SetText(std::string newText) { text = std::move(newText); }
bool TextInput::HasFocus() const { return false; }
void TextInput::SetFocus(bool) {}
void TextInput::Type(std::string_view) {}
void TextInput::Erase() {}
void TextInput::Submit() {}
void TextInput::Draw(Canvas&, float) {}
void TextInput::OnClick() {}
void TextInput::OnDisabled() { Widget::OnDisabled(); }

}  // namespace engine
