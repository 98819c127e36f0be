#include "engine/widgets/Label.h"

namespace engine {

COMPONENT(Label, Widget)

bool ReadValue(std::string_view text, Words& words) {
    words.isKey = text.starts_with('@');
    words.text  = text.substr(words.isKey ? 1 : 0);
    return true;
}

const std::string& TextBlock::Text() const { return words.text; }

Vec2        Label::Size() const { return size; }
std::string Label::LinkAt(Vec3) const { return {}; }
void        Label::Draw(Canvas&, float) {}

}  // namespace engine
